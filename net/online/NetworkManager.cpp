/*
 * Works out the next match from the match type and the opponent's id: its fixture, its competition
 * and whether it needs a shoot-out. SetMatchType stores both and keeps the fixture found at that
 * moment in mMatchData, which RequiresPenalties and GetMatchSettings then use. GetNextMatchData
 * searches the present data each time it is called. GoToMatch looks the fixture up again, prepares
 * the simulation with it and changes the game state and the screen.
 */
#include "net/online/NetworkManager.h"

#include "analytics/MatchReports.h"
#include "app/MatchSimulationState.h"
#include "backend/FriendsManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "competitions/EventsManager.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "match/session/MatchSurroundings.h"
#include "net/online/MatchNetworkManager.h"
#include "platform/base/Log.h"
#include "ui/framework/Screens.h"

namespace {

using Competition = CompetitionsDatabase::Competition;

// A row is read both ways: FindCompetition looks for the match type, GetNetworkMatchType for the
// competition. FriendLeagueMatch has three rows, so it gives FriendsCompetition, the first of
// them, while FriendsKnockout still leads back to FriendLeagueMatch. Changing the order of rows
// with the same match type changes the result.
struct TypeOfCompetition {
    MatchType matchType;
    Competition competition;
};
// The first row with a match type says in which competition it is played.
constexpr TypeOfCompetition typesOfCompetitions[] = {
    {MatchType::CareerLeagueMatch, Competition::CareerLeague},
    {MatchType::CareerLeagueMatch, Competition::StarLeague},
    {MatchType::CareerCupMatch, Competition::Cup},
    {MatchType::SuperCupMatch, Competition::SuperCup},
    {MatchType::ChampionsCupMatch, Competition::ChampionsCup},
    {MatchType::EliteLeagueMatch, Competition::EliteLeague},
    {MatchType::FriendlyMatch, Competition::FriendlyMatch},
    {MatchType::FriendLeagueMatch, Competition::FriendsCompetition},
    {MatchType::FriendLeagueMatch, Competition::FriendsKnockout},
    {MatchType::FriendLeagueMatch, Competition::FriendsGroupStage},
    {MatchType::SuperLeagueCupMatch, Competition::SuperLeagueCup},
    {MatchType::TournamentEventMatch, Competition::TournamentEvent},
    {MatchType::VIPLeagueMatch, Competition::VIPLeague},
};

// Needs a game whose player has a team with data: no pointer on the way is tested.
const SaveData& GetRecords() { return *Game::instance->player->team->data; }

// The places where a competition can keep its fixtures. A part that is null or empty simply yields
// no match.
struct Competitions {
    std::shared_ptr<LeagueData> league;
    std::vector<std::shared_ptr<LeagueData>> groups;
    std::shared_ptr<KnockoutData> knockout;
};

// Leaves the league null; a caller whose competition has one must fill it in.
template <class T> Competitions GetShared(const std::shared_ptr<T>& inCompetition) {
    if (!inCompetition || !inCompetition->sharedData) return {};
    return {.groups = inCompetition->sharedData->groupStagesData,
            .knockout = inCompetition->sharedData->knockoutData};
}

// What the user's club plays in.
Competitions GetCompetitions(MatchType inMatchType) {
    const SaveData& data = GetRecords();
    // This cup, the VIP league and the friends' competition are kept outside leagueUserData, so
    // they have to be handled before the test for it below returns nothing.
    if (inMatchType == MatchType::SuperLeagueCupMatch && data.superLeagueCupUserData)
        return GetShared(data.superLeagueCupUserData->cupData);
    if (inMatchType == MatchType::VIPLeagueMatch && data.vipLeagueUserData)
        return GetShared(data.vipLeagueUserData->vipLeagueData);
    if (inMatchType == MatchType::FriendLeagueMatch) {
        auto league = Game::instance->friendsManager->GetCurrentFriendsCompetitionData();
        Competitions matches = GetShared(league);
        if (league && league->sharedData) matches.league = league->sharedData->leagueData;
        return matches;
    }
    if (!data.leagueUserData) return {};
    const LeagueUserData& competitions = *data.leagueUserData;
    switch (inMatchType) {
    case MatchType::CareerLeagueMatch:
        if (!competitions.careerLeagueData) return {};
        // Once there are play-offs, they alone are searched, and no longer the league's own
        // matches.
        if (competitions.careerLeagueData->playOffsData)
            return {.knockout = competitions.careerLeagueData->playOffsData};
        return {.league = competitions.careerLeagueData->leagueData};
    case MatchType::CareerCupMatch:
        if (!competitions.careerCupData) return {};
        return {.knockout = competitions.careerCupData->knockoutData};
    case MatchType::SuperCupMatch:
        return GetShared(competitions.superCupData);
    case MatchType::ChampionsCupMatch:
        return GetShared(competitions.championsCupData);
    case MatchType::EliteLeagueMatch:
        return GetShared(competitions.eliteLeagueData);
    default:
        return {};
    }
}

// The next match that the user has to play there; against this opponent, unless the id is empty.
template <class T>
std::shared_ptr<const MatchData> FindNext(const std::shared_ptr<T>& inCompetition,
                                          const std::string& inOpponentID) {
    const std::string& user = App::instance->playfabAccountManager->clientPlayfabID;
    const MatchData* match =
        inCompetition ? inCompetition->GetNextPlayerMatchData(user, inOpponentID) : nullptr;
    // A copy, so that a fixture which is kept doesn't change along with the competition's data.
    return match ? std::make_shared<MatchData>(*match) : nullptr;
}

// For the three types named here no competition is searched; GetNextMatchData builds the fixture
// from the ids of the two players.
bool IsDrawnByCompetition(MatchType inMatchType) {
    return inMatchType != MatchType::FriendlyMatch && inMatchType != MatchType::TutorialMatch &&
           inMatchType != MatchType::TournamentEventMatch;
}

}

