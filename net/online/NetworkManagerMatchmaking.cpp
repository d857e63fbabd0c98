// An opponent for a match in an event: a user who is looking for one too, or a bot about as strong as the
// club.

#include "backend/PlayfabAccountManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Team.h"
#include "competitions/EventsManager.h"
#include "competitions/EventsUserData.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/BotDesignData.h"
#include "data/DesignData.h"
#include "data/FeatureToggleDesignData.h"
#include "net/online/NetworkManager.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/Log.h"
#include "platform/base/RandomUtility.h"
#include "platform/kits/backend/BackendKit.h"

using namespace PlayFabInterfaces;

namespace {

constexpr int32_t starters = 11;
constexpr size_t mostSearches = 21;
constexpr int32_t strongestLeagueOverall = 2400;

const std::string& GetOwnID() { return App::instance->playfabAccountManager->clientPlayfabID; }

int32_t GetElevenOverall() { return BaseGameManager::GetTeam().squadManager.GetStartingElevenRating(); }

// The user hasn't won yet, and is out after one more defeat.
bool IsLastChance(const EventUserData& inRun) { return inRun.currentWins == 0 && inRun.remainingTokens == 1; }

// The row is that of the match about to be played: after 2 wins it is the one with match 3. The
// last chance has bands of its own, and where the table has no row the default ones apply.
EventsMatchMakingData GetBands(const EventUserData& inRun) {
    const DesignData& design = DesignData::Instance();
    if (IsLastChance(inRun)) return design.eventsPityMatchMakingData;
    auto row =
        std::ranges::find(design.eventsMatchMakingData, inRun.currentWins + 1, &EventsMatchMakingData::match);
    return row != design.eventsMatchMakingData.end() ? *row : EventsMatchMakingData();
}

// In the first league of the stars, which has no bots, it is the club that is nearest in strength.
std::string GetBotOfDesignData(int32_t inOverall, const std::string& inNearest) {
    using ExtensionMethodsUtility::GetRandomElement;
    const BotDesignData& bots = BotDesignData::Instance();
    const CareerLeagueData* league = Game::instance->leagueManager->GetCareerLeagueData();
    std::vector<std::string> ids;
    // The strength is tested in the loop's condition, so above the limit the list stays empty and
    // the choice falls to the bots of the super league cup. The two lists run in parallel: entry i
    // of both belongs to one bot.
    for (size_t i = 0; i < bots.botIds.size() && inOverall <= strongestLeagueOverall; i++)
        if (league && bots.botLeagueIds.at(i) == league->leagueID) ids.push_back(bots.botIds[i]);
    if (!ids.empty()) return GetRandomElement(ids);
    // FindBot starts with the user's own ID as the centre, so finding it here means that no club
    // of the design data was nearer. The user can't be their own opponent.
    if (inOverall <= strongestLeagueOverall && inNearest != GetOwnID()) return inNearest;
    return GetRandomElement(bots.superLeagueCupBotData).playfabId;
}

}

void NetworkManager::StartMatchmaking(MatchType inMatchType, OnOpponent inOnOpponent) {
    const EventUserData* run = Game::instance->eventsManager->GetCurrentEvent();
    if (IsPlayingOnlineMatch() || !run) return;
    // A stored callback is the mark of a search under way. Errors, leaderboard answers and the
    // delayed action below test it before they go on, and do nothing without it.
    mOnOpponent = std::move(inOnOpponent);
    mIsHomeMatch = true;
    SetMatchType(inMatchType);
    SetState(State::LogingIn);
    bool isOffline = FeatureToggleDesignData::Instance().IsFeatureActive(
        FeatureToggleDesignData::Features::OfflineEventMatchOnly);
    // The toggle and the last chance skip the server. After a wait they send the error of a queue
    // with too few players, so OnMatchmakingError is the way to a bot in both cases.
    if (!isOffline && !IsLastChance(*run))
        return Connect([this] { JoinQueue(); }, [this](Error error) { OnMatchmakingError(error); });
    // Waits for a moment, as if it had looked for somebody.
    constexpr float shortest = 3, longest = 6; // seconds
    App::instance->StartDelayedAction(shortest, longest, longest, [self = Ref(*this)] {
        if (self && self->mOnOpponent)
            self->OnMatchmakingError(Error::MatchMakingAPI_JoinQueue_Failed_Timeout_NotEnoughPlayers);
    });
}

