/*
 * Controls the buttons around the match screen's panels, the online countdown and the badge for
 * footballers in low form. A tap asks the screen for another panel or passes the decision to the
 * widget of the open one; OnPanelChange then sets which buttons are shown and usable for the new
 * panel. The current and previous panel, and the time of the last change, steer what the back and
 * continue buttons do. Changes of the match state choose which online timer runs, and OnUpdate
 * redraws it every frame and recounts the low form now and then.
 */
#include "ui/match/UIMatchScreenNavigationWidget.h"

#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/Team.h"
#include "data/DebugUtility.h"
#include "data/Localisation.h"
#include "data/TimeFormat.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/StrategyOrders.h"
#include "platform/base/Clock.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Label.h"
#include "ui/club/UIPlayerData.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UISmallInfoDialogBox.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIMatchEventEntryFullTime.h"
#include "ui/match/UIMatchScreenHalftimeWidget.h"
#include "ui/match/UIMatchScreenPlayingStyleWidget.h"
#include "ui/match/UIMatchScreenSquadWidget.h"

COMPONENT_TYPE(UIMatchScreenNavigationWidget)

using MatchState = MatchManager::MatchState;

namespace {

constexpr int32_t continueText = 10001196, confirmText = 10001333;

MatchManager& Match() { return *Game::instance->matchManager; }

MatchScreen& TheScreen() { return *UIManager::instance->GetScreen<MatchScreen>(); }

// Share of the user's own pause time that is left; at 0 the panels that pause an online match
// can't be opened.
float GetOwnPauseTime01() {
    MatchManager& match = Match();
    return match.GetPlayerPauseTimer01(match.GetTeamID(match.GetPlayerTeam()));
}

void TellOfNoTimeLeft() {
    constexpr int32_t untilNextHalfText = 10001514, untilEndText = 10035001;
    // In any state other than the first half, the text for the rest of the match is used.
    bool isFirstHalf = Match().GetMatchState() == MatchState::FirstHalf;
    UISmallInfoDialogBox::Show(Localisation::Localise(isFirstHalf ? untilNextHalfText : untilEndText));
}

bool IsShown(const Component& inComponent) { return inComponent.GetObject().IsActive(); }

}

void UIMatchScreenNavigationWidget::OnStart() {
    // The second tap of a double tap was meant for the previous panel: another button is in that place now.
    auto listen = [this](Button& button, auto react) {
        constexpr double doubleTap = 0.4;
        button.onClick.ListenAlways([this, react] {
            // Measured in real time from the last panel change: a tap 0.3 seconds after it is
            // dropped, one after 0.5 seconds counts.
            if (Clock::RealSeconds() - mPanelTime >= doubleTap) react();
        });
    };
    listen(*squadButton, [this] { OpenPanel(Panel::Squad); });
    listen(*playingStyleButton, [this] { OpenPanel(Panel::PlayingStyle); });
    listen(*backButton, [this] { OnBackButton(); });
    listen(*revertButton, [this] { OnBackButton(); });
    listen(*confirmButton, [this] { OnContinueButton(); });
    formNotification->SetActive(false);
}

void UIMatchScreenNavigationWidget::OnEnter() {
    squadButton->SetInteractable(true);
    playingStyleButton->SetInteractable(true);
    mOnStateChanged =
        Match().OnMatchStateChanged.Listen([this](MatchState inState) { OnMatchStateChanged(inState); });
    onlineLoadingContainer->SetActive(false);
}

