/*
 * Walks the user through the steps before kick-off as a small state machine: UpdateScreen stores a
 * step and does its entry work, and NextState picks the one that follows. Steps advance on button
 * presses, on callbacks from the reveal animation and when the timer in the match state runs out.
 * Every way into the match ends in ContinueOnce, which acts at most once per visit. The stadium
 * found by PlayIntro is kept until OnExit, and so is a like for the opponent's ground, which is
 * saved only there.
 */
#include "ui/match/PreMatchScreen.h"

#include "app/AppStateManager.h"
#include "app/MatchSimulationState.h"
#include "backend/SaveData.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/NotificationsManager.h"
#include "career/TutorialManager.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "data/StadiumDesignData.h"
#include "data/TimeFormat.h"
#include "economy/AdvertisementManager.h"
#include "match/session/MatchManager.h"
#include "match/session/TacticsDatabases.h"
#include "net/online/NetworkManager.h"
#include "platform/base/EngineRandom.h"
#include "platform/base/Log.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Methods.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/management/StadiumUserData.h"
#include "stadium/world/StadiumScene.h"
#include "stadium/world/WeatherController.h"
#include "ui/club/UIFootballersPitchPositionsWidget.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UILeagueData.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"
#include "ui/match/UITeamTalkSelectionEntry.h"

COMPONENT_TYPE(PreMatchScreen)
COMPONENT_METHOD(PreMatchScreen, OnPitchShown)
COMPONENT_METHOD(PreMatchScreen, OnHomeTeamShown)

namespace {

NetworkManager& Network() { return *App::instance->networkManager; }
MatchManager& Match() { return *Game::instance->matchManager; }

// Goes by the career's state, whereas ShowMatchType goes by the type of the match.
bool IsTutorial() { return Game::instance->gameStateManager->GetState() == GameStateKind::NewGameState; }
// An event match without an online opponent. The screen still behaves as if a person were on the
// other side: GetLiveStatus counts it as live, and ContinueAsBot plays the wait.
bool IsBotInEvent() {
    return !Network().IsPlayingOnlineMatch() && Network().GetMatchType() == MatchType::TournamentEventMatch;
}
// The state is dereferenced without a check, so the manager has to hold one for the whole visit,
// even in the tutorial: ShowMatch reads the stadium type from it there, too.
const MatchSimulationState& GetMatchState() {
    return *Game::instance->gameStateManager->GetState<MatchSimulationState>();
}

}

void PreMatchScreen::OnStart() {
    UIScreen::OnStart();
    // Against a bot in an event, a press at TeamTalk only moves on to Exit, and ContinueAsBot
    // starts the match a little later.
    continueButton->onClick.ListenAlways([this] {
        // Nothing else tells the game server that the user is ready.
        if (mScreenState == InternalState::TeamTalk && Network().IsPlayingOnlineMatch())
            ProceedToKickOff();
        else
            NextState();
    });
    kickOffbutton->onClick.ListenAlways([this] { ProceedToKickOff(); });
    if (likeStadiumToggle)
        likeStadiumToggle->onChange.ListenAlways([this](bool isLiked) {
            // Switching the toggle off again, or having no opponent, leaves the string empty,
            // which OnExit takes as no like.
            const Team* opponent = Match().GetOpponent(Match().GetPlayerTeam());
            mLikedClub = isLiked && opponent ? opponent->GetPlayfabID() : "";
        });
}

void PreMatchScreen::OnEnter() {
    UIScreen::OnEnter();
    // The screen may be entered again for another match. If the flag stayed true, ContinueOnce
    // would do nothing and that match could not be started from here.
    mHasContinued = false;
    mLikedClub.clear();
    if (likeStadiumToggle) likeStadiumToggle->SetValueSilently(false);
    // ShowTimer hides the countdown while this container is active, so one left over from an
    // earlier visit would keep the countdown out of sight.
    GameUtility::SetActive(onlineLoadingContainer, false);
    UpdateScreen(InternalState::MatchAttendance);
}

bool PreMatchScreen::GetLiveStatus() const {
    return Game::IsActive() &&
           (Network().IsPlayingOnlineMatch() || Network().GetMatchType() == MatchType::TournamentEventMatch);
}

