/*
 * Puts a UIFinancesButton behind the BuyButton interface, so that code holding a BuyButton can set
 * prices and callbacks and switch the button without knowing what draws it.
 */
#pragma once

#include "ui/framework/UIBottomBar.h"

class UIFinancesButton;

// The lower bar's button for what a screen sells.
class UIBarBuyButton : public BuyButton {
public:
    COMPONENT(UIBarBuyButton, BuyButton, financesButton)
    Required<UIFinancesButton> financesButton;

    void Setup(const std::string& inActionLabelText, int32_t inCurrencyCost, int32_t inInfluenceCost,
               const std::string& inRealMoneyCost, std::function<void()> inOnButtonAction,
               std::function<void()> inOnRushVideoAction, bool inButtonInteractableByDefault,
               bool inWatchedRushAd) override;
    void SetInteractable(bool inIsInteractable) override;
};
