#pragma once
// Checks of what must hold by our own rules.

#include "platform/base/Enum.h"

#include <stdexcept>

namespace GameUtility {

ENUM(AssertMode, LogError, ThrowException)
inline AssertMode assertMode = AssertMode::LogError;

struct AssertException : std::logic_error {
    using std::logic_error::logic_error;
};

// Without `inCondition`: an error in the log, or an AssertException.
void Assert(bool inCondition);

}