// Stores the state before doing its entry work. Each real state returns from the switch, so only
// Count gets to the error at the end, and NextState can't produce Count because it stops at Exit.
void PreMatchScreen::UpdateScreen(InternalState inState) {
    mScreenState = inState;
    switch (inState) {
    case InternalState::MatchAttendance:
        return ShowMatch();
    // Needs no trigger: the animation calls OnPitchShown, which leads to HomeTeam, and then
    // OnHomeTeamShown, which leads to AwayTeam. From there the screen waits for a button or the
    // timer.
    case InternalState::TeamIntro:
        GameUtility::SetActive(objectsToDisable, false);
        return teamRevealContainer->SetActive(true);
    case InternalState::HomeTeam:
        return teamRevealAnimator->SetTrigger("ShowHomeTeam");
    case InternalState::AwayTeam:
        ShowKickOffButton();
        return teamRevealAnimator->SetTrigger("ShowAwayTeam");
    case InternalState::TeamTalk:
        continueButton->SetGuarded(true); // the second tap of a double tap must not choose a talk
        ShowTeamTalks();
        return teamRevealAnimator->SetTrigger("ShowTeamTalks");
    case InternalState::Exit:
        teamRevealAnimator->SetTrigger("ShowOutro");
        continueButton->GetObject().SetActive(false);
        kickOffbutton->GetObject().SetActive(false);
        // The bot's answer starts counting when the user is done, not when the screen opens.
        if (IsBotInEvent()) StartRoutine(ContinueAsBot());
        return;
    case InternalState::Count:
        break;
    }
    Log::Error("We should not be in here, screen should always be in one of the above states");
}

// The steps

void PreMatchScreen::ShowMatch() {
    using Stadium = MatchSimulationState::Stadium;
    Stadium ground = GetMatchState().GetStadiumType();
    GameUtility::SetActive(homeMatchContainers, ground == Stadium::Home);
    GameUtility::SetActive(awayMatchContainers, ground == Stadium::Away);
    GameUtility::SetActive(neutralGroundMatchContainers, ground == Stadium::Brackwell);
    // Another like would not count.
    bool isLiked =
        Game::instance->stadiumManager->GetLikedStadiumIDs().contains(Match().GetHomeTeam().GetPlayfabID());
    // On an away ground the home team is the opponent, so the id checked above is the same one
    // that the toggle's listener stores.
    GameUtility::SetActive(likeStadiumToggle, ground == Stadium::Away && !isLiked);
    // In the tutorial neither button is there at first; OnUpdate brings in the kick-off button
    // once no tutorial is showing.
    continueButton->GetObject().SetActive(!IsTutorial());
    // Lifts the guard that TeamTalk may have set during an earlier visit.
    continueButton->SetGuarded(false);
    kickOffbutton->GetObject().SetActive(false);
    GameUtility::SetActive(waitingForOpponentContainer, false);

    ShowTeam(Match().GetHomeTeam(), homeTeamData, homeTeamPitchWidget, homeTeamTransforms);
    ShowTeam(Match().GetAwayTeam(), awayTeamData, awayTeamPitchWidget, awayTeamTransforms);
    const CareerLeagueData* season = Game::instance->leagueManager->GetCareerLeagueData();
    if (leagueData && season) leagueData->Setup(season->leagueID);
    if (competitionData) competitionData->Setup(Network().GetCompetition());
    // Has to run before ShowWeather, which reads the weather from the stadium that is found here.
    PlayIntro();
    ShowWeather();
    ShowMatchType();
    GameUtility::SetActive(objectsToDisable, true);
    teamRevealContainer->SetActive(false);
    teamTalkContainer->SetActive(false);
    SetupAttendance();

    using Adverts = AdvertisementManager;
    Adverts& adverts = *App::instance->advertisementManager;
    if (adverts.CanWatchInterstitialAdd(Adverts::AdLocation::PreMatch))
        adverts.RequestAdvert(Adverts::AdPlacementType::MatchInterstitial, nullptr, -1);
}

void PreMatchScreen::ShowTeam(Team& inTeam, const Ref<UITeamData>& inData,
                              const Ref<UIFootballersPitchPositionsWidget>& inPitch,
                              const std::vector<Ref<Rectangle>>& inPlaces) {
    if (inPitch && inTeam.GetFormation()) inPitch->Setup(inPlaces, true, *inTeam.GetFormation());
    if (!inData) return;
    inData->Setup(inTeam);
    for (size_t slot = 0; slot < inData->startingElevenFootballerData.size(); slot++) {
        // Slot 0 is the goalkeeper and gets the goalkeeper's colour. The number's colour is
        // derived from the shirt's, so that it stands out on light and dark shirts alike.
        UIPlayerData& marker = *inData->startingElevenFootballerData[slot];
        Colour colour = slot == 0 ? inTeam.GetGKTeamColor() : inTeam.GetTeamColor(false);
        GameUtility::SetColor(marker.teamColorImages, colour);
        GameUtility::SetColor(marker.shirtNumber, UIColors::GetLightOrDarkColor(colour));
    }
}

void PreMatchScreen::PlayIntro() {
    // Cleared first, so that the early return leaves null behind, and ShowWeather, OnLateUpdate
    // and OnExit then leave the stadium alone.
    mStadium = nullptr;
    auto* stadium = StadiumScene::Find();
    if (!stadium || !stadium->CanShowMatch()) return;
    mStadium = stadium;
    mStadium->PlayPreMatchIntro(Match());
}