void UIMatchScreenNavigationWidget::OnPanelChange(Panel inPanel) {
    // Setting the same panel again must not get further, or mPreviousPanel would become the
    // current panel and the back button would lose its way to half-time.
    if (inPanel == mPanel) return;
    if (Match().IsShowingLiveStatus()) {
        // The buttons are locked here for the return to the match, so the user can't open a panel
        // again once the pause time has run out.
        bool hasTime = GetOwnPauseTime01() > 0;
        squadButton->SetInteractable(hasTime);
        playingStyleButton->SetInteractable(hasTime);
        // The panel has closed by itself.
        bool hadChanges = mPanel == Panel::Squad || mPanel == Panel::PlayingStyle;
        // Has to run before the exchange below, since it needs mPanel to be the panel that is
        // being left.
        if (!hasTime && hadChanges && inPanel == Panel::Match) TellOfNoTimeLeft();
    }
    // The user's time bank is shown just for the two panels in which tactics are changed.
    ShowPauseTime(inPanel == Panel::Squad || inPanel == Panel::PlayingStyle);
    mPreviousPanel = std::exchange(mPanel, inPanel);
    // From here on the double tap check in OnStart ignores taps for a moment.
    mPanelTime = Clock::RealSeconds();

    SetSquadButtonActive(inPanel == Panel::Match);
    playingStyleButton->GetObject().SetActive(inPanel == Panel::Match);
    // Each panel starts with the back button or neither; the revert button appears only through
    // EnableRevertButton.
    revertButton->GetObject().SetActive(false);
    backButton->GetObject().SetActive(inPanel == Panel::Squad || inPanel == Panel::PlayingStyle);
    SetContinueButtonActive(inPanel == Panel::Squad || inPanel == Panel::HalfTime ||
                            inPanel == Panel::FullTime || inPanel == Panel::PlayingStyle);

    switch (inPanel) {
    case Panel::Squad: {
        // During the break the button leads on and works at once. While the match runs it confirms
        // changes, so it stays disabled until SetContinueButtonInteractive turns it on.
        bool isBreak = Match().GetMatchState() == MatchState::HalfTime;
        SetContinueButtonInteractive(isBreak);
        SetContinueButtonLabel(Localisation::Localise(isBreak ? continueText : confirmText));
        break;
    }
    case Panel::HalfTime:
        // The label isn't touched here, so it keeps the text it had.
        SetContinueButtonInteractive(true);
        break;
    case Panel::FullTime:
    case Panel::Penalties:
        SetContinueButtonInteractive(true);
        SetContinueButtonLabel(Localisation::Localise(continueText));
        break;
    case Panel::PlayingStyle:
        // Nothing has been changed yet when the panel opens, so there is nothing to confirm.
        SetContinueButtonInteractive(false);
        break;
    case Panel::Match:
    case Panel::SkipMatch:
    case Panel::None:
        break;
    }
}

bool UIMatchScreenNavigationWidget::CanPause() {
    // Offline matches have no limit. If the answer is no, the user has already been told why, so
    // callers needn't show a message.
    if (!Match().IsShowingLiveStatus() || GetOwnPauseTime01() > 0) return true;
    TellOfNoTimeLeft();
    return false;
}

// Shows the user how long the opponent still waits.
void UIMatchScreenNavigationWidget::ShowPauseTime(bool inIsPaused) {
    MatchState state = Match().GetMatchState();
    // Outside the two halves the timer belongs to OnMatchStateChanged, and opening the squad at
    // half-time must not replace its countdown.
    if (Match().IsShowingLiveStatus() && (state == MatchState::FirstHalf || state == MatchState::SecondHalf))
        SetOnlineTimerState(inIsPaused ? OnlineTimerState::PlayerTimeBank : OnlineTimerState::None);
}

// Buttons

void UIMatchScreenNavigationWidget::OpenPanel(Panel inPanel) {
    if (CanPause()) TheScreen().SetPanel(inPanel);
}

void UIMatchScreenNavigationWidget::OnBackButton() {
    MatchScreen& screen = TheScreen();
    switch (mPanel) {
    case Panel::PlayingStyle:
        // The widget can refuse to cancel, and then the panel stays open.
        if (screen.playingStyleWidget->OnCancelChanges()) screen.SetPanel(Panel::Match);
        break;
    case Panel::HalfTime:
        screen.halfTimeWidget->OnBackButton();
        break;
    case Panel::Squad:
        // The order matters: a tap that closes a popup is used up by that and leaves both the
        // changes and the panel alone.
        if (screen.squadWidget->ClosePopups() || !screen.squadWidget->OnCancelChanges()) break;
        // If the squad was opened from half-time, the way back leads there, and the half-time
        // widget then handles the step back itself.
        if (mPreviousPanel == Panel::HalfTime) {
            screen.SetPanel(Panel::HalfTime);
            screen.halfTimeWidget->OnBackButton();
        } else {
            screen.SetPanel(Panel::Match);
        }
        break;
    case Panel::None:
    case Panel::Match:
    case Panel::FullTime:
    case Panel::Penalties:
    case Panel::SkipMatch:
        screen.SetPanel(Panel::Match);
        break;
    }
}

