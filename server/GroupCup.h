#pragma once
// Fixtures of a cup that begins in groups of four. The two best of each group meet in a knockout, the first
// round of which is drawn as the groups end.

#include "competitions/CompetitionData.h"
#include "server/Results.h"

class Career;

namespace GroupCup {

// The number of clubs is four times a power of two. Neighbours in the list come into different groups.
void Draw(MixedCompetitionData& outCup, const std::vector<std::string>& inClubs, DateTime inStart);

// Plays every match whose time has passed, round after round, each of so many days. False if there was none.
// For this and what follows either stage may be missing.
bool ResolveDueMatches(MixedCompetitionData& ioCup, float inDaysEach, Results::Match inKind,
                       Career& ioCareer);

// The caller's next match, and how the fixtures name him.
struct Fixture {
    MatchData* match = nullptr; // null if there is none against this opponent
    std::string user;
    bool isKnockout = false;
    DateTime start = {}; // nobody plays it earlier
};
Fixture FindNext(MixedCompetitionData& ioCup, float inDaysEach, const std::string& inUserID,
                 std::string_view inOpponentID);
// The others of the round that the caller has just played, but for matches of other users.
void FinishRound(MixedCompetitionData& ioCup, const Fixture& inPlayed, Results::Match inKind,
                 Career& ioCareer);

// How a match has ended that was made up while the user was away. From then on its round is paid in his part:
// none for one that is already, and for any other match.
std::optional<MatchHistory::Result> TakeMissedMatch(const MixedCompetitionData& inCup,
                                                    CompetitionDataBase& ioPart, const MatchData& inMatch,
                                                    const std::string& inUserID);

}
