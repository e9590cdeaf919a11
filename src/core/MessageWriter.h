// Writes message files, for the content builder, servers and tests.
#pragma once

#include "engine/Std.h"

namespace Orvane {

// Puts control codes where a text names them in braces, with their parameters behind the name:
//     "{color FF4040FF}Danger!{color_end}"  "{face 1 3}Hello.{wait 500}"  "{ruby sunrise}Orvane{ruby_end}"
// Other braces stay. Throws what is wrong with a code.
std::string EncodeMessageText(std::string_view text);

std::string WriteMessageFile(const std::map<int, std::string>& encodedTexts);

}  // namespace Orvane