void UIMatchScreenNavigationWidget::OnContinueButton() {
    MatchScreen& screen = TheScreen();
    switch (mPanel) {
    case Panel::Squad:
        screen.squadWidget->OnApplyChanges();
        break;
    case Panel::PlayingStyle:
        screen.playingStyleWidget->OnApplyChanges();
        break;
    case Panel::HalfTime:
        screen.halfTimeWidget->OnReadyButton();
        break;
    case Panel::FullTime:
        // Until the animations are complete, a tap has no effect.
        if (screen.fullTimeWidget->AreAnimationsComplete())
            Game::instance->gameStateManager->OnContinueButton();
        break;
    case Panel::Penalties:
        Match().SetState(MatchState::MatchFinished);
        break;
    case Panel::None:
    case Panel::Match:
    case Panel::SkipMatch:
        break;
    }
}

void UIMatchScreenNavigationWidget::SetContinueButtonLabel(std::string_view inText) {
    confirmButtonLabel->SetText(inText);
}
void UIMatchScreenNavigationWidget::SetContinueButtonActive(bool inActive) {
    confirmButton->GetObject().SetActive(inActive);
}
void UIMatchScreenNavigationWidget::SetContinueButtonInteractive(bool inInteractive) {
    confirmButton->SetInteractable(inInteractive);
}
void UIMatchScreenNavigationWidget::SetSquadButtonActive(bool inActive) {
    squadButton->GetObject().SetActive(inActive);
}
void UIMatchScreenNavigationWidget::EnableRevertButton(bool inEnable) {
    // Revert and back take turns: this shows one and hides the other.
    revertButton->GetObject().SetActive(inEnable);
    backButton->GetObject().SetActive(!inEnable);
}
void UIMatchScreenNavigationWidget::EnableBackButton(bool inEnable) {
    // Leaves the revert button as it is, unlike EnableRevertButton.
    backButton->GetObject().SetActive(inEnable);
}

// The match

void UIMatchScreenNavigationWidget::OnMatchStateChanged(MatchState inState) {
    // Comes before the check for online matches, because offline matches need the navigation at
    // half-time too.
    if (inState == MatchState::HalfTime) GetObject().SetActive(true);
    if (!Match().IsShowingLiveStatus()) return;
    if (inState == MatchState::HalfTime || inState == MatchState::HalfTimeOver)
        SetOnlineTimerState(OnlineTimerState::HalfTime);
    else if (inState == MatchState::SecondHalfReveal)
        SetOnlineTimerState(OnlineTimerState::HalfTimeReveal);
    else
        SetOnlineTimerState(OnlineTimerState::None);
}

void UIMatchScreenNavigationWidget::SetOnlineTimerState(OnlineTimerState inState) {
    // Indexed by the number of the OnlineTimerState; the 0 stands in the place of None and is
    // never looked up.
    constexpr int32_t headers[] = {0, 10001511, 10001512, 10001513};
    // The new state is stored even if the method returns here. None needs no header, as OnUpdate
    // hides the containers.
    if (std::exchange(mOnlineTimerState, inState) == inState || inState == OnlineTimerState::None) return;
    onlineTimerHeader->SetText(Localisation::Localise(headers[Number(inState)]));
}

bool UIMatchScreenNavigationWidget::SetContainersActive(bool inForceOn) {
    // During a replay the controls disappear, except on the half-time and full-time panels or when
    // forced.
    bool isShown = inForceOn || !Match().matchHighlightManager.IsPlayingReplay() ||
                   mPanel == Panel::HalfTime || mPanel == Panel::FullTime;
    // Only the alpha and the raycasts change. The objects stay active, so IsShown and
    // UpdateBackings still see the buttons as shown.
    GameUtility::SetCanvasGroupAlpha(containers, isShown ? 1 : 0);
    GameUtility::SetCanvasGroupBlocksRaycasts(containers, isShown);
    return isShown;
}

