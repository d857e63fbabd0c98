/*
 * Declares records for backend calls on account migration, social names, bots, friends' leagues,
 * debugging and older reward claims. They follow the same pattern as the records in use: requests
 * extend RequestBase, results stand alone, and a macro repeats the field names. Most nested data
 * is held by shared pointer, while bots and their variables are stored by value in vectors. Since
 * the game doesn't use them, the compiler is what notices when a type they refer to changes.
 */
#pragma once
// What the backend also knows, and this version of the game neither sends nor reads.

#include "backend/PushNotifications.h"
#include "backend/RequestBase.h"
#include "backend/SaveData.h"
#include "competitions/LeaderboardRewardsUserData.h"
#include "match/session/MatchHistoryEntry.h"

// Stands in the global namespace, where the real type lives; only pointers to it are used below.
struct FootballerUserData;
// Enough for the pointer in RequestSetSponsor, which never looks inside the entry.
struct SponsorDatabaseEntry;

namespace PlayFabInterfaces {

// Both accounts are plain strings, so the compiler won't notice if source and target change
// places. Assign them by name.
struct RequestForceMigration : RequestBase {
    std::string sourceAccountID;
    std::string targetAccountID;
    DERIVED_RECORD(RequestForceMigration, RequestBase, sourceAccountID, targetAccountID)
};

struct RequestRetrieveMigrationStatus : RequestBase {
    std::string targetAccountID;
    DERIVED_RECORD(RequestRetrieveMigrationStatus, RequestBase, targetAccountID)
};

// Repeats both account IDs beside the flag, so the answer can be matched to a migration without
// the request at hand.
struct RetrieveMigrationStatusResult {
    bool migrationCompleted = false;
    std::string sourceAccountID;
    std::string targetAccountID;
    RECORD(RetrieveMigrationStatusResult, migrationCompleted, sourceAccountID, targetAccountID)
};

// Holds the player's ID with the address, so answers for several players can be told apart.
struct FullAvatarURLResult {
    std::string playfabID;
    std::string avatarURL;
    RECORD(FullAvatarURLResult, playfabID, avatarURL)
};

// Confirms whose name was updated but doesn't repeat the new name.
struct UserNameUpdateResult {
    std::string playfabID;
    RECORD(UserNameUpdateResult, playfabID)
};

struct RequestFBNames : RequestBase {
    // A list in spite of the singular name.
    std::vector<std::string> photoURL;
    DERIVED_RECORD(RequestFBNames, RequestBase, photoURL)
};

// Derives from RequestBase, unlike the other results here, so it also has the base's fields and
// uses DERIVED_RECORD.
struct FBNamesResult : RequestBase {
    std::vector<std::string> names;
    DERIVED_RECORD(FBNamesResult, RequestBase, names)
};

struct RequestFacebookSignInBonus : RequestBase {
    DERIVED_RECORD(RequestFacebookSignInBonus, RequestBase)
};

struct RequestSendAnalyticsSessionEnd : RequestBase {
    // Measured in seconds as a float, so fractions survive; convert before filling it from a clock
    // in milliseconds.
    float sessionLengthInSeconds = 0;
    DERIVED_RECORD(RequestSendAnalyticsSessionEnd, RequestBase, sessionLengthInSeconds)
};

struct SetGameStateUserDataResult {
    std::shared_ptr<GameStateUserData> gameStateUserData;
    RECORD(SetGameStateUserDataResult, gameStateUserData)
};

struct RequestSetInitialSquad : RequestBase {
    // Each entry is a pointer of its own and may be null, so check entries as well as the size of
    // the list.
    std::vector<std::shared_ptr<FootballerUserData>> footballers;
    DERIVED_RECORD(RequestSetInitialSquad, RequestBase, footballers)
};

struct SetInitialSquadResult {
    std::shared_ptr<SquadUserData> squadUserData;
    RECORD(SetInitialSquadResult, squadUserData)
};

// Has the same single field as SetInitialSquadResult but is a separate type, so one can't be
// passed for the other.
struct UpdateIDsResult {
    std::shared_ptr<SquadUserData> squadUserData;
    RECORD(UpdateIDsResult, squadUserData)
};

struct RequestOnMatchEndSquadUpdate : RequestBase {
    // Sends a whole league entry, not just its ID.
    std::shared_ptr<LeaguesDatabase::LeagueDatabaseEntry> leagueDataEntry;
    DERIVED_RECORD(RequestOnMatchEndSquadUpdate, RequestBase, leagueDataEntry)
};

struct OnMatchEndSquadUpdateResult {
    std::shared_ptr<SquadUserData> squadUserData;
    // False until set. Check it as well as the pointer, since a squad can be present without the
    // flag saying that the update worked.
    bool success = false;
    RECORD(OnMatchEndSquadUpdateResult, squadUserData, success)
};

struct RequestUpdateTeamUserData : RequestBase {
    // The complete team record, shared with whoever filled in the request: a later change through
    // another pointer shows up here too.
    std::shared_ptr<TeamUserData> userData;
    DERIVED_RECORD(RequestUpdateTeamUserData, RequestBase, userData)
};

// A type of its own even without fields, so it can have its own RECORD_TYPE entry.
struct RequestUnlockAllCustomisationItems : RequestBase {
    DERIVED_RECORD(RequestUnlockAllCustomisationItems, RequestBase)
};

struct RequestSetSponsor : RequestBase {
    // The place the sponsor goes to. 0 is both the default and a possible first slot, so an unset
    // slot can't be detected.
    int32_t slot = 0;
    std::shared_ptr<SponsorDatabaseEntry> newShirtSponsor;
    DERIVED_RECORD(RequestSetSponsor, RequestBase, slot, newShirtSponsor)
};

struct SetSponsorResult {
    std::shared_ptr<SponsorUserData> sponsorUserData;
    std::shared_ptr<FinanceModifyResult> financeResult;
    RECORD(SetSponsorResult, sponsorUserData, financeResult)
};

struct RequestGetBots : RequestBase {
    // A bare 16-bit number, not an enum, so nothing here checks that it names a real mode.
    int16_t gameModeType = 0;
    DERIVED_RECORD(RequestGetBots, RequestBase, gameModeType)
};

// A named value in text form. vValue is a string whatever vType says, so a reader has to convert
// it: a count of 12 would be held as "12".
struct PlayerVariable {
    std::string vName;
    std::string vValue;
    // Starts as the string type, so text variables need only a name and a value.
    std::string vType = "vString";
    RECORD(PlayerVariable, vName, vValue, vType)
};

struct BotData {
    std::string playfabID;
    // A list, not a map: names aren't forced to be unique, and finding one means searching through
    // it.
    std::vector<PlayerVariable> playerVariables;
    RECORD(BotData, playfabID, playerVariables)
};

struct GetBotsResult {
    // Held by value, so copying the result copies every bot with its variables.
    std::vector<BotData> bots;
    RECORD(GetBotsResult, bots)
};

// Names the player and the statistic by string and gives one value. Nothing tells whether the
// value replaces the old one or is added to it.
struct RequestUpdateLeaderboardStatistic : RequestBase {
    std::string playfabID;
    std::string key;
    int32_t value = 0;
    DERIVED_RECORD(RequestUpdateLeaderboardStatistic, RequestBase, playfabID, key, value)
};

struct CollectReputationLeaderboardRewardRequest : RequestBase {
    // Defaults to the monthly reputation board, so a claim for any other board has to set this.
    LeaderboardRewardType leaderboardToCollect = LeaderboardRewardType::ReputationMonthly;
    DERIVED_RECORD(CollectReputationLeaderboardRewardRequest, RequestBase, leaderboardToCollect)
};

struct RequestDebugSetHighestLeagueReached : RequestBase {
    // Picks the league by ID and starts as 0, so set it before sending.
    int32_t targetLeagueID = 0;
    DERIVED_RECORD(RequestDebugSetHighestLeagueReached, RequestBase, targetLeagueID)
};

struct DebugSetHighestLeagueReachedResult {
    std::shared_ptr<LeagueUserData> leagueUserData;
    RECORD(DebugSetHighestLeagueReachedResult, leagueUserData)
};

struct OnMultiplayerMatchEndResult {
    // JSON kept as text: it has to be parsed separately, and a malformed string isn't noticed at
    // this level.
    std::string sharedDataJson;
    RECORD(OnMultiplayerMatchEndResult, sharedDataJson)
};

struct ChallengeFriendToMatchRequest : RequestBase {
    // Wraps the push notification itself, so the request carries the same record as the message to
    // the friend.
    std::shared_ptr<PushNotificationInterfaces::ChallengeFriendNotification> notification;
    DERIVED_RECORD(ChallengeFriendToMatchRequest, RequestBase, notification)
};

struct ChallengeFriendToMatchResult {
    // The single field is an error text, so there is no separate success flag to read.
    std::string error;
    RECORD(ChallengeFriendToMatchResult, error)
};

struct RequestFriendLeagueInviteResolution : RequestBase {
    std::shared_ptr<PushNotificationInterfaces::FriendLeagueInviteNotification> invitation;
    // Starts as false, so an answer that nobody filled in counts as a refusal.
    bool accepted = false;
    DERIVED_RECORD(RequestFriendLeagueInviteResolution, RequestBase, invitation, accepted)
};

struct FriendLeagueInviteResolutionResult {
    // May be null when there is an error to report, so look at the error text first.
    std::shared_ptr<FriendsUserData> userData;
    std::string error;
    RECORD(FriendLeagueInviteResolutionResult, userData, error)
};

struct RequestFriendsLeagueData : RequestBase {
    DERIVED_RECORD(RequestFriendsLeagueData, RequestBase)
};

// Passes no fields to RECORD, so the macro has to go on accepting an empty list.
struct FriendsLeagueDataResult {
    RECORD(FriendsLeagueDataResult)
};

struct RequestFriendsLeagueUpdate : RequestBase {
    DERIVED_RECORD(RequestFriendsLeagueUpdate, RequestBase)
};

// The friends' data comes back here and not in FriendsLeagueDataResult, which is empty.
struct FriendsLeagueUpdateResult {
    std::shared_ptr<FriendsUserData> userData;
    RECORD(FriendsLeagueUpdateResult, userData)
};

// Ties one match to its tournament by ID and sends the history entry by pointer, so set both
// before sending.
struct RequestOnFriendMatchEnd : RequestBase {
    std::string tournamentID;
    std::shared_ptr<MatchHistoryEntry> matchHistoryEntry;
    DERIVED_RECORD(RequestOnFriendMatchEnd, RequestBase, tournamentID, matchHistoryEntry)
};

struct OnFriendMatchEndResult {
    std::shared_ptr<FriendsUserData> friendsUserData;
    RECORD(OnFriendMatchEndResult, friendsUserData)
};

struct RushStadiumSectionJobResult {
    std::shared_ptr<FinanceModifyResult> financeModifyResult;
    std::shared_ptr<StadiumUserData> stadiumUserData;
    RECORD(RushStadiumSectionJobResult, financeModifyResult, stadiumUserData)
};

// Doesn't say which match is meant; no field here identifies it.
struct RequestClaimMatchReward : RequestBase {
    DERIVED_RECORD(RequestClaimMatchReward, RequestBase)
};

// The reward state comes with the finances, so a claim can update both at once.
struct ClaimMatchRewardResult {
    std::shared_ptr<FinanceModifyResult> financeResult;
    std::shared_ptr<FreeRewardUserData> rewardUserData;
    RECORD(ClaimMatchRewardResult, financeResult, rewardUserData)
};

// Has the same reward fields as ClaimDailyObjectiveRewardResult plus the player's data. A new kind
// of reward would need a field in both.
struct RefreshDailyObjectiveResult {
    std::shared_ptr<PlayerUserData> playerUserData;
    std::shared_ptr<FreeRewardUserData> freeRewardUserData;
    std::shared_ptr<FinanceModifyResult> financesResult;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    std::shared_ptr<TeamCustomisationUserData> teamCustomisationUserData;
    std::shared_ptr<LegendsUserData> legendsUserData;
    RECORD(RefreshDailyObjectiveResult, playerUserData, freeRewardUserData, financesResult,
           footballerPackUserData, teamCustomisationUserData, legendsUserData)
};

// An objective may pay out in money, packs, customisation items or legends, so treat each pointer
// as optional.
struct ClaimDailyObjectiveRewardResult {
    std::shared_ptr<FinanceModifyResult> financesResult;
    std::shared_ptr<FreeRewardUserData> freeRewardUserData;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    std::shared_ptr<TeamCustomisationUserData> teamCustomisationUserData;
    std::shared_ptr<LegendsUserData> legendsUserData;
    RECORD(ClaimDailyObjectiveRewardResult, financesResult, freeRewardUserData, footballerPackUserData,
           teamCustomisationUserData, legendsUserData)
};

// Carries no amount, so a caller can't choose how much is added.
struct RequestAddCareerXPDebug : RequestBase {
    DERIVED_RECORD(RequestAddCareerXPDebug, RequestBase)
};

}
