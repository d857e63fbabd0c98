#pragma once
// Checks of conditions that the game's own code has to keep.

#include "platform/base/Enum.h"

#include <stdexcept>

namespace GameUtility {

ENUM(AssertMode, LogError, ThrowException)
inline AssertMode assertMode = AssertMode::LogError;

struct AssertException : std::logic_error {
    using std::logic_error::logic_error;
};

// If `inCondition` is false: logs an error or throws an AssertException, as `assertMode` says.
void Assert(bool inCondition);

}
