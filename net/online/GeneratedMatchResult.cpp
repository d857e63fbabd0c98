/*
 * Reduces both teams to ratings and counts, then draws a score from them. The difference between
 * the sides picks a row of rates from the design tables; the winner, the total of goals and their
 * split follow, unless the caller has set the result. The score at the interruption is a lower
 * limit for each side, and a drawn knockout match gets penalties on top.
 */
#include "net/online/GeneratedMatchResult.h"

#include "backend/SaveData.h"
#include "club/Team.h"
#include "data/FootballersDesignData.h"
#include "net/online/ReconnectionData.h"
#include "platform/base/Clock.h"
#include "platform/base/RandomUtility.h"

namespace {

using GeneratedMatchResult::Design;
using GeneratedMatchResult::Match;
using GeneratedMatchResult::Result;

constexpr int32_t kicks = 5;

int32_t GetStatScale() { return PlayFabInterfaces::FootballersDesignData::Instance().statUIScale; }

float Draw(SeededRandom& ioRandom) { return static_cast<float>(ioRandom.NextDouble()); }

Result DrawResult(const Match& inMatch, SeededRandom& ioRandom) {
    const Design& design = Design::Instance();
    const auto &home = inMatch.home, &away = inMatch.away;
    Design::ResultRate rates = GeneratedMatchResult::GetGeneratedMatchResultRateData(
        home.squadOVR - away.squadOVR, inMatch.competition);
    // Above zero the home side is the worse off. Only the difference counts, so two injured
    // players on each side cancel out.
    float handicap =
        design.criticalFitnessPenalty * static_cast<float>(home.criticalCount - away.criticalCount) +
        design.injuryPenalty * static_cast<float>(home.injuredCount - away.injuredCount) +
        design.outOfPositionPenalty * static_cast<float>(home.outOfPositionCount - away.outOfPositionCount);
    if (handicap != 0) {
        // The chance of a draw stays, and win and loss share the rest. With a handicap of 0.1,
        // rates of 0.5, 0.3 and 0.2 for win, draw and loss become 0.4, 0.3 and 0.3. The max keeps
        // the upper limit from falling below the lower one, which clamp doesn't allow.
        float decided = std::max(0.0f, 1 - rates.drawRate);
        rates.winRate = std::clamp(rates.winRate - handicap, 0.0f, decided);
        rates.lossRate = std::clamp(rates.lossRate + handicap, 0.0f, decided);
    }
    // One number decides: with a win at 0.4 and a draw at 0.3, anything below 0.4 wins, from there
    // to just under 0.7 it is a draw, and the rest loses.
    float drawn = Draw(ioRandom);
    if (rates.winRate > drawn) return Result::Win;
    return rates.winRate + rates.drawRate > drawn ? Result::Draw : Result::Lose;
}

// The goals of both sides together.
int32_t DrawGoals(SeededRandom& ioRandom) {
    // Entry n is the chance of n goals. With chances of 0.1, 0.2 and 0.3, a drawn 0.25 passes the
    // first sum, 0.1, and stops at the second, 0.3, which makes 1 goal. If no sum exceeds the
    // number, the goals equal the length of the list.
    const std::vector<float>& chances = Design::Instance().expectedGoalChances;
    float drawn = Draw(ioRandom), sum = 0;
    int32_t goals = 0;
    for (float chance : chances) {
        sum += chance;
        if (sum > drawn) break;
        goals++;
    }
    // A win needs at least one goal. Draws get it too, so the lowest of them is 1-1.
    return std::max(goals, 1);
}

std::shared_ptr<PenaltiesData> DrawPenalties(const Match& inMatch, SeededRandom& ioRandom) {
    const Design& design = Design::Instance();
    int32_t difference = inMatch.home.goalkeeperOVR - inMatch.away.goalkeeperOVR;
    // Goalkeepers within the allowed difference make it even. With a limit of 5 and a rate of 0.6,
    // 90 against 80 gives the home side 0.6, and 80 against 90 gives it 0.4.
    float homeChance = std::abs(difference) <= design.penaltyBiasOVRDiff ? 0.5f
                       : difference > 0                                  ? design.penaltyBiasWinRate
                                                                         : 1 - design.penaltyBiasWinRate;
    bool homeWins = homeChance > Draw(ioRandom);
    int32_t winner = ioRandom.Next(2, kicks + 1);
    // The winner has at least 2 goals, so this lower limit is never negative.
    int32_t loser = ioRandom.Next(winner - 2, winner);
    auto penalties = std::make_shared<PenaltiesData>();
    auto shoot = [&](std::vector<PenaltiesData::ShotResult>& outShots, int32_t inGoals) {
        for (int32_t kick = 0; kick < kicks; kick++)
            outShots.push_back(PenaltiesData::GetMissedResult(ioRandom, kick < inGoals));
    };
    shoot(penalties->homeShotScored, homeWins ? winner : loser);
    shoot(penalties->awayShotScored, homeWins ? loser : winner);
    return penalties;
}

}

MatchHistory GeneratedMatchResult::Generate(const ReconnectionData& inData, Design::Competition inCompetition,
                                            bool inIsKnockOut, Result inResult) {
    Match match{.homeScore = inData.homeScore,
                .awayScore = inData.awayScore,
                .competition = inCompetition,
                .isKnockOut = inIsKnockOut,
                .result = inResult};
    if (inData.matchData) {
        auto teams = inData.matchData->MakeTeams();
        match.home = GetTeamData(*teams[0]);
        match.away = GetTeamData(*teams[1]);
    } else {
        // With no teams to measure, the ratings are made up. The counts stay at zero, so neither
        // side has a handicap.
        for (auto* team : {&match.home, &match.away}) {
            team->squadOVR = RandomUtility::GetRandomRange(900, 1200);
            team->goalkeeperOVR = RandomUtility::GetRandomRange(80, 100);
        }
    }
    SeededRandom random(static_cast<int32_t>(Clock::DeviceUtcNow().ticks));
    return Generate(match, random);
}

