/*
 * Evaluates a manager's career: win rate, titles and the approval of the fans, and adds up
 * spending. The counters of each period sit behind a pointer that can be null. The win rate and
 * the all-time check take null as no games played, while AddSpending first creates what is
 * missing.
 */
#include "club/PlayerUserData.h"

#include "backend/SaveData.h"
#include "platform/base/Numbers.h"

#include <numeric>

RECORD_TYPE(PlayerStats)
RECORD_TYPE(SeasonStatistics)
RECORD_TYPE(PlayerUserData)
SAVE_DATA_FIELD(playerUserData)

const std::shared_ptr<PlayerStats>& PlayerUserData::GetStats(StatType inType) const {
    // Season means the monthly season, not the league season, which is CurrentSeason. AllTime is
    // handled by the default case.
    switch (inType) {
    case StatType::CurrentSeason:
        return currentSeasonStats;
    case StatType::Weekly:
        return weeklyObjectiveStats;
    case StatType::Season:
        return monthlySeasonStats;
    case StatType::Daily:
        return dailyObjectiveStats;
    default:
        return allTimeStats;
    }
}

bool PlayerUserData::HasAllTimeStatsData() const {
    auto count = [](const auto& stats) { return stats ? stats->gamesPlayed : 0; };
    // With 12 games this season and 40 in all the answer is true; with 12 and 12 nothing came
    // before this season.
    return count(currentSeasonStats) != count(allTimeStats);
}

int32_t PlayerUserData::GetWinRate(StatType inType) const {
    const auto& stats = GetStats(inType);
    if (!stats || stats->gamesPlayed < 1) return 0;
    return Numbers::Round(static_cast<float>(stats->wins) / static_cast<float>(stats->gamesPlayed) * 100);
}

int32_t PlayerUserData::GetNumberOfCups() const {
    return static_cast<int32_t>(std::ranges::count(leagueStats, LeaguesDatabase::PointZone::Champion,
                                                   &SeasonStatistics::pointsPosition));
}

PlayerUserData::FanApproval PlayerUserData::GetFanApproval() const {
    // Relies on the enum running from Low to High: the better verdict wins, so a cup can make up
    // for a poor league run.
    return std::max(GetLeagueApproval(), GetCupApproval());
}

PlayerUserData::FanApproval PlayerUserData::GetLeagueApproval() const {
    auto count = static_cast<int32_t>(leaguePositions.size());
    if (count <= 3) return FanApproval::Good;
    // Sums how many places each season ended above the target. For target 5 and positions 4, 4, 4,
    // 5 that is 20 - 17 = 3, and the whole-number division by 4 gives 0, so Good. High takes a
    // full place better on average, Low at least fifteen places worse.
    int32_t sum =
        count * leagueTargetPosition - std::accumulate(leaguePositions.begin(), leaguePositions.end(), 0);
    int32_t average = sum / count;
    if (average < -14) return FanApproval::Low;
    return average <= 0 ? FanApproval::Good : FanApproval::High;
}

PlayerUserData::FanApproval PlayerUserData::GetCupApproval() const {
    if (cupPositions.empty()) return FanApproval::Good;
    // The lowest number is the best result, so one cup won, stored as 0, keeps approval High
    // however the others went.
    int32_t best = *std::ranges::min_element(cupPositions);
    if (best < 1) return FanApproval::High;
    return best <= 3 ? FanApproval::Good : FanApproval::Low;
}

// Hands out the addresses of the pointers so that Validate can fill in null ones. A new period
// must be listed here to be created and to count spending.
std::array<std::shared_ptr<PlayerStats>*, 5> PlayerUserData::GetPeriods() {
    return {&currentSeasonStats, &allTimeStats, &weeklyObjectiveStats, &dailyObjectiveStats,
            &monthlySeasonStats};
}

void PlayerUserData::Validate() {
    for (auto* period : GetPeriods())
        if (!*period) *period = std::make_shared<PlayerStats>();
}

void PlayerUserData::AddSpending(int32_t inMoney, int32_t inInfluence) {
    // Must come before the loop, which dereferences every period. Negative amounts count as
    // nothing spent.
    Validate();
    for (auto* period : GetPeriods()) {
        (*period)->scSpent += std::max(0, inMoney);
        (*period)->hcSpent += std::max(0, inInfluence);
    }
}

// An existing record is left as it is, even with periods missing; the other Validate fills those.
void PlayerUserData::Validate(SaveData& ioData) {
    if (ioData.playerUserData) return;
    ioData.playerUserData = std::make_shared<PlayerUserData>();
    ioData.playerUserData->allTimeStats = std::make_shared<PlayerStats>();
    ioData.playerUserData->currentSeasonStats = std::make_shared<PlayerStats>();
}
