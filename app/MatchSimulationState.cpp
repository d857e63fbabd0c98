/*
 * Takes a match from two clubs still to be loaded to the return to club management. SetupMatchVsAI
 * prepares the teams before the state is entered; from then on SetState starts each step, OnUpdate
 * drives the timed ones and OnContinueButton those that wait for the user. The result is reported
 * in OnMatchEnd, and the answer comes back through mMatchEndAnswer and mMatchEndResult, on which
 * the steps after full time depend. The network manager supplies the match type and whether the
 * match is online, so it is reset last.
 */
#include "app/MatchSimulationState.h"

#include "app/FrontendState.h"
#include "app/GameReadyState.h"
#include "app/PostCompetitionMatchState.h"
#include "backend/AzureFunction.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "backend/SaveData.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "club/FootballerDatabase.h"
#include "club/PlayerUserData.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TeamUserData.h"
#include "competitions/EventsManager.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "data/DebugUtility.h"
#include "data/DesignConstants.h"
#include "data/FeatureToggleDesignData.h"
#include "data/RecordUtility.h"
#include "data/StadiumDesignData.h"
#include "economy/AdvertisementManager.h"
#include "economy/CareerXPManager.h"
#include "economy/FinancesManager.h"
#include "economy/FreeRewardManager.h"
#include "economy/SponsorManager.h"
#include "economy/StoreManager.h"
#include "match/session/MatchManager.h"
#include "net/messages/MatchMessages.h"
#include "net/online/NetworkManager.h"
#include "net/online/ReconnectionManager.h"
#include "platform/base/Clock.h"
#include "platform/base/EngineRandom.h"
#include "platform/base/Log.h"
#include "platform/base/Preferences.h"
#include "platform/base/RandomUtility.h"
#include "platform/base/RecordJson.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/management/StadiumUserData.h"
#include "stadium/world/GraphicsQualityManager.h"
#include "stadium/world/StadiumScene.h"
#include "ui/competitions/TweetScreen.h"
#include "ui/framework/AudioManager.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIScreen.h"

#include <limits>

using Screen = UIManager::Screen;
using NetworkState = NetworkManager::State;

namespace {

constexpr float matchLoadingTime = 1;   // seconds, like all of these
constexpr float opponentRevealTime = 2; // both teams are shown on the loading screen
constexpr float teamsReadyTime = 1;
constexpr float preMatchTime = ::DesignData::preMatchStateDuration;
constexpr float tweetsTime = ::DesignData::preMatchStateTweetDuration;
// An exclusive bound: 3 still gets the boost, 4 doesn't.
constexpr int32_t buffedCupRounds = 4;

NetworkManager& Network() { return *App::instance->networkManager; }
// Don't keep this reference across CallOff, which replaces the MatchManager.
MatchManager& Match() { return *Game::instance->matchManager; }
ReconnectionManager& Reconnection() { return *Game::instance->reconnectionManager; }
UIBottomBar& BottomBar() { return *UIManager::instance->navigation->bottomBar; }

bool IsCurrent(Screen inScreen) {
    const UIScreen* current = UIManager::instance->CurrentScreen();
    // False when no screen is up, so Show then changes the screen.
    return current && current == UIManager::instance->GetScreen(inScreen);
}

void Show(Screen inScreen) {
    if (!IsCurrent(inScreen)) UIManager::instance->ChangeScreen(inScreen, true);
}

// Matches whose result the backend stores before it plays the rest of the round. That includes competitions
// among users if the match isn't played online.
bool IsCareerMatch(MatchType inType) {
    // OnMatchEnd and LeaveFullTime both rely on this test and must agree: the step
    // PostMatchRewards waits for the answer that ReportCareerMatch requests.
    switch (inType) {
    case MatchType::CareerLeagueMatch:
    case MatchType::CareerCupMatch:
    case MatchType::SuperLeagueCupMatch:
        return true;
    case MatchType::SuperCupMatch:
    case MatchType::ChampionsCupMatch:
    case MatchType::EliteLeagueMatch:
    case MatchType::VIPLeagueMatch:
        return !Network().IsPlayingOnlineMatch();
    default:
        return false;
    }
}

// Loads the advert that may be shown before or after the match now, so that nobody has to wait for it.
void PrepareAdvert() {
    using enum AdvertisementManager::AdLocation;
    AdvertisementManager& adverts = *App::instance->advertisementManager;
    // One permitted place is enough to prepare an advert. If the manager isn't ready, its setup is
    // started instead of a preload.
    if (!adverts.CanWatchInterstitialAdd(PreMatch) && !adverts.CanWatchInterstitialAdd(PostMatch)) return;
    adverts.IsReady() ? adverts.PreloadInterstitial() : adverts.SetupTask();
}

}

// Before the state is entered

