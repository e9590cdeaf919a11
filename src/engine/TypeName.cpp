/*
 * Turns the compiler's type names into readable ones.
 */
#include "engine/TypeName.h"

#include <cxxabi.h>

namespace Orvane {

std::string Demangle(const char* compiled) {
    // The demangler allocates its result with malloc, hence free.
    const std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(compiled, nullptr, nullptr, nullptr), &std::free);
    return name ? name.get() : compiled;
}

std::string ShortTypeName(const std::type_info& type) {
    std::string name = Demangle(type.name());
    size_t arguments = name.find('<');
    // Searches only before the first '<', so Orvane::Ref<Orvane::World> becomes
    // Ref<Orvane::World>.
    size_t scope = name.rfind("::", arguments == std::string::npos ? std::string::npos : arguments);
    return scope == std::string::npos ? name : name.substr(scope + 2);
}

}  // namespace Orvane
