/*
 * Draws scores for fixtures without a result and tidies the scores that a game reports.
 * FinishRound goes through a round, leaves out the matches that the caller's choice or IsUnderWay
 * excludes, and has MakeUp draw the rest from the strengths of both sides. MakeUp takes its odds
 * from GetRate and its number of goals from DrawGoals. GetPlayed shares MakeUpPenalties with it,
 * so a draw that needs a winner can get a shoot-out on either path.
 */
#include "server/Results.h"

#include "club/SquadUserData.h"
#include "data/DesignData.h"
#include "match/session/MatchHistoryEntry.h"
#include "net/online/ReconnectUserData.h"
#include "platform/base/EngineRandom.h"
#include "platform/base/SeededRandom.h"
#include "server/Career.h"
#include "server/MatchPace.h"

using PlayFabInterfaces::DesignData;
using Design = PlayFabInterfaces::GeneratedMatchResultDesignData;

namespace {

float Draw() { return EngineRandom::Range(0.0f, 1.0f); }
// Both limits are included.
int32_t Draw(int32_t inMin, int32_t inMax) { return EngineRandom::Range(inMin, inMax + 1); }

// The home side's chances.
Design::ResultRate GetRate(const Results::Match& inMatch, const Design& inDesign) {
    auto entry =
        std::ranges::find(inDesign.resultEntries, inMatch.competition, &Design::ResultEntry::competition);
    float difference = inMatch.homeStrength - inMatch.awayStrength;
    Design::ResultRate rate = entry->rates.at(0);
    // The last threshold within the difference wins, so the rates have to be listed from the
    // lowest up. With thresholds of 0, 10 and 20, a difference of -12 picks the rate for 10.
    for (const Design::ResultRate& candidate : entry->rates)
        if (static_cast<float>(candidate.OVRThreshold) <= std::abs(difference)) rate = candidate;
    // The rates are written for a stronger home side. If the away side is stronger, the chances of
    // winning and losing change places.
    if (difference < 0) std::swap(rate.winRate, rate.lossRate);
    return rate;
}

float GetOverall(const std::string& inClub, Career& ioCareer) {
    if (ioCareer.bots.Has(inClub)) return ioCareer.bots.GetOverall(inClub);
    if (inClub == ioCareer.account.id)
        return ClubRecords::GetOverall(*ioCareer.Get<SquadUserData>(), ioCareer.rules);
    auto other = ioCareer.GetOther(inClub);
    // A club that can't be found counts as having no strength.
    return other ? ClubRecords::GetOverall(*other->Get<SquadUserData>(), ioCareer.rules) : 0;
}

constexpr TimeSpan longestVisit = TimeSpan::Hours(2);

bool IsUnderWay(const std::string& inHome, const std::string& inAway, Career& ioCareer) {
    // Picks the side that is another user. If both are, the home side is asked.
    bool isHomeOther = inHome != ioCareer.account.id && !ioCareer.bots.Has(inHome);
    auto other = ioCareer.GetOther(isHomeOther ? inHome : inAway);
    bool isOwn = inHome == ioCareer.account.id || inAway == ioCareer.account.id;
    // Without another user, only a match of this account can be under way, and only during its
    // login. Matches between two bots never are.
    if (!other || other->account.id == ioCareer.account.id) return isOwn && ioCareer.isLoggingIn;
    // Whether somebody is playing against a bot is known to their phone alone: anybody who has logged in or
    // played lately may be.
    if (ioCareer.bots.Has(inHome) || ioCareer.bots.Has(inAway)) {
        DateTime lastMatch = MatchPace::GetLastMatch(other->account.id, ioCareer);
        return ioCareer.now - std::max(other->account.lastLogin, lastMatch) < longestVisit;
    }
    std::string opponent = other->Get<ReconnectUserData>()->opponentID;
    return opponent == inHome || opponent == inAway;
}

int32_t DrawGoals(const Design& inDesign) {
    float chance = Draw();
    int32_t goals = 0;
    // Each chance takes its share of the draw until it is used up. With chances of 0.1, 0.2 and
    // 0.3, a draw of 0.25 falls below zero at the second, which gives one goal. The length of the
    // list is the most that can be scored.
    for (float expected : inDesign.expectedGoalChances) {
        chance -= expected;
        if (chance < 0) break;
        goals++;
    }
    return goals;
}

}

