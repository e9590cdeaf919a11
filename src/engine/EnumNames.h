// The names of an enumeration's values, as its source has them; nobody writes them down a second time.
//
//     NameOf(OrvaneEvent::Guard)     "Guard"
//     NamesOf<OrvaneEvent>()         all that follow each other from 0 on, in their order
#pragma once

#include "engine/Std.h"

namespace Orvane {

template <auto value>
constexpr std::string_view ReadName() {  // the compiler says "… value = Orvane::Element::Fire; …", or "(Orvane::Element)9"
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.rfind("value = ") + 8);
    text = text.substr(0, text.find_first_of(";]"));
    text.remove_prefix(text.rfind(':') + 1);
    return text.find(')') == text.npos ? text : std::string_view();
}

template <class Enum, int from = 0>
constexpr int CountNames() {
    if constexpr (ReadName<Enum(from)>().empty()) return from;
    else return CountNames<Enum, from + 1>();
}

template <class Enum>
std::span<const std::string_view> NamesOf() {
    static constexpr auto names = []<int... number>(std::integer_sequence<int, number...>) {
        return std::array{ReadName<Enum(number)>()...};
    }(std::make_integer_sequence<int, CountNames<Enum>()>());
    return names;
}

template <class Enum>
    requires std::is_enum_v<Enum>
std::string_view NameOf(Enum value) {  // "": it has none
    const auto names = NamesOf<Enum>();
    return size_t(value) < names.size() ? names[size_t(value)] : "";
}

}  // namespace Orvane