void NetworkManager::JoinQueue() {
    SetState(State::MatchmakingJoininQueue);
    const CareerLeagueData* league = Game::instance->leagueManager->GetCareerLeagueData();
    TryJoinQueue({.onJoined = [this] { SetState(State::MatchmakingWaitingLobbyReady); },
                  .onLobbyEnter = [this](const LobbyData& lobby) { OnMatchmakingLobbyReady(lobby); },
                  .onError = [this](Error error) { Later([=, this] { OnMatchmakingError(error); }); },
                  .listener = this,
                  .gameModeType = static_cast<int16_t>(mMatchType),
                  .playerVariables = {{"PlayerOVR", GetElevenOverall()},
                                      {"PlayerLeagueID", league ? league->leagueID : 0}}});
}

void NetworkManager::OnMatchmakingLobbyReady(const LobbyData& inLobby) {
    // Taking the callback out ends the search: an error or a leaderboard answer that comes in
    // later finds none and stops.
    auto onOpponent = std::exchange(mOnOpponent, nullptr);
    auto opponent = std::ranges::find_if(
        inLobby.GetPlayers(), [](const LobbyPlayer& player) { return player.playfabID != GetOwnID(); });
    if (opponent == inLobby.GetPlayers().end()) // the opponent has gone already
        return Later([=, this] {
            Reset(false);
            StartMatchmaking(mMatchType, onOpponent);
        });
    mOpponentID = opponent->playfabID;
    // The host plays at home. With one host in the lobby, the two games come to opposite answers,
    // as they must.
    mIsHomeMatch = !opponent->isHost;
    mMatchData = GetNextMatchData();
    mRunApiTasks = true;
    SetState(State::MatchmakingWaitingLobbyStart);
    if (onOpponent) onOpponent(mOpponentID, false);
}

void NetworkManager::OnMatchmakingError(Error inError) {
    if (!mOnOpponent) return; // there is one already
    // The server looks for no opponent while the game is in the background. Now the user is back.
    if (inError == Error::MatchMakingAPI_Queue_Failed_PlayerIddle) return JoinQueue();
    if (inError != Error::MatchMakingAPI_JoinQueue_Failed_Timeout_NotEnoughPlayers &&
        inError != Error::ResolverAPI_NoAvailableEndPoints)
        return ShowError(inError);
    if (mMatchType == MatchType::TournamentEventMatch) FindBot();
}

// ---- Bots

void NetworkManager::FindBot() {
    const EventUserData* run = Game::instance->eventsManager->GetCurrentEvent();
    if (!run) return ShowError(Error::MatchMakingAPI_JoinQueue_Failed_Timeout_NotEnoughPlayers);
    EventsMatchMakingData bands = GetBands(*run);
    int32_t overall = GetElevenOverall();
    // The rating covers the whole eleven and the target is per player, hence the division, which
    // drops the remainder. With a rating of 880 and bands of -22 and 33, a number from 858 to 913
    // gives a target from 78 to 83.
    mTargetOverall =
        RandomUtility::GetRandomRange(overall + bands.lowerBand, overall + bands.upperBand) / starters;
    const BotDesignData& bots = BotDesignData::Instance();
    std::string centre = GetOwnID();
    int32_t nearest = std::abs(overall - mTargetOverall);
    for (size_t i = 0; i < bots.teamOVRValue.size(); i++) {
        int32_t distance = std::abs(mTargetOverall - bots.teamOVRValue[i]);
        // Of clubs equally near, the first in the list stays: for a target of 80, a club of 78 is
        // kept when one of 82 follows.
        if (distance >= nearest) continue;
        nearest = distance;
        centre = bots.teamOVRPlayfabID.at(i);
    }
    Log::Info(fmt::format("TargetOVR: {} {}. Search opponent from leaderboard: {}", mTargetOverall,
                          bands.ToString(), centre));
    mSearchedIDs.clear();
    AskLeaderboard(centre);
}

