/*
 * Turns the match's state and the user's presses into one visible panel, and decides where the
 * pitch is drawn. State changes arrive through a subscription that lasts from OnEnter to OnExit
 * and lead to SetPanel, which also pauses and resumes the clock. OnUpdate then feeds the panel
 * that is open, while OnLateUpdate works out whether the match can be seen and moves the stadium,
 * or stops the flat pitch's camera, to suit. ShowPitch picks one of the two views and LeavePitch
 * lets go of both, so the rest of the code tests the two pointers.
 */
#include "ui/match/MatchScreen.h"

#include "app/MatchSimulationState.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/Team.h"
#include "data/TimeFormat.h"
#include "platform/draw/Camera.h"
#include "platform/draw/RenderTarget.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Label.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Toggle.h"
#include "stadium/world/GraphicsQualityManager.h"
#include "stadium/world/MatchPitchScene.h"
#include "stadium/world/StadiumScene.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/HighlightsController.h"
#include "ui/match/UIChatMessageWidget.h"
#include "ui/match/UIMatchEventEntryFullTime.h"
#include "ui/match/UIMatchMentalitySlimWidget.h"
#include "ui/match/UIMatchMenuWidget.h"
#include "ui/match/UIMatchOverviewWidget.h"
#include "ui/match/UIMatchScreenHalftimeWidget.h"
#include "ui/match/UIMatchScreenInjuryWidget.h"
#include "ui/match/UIMatchScreenNavigationWidget.h"
#include "ui/match/UIMatchScreenPenaltyPanel.h"
#include "ui/match/UIMatchScreenPlayingStyleWidget.h"
#include "ui/match/UIMatchScreenSquadWidget.h"
#include "ui/match/UIMatchScreenStatsOverlayWidget.h"
#include "ui/match/UIMatchScreenTacticalPauseWidget.h"
#include "ui/match/UIMatchScreenTeamHeader.h"
#include "ui/match/UIMatchScreenTopBarWidget.h"
#include "ui/match/UIMatchScreenTransitionGoal.h"
#include "ui/match/UIPicOnPicWidget.h"
#include "ui/match/UIRunOfPlay.h"
#include "ui/match/UIStatsRowEntry.h"

COMPONENT_TYPE(MatchScreen)

using MatchState = MatchManager::MatchState;
using InputSource = GameTimer::InputSource;

namespace {

// What a card takes from the stadium's view
constexpr float coverHeight = 240, injuryHeight = 170;

MatchManager& Match() { return *Game::instance->matchManager; }

}

void MatchScreen::OnStart() {
    UIScreen::OnStart();
    menuWidget->OnStart();
    // Handed over first, so that the overlay has its toggle by the time its own OnStart runs.
    statsOverlay->toggle = statisticsToggle;
    statsOverlay->OnStart();
    simulatingMatchSlider->SetValue(0);
    chatWidget->OnStart();
}

void MatchScreen::OnEnter() {
    UIScreen::OnEnter();
    MatchManager& match = Match();
    playerChoiceWidget->Hide();
    menuWidget->OnEnter();
    chatWidget->OnEnter();
    if (match.gameTimer.IsPaused()) match.gameTimer.Play(InputSource::None);
    mOnStateChanged =
        match.OnMatchStateChanged.Listen([this](MatchState inState) { OnMatchStateChanged(inState); });
    ShowPitch();
    if (mStadium && match.GetCurrentTime() < 1) mStadium->OnKickOff(match); // not on return to it

    injuryWidget->OnEnter();
    Team& team = match.GetPlayerTeam();
    if (Team* opponent = match.GetOpponent(team))
        GameUtility::ForEach(opponentTeamData, [&](UITeamData& data) { data.Setup(*opponent); });
    squadWidget->OnEnter(team);
    playingStyleWidget->OnEnter(team);
    // Comes after the widgets have been given the team. If Match is still the panel from an
    // earlier visit, this call changes nothing.
    SetPanel(Panel::Match);
    mentalitySlimDropdown->OnEnter(team);
    halfTimeWidget->OnEnter();
    statsOverlay->OnEnter();
}

