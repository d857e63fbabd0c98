/*
 * Rewrites the entry of a match as a defeat to nil for one side, where 0 is home and any other
 * number away.
 */
#include "match/session/Forfeit.h"

#include "match/session/MatchHistoryEntry.h"

// Never less than 3: behind by 1-6 gives 5, behind by 1-2 or in the lead gives 3.
int32_t GetForfeitGoals(int32_t inOwnScore, int32_t inOtherScore) {
    return std::max(3, inOtherScore - inOwnScore);
}

void Forfeit(MatchHistoryEntry& ioMatch, int inSide, int32_t inGoals) {
    ioMatch.isForfeit = true;
    ioMatch.homeScore = inSide == 0 ? 0 : inGoals;
    ioMatch.awayScore = inSide == 0 ? inGoals : 0;
    ioMatch.penaltiesResult = nullptr;
    ioMatch.homeFootballerScorers.clear(); // they don't add up to the new score
    ioMatch.awayFootballerScorers.clear();
}

void CountAsDefeat(MatchHistoryEntry& ioMatch, int inSide) {
    const auto& side = inSide == 0 ? ioMatch.homeTeam : ioMatch.awayTeam;
    // A side that has lost anyway keeps its real score and scorers.
    if (ioMatch.GetResult(*side) == MatchHistory::Result::Lose) return;
    int32_t home = ioMatch.homeScore, away = ioMatch.awayScore;
    Forfeit(ioMatch, inSide, inSide == 0 ? GetForfeitGoals(home, away) : GetForfeitGoals(away, home));
}
