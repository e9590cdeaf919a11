// The names of an enumeration's values, as the compiler knows them.
#pragma once

#include "engine/Std.h"

namespace Orvane {

template <class Enum, Enum value>
constexpr std::string_view EnumName() {
    constexpr std::string_view text = __PRETTY_FUNCTION__;  // "… value = Orvane::Element::Fire; …", or "(Orvane::Element)7"
    constexpr size_t begin = text.find("value = ") + 8;
    constexpr std::string_view name = text.substr(begin, text.find_first_of(";]", begin) - begin);
    return name.front() == '(' ? std::string_view() : name.substr(name.rfind(':') + 1);
}

template <class Enum>
constexpr std::string_view EnumTypeName() {
    constexpr std::string_view text = __PRETTY_FUNCTION__;
    constexpr size_t begin = text.find("Enum = ") + 7;
    constexpr std::string_view name = text.substr(begin, text.find_first_of(";]", begin) - begin);
    return name.substr(name.rfind(':') + 1);
}

// For values from 0 to 255.
template <class Enum>
std::unordered_map<std::string_view, int64_t> EnumNames() {
    std::unordered_map<std::string_view, int64_t> names;
    [&]<int... i>(std::integer_sequence<int, i...>) {
        ((EnumName<Enum, Enum(i)>().empty() || names.emplace(EnumName<Enum, Enum(i)>(), i).second), ...);
    }(std::make_integer_sequence<int, 256>());
    return names;
}

}  // namespace Orvane