// Taller phones show more: the pitch up to its true height, then further statistics, unless a card is in
// their place.
void MatchScreen::FitScreen() {
    constexpr float plainHeight = Canvas::height, plainPitch = 664, row = 82, plainStats = 3 * row,
                    spare = 14, momentumHeight = 46;
    Insets safe = Canvas::SafeInsets();
    glm::vec2 size = Rectangle::Of(GetObject()).Size();
    // If a notch takes some of the room, everything moves closer together, but a card can't.
    float extra = size.y - safe.top - safe.bottom - plainHeight;
    // Without a card, a lack of room counts as none. With one, the negative value is kept and
    // taken from the momentum and the pitch below.
    if (mCoveredHeight == 0) extra = std::max(0.0f, extra);
    // The flat pitch grows no further than its natural height. With 100 to spare and a natural
    // height of 700, it gets 700 and not 764.
    float pitch = std::min(plainPitch + std::max(0.0f, extra), MatchPitchScene::GetNaturalHeight(size.x));
    // The stadium takes the room of three figures, which the statistics button shows as well.
    matchStatsData->GetObject().SetActive(!GraphicsQualityManager::use3DPlayers);
    // The stadium takes all the spare room, less what a card needs beyond the 240 kept for one.
    // The next line then comes to 20 whatever the screen: enough for the momentum, too little for
    // a row.
    if (GraphicsQualityManager::use3DPlayers) pitch = plainPitch + extra + coverHeight - mCoveredHeight;
    // What remains for the momentum and the rows. A plain screen without a card has 246 + 14 =
    // 260, which holds three rows of 82; an injury card of 170 leaves 90, so one row.
    float left = plainStats + spare + extra - mCoveredHeight - (pitch - plainPitch);
    momentum->SetActive(left >= 0);
    // Hiding the momentum frees 46, and the pitch shrinks only by what is still lacking: at -20 it
    // keeps its height, at -60 it loses 14.
    pitchArea->SetPreferredHeight(pitch + std::min(0.0f, left + momentumHeight));
    auto rows = static_cast<int>(left / row);
    for (const auto& each : matchStatsData->stats)
        each->GetObject().SetActive(rows-- > 0);
}

void MatchScreen::ShowPitch() {
    const auto* stadium = StadiumScene::Find();
    // Turns the setting itself off, not just this visit's view. It has to happen before FitScreen,
    // which shares out the room by the same setting.
    if (GraphicsQualityManager::use3DPlayers && stadium && !stadium->CanShowMatch())
        GraphicsQualityManager::use3DPlayers = false;
    FitScreen();
    // The old view is left before the scene changes, while its pointers are still set. This also
    // lets ShowPitch be called again in the middle of a match.
    LeavePitch();
    if (!ArtSceneManager::instance) return;
    MatchManager& match = Match();
    match.gameTimer.isWatchedClosely = GraphicsQualityManager::use3DPlayers && !match.IsShowingLiveStatus();
    if (GraphicsQualityManager::use3DPlayers) {
        mStadium = ArtSceneManager::instance->ChangeScene<StadiumScene>();
        // If the stadium scene can't be had, the flat pitch below is used instead.
        if (mStadium) return mStadium->EnterMatch(match);
    }
    auto* scene = ArtSceneManager::instance->ChangeScene<MatchPitchScene>();
    if (!scene) return;
    mPitchScene = scene;
    scene->SetupMatchStadium(match.GetTeamByID(0), match.GetTeamByID(1));
    HighlightsController& view = *scene->highlightsController;
    view.SetupManager(match.matchHighlightManager, false);
    view.OnEnter(false);
    scene->SetCamera(MatchPitchScene::CameraType::MatchCamera);
    view.OnNewFrame(match.GetCurrentFrame(), true); // the clock may stand still
}