void MatchSimulationState::SetupMatchVsAI(const std::string& inOpponentID, bool inIsAwayGame,
                                          std::shared_ptr<SaveData> inOpponentSaveData,
                                          std::shared_ptr<SaveData> inSentClub) {
    // One seed serves both the attendance and the match itself, to which StartMatch passes it.
    mSeed = EngineRandom::Range(0, std::numeric_limits<int32_t>::max());
    mMatchEndResult = nullptr; // of the previous match; PostCompetitionMatchState needed it until now

    MatchManager& match = Match();
    bool isOnline = Network().IsPlayingOnlineMatch();
    auto makeFootballers = [](const std::shared_ptr<Team>& inTeam) {
        // The Ref is tested when loading ends, because the team may be gone by then.
        return [team = Ref(*inTeam)] {
            if (team) team->squadManager.GenerateFootballers();
        };
    };
    auto player = std::make_shared<Team>();
    player->isPlayerTeam = true;
    // Side 0 is the one that EnterLoadingIntoMatch treats as home. An away match puts the player
    // on 1 and the opponent on 0, unless the debug switch forces a home match.
    int side = inIsAwayGame && !DebugUtility::forcePlayHome ? 1 : 0;
    match.SetupTeam(player, side);
    const std::string& ownID = App::instance->playfabAccountManager->clientPlayfabID;
    // A club that was sent along is used as it is; otherwise the data is requested by ID.
    if (inSentClub)
        player->OnStart(ownID, std::move(inSentClub), makeFootballers(player));
    else
        player->OnStart(ownID, makeFootballers(player), isOnline);

    // The ID is required even if the opponent's save data was passed in.
    if (inOpponentID.empty()) throw std::invalid_argument("OpponentID not set");
    auto opponent = std::make_shared<Team>();
    // Without an opponent there is no match, and this screen offers no other way out.
    opponent->onLoadingFailed = [] {
        PlayfabUtilities::OnErrorCallback({.message = "The other club could not be loaded"});
    };
    match.SetupTeam(opponent, 1 - side);
    if (inOpponentSaveData)
        opponent->OnStart(inOpponentID, std::move(inOpponentSaveData), makeFootballers(opponent));
    else
        opponent->OnStart(inOpponentID, makeFootballers(opponent), isOnline);
}

// The state

void MatchSimulationState::OnEnter() {
    Update3DPlayerUsage();
    // GameState::OnEnter isn't called here. UpdateLoadingIntoMatch calls it once both teams have
    // been shown, and this flag keeps it to one call per match.
    mStartedLoadingScreens = false;
    mMatchEndAnswer.clear(); // the answer to the previous match
    AudioManager::Get().PrepareMatch();
    SetState(InternalState::PrepareTeams);
    PrepareAdvert();
}

void MatchSimulationState::OnUpdate() {
    // Runs before the switch, so that a match that becomes ready is already in MatchInProgress and
    // gets its first update in the same frame.
    ContinueStartWhenReady();
    GameState::OnUpdate();
    // Read before the switch, so that the step below already sees the result.
    if (!mMatchEndAnswer.empty()) ReadMatchEndAnswer();
    Reconnection().OnMatchUpdate(*this);
    switch (mState) {
    case InternalState::PrepareTeams:
        return UpdatePrepareTeams();
    case InternalState::RevealOpponentTeam:
        return UpdateRevealOpponentTeam();
    case InternalState::LoadingIntoMatch:
        return UpdateLoadingIntoMatch();
    case InternalState::PreMatch:
        return UpdatePreMatch();
    case InternalState::MatchInProgress:
        return Match().OnUpdate();
    case InternalState::PostMatchRewardsMultiplayer:
        return TryLeaveMultiplayerRewards();
    // These steps have no work per frame. They are left through the continue button or through a
    // callback.
    case InternalState::None:
    case InternalState::PostMatchRewards:
    case InternalState::PostMatchLeague:
    case InternalState::PostMatchFriendly:
    case InternalState::PostMatchNewsPaper:
    case InternalState::PostMatchCoachReport:
    case InternalState::EndSeason:
    case InternalState::LoadingOutOfMatch:
        break;
    }
}

