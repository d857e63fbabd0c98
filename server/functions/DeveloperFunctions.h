#pragma once
// What the developer menu asks for. Each function answers with its own result, the records as they are, the
// balances, and whether it succeeded. In any build but a developer's they fail and do nothing.

#include "backend/AzureFunctionName.h"
#include "platform/base/DeveloperBuild.h"

#include <optional>
#include <string>

class Career;

namespace CloudFunctions {

inline bool servesDevelopers = isDeveloperBuild;

// Empty if this isn't a developer function.
std::optional<std::string> AnswerDeveloper(AzureFunction inFunction, std::string_view inRequest,
                                           Career& ioCareer);

}