void MatchScreen::LeavePitch() {
    if (mStadium) mStadium->LeaveMatch();
    if (mPitchScene) {
        // OnLateUpdate may have switched this camera off while something covered the match, so it
        // is switched on again before the scene is given up.
        mPitchScene->activeCamera->SetEnabled(true);
        mPitchScene->highlightsController->OnExit();
    }
    // With both cleared, a second call does nothing, and the updates leave the pitch alone until
    // ShowPitch has run again.
    mStadium = nullptr;
    mPitchScene = nullptr;
}

void MatchScreen::OnExit() {
    UIScreen::OnExit();
    mOnStateChanged.End();
    penaltyPanel->OnExit();
    LeavePitch();
}

bool MatchScreen::GetLiveStatus() const {
    // The check for an active game comes first, because Match() goes through the game's instance.
    return Game::IsActive() &&
           (Match().IsPlayingOnline() || Match().settings.matchType == MatchType::TournamentEventMatch);
}

// Closes one layer per press, in the order of the tests: with the menu open over the chat, the
// first press closes the menu and the second the chat. The base screen gets the press only when
// nothing here was open.
UIManager::NavigationResult MatchScreen::OnBackButton() {
    auto isShown = [](const Required<Button>& button) { return button->GetObject().IsActive(); };
    if (menuWidget->IsOpen())
        menuWidget->Close();
    else if (chatWidget->IsOpen())
        chatWidget->SetMode(UIChatMessageWidget::Mode::Close);
    else if (transitionGoal->IsShown())
        transitionGoal->Close();
    else if (statsOverlay->IsOpen())
        statsOverlay->Close();
    else if (isShown(navigationWidget->backButton) || isShown(navigationWidget->revertButton))
        navigationWidget->OnBackButton();
    else if (!timeOut->ClosePopups())
        return UIScreen::OnBackButton();
    return UIManager::NavigationResult::HandledByScreen;
}

void MatchScreen::SetPanel(Panel inPanel) {
    // A repeated request stops here, so it neither closes the statistics nor opens the same
    // panel's widget a second time.
    if (inPanel == mPanel) return;
    statsOverlay->Close();
    // Skipping had hidden these containers. They come back before the switch below, where a panel
    // such as Match may hide them again.
    if (mPanel == Panel::SkipMatch) navigationWidget->SetContainersActive(true);
    mPanel = inPanel;
    topBarWidget->GetObject().SetActive(inPanel != Panel::FullTime && inPanel != Panel::Penalties);
    // The containers must stand in the order of the enum. Panel::None is -1 and matches no index,
    // so it hides them all.
    for (int i = 0; i < std::ssize(panelContainers); i++)
        panelContainers[i]->SetActive(i == Number(inPanel));
    navigationWidget->OnPanelChange(inPanel);
    topBarWidget->OnPanelChange(inPanel);

    GameTimer& timer = Match().gameTimer;
    switch (inPanel) {
    case Panel::Match:
        // Uses the same input source as the pauses for Squad and PlayingStyle, so that going back
        // to the match lifts the pause they asked for.
        timer.Play(InputSource::SquadPanel);
        navigationWidget->SetContainersActive(false);
        break;
    case Panel::Squad:
        timer.Pause(InputSource::SquadPanel);
        squadWidget->OnOpen();
        navigationWidget->SetContainersActive(true);
        break;
    case Panel::PlayingStyle:
        timer.Pause(InputSource::SquadPanel);
        playingStyleWidget->OnOpen();
        break;
    case Panel::FullTime:
        fullTimeWidget->Setup();
        break;
    case Panel::SkipMatch:
        skipBackdrop->SetActive(!mStadium);
        navigationWidget->SetContainersActive(false);
        break;
    case Panel::HalfTime:
    case Panel::Penalties:
    case Panel::None:
        break;
    }
}

