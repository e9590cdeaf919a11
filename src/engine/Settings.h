// What a build of the game is given from outside: hosts, keys and identifiers. They stand in
// `content/settings.txt`, one `name = value` a line. Keys among them are never logged.
#pragma once

#include "engine/Std.h"

namespace Orvane {

const std::string& Setting(std::string_view name);  // throws when the file has none of this name
void OverrideSetting(const std::string& name, std::string value);  // the command line, tests

}  // namespace Orvane