std::shared_ptr<MatchHistory> Results::MakeUp(const Match& inMatch, const Rules& inRules) {
    const auto& design = inRules.Get<Design>();
    Design::ResultRate rate = GetRate(inMatch, design);
    int32_t goals = DrawGoals(design);
    auto result = std::make_shared<MatchHistory>();
    result->g = true;

    // One number decides the outcome. With a winRate of 0.5 and a drawRate of 0.3, 0.4 is a home
    // win, 0.6 a draw and 0.9 an away win.
    float chance = Draw();
    if (chance >= rate.winRate && chance < rate.winRate + rate.drawRate) {
        // An odd number loses a goal here: 5 becomes 2:2.
        result->x = result->y = goals / 2;
        if (inMatch.isKnockout) result->d = MakeUpPenalties();
        return result;
    }
    // The winner has more than half of the goals; if there are many, a close result is more likely.
    goals = std::max(goals, 1);
    // The smallest winning share: 3 of 5 goals, but also 3 of 4, since 2 would be a draw.
    int32_t closest = goals / 2 + 1;
    int32_t winnersGoals = Draw(closest, goals);
    if (goals > design.scoreBiasExpectedGoals && Draw() > design.scoreBiasAcceptance) winnersGoals = closest;
    bool homeWins = chance < rate.winRate;
    result->y = homeWins ? winnersGoals : goals - winnersGoals;
    result->x = goals - result->y;
    return result;
}

std::shared_ptr<PenaltiesData> Results::MakeUpPenalties() {
    constexpr float goalChance = 0.75f;
    SeededRandom random(EngineRandom::Range(0, INT32_MAX));
    return std::make_shared<PenaltiesData>(PenaltiesData::Calculate(goalChance, goalChance, random));
}

std::shared_ptr<PenaltiesData> Results::ReadPenalties(const std::shared_ptr<PenaltiesData>& inShots) {
    constexpr size_t mostShots = 50; // of a side
    bool isPossible =
        inShots && std::max(inShots->homeShotScored.size(), inShots->awayShotScored.size()) <= mostShots;
    return isPossible ? inShots : nullptr;
}

MatchHistory Results::GetPlayed(const MatchHistoryEntry& inEntry, bool inNeedsWinner) {
    constexpr int32_t mostGoals = 99;
    MatchHistory result;
    result.y = std::clamp(inEntry.homeScore, 0, mostGoals);
    result.x = std::clamp(inEntry.awayScore, 0, mostGoals);
    // A reported shoot-out is dropped unless the match needs a winner and the goals are level.
    if (!inNeedsWinner || result.x != result.y) return result;
    result.d = ReadPenalties(inEntry.penaltiesResult);
    // A shoot-out that was broken off has no winner.
    using enum MatchHistory::Result;
    if (result.GetResult(true) != Win && result.GetResult(false) != Win) result.d = MakeUpPenalties();
    return result;
}

void Results::FinishRound(std::vector<MatchData>& ioMatches,
                          const std::map<std::string, std::string>& inClubs, int32_t inRound, Match inKind,
                          Career& ioCareer, Whose inWhose) {
    auto eleven = static_cast<float>(ioCareer.rules.Get<DesignData>().startingElevenCount);
    auto isOtherUser = [&](const std::string& club) {
        return club != ioCareer.account.id && !ioCareer.bots.Has(club);
    };
    for (MatchData& match : ioMatches) {
        // Results that exist are kept, so a round can be finished in several calls.
        if (match.r != inRound || match.h) continue;
        if (match.x.empty() || match.y.empty()) continue; // not drawn yet
        const std::string &home = inClubs.at(match.x), &away = inClubs.at(match.y);
        if (inWhose == Whose::Bots && (isOtherUser(home) || isOtherUser(away))) continue;
        if (inWhose == Whose::NotUnderWay && IsUnderWay(home, away, ioCareer)) continue;
        // The thresholds in GetRate are compared with sums over the eleven. With 11 players,
        // overalls of 80 and 78 differ by 22, not by 2.
        inKind.homeStrength = eleven * GetOverall(home, ioCareer);
        inKind.awayStrength = eleven * GetOverall(away, ioCareer);
        match.h = MakeUp(inKind, ioCareer.rules);
    }
}

Design::Competition Results::GetCareerLeague(int32_t inLeagueID) {
    // Relies on the six leagues following each other in the enumeration. An id of 0 gives League5,
    // and ids above 5 count as 5.
    return static_cast<Design::Competition>(Number(Design::Competition::League5) +
                                            std::clamp(inLeagueID, 0, 5));
}
