#pragma once
// Functions that do nothing yet, and those that never will. Each answers with its own result: the records as
// they are, the balances, and that it did not succeed.

#include "backend/AzureFunction.h"

#include <optional>
#include <string>

class Career;

namespace CloudFunctions {

// None if the function is no such one.
std::optional<std::string> AnswerUnchanged(AzureFunction inFunction, Career& ioCareer);

}
