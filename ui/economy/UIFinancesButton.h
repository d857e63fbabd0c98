#pragma once
// The button that everything with a price has. It runs the caller's action if the club can pay, and else
// leads to where it gets what is missing. The price is paid by what the action asks of the backend.
//
//     buyButton->Setup(Localisation::Localise(10001422), {.influence = 40}, [this] { Buy(); });
//
// In scenes: <use template="FinancesButton" field="buyButton"/>

#include "economy/AdvertisementManager.h"
#include "economy/FinancesUserData.h"
#include "platform/base/Event.h"
#include "platform/scene/Component.h"

#include <functional>

class Animator;
class Button;
class Image;
class Label;

class UIFinancesButton : public Component {
public:
    using Action = std::function<void()>;
    using AdPlacementType = AdvertisementManager::AdPlacementType;

    COMPONENT(UIFinancesButton, Component, button, actionLabel, currencyLabel, priceContainer,
              videoSkipButtonLabel, skipHasFundsCheck, isRewardVideoAllowed, videoRewardType,
              videoRewardContainer, videoRewardButton, onCompleteAnimation, animationName,
              superstarTokenContainer, superstarTokenCostLabel, stadiumBrickContainer, stadiumBrickCostLabel)

    Ref<Button> button;
    Ref<Label> actionLabel, currencyLabel;
    Ref<Object> priceContainer; // around the price, hidden while there is none to show
    Ref<Label> videoSkipButtonLabel;
    bool skipHasFundsCheck = false; // the backend alone decides
    bool isRewardVideoAllowed = false;
    AdPlacementType videoRewardType = AdPlacementType::Count;
    Ref<Object> videoRewardContainer; // an advert instead of the price
    Ref<Button> videoRewardButton;
    Ref<Animator> onCompleteAnimation; // after a purchase with this button
    std::string animationName;         // its state; else the current one again
    Ref<Object> superstarTokenContainer, stadiumBrickContainer;
    Ref<Label> superstarTokenCostLabel, stadiumBrickCostLabel;

    // 0 is what isn't asked for. Nothing at all is free.
    struct Price {
        int32_t money = 0;
        int32_t influence = 0;
        int32_t tickets = 0; // for the super league cup
        int32_t superstarTokens = 0;
        int32_t stadiumBricks = 0;
        std::string realMoney; // as the store writes it

        bool IsAsked() const { return money + influence + tickets + superstarTokens + stadiumBricks > 0; }
    };
    void Setup(const std::string& inActionLabelText, const Price& inPrice, Action inOnButtonAction,
               Action inOnRushVideoAction = nullptr, bool inButtonInteractableByDefault = true,
               bool inWatchedRushAd = false);
    void SetInteractable(bool inState); // whatever the club has
    bool HasFunds() const;
    void OnClick();
    void PlayCompleteAnimation();

protected:
    void Created() override;

private:
    void Press();
    void ShowPrice();
    void UpdateInteractabilityGraphics();
    void OnFinanceDataModified();
    void SetVideoRushTimerText();
    void OnVideoRewardButton();
    void OnVideoComplete();
    void LeadToFunds();
    void OnSuperstarTokensConverted(bool inSuccess);
    FinanceModifyData GetPrice() const;

    Action OnButtonClick;
    Action OnVideoButtonAction;
    Price mPrice;
    bool mInteractable = true;
    bool mHasClick = false; // since the balance changed last
    Subscription mOnFinanceDataModified, mOnLanguageChange;
};
