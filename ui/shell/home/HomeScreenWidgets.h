#pragma once
// The home screen's tiles: each names one part of the game, sums up the club's state there, and opens it.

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

// The cup that matters most now: one with results to see, a prize to collect, or the next match.
class UIHomeScreenCompetitionsButton : public Component {
public:
    COMPONENT(UIHomeScreenCompetitionsButton, Component, competitionsData, claimContainer, playNowContainer,
              upcomingContainer, viewResultsContainer, nextMatchDateLabel, nextMatchTimerLabel,
              cupsEnteredLabel, tournamentsButton)

    Required<UICompetitionsData> competitionsData;
    // Only one of these is shown.
    Ref<Object> claimContainer, playNowContainer, upcomingContainer, viewResultsContainer;
    Ref<Label> nextMatchDateLabel, nextMatchTimerLabel; // while the next match isn't playable yet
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

// The event that is running or about to begin.
class UIHomeScreenEventsWidget : public Component {
public:
    COMPONENT(UIHomeScreenEventsWidget, Component, button, winText, collectContainer, livesContainer,
              lossContainers, preEventStateContainers, activeEventStateContainers, comingSoonStatContainers,
              startInText, endInText)

    Required<Button> button;
    Ref<Label> winText;
    Ref<Object> collectContainer;
    Ref<Object> livesContainer;              // once the user has joined the event
    std::vector<Ref<Object>> lossContainers; // one for each lost life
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

// The contract with the shirt sponsor, and the target that is closest to completion.
class UIHomeScreenSponsorWidget : public Component {
public:
    CLASS_ENUM(SponsorWidgetState, Empty, Active, CollectAvailable, Complete)

    COMPONENT(UIHomeScreenSponsorWidget, Component, stateContainers, enterScreenButtons, progressLabel,
              progresFillbar, badgeImage, principalTargetBadge, secondaryTargetBadge, newObjectiveContainer)

    std::vector<Ref<Object>> stateContainers; // by state
    std::vector<Ref<Button>> enterScreenButtons;
    Ref<Label> progressLabel;
    Ref<Slider> progresFillbar;
    Ref<Image> badgeImage; // the kind of target
    Sprite principalTargetBadge, secondaryTargetBadge;
    Ref<Object> newObjectiveContainer; // there are new targets that the user hasn't seen

    void Setup();

protected:
    void Created() override;

private:
    static SponsorWidgetState GetState();
    void ShowNearestTarget();
};

// The stadium's seats as a share of the highest possible number, with marks where a training slot is
// unlocked.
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

// The stand that is being built, or the capacity and income of the stadium.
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
    static void OnStadiumButton(); // shows a post first if something has been finished

protected:
    void Created() override;
    void Step() override { ShowProgress(); }

private:
    void ShowProgress();

    std::shared_ptr<BuildJob> mJob;
};

// Footballers who are on sale in the store today.
class UIHomeScreenStoreButton : public Component {
public:
    COMPONENT(UIHomeScreenStoreButton, Component, refreshTimeLabel, playerForSale, button)
    Ref<Label> refreshTimeLabel; // the time until they change
    std::vector<Ref<UIPlayerData>> playerForSale;
    Required<Button> button;

    bool Setup(); // false if there are none

protected:
    void Created() override;
    void Step() override { ShowTimeLeft(); }

private:
    void ShowTimeLeft();
};

// One thing that the club could do better before its next match, and a button that leads there.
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

// The list of all these issues, behind a button that shows their number.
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
