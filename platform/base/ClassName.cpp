/*
 * Turns a type's mangled name into the readable one; if that fails, the mangled name is returned
 * as it is.
 */
#include "platform/base/ClassName.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>

std::string ClassName(const std::type_info& inType) {
    int status = 0;
    std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(inType.name(), nullptr, nullptr, &status),
                                                std::free);
    return name ? name.get() : inType.name();
}
