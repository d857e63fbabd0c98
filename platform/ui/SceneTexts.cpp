#include "platform/ui/SceneTexts.h"

#include <algorithm>

namespace {

SceneTexts::Source source;

}

bool SceneTexts::IsId(std::string_view inText) {
    size_t digits = inText.rfind('_') + 1; // 0 without one
    std::string_view number = inText.substr(digits);
    return number.size() >= 3 &&
           std::all_of(number.begin(), number.end(), [](char c) { return c >= '0' && c <= '9'; });
}

void SceneTexts::SetSource(Source inSource) { source = std::move(inSource); }

std::optional<std::string> SceneTexts::Find(std::string_view inId) {
    return source ? source(inId) : std::nullopt;
}
