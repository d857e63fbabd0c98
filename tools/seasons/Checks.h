#pragma once
// Checks what has to be true in every competition. Each throws a Fault that says what is wrong.

#include "competitions/CompetitionData.h"

#include <fmt/format.h>
#include <stdexcept>

struct Fault : std::runtime_error {
    using runtime_error::runtime_error;
};

template <class... Value>
void Require(bool inHolds, fmt::format_string<Value...> inFault, Value&&... inValues) {
    if (!inHolds) throw Fault(fmt::format(inFault, std::forward<Value>(inValues)...));
}

namespace Checks {

// The table adds up, everybody plays once a round, and no round is half played.
void CheckTable(const LeagueData& inLeague);
// At the end each pair has met as often as the others.
void CheckEverybodyMet(const LeagueData& inLeague, int32_t inMeetings);
// Every club in a round has won the one before. The final, once it is played, has one winner.
void CheckBracket(const KnockoutData& inKnockout);
// Both checks, from the first match of the groups to the final.
void CheckGroupCup(const MixedCompetitionData& inCup);
// No round whose time is over waits for a result. `inRoundsBefore`: earlier rounds, such as the groups'.
void CheckNothingIsDue(const std::vector<MatchData>& inMatches, const RoundWindows& inWindows, DateTime inNow,
                       int32_t inRoundsBefore = 0);

}
