#include "match/session/Forfeit.h"

#include "match/session/MatchHistoryEntry.h"

int32_t GetForfeitGoals(int32_t inOwnScore, int32_t inOtherScore) {
    return std::max(3, inOtherScore - inOwnScore);
}

void Forfeit(MatchHistoryEntry& ioMatch, int inSide, int32_t inGoals) {
    ioMatch.isForfeit = true;
    ioMatch.homeScore = inSide == 0 ? 0 : inGoals;
    ioMatch.awayScore = inSide == 0 ? inGoals : 0;
    ioMatch.penaltiesResult = nullptr;
    ioMatch.homeFootballerScorers.clear(); // they don't add up to it
    ioMatch.awayFootballerScorers.clear();
}
