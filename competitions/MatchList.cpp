/*
 * Searches a list of fixtures for a club's matches, mostly through three helpers that take the
 * condition as a function: the first match that fits, the one with the highest round, or copies of
 * all that fit. The list is only viewed and never owned, so a returned pointer lives no longer
 * than the caller's fixtures. Some searches go by the order of the list and others by round
 * number, which matters if the list isn't sorted by round.
 */
#include "competitions/MatchList.h"

namespace ExtensionMethodsUtility {
namespace {

template <class Fits> const MatchData* FindFirst(MatchList inList, Fits inFits) {
    auto found = std::ranges::find_if(inList, inFits);
    return found != inList.end() ? &*found : nullptr;
}

// Doesn't need a list sorted by round. On equal rounds the earlier match stays, as only a higher
// round replaces it: rounds 3, 5, 5 give the second match.
template <class Fits> const MatchData* FindLatest(MatchList inList, Fits inFits) {
    const MatchData* latest = nullptr;
    for (const MatchData& match : inList)
        if (inFits(match) && (!latest || match.r > latest->r)) latest = &match;
    return latest;
}

bool IsUnseen(const MatchData& inMatch, std::string_view inClub) {
    return inMatch.IsMatchComplete() && inMatch.h->g && inMatch.IsPlayerMatch(inClub);
}

// Returns copies, so changing them leaves the fixtures as they are.
template <class Fits> std::vector<MatchData> Filter(MatchList inList, Fits inFits) {
    std::vector<MatchData> found;
    std::ranges::copy_if(inList, std::back_inserter(found), inFits);
    return found;
}

}

// Takes the first unplayed match in the order of the list, without comparing rounds.
const MatchData* GetNextMatchData(MatchList inList, std::string_view inClub, std::string_view inOpponent) {
    return FindFirst(inList, [&](const MatchData& match) {
        return !match.IsMatchComplete() && match.IsPlayerMatch(inClub) &&
               (inOpponent.empty() || match.GetOpponentID(inClub) == inOpponent);
    });
}

const MatchData* GetPlayerMatchData(MatchList inList, std::string_view inClub, int32_t inRound) {
    return FindFirst(
        inList, [&](const MatchData& match) { return match.r == inRound && match.IsPlayerMatch(inClub); });
}

// Counts matches that are still to be played, unlike GetPreviousPlayerMatch.
const MatchData* GetLastPlayerMatch(MatchList inList, std::string_view inClub) {
    return FindLatest(inList, [&](const MatchData& match) { return match.IsPlayerMatch(inClub); });
}

const MatchData* GetPreviousPlayerMatch(MatchList inList, std::string_view inClub) {
    return FindLatest(inList, [&](const MatchData& match) {
        return match.IsMatchComplete() && match.IsPlayerMatch(inClub);
    });
}

const MatchData* GetUnseenMatchResult(MatchList inList, std::string_view inClub) {
    const MatchData* last = nullptr;
    // Goes by place in the list and not by round: unseen matches of rounds 4, 7 and 6, in this
    // order, give the one of round 6.
    for (const MatchData& match : inList)
        if (IsUnseen(match, inClub)) last = &match;
    return last;
}

// The first round itself is included, and the results keep the order of the list.
std::vector<MatchData> GetUnseenMatchResults(MatchList inList, std::string_view inClub,
                                             int32_t inFirstRound) {
    return Filter(inList,
                  [&](const MatchData& match) { return match.r >= inFirstRound && IsUnseen(match, inClub); });
}

std::vector<MatchData> GetMatchesOfRound(MatchList inList, int32_t inRound) {
    return Filter(inList, [&](const MatchData& match) { return match.r == inRound; });
}

int32_t GetMaxRound(MatchList inList) {
    int32_t round = 0;
    for (const MatchData& match : inList)
        round = std::max(round, match.r);
    return round;
}

bool HasMatchesPlayed(MatchList inList) { return std::ranges::any_of(inList, &MatchData::IsMatchComplete); }
// Both this and HasMatchesPlayed are false for an empty list, so one being false doesn't make the
// other true.
bool HasMatchesLeft(MatchList inList) { return !std::ranges::all_of(inList, &MatchData::IsMatchComplete); }

bool HasPlayerMatches(MatchList inList, std::string_view inClub) {
    return std::ranges::any_of(inList, [&](const MatchData& match) { return match.IsPlayerMatch(inClub); });
}

}
