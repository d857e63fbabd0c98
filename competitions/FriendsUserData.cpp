/*
 * Keeps a private tournament in two layers: a record that all members share, and the user's own
 * part, which fetches that record and answers questions about it for playerID. The fetch is
 * asynchronous, so queries made before the first result find a null sharedData and give an empty
 * answer, such as null or 0. After that they go to leagueData if there is one, and otherwise to
 * the group and knockout stages. Times of matches are worked out from the shared start time, the
 * length of a window and a round number that runs on from the groups into the knockout.
 */
#include "competitions/FriendsUserData.h"

#include "backend/FriendsManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabGroupDataUtilities.h"
#include "backend/ProfaneUtility.h"
#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "competitions/MatchList.h"
#include "competitions/Shown.h"
#include "data/OnlinePlayDesignData.h"
#include "net/online/NetworkManager.h"
#include "platform/base/GameMaths.h"
#include "ui/framework/Shown.h"

RECORD_TYPE(LeagueInvite)
RECORD_TYPE(FriendsLeagueSharedData)
RECORD_TYPE(FriendsLeagueData)
RECORD_TYPE(FriendsUserData)
SAVE_DATA_FIELD(friendsUserData)

using namespace ExtensionMethodsUtility;

// What all members share

void FriendsLeagueSharedData::OnParse(const std::string& inPlayerID) {
    // The base class can't know leagueData, which is declared in the derived record, so the
    // league's fixtures are parsed here and the rest there.
    if (leagueData) leagueData->OnParse();
    MixedCompetitionData::OnParse(inPlayerID);
}

bool FriendsLeagueSharedData::IsSetup(std::string_view inClub) const {
    // The choice hangs on leagueData and not on type, so a league whose leagueData is null is
    // judged like a cup.
    return leagueData ? leagueData->IsSetup() : MixedCompetitionData::IsSetup(inClub);
}

bool FriendsLeagueSharedData::IsFinished() const {
    if (leagueData) return leagueData->IsFinished();
    auto isFinished = [](const auto& group) { return group && group->IsFinished(); };
    // A cup without groups passes the first test, since all_of is true for an empty list. A null
    // group counts as unfinished, and so does a cup whose knockoutData is still null, even if all
    // its groups are done.
    return std::ranges::all_of(groupStagesData, isFinished) && knockoutData && knockoutData->IsFinished();
}

bool FriendsLeagueSharedData::IsFinished(std::string_view inClub) const {
    return leagueData ? leagueData->IsFinished(inClub) : MixedCompetitionData::IsFinished(inClub);
}

CompetitionsDatabase::Classification
FriendsLeagueSharedData::GetClassification(std::string_view inClub) const {
    // In a league this is the answer for whatever club is asked about, whatever its place in the
    // table.
    return type == TournamentType::League ? CompetitionsDatabase::Classification::GroupStage
                                          : MixedCompetitionData::GetClassification(inClub);
}

int32_t FriendsLeagueSharedData::GetPlayerCount(LeagueInvite::State inState) const {
    return static_cast<int32_t>(std::ranges::count(invites, inState, &LeagueInvite::state));
}

const LeagueInvite* FriendsLeagueSharedData::GetPlayerInvite(std::string_view inPlayfabID) const {
    auto found = std::ranges::find(invites, inPlayfabID, &LeagueInvite::playfabID);
    // Points into invites, so it is only valid until that list changes or the shared data are
    // replaced.
    return found == invites.end() ? nullptr : &*found;
}

bool FriendsLeagueSharedData::CanStart(int32_t inClubs,
                                       const PlayFabInterfaces::FriendsDesignData& inDesign) const {
    constexpr int32_t leastInGroups = 4;
    // Both limits are inclusive and come before the rules of the format.
    if (inClubs < inDesign.minPlayersInFriendsLeague || inClubs > inDesign.maxPlayersInFriendsLeague)
        return false;
    // Within the limits, a league takes 6 clubs but not 7. A cup takes 8 but not 6, and with 2
    // clubs it can only be a plain knockout, because groups need at least 4.
    if (type == TournamentType::League) return inClubs % 2 == 0;
    return GameUtility::IsPowerOf2(static_cast<uint32_t>(inClubs)) &&
           (cupFormat == CupFormat::Knockout || inClubs >= leastInGroups);
}

// The user's part in it

