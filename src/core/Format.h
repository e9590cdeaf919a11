// Composite formats as messages and resource names hold them: "{0:#,0}", "{1:000}", "{0:0.0}", "{0:X}".
// Half is rounded away from zero. A malformed format gives the empty text.
#pragma once

#include "engine/Std.h"

namespace Orvane {

struct FormatArgument {
    FormatArgument(std::string_view text) : text(text) {}
    FormatArgument(const std::string& text) : text(text) {}
    FormatArgument(const char* text) : text(text) {}
    template <std::integral Number>
    FormatArgument(Number number) : text(std::to_string(number)), isNumber(true) {}
    FormatArgument(float number);
    FormatArgument(double number);

    std::string text;  // of a number: all its decimal digits
    bool isNumber = false;
};

std::string Format(std::string_view format, std::initializer_list<FormatArgument> arguments);

}  // namespace Orvane
