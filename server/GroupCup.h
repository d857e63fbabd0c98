#pragma once
// Fixtures of a cup that begins with groups of four. The best two of each group go on to a knockout, whose
// first round is drawn when the groups end.

#include "competitions/CompetitionData.h"
#include "server/Results.h"

class Career;

namespace GroupCup {

// The number of clubs is four times a power of two. Neighbours in the list come into different groups.
void Draw(MixedCompetitionData& outCup, const std::vector<std::string>& inClubs, DateTime inStart);

// Makes up every match whose time has passed, round after round; a round takes `inDaysEach`. False if there
// was none. For this function and the following ones, the cup may lack either stage.
bool ResolveDueMatches(MixedCompetitionData& ioCup, float inDaysEach, Results::Match inKind,
                       Career& ioCareer);

// The caller's next match, and the key by which the fixtures name the caller's club.
struct Fixture {
    MatchData* match = nullptr; // null if there is none against this opponent
    std::string user;
    bool isKnockout = false;
    DateTime start = {}; // nobody plays it earlier
};
Fixture FindNext(MixedCompetitionData& ioCup, float inDaysEach, const std::string& inUserID,
                 std::string_view inOpponentID);
// Makes up the other results of the round that the caller has just played, except for matches of other users.
void FinishRound(MixedCompetitionData& ioCup, const Fixture& inPlayed, Results::Match inKind,
                 Career& ioCareer);

// The result of a match that was made up while the user was away. Marks its round as paid in `ioPart`: empty
// if it was paid before, and for any other match.
std::optional<MatchHistory::Result> TakeMissedMatch(const MixedCompetitionData& inCup,
                                                    CompetitionDataBase& ioPart, const MatchData& inMatch,
                                                    const std::string& inUserID);

}