void MatchSimulationState::SetState(InternalState inState) {
    // Setting the current step again does nothing. To enter a step anew, OnMatchEndComplete has to
    // pass through None.
    if (inState == mState) return;
    Log::Info("Match sim state: " + NameOf(inState));
    // Assigned before the step is entered, because entering may itself call SetState: when
    // reconnecting, RevealOpponentTeam goes straight on to LoadingIntoMatch.
    mState = inState;
    switch (inState) {
    case InternalState::None:
        break;
    case InternalState::PrepareTeams:
        Game::instance->stadiumManager->RequestPitchWearUpdate();
        // Zero also tells UpdatePrepareTeams that its one-time setup is still to be done.
        mTeamsReadyTime = 0;
        break;
    case InternalState::RevealOpponentTeam:
        return EnterRevealOpponentTeam();
    case InternalState::LoadingIntoMatch:
        return EnterLoadingIntoMatch();
    case InternalState::PreMatch:
        return EnterPreMatch();
    case InternalState::MatchInProgress:
        return EnterMatchInProgress();
    case InternalState::PostMatchRewards:
        return EnterPostMatchRewards();
    case InternalState::PostMatchRewardsMultiplayer:
        UILoadingDialogBox::ShowDialog();
        BottomBar().SetContinueButtonInteractable(false);
        // Tried at once, in case the results are already there; otherwise OnUpdate tries again
        // each frame.
        return TryLeaveMultiplayerRewards();
    case InternalState::PostMatchLeague:
        return EnterPostMatchLeague();
    case InternalState::PostMatchFriendly:
        return EnterPostMatchFriendly();
    case InternalState::PostMatchNewsPaper:
        return Show(Screen::TweetScreen);
    case InternalState::PostMatchCoachReport:
        Show(Screen::PostMatchCoachReportScreen);
        return ReturnToOwnGround();
    case InternalState::EndSeason:
        EndMatch();
        return Game::instance->gameStateManager->ChangeState(State::EndSeasonState);
    case InternalState::LoadingOutOfMatch:
        return EnterLoadingOutOfMatch();
    }
}

void MatchSimulationState::OnContinueButton() {
    switch (mState) {
    case InternalState::PreMatch:
        // Online, the button only reports that this user is ready; the match isn't started from
        // here.
        if (Network().IsPlayingOnlineMatch())
            Network().SetState(NetworkState::PreMatchReady);
        else
            StartMatch();
        break;
    case InternalState::MatchInProgress:
        // During play the button has no effect.
        if (Match().GetMatchState() == MatchManager::MatchState::MatchFinished) LeaveFullTime();
        break;
    case InternalState::PostMatchRewards:
        // Without the backend's answer there is nothing to show yet, so the button is ignored.
        if (mMatchEndResult) SetState(InternalState::PostMatchLeague);
        break;
    case InternalState::PostMatchLeague:
    case InternalState::PostMatchFriendly:
    case InternalState::PostMatchNewsPaper:
        return SetState(InternalState::PostMatchCoachReport);
    case InternalState::PostMatchCoachReport:
        return LeaveCoachReport();
    case InternalState::EndSeason:
        return SetState(InternalState::LoadingOutOfMatch);
    case InternalState::None:
    case InternalState::PrepareTeams:
    case InternalState::RevealOpponentTeam:
    case InternalState::LoadingIntoMatch:
    case InternalState::PostMatchRewardsMultiplayer:
    case InternalState::LoadingOutOfMatch:
        break;
    }
}

// The steps up to kick-off

void MatchSimulationState::Update3DPlayerUsage() {
    using PlayFabInterfaces::FeatureToggleDesignData;
    // Once switched on, 3D players stay on: later matches return here without looking at the
    // toggle or the preference.
    if (GraphicsQualityManager::use3DPlayers) return;
    GraphicsQualityManager::use3DPlayers =
        FeatureToggleDesignData::Instance().IsFeatureActive(FeatureToggleDesignData::Features::Players3D) &&
        Preferences::GetInt("2DPlayers") == 0;
}

void MatchSimulationState::UpdatePrepareTeams() {
    MatchManager& match = Match();
    if (!match.AllTeamsReady()) return;
    // The first update with both teams loaded does the setup, and the time added below keeps it
    // from running again. With frames of 0.25 s the time reads 1.0 on the fifth call, which isn't
    // more than teamsReadyTime, so the sixth call moves on.
    if (mTeamsReadyTime == 0) {
        ApplyTutorialLeagueBoost(match.GetPlayerTeam());
        // Comes before the stadium is set up, which is handed the match with its home team
        // settled.
        match.CalculateHomeTeam();
        if (auto* stadium = StadiumScene::Find()) stadium->SetupCareerMatch(match);
        Show(Screen::MatchLoadingScreen);
    } else if (mTeamsReadyTime > teamsReadyTime) {
        return SetState(InternalState::RevealOpponentTeam);
    }
    mTeamsReadyTime += Clock::UnscaledFrameSeconds();
}

void MatchSimulationState::ApplyTutorialLeagueBoost(Team& ioTeam) {
    const auto& fixture = Network().GetMatchData();
    // Without a career or a fixture there is nothing to look the boost up in. The flag is only
    // ever set here, not cleared.
    if (!Game::IsActive() || !fixture) return;
    const LeagueUserData& competitions = *BaseGameManager::GetTeam().data->leagueUserData;
    if (Network().GetMatchType() == MatchType::CareerCupMatch) {
        if (fixture->r < buffedCupRounds) ioTeam.isMatchBuffed = true;
    } else if (Network().GetMatchType() == MatchType::CareerLeagueMatch && ioTeam.isPlayerTeam &&
               !Game::instance->leagueManager->IsInPlayoffs()) {
        const std::vector<bool>& buffed = competitions.careerLeagueData->matchesBuffed;
        auto round = static_cast<size_t>(fixture->r);
        // The list may be shorter than the season. With two entries, 0 and 1 are looked up and 2
        // gets no boost. A negative number becomes a huge size_t and fails the same test.
        if (round < buffed.size() && buffed[round]) ioTeam.isMatchBuffed = true;
    }
}

