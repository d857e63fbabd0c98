#pragma once
// The messages that users and the backend send to a device.

#include "competitions/FriendsUserData.h"
#include "net/MatchType.h"
#include "platform/base/Record.h"

ENUM(PushType, Test, ChallengeFriendToMatch, FriendLeagueInvite, FriendLeagueRefresh, MatchInvite,
     RejectMatchInvite, AddFriendRequest, UpdateReminder, ZendeskTicketUpdate, Count)

namespace PushNotificationInterfaces {

// Throws if an enumeration in the message has an unknown value, since messages come from outside.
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

// Somebody has opened the link with which a user looks for friends.
struct FriendRequestNotification : PushNotificationBase {
    DERIVED_RECORD(FriendRequestNotification, PushNotificationBase)
};
struct NewFriendAddedNotification : PushNotificationBase {
    DERIVED_RECORD(NewFriendAddedNotification, PushNotificationBase)
};

// The receiver's game is too old to play with the sender's.
struct UpdateReminderPushNotification : PushNotificationBase {
    DERIVED_RECORD(UpdateReminderPushNotification, PushNotificationBase)
};
struct ZendeskTicketUpdatePushNotification : PushNotificationBase { // the support desk has answered
    DERIVED_RECORD(ZendeskTicketUpdatePushNotification, PushNotificationBase)
};

// The sender is waiting in a lobby.
struct MatchInviteNotification : PushNotificationBase {
    std::string lobbyCode;
    std::string gameVersion;
    MatchType matchType = MatchType::FriendlyMatch;
    std::string sharedGroupID;
    DERIVED_RECORD(MatchInviteNotification, PushNotificationBase, lobbyCode, gameVersion, matchType,
                   sharedGroupID)

    bool IsInvalid() const; // too old: nobody waits that long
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
