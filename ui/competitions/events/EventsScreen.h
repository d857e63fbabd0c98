#pragma once

#include "competitions/EventsUserData.h"
#include "ui/framework/UIScreen.h"

class Animator;
class Button;
class GradientEffect;
class GridList;
class Image;
class Label;
class ScrollToBehaviourVAV;
class UIFinancesButton;

// One event: a run of matches with a prize for each. Before it starts the screen says when it does, then it
// leads through the run.
class EventsScreen : public UIScreen {
public:
    CLASS_ENUM(State, PreEvent, Active)

    COMPONENT(EventsScreen, UIScreen, preEventContainers, activeContainers, eventNames, tokens, lostTokens,
              matchesGrid, scrollBehaviour, eventDate, timeLabels, winsLabel, notJoinedEventContainers,
              joinedEventContainers, joinEventButtons, winsGrid, buybackContainer, buybackButton, playButton,
              playButtonLabel, noEventContainer, eventContainer, previewGrid, eventGradients, eventBanners,
              lossTransition, vipButton, notificationDisabledContainers, notifyMeButton)

    std::vector<Ref<Object>> preEventContainers, activeContainers; // by State
    std::vector<Ref<Label>> eventNames;
    std::vector<Ref<Object>> tokens, lostTokens; // matches that may still be lost, and those that are
    Required<GridList> matchesGrid;              // of UIEventsScreenMatchEntry
    Required<ScrollToBehaviourVAV> scrollBehaviour;
    Ref<Label> eventDate;
    std::vector<Ref<Label>> timeLabels; // to the start, then to the end
    Ref<Label> winsLabel;
    std::vector<Ref<Object>> notJoinedEventContainers, joinedEventContainers;
    std::vector<Ref<UIFinancesButton>> joinEventButtons;
    Required<GridList> winsGrid; // one mark for each match
    Ref<Object> buybackContainer;
    Ref<UIFinancesButton> buybackButton;
    Ref<Button> playButton;
    Ref<Label> playButtonLabel;
    Ref<Object> noEventContainer, eventContainer; // one of them
    Required<GridList> previewGrid;               // what there is to win, before the start
    std::vector<Ref<GradientEffect>> eventGradients;
    std::vector<Ref<Image>> eventBanners;
    std::vector<Ref<Animator>> lossTransition; // of the tokens, played on the one that was just lost
    Ref<Button> vipButton;                     // where the VIP prizes are to be had

    std::vector<Ref<Object>> notificationDisabledContainers;
    Ref<Button> notifyMeButton;

    static void EnterScreen();
    // For use right after a match of the event.
    static void EnterPostMatchScreen();
    void Setup(const std::string& inUniqueID);
    void PostMatchSetup(const std::string& inUniqueID, bool inIsWin);

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;
    UIManager::NavigationResult OnBackButton() override;
    UIManager::NavigationResult OnContinueButton() override;

    void OnPlayButton();
    void OnClaimRewardButton(int32_t inMatch);
    void OnUnlockPremiumButton(int32_t inMatch);

private:
    const EventUserData* GetRun() const;
    void SetState(State inState);
    void ShowRun(const EventUserData& inRun);
    void ShowMatches(const EventUserData& inRun);
    void ShowPreview(const EventUserData& inRun);
    Routine ShowLoss(size_t inToken);
    void ShowTime(TimeSpan inTime);

    std::string mUniqueID; // of the run on show
    State mState = State::PreEvent;
    bool mIsPostMatchLoss = false;   // the lost token is still to be animated
    bool mIsClaimingRewards = false; // which keeps the screen open when the event ends
    bool mStays = false; // keeps the next refresh from scrolling, which might put a price under the finger
};
