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

// Data that all members of a tournament share, stored in a shared group.
struct FriendsLeagueSharedData : MixedCompetitionData {
    std::vector<LeagueInvite> invites;
    std::shared_ptr<LeagueData> leagueData; // null for a cup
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
    const LeagueInvite* GetPlayerInvite(std::string_view inPlayfabID) const; // null if never invited
    // Whether the format can be played with this number of clubs, bots included.
    bool CanStart(int32_t inClubs, const PlayFabInterfaces::FriendsDesignData& inDesign) const;
};

// A member's part in a tournament. The backend's record only names the shared group, from which the rest is
// fetched. revealedKnockoutRound is also used for leagues.
struct FriendsLeagueData : CompetitionDataBase, std::enable_shared_from_this<FriendsLeagueData> {
    DERIVED_RECORD(FriendsLeagueData, CompetitionDataBase)

    std::shared_ptr<FriendsLeagueSharedData> sharedData; // not stored; null until it is fetched
    bool isReady = false;                                // not stored; the data asked for last have arrived

    // Fetches the shared data again. If that fails, the old ones stay.
    void UpdateSharedData(std::function<void()> inOnComplete);
    void OnResult(std::shared_ptr<FriendsLeagueSharedData> inData);
    // Opens the screen of the league or cup. With `inPrepareForMatchFlow`, the user can go on to the match.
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
    int32_t GetWindowsBefore(const MatchData& inMatch) const; // before the first one of the match's stage
};

struct FriendsUserData : PlayfabData {
    std::vector<std::shared_ptr<FriendsLeagueData>> leagues; // by slot; null for an empty one
    DERIVED_RECORD(FriendsUserData, PlayfabData, leagues)
};
