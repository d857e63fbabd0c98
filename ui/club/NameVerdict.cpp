/*
 * Checks names and writes the verdict below them. Show leaves the decision to its caller: it is
 * given inIsValid and only adds a reason that it can find itself.
 */
#include "ui/club/NameVerdict.h"

#include "backend/ProfaneUtility.h"
#include "data/Localisation.h"
#include "platform/base/Text.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

namespace {

constexpr int32_t invalidName = 10001416;
constexpr int32_t unknownSigns = 10018014, tooShort = 10001418;
constexpr const char* tick = "<sprite=51>";
}

bool NameVerdict::IsAllowed(const std::string& inName) {
    return !ProfaneUtility::IsBlank(inName) && ProfaneUtility::CanBeShown(inName) &&
           !ProfaneUtility::IsProfaneName(inName);
}

void NameVerdict::Show(const Ref<Label>& inLabel, const std::string& inName, bool inIsValid,
                       size_t inShortest) {
    std::string verdict = inIsValid ? tick : Localisation::Localise(invalidName);
    // Signs that can't be shown come before the length, so a name with both problems gets just the
    // first reason. With inShortest 3, "Al" is too short; with the default 0 no name is.
    if (!ProfaneUtility::CanBeShown(inName))
        verdict += " - " + Localisation::Localise(unknownSigns);
    else if (Text::Length(inName) < inShortest)
        verdict += " - " + Localisation::Localise(tooShort);
    GameUtility::SetTextOptional(inLabel, verdict);
    const UIColors& colours = UIColors::Instance();
    GameUtility::SetColor(inLabel, inIsValid ? colours.validColour : colours.inValidColour);
}