void FriendsLeagueData::UpdateSharedData(std::function<void()> inOnComplete) {
    // Only the flag is reset. The old sharedData stay in place, so queries go on answering from
    // them until the new ones arrive.
    isReady = false;
    // The record may be replaced meanwhile.
    PlayfabGroupDataUtilities::GetSharedGroupData<FriendsLeagueSharedData>(
        groupID, [game = Ref(*Game::instance), self = weak_from_this(),
                  inOnComplete](std::shared_ptr<FriendsLeagueSharedData> data) {
            // If the game has gone by the time the answer comes, nothing more happens, and
            // inOnComplete isn't called either.
            if (!game) return;
            // The weak pointer doesn't keep this record alive. If it has gone, the result is
            // dropped, but the callback below still runs.
            if (auto league = self.lock()) league->OnResult(std::move(data));
            // Also called after a failed fetch, so the callback can't take it that there are new
            // data, or any at all.
            if (inOnComplete) inOnComplete();
        });
}

void FriendsLeagueData::OnResult(std::shared_ptr<FriendsLeagueSharedData> inData) {
    // Set for a null result as well: it tells that the request is over, not that sharedData
    // exists.
    isReady = true;
    if (inData) {
        sharedData = std::move(inData);
        // Has to be set before OnParse below, which is given this ID.
        playerID = App::instance->playfabAccountManager->clientPlayfabID;
        startTimeUTC = sharedData->startTimeUTC;
        sharedData->OnParse(playerID);
        std::string clean; // the name comes from other users
        // Changes only the copy in memory, so the name is checked again after each fetch.
        if (ProfaneUtility::IsProfaneName(sharedData->name, clean)) sharedData->name = clean;
    }
    // Tests the member and not the result. A failed refresh that leaves older data in place isn't
    // reported; only a record that still has none is.
    if (!sharedData) Game::instance->friendsManager->OnSharedDataNull();
}

void FriendsLeagueData::GoToScreen(bool inPrepareForMatchFlow, bool inAddToBackStack) {
    if (!sharedData) return;
    Game::instance->friendsManager->SetActiveCompetition(groupID); // the record may be a newer one by now
    App::instance->networkManager->SetMatchType(MatchType::FriendLeagueMatch);
    // The table is shown for a cup only while the user has group matches left. A tournament that
    // isn't Active, for instance one still inviting players, opens without the way to the match,
    // whatever the caller asked for.
    Show(CompetitionToLookAt{.competition = Competition::FriendsCompetition,
                             .hasTable = IsLeague() || IsPlayerInGroupStage(),
                             .leadsToMatch =
                                 inPrepareForMatchFlow && sharedData->state == TournamentState::Active,
                             .canGoBack = inAddToBackStack});
}

bool FriendsLeagueData::IsHost(std::string_view inPlayfabID) const {
    const LeagueInvite* invite = sharedData ? sharedData->GetPlayerInvite(inPlayfabID) : nullptr;
    return invite && invite->isHost;
}

int32_t FriendsLeagueData::GetPlayerCount(LeagueInvite::State inState) const {
    return sharedData ? sharedData->GetPlayerCount(inState) : 0;
}

int32_t FriendsLeagueData::GetPlayerPosition() const {
    // IsLeague() is false for null sharedData, which makes the access after it valid. The result
    // is also -1 if the league has no data yet or the user isn't in its table.
    if (!IsLeague() || !sharedData->leagueData) return -1;
    auto table = sharedData->leagueData->BuildStandingsData({}, {});
    auto row = std::ranges::find(table, playerID, &LeagueStandingsEntry::playfabID);
    return row == table.end() ? -1 : static_cast<int32_t>(row - table.begin());
}

bool FriendsLeagueData::IsSetup() const { return sharedData && sharedData->IsSetup(playerID); }
// IsSetup() comes first because it also rules out null sharedData.
bool FriendsLeagueData::IsFinishedForPlayer() const { return IsSetup() && sharedData->IsFinished(playerID); }
bool FriendsLeagueData::IsFinished() const { return IsSetup() && sharedData->IsFinished(); }

// The times of its matches. A round may be played from the beginning of its window on.

int32_t FriendsLeagueData::GetWindowsBefore(const MatchData& inMatch) const {
    const LeagueData* group = GetPlayerGroupStage();
    // Knockout rounds start from 0 again, so the rounds of the user's group are put before them.
    // If the group's last round is 2, this gives 3, and round 1 of the knockout uses window 4. It
    // gives 0 for the group's own matches, and for a user without a group.
    return group && !group->Contains(inMatch) ? group->GetMaxRoundNumber() + 1 : 0;
}

