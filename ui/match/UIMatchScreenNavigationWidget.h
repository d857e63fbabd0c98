#pragma once
// The bar below the match, with the buttons that open the panels of the match screen and lead back and on
// from them. In a live match it also counts down the break.

#include "ui/match/MatchScreen.h"

class Button;
class Image;
class Label;
class OpacityGroup;

class UIMatchScreenNavigationWidget : public UIBase {
    using Panel = MatchScreen::Panel;

public:
    CLASS_ENUM(OnlineTimerState, None, HalfTime, HalfTimeReveal, PlayerTimeBank)

    COMPONENT(UIMatchScreenNavigationWidget, UIBase, squadButton, playingStyleButton, backButton,
              revertButton, confirmButton, backButtonLabel, confirmButtonLabel, backingContainer,
              emojiButtonContainer, formNotification, lowFormRatingCountLabel, containers,
              onlineTimerContainers, onlineTimerHeader, onlineTimerLabel, onlineTimerFill,
              onlineLoadingContainer)

    Required<Button> squadButton, playingStyleButton, backButton, revertButton, confirmButton;
    Required<Label> backButtonLabel, confirmButtonLabel;
    Ref<Object> backingContainer;     // behind the buttons
    Ref<Object> emojiButtonContainer; // of the quick chat
    // How many of the user's footballers play badly.
    Required<Object> formNotification;
    Required<Label> lowFormRatingCountLabel;
    std::vector<Ref<OpacityGroup>> containers; // invisible while a goal is replayed, but they keep their room
    std::vector<Ref<Object>> onlineTimerContainers;
    Required<Label> onlineTimerHeader, onlineTimerLabel;
    Required<Image> onlineTimerFill;
    Required<Object> onlineLoadingContainer; // it waits for the game server

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;
    void OnPanelChange(MatchScreen::Panel inPanel);
    // Shows the containers if they are forced on or no goal is being replayed, and returns whether it did.
    bool SetContainersActive(bool inForceOn);

    // In a live match the opponent waits only as long as the user's time for changes lasts. Tells the user if
    // it is used up.
    static bool CanPause();
    void ShowPauseTime(bool inIsPaused);

    // For the panels
    void OpenSquad() { OpenPanel(Panel::Squad); }
    void OnBackButton();
    void SetContinueButtonLabel(std::string_view inText);
    void SetContinueButtonActive(bool inActive); // shown or not
    void SetContinueButtonInteractive(bool inInteractive);
    void SetSquadButtonActive(bool inActive);
    void EnableRevertButton(bool inEnable); // in the place of the back button
    void EnableBackButton(bool inEnable);

private:
    void OpenPanel(Panel inPanel);
    void OnContinueButton();
    void OnMatchStateChanged(MatchManager::MatchState inState);
    void SetOnlineTimerState(OnlineTimerState inState);
    void UpdateOnlineTimer();
    void UpdateBackings();
    void SetupLowFormNotifications();
    static int CountFootballersInLowForm();

    double mPanelTime = 0; // real seconds, when the panel was opened
    Panel mPanel = Panel::None;
    Panel mPreviousPanel = Panel::None;
    MatchHighlightManager::State mState = MatchHighlightManager::State::None;
    OnlineTimerState mOnlineTimerState = OnlineTimerState::None;
    float mLowFormSetupTimer = 0; // seconds until they are counted again
    Subscription mOnStateChanged;
};