void PreMatchScreen::ShowWeather() {
    // Without a stadium the index is set to one past the last sprite, so a single range check
    // covers both a missing stadium and a weather that has no sprite. With 4 sprites, for example,
    // index 4 hides the icon.
    auto weather = mStadium ? static_cast<size_t>(mStadium->weatherController->GetWeatherState())
                            : weatherSprites.size();
    bool isKnown = weather < weatherSprites.size();
    GameUtility::SetActive(weatherIcon, isKnown);
    if (isKnown) GameUtility::SetSpriteOptional(weatherIcon, weatherSprites[weather]);
}

void PreMatchScreen::ShowMatchType() {
    MatchType type = Network().GetMatchType();
    bool isLeague = type == MatchType::CareerLeagueMatch, isFriendly = type == MatchType::FriendlyMatch;
    bool isTutorial = type == MatchType::TutorialMatch;
    GameUtility::SetActive(leagueMatchContainer, isLeague);
    GameUtility::SetActive(friendlyMatchContainer, isFriendly);
    GameUtility::SetActive(tutorialMatchContainer, isTutorial);
    // Cup is what remains, so tournament event matches are shown as cup matches, too.
    GameUtility::SetActive(cupMatchContainer, !isLeague && !isFriendly && !isTutorial);
}

void PreMatchScreen::SetupAttendance() {
    using Stadium = MatchSimulationState::Stadium;
    Stadium ground = GetMatchState().GetStadiumType();
    const auto& stadium = Match().GetHomeTeam().data->stadiumUserData;
    // The special ground has its own fixed capacity; otherwise the home club's stadium counts, and
    // a club without stadium data gets 0.
    int32_t capacity = ground == Stadium::Brackwell
                           ? PlayFabInterfaces::StadiumDesignData::Instance().specialStadiumCapacity
                       : stadium ? stadium->GetStadiumCapacity()
                                 : 0;
    int32_t attendance = IsTutorial() ? capacity : GetMatchState().GetAttendance();
    bool canBuild = Game::instance->notificationsManager->HasNotification(
        NotificationsManager::Notification::StadiumUpgradeAvailable);
    // Compares the unclamped attendance, while the label below never shows more than the capacity.
    // With 6,200 people for 5,000 seats the label says 5,000, and at home the warning appears if
    // an upgrade is available.
    GameUtility::SetActive(attendanceWarningContainer,
                           ground == Stadium::Home && canBuild && attendance > capacity);
    GameUtility::SetTextOptional(attendanceValue,
                                 GameUtility::ConvertToNumberWithCommas(std::clamp(attendance, 0, capacity)));
}

// In a live match the user can't kick off alone: the other manager has to be ready, too.
void PreMatchScreen::ShowKickOffButton() {
    bool isLive = GetLiveStatus();
    continueButton->GetObject().SetActive(isLive);
    kickOffbutton->GetObject().SetActive(!isLive);
}

// The first talk, which every club has, is selected from the start: users who don't care can go on at once.
void PreMatchScreen::ShowTeamTalks() {
    teamTalkContainer->SetActive(true);
    teamTalkGrid->HideAllEntries();
    for (const auto& talk : Databases::Get().halfTimeTacticsDatabase->data)
        teamTalkGrid->GetOrCreateNextItem<UITeamTalkSelectionEntry>()->Setup(
            talk, [this](int32_t inID) { ChangeSelection(inID); });
    // Entry 0 is used directly, so the database must hold at least one talk.
    teamTalkGrid->Get<UITeamTalkSelectionEntry>(0)->toggleEntry->SetValue(true);
    ShowKickOffButton();
}

// Written straight into the match, so the latest choice counts without any confirmation.
void PreMatchScreen::ChangeSelection(int inID) { Match().selectedFirstHalfOption = inID; }

void PreMatchScreen::NextState() {
    // At Exit a further call changes nothing, but ProceedToKickOff still goes on to ContinueOnce.
    if (mScreenState >= InternalState::Exit) return;
    // The tutorial's match begins in its second half.
    UpdateScreen(mScreenState == InternalState::AwayTeam && IsTutorial()
                     ? InternalState::Exit
                     : static_cast<InternalState>(Number(mScreenState) + 1));
}

// Also works before the talks are shown: from AwayTeam, NextState enters TeamTalk, which selects
// the first talk, and only then does the match continue.
void PreMatchScreen::ProceedToKickOff() {
    NextState();
    ContinueOnce();
}

void PreMatchScreen::OnPitchShown() {
    // The user may have pressed Continue before the animation gets here. The state is HomeTeam by
    // then, and without this check the late callback would skip a step.
    if (mScreenState == InternalState::TeamIntro) NextState();
}

