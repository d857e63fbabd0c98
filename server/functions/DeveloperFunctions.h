#pragma once
// What the developer menu asks for. Each function answers with its own result, the records as they are, the
// balances, and whether it succeeded. It doesn't, and does nothing, unless this is a developer's build.

#include "backend/AzureFunctionName.h"
#include "platform/base/DeveloperBuild.h"

#include <optional>
#include <string>

class Career;

namespace CloudFunctions {

inline bool servesDevelopers = isDeveloperBuild;

// None if the function is no such one.
std::optional<std::string> AnswerDeveloper(AzureFunction inFunction, std::string_view inRequest,
                                           Career& ioCareer);

}