void MatchScreen::OnMatchStateChanged(MatchState inState) {
    // The new state is stored at once and the old one kept, since the end of the break is
    // recognised at the bottom by the state that was left.
    MatchState before = std::exchange(mMatchState, inState);
    using HalfTimeState = UIMatchScreenHalftimeWidget::State;
    // A match that was interrupted may go on in any part of the break.
    bool isOfBreak = inState == MatchState::HalfTimeOver || inState == MatchState::SecondHalfReveal;
    // Half time opens the panel in the usual way. A match resumed at HalfTimeOver finds the widget
    // still in None, so the panel is opened first, which sets Regular, and the switch below then
    // moves it on to HalfTimeAction.
    if (inState == MatchState::HalfTime || (isOfBreak && halfTimeWidget->GetState() == HalfTimeState::None)) {
        SetPanel(Panel::HalfTime);
        halfTimeWidget->OnEnterHalftime();
    }
    switch (inState) {
    case MatchState::HalfTimeOver:
        // A user who has already pressed ready stays in the waiting state and isn't asked to act
        // again.
        if (halfTimeWidget->GetState() != HalfTimeState::HalfTimeReveal)
            halfTimeWidget->SetState(HalfTimeState::HalfTimeAction);
        break;
    case MatchState::SecondHalfReveal:
        if (halfTimeWidget->GetState() != HalfTimeState::HalfTimeReveal)
            halfTimeWidget->SetState(HalfTimeState::HalfTimeReveal);
        break;
    case MatchState::Penalties:
        SetPanel(Panel::Penalties);
        if (mPitchScene) mPitchScene->highlightsController->Hide();
        penaltyPanel->Setup();
        // At once, or the first picture would have nobody in it.
        if (mStadium) mStadium->ShowPenaltiesIn(&*penaltyPanel->kickArea);
        break;
    case MatchState::MatchFinished:
        SetPanel(Panel::FullTime);
        Match().gameTimer.Pause(InputSource::None);
        // In NewGameState there is no MatchSimulationState to be told of the end, so the call is
        // left out.
        if (Game::instance->gameStateManager->GetState() != GameState::State::NewGameState)
            Game::instance->gameStateManager->GetState<MatchSimulationState>()->OnMatchEnd();
        break;
    case MatchState::None:
    case MatchState::FirstHalf:
    case MatchState::HalfTime:
    case MatchState::SecondHalf:
        break;
    }
    // Whatever state follows the reveal, the break is over: the match panel returns, and with it
    // the clock is asked to play.
    if (before == MatchState::SecondHalfReveal) {
        SetPanel(Panel::Match);
        mentalitySlimDropdown->OnExitHalftime();
        topBarWidget->OnExitHalftime();
    }
}

UserMatchState MatchScreen::GetUserMatchState() const {
    // In the break, the shoot-out and after the end the user counts as watching whichever panel is
    // open. Only in open play, or before any state is known, do another panel or the statistics
    // count as being in menus.
    switch (mMatchState) {
    case MatchState::HalfTime:
    case MatchState::HalfTimeOver:
    case MatchState::SecondHalfReveal:
    case MatchState::Penalties:
    case MatchState::MatchFinished:
        return UserMatchState::WatchingMatch;
    case MatchState::None:
    case MatchState::FirstHalf:
    case MatchState::SecondHalf:
        break;
    }
    bool isWatching = mPanel == Panel::Match && !statsOverlay->IsOpen();
    return isWatching ? UserMatchState::WatchingMatch : UserMatchState::InMenus;
}