void PreMatchScreen::OnHomeTeamShown() {
    if (mScreenState == InternalState::HomeTeam) NextState();
}

void PreMatchScreen::ContinueOnce() {
    // A button, the timer and the bot's routine can all arrive here during one visit; the exchange
    // lets only the first through.
    if (!std::exchange(mHasContinued, true)) App::instance->appStateManager->OnContinueButton();
}

// The bot takes its time, as a person would.
Routine PreMatchScreen::ContinueAsBot() {
    constexpr float least = 3, most = 6;
    // The upper limit shrinks with the time that is left. With 10 seconds left the bot waits 3 to
    // 6, with 4.5 left 3 to 4.5, and with 2 left exactly 2.
    float left = std::min(most, GetMatchState().GetPreMatchTimer());
    co_await Seconds(left > least ? EngineRandom::Range(least, left) : left);
    // The screen can be left during the wait, and continuing then would act on whatever has come
    // after it.
    if (UIManager::instance->CurrentScreen() != this) co_return;
    GameUtility::SetActive(waitingForOpponentContainer, false);
    ContinueOnce();
}

// Each frame

void PreMatchScreen::OnUpdate() {
    UIScreen::OnUpdate();
    bool isTutorial = IsTutorial();
    if (isTutorial && !Game::instance->tutorialManager->IsAnyTutorialShowing() &&
        !teamRevealContainer->IsActive())
        kickOffbutton->GetObject().SetActive(true);
    if (mScreenState == InternalState::Exit) LeaveReveal();
    // The tutorial has no time limit, so it returns before the timer can start the match.
    if (isTutorial) return GameUtility::SetActive(onlineTimerContainers, false);
    ShowTimer();
    bool isOver = GetMatchState().GetPreMatchTimer01() <= 0;
    // The timer stays at 0 in the following frames; ProceedToKickOff sets mHasContinued, which
    // keeps this from running again. An online match isn't continued here, and ShowTimer shows it
    // as loading instead.
    if (isOver && (!Network().IsPlayingOnlineMatch() || IsBotInEvent()) && !mHasContinued) ProceedToKickOff();
}

void PreMatchScreen::OnLateUpdate() {
    UIScreen::OnLateUpdate();
    // Told anew each frame, because the area can be hidden from one step to the next; the scene
    // then gets null. Nothing is sent while another screen is the current one.
    if (mStadium && UIManager::instance->CurrentScreen() == this)
        mStadium->ShowLineUpIn(stadiumArea->GetObject().IsActive() ? &*stadiumArea : nullptr);
}

void PreMatchScreen::LeaveReveal() {
    // Exit only sets the trigger, so the animator may still be in an earlier state for some
    // frames. The reveal stays until the outro has played to its end.
    if (!teamRevealAnimator->IsIn("TeamTalkOutro") || teamRevealAnimator->Time() < 1) return;
    teamRevealContainer->SetActive(false);
    // Gives the user something to see while the opponent takes their time.
    GameUtility::SetActive(objectsToDisable, true);
    // ContinueAsBot hides the notice and sets mHasContinued without a pause in between. Without
    // the flag in this condition, the next frame would show the notice again.
    bool isAwaited = Network().IsPlayingOnlineMatch() || (IsBotInEvent() && !mHasContinued);
    if (isAwaited) GameUtility::SetActive(waitingForOpponentContainer, true);
}

void PreMatchScreen::ShowTimer() {
    constexpr float wholeTime = 20;
    float share = GetMatchState().GetPreMatchTimer01();
    bool isLoading = onlineLoadingContainer && onlineLoadingContainer->IsActive();
    GameUtility::SetActive(onlineTimerContainers, share > 0 && !isLoading);
    if (share > 0) {
        // The match state gives the time left as a share of the whole: 0.25 becomes 5 seconds on
        // the label, while the fill takes the 0.25 as it is.
        GameUtility::SetTextOptional(onlineTimerLabel, GameUtility::FormatTimeInSeconds(share * wholeTime));
        GameUtility::SetImageFillAmount(onlineTimerFill, share);
    } else {
        GameUtility::SetActive(onlineLoadingContainer, Network().IsPlayingOnlineMatch());
    }
}

void PreMatchScreen::OnExit() {
    UIScreen::OnExit();
    if (mStadium) mStadium->OnPreMatchIntroEnd();
    mStadium = nullptr;
    // By id, as the match may have been called off, and its clubs are gone then.
    if (mLikedClub.empty()) return;
    Game::instance->stadiumManager->AddLikedStadiumPlayfabID(mLikedClub);
    // Comes after the call above because the exchange empties mLikedClub, which also keeps the
    // like from being sent twice.
    Game::instance->stadiumManager->SetNewLikeAmount(std::exchange(mLikedClub, {}), nullptr);
}
