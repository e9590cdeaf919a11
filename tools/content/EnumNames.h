// The names of an enumeration's values, as the compiler knows them.
#pragma once

#include "engine/Std.h"

namespace Orvane {

template <class Enum>
constexpr std::string_view EnumTypeName() {
    constexpr std::string_view text = __PRETTY_FUNCTION__;
    constexpr size_t begin = text.find("Enum = ") + 7;
    constexpr std::string_view name = text.substr(begin, text.find_first_of(";]", begin) - begin);
    return name.substr(name.rfind(':') + 1);
}

template <class Enum, Enum... values>
std::string_view ListedValues() {
    return __PRETTY_FUNCTION__;  // "… values = {Orvane::Element::Fire, (Orvane::Element)7, …}]"
}

// For values from 0 to 255. All are named in one text: a function for each would take the compiler a minute.
template <class Enum>
std::unordered_map<std::string_view, int64_t> EnumNames() {
    std::string_view rest = []<int... i>(std::integer_sequence<int, i...>) {
        return ListedValues<Enum, Enum(i)...>();
    }(std::make_integer_sequence<int, 256>());
    rest.remove_prefix(rest.find("values = ") + 10);

    std::unordered_map<std::string_view, int64_t> names;
    for (int64_t value = 0; value < 256; ++value) {
        const std::string_view name = rest.substr(0, rest.find_first_of(",}>"));
        if (name.front() != '(') names.emplace(name.substr(name.rfind(':') + 1), value);
        rest.remove_prefix(std::min(name.size() + 2, rest.size()));
    }
    return names;
}

}  // namespace Orvane
