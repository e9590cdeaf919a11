#pragma once

#include "engine/Std.h"

namespace Orvane::MD5Creater {

// Digests as 32 lower-case hexadecimal digits.
std::string GetMd5(std::string_view bytes);
std::optional<std::string> GetFileMd5(const std::string& path);  // none: the file cannot be read

}  // namespace Orvane::MD5Creater
