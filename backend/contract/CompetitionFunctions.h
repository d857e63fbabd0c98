/*
 * Defines the messages for leagues and cups, from setting them up and entering them to ending
 * matches, revealing results and claiming rewards. A request says which competition, match or
 * season is meant; the result returns the user's records as the backend now has them, often with a
 * FinanceModifyResult for the money. The caller puts the records into UserDataManager, which keeps
 * one per class, so results of different functions replace each other's records there. Pointers in
 * a result can be null and have to be tested first. Many requests name Cup as their default
 * competition, so a caller that means another one must set it.
 */
#pragma once
// Leagues, cups, their matches and rewards.

#include "backend/RequestBase.h"
#include "backend/SaveData.h"
#include "backend/contract/FootballerFunctions.h"
#include "competitions/LeaderboardRewardsUserData.h"
#include "competitions/LeaguesDatabase.h"
#include "match/session/GameTimerSpeed.h"
#include "match/session/MatchHistoryEntry.h"
#include "net/MatchType.h"

// Used below only through pointers, so the definitions aren't needed here. Code that reads their
// members includes them itself.
struct FootballerDatabaseEntry;
struct NextCompetitionStates;

namespace PlayFabInterfaces {

struct RequestSetInitialLeagueData : RequestBase {
    // The entry is a type nested in LeaguesDatabase. C++ can't forward-declare such a type from
    // outside its class, so this header has to include the whole database header.
    std::shared_ptr<LeaguesDatabase::LeagueDatabaseEntry> leagueEntry;
    DERIVED_RECORD(RequestSetInitialLeagueData, RequestBase, leagueEntry)
};

struct SetInitialLeagueDataResult {
    // Starts as false, so a result that was never filled in counts as a failure. Test it before
    // using the record.
    bool success = false;
    std::shared_ptr<LeagueUserData> leagueUserData;
    RECORD(SetInitialLeagueDataResult, success, leagueUserData)
};

struct RequestSetupCareerLeague : RequestBase {
    // The default of 0 is no usable league size, so the caller sets it.
    int32_t teamCount = 0;
    DERIVED_RECORD(RequestSetupCareerLeague, RequestBase, teamCount)
};

struct SetupCareerLeagueResult {
    std::shared_ptr<LeagueUserData> leagueUserData;
    std::shared_ptr<PlayerUserData> playerUserData;
    RECORD(SetupCareerLeagueResult, leagueUserData, playerUserData)
};

struct SetupCareerCupResult {
    std::shared_ptr<LeagueUserData> leagueUserData;
    RECORD(SetupCareerCupResult, leagueUserData)
};

struct GetLeagueUserDataResult {
    std::shared_ptr<LeagueUserData> leagueUserData;
    std::shared_ptr<SuperLeagueCupUserData> superLeagueCupUserData;
    // The field has the same name as its class. The leading :: makes the type come from the global
    // namespace, as the plain name would mean the field once it is declared. The other structs
    // with this field need it for the same reason.
    std::shared_ptr<::VIPLeagueUserData> VIPLeagueUserData;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    RECORD(GetLeagueUserDataResult, leagueUserData, superLeagueCupUserData, VIPLeagueUserData,
           footballerPackUserData)
};

struct RequestOnMatchEnd : RequestBase {
    // Left at its defaults, the request reports a lost home match in the career league, played at
    // normal speed and without skipping. A caller has to set whatever differs, above all the
    // result, since a forgotten one counts as a defeat.
    MatchHistoryEntry::Result playerResult = MatchHistoryEntry::Result::Lose;
    int32_t formationID = 0;
    bool isAwayMatch = false;
    std::shared_ptr<MatchHistoryEntry> matchHistoryEntry;
    MatchType matchType = MatchType::CareerLeagueMatch;
    int32_t fanAttendance = 0;
    bool skipToEnd = false;
    GameTimerSpeed speed = GameTimerSpeed::Normal;
    DERIVED_RECORD(RequestOnMatchEnd, RequestBase, playerResult, formationID, isAwayMatch, matchHistoryEntry,
                   matchType, fanAttendance, skipToEnd, speed)
};

struct OnMatchEndResult {
    std::shared_ptr<LeagueUserData> leagueUserData;
    std::shared_ptr<PlayerUserData> playerUserData;
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<CareerXPUserData> careerXPUserData;
    std::shared_ptr<FreeRewardUserData> freeRewardUserData;
    std::shared_ptr<SponsorUserData> sponsorUserData;
    std::shared_ptr<SuperLeagueCupUserData> superLeagueCupUserData;
    std::shared_ptr<FinanceModifyResult> financeResult;
    // Signed, so the change can be a loss of fans as well as a gain.
    int32_t fansVariation = 0;
    RECORD(OnMatchEndResult, leagueUserData, playerUserData, squadUserData, careerXPUserData,
           freeRewardUserData, sponsorUserData, superLeagueCupUserData, financeResult, fansVariation)
};

// The parts of a match between two users that the backend needs.
struct TrimmedMatchHistory {
    std::string homePlayfabID;
    std::string awayPlayfabID;
    int32_t homeScore = 0;
    int32_t awayScore = 0;
    // A pointer, so it can be absent. The scores can't: an unset score is 0 and looks like a real
    // one.
    std::shared_ptr<PenaltiesData> penaltiesResult;
    std::vector<int32_t> homeFootballerIDs;
    std::vector<int32_t> homeInjuredFootballerIDs;
    std::vector<int32_t> awayFootballerIDs;
    std::vector<int32_t> awayInjuredFootballerIDs;
    int32_t homeHalfTimePick = 0; // team talks
    int32_t awayHalfTimePick = 0;
    RECORD(TrimmedMatchHistory, homePlayfabID, awayPlayfabID, homeScore, awayScore, penaltiesResult,
           homeFootballerIDs, homeInjuredFootballerIDs, awayFootballerIDs, awayInjuredFootballerIDs,
           homeHalfTimePick, awayHalfTimePick)
};

struct RequestOnMultiplayerMatchEnd : RequestBase {
    // Has the same field name as in RequestOnMatchEnd but the trimmed type, so an entry made for
    // one request doesn't fit the other.
    std::shared_ptr<TrimmedMatchHistory> matchHistoryEntry;
    // The default is the career league, so the sender has to set the type of the match that was
    // really played.
    MatchType matchType = MatchType::CareerLeagueMatch;
    std::string sharedGroupID;
    DERIVED_RECORD(RequestOnMultiplayerMatchEnd, RequestBase, matchHistoryEntry, matchType, sharedGroupID)
};

struct RequestOnSeasonEnd : RequestBase {
    // The caller looks up the entries of the league and its two neighbours and sends them along.
    // Mind the order when filling them in: all have the same type, so the compiler won't notice a
    // mix-up.
    std::shared_ptr<LeaguesDatabase::LeagueDatabaseEntry> lowerLeagueEntry;
    std::shared_ptr<LeaguesDatabase::LeagueDatabaseEntry> currentLeagueEntry;
    std::shared_ptr<LeaguesDatabase::LeagueDatabaseEntry> higherLeagueEntry;
    DERIVED_RECORD(RequestOnSeasonEnd, RequestBase, lowerLeagueEntry, currentLeagueEntry, higherLeagueEntry)
};

struct OnSeasonEndResult {
    std::shared_ptr<LeagueUserData> leagueUserData;
    std::shared_ptr<PlayerUserData> playerUserData;
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    std::shared_ptr<StoreUserData> storeUserData;
    std::shared_ptr<SuperstarTransferUserData> superstarTransferUserData;
    std::shared_ptr<FinanceModifyResult> financeResult;
    RECORD(OnSeasonEndResult, leagueUserData, playerUserData, squadUserData, footballerPackUserData,
           storeUserData, superstarTransferUserData, financeResult)
};

// For EndStarSeason.
struct OnStarLeagueEndResult {
    // Holds the same records as OnSeasonEndResult except the store and the superstar transfer.
    // Code shared by the two must leave those cached records alone after a star season.
    std::shared_ptr<LeagueUserData> leagueUserData;
    std::shared_ptr<PlayerUserData> playerUserData;
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    std::shared_ptr<FinanceModifyResult> financeResult;
    RECORD(OnStarLeagueEndResult, leagueUserData, playerUserData, squadUserData, footballerPackUserData,
           financeResult)
};

// Adds no fields to RequestBase but is a type of its own, with its own record name.
struct RequestResolveCupMatches : RequestBase {
    DERIVED_RECORD(RequestResolveCupMatches, RequestBase)
};

// For ResolveCupMatches and ResolveCupWinForPlayer.
struct ResolveCupMatchesResult {
    std::shared_ptr<LeagueUserData> leagueUserData;
    std::shared_ptr<SuperLeagueCupUserData> superLeagueCupUserData;
    RECORD(ResolveCupMatchesResult, leagueUserData, superLeagueCupUserData)
};

struct RequestResolveCompetitionMatches : RequestBase {
    // The group is named by its id and the competition by the enum; both have to be set, as the
    // defaults are an empty id and Cup.
    std::string groupDataID;
    CompetitionsDatabase::Competition competition = CompetitionsDatabase::Competition::Cup;
    DERIVED_RECORD(RequestResolveCompetitionMatches, RequestBase, groupDataID, competition)
};

struct ResolveCompetitionMatchesResult {
    // The answer is empty, so it gives the caller no records to put into the cache. Results that
    // return changed records, such as RevealMatchResultsResult, are separate messages.
    RECORD(ResolveCompetitionMatchesResult)
};

struct RevealMatchResultsData {
    CompetitionsDatabase::Competition competition = CompetitionsDatabase::Competition::Cup;
    // The index and both rounds start at 0, so a value that was never set can't be told from a
    // real 0.
    int32_t friendCompetitionIndex = 0;
    int32_t knockoutRound = 0;
    int32_t groupStageRound = 0;
    RECORD(RevealMatchResultsData, competition, friendCompetitionIndex, knockoutRound, groupStageRound)
};

struct RequestRevealMatchResults : RequestBase {
    // A list, so one call can reveal the results of several competitions or rounds.
    std::vector<RevealMatchResultsData> data;
    DERIVED_RECORD(RequestRevealMatchResults, RequestBase, data)
};

struct RevealMatchResultsResult {
    std::shared_ptr<LeagueUserData> leagueUserData;
    std::shared_ptr<SuperLeagueCupUserData> superLeagueCupUserData;
    std::shared_ptr<FriendsUserData> friendsUserData;
    std::shared_ptr<::VIPLeagueUserData> VIPLeagueUserData;
    RECORD(RevealMatchResultsResult, leagueUserData, superLeagueCupUserData, friendsUserData,
           VIPLeagueUserData)
};

// The two structs need each other: the request holds a list of MatchRewardsData, and
// MatchRewardsData holds the request's nested Data by value. Data can only be named once the
// request is complete, so the request comes first and its list is declared with the element type
// still incomplete. A vector member allows that as long as the type is complete before the list is
// used.
struct MatchRewardsData;

struct RequestMatchRewards : RequestBase {
    // A fixture. The history and the round are in it twice, as functions read them under different names.
    struct Data {
        Data() = default;
        // For a match of "A" at home against "B" in round 3, x and hPID become "A", y and aPID
        // become "B", and r and round become 3. Both history fields are set from the one history
        // of the match. Code that changes a field afterwards has to change its twin too, or
        // functions would see different values depending on the name they read.
        explicit Data(const MatchData& inMatch);

