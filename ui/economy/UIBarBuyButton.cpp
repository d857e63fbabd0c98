/*
 * Passes what the lower bar sells on to a UIFinancesButton, and hides the price while
 * SetInteractable has the button switched off.
 */
#include "ui/economy/UIBarBuyButton.h"

#include "ui/economy/UIFinancesButton.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIBarBuyButton)

void UIBarBuyButton::Setup(const std::string& inActionLabelText, int32_t inCurrencyCost,
                           int32_t inInfluenceCost, const std::string& inRealMoneyCost,
                           std::function<void()> inOnButtonAction, std::function<void()> inOnRushVideoAction,
                           bool inButtonInteractableByDefault, bool inWatchedRushAd) {
    // The default state goes to the finances button alone; priceContainer is not switched here, as
    // it is in SetInteractable.
    financesButton->Setup(
        inActionLabelText,
        {.money = inCurrencyCost, .influence = inInfluenceCost, .realMoney = inRealMoneyCost},
        std::move(inOnButtonAction), std::move(inOnRushVideoAction), inButtonInteractableByDefault,
        inWatchedRushAd);
}

void UIBarBuyButton::SetInteractable(bool inIsInteractable) {
    financesButton->SetInteractable(inIsInteractable);
    GameUtility::SetActive(financesButton->priceContainer, inIsInteractable); // else it would be called free
}