void NetworkManager::AskLeaderboard(const std::string& inAroundID) {
    constexpr int32_t mostEntries = 100;
    // Noted before the answer comes, so that OnLeaderboardResult knows the centres tried. The
    // first entry remains the one from FindBot, which is needed again at the end.
    mSearchedIDs.push_back(inAroundID);
    auto answer = [self = Ref(*this)](const GetLeaderboardResult& result) {
        if (self && self->mOnOpponent) App::instance->StartRoutine(self->OnLeaderboardResult(result));
    };
    // A failed request is handled like an empty page, so the search still ends with a bot from the
    // design data.
    BackendKit::Get().GetLeaderboard(
        {.statisticName = "TeamOverall", .maxResultsCount = mostEntries, .aroundPlayfabID = inAroundID},
        answer, [=](const PlayFabError&) { answer({}); });
}

// The result is taken by value because the routine waits, and a reference to the request's answer
// could be gone by then.
Routine NetworkManager::OnLeaderboardResult(GetLeaderboardResult inResult) {
    co_await Seconds(0.25f);
    if (!mOnOpponent || !Game::IsActive()) co_return;
    const auto& entries = inResult.leaderboard;
    std::vector<std::string> candidates;
    for (const PlayerLeaderboardEntry& entry : entries)
        if (entry.statValue == mTargetOverall && entry.playfabID != GetOwnID())
            candidates.push_back(entry.playfabID);
    if (!candidates.empty()) {
        std::string bot = ExtensionMethodsUtility::GetRandomElement(candidates);
        Log::Info(
            fmt::format("Found bot from leaderboard: {}. [Opponent:{}]", bot, mTargetOverall * starters));
        UseBot(bot);
        co_return;
    }
    if (!entries.empty()) {
        // The leaderboard runs from the strongest to the weakest. For a target of 80, a page from
        // 95 to 85 is left at its lower end and one from 75 to 60 at its upper end, with that club
        // as the next centre.
        bool isTooStrong = entries.front().statValue > mTargetOverall;
        std::string next = isTooStrong ? entries.back().playfabID : entries.front().playfabID;
        // At either end of the board the next centre would be one that was searched already. This
        // check and the limit keep the search from going round in circles.
        if (mSearchedIDs.size() < mostSearches && !std::ranges::count(mSearchedIDs, next)) {
            Log::Info("Search opponent from next leaderboard: " + next);
            AskLeaderboard(next);
            co_return;
        }
    }
    // For a newcomer's last chance even the weakest clubs are too strong. Then it is one of them.
    constexpr ptrdiff_t weakest = 5;
    if (!entries.empty() && entries.back().statValue > mTargetOverall)
        for (auto club = entries.end() - std::min(weakest, std::ssize(entries)); club != entries.end();
             ++club)
            if (club->playfabID != GetOwnID()) candidates.push_back(club->playfabID);
    if (!candidates.empty()) co_return UseBot(ExtensionMethodsUtility::GetRandomElement(candidates));
    std::string bot = GetBotOfDesignData(mTargetOverall, mSearchedIDs.front());
    Log::Info("OpponentID from designData: " + bot);
    UseBot(bot);
}

// The match is played without the server.
void NetworkManager::UseBot(const std::string& inPlayfabID) {
    auto onOpponent = std::move(mOnOpponent);
    mOpponentID = inPlayfabID;
    mIsHomeMatch = true;
    mMatchData = GetNextMatchData();
    Reset(false);
    // Called last, when the opponent, the ground and the match data have been set. The flag marks
    // a bot; a user from the lobby is passed on with false.
    if (onOpponent) onOpponent(inPlayfabID, true);
}