void MatchScreen::OnLateUpdate() {
    UIScreen::OnLateUpdate();
    bool isSeen = mPanel == Panel::Match && !statsOverlay->IsOpen() && !Match().IsInTacticalPause();
    matchContents->SetOpacity(isSeen ? 1 : 0);
    float covered = 0;
    // The tallest active card decides: an injury card alone covers 170, and together with any
    // other card 240.
    for (const auto& card : matchStatsCovers)
        if (card->IsActive())
            covered = std::max(covered, &*card == &injuryWidget->GetObject() ? injuryHeight : coverHeight);
    // At once: the camera needs new memory for each size.
    if (std::exchange(mCoveredHeight, covered) != covered) FitScreen();
    if (mPanel == Panel::SkipMatch) GameUtility::SetActive(skipGrounds, mStadium && HasSkipArea());
    if (mStadium) {
        if (!isSeen && matchPicture) matchPicture->Show(mStadium->GetMatchPicture()); // the last one stays
        ShowStadiumIn(isSeen ? &*pitchArea : FindOtherArea());
        bool isShootOut = mPanel == Panel::Penalties;
        // The kick area has just appeared or gone, so everything is laid out before the stadium is
        // told to draw in it.
        if (std::exchange(mIsShootOutSeen, isShootOut) != isShootOut) Rectangle::LayOutAll();
        mStadium->ShowPenaltiesIn(isShootOut ? &*penaltyPanel->kickArea : nullptr);
    }
    if (mPitchScene) {
        Camera& camera = *mPitchScene->activeCamera;
        if (isSeen) mPitchScene->ShowIn(*pitchArea);
        // The picture is drawn once, in the first frame in which the match is hidden. The camera
        // is switched off just below, and that keeps this branch from running again until the
        // match has been seen.
        if (!isSeen && camera.IsEnabled() && matchPicture) { // nothing moves from now on
            mPitchScene->DrawOn(UIPicOnPicWidget::GetRenderTarget());
            matchPicture->Show(UIPicOnPicWidget::GetRenderTarget()->GetTexture());
        }
        camera.SetEnabled(isSeen);
    }
    if (!matchPicture || isSeen) return;
    // The state is asked for only while a match is active; otherwise None leads to a hidden
    // picture.
    MatchState state = CurrentMatch::IsActive() ? Match().GetMatchState() : MatchState::None;
    bool isInPlay = state == MatchState::FirstHalf || state == MatchState::SecondHalf;
    matchPicture->GetObject().SetActive(isInPlay && mPanel != Panel::SkipMatch && matchPicture->HasPicture());
}

// Whether there is enough room to show the stadium.
bool MatchScreen::HasSkipArea() const {
    constexpr float leastHeight = 200;
    return skipArea->Own().Size().y >= leastHeight;
}

// Where else the stadium is seen: above the figures of the break, or behind those of a match that is skipped.
const Rectangle* MatchScreen::FindOtherArea() const {
    if (mPanel == Panel::SkipMatch)
        return HasSkipArea()
                   ? &*skipArea
                   : &Rectangle::Of(*panelContainers[static_cast<size_t>(Number(Panel::SkipMatch))]);
    const Rectangle& breakArea = *halfTimeWidget->stadiumArea;
    // Null when the area or one of its parents is inactive, which tells the stadium that it has no
    // place on the screen.
    return breakArea.GetObject().IsActiveWithParents() ? &breakArea : nullptr;
}

// An area that has just been opened is laid out at once, or the first picture would have the wrong size.
void MatchScreen::ShowStadiumIn(const Rectangle* inArea) {
    // Only the pointers are compared. Going from an area to null needs no layout, as there is
    // nothing to measure.
    if (std::exchange(mStadiumArea, inArea) != inArea && inArea) Rectangle::LayOutAll();
    mStadium->ShowMatchIn(inArea);
}

void MatchScreen::GoToMatchPanel() {
    // Only the statistics are closed by such a call; if another panel lies beneath them, it takes
    // a second call to leave it.
    if (statsOverlay->IsOpen()) return statsOverlay->Close();
    if (!navigationWidget->revertButton->GetObject().IsActive()) navigationWidget->OnBackButton();
}

