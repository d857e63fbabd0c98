#pragma once
// Private tournaments among friends.

#include "competitions/CompetitionData.h"
#include "competitions/LeaguesDatabase.h"

ENUM(TournamentType, League, Cup)
ENUM(CupFormat, Knockout, GroupStage)
ENUM(TournamentState, None, InvitingPlayers, Active, Finished, Canceled)
ENUM(Invitation, HostOnly, AllUsers) // who may invite

struct LeagueInvite {
    CLASS_ENUM(State, None, Invited, Rejected, Accepted, Removed)

    std::string playfabID;
    State state = State::None;
    bool isHost = false;
    bool isBot = false;
    RECORD(LeagueInvite, playfabID, state, isHost, isBot)
};

// What all members of a tournament share, in a shared group.
struct FriendsLeagueSharedData : MixedCompetitionData {
    std::vector<LeagueInvite> invites;
    std::shared_ptr<LeagueData> leagueData; // none for a cup
    std::string name;
    TournamentType type = TournamentType::League;
    LeagueFormat leagueFormat = LeagueFormat::SingleMatch;
    CupFormat cupFormat = CupFormat::Knockout;
    TournamentState state = TournamentState::None;
    Invitation invitation = Invitation::HostOnly;
    DERIVED_RECORD(FriendsLeagueSharedData, MixedCompetitionData, invites, leagueData, name, type,
                   leagueFormat, cupFormat, state, invitation)
};

struct FriendsLeagueData : CompetitionDataBase {
    DERIVED_RECORD(FriendsLeagueData, CompetitionDataBase)
};

struct FriendsUserData : PlayfabData {
    std::vector<std::shared_ptr<FriendsLeagueData>> leagues; // by slot; none in an empty one
    DERIVED_RECORD(FriendsUserData, PlayfabData, leagues)
};
