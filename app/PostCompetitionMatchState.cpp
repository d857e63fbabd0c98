/*
 * Leads the user through the screens that follow a cup match, one step of InternalState at a time.
 * Setup stores the competition before OnEnter starts the sequence at None. From there
 * GoToNextState picks the next value that IsNeeded accepts, and SetInternalState shows its screen
 * or does its work. The continue button moves on in the same way, and a step that turns out to
 * have nothing to show calls GoToNextState itself. Whether the match manager is active tells a
 * match that the user has played from one that was missed. The last step, Exit, hands over to the
 * frontend.
 */
#include "app/PostCompetitionMatchState.h"

#include "analytics/MatchReports.h"
#include "app/FrontendState.h"
#include "app/MatchSimulationState.h"
#include "backend/FriendsManager.h"
#include "backend/TeamCacheManager.h"
#include "backend/contract/CompetitionFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "competitions/RoundText.h"
#include "data/Localisation.h"
#include "match/session/MadeUpMatch.h"
#include "match/session/MatchManager.h"
#include "net/online/NetworkManager.h"
#include "net/online/ReconnectionManager.h"
#include "platform/base/Log.h"
#include "ui/competitions/CupScreen.h"
#include "ui/competitions/GroupStageScreen.h"
#include "ui/competitions/TournamentResultsScreen.h"
#include "ui/competitions/TweetScreen.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UINavigation.h"
#include "ui/match/PostMatchHistoryScreen.h"

using PlayFabInterfaces::RevealMatchResultsData;
using Screen = UIManager::Screen;

namespace {

constexpr int32_t continueText = 10001196, loadingText = 10001197;
// Larger than any round number, so that for a knockout match all group rounds count as revealed.
constexpr int32_t wholeGroupStage = INT32_MAX;

LeagueManager& League() { return *Game::instance->leagueManager; }

// The rounds up to this match, as the backend counts them.
void SetRounds(RevealMatchResultsData& outRequest, const CompetitionDataBase& inCup,
               const MatchData& inMatch) {
    const LeagueData* group = inCup.GetPlayerGroupStage();
    bool isGroupMatch = group && group->Contains(inMatch);
    // MatchData counts rounds from 0 and the request from 1. A group match with r = 2 gives
    // groupStageRound 3 and leaves knockoutRound alone; a knockout match with r = 0 gives the
    // whole group stage and knockoutRound 1.
    outRequest.groupStageRound = isGroupMatch ? inMatch.r + 1 : wholeGroupStage;
    if (!isGroupMatch) outRequest.knockoutRound = inMatch.r + 1;
}

void SetContinue(bool inIsReady) {
    UIBottomBar& bar = *UIManager::instance->navigation->bottomBar;
    bar.SetContinueButtonInteractable(inIsReady);
    bar.SetContinueButtonLabel(Localisation::Localise(inIsReady ? continueText : loadingText), !inIsReady);
}

bool IsAmongFriends(CompetitionsDatabase::Competition inCompetition) {
    return NetworkManager::GetNetworkMatchType(inCompetition) == MatchType::FriendLeagueMatch;
}

bool IsLeagueAmongFriends(CompetitionsDatabase::Competition inCompetition) {
    // This is the friends' competition that is current now; it isn't looked up by inCompetition.
    // Its data or shared data may be null, and then the answer is false.
    auto league = IsAmongFriends(inCompetition)
                      ? Game::instance->friendsManager->GetCurrentFriendsCompetitionData()
                      : nullptr;
    return league && league->sharedData && league->sharedData->type == TournamentType::League;
}

// Tells the backend that the unseen result counts as revealed, without showing it. Nothing waits
// for the reply, and without an unseen match nothing is sent.
void Reveal(CompetitionsDatabase::Competition inCompetition) {
    auto cup = League().GetCompetition(inCompetition);
    auto unseen = cup ? cup->GetUnseenMatchResults() : CompetitionDataBase::UnseenResult();
    if (!unseen.match) return;
    RevealMatchResultsData data;
    data.competition = inCompetition;
    if (IsAmongFriends(inCompetition))
        data.friendCompetitionIndex = Game::instance->friendsManager->GetActiveCompetitionIndex();
    SetRounds(data, *cup, *unseen.match);
    League().RequestRevealRound({data}, nullptr);
}

}