void NetworkManager::SetMatchType(MatchType inMatchType, std::string inOpponentID) {
    mMatchType = inMatchType;
    mOpponentID = std::move(inOpponentID);
    // Must come after the two lines above, because the search reads both members. It gives null if
    // the competition has no such match left.
    mMatchData = GetNextMatchData();
    // Every new choice of a match clears this, so a bot has to be marked after SetMatchType, not
    // before.
    isPlayingBot = false;
}

std::shared_ptr<const MatchData> NetworkManager::GetNextMatchData() const {
    if (!IsDrawnByCompetition(mMatchType)) {
        auto match = std::make_shared<MatchData>();
        match->x = App::instance->playfabAccountManager->clientPlayfabID;
        match->y = mOpponentID;
        // The home side is x. If user A plays B away in an event, x becomes B and y becomes A; in
        // a friendly the user stays at x.
        if (mMatchType == MatchType::TournamentEventMatch && !mIsHomeMatch) std::swap(match->x, match->y);
        return match;
    }
    Competitions competitions = GetCompetitions(mMatchType);
    // The order matters when no opponent is given: a knockout match is found only if neither the
    // league nor a group has one left for the user.
    if (auto match = FindNext(competitions.league, mOpponentID)) return match;
    for (const auto& group : competitions.groups)
        if (auto match = FindNext(group, mOpponentID)) return match;
    return FindNext(competitions.knockout, mOpponentID);
}

Competition NetworkManager::GetCompetition() const {
    // The table can't tell the two career leagues apart, as its first row for CareerLeagueMatch is
    // always CareerLeague. So the league manager decides, and also for the tutorial, which has no
    // row.
    if (mMatchType != MatchType::CareerLeagueMatch && mMatchType != MatchType::TutorialMatch)
        return FindCompetition(mMatchType);
    return Game::instance->leagueManager->IsInSuperStarLeague() ? Competition::StarLeague
                                                                : Competition::CareerLeague;
}

Competition NetworkManager::FindCompetition(MatchType inMatchType) {
    auto found = std::ranges::find(typesOfCompetitions, inMatchType, &TypeOfCompetition::matchType);
    // A type without a row, such as TutorialMatch, counts as the career league.
    return found == std::end(typesOfCompetitions) ? Competition::CareerLeague : found->competition;
}

MatchType NetworkManager::GetNetworkMatchType(Competition inCompetition) {
    auto found = std::ranges::find(typesOfCompetitions, inCompetition, &TypeOfCompetition::competition);
    return found == std::end(typesOfCompetitions) ? MatchType::TutorialMatch : found->matchType;
}

std::string NetworkManager::GetSharedGroupID() const {
    // An event is identified by the user's current run, not by a competition of the league
    // manager.
    if (mMatchType == MatchType::TournamentEventMatch) {
        const EventUserData* run = Game::instance->eventsManager->GetCurrentEvent();
        return run ? run->uniqueID : "";
    }
    auto competition = Game::instance->leagueManager->GetCompetition(GetCompetition());
    return competition ? competition->groupID : "";
}

bool NetworkManager::RequiresPenalties() const {
    if (IsNeverDrawn(mMatchType)) return true;
    if (mMatchType == MatchType::CareerLeagueMatch || !mMatchData) return false;
    // A group's match may end in a draw.
    std::shared_ptr<KnockoutData> knockout = GetCompetitions(mMatchType).knockout;
    // Compares values, because mMatchData is a copy and never the same object as the entry in the
    // list. All three must agree: A against B doesn't match B against A, and a group match of the
    // same pair isn't in this list. Without a knockout the answer is false.
    return knockout && std::ranges::any_of(knockout->matchData, [&](const MatchData& each) {
               return each.x == mMatchData->x && each.y == mMatchData->y && each.r == mMatchData->r;
           });
}

MatchSettings NetworkManager::GetMatchSettings() const {
    Game& game = *Game::instance;
    // Uses the stored fixture without a new search, so the type must have been set before. The
    // online part is null outside a session; within one, this class still owns the match object.
    return {.matchType = mMatchType,
            .matchData = mMatchData,
            .requiresPenalties = RequiresPenalties(),
            .isPlayingBot = isPlayingBot,
            .isNewGame = game.gameStateManager->GetState() == GameState::State::NewGameState,
            .isTutorialActive = game.tutorialManager->IsTutorialActive(),
            .online = IsPlayingOnlineMatch() ? Ref<OnlineMatch>(mMatch.get()) : nullptr};
}

void NetworkManager::GoToMatch() {
    GameStateManager& states = *Game::instance->gameStateManager;
    // A second call while a match is being simulated would set up and report another one.
    if (states.GetState() == GameState::State::MatchSimulationState) return;
    // The stored fixture may have been played since the type was set, so it is looked up again.
    mMatchData = GetNextMatchData();
    if (!mMatchData) return;
    Log::Info("GoToMatch");
    // For a match in an event, the search for an opponent has already reported more.
    if (mMatchType != MatchType::TournamentEventMatch) MatchReports::OnMatchStart(GetCompetition());
    const std::string& opponent =
        mMatchData->GetOpponentID(App::instance->playfabAccountManager->clientPlayfabID);
    // The second argument says whether the opponent is at home: with B as x and the user A as y,
    // it is true. The state gets its match before the change to it.
    states.GetState<MatchSimulationState>()->SetupMatchVsAI(opponent, opponent == mMatchData->x);
    states.ChangeState<MatchSimulationState>();
    UIManager::instance->ChangeScreen(UIManager::Screen::MatchLoadingScreen, true);
}