namespace {

RoundWindows GetWindows(const FriendsLeagueSharedData& inData) {
    // The length of a window isn't part of the shared data, so a change of the design data also
    // moves the windows of tournaments that are already running.
    return {inData.startTimeUTC, PlayFabInterfaces::FriendsDesignData::Instance().matchPlayWindowInDays};
}

}

TimeSpan FriendsLeagueData::GetTimeToNewStart() const {
    if (!IsSetup() || IsFinishedForPlayer())
        return GetTimeToNewCompetitionInstance(Competition::FriendsCompetition);
    // One day for each match that the user still has to play.
    const LeagueData* table = sharedData->leagueData ? sharedData->leagueData.get() : GetPlayerGroupStage();
    auto isLeft = [&](const MatchData& match) {
        return match.IsPlayerMatch(playerID) && !match.IsMatchComplete();
    };
    // The 1 stands for today. With 2 group matches left, a final in round 1 and the user in round
    // 0, this makes 1 + 2 + 1 = 4 days.
    auto days = 1 + (table ? std::ranges::count_if(table->matchData, isLeft) : 0);
    if (const auto& knockout = sharedData->knockoutData)
        days += knockout->GetMaxRoundNumber() - knockout->GetCurrentRound(playerID);
    // If the next match can't be played today, today is used up without one, so a day is added.
    if (!IsNextFixtureToday()) days++;
    DateTime now = TimeManager::UTCNow();
    // Days count from the last midnight, not from now: 4 days asked for at 18:00 leave 78 hours.
    return now.Date() + TimeSpan::Days(static_cast<double>(days)) - now;
}

TimeSpan FriendsLeagueData::GetTimeSpanToMatchStart(const MatchData* inMatch) const {
    if (!inMatch || !sharedData) return GetTimeToNewStart();
    int32_t round = GetWindowsBefore(*inMatch) + inMatch->r;
    DateTime start = GetWindows(*sharedData).GetStart(round);
    // A tournament started late in the evening begins at midnight, but its first round can be played at once.
    if (round == 0 && start.ticks == sharedData->startTimeUTC) start = start - TimeSpan::Days(1);
    // Turns negative once the round can be played.
    return start - TimeManager::UTCNow();
}

TimeSpan FriendsLeagueData::GetTimeSpanToMatchEnd(const MatchData* inMatch) const {
    if (!inMatch || !sharedData) return TimeSpan();
    // Zero or negative once the window has closed, which is what AnyMatchNeedsSim looks for.
    return GetWindows(*sharedData).GetEnd(GetWindowsBefore(*inMatch) + inMatch->r) - TimeManager::UTCNow();
}

bool FriendsLeagueData::IsNextFixtureToday() const { return IsOpen(GetNextPlayerMatchData()); }

bool FriendsLeagueData::AnyMatchNeedsSim() const {
    if (!sharedData || sharedData->state != TournamentState::Active) return false;
    // Takes in the matches of all members, not just the user's.
    auto isDue = [&](const MatchData& match) {
        return !match.IsMatchComplete() && GetTimeSpanToMatchEnd(&match) <= TimeSpan();
    };
    // Works on pointers to either kind of stage. A stage that is still null has nothing due.
    auto isAnyDue = [&](const auto& stage) { return stage && std::ranges::any_of(stage->matchData, isDue); };
    return isAnyDue(sharedData->leagueData) || isAnyDue(sharedData->knockoutData) ||
           std::ranges::any_of(sharedData->groupStagesData, isAnyDue);
}

// Fixtures

const MatchData* FriendsLeagueData::GetPreviousPlayerMatch() const {
    if (!sharedData) return nullptr;
    // The match belongs to sharedData, so the pointer mustn't be kept across an update, which may
    // free it.
    return sharedData->leagueData ? sharedData->leagueData->GetPreviousPlayerMatch(playerID)
                                  : sharedData->GetPreviousPlayerMatch(playerID);
}

const MatchData* FriendsLeagueData::GetNextPlayerMatchData(std::string_view inOpponent) const {
    if (!sharedData) return nullptr;
    return sharedData->leagueData ? sharedData->leagueData->GetNextPlayerMatchData(playerID, inOpponent)
                                  : sharedData->GetNextPlayerMatchData(playerID, inOpponent);
}