void PostCompetitionMatchState::Setup(UIManager::ScreenSet inScreenSet, Competition inCompetition) {
    mScreenSetToUnload = std::move(inScreenSet);
    mCompetition = inCompetition;
    // Decided once, before the first screen. Both closing screens depend on this flag, and
    // OnContinueButton begins to set up competitions between them, so the answer must not be read
    // from the cup again by then.
    auto cup = League().GetCompetition(inCompetition);
    // A tournament among friends has no prize.
    mIsCompetitionDoneForPlayer = cup && cup->IsFinishedForPlayer() && !IsAmongFriends(inCompetition);
}

void PostCompetitionMatchState::OnEnter() {
    GameState::OnEnter();
    // The state object is used for one match after another, so the sequence has to be put back to
    // its beginning.
    mState = InternalState::None;
    mIsSettingUpCompetitions = false;
    GoToNextState();
}

void PostCompetitionMatchState::OnExit(const GameState* inNextState, Action inOnScreensUnloaded) {
    GameState::OnExit(inNextState, std::move(inOnScreensUnloaded));
    mScreenSetToUnload.clear();
    // IsNeeded takes any match history as a reason to show the rewards. One left from an earlier
    // visit would bring up that screen for the wrong match.
    mMatchHistory = nullptr;
    mFanVariation = 0;
}

void PostCompetitionMatchState::OnContinueButton() {
    if (mState == InternalState::CompetitionResultsScreen) {
        // Set before the request, so that a callback that runs at once isn't overwritten. The next
        // screen opens without waiting; IsSettingUpCompetitions tells whether the work is still
        // going on.
        mIsSettingUpCompetitions = true;
        League().SetupOfflineCompetitions(
            Game::instance->WhileItLasts([this] { mIsSettingUpCompetitions = false; }));
    }
    GoToNextState();
}

// The loop needs no bound, because IsNeeded accepts Exit. After a played match in a cup that goes
// on, the steps are Rewards, CoachReport, CompetitionStateScreen, Newspaper and Exit. After a
// missed match, Results comes first and CoachReport is left out.
void PostCompetitionMatchState::GoToNextState() {
    auto next = mState;
    do
        next = static_cast<InternalState>(Number(next) + 1);
    while (!IsNeeded(next));
    SetInternalState(next);
}

bool PostCompetitionMatchState::IsNeeded(InternalState inState) const {
    bool hasPlayed = Game::instance->matchManager->IsActive();
    switch (inState) {
    case InternalState::Results:
        return !hasPlayed && Game::instance->reconnectionManager->GetState() !=
                                 ReconnectionManager::State::RegeneratingMatchData;
    case InternalState::Rewards:
        // If ShowMissedResult had to give up, there is no history, and this step is skipped as
        // well.
        return hasPlayed || mMatchHistory; // the screen shows the match
    case InternalState::CoachReport:
        return hasPlayed;
    case InternalState::CompetitionResultsScreen:
    case InternalState::ReputationLeaderboard:
        return mIsCompetitionDoneForPlayer;
    case InternalState::None:
    case InternalState::CompetitionStateScreen:
    case InternalState::Newspaper:
    case InternalState::Exit:
        return true;
    }
    return true;
}

// Requests the rewards of the matches that were played without the user. Only the last of them is shown, but
// that marks all of them as seen.
void PostCompetitionMatchState::RequestRewards() {
    // With a callback the request is sent at once: the rewards have to be paid before the match counts as
    // seen.
    League().RequestMissedRewards(mCompetition, [game = Game::instance, this](int32_t fans) {
        // The reply may come after the game has ended, and then this state must not be touched.
        // Until it comes, the variation reads 0.
        if (game) mFanVariation = fans;
    });
}

