// What ships inside the client in its own formats, by path: "table/Skill", "message/ja/…".
#pragma once

#include "engine/Std.h"

namespace Orvane::Resources {

// Nothing when there is none, or when the path leads outside.
std::optional<std::string> Load(std::string_view path);

const std::string& Root();
void SetRoot(std::string folder);  // for tests; empty: the folder `content` beside the program

}  // namespace Orvane::Resources
