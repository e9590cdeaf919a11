// Names as their sources have them.
#pragma once

#include "engine/Std.h"

namespace Orvane {

std::string Demangle(const char* compiled);  // of a type or function, in full; what is no such name stays
std::string ShortTypeName(const std::type_info& type);  // without its namespaces
template <class T>
std::string ShortTypeName() {
    return ShortTypeName(typeid(T));
}

}  // namespace Orvane