// Both clubs may have to be loaded first. If one can't be loaded, this screen is skipped, and the cup screen
// shows the result.
void PostCompetitionMatchState::ShowMissedResult() {
    auto cup = League().GetCompetition(mCompetition);
    const MatchData* unseen = cup ? cup->GetUnseenMatchResults().match : nullptr;
    if (!unseen) return GoToNextState();
    // Shared by the callbacks of both requests, which may finish in either order after this method
    // has returned.
    auto teams = std::make_shared<std::array<std::shared_ptr<Team>, 2>>();
    // Runs once for each club that arrives. The first time the other place is still empty and
    // nothing happens; the second time the screen opens. The match is copied, because the pointer
    // to it may not outlast the wait.
    auto onReady = [this, teams, match = *unseen] {
        if (mState != InternalState::Results || !teams->front() || !teams->back()) return;
        auto entry = MakeUpMatch(match, *teams->front(), *teams->back());
        // This also makes IsNeeded accept the Rewards step that follows.
        mMatchHistory = entry;
        Game::instance->lastMatch = entry; // texts now refer to this match
        auto cup = League().GetCompetition(mCompetition);
        MatchReports::OnMatchSkipped(mCompetition, match.r, GetRoundText(match.r, cup->GetMaxRoundNumber()),
                                     NameOf(entry->GetResultForPlayer()));
        UIManager::instance->ChangeScreen<PostMatchHistoryScreen>(
            true, [competition = mCompetition, entry, teams](PostMatchHistoryScreen& screen) {
                screen.Setup(competition, entry, *teams);
            });
        SetContinue(true);
    };
    const std::string* clubs[] = {&unseen->x, &unseen->y};
    for (size_t i = 0; i < 2; i++)
        App::instance->teamCacheManager->RequestTeam(
            *clubs[i],
            [=](Team& inTeam) {
                // The callback gets only a reference, so the shared pointer that keeps the club
                // alive is taken from the cache.
                teams->at(i) = App::instance->teamCacheManager->GetCachedTeam(inTeam.GetPlayfabID());
                onReady();
            },
            false, Game::instance->WhileItLasts([this] {
                // If both clubs fail, the first failure moves on and the second finds another
                // state. Without this check it would skip one more screen.
                if (mState == InternalState::Results) GoToNextState();
            }));
}

void PostCompetitionMatchState::SetInternalState(InternalState inState) {
    Log::Info("Competition State: " + NameOf(inState));
    // Must be set before the switch: ShowMissedResult may call GoToNextState at once, and that
    // counts from mState.
    mState = inState;
    UIManager& ui = *UIManager::instance;
    auto setup = [competition = mCompetition](auto& screen) { screen.SetupCompetition(competition); };
    switch (inState) {
    case InternalState::None:
        break;
    case InternalState::Results:
        RequestRewards();
        return ShowMissedResult();
    case InternalState::Rewards:
        return ui.ChangeScreen(Screen::PostMatchLeagueScreen, true);
    case InternalState::CoachReport:
        ui.ChangeScreen(Screen::PostMatchCoachReportScreen, true);
        return MatchSimulationState::ReturnToOwnGround();
    case InternalState::CompetitionStateScreen: {
        auto cup = League().GetCompetition(mCompetition);
        auto matches = League().GetCompetitionSharedData(mCompetition);
        // Without knockout data the competition is a plain league and its table is shown
        // throughout. A cup shows its groups only while the club is in that stage, and the cup
        // screen afterwards.
        bool isLeague = matches && !matches->knockoutData;
        if (isLeague || (cup && cup->IsPlayerInGroupStage()))
            ui.ChangeScreen<GroupStageScreen>(true, setup);
        else
            ui.ChangeScreen<CupScreen>(true, setup);
        return SetContinue(true);
    }
    case InternalState::CompetitionResultsScreen:
        return ui.ChangeScreen<TournamentResultsScreen>(true, setup);
    case InternalState::ReputationLeaderboard:
        ui.ChangeScreen(Screen::ReputationScreen, true);
        return SetContinue(true);
    case InternalState::Newspaper:
        // After a match that the user has played, earlier results may still wait with their rewards.
        if (IsNeeded(InternalState::Results)) Reveal(mCompetition);
        // Only noted here. It takes effect when Exit changes to the frontend, which then opens
        // with the friends' screen.
        if (IsAmongFriends(mCompetition))
            Game::instance->gameStateManager->GetState<FrontendState>()->SetNextScreen(Screen::FriendsScreen);
        return TweetScreen::Show(IsLeagueAmongFriends(mCompetition)
                                     ? TweetScreen::TweetScreenMode::PostMatchTweet
                                     : TweetScreen::TweetScreenMode::PostCompetitionMatchTweet);
    case InternalState::Exit:
        Game::instance->OnMatchEnd();
        // Only now, because the screens needed to know the competition until here.
        if (NetworkManager& network = *App::instance->networkManager; network.IsPlayingOnlineMatch())
            network.Reset(true);
        Game::instance->reconnectionManager->MatchStateComplete();
        return Game::instance->gameStateManager->ChangeState(State::FrontendState);
    }
}
