#pragma once
// A knockout competition. Rounds count from 0 to the final, whose fixture is the last. Fixtures that aren't
// drawn yet have no clubs. Clubs are named as in LeagueData.

#include "competitions/CompetitionsDatabase.h"
#include "competitions/LeagueData.h"

struct KnockoutData : CompetitionFormatData {
    using Classification = CompetitionsDatabase::Classification;

    std::vector<MatchData> matchData;
    std::map<std::string, std::string> playfabIDs;
    DERIVED_RECORD(KnockoutData, CompetitionFormatData, matchData, playfabIDs)

    void OnParse();

    bool IsSetup() const;
    bool IsFinished() const;
    // For one club: it has lost a match or won the final, or doesn't take part. False before the draw.
    bool IsFinished(std::string_view inClub) const;

    static constexpr int32_t noRound = INT32_MIN;
    int32_t GetCurrentPlayerRound(std::string_view inClub) const; // of its last match; noRound without one
    int32_t GetCurrentRound(std::string_view inClub) const;       // the same, but 0 without one
    int32_t GetMaxRoundNumber() const;

    // Null if there is none.
    const MatchData* GetNextPlayerMatchData(std::string_view inClub, std::string_view inOpponent = {}) const;
    const MatchData* GetPreviousPlayerMatch(std::string_view inClub) const;
    std::vector<MatchData> GetAllMatchesForRound(const MatchData& inMatch) const;

    // How far the club has come. None without a match.
    Classification GetClassification(std::string_view inClub) const;
};
