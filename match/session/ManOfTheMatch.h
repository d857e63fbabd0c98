#pragma once
// The best footballer of a remembered match, for texts about him. His club is that of the match: he may play
// for another one by now.

#include "club/Footballer.h"
#include "match/session/MatchHistoryEntry.h"

struct ManOfTheMatch : Footballer {
    explicit ManOfTheMatch(const MatchHistoryEntry& inMatch)
        : Footballer(inMatch.manOfTheMatchID, -1),
          teamData(inMatch.isManOfTheMatchAway ? inMatch.awayTeam : inMatch.homeTeam) {}

    std::shared_ptr<MatchHistoryEntry::TeamData> teamData;
};
