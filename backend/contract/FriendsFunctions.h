/*
 * Describes the life of a private tournament: setting it up, inviting, accepting or rejecting,
 * kicking, starting, leaving, cancelling and settling matches. Later requests name the tournament
 * by tournamentID or hand back the invite notification itself. Results return the caller's
 * FriendsUserData, and those for setup, invite, accept, kick and start add the shared league data
 * and an entry index. The last part holds records kept for the backend, some of them mere aliases
 * of others.
 */
#pragma once
// Private tournaments among friends.

#include "backend/PushNotifications.h"
#include "backend/RequestBase.h"
#include "backend/SaveData.h"

// Only held by std::shared_ptr below, so the name is enough here and the match header isn't
// needed.
struct MatchHistoryEntry;

namespace PlayFabInterfaces {

// For GetFriendsUserData.
struct RequestFriendsUserData : RequestBase {
    DERIVED_RECORD(RequestFriendsUserData, RequestBase)
};

// For GetFriendsUserData.
struct FriendsUserDataResult {
    std::shared_ptr<FriendsUserData> friendsUserData;
    RECORD(FriendsUserDataResult, friendsUserData)
};

// Asks for the names of the caller's friends on Facebook, by the addresses of their pictures.
struct RequestFBNames : RequestBase {
    // The position in this list is the only link to the reply, so keep the list or its order until
    // the reply is read.
    std::vector<std::string> photoURL;
    DERIVED_RECORD(RequestFBNames, RequestBase, photoURL)
};

// For RequestFBNames.
struct FBNamesResult : RequestBase {
    // With three pictures sent and no name for the second, names has three entries and names[1] is
    // empty. Dropping empty ones before matching would shift the later names to the wrong friends.
    std::vector<std::string> names; // in the same order; empty where there is none
    DERIVED_RECORD(FBNamesResult, RequestBase, names)
};

// For SetupFriendsLeague.
struct RequestSetupNewFriendsLeague : RequestBase {
    // The request and its result use the same league type, so take the league from the reply
    // instead of keeping the one that was sent.
    std::shared_ptr<FriendsLeagueSharedData> data;
    DERIVED_RECORD(RequestSetupNewFriendsLeague, RequestBase, data)
};

// For SetupFriendsLeague.
struct SetupNewFriendsLeagueResult {
    std::shared_ptr<FriendsUserData> userData;
    std::shared_ptr<FriendsLeagueSharedData> sharedData;
    // Starts at 0, which is also a valid first index, so it can't show by itself whether the reply
    // set it.
    int32_t newEntryIndex = 0;
    RECORD(SetupNewFriendsLeagueResult, userData, sharedData, newEntryIndex)
};

// For InviteFriendToLeague.
struct SendFriendLeagueInviteRequest : RequestBase {
    // Inviting, accepting and rejecting all carry this notification type, so a change to it
    // affects the three requests together.
    std::shared_ptr<PushNotificationInterfaces::FriendLeagueInviteNotification> notification;
    DERIVED_RECORD(SendFriendLeagueInviteRequest, RequestBase, notification)
};

// For InviteFriendToLeague.
struct SendFriendLeagueInviteResult {
    // Among the results for setup, invite, accept, kick and start, only this one has room for an
    // error text.
    std::string error;
    std::shared_ptr<FriendsUserData> userData;
    std::shared_ptr<FriendsLeagueSharedData> sharedData;
    int32_t newEntryIndex = 0;
    RECORD(SendFriendLeagueInviteResult, error, userData, sharedData, newEntryIndex)
};

struct RequestAcceptFriendsLeagueInvite : RequestBase {
    // The notification goes back whole, not just an id, so the client has to keep it until the
    // player answers.
    std::shared_ptr<PushNotificationInterfaces::FriendLeagueInviteNotification> data;
    DERIVED_RECORD(RequestAcceptFriendsLeagueInvite, RequestBase, data)
};

struct AcceptFriendsLeagueInviteResult {
    std::shared_ptr<FriendsUserData> userData;
    std::shared_ptr<FriendsLeagueSharedData> sharedData;
    int32_t newEntryIndex = 0;
    RECORD(AcceptFriendsLeagueInviteResult, userData, sharedData, newEntryIndex)
};

struct RequestRejectFriendsLeagueInvite : RequestBase {
    std::shared_ptr<PushNotificationInterfaces::FriendLeagueInviteNotification> data;
    DERIVED_RECORD(RequestRejectFriendsLeagueInvite, RequestBase, data)
};

// For KickPlayerFromLeague.
struct RequestKickPlayer : RequestBase {
    std::string tournamentID;
    // The player to remove, as distinct from the caller; the tournament has to be named as well.
    std::string targetPlayfabID;
    DERIVED_RECORD(RequestKickPlayer, RequestBase, tournamentID, targetPlayfabID)
};

// For KickPlayerFromLeague.
struct KickPlayerResult {
    std::shared_ptr<FriendsUserData> userData;
    std::shared_ptr<FriendsLeagueSharedData> sharedData;
    int32_t newEntryIndex = 0;
    RECORD(KickPlayerResult, userData, sharedData, newEntryIndex)
};

// For StartFriendLeague.
struct RequestStartLeague : RequestBase {
    std::string tournamentID;
    // Zero unless set, so a league started with the default asks for no bots.
    int32_t botCount = 0;
    DERIVED_RECORD(RequestStartLeague, RequestBase, tournamentID, botCount)
};

// For StartFriendLeague.
struct StartLeagueResult {
    std::shared_ptr<FriendsUserData> userData;
    std::shared_ptr<FriendsLeagueSharedData> sharedData;
    int32_t newEntryIndex = 0;
    RECORD(StartLeagueResult, userData, sharedData, newEntryIndex)
};

// For LeaveFriendLeague.
struct RequestLeaveLeague : RequestBase {
    std::string tournamentID;
    DERIVED_RECORD(RequestLeaveLeague, RequestBase, tournamentID)
};

// For LeaveFriendLeague.
struct LeaveLeagueResult {
    std::shared_ptr<FriendsUserData> userData;
    RECORD(LeaveLeagueResult, userData)
};

// For CancelFriendLeague.
struct RequestCancelLeague : RequestBase {
    std::string tournamentID;
    DERIVED_RECORD(RequestCancelLeague, RequestBase, tournamentID)
};

// For CancelFriendLeague.
struct CancelLeagueResult {
    std::shared_ptr<FriendsUserData> userData;
    RECORD(CancelLeagueResult, userData)
};

// Names no tournament, so the request can't limit itself to one league.
struct RequestResolveFriendMatches : RequestBase {
    DERIVED_RECORD(RequestResolveFriendMatches, RequestBase)
};

// For ResolveFriendMatches.
struct ResolveFriendMatchesResults : RequestBase {
    std::shared_ptr<FriendsUserData> userData;
    DERIVED_RECORD(ResolveFriendMatchesResults, RequestBase, userData)
};

// The backend knows these too. This version of the game doesn't send or read them.

struct ChallengeFriendToMatchRequest : RequestBase {
    std::shared_ptr<PushNotificationInterfaces::ChallengeFriendNotification> notification;
    DERIVED_RECORD(ChallengeFriendToMatchRequest, RequestBase, notification)
};

struct ChallengeFriendToMatchResult {
    std::string error;
    RECORD(ChallengeFriendToMatchResult, error)
};

// Covers both answers in one record, where RequestAcceptFriendsLeagueInvite and
// RequestRejectFriendsLeagueInvite use one each.
struct RequestFriendLeagueInviteResolution : RequestBase {
    std::shared_ptr<PushNotificationInterfaces::FriendLeagueInviteNotification> invitation;
    // False until set, so an answer left at its default is a refusal.
    bool accepted = false;
    DERIVED_RECORD(RequestFriendLeagueInviteResolution, RequestBase, invitation, accepted)
};

struct FriendLeagueInviteResolutionResult {
    std::shared_ptr<FriendsUserData> userData;
    std::string error;
    RECORD(FriendLeagueInviteResolutionResult, userData, error)
};

using RequestFriendsLeagueData = RequestBase;

// An empty struct with no RECORD line, so it is a distinct type but not a record like the others.
// The using lines around it make no new types: overloads can't tell RequestFriendsLeagueData from
// RequestBase.
struct FriendsLeagueDataResult {};

using RequestFriendsLeagueUpdate = RequestBase;
using FriendsLeagueUpdateResult = LeaveLeagueResult;

struct RequestOnFriendMatchEnd : RequestBase {
    std::string tournamentID;
    std::shared_ptr<MatchHistoryEntry> matchHistoryEntry;
    DERIVED_RECORD(RequestOnFriendMatchEnd, RequestBase, tournamentID, matchHistoryEntry)
};

using OnFriendMatchEndResult = FriendsUserDataResult;

}
