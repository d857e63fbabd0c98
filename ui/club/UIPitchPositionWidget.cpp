#include "ui/club/UIPitchPositionWidget.h"

#include "club/Footballer.h"
#include "club/FormationFit.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIPitchPositionWidget)

void UIPitchPositionWidget::Setup(const Footballer& inFootballer) {
    FootballerPosition preferred = inFootballer.GetData().preferedPosition.at(0);
    GameUtility::SetTextOptional(preferredPosition, "(" + Localisation::Localise(preferred) + ")");
    GameUtility::SetTextOptional(preferredPositionShorthand,
                                 Footballer::GetFootballerPositionShortHand(preferred));

    for (size_t i = 0; i < positions.size(); i++) {
        auto position = static_cast<FootballerPosition>(i);
        ResultQuality fit = GetPreferedPositionResult(&inFootballer, position);
        GameUtility::SetActive(positions[i], fit != ResultQuality::Bad);
        if (!positions[i]) continue;
        positions[i]->SetColour(UIColors::Instance().GetColorForPreferedPosition(Number(fit)));
    }
}
