#pragma once
// The button for everything that has a price. It runs the caller's action if the club can pay, otherwise it
// leads to where the user can get the missing currency. It doesn't take the price itself: that is up to the
// backend request in the action.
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
    Ref<Animator> onCompleteAnimation; // plays after a purchase with this button
    std::string animationName;         // the state to play; empty: the current one again
    Ref<Object> superstarTokenContainer, stadiumBrickContainer;
    Ref<Label> superstarTokenCostLabel, stadiumBrickCostLabel;

    // 0: the currency isn't needed. All 0: free.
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
    bool mHasClick = false; // pressed since the last change of the balance
    Subscription mOnFinanceDataModified, mOnLanguageChange;
};
