#pragma once
// For the body of a function that is declared but not written yet, so that nothing pretends to work.

#include <stdexcept>
#include <string>

[[noreturn]] inline void NotBuilt(const char* inName) {
    throw std::logic_error(std::string("not built yet: ") + inName);
}
