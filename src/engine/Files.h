// Whole files. What is written never takes the place of the old file half-done.
#pragma once

#include "engine/Std.h"

namespace Orvane {

std::optional<std::string> ReadFile(const std::string& path);

// Writes beside the old file and renames over it; makes missing folders. With `flush`, the new file
// outlives a power cut as well (what can be fetched again does without).
bool WriteFile(const std::string& path, std::string_view bytes, bool flush = true);

bool DeleteFile(const std::string& path);  // false: there was none, or it stayed

// Joins with one '/', without a look at what the parts say.
std::string JoinPath(std::string_view folder, std::string_view name);

// A name from outside that may become one file of a folder: no separators, no way out.
bool IsPlainFileName(std::string_view name);

}  // namespace Orvane
