/*
 * Reports a broken condition; unless it throws, the caller carries on after the check.
 */
#include "platform/base/Assert.h"

#include "platform/base/Log.h"

void GameUtility::Assert(bool inCondition) {
    if (inCondition) return;
    if (assertMode == AssertMode::ThrowException) throw AssertException("Assertion failed");
    Log::Error("Assertion failed");
}
