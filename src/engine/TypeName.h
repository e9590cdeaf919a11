// The name of a type as its source has it, without its namespaces.
#pragma once

#include "engine/Std.h"

namespace Orvane {

std::string ShortTypeName(const std::type_info& type);
template <class T>
std::string ShortTypeName() {
    return ShortTypeName(typeid(T));
}

}  // namespace Orvane