void MatchScreen::OnUpdate() {
    if (!Game::IsActive()) return; // the user has left the career, and another screen comes
    UIScreen::OnUpdate();
    MatchViewer& viewer = Match().viewer;
    viewer.isWatching = true;
    viewer.matchState = GetUserMatchState();
    // The captain's ID is kept only while the squad panel is open, and is reset to -1 in each
    // frame on any other panel.
    if (mPanel != Panel::Squad) viewer.captainID = -1;
    // Other code writes the static userInput, and this passes on only a change. A question that
    // waits for several frames therefore opens its widget once.
    if (userInput != mCurrentInput) SetInputState(userInput);
    TrackFirstMatch();
    ShowOpponentMakingChanges();
    UpdateChat();
    GameUtility::SetActive(hiddenByGoal, !transitionGoal->IsShown());
    mentalitySlimDropdown->OnUpdate();
    switch (mPanel) {
    case Panel::Match:
        matchStatsData->Setup(false);
        statsOverlay->OnUpdate();
        injuryWidget->OnUpdate();
        break;
    case Panel::Squad:
        squadWidget->OnUpdate();
        break;
    case Panel::HalfTime:
        halfTimeWidget->OnUpdate();
        break;
    case Panel::PlayingStyle:
        playingStyleWidget->OnUpdate();
        break;
    case Panel::SkipMatch:
        matchStatsDataSim->Setup(false);
        simulatingMatchSlider->SetValue(Match().GetCurrentTime01());
        break;
    case Panel::FullTime:
    case Panel::Penalties:
    case Panel::None:
        break;
    }
}

void MatchScreen::SetInputState(UserInput inInput) {
    mCurrentInput = inInput;
    if (inInput == UserInput::WaitingOnInput) playerChoiceWidget->Show();
}

// Offers the chat in live matches, unless it is the break or the user is making changes.
void MatchScreen::UpdateChat() {
    bool isPlaying = mMatchState == MatchState::FirstHalf || mMatchState == MatchState::SecondHalf ||
                     mMatchState == MatchState::Penalties || mMatchState == MatchState::MatchFinished;
    bool isMakingChanges = mPanel == Panel::Squad || mPanel == Panel::PlayingStyle;
    chatWidget->SetChatButtonActive(isPlaying && !isMakingChanges && Match().IsShowingLiveStatus());
}

void MatchScreen::ShowOpponentMakingChanges() {
    MatchManager& match = Match();
    bool isShown = match.IsShowingLiveStatus() && match.GetOpponentMatchState() == UserMatchState::InMenus;
    GameUtility::SetActive(opponentMakingChangesContainers, isShown);
    if (!isShown) return;
    // The two teams have the IDs 0 and 1, so 1 minus the user's own gives the other.
    int opponent = 1 - match.GetTeamID(match.GetPlayerTeam());
    float seconds = match.GetPlayerPauseTimer(opponent);
    timerLabel->SetText(GameUtility::FormatTimeInSeconds(seconds));
    GameUtility::SetGradient(sliderGradient, topBarWidget->teamHeaders.front()->GetTimerColor(seconds));
    timerSlider->SetValue(match.GetPlayerPauseTimer01(opponent));
}

// Where users leave their first match tells what they do not like.
void MatchScreen::TrackFirstMatch() {
    constexpr int minutes = 3;
    auto minute = static_cast<int>(Match().GetCurrentTime());
    // Starting from 0, minute 1 is sent and sets the mark to 4; the next is then minute 5, which
    // sets it to 8. If the clock jumps, only the minute it lands on is sent.
    if (!HasTriggeredTracker() || mMatchTimerEvent >= minute) return;
    mMatchTimerEvent = minute + minutes;
    MatchManager::services.sendAnalyticsEvent("FtueTracker",
                                              {{"screen", fmt::format("Tut_MatchScreen_{}", minute)}});
}
