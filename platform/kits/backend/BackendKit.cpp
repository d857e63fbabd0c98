/*
 * Holds the kit that the whole program shares: Set takes ownership and replaces an earlier one.
 * Also turns an error into text, one line per problem.
 */
#include "platform/kits/backend/BackendKit.h"

#include <stdexcept>

namespace {

std::unique_ptr<BackendKit> current;

}

BackendKit& BackendKit::Get() {
    if (!current) throw std::logic_error("There is no backend kit yet");
    return *current;
}

void BackendKit::Set(std::unique_ptr<BackendKit> inKit) { current = std::move(inKit); }

std::string PlayFabError::Report() const {
    std::string report = message;
    for (auto& [field, problems] : details)
        for (auto& problem : problems)
            report += "\n" + field + ": " + problem;
    return report;
}
