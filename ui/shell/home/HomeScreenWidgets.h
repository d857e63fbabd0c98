#pragma once
// The home screen's tiles: each names one part of the game, says in a few words how the club stands there, and leads
// to it.

#include "competitions/CompetitionsDatabase.h"
#include "platform/base/DateTime.h"
#include "ui/framework/UIBase.h"

class Button;
class Image;
class Label;
class Slider;
class UICompetitionsData;
struct BuildJob;
struct CompetitionDataBase;
struct EventUserData;

// The cup that matters most now: with results to see, a prize to collect, or the next match.
class UIHomeScreenCompetitionsButton : public Component {
public:
    COMPONENT(UIHomeScreenCompetitionsButton, Component, competitionsData, claimContainer, playNowContainer,
              upcomingContainer, viewResultsContainer, nextMatchTimerLabel, cupsEnteredLabel, tournamentsButton)

    Required<UICompetitionsData> competitionsData;
    // One of these is shown.
    Ref<Object> claimContainer, playNowContainer, upcomingContainer, viewResultsContainer;
    Ref<Label> nextMatchTimerLabel; // while it is still to come
    Ref<Label> cupsEnteredLabel;
    Required<Button> tournamentsButton;

    void Setup();

protected:
    void Created() override;

private:
    void UpdateTime();

    std::shared_ptr<CompetitionDataBase> mCompetitionData;
};

// The event that runs, or is about to begin.
class UIHomeScreenEventsWidget : public Component {
public:
    COMPONENT(UIHomeScreenEventsWidget, Component, button, winText, collectContainer, lossContainers,
              preEventStateContainers, activeEventStateContainers, comingSoonStatContainers, startInText, endInText)

    Required<Button> button;
    Ref<Label> winText;
    Ref<Object> collectContainer;
    std::vector<Ref<Object>> lossContainers; // one for each try that is gone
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

    COMPONENT(UIHomeScreenSponsorWidget, Component, stateContainers, enterScreenButtons, progressLabel, progresFillbar)

    std::vector<Ref<Object>> stateContainers; // by state
    std::vector<Ref<Button>> enterScreenButtons;
    Ref<Label> progressLabel;
    Ref<Slider> progresFillbar;

    void Setup();

protected:
    void Created() override;

private:
    static SponsorWidgetState GetState();
    void ShowNearestTarget();
};

// The stand that is being built.
class UIHomeScreenStadiumWidget : public Component {
public:
    COMPONENT(UIHomeScreenStadiumWidget, Component, standLabel, buildTimeRemaining, upgradeProgress, stadiumButton)

    Ref<Label> standLabel, buildTimeRemaining;
    Ref<Slider> upgradeProgress;
    Required<Button> stadiumButton;

    bool Setup(); // false if nothing is being built

protected:
    void Created() override;
    void Step() override { ShowProgress(); }

private:
    void ShowProgress();

    std::shared_ptr<BuildJob> mJob;
};

// The last post about the club.
class UIHomeScreenInboxWidget : public UIBase {
public:
    COMPONENT(UIHomeScreenInboxWidget, UIBase, latestTweetLabel)
    Required<Label> latestTweetLabel;

    void OnEnter() override;
};
