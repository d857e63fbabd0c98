#include "server/Results.h"

#include "platform/base/EngineRandom.h"
#include "server/Rules.h"

using PlayFabInterfaces::GeneratedMatchResultDesignData;
using Design = GeneratedMatchResultDesignData;

namespace {

constexpr int32_t kicks = 5;

float Draw() { return EngineRandom::Range(0.0f, 1.0f); }
// Both ends can come up.
int32_t Draw(int32_t inMin, int32_t inMax) { return EngineRandom::Range(inMin, inMax + 1); }

// The home side's chances.
Design::ResultRate GetRate(const Results::Match& inMatch, const Design& inDesign) {
    auto entry =
        std::ranges::find(inDesign.resultEntries, inMatch.competition, &Design::ResultEntry::competition);
    float difference = inMatch.homeStrength - inMatch.awayStrength;
    Design::ResultRate rate = entry->rates.at(0);
    for (const Design::ResultRate& candidate : entry->rates)
        if (static_cast<float>(candidate.OVRThreshold) <= std::abs(difference)) rate = candidate;
    if (difference < 0) std::swap(rate.winRate, rate.lossRate);
    return rate;
}

int32_t DrawGoals(const Design& inDesign) {
    float chance = Draw();
    int32_t goals = 0;
    for (float expected : inDesign.expectedGoalChances) {
        chance -= expected;
        if (chance < 0) break;
        goals++;
    }
    return goals;
}

// Above 0 if the home side has won.
int64_t GetMargin(const MatchHistory& inResult) {
    if (inResult.x != inResult.y || !inResult.d) return inResult.y - inResult.x;
    using enum PenaltiesData::ShotResult;
    return std::ranges::count(inResult.d->homeShotScored, Goal) -
           std::ranges::count(inResult.d->awayShotScored, Goal);
}

}

std::shared_ptr<MatchHistory> Results::MakeUp(const Match& inMatch, const Rules& inRules) {
    const auto& design = inRules.Get<Design>();
    Design::ResultRate rate = GetRate(inMatch, design);
    int32_t goals = DrawGoals(design);
    auto result = std::make_shared<MatchHistory>();
    result->g = true;

    float chance = Draw();
    if (chance >= rate.winRate && chance < rate.winRate + rate.drawRate) {
        result->x = result->y = goals / 2;
        if (inMatch.isKnockout) result->d = MakeUpPenalties();
        return result;
    }
    // The winner has more than half of the goals; in a match of many a close result is more likely.
    goals = std::max(goals, 1);
    int32_t closest = goals / 2 + 1;
    int32_t winnersGoals = Draw(closest, goals);
    if (goals > design.scoreBiasExpectedGoals && Draw() > design.scoreBiasAcceptance) winnersGoals = closest;
    bool homeWins = chance < rate.winRate;
    result->y = homeWins ? winnersGoals : goals - winnersGoals;
    result->x = goals - result->y;
    return result;
}

// Five kicks are enough for the winner.
std::shared_ptr<PenaltiesData> Results::MakeUpPenalties() {
    bool homeWins = Draw() < 0.5f;
    using enum PenaltiesData::ShotResult;
    int32_t winnersGoals = Draw(2, kicks);
    int32_t losersGoals = Draw(winnersGoals - 2, winnersGoals - 1);
    auto shoot = [](int32_t goals) {
        std::vector<PenaltiesData::ShotResult> shots(static_cast<size_t>(goals), Goal);
        while (std::ssize(shots) < kicks)
            shots.push_back(std::array{Miss, Save, Woodwork}.at(static_cast<size_t>(Draw(0, 2))));
        return shots;
    };
    auto penalties = std::make_shared<PenaltiesData>();
    penalties->homeShotScored = shoot(homeWins ? winnersGoals : losersGoals);
    penalties->awayShotScored = shoot(homeWins ? losersGoals : winnersGoals);
    return penalties;
}

bool Results::IsWonByHome(const MatchHistory& inResult) { return GetMargin(inResult) > 0; }
bool Results::IsWonByAway(const MatchHistory& inResult) { return GetMargin(inResult) < 0; }

Design::Competition Results::GetCareerLeague(int32_t inLeagueID) {
    return static_cast<Design::Competition>(Number(Design::Competition::League5) +
                                            std::clamp(inLeagueID, 0, 5));
}