void UIMatchScreenNavigationWidget::OnUpdate() {
    GameUtility::SetActive(onlineTimerContainers, mOnlineTimerState != OnlineTimerState::None &&
                                                      !onlineLoadingContainer->IsActive());
    // Without its button it would leave a gap.
    if (emojiButtonContainer) emojiButtonContainer->SetActive(emojiButtonContainer->Child(0).IsActive());
    // Runs after the containers have been set, so it can hide them again in the same frame when it
    // starts waiting for the server.
    UpdateOnlineTimer();
    auto state = Match().matchHighlightManager.GetState();
    // Checked only when the highlight state changes, so a forced display lasts until the next
    // change.
    if (std::exchange(mState, state) != state) SetContainersActive(false);

    mLowFormSetupTimer -= Clock::FrameSeconds();
    // Counts about every 2 seconds instead of every frame. In NewGameState the timer just runs on
    // below 0, so the count follows in the first update after that state.
    if (mLowFormSetupTimer <= 0 &&
        Game::instance->gameStateManager->GetState() != GameStateKind::NewGameState) {
        mLowFormSetupTimer = 2;
        SetupLowFormNotifications();
    }
    UpdateBackings();
}

void UIMatchScreenNavigationWidget::UpdateOnlineTimer() {
    MatchManager& match = Match();
    // Both values suit the half-time states; the time bank replaces them with the user's own.
    float seconds = match.GetStateChangeTimer(), share = match.GetStateChangeTimer01();
    switch (mOnlineTimerState) {
    case OnlineTimerState::None:
        return;
    case OnlineTimerState::HalfTime:
    case OnlineTimerState::HalfTimeReveal:
        // Below 0 it waits for the game server.
        onlineLoadingContainer->SetActive(seconds < 0);
        if (seconds < 0) return GameUtility::SetActive(onlineTimerContainers, false);
        break;
    case OnlineTimerState::PlayerTimeBank:
        seconds = match.GetPlayerPauseTimer(match.GetTeamID(match.GetPlayerTeam()));
        share = GetOwnPauseTime01();
        break;
    }
    // Rounds up, so 4.2 seconds read as 5 and 0 appears only when the time is over.
    onlineTimerLabel->SetText(GameUtility::FormatTimeInSeconds(std::ceil(seconds)));
    onlineTimerFill->SetFill(share);
}

void UIMatchScreenNavigationWidget::UpdateBackings() {
    // The backing goes as soon as none of the five buttons is active.
    if (backingContainer)
        backingContainer->SetActive(IsShown(*squadButton) || IsShown(*playingStyleButton) ||
                                    IsShown(*backButton) || IsShown(*revertButton) ||
                                    IsShown(*confirmButton));
}

void UIMatchScreenNavigationWidget::SetupLowFormNotifications() {
    try {
        // Counted before anything is changed: if it throws, the error is logged and the badge
        // keeps its last state until the next try.
        int count = CountFootballersInLowForm();
        formNotification->SetActive(count > 0);
        if (count > 0) lowFormRatingCountLabel->SetText(std::to_string(count));
    } catch (const std::exception& exception) {
        DebugUtility::LogExceptionSilent(exception);
    }
}

// Footballers whose card shows the lowest star, without those who are about to go off.
int UIMatchScreenNavigationWidget::CountFootballersInLowForm() {
    MatchManager& match = Match();
    FramePtr frame = match.GetCurrentFrame();
    // Without a frame the count is 0, which hides the badge.
    if (!frame) return 0;
    int team = match.GetTeamID(match.GetPlayerTeam());
    auto substitutions = match.GetPlayerTeam().squadManager.GetSubstitutions();
    return static_cast<int>(
        std::ranges::count_if(frame->footballers[team], [&](const FootballerController& each) {
            const PlayerData& data = each.playerData;
            // A substitution that is ordered but not yet carried out already removes its target
            // from the count: with three footballers on the lowest star and one of them to be
            // replaced, the badge shows 2.
            bool goesOff = std::ranges::any_of(substitutions, [&](const auto& order) {
                return order->targetDatabaseID == data.footballerDatabaseID;
            });
            return !data.IsOutOfTheMatch() && !goesOff &&
                   UIPlayerData::GetFormStar(CurrentMatch::FindFootballer(each.GetHandle()).get(), &data) ==
                       UIPlayerData::FormStar::Star1;
        }));
}