void MatchSimulationState::EnterRevealOpponentTeam() {
    mTransitionTimer = opponentRevealTime;
    // A resumed match skips the reveal. The reconnection isn't set to Ready here, since
    // UpdateLoadingIntoMatch still has to start regenerating the match.
    if (Reconnection().RequiresReconnect()) return SetState(InternalState::LoadingIntoMatch);
    Reconnection().SetState(ReconnectionManager::State::Ready);
}

void MatchSimulationState::UpdateRevealOpponentTeam() {
    mTransitionTimer -= Clock::UnscaledFrameSeconds();
    if (mTransitionTimer <= 0) SetState(InternalState::LoadingIntoMatch);
}

void MatchSimulationState::EnterLoadingIntoMatch() {
    Team& home = Match().GetTeamByID(0);
    const auto* stadium = StadiumScene::Find();
    bool isSpecial = stadium && stadium->IsSpecialStadium();
    // The special stadium brings its own capacity; otherwise the home club's stadium decides,
    // whichever side the player is on.
    int32_t capacity = isSpecial ? PlayFabInterfaces::StadiumDesignData::Instance().specialStadiumCapacity
                                 : home.data->stadiumUserData->GetStadiumCapacity();
    // In the special stadium the number of the home club's fans doesn't matter.
    mFanAttendance =
        CalculateAttendance(mSeed, capacity, isSpecial ? nullptr : home.data->playerUserData.get());
    Log::Info(fmt::format("Fans Attendance: {}", mFanAttendance));
    mTransitionTimer = matchLoadingTime;
    // ReportCareerMatch uses this to tell whether the attendance belongs to the player's own
    // stadium.
    mStadiumType = isSpecial ? Stadium::Brackwell : home.isPlayerTeam ? Stadium::Home : Stadium::Away;
}

int32_t MatchSimulationState::CalculateAttendance(int32_t inSeed, int32_t inCapacity,
                                                  const PlayerUserData* inHome) {
    // The same seed, capacity and home club give the same attendance. The order of the draws
    // matters too, as they share one sequence.
    SeededRandom random(inSeed);
    auto draw = [&](float min, float max) { return RandomUtility::GetRandomRange(min, max, random); };
    // Without a home club, or with one that has no fans, between half and three quarters of the
    // seats are filled. A capacity of 20000 and a draw of 0.625 give 12500.
    if (!inHome || inHome->totalFans == 0)
        return static_cast<int32_t>(static_cast<float>(inCapacity) * draw(0.5f, 0.75f));
    using Approval = PlayerUserData::FanApproval;
    Approval approval = inHome->GetFanApproval();
    float percent = approval == Approval::Low    ? draw(50, 65)
                    : approval == Approval::High ? draw(85, 115)
                                                 : draw(65, 85);
    // The approval sets the percentage of fans who come, and a second draw varies it by up to a
    // tenth. With 10000 fans, 80 percent and a factor of 1.1, 8800 come. Fractions are cut off.
    return static_cast<int32_t>(draw(0.9f, 1.1f) * (percent / 100 * static_cast<float>(inHome->totalFans)));
}

void MatchSimulationState::UpdateLoadingIntoMatch() {
    using ReconnectState = ReconnectionManager::State;
    ReconnectionManager& reconnection = Reconnection();
    // True just on the first update of this step: the timer still holds the very constant it was
    // given, and the line after this test reduces it. Regeneration is therefore requested once.
    if (mTransitionTimer == matchLoadingTime && reconnection.RequiresReconnect())
        reconnection.SetState(ReconnectState::RegeneratingMatchData);
    mTransitionTimer -= Clock::UnscaledFrameSeconds();
    bool isRegenerating = reconnection.GetState() == ReconnectState::RegeneratingMatchData;
    // Keeps the timer from running out while the match is being recalculated: 0.05 is lifted back
    // to 0.1 until the progress reaches 1.
    if (isRegenerating && reconnection.CalculatingMatch01() < 1)
        mTransitionTimer = std::max(mTransitionTimer, 0.1f);
    if (mTransitionTimer > 0) return;

    // The first time the timer runs out, the match screens are requested. It then stays at or
    // below zero, so the following frames get past this block and wait for the interface.
    if (!mStartedLoadingScreens) {
        GameState::OnEnter();
        mStartedLoadingScreens = true;
        return;
    }
    // mStartingMatch covers the frames between StartMatch and kick-off, in which this step is
    // still current.
    if (mStartingMatch || !UIManager::instance->IsIdle()) return;
    if (isRegenerating) {
        // The saved step is entered before the reconnection becomes Ready, because
        // EnterPostMatchRewards checks for RegeneratingMatchData to bring back the match screen.
        SetState(reconnection.GetSavedStep());
        reconnection.SetState(ReconnectState::Ready);
        reconnection.OnLoadComplete();
    } else if (Network().IsPlayingOnlineMatch() ||
               Network().GetMatchType() == MatchType::TournamentEventMatch) {
        // In events the bot is presented as an online opponent.
        SetState(InternalState::PreMatch);
    } else {
        // Other matches skip the pre-match screen.
        StartMatch();
    }
}

