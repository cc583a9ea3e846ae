/*
 * Demangles a runtime type name and drops a leading anonymous namespace from it.
 */
#include "base/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

std::string className(const std::type_info& type) {
    // The demangler allocates with malloc, so free must release it; null on failure falls back to
    // the raw name.
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
    const std::string full = name ? name.get() : type.name();
    constexpr std::string_view hidden = "(anonymous namespace)::";
    return full.starts_with(hidden) ? full.substr(hidden.size()) : full;
}
