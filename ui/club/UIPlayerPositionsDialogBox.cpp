/*
 * Shows how well a footballer plays in each position, by a bar whose length and colour both come
 * from one pip value, with a marker on his natural positions.
 */
#include "ui/club/UIPlayerPositionsDialogBox.h"

#include "platform/base/ExtensionMethodsUtility.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIPlayerPositionsDialogBox)

void UIPlayerPositionsDialogBox::Show(const UIPlayerData::FootballerPtr& inFootballer) {
    Show();
    // The name goes into rich text, so it is escaped to keep its characters from being read as
    // markup.
    GameUtility::SetTextOptional(
        nameAndDescriptionLabel,
        Localisation::Localise(10001366, {.stringValue1 = RichText::Escape(inFootballer->GetFullName())}));
    if (playerData) playerData->Setup(inFootballer);

    auto natural = inFootballer->GetPlayerPositions();
    for (size_t i = 0; i < positionSliders.size(); i++) {
        auto position = static_cast<FootballerPosition>(i);
        float pips = UIPlayerData::GetPositionResultForPips(inFootballer->GetPositionRating(position));
        GameUtility::SetImageFillAmount(positionSliders[i], pips);
        GameUtility::SetColor(positionSliders[i], UIColors::Instance().GetColorForPositionPip(pips));
        // There may be fewer markers than sliders: with 10 sliders and 8 markers, the last two
        // positions get only a bar.
        if (i < naturalPositionContainer.size())
            GameUtility::SetActive(naturalPositionContainer[i],
                                   ExtensionMethodsUtility::ContainsElement(natural, position));
    }
}
