#include "engine/TypeName.h"

#include <cxxabi.h>

namespace Orvane {

std::string ShortTypeName(const std::type_info& type) {
    std::unique_ptr<char, decltype(&std::free)> full(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
    std::string name = full ? full.get() : type.name();
    size_t arguments = name.find('<');
    size_t scope = name.rfind("::", arguments == std::string::npos ? std::string::npos : arguments);
    return scope == std::string::npos ? name : name.substr(scope + 2);
}

}  // namespace Orvane
