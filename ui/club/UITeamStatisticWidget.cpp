/*
 * Turns one statistic of a club into the length of a bar, a word, and a gradient colour that both
 * share.
 */
#include "ui/club/UITeamStatisticWidget.h"

#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UITeamStatisticWidget)

namespace {

// The lowest share for each word
constexpr std::pair<float, int32_t> qualityTexts[] = {
    {0.85f, 10001474}, {0.7f, 10001473}, {0.4f, 10001472}, {0.2f, 10001241}, {0, 10001471},
};

int32_t GetQualityText(float inValue) {
    // The rows run from high to low, so the first that fits is the best: 0.7 gives 10001473, 0.69
    // gives 10001472.
    for (auto& [from, text] : qualityTexts)
        if (inValue >= from) return text;
    // Only a value below 0, or one that is no number, gets here.
    return std::end(qualityTexts)[-1].second;
}

}

void UITeamStatisticWidget::Setup(const Team& inTeam, TeamStatisticsHelper::Statistic inStatistic) {
    float value = TeamStatisticsHelper::GetStatistic01(inStatistic, inTeam);
    Colour colour = UIColors::Instance().statisticQualityGradient.At(value);
    GameUtility::SetImageFillAmount(fillImage, value);
    GameUtility::SetColor(fillImage, colour);
    if (slider) {
        slider->SetShare(value);
        if (Image* fill = slider->FillImage()) fill->SetColour(colour);
    }
    GameUtility::SetTextOptional(qualityLabel, Localisation::Localise(GetQualityText(value)));
    GameUtility::SetColor(qualityLabel, colour);
}
