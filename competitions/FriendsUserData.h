#pragma once
// Private tournaments among friends.

#include "competitions/CompetitionData.h"
#include "competitions/LeaguesDatabase.h"

#include <functional>

namespace PlayFabInterfaces {
struct FriendsDesignData;
}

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

    void OnParse(const std::string& inPlayerID) override;
    bool IsSetup(std::string_view inClub) const override;
    bool IsFinished() const override;
    bool IsFinished(std::string_view inClub) const override;
    CompetitionsDatabase::Classification GetClassification(std::string_view inClub) const override;

    int32_t GetPlayerCount() const { return GetPlayerCount(LeagueInvite::State::Accepted); }
    int32_t GetPlayerCount(LeagueInvite::State inState) const;
    const LeagueInvite* GetPlayerInvite(std::string_view inPlayfabID) const; // null if he never got one
    // Whether so many clubs, bots among them, make a field of this format.
    bool CanStart(int32_t inClubs, const PlayFabInterfaces::FriendsDesignData& inDesign) const;
};

// A tournament as one of its members has it. The backend's record has no more than the group, where the rest
// is fetched from. Of a league, too, revealedKnockoutRound says what its user has seen.
struct FriendsLeagueData : CompetitionDataBase, std::enable_shared_from_this<FriendsLeagueData> {
    DERIVED_RECORD(FriendsLeagueData, CompetitionDataBase)

    std::shared_ptr<FriendsLeagueSharedData> sharedData; // not stored: null until it has come
    bool isReady = false;                                // not stored: what was asked for last has come

    // Fetches it again. What there is stays if nothing comes.
    void UpdateSharedData(std::function<void()> inOnComplete);
    void OnResult(std::shared_ptr<FriendsLeagueSharedData> inData);
    // Opens the tournament's league or cup, where the user can go on to his match if that is wished.
    void GoToScreen(bool inPrepareForMatchFlow, bool inAddToBackStack = true);

    bool IsHost() const { return IsHost(playerID); }
    bool IsHost(std::string_view inPlayfabID) const;
    int32_t GetPlayerCount(LeagueInvite::State inState) const;
    int32_t GetPlayerPosition() const; // in the league's table, from 0. -1 in a cup

    Competition GetCompetition() const override { return Competition::FriendsCompetition; }
    bool IsSetup() const override;
    bool IsFinishedForPlayer() const override;
    bool IsFinished() const override;
    bool RequireNewCup() const override { return IsFinished() && hasClaimedRewards; }
    TimeSpan GetTimeToNewStart() const override;
    TimeSpan GetTimeSpanToMatchStart(const MatchData* inMatch) const override;
    TimeSpan GetTimeSpanToMatchEnd(const MatchData* inMatch) const override;
    bool IsNextFixtureToday() const override;
    bool AnyMatchNeedsSim() const override;
    const MatchData* GetPreviousPlayerMatch() const override;
    const MatchData* GetNextPlayerMatchData(std::string_view inOpponent = {}) const override;
    std::vector<MatchData> GetAllMatchesForRound(const MatchData& inMatch) const override;
    int32_t GetCurrentRound() const override;
    int32_t GetNextRoundNumber() const override;
    int32_t GetMaxRoundNumber() const override;
    std::vector<MatchData> GetAllUnseenMatchResults() const override;
    UnseenResult GetUnseenMatchResults() const override;
    Classification GetClassification() const override;
    std::string GetChampion() const override;
    bool HasGroupStage() const override;
    bool IsPlayerInGroupStage() const override;
    const LeagueData* GetPlayerGroupStage() const override;

private:
    bool IsLeague() const { return sharedData && sharedData->type == TournamentType::League; }
    int32_t GetWindowsBefore(const MatchData& inMatch) const; // that pass before the first one of its stage
};

struct FriendsUserData : PlayfabData {
    std::vector<std::shared_ptr<FriendsLeagueData>> leagues; // by slot; none in an empty one
    DERIVED_RECORD(FriendsUserData, PlayfabData, leagues)
};
