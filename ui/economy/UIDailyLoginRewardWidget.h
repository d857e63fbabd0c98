#pragma once
// The calendar of gifts for who comes back each day. It opens over the home screen at the first visit of a
// day.

#include "economy/RewardDatabases.h"
#include "ui/framework/UIDialogBox.h"

class Image;
class Label;
class Rectangle;
class UIPile;

class UIDailyLoginRewardEntry : public Component {
public:
    using Day = DailyLoginRewardDatabase::DailyLoginRewardDatabaseEntry;

    COMPONENT(UIDailyLoginRewardEntry, Component, collectedState, readyToCollect, waitingState,
              readyToCollectDayContainer, dayLabel, pile, itemRewardLabel, secondRewardLabel)

    Required<Object> collectedState, readyToCollect, waitingState; // one of them
    Required<Object> readyToCollectDayContainer;                   // around the day that it is
    std::vector<Ref<Label>> dayLabel;
    Required<UIPile> pile;
    Required<Label> itemRewardLabel;
    Required<Label> secondRewardLabel; // of those with the VIP pass

    enum class State { Collected, Ready, Waiting };
    void Setup(const Day& inDay, int32_t inIndex, State inState, bool inIsCurrent);
    Ref<Rectangle> GetRewardTransform() const;
};

class UIDailyLoginRewardWidget : public UIDialogBox {
public:
    COMPONENT(UIDailyLoginRewardWidget, UIDialogBox, rewardEntry, totalDaysLabel, noVipActiveContainer,
              vipButton, collectButton, continueButton)

    std::vector<Ref<UIDailyLoginRewardEntry>> rewardEntry; // one for each day
    Required<Label> totalDaysLabel;
    Required<Object> noVipActiveContainer;
    Required<Button> vipButton, collectButton, continueButton;

    void OnStart() override;
    // Shows the calendar if there is something to collect. False if it stays away.
    bool Setup();

private:
    void OnClaimButton();

    int32_t mTargetIndex = -1; // the day that it is
};
