#pragma once
// The home screen's tiles: each names one part of the game, says in a few words how the club stands there,
// and leads to it.

#include "competitions/CompetitionsDatabase.h"
#include "platform/base/DateTime.h"
#include "platform/ui/Sprite.h"
#include "ui/framework/TextHelpInfo.h"
#include "ui/framework/UIBase.h"
#include "ui/framework/UIManager.h"

class Button;
class GridList;
class Image;
class Label;
class Slider;
class Rectangle;
class UICompetitionsData;
class UIPlayerData;
struct BuildJob;
struct CompetitionDataBase;
struct EventUserData;
struct PreparationIssue;

// The cup that matters most now: with results to see, a prize to collect, or the next match.
class UIHomeScreenCompetitionsButton : public Component {
public:
    COMPONENT(UIHomeScreenCompetitionsButton, Component, competitionsData, claimContainer, playNowContainer,
              upcomingContainer, viewResultsContainer, nextMatchDateLabel, nextMatchTimerLabel,
              cupsEnteredLabel, tournamentsButton)

    Required<UICompetitionsData> competitionsData;
    // One of these is shown.
    Ref<Object> claimContainer, playNowContainer, upcomingContainer, viewResultsContainer;
    Ref<Label> nextMatchDateLabel, nextMatchTimerLabel; // while it is still to come
    Ref<Label> cupsEnteredLabel;
    Required<Button> tournamentsButton;

    void Setup();

protected:
    void Created() override;
    void Step() override;

private:
    void UpdateTime();

    std::shared_ptr<CompetitionDataBase> mCompetitionData;
};

// The event that runs, or is about to begin.
class UIHomeScreenEventsWidget : public Component {
public:
    COMPONENT(UIHomeScreenEventsWidget, Component, button, winText, collectContainer, livesContainer,
              lossContainers, preEventStateContainers, activeEventStateContainers, comingSoonStatContainers,
              startInText, endInText)

    Required<Button> button;
    Ref<Label> winText;
    Ref<Object> collectContainer;
    Ref<Object> livesContainer;              // once it has been joined
    std::vector<Ref<Object>> lossContainers; // one for each life that is gone
    std::vector<Ref<Object>> preEventStateContainers, activeEventStateContainers, comingSoonStatContainers;
    Ref<Label> startInText, endInText;

    void Setup();

protected:
    void Created() override;
    void Step() override;

private:
    void SetupEvent(const EventUserData& inEvent);

    DateTime mStart, mEnd;
    bool mHasStarted = false;
    bool mHasEvent = false;
};

// The contract with the sponsor on the shirts, and which of his targets is nearest.
class UIHomeScreenSponsorWidget : public Component {
public:
    CLASS_ENUM(SponsorWidgetState, Empty, Active, CollectAvailable, Complete)

    COMPONENT(UIHomeScreenSponsorWidget, Component, stateContainers, enterScreenButtons, progressLabel,
              progresFillbar, badgeImage, principalTargetBadge, secondaryTargetBadge, newObjectiveContainer)

    std::vector<Ref<Object>> stateContainers; // by state
    std::vector<Ref<Button>> enterScreenButtons;
    Ref<Label> progressLabel;
    Ref<Slider> progresFillbar;
    Ref<Image> badgeImage; // which kind of target it is
    Sprite principalTargetBadge, secondaryTargetBadge;
    Ref<Object> newObjectiveContainer; // he has set some that weren't looked at

    void Setup();

protected:
    void Created() override;

private:
    static SponsorWidgetState GetState();
    void ShowNearestTarget();
};

// How many seats the ground has, of all that it could have, with a mark where they bring a training slot.
class UIHomeScreenStadiumUpgradeBar : public Component {
public:
    COMPONENT(UIHomeScreenStadiumUpgradeBar, Component, bar, upgradeDivider)
    Required<Slider> bar;
    Required<Rectangle> upgradeDivider; // copied for each mark

    void Setup();

private:
    void AddMarks(int32_t inMostSeats);

    bool mHasMarks = false;
};

// The stand that is being built, or what the ground has and earns.
class UIHomeScreenStadiumWidget : public Component {
public:
    COMPONENT(UIHomeScreenStadiumWidget, Component, standLabel, buildTimeRemaining, upgradeProgress,
              stadiumButton, buildingContainer, restContainer, capacityLabel, incomeLabel, capacityBar,
              levelLabel, combinedLevel)

    Ref<Label> standLabel, buildTimeRemaining;
    Ref<Slider> upgradeProgress;
    Required<Button> stadiumButton;
    Ref<Object> buildingContainer, restContainer;
    Ref<Label> capacityLabel, incomeLabel;
    Ref<UIHomeScreenStadiumUpgradeBar> capacityBar;
    Ref<Label> levelLabel; // of all stands
    Ref<Slider> combinedLevel;

    void Setup();
    bool IsBuilding() const { return mJob != nullptr; }
    static void OnStadiumButton(); // a post comes first, if something has been finished

protected:
    void Created() override;
    void Step() override { ShowProgress(); }

private:
    void ShowProgress();

    std::shared_ptr<BuildJob> mJob;
};

// Footballers whom the store has today.
class UIHomeScreenStoreButton : public Component {
public:
    COMPONENT(UIHomeScreenStoreButton, Component, refreshTimeLabel, playerForSale, button)
    Ref<Label> refreshTimeLabel; // until there are others
    std::vector<Ref<UIPlayerData>> playerForSale;
    Required<Button> button;

    bool Setup(); // false if there are none

protected:
    void Created() override;
    void Step() override { ShowTimeLeft(); }

private:
    void ShowTimeLeft();
};

// One thing that the club could do better before its next match, and the way there.
class UIHomeScreenMatchPreparationEntry : public Component {
public:
    COMPONENT(UIHomeScreenMatchPreparationEntry, Component, warningText, button)
    Required<Label> warningText;
    Required<Button> button;

    void Setup(const PreparationIssue& inWarning);

protected:
    void Created() override;

private:
    UIManager::Screen mScreen = UIManager::noScreen;
};

// All of them, behind a button that says how many there are.
class UIHomeScreenMatchPreparationWidget : public TextHelpInfoScript {
public:
    COMPONENT(UIHomeScreenMatchPreparationWidget, TextHelpInfoScript, gridlist, warningState, countLabel)
    Required<GridList> gridlist;
    Ref<Object> warningState; // while there are any
    Ref<Label> countLabel;

    void Setup() override;
};

// The last post about the club.
class UIHomeScreenInboxWidget : public UIBase {
public:
    COMPONENT(UIHomeScreenInboxWidget, UIBase, latestTweetLabel)
    Required<Label> latestTweetLabel;

    void OnEnter() override;
};
