/*
 * Builds a history entry around a stored result: score and penalties are copied, while scorers,
 * minutes and the best footballer are drawn at random from the starting elevens.
 */
#include "match/session/MadeUpMatch.h"

#include "club/Team.h"
#include "match/session/MatchHistoryEntry.h"
#include "platform/base/EngineRandom.h"

#include <algorithm>

std::shared_ptr<MatchHistoryEntry> MakeUpMatch(const MatchData& inMatch, const Team& inHome,
                                               const Team& inAway) {
    constexpr int32_t firstMinute = 10, endMinute = 90;
    auto entry = std::make_shared<MatchHistoryEntry>();
    entry->homeTeam = std::make_shared<MatchHistoryEntry::TeamData>(inHome);
    entry->awayTeam = std::make_shared<MatchHistoryEntry::TeamData>(inAway);
    entry->homeScore = inMatch.h->GetGoals(true);
    entry->awayScore = inMatch.h->GetGoals(false);
    entry->penaltiesResult = inMatch.h->d;
    for (int i : {0, 1}) {
        const Team& team = i == 0 ? inHome : inAway;
        auto& goals = i == 0 ? entry->homeFootballerScorers : entry->awayFootballerScorers;
        // One scorer is drawn for each goal, so the same footballer may score several. If none is
        // found the goal still counts in the score, and the list is shorter than the score says.
        for (int32_t goal = 0; goal < inMatch.h->GetGoals(i == 0); goal++) {
            auto scorer = team.squadManager.GetRandomStartingElevenFootballer();
            if (!scorer) continue;
            goals.emplace_back(scorer->databaseId,
                               static_cast<float>(EngineRandom::Range(firstMinute, endMinute)), i);
            goals.back().footballerTeamID = i;
        }
        // The minutes were drawn in no order, so the goals are put in order of time afterwards.
        std::ranges::sort(goals, {}, &MatchHistoryEntry::GoalData::timeStamp);
    }
    // Taken from the home side whatever the score.
    if (auto best = inHome.squadManager.GetRandomStartingElevenFootballer())
        entry->manOfTheMatchID = best->databaseId;
    entry->RandomizeStats();
    return entry;
}