// Falls from 1 to 0 as the time runs out.
float MatchSimulationState::GetPreMatchTimer01() const { return mPreMatchTimer / preMatchTime; }

void MatchSimulationState::EnterPreMatch() {
    mPreMatchTimer = preMatchTime;
    if (Network().IsPlayingOnlineMatch()) Network().SetState(NetworkState::PreMatch);
    Show(Screen::PreMatchScreen);
}

void MatchSimulationState::UpdatePreMatch() {
    if (!UIManager::instance->navigation) return; // the program ends
    // Returns before the timer is reduced, so a tutorial pauses the countdown.
    if (Game::instance->tutorialManager->IsAnyTutorialShowing()) return;
    if (IsCurrent(Screen::TweetScreen)) {
        // The tweet has a shorter countdown of its own, measured from the start of this step. When
        // it is over, the continue button is pressed on the user's behalf.
        float timePassed = preMatchTime - mPreMatchTimer;
        BottomBar().SetContinueButtonTimerFill(1 - timePassed / tweetsTime);
        if (timePassed > tweetsTime) UIManager::instance->OnContinueButton();
    } else {
        BottomBar().SetContinueButtonTimerFill(GetPreMatchTimer01());
    }
    // After running out the timer is held at 0 and updates end here, so PreMatchReady isn't sent
    // again each frame.
    if (mPreMatchTimer <= 0) return;
    mPreMatchTimer -= Clock::UnscaledFrameSeconds();
    if (mPreMatchTimer >= 0) return;
    mPreMatchTimer = 0;
    if (Network().IsPlayingOnlineMatch()) Network().SetState(NetworkState::PreMatchReady);
}

void MatchSimulationState::StartMatch() {
    // A start already under way isn't repeated. ContinueStartMatch and CallOff clear the flag.
    if (std::exchange(mStartingMatch, true)) return;
    MatchManager& match = Match();
    match.settings = Network().GetMatchSettings();
    // Settings and seed have to be in place before OnStart begins to build the match from them.
    match.SetRandomSeed(mSeed);
    match.OnStart();
}

void MatchSimulationState::ContinueStartWhenReady() {
    // The second half of the start. OnStart may need several frames, so each update asks whether
    // the match can go on; until then the previous step stays current.
    if (!mStartingMatch || !Match().IsReadyToContinueStart()) return;
    Match().ContinueStart();
    ContinueStartMatch();
}

void MatchSimulationState::ContinueStartMatch() {
    constexpr float afterTheMatch = 300; // minutes
    // Cleared before the step changes, or the next match would be refused by StartMatch.
    mStartingMatch = false;
    if (Network().IsPlayingOnlineMatch()) Network().SetState(NetworkState::MatchStarted);
    SetState(InternalState::MatchInProgress);
    if (!DebugUtility::skipMatches) return;
    // To skip a match, the clock is put far beyond any final whistle before the match is declared
    // finished.
    Match().SetCurrentTime(afterTheMatch);
    Match().SetState(MatchManager::MatchState::MatchFinished);
}

void MatchSimulationState::CallOff() {
    // With no step active, updates leave the match alone, and the next OnEnter can set
    // PrepareTeams even if the match was called off during that step.
    SetState(InternalState::None);
    mStartingMatch = false;
    // The old match has to wind up before it is destroyed by the assignment below.
    Match().OnApplicationQuit();
    Game::instance->matchManager = std::make_unique<MatchManager>();
    UIManager::instance->ChangeScreen(Screen::LoadingScreen, true);
    GameStateManager& states = *Game::instance->gameStateManager;
    // GameReadyState keeps its target between visits, so it is set explicitly. A season ready to
    // end can still override it.
    states.GetState<GameReadyState>()->SetNextState(State::FrontendState);
    states.ChangeState<GameReadyState>();
}

void MatchSimulationState::EnterMatchInProgress() {
    AudioManager::Get().OnMatchStart();
    if (!IsCurrent(Screen::MatchScreen)) {
        // Needed only when the match screen isn't up yet; the match is recalculated before the
        // screen shows it.
        Match().ReCalculate();
        Show(Screen::MatchScreen);
    }
    Match().StartMatch();
}