        std::string x; // the home team
        std::string hPID;
        std::string y; // the away team
        std::string aPID;
        std::shared_ptr<MatchHistory> h;
        std::shared_ptr<MatchHistory> history;
        int32_t r = 0;
        int32_t round = 0;
        RECORD(Data, x, hPID, y, aPID, h, history, r, round)
    };

    std::vector<MatchRewardsData> rewardsData;
    DERIVED_RECORD(RequestMatchRewards, RequestBase, rewardsData)
};

struct MatchRewardsData {
    CompetitionsDatabase::Competition competition = CompetitionsDatabase::Competition::Cup;
    // Held by value, so every entry has a fixture, if only an empty one with no names, no history
    // and round 0.
    RequestMatchRewards::Data matchData;
    std::map<std::string, std::string> playfabIds; // ids of the clubs, by the fixture's short names
    int32_t knockoutRound = 0;
    int32_t groupStageRound = 0;
    RECORD(MatchRewardsData, competition, matchData, playfabIds, knockoutRound, groupStageRound)
};

struct RequestMatchRewardsResult {
    // Compared with OnMatchEndResult, this brings the VIP league but neither the squad nor a
    // finance result, so those two have nothing to update here.
    std::shared_ptr<LeagueUserData> leagueUserData;
    std::shared_ptr<SuperLeagueCupUserData> superLeagueCupUserData;
    std::shared_ptr<PlayerUserData> playerUserData;
    std::shared_ptr<CareerXPUserData> careerXPUserData;
    std::shared_ptr<FreeRewardUserData> freeRewardUserData;
    std::shared_ptr<SponsorUserData> sponsorUserData;
    std::shared_ptr<::VIPLeagueUserData> VIPLeagueUserData;
    int32_t fansVariation = 0;
    RECORD(RequestMatchRewardsResult, leagueUserData, superLeagueCupUserData, playerUserData,
           careerXPUserData, freeRewardUserData, sponsorUserData, VIPLeagueUserData, fansVariation)
};

struct RequestScoutOpponentTeam : RequestBase {
    // False unless the caller sets it, so an untouched request doesn't claim that an ad was
    // watched.
    bool watchAd = false;
    CompetitionsDatabase::Competition competition = CompetitionsDatabase::Competition::Cup;
    std::string teamID;
    int32_t round = 0;
    std::string tournamentID; // for tournaments among friends
    DERIVED_RECORD(RequestScoutOpponentTeam, RequestBase, watchAd, competition, teamID, round, tournamentID)
};

struct ScoutOpponentTeamResult {
    // The function serves several competitions, so the result has room for the record of each.
    // Update the cache only from the pointers that are set.
    std::shared_ptr<LeagueUserData> leagueUserData;
    std::shared_ptr<SuperLeagueCupUserData> superLeagueCupUserData;
    std::shared_ptr<::VIPLeagueUserData> VIPLeagueUserData;
    std::shared_ptr<FriendsUserData> friendsUserData;
    std::shared_ptr<FinanceModifyResult> financeResult;
    RECORD(ScoutOpponentTeamResult, leagueUserData, superLeagueCupUserData, VIPLeagueUserData,
           friendsUserData, financeResult)
};

struct RequestEnterCompetition : RequestBase {
    CompetitionsDatabase::Competition competition = CompetitionsDatabase::Competition::Cup;
    DERIVED_RECORD(RequestEnterCompetition, RequestBase, competition)
};

struct EnterCompetitionResult {
    // This class is only forward-declared above, so a caller needs its definition to read the
    // states.
    std::shared_ptr<NextCompetitionStates> nextCompetitionStates;
    std::shared_ptr<FinanceModifyResult> financeResult;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    std::shared_ptr<SuperLeagueCupUserData> superLeagueCupUserData;
    std::shared_ptr<::VIPLeagueUserData> VIPLeagueUserData;
    RECORD(EnterCompetitionResult, nextCompetitionStates, financeResult, footballerPackUserData,
           superLeagueCupUserData, VIPLeagueUserData)
};

struct RequestClaimCompetitionEntryRewards : RequestBase {
    CompetitionsDatabase::Competition competition = CompetitionsDatabase::Competition::Cup;
    DERIVED_RECORD(RequestClaimCompetitionEntryRewards, RequestBase, competition)
};

struct ClaimCompetitionEntryRewardsResult {
    // The entry reward comes back as the result of opening a pack, not as separate user data
    // records, so it is handled like any other opened pack.
    std::shared_ptr<OpenFootballerPackResult> openFootballerPackResult;
    RECORD(ClaimCompetitionEntryRewardsResult, openFootballerPackResult)
};

struct RequestClaimCompetitionRewards : RequestBase {
    CompetitionsDatabase::Competition competition = CompetitionsDatabase::Competition::Cup;
    DERIVED_RECORD(RequestClaimCompetitionRewards, RequestBase, competition)
};

struct ClaimCompetitionRewardsResult {
    // A reward can touch many parts of the career, hence the range of records. Store all that
    // arrived before showing the reward, so that the screens read the same state as the backend.
    std::shared_ptr<LeagueUserData> leagueUserData;
    std::shared_ptr<FinanceModifyResult> financeResult;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    std::shared_ptr<PlayerUserData> playerUserData;
    std::shared_ptr<SuperLeagueCupUserData> superLeagueCupUserData;
    std::shared_ptr<CareerXPUserData> careerXPUserData;
    std::shared_ptr<::VIPLeagueUserData> VIPLeagueUserData;
    RECORD(ClaimCompetitionRewardsResult, leagueUserData, financeResult, footballerPackUserData,
           playerUserData, superLeagueCupUserData, careerXPUserData, VIPLeagueUserData)
};

struct CollectReputationLeaderboardRewardResult {
    std::shared_ptr<LeaderboardRewardsUserData> leaderboardRewardsUserData;
    std::shared_ptr<FinanceModifyResult> financeResult;
    RECORD(CollectReputationLeaderboardRewardResult, leaderboardRewardsUserData, financeResult)
};

// For GoToLastMatchOfTheSeason.
struct RequestGoToLastMatchOfSeason : RequestBase {
    bool goToPlayoffs = false;
    // With both flags false, no outcome is forced. Set at most one of them, as they ask for
    // opposite results.
    bool forcePlayerWins = false;
    bool forcePlayerLosses = false;
    int32_t simulateXSeasons = 0;
    DERIVED_RECORD(RequestGoToLastMatchOfSeason, RequestBase, goToPlayoffs, forcePlayerWins,
                   forcePlayerLosses, simulateXSeasons)
};

// For GoToLastMatchOfTheSeason.
struct GoToLastMatchOfSeasonResult {
    // DebugSetHighestLeagueReachedResult is an alias of this struct, so a field added or removed
    // here changes that answer too.
    std::shared_ptr<LeagueUserData> leagueUserData;
    RECORD(GoToLastMatchOfSeasonResult, leagueUserData)
};

// For Debug_GenerateSuperLeagueCupMatchResult.
struct DebugRequestGenerateSuperLeagueCupMatch : RequestBase {
    bool biased = false;
    bool win = false;
    DERIVED_RECORD(DebugRequestGenerateSuperLeagueCupMatch, RequestBase, biased, win)
};

// The backend knows these too. This version of the game doesn't send or read them.

struct RequestOnMatchEndSquadUpdate : RequestBase {
    std::shared_ptr<LeaguesDatabase::LeagueDatabaseEntry> leagueDataEntry;
    DERIVED_RECORD(RequestOnMatchEndSquadUpdate, RequestBase, leagueDataEntry)
};

struct OnMatchEndSquadUpdateResult {
    std::shared_ptr<SquadUserData> squadUserData;
    // Starts as false, so an unfilled result doesn't pass for a successful update.
    bool success = false;
    RECORD(OnMatchEndSquadUpdateResult, squadUserData, success)
};

struct OnMultiplayerMatchEndResult {
    // The shared data is JSON kept as text inside the record, so it takes a parsing step of its
    // own after the result has been read.
    std::string sharedDataJson;
    RECORD(OnMultiplayerMatchEndResult, sharedDataJson)
};

struct RequestGetBots : RequestBase {
    int16_t gameModeType = 0;
    DERIVED_RECORD(RequestGetBots, RequestBase, gameModeType)
};

struct PlayerVariable {
    std::string vName;
    std::string vValue;
    // The value is text whatever its type, and a variable is marked "vString" unless the creator
    // sets something else.
    std::string vType = "vString";
    RECORD(PlayerVariable, vName, vValue, vType)
};

struct BotData {
    std::string playfabID;
    std::vector<PlayerVariable> playerVariables;
    RECORD(BotData, playfabID, playerVariables)
};

struct GetBotsResult {
    std::vector<BotData> bots;
    RECORD(GetBotsResult, bots)
};

struct RequestUpdateLeaderboardStatistic : RequestBase {
    std::string playfabID;
    std::string key;
    int32_t value = 0;
    DERIVED_RECORD(RequestUpdateLeaderboardStatistic, RequestBase, playfabID, key, value)
};

struct CollectReputationLeaderboardRewardRequest : RequestBase {
    // The monthly reputation leaderboard is the default, so collecting from another one means
    // setting this.
    LeaderboardRewardType leaderboardToCollect = LeaderboardRewardType::ReputationMonthly;
    DERIVED_RECORD(CollectReputationLeaderboardRewardRequest, RequestBase, leaderboardToCollect)
};

struct RequestDebugSetHighestLeagueReached : RequestBase {
    int32_t targetLeagueID = 0;
    DERIVED_RECORD(RequestDebugSetHighestLeagueReached, RequestBase, targetLeagueID)
};

using DebugSetHighestLeagueReachedResult = GoToLastMatchOfSeasonResult;

// A footballer's goals in a competition.
struct StatisticsData {
    // Points to an entry owned elsewhere, which has to outlive this struct. It is null until set,
    // so test it before use. A raw pointer is possible because the struct isn't a record and has
    // no RECORD line.
    const FootballerDatabaseEntry* entry = nullptr;
    int32_t goalCount = 0;
};

}
