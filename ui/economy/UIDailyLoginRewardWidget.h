#pragma once
// The calendar of gifts for users who come back each day. It opens over the home screen at the first visit of
// a day.

#include "economy/RewardDatabases.h"
#include "ui/framework/UIDialogBox.h"

class Image;
class Label;
class Rectangle;
class UIDailyLoginCompetitionEntry;
class UIPile;
class UIRewardItem;

class UIDailyLoginRewardEntry : public Component {
public:
    using Day = DailyLoginRewardDatabase::DailyLoginRewardDatabaseEntry;

    COMPONENT(UIDailyLoginRewardEntry, Component, collectedState, readyToCollect, waitingState,
              readyToCollectDayContainer, dayLabel, pile, itemRewardLabel, secondReward,
              regularRewardContainer, regularRewardLabel)

    Required<Object> collectedState, readyToCollect, waitingState; // one of them
    Required<Object> readyToCollectDayContainer;                   // marks today
    std::vector<Ref<Label>> dayLabel;
    Required<UIPile> pile;
    Required<Label> itemRewardLabel;
    Required<UIRewardItem> secondReward;     // of those with the VIP pass
    Required<Object> regularRewardContainer; // what they would get without it, struck through
    Required<Label> regularRewardLabel;

    enum class State { Collected, Ready, Waiting };
    void Setup(const Day& inDay, int32_t inIndex, State inState, bool inIsCurrent);
    Ref<Rectangle> GetRewardTransform() const;
};

// An extra gift for watching an advert. It stays available after its day.
class UIDailyLoginAdRewardEntry : public Component {
public:
    using Day = UIDailyLoginRewardEntry::Day;

    COMPONENT(UIDailyLoginAdRewardEntry, Component, collectedState, readyToCollect, waitingState,
              itemRewardImage, itemRewardLabel)
    Required<Object> collectedState, waitingState;
    Required<Button> readyToCollect;
    std::vector<Ref<Image>> itemRewardImage;
    std::vector<Ref<Label>> itemRewardLabel;

    void Setup(const Day& inDay, UIDailyLoginRewardEntry::State inState);
};

class UIDailyLoginRewardWidget : public UIDialogBox {
public:
    COMPONENT(UIDailyLoginRewardWidget, UIDialogBox, rewardEntry, rewardEntryAd, totalDaysLabel,
              noVipActiveContainer, vipButton, collectButton, continueButton, todayContainer,
              competitionEntries)

    std::vector<Ref<UIDailyLoginRewardEntry>> rewardEntry; // one for each day
    std::vector<Ref<UIDailyLoginAdRewardEntry>> rewardEntryAd;
    Required<Label> totalDaysLabel;
    Required<Object> noVipActiveContainer;
    Required<Button> vipButton, collectButton, continueButton;
    Ref<Object> todayContainer; // what there is to play, once the gift is taken
    std::vector<Ref<UIDailyLoginCompetitionEntry>> competitionEntries;

    void OnStart() override;
    // Shows the calendar if there is something to collect. Else, at the start of a session, the store may
    // have an offer, and the answer is false.
    bool Setup();

private:
    void SetupAdvertRewards();
    void ShowToday(bool inIsCollected);
    void OnClaimButton();
    void OnClaimAdButton(int32_t inDay);

    int32_t mTargetIndex = -1; // today's place in the calendar
};
