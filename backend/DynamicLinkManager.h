#pragma once
// Links that open the app. Of all kinds there is the one that leads to a match.

#include "net/MatchType.h"
#include "platform/base/Record.h"

#include <string>
#include <vector>

namespace DynamicLinkInterfaces {

// Short names: links are read aloud and typed.
struct MatchInviteLink {
    std::string gV; // the sender's version
    std::string PF_id;
    std::string L_ID; // the lobby's code
    MatchType M_T = MatchType::FriendlyMatch;
    std::string S_ID; // the competition's shared group
    RECORD(MatchInviteLink, gV, PF_id, L_ID, M_T, S_ID)
};

// A game that is too old to be played against. Its opening is all that it is for.
struct UpdateReminderLink {
    std::string PF_id;
    RECORD(UpdateReminderLink, PF_id)
};

}

class DynamicLinkManager {
public:
    // Numbers stand in links.
    CLASS_ENUM(LinkMessageType, ReferPlayer, AddFriend, ChallengeFriend, FriendLeagueInvite, FriendLeagueMatchInvite,
               MatchInviteLink, UpdateReminder, EnterGame, Count)

    static std::string CreateLink(const DynamicLinkInterfaces::MatchInviteLink& inMessage);
    static std::string CreateUpdateReminder(const std::string& inPlayfabID);
    // At any time, also before the game has started: it waits for the career.
    static void OnDynamicLink(std::string inLink) { sUnparsedDynamicLinks.push_back(std::move(inLink)); }
    void OnStart() {}
    void OnUpdate();

private:
    static void ParseDynamicLink(const std::string& inLink);

    static inline std::vector<std::string> sUnparsedDynamicLinks;
};
