/*
 * Reads numbers alike in any locale, and refuses blanks, a leading plus, anything left over and
 * values that the type cannot hold.
 */
#pragma once

#include "engine/Std.h"

namespace Orvane {

// The whole text, or nothing.
template <class Number, class... Base>
std::optional<Number> ParseNumber(std::string_view text, Base... base) {
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number, base...);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

}  // namespace Orvane
