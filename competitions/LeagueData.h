#pragma once
// A competition in which everybody plays everybody: the season of a league, or a group of a cup. Clubs are
// named as in the fixtures: by account id once OnParse has run, by short key as the backend stores them.
//
//     const MatchData* next = league.GetNextPlayerMatchData(user);
//     for (const LeagueStandingsEntry& row : league.BuildStandingsData({}, user)) ...
//
// Returned pointers lead into the record, and are invalid once it is replaced.

#include "match/session/MatchData.h"

#include <map>
#include <optional>

// Since the last round.
ENUM(PositionChange, None, Up, Down)

struct PositionChangeData {
    std::string playfabID;
    PositionChange positionChange = PositionChange::None;
    RECORD(PositionChangeData, playfabID, positionChange)
};

struct CompetitionFormatData : PlayfabData {
    int64_t startTimeUTC = 0;
    DERIVED_RECORD(CompetitionFormatData, PlayfabData, startTimeUTC)

    virtual ~CompetitionFormatData() = default;
};

// A row of the table, calculated from the matches that count.
struct LeagueStandingsEntry {
    std::string playfabID;
    int32_t matchesPlayed = 0;
    int32_t wins = 0;
    int32_t losses = 0;
    int32_t draws = 0;
    int32_t points = 0;
    int32_t goals = 0;
    int32_t goalDifference = 0;
    PositionChange positionChange = PositionChange::None;
    std::vector<MatchHistory::Result> resultsList;                   // the oldest first
    std::map<std::string, int32_t> winDifferenceAgainstSpecificTeam; // wins minus losses, by opponent
};

struct LeagueData : CompetitionFormatData {
    std::vector<MatchData> matchData;
    std::map<std::string, std::string> playfabIDs; // the clubs, by the short keys of the fixtures
    std::vector<PositionChangeData> playerPositionChanges;
    DERIVED_RECORD(LeagueData, CompetitionFormatData, matchData, playfabIDs, playerPositionChanges)

    // Call once the record has been read: puts the clubs' ids into the fixtures.
    void OnParse();

    bool IsSetup() const { return !matchData.empty(); }
    bool IsFinished() const;
    // For one club. Also true if it doesn't take part.
    bool IsFinished(std::string_view inClub) const;

    // Rounds count from 0. Without a result the current one is the first.
    int32_t GetCurrentRound(std::string_view inClub) const;
    int32_t GetLatestRoundWithResults() const; // -1: there is no result
    int32_t GetMaxRoundNumber() const;

    // Fixtures of a club. Null if there is none.
    const MatchData* GetNextPlayerMatchData(std::string_view inClub, std::string_view inOpponent = {}) const;
    const MatchData* GetPreviousPlayerMatch(std::string_view inClub) const;
    const MatchData* GetLatestRoundMatchData(std::string_view inClub) const; // of the last round with results
    int32_t GetMatchesPlayed(std::string_view inClub) const;
    int32_t GetMatchesLeftToPlay(std::string_view inClub) const;
    int32_t GetRoundsCount(std::string_view inClub) const; // its fixtures, played or not
    bool IsPlayerInCompetition(std::string_view inClub) const;

    // Of all clubs
    std::vector<MatchData> GetFixtureMatches(int32_t inRound) const;
    std::vector<MatchData> GetAllMatchesForRound(const MatchData& inMatch) const; // empty if it isn't in here
    bool Contains(const MatchData& inMatch) const;
    bool AnyMatchesLeftToPlay() const;
    bool AnyMatchesLeftToPlay(std::string_view inClub) const { return GetNextPlayerMatchData(inClub); }
    std::vector<std::string> GetTeamIDs() const; // in the order of their first fixtures
    int32_t GetMatchCountPerTeam() const;

    // The table, best club first, counting the rounds up to `inRoundLimit` if that is given. It is ranked by
    // points, goal difference, goals and the matches against each other; among clubs that are still equal,
    // `inTieBreakClub` is ahead. Until a match has been played, that club is in the middle.
    std::vector<LeagueStandingsEntry> BuildStandingsData(std::optional<int32_t> inRoundLimit,
                                                         std::string_view inTieBreakClub) const;
    // Stores which clubs have risen or fallen in the table since the round before.
    void NotePositionChanges(std::string_view inTieBreakClub);
};