// The result

void MatchSimulationState::OnMatchEnd() {
    mMatchEndAnswer.clear();
    // A non-null result counts as the backend's answer, so the old one has to go before the new
    // report is sent.
    mMatchEndResult = nullptr;
    Game::instance->StoreMatch(); // now, because the user may quit on any of the next screens
    MatchType type = Network().GetMatchType();
    // The tutorial match isn't reported to the backend.
    if (type == MatchType::TutorialMatch) return;
    if (IsCareerMatch(type)) return ReportCareerMatch();
    // Career matches have already returned. They send this event in ReadMatchEndAnswer, after the
    // result has been parsed.
    Match().SendMatchEndAnalyticsEvent();
    if (type == MatchType::TournamentEventMatch && !Network().IsPlayingOnlineMatch())
        return ReportEventMatch();
    if (Network().IsPlayingOnlineMatch()) return Network().TellResult();
    // What remains was played offline and isn't a career match, such as a FriendLeagueMatch
    // against a bot.
    ReportMultiplayerMatch();
}

void MatchSimulationState::ReportCareerMatch() {
    MatchManager& match = Match();
    // Only a crowd in the player's own stadium is reported; -1 stands for the others.
    if (mStadiumType != Stadium::Home) mFanAttendance = -1;
    PlayFabInterfaces::RequestOnMatchEnd request;
    request.matchHistoryEntry = match.BuildMatchHistoryEntry();
    request.playerResult = request.matchHistoryEntry->GetResultForPlayer();
    request.isAwayMatch = request.matchHistoryEntry->awayTeam->isPlayerTeam;
    request.formationID = BaseGameManager::GetTeam().data->teamUserData->formationID;
    request.matchType = Network().GetMatchType();
    request.fanAttendance = mFanAttendance;
    request.skipToEnd = match.hasSkippedTalk;
    request.speed = match.gameTimer.speed;
    // Trimmed last, after the result and the side have been read from the full entry.
    request.matchHistoryEntry->TrimEventsForMatchEndRequest();
    PlayfabFunctionUtilities::Execute(
        AzureFunction::OnMatchEnd, request,
        [game = Game::instance, this](const ExecuteFunctionResult& inResult) {
            if (game) mMatchEndAnswer = inResult.functionResult;
        },
        nullptr, PlayfabFunctionUtilities::Priority::Normal, false);
}

void MatchSimulationState::ReportEventMatch() {
    EventsManager& events = *Game::instance->eventsManager;
    const EventUserData* run = events.GetCurrentEvent();
    if (!run) return;
    // Stays disabled until OnMatchEndComplete.
    BottomBar().SetContinueButtonInteractable(false);
    // The matches already recorded plus this one: two entries give 3.
    events.RequestOnMatchEnd(run->uniqueID, static_cast<int32_t>(run->matchData.size()) + 1,
                             Match().BuildMatchHistoryEntry(), events.GetCurrentMatchID(),
                             Game::instance->WhileItLasts([this] { OnMatchEndComplete(); }));
}

void MatchSimulationState::ReportMultiplayerMatch() {
    // The result as the game server would have received it, converted to the backend's record.
    auto result = Network().GetMultiplayerMatchEndRequest();
    PlayFabInterfaces::RequestOnMultiplayerMatchEnd request;
    // The two record types share their stored JSON form, so the conversion goes through text.
    // Fields must keep matching names in both.
    request.matchHistoryEntry = FromJsonText<PlayFabInterfaces::TrimmedMatchHistory>(
        ToJsonText(*result->matchHistoryEntry, JsonForm::Stored), JsonForm::Stored);
    request.matchType = result->matchType;
    request.sharedGroupID = result->sharedGroupID.value_or("");
    PlayfabFunctionUtilities::Execute(
        AzureFunction::OnMultiplayerMatchEnd, request,
        [game = Game::instance, this](const ExecuteFunctionResult&) {
            if (!game) return;
            Network().OnMatchResultsPosted();
            RequestSharedGains();
            OnMatchEndComplete();
        },
        nullptr, PlayfabFunctionUtilities::Priority::Normal, false);
}

// Reads what the user has gained: in competitions among users the backend pays the rewards when it records
// the result.
void MatchSimulationState::RequestSharedGains() {
    // Read twice: before the request and again in its answer. With 12000 fans before and 12150
    // after, the variation is 150; a loss comes out negative.
    auto getFans = [] { return BaseGameManager::GetTeam().data->playerUserData->totalFans; };
    Game::instance->leagueManager->RequestMatchRewards({}, [this, getFans, before = getFans()](int32_t) {
        auto gains = std::make_shared<MatchEndResult>();
        gains->fansVariation = getFans() - before;
        // TryLeaveMultiplayerRewards takes this as the sign that the gains are known.
        mMatchEndResult = gains;
    });
}

