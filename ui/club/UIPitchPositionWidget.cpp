/*
 * Shows where one footballer can play: writes and colours his preferred position, then goes
 * through the dots by position number, hiding those that suit him badly and tinting or fading the
 * rest as the two flags ask.
 */
#include "ui/club/UIPitchPositionWidget.h"

#include "club/Footballer.h"
#include "club/FormationFit.h"
#include "match/engine/SimDesignData.h"
#include "platform/base/Maths.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIPitchPositionWidget)

namespace {

// From 0, where he plays as badly as anybody would, to 1.
float GetPositionRatingForUI01(const Footballer& inFootballer, FootballerPosition inPosition) {
    // If the least value were 0.2, a rating of 0.6 would give (0.6 - 0.2) / (1 - 0.2) = 0.5;
    // anything below 0.2 is held at 0.
    constexpr float least = SimDesignData::minPositionValue;
    return Maths::Clamp01((inFootballer.GetPositionRating(inPosition) - least) / (1 - least));
}

}

void UIPitchPositionWidget::Setup(const Footballer& inFootballer) {
    FootballerPosition preferred = inFootballer.GetData().preferedPosition.at(0);
    GameUtility::SetTextOptional(preferredPosition, "(" + Localisation::Localise(preferred) + ")");
    GameUtility::SetTextOptional(preferredPositionShorthand,
                                 Footballer::GetFootballerPositionShortHand(preferred));
    Colour colour = UIColors::Instance().footballerPositionColors.at(static_cast<size_t>(preferred));
    if (colorDots) GameUtility::SetColor(positionColor, colour);

    for (size_t i = 0; i < positions.size(); i++) {
        auto position = static_cast<FootballerPosition>(i);
        ResultQuality fit = GetPreferedPositionResult(&inFootballer, position);
        GameUtility::SetActive(positions[i], fit != ResultQuality::Bad);
        if (!positions[i]) continue;
        // Without colorDots a dot keeps its own colour. The rating is written last, so with both
        // flags set it replaces the 0.5 of an average fit.
        Colour dot = colorDots ? colour : positions[i]->GetColour();
        if (colorDots && fit == ResultQuality::Average) dot.a = 0.5f;
        if (setDotAlpha) dot.a = GetPositionRatingForUI01(inFootballer, position);
        positions[i]->SetColour(dot);
    }
}
