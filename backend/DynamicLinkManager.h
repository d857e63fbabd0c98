#pragma once
// Links with which one user invites another: to be friends, to play, to update the game. Anybody can make up
// such a link, so what happens is left to the user who opens it.
//
//     AddFriendLink link;
//     link.PF_id = App::instance->playfabAccountManager->clientPlayfabID;
//     App::instance->dynamyLinkManager->CreateLink(LinkMessageType::AddFriend, link, [](const std::string&
//     text) { ... });

#include "competitions/FriendsUserData.h"
#include "net/MatchType.h"
#include "platform/base/Record.h"
#include "platform/base/RecordJson.h"
#include "platform/base/Ref.h"

#include <functional>
#include <string>
#include <vector>

namespace DynamicLinkInterfaces {

// The names are short because links are read aloud and typed.
struct BaseLink {
    BaseLink();
    std::string gV; // the sender's version
    RECORD(BaseLink, gV)
};

struct AddFriendLink : BaseLink {
    std::string PF_id; // the sender, as in all links
    DERIVED_RECORD(AddFriendLink, BaseLink, PF_id)
};
struct ReferPlayerLink : AddFriendLink {
    DERIVED_RECORD(ReferPlayerLink, AddFriendLink)
};
struct ChallengeFriendLink : BaseLink {
    std::string PF_id;
    DERIVED_RECORD(ChallengeFriendLink, BaseLink, PF_id)
};
struct MatchInviteLink : BaseLink {
    std::string PF_id;
    std::string L_ID; // the lobby's code
    MatchType M_T = MatchType::FriendlyMatch;
    std::string S_ID; // the competition's shared group
    DERIVED_RECORD(MatchInviteLink, BaseLink, PF_id, L_ID, M_T, S_ID)
};
struct InviteFriendToLeagueLink : BaseLink {
    std::string PF_id;
    std::string T_ID; // the tournament's shared group
    std::string nm;   // its name
    TournamentType t = TournamentType::League;
    CupFormat cF = CupFormat::Knockout;
    LeagueFormat lF = LeagueFormat::SingleMatch;
    DERIVED_RECORD(InviteFriendToLeagueLink, BaseLink, PF_id, T_ID, nm, t, cF, lF)
};
struct UpdateReminderLink : BaseLink {
    std::string PF_id;
    DERIVED_RECORD(UpdateReminderLink, BaseLink, PF_id)
};

}

class DynamicLinkManager : public Referable {
public:
    // Links contain the numbers, so the order has to stay.
    CLASS_ENUM(LinkMessageType, ReferPlayer, AddFriend, ChallengeFriend, FriendLeagueInvite,
               FriendLeagueMatchInvite, MatchInviteLink, UpdateReminder, EnterGame, Count)

    // Finds the link in a whole message that another user has sent. Empty if there is none.
    static std::string FindLink(std::string_view inText);

    // Makes one link at a time: until the last one is finished, further calls do nothing. If making it fails,
    // the user is told and `inCallback` isn't called.
    using RetrievedShortLink = std::function<void(const std::string& link)>;
    template <std::derived_from<DynamicLinkInterfaces::BaseLink> Link>
    void CreateLink(LinkMessageType inType, const Link& inMessage, RetrievedShortLink inCallback) {
        if (!mIsProcessing)
            Make(Format(inType, ToJsonText(inMessage, JsonForm::Plain)), std::move(inCallback));
    }

    // Can be called at any time, also before the game has started: the link waits for a career with a club.
    static void OnDynamicLink(std::string inLink) { sUnparsedDynamicLinks.push_back(std::move(inLink)); }
    static void OnTournamentAnswered(); // its link isn't needed any more
    void OnStart();
    void OnUpdate();

private:
    static std::string Format(LinkMessageType inType, const std::string& inContent);
    static void ParseDynamicLink(const std::string& inLink);
    void Make(const std::string& inLink, RetrievedShortLink inCallback);

    bool mIsReady = false;
    bool mIsProcessing = false;
    static inline std::vector<std::string> sUnparsedDynamicLinks;
};