// The career can't take results while it is loading, so the answer waits for the next update of this state.
void MatchSimulationState::ReadMatchEndAnswer() {
    // The text is emptied as it is taken, so one answer is applied once.
    mMatchEndResult = OnMatchEndResultCommon(std::exchange(mMatchEndAnswer, {}));
    if (!mMatchEndResult) return;
    Match().ParseResult(mMatchEndResult->squadUserData);
    Game::instance->stadiumManager->RequestPitchWearUpdate();
    // Saved after the result has been applied to the match, so that the file includes it.
    Reconnection().SaveFile();
    Match().SendMatchEndAnalyticsEvent();
    OnMatchEndComplete();
}

MatchSimulationState::MatchEndResultPtr
MatchSimulationState::OnMatchEndResultCommon(const std::string& inAnswer) {
    std::shared_ptr<MatchEndResult> result = GameUtility::Deserialize<MatchEndResult>(inAnswer, true);
    // Without a ready career the result is returned but not applied to any manager.
    if (!result || !Game::instance || !Game::instance->IsReady()) return result;
    Game& game = *Game::instance;
    game.player->ParseResult(result->playerUserData);
    game.player->GetTeam()->ParseResult(nullptr, result->squadUserData);
    game.leagueManager->ParseData(result->leagueUserData);
    game.careerXPManager->ParseResult(result->careerXPUserData, false);
    game.freeRewardManager->ParseResult(result->freeRewardUserData);
    game.sponsorManager->ParseResult(result->sponsorUserData);
    game.leagueManager->ParseSuperLeagueCupUserData(result->superLeagueCupUserData);
    game.financesManager->ParseResultOfTrevastEvent(result->financeResult,
                                                    TrevastManager::VCEEvent::MatchReward);
    game.storeManager->OnMatchEnd();
    return result;
}

void MatchSimulationState::OnMatchEndComplete() {
    // If the user is already waiting in this step, it is entered again, now with a result. If the
    // answer came earlier, enabling the button is enough, as EnterPostMatchRewards will find the
    // result.
    if (mState == InternalState::PostMatchRewards) {
        UILoadingDialogBox::HideDialog();
        SetState(InternalState::None);
        SetState(InternalState::PostMatchRewards);
    }
    BottomBar().SetContinueButtonInteractable(true);
}

// The steps after full time

std::vector<PlayFabInterfaces::StatisticsData>
MatchSimulationState::GetStatisticsData(std::span<const MatchHistoryEntry::GoalData> inGoals) {
    std::vector<PlayFabInterfaces::StatisticsData> scorers;
    for (const MatchHistoryEntry::GoalData& goal : inGoals) {
        const auto* entry = &Databases::Get().footballerDatabase->GetFootballerData(goal.footballerID);
        // Goals are grouped by the address of the database entry, in order of each scorer's first
        // goal. Goals by footballers 7, 9 and 7 give 7 with two and 9 with one. An empty list
        // gives an empty result.
        auto scorer = std::ranges::find(scorers, entry, &PlayFabInterfaces::StatisticsData::entry);
        // The iterator is replaced by the one insert returns, since growing the vector can
        // invalidate the old one.
        if (scorer == scorers.end()) scorer = scorers.insert(scorer, {entry, 0});
        scorer->goalCount++;
    }
    return scorers;
}

void MatchSimulationState::LeaveFullTime() {
    AudioManager::Get().OnMatchEnd();
    AudioManager::Get().ChangeListener(AudioManager::ListenerType::All);
    MatchType type = Network().GetMatchType();
    if (IsCareerMatch(type)) return SetState(InternalState::PostMatchRewards);
    // Tested before the online case, so a friendly played online doesn't go through the
    // multiplayer rewards.
    if (type == MatchType::FriendlyMatch) return SetState(InternalState::PostMatchFriendly);
    if (type == MatchType::TutorialMatch) return;
    SetState(Network().IsPlayingOnlineMatch() ? InternalState::PostMatchRewardsMultiplayer
                                              : InternalState::PostMatchCoachReport);
}

// Entered again once the backend has answered.
void MatchSimulationState::EnterPostMatchRewards() {
    if (!mMatchEndResult) {
        // If the app was closed at this point, the match is reported again.
        if (Reconnection().GetState() == ReconnectionManager::State::RegeneratingMatchData)
            Show(Screen::MatchScreen);
        // The dialog stays until OnMatchEndComplete hides it and enters this step again.
        UILoadingDialogBox::ShowDialog();
        return BottomBar().SetContinueButtonInteractable(false);
    }
    // Reached only with a result, so nothing is released while the match screen may still be
    // needed.
    Match().ReleaseFrames();
    if (Network().GetMatchType() != MatchType::CareerLeagueMatch) return GoToPostCompetition();
    Show(Screen::PostMatchLeagueScreen);
    BottomBar().SetContinueButtonInteractable(true);
}

