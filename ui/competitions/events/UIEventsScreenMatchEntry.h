#pragma once

#include "competitions/EventsUserData.h"
#include "platform/scene/Component.h"

#include <functional>

class Button;
class GridList;
class Image;
class Label;
class UIFinancesButton;

// The mark of a match on the way to the final prize.
class UIEventsScreenWinState : public Component {
public:
    CLASS_ENUM(State, Active, Next, Locked)

    COMPONENT(UIEventsScreenWinState, Component, stateContainers, numberLabels, finalContainer)
    std::vector<Ref<Object>> stateContainers; // by State: won, the next one, a later one
    std::vector<Ref<Label>> numberLabels;     // hidden on the last one
    std::vector<Ref<Object>> finalContainer;

    void Setup(int32_t inMatch, int32_t inWins, bool inIsFinal);
};

// A match of an event: how it went or what it is worth.
class UIEventsScreenMatchEntry : public Component {
public:
    CLASS_ENUM(State, NextMatch, Played_Collect, Played_Collected, FutureMatch)

    COMPONENT(UIEventsScreenMatchEntry, Component, stateContainers, match, status, standardReward, vipReward,
              vipLockedContainer, claimRewardButton, premiumContainer, premiumReward, premiumRewardIcon,
              premiumRewardStoreText, unlockPremiumButton, premiumLockedContainer, premiumClaimededContainer)

    std::vector<Ref<Object>> stateContainers; // by State
    Required<Label> match, status;
    Required<GridList> standardReward, vipReward; // of UIRewardItem
    Ref<Object> vipLockedContainer;               // without the pass
    Ref<Button> claimRewardButton;
    Ref<Object> premiumContainer; // where there is something extra to buy
    Ref<Label> premiumReward;
    Ref<Image> premiumRewardIcon;
    Ref<Label> premiumRewardStoreText; // how much less it costs here
    Ref<UIFinancesButton> unlockPremiumButton;
    Ref<Object> premiumLockedContainer, premiumClaimededContainer; // not won yet; bought

    using OnMatch = std::function<void(int32_t inMatch)>;
    void Setup(int32_t inMatch, const EventUserData& inRun, const EventsDatabaseEntry& inEvent,
               OnMatch inOnClaim, OnMatch inOnUnlock);
    State CurrentState() const { return mState; }

protected:
    void Created() override;

private:
    void ShowRewards(GridList& outList, const EventUserData& inRun,
                     const std::vector<RewardItemData>& inRewards, bool inIsDimmed);
    void ShowStatus(const EventUserData& inRun);
    void ShowPremium(const EventUserData& inRun, const EventsPremiumUnlock* inUnlock);

    int32_t mMatch = 0; // from 1
    State mState = State::FutureMatch;
    OnMatch mOnClaim, mOnUnlock;
};
