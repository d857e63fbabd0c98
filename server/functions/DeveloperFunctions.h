#pragma once
// What the developer menu asks for. It isn't done: each answers with its own result, the records as they are, the
// balances, and that it did not succeed.

#include "backend/AzureFunction.h"

#include <optional>
#include <string>

class Career;

namespace CloudFunctions {

// None if the function is no such one.
std::optional<std::string> AnswerUnchanged(AzureFunction inFunction, Career& ioCareer);

}