void MatchSimulationState::TryLeaveMultiplayerRewards() {
    // Both are required: the results must have arrived and the online session must be over.
    if (!Network().AreMatchResultsReady() || Network().GetState() != NetworkState::SessionEnded) return;
    // Event matches bring no gains to be read here, so they don't wait for mMatchEndResult.
    bool isPaid = Network().GetMatchType() != MatchType::TournamentEventMatch;
    if (isPaid && !mMatchEndResult) return RequestSharedGains();
    UILoadingDialogBox::HideDialog();
    BottomBar().SetContinueButtonInteractable(true);
    Match().ReleaseFrames();
    if (Network().GetMatchType() == MatchType::TournamentEventMatch)
        SetState(InternalState::PostMatchCoachReport);
    else
        GoToPostCompetition();
}

void MatchSimulationState::EnterPostMatchLeague() {
    if (Network().GetMatchType() != MatchType::CareerLeagueMatch) return Show(Screen::CupScreen);
    const auto& league = BaseGameManager::GetTeam().data->leagueUserData->careerLeagueData;
    // Playoff data exists only when there is a playoff table to show; without it the league table
    // appears.
    Show(league->playOffsData ? Screen::PlayoffsScreen : Screen::LeagueScreen);
}

void MatchSimulationState::EnterPostMatchFriendly() {
    MatchType type = Network().GetMatchType();
    BottomBar().SetContinueButtonInteractable(false);
    if (type != MatchType::FriendlyMatch && !Network().AreMatchResultsReady()) return;
    SetState(InternalState::PostMatchCoachReport);
    BottomBar().SetContinueButtonInteractable(true);
}

void MatchSimulationState::ReturnToOwnGround() {
    StadiumScene* stadium = StadiumScene::Find();
    // Nothing to do without a stadium scene or if the player's own ground is already shown.
    if (!stadium || stadium->IsPlayerStadium()) return;
    BaseGameManager::GetTeam().SetIsHomeTeam(true); // the stadium shows its emblem
    stadium->SetupOwnStadium(nullptr);
}

void MatchSimulationState::LeaveCoachReport() {
    Reconnection().MatchStateComplete();
    const LeagueManager& league = *Game::instance->leagueManager;
    // The same test as in GameReadyState, so that an interrupted career reaches the end of the
    // season too.
    SetState(league.IsReadyToEndSeason() && !league.IsInPlayoffs() ? InternalState::EndSeason
                                                                   : InternalState::LoadingOutOfMatch);
}

void MatchSimulationState::GoToPostCompetition() {
    GameStateManager& states = *Game::instance->gameStateManager;
    // The state is set up before the change, because it may be entered within ChangeState.
    states.GetState<PostCompetitionMatchState>()->Setup(UIManager::matchScreenSet,
                                                        Network().GetCompetition());
    states.ChangeState(State::PostMatchCompetitionState);
}

// The tweet screen stays while the screens of club management are loaded behind it, and leads to them.
void MatchSimulationState::EnterLoadingOutOfMatch() {
    using Mode = TweetScreen::TweetScreenMode;
    MatchType type = Network().GetMatchType();
    // The tutorial match has no tweet, so it is ended here and the state changes directly.
    if (type == MatchType::TutorialMatch) {
        EndMatch();
        return Game::instance->gameStateManager->ChangeState(State::FrontendState);
    }
    if (type == MatchType::TournamentEventMatch)
        if (const EventUserData* run = Game::instance->eventsManager->GetCurrentEvent())
            Game::instance->eventsManager->SetupPostMatchData(
                run->uniqueID,
                Match().BuildMatchHistoryEntry()->GetResultForPlayer() == MatchHistory::Result::Win);
    // Only after a match against a bot; the tournament continues on that screen.
    if (type == MatchType::FriendLeagueMatch)
        Game::instance->gameStateManager->GetState<FrontendState>()->SetNextScreen(Screen::FriendsScreen);
    bool isAmongFriends = type == MatchType::FriendlyMatch || type == MatchType::FriendLeagueMatch;
    // The tweet is about the match, so the match is ended only after it.
    TweetScreen::Show(type == MatchType::TournamentEventMatch ? Mode::PostEventMatchTweet
                      : isAmongFriends                        ? Mode::PostFriendMatchTweet
                                                              : Mode::PostMatchTweet,
                      Game::instance->WhileItLasts([this] { EndMatch(); }));
}

void MatchSimulationState::EndMatch() {
    Game::instance->OnMatchEnd();
    // Comes last, because the steps before it read the match type and the online flag from the
    // network manager.
    if (Network().IsPlayingOnlineMatch()) Network().Reset(true);
}
