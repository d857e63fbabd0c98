#pragma once

#include "data/FreeRewardDesignData.h"
#include "economy/FreeRewardUserData.h"
#include "ui/framework/UIDialogBox.h"
#include "ui/framework/UIScreen.h"

class Button;
class Label;

// A page for the widget below.
class FriendReferralScreen : public UIScreen {
public:
    COMPONENT(FriendReferralScreen, UIScreen)

    CLASS_ENUM(BonusState, Locked, Next, Waiting, Claim, Collected) // of a step
};

// A step of the ladder of rewards for friends who have come.
class UIReferralScreenBonusEntry : public Component {
public:
    using Reward = PlayFabInterfaces::FreeRewardDesignData::ReferralRewardEntry;
    using BonusState = FriendReferralScreen::BonusState;

    COMPONENT(UIReferralScreenBonusEntry, Component, rewardStateGameObjects, claimButton, rewardTexts)
    std::vector<Ref<Object>> rewardStateGameObjects; // by BonusState
    Required<Button> claimButton;
    std::vector<Ref<Label>> rewardTexts;

    void Setup(const Reward& inReward, BonusState inState);
};

// The way to bring friends into the game, and what the user gets for those who have come.
class UIReferralWidget : public Component {
public:
    COMPONENT(UIReferralWidget, Component, referralCreateContainer, invitedContainer, claimRewardContainer,
              shareInviteButton, claimRewardButton, rewardText, bonusEntries, cooldownTimer,
              cooldownTimerContainer, totalInfluenceToCollect, totalInfluenceToCollectContianer)
    Ref<Object> referralCreateContainer, claimRewardContainer; // only one shown: invitation or rewards
    Ref<Object> invitedContainer;                              // shown once the user has sent a link
    Required<Button> shareInviteButton, claimRewardButton;
    Ref<Label> rewardText; // for each friend
    std::vector<Ref<UIReferralScreenBonusEntry>> bonusEntries;
    Ref<Label> cooldownTimer, totalInfluenceToCollect;
    Ref<Object> cooldownTimerContainer, totalInfluenceToCollectContianer;

    void Show();

protected:
    void Created() override;
    void Enabled() override;

private:
    void CollectFrom(int32_t inSlot);
    void ShowLadder();
    void ShowCooldown();
};

class UIFriendsReferralDialogBox : public UIDialogBox {
public:
    COMPONENT(UIFriendsReferralDialogBox, UIDialogBox)

    void OnCloseButton() override;
};