std::vector<MatchData> FriendsLeagueData::GetAllMatchesForRound(const MatchData& inMatch) const {
    if (!sharedData) return {};
    // These are copies and stay valid when sharedData is replaced.
    return sharedData->leagueData ? sharedData->leagueData->GetAllMatchesForRound(inMatch)
                                  : sharedData->GetAllMatchesForRound(playerID, inMatch);
}

int32_t FriendsLeagueData::GetCurrentRound() const {
    if (!sharedData) return 0;
    return sharedData->leagueData ? sharedData->leagueData->GetCurrentRound(playerID)
                                  : sharedData->GetCurrentRound(playerID);
}

int32_t FriendsLeagueData::GetNextRoundNumber() const {
    // A negative current round gives 0, and round 1 gives 2. There is no upper limit, so after the
    // final the number is one above GetMaxRoundNumber().
    return !sharedData || sharedData->leagueData ? 0 : std::max(0, GetCurrentRound() + 1);
}

int32_t FriendsLeagueData::GetMaxRoundNumber() const {
    if (!sharedData) return 0;
    if (sharedData->leagueData) return sharedData->leagueData->GetMaxRoundNumber();
    // Group rounds aren't included, so a cup reports 0 until its knockout exists.
    return sharedData->knockoutData ? sharedData->knockoutData->GetMaxRoundNumber() : 0;
}

// Missed results

std::vector<MatchData> FriendsLeagueData::GetAllUnseenMatchResults() const {
    std::vector<MatchData> unseen;
    auto add = [&](const auto& stage, int32_t firstRound) {
        std::ranges::copy(
            ExtensionMethodsUtility::GetUnseenMatchResults(stage.matchData, playerID, firstRound),
            std::back_inserter(unseen));
    };
    if (!sharedData) return unseen;
    // The stages are added in the order in which they are played, group before knockout, and each
    // has its own revealed round as the lower bound.
    if (sharedData->leagueData) add(*sharedData->leagueData, revealedKnockoutRound);
    if (const LeagueData* group = GetPlayerGroupStage()) add(*group, revealedGroupStageRound);
    if (sharedData->knockoutData) add(*sharedData->knockoutData, revealedKnockoutRound);
    return unseen;
}

CompetitionDataBase::UnseenResult FriendsLeagueData::GetUnseenMatchResults() const {
    auto find = [&](const auto* stage, int32_t revealedRound) -> std::optional<UnseenResult> {
        const MatchData* unseen = stage ? GetUnseenMatchResult(stage->matchData, playerID) : nullptr;
        if (!unseen) return std::nullopt;
        // An unseen match from before the revealed round yields a result with a null match, not
        // nullopt. With the match in round 1 and revealedRound 2, the search thus ends here and
        // later stages aren't asked.
        return UnseenResult{unseen->r >= revealedRound ? unseen : nullptr, stage->playfabIDs};
    };
    if (!sharedData) return {};
    if (auto unseen = find(sharedData->leagueData.get(), revealedKnockoutRound)) return *unseen;
    // The knockout is asked before the group, the reverse of GetAllUnseenMatchResults, so the
    // later stage wins if both have something.
    if (auto unseen = find(sharedData->knockoutData.get(), revealedKnockoutRound)) return *unseen;
    return find(GetPlayerGroupStage(), revealedGroupStageRound).value_or(UnseenResult());
}

// Standings

CompetitionsDatabase::Classification FriendsLeagueData::GetClassification() const {
    return sharedData ? sharedData->GetClassification(playerID) : Classification::None;
}

std::string FriendsLeagueData::GetChampion() const {
    // Being finished for the user isn't enough. The check also guarantees that sharedData is there
    // and, in a cup, knockoutData too.
    if (!IsFinished()) return "";
    return sharedData->leagueData ? sharedData->leagueData->BuildStandingsData({}, {}).at(0).playfabID
                                  : sharedData->knockoutData->matchData.back().GetWinner();
}

bool FriendsLeagueData::HasGroupStage() const {
    // Depends on the chosen format alone, so it stays true after the groups are over, unlike
    // IsPlayerInGroupStage().
    return sharedData && sharedData->type == TournamentType::Cup &&
           sharedData->cupFormat == CupFormat::GroupStage;
}

bool FriendsLeagueData::IsPlayerInGroupStage() const {
    const LeagueData* group = GetPlayerGroupStage();
    return group && group->AnyMatchesLeftToPlay(playerID);
}

const LeagueData* FriendsLeagueData::GetPlayerGroupStage() const {
    return sharedData ? sharedData->GetPlayerGroupStage(playerID) : nullptr;
}
