#include "data/GameTexts.h"

#include "data/FrontendText.h"

std::string GameUtility::Enumerate(const std::string& inFirst, const std::string& inSecond) {
    constexpr int32_t bothText = 10025804;
    return frontendText(bothText, {.stringValue1 = inFirst, .stringValue2 = inSecond});
}
