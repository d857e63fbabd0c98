/*
 * Shows one figure against its maximum: the share of the two sets the filled part and the gradient
 * colour of both the slider and the plain bar.
 */
#include "ui/club/UITeamStatEntry.h"

#include "platform/base/Numbers.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UITeamStatEntry)

using GameUtility::SetTextOptional;

void UITeamStatEntry::Setup(float inStatValue, float inMaxStatValue, const std::string& inStatName,
                            float inTeamTacticMaximumValue) {
    SetTextOptional(statName, inStatName);
    SetTextOptional(statValue, Numbers::Format(inStatValue, "0"));
    SetTextOptional(maxStatValue, "/" + Numbers::Format(inMaxStatValue, "0"));
    // A maximum of 0 leaves the bar empty instead of dividing by it.
    float share = inMaxStatValue > 0 ? inStatValue / inMaxStatValue : 0;
    Colour colour = UIColors::Instance().statisticQualityGradient.At(share);
    if (slider) {
        Rectangle& place = Rectangle::Of(slider->GetObject());
        // The slider itself is as long as this maximum: 60 of 80 puts its right anchor at 0.75,
        // and no extra width is added to that.
        float length = inTeamTacticMaximumValue > 0 ? inMaxStatValue / inTeamTacticMaximumValue : 1;
        place.SetAnchors(place.AnchorMin(), {length, place.AnchorMax().y});
        place.SetSizeDelta({0, place.SizeDelta().y});
        slider->SetShare(share);
        if (Image* bar = slider->FillImage()) bar->SetColour(colour);
    }
    GameUtility::SetImageFillAmount(fill, share);
    GameUtility::SetColor(fill, colour);
}
