#pragma once
// The messages that players and the backend send to a device.

#include "competitions/FriendsUserData.h"
#include "net/MatchType.h"
#include "platform/base/Record.h"

ENUM(PushType, Test, ChallengeFriendToMatch, FriendLeagueInvite, FriendLeagueRefresh, MatchInvite,
     RejectMatchInvite, AddFriendRequest, UpdateReminder, ZendeskTicketUpdate, Count)

namespace PushNotificationInterfaces {

// A number of an enumeration that comes from outside may stand for nothing. Throws then.
void CheckValues(RecordView inMessage);

struct PushNotificationBase {
    PushNotificationBase();

    std::string senderPlayfabID;
    std::string targetPlayfabID;
    std::string description;   // in the receiver's language
    int64_t sentTimeTicks = 0; // server time
    RECORD(PushNotificationBase, senderPlayfabID, targetPlayfabID, description, sentTimeTicks)
};

struct ChallengeFriendNotification : PushNotificationBase {
    DERIVED_RECORD(ChallengeFriendNotification, PushNotificationBase)
};

// Somebody has opened the link of a user who looks for friends.
struct FriendRequestNotification : PushNotificationBase {
    DERIVED_RECORD(FriendRequestNotification, PushNotificationBase)
};
struct NewFriendAddedNotification : PushNotificationBase {
    DERIVED_RECORD(NewFriendAddedNotification, PushNotificationBase)
};

// The game can't be played together with a newer one.
struct UpdateReminderPushNotification : PushNotificationBase {
    DERIVED_RECORD(UpdateReminderPushNotification, PushNotificationBase)
};
struct ZendeskTicketUpdatePushNotification : PushNotificationBase { // the support desk has answered
    DERIVED_RECORD(ZendeskTicketUpdatePushNotification, PushNotificationBase)
};

// Somebody waits in a lobby.
struct MatchInviteNotification : PushNotificationBase {
    std::string lobbyCode;
    std::string gameVersion;
    MatchType matchType = MatchType::FriendlyMatch;
    std::string sharedGroupID;
    DERIVED_RECORD(MatchInviteNotification, PushNotificationBase, lobbyCode, gameVersion, matchType,
                   sharedGroupID)

    bool IsInvalid() const; // nobody waits so long
};

struct RejectInviteNotification : PushNotificationBase {
    std::string lobbyCode;
    std::string sharedGroupID;
    DERIVED_RECORD(RejectInviteNotification, PushNotificationBase, lobbyCode, sharedGroupID)
};

struct FriendLeagueNotificationBase : PushNotificationBase {
    std::string tournamentID; // the tournament's shared group
    DERIVED_RECORD(FriendLeagueNotificationBase, PushNotificationBase, tournamentID)
};
struct FriendLeagueRefresh : FriendLeagueNotificationBase { // something in it has changed
    DERIVED_RECORD(FriendLeagueRefresh, FriendLeagueNotificationBase)
};
struct FriendLeagueInviteNotification : FriendLeagueNotificationBase {
    std::string name;
    TournamentType type = TournamentType::League;
    CupFormat cupFormat = CupFormat::Knockout;
    LeagueFormat leagueFormat = LeagueFormat::SingleMatch;
    DERIVED_RECORD(FriendLeagueInviteNotification, FriendLeagueNotificationBase, name, type, cupFormat,
                   leagueFormat)
};

}