MatchHistory GeneratedMatchResult::Generate(const Match& inMatch, SeededRandom& ioRandom) {
    const Design& design = Design::Instance();
    Result result = inMatch.result < Result::Count ? inMatch.result : DrawResult(inMatch, ioRandom);
    int32_t goals = DrawGoals(ioRandom);
    // More than half of them are the winner's.
    int32_t closest = goals / 2 + 1;
    int32_t winnersGoals = RandomUtility::GetRandomRange(closest, goals + 1);

    MatchHistory history;
    history.g = true;
    if (result == Result::Draw) {
        // Half the goals, rounded up: 3 goals make it 2-2. If one side already had 3 at the
        // interruption, both get 3.
        history.x = history.y = std::max({(goals + 1) / 2, inMatch.homeScore, inMatch.awayScore});
        if (inMatch.isKnockOut) history.d = DrawPenalties(inMatch, ioRandom);
        return history;
    }
    // For high totals a second number may narrow the win to the closest score, such as 4-2 for 6
    // goals. For lower ones no number is drawn here.
    if (goals > design.scoreBiasExpectedGoals && Draw(ioRandom) > design.scoreBiasAcceptance)
        winnersGoals = closest;
    bool homeWins = result == Result::Win;
    history.y = std::max(inMatch.homeScore, homeWins ? winnersGoals : goals - winnersGoals);
    history.x = std::max(inMatch.awayScore, homeWins ? goals - winnersGoals : winnersGoals);
    return history;
}

GeneratedMatchResult::GeneratedMatchResultTeamData GeneratedMatchResult::GetTeamData(const Team& inTeam) {
    GeneratedMatchResultTeamData data;
    const SquadUserData* squad = inTeam.data ? inTeam.data->squadUserData.get() : nullptr;
    data.squadOVR = static_cast<int32_t>(GetSquadTotalOVR(squad, GetStatScale()));
    const Formation* formation = inTeam.GetFormation();
    bool hasGoalkeeper = false;
    for (const auto& footballer : inTeam.squadManager.GetStartingEleven()) {
        if (!footballer || !footballer->GetUserData()) continue;
        const FootballerUserData& record = *footballer->GetUserData();
        // Only the first footballer at position 0 counts as goalkeeper; without one the rating
        // stays 0. The cast cuts off, so 0.876 with a scale of 100 gives 87.
        if (record.fPosID == 0 && !std::exchange(hasGoalkeeper, true))
            data.goalkeeperOVR = static_cast<int32_t>(record.ovr01 * static_cast<float>(GetStatScale()));
        data.criticalCount += record.fitness == FootballerFitness::Critical;
        data.injuredCount += record.fitness == FootballerFitness::Injured;
        data.outOfPositionCount +=
            formation && record.fPosID >= 0 && IsOutOfPosition(*formation, footballer.get(), record.fPosID);
    }
    return data;
}

// A sum, not an average, so an empty place lowers the total. Null gives 0.
float GeneratedMatchResult::GetSquadTotalOVR(const SquadUserData* inSquad, int32_t inStatUIScale) {
    float sum = 0;
    if (inSquad)
        for (const auto& footballer : inSquad->startingEleven)
            if (footballer) sum += footballer->ovr01 * static_cast<float>(inStatUIScale);
    return sum;
}

GeneratedMatchResult::Design::ResultRate
GeneratedMatchResult::GetGeneratedMatchResultRateData(int32_t inOVRDifference,
                                                      Design::Competition inCompetition) {
    Design::ResultRate rate{0, 1 / 3.0f, 1 / 3.0f, 1 / 3.0f}; // where the table has none
    const Design::ResultEntry* entry = nullptr;
    for (const Design::ResultEntry& each : Design::Instance().resultEntries)
        if (each.competition == inCompetition) entry = &each;
    if (!entry) return rate;
    // The last row whose threshold is reached wins, so the rows have to be in rising order. With
    // thresholds 0, 50 and 100, a difference of -70 takes the row for 50, and the swap below turns
    // it round for the weaker home side.
    for (const Design::ResultRate& each : entry->rates)
        if (each.OVRThreshold <= std::abs(inOVRDifference)) rate = each;
    // The table has the chances of the stronger side.
    if (inOVRDifference < 0) std::swap(rate.winRate, rate.lossRate);
    return rate;
}

GeneratedMatchResult::Design::Competition
GeneratedMatchResult::FromCompetition(CompetitionsDatabase::Competition inCompetition, int32_t inLeagueID) {
    using Of = CompetitionsDatabase::Competition;
    using To = Design::Competition;
    switch (inCompetition) {
    case Of::Cup:
        return To::TheCup;
    case Of::SuperCup:
        return To::SuperCup;
    case Of::ChampionsCup:
        return To::ChampionsCup;
    case Of::EliteLeague:
    case Of::VIPLeague:
        return To::WorldClubCup;
    case Of::CareerLeague:
    case Of::StarLeague:
        if (inLeagueID < 0) return To::Count;
        // ID 0 is League5 and each higher ID the next value, with SuperLeague for all beyond. The
        // values between the two have to be consecutive and in that order.
        return static_cast<To>(std::min(Number(To::League5) + inLeagueID, Number(To::SuperLeague)));
    case Of::SuperLeagueCup:
        return To::SuperLeagueCup;
    default:
        return To::Count;
    }
}
