#include "ui/club/UIPlayerStatsData.h"

#include "app/NumberFormat.h"
#include "app/SaveData.h"
#include "app/TimeManager.h"
#include "app/UISetters.h"
#include "club/Team.h"
#include "platform/base/RandomUtility.h"
#include "platform/base/Text.h"
#include "stadium/management/StadiumUserData.h"

#include <algorithm>

COMPONENT_TYPE(UIPlayerStatsData)

namespace {

void SetStatText(const Ref<Label>& inLabel, int32_t inStat) {
    GameUtility::SetTextOptional(inLabel, inStat == 0 ? "-" : GameUtility::ConvertToNumberWithCommas(inStat));
}

struct Achievements {
    int32_t ageInDays = 0;
    int32_t stadiumLikes = 0;
    const PlayerStats& stats;
};
using IsEarned = bool (*)(const Achievements&);
constexpr IsEarned achievements[] = {
    [](const Achievements& a) { return a.ageInDays >= 365; },
    [](const Achievements& a) { return a.ageInDays >= 730; },
    [](const Achievements& a) { return a.ageInDays >= 1095; },
    [](const Achievements& a) { return a.stats.longestUnbeatenStreak >= 10; },
    [](const Achievements& a) { return a.stats.longestUnbeatenStreak >= 20; },
    [](const Achievements& a) { return a.stats.goalsScored >= 1000; },
    [](const Achievements& a) { return a.stats.gamesPlayed >= 100; },
    [](const Achievements& a) { return a.stats.gamesPlayed >= 500; },
    [](const Achievements& a) { return a.stats.gamesPlayed >= 1000; },
    [](const Achievements& a) { return a.stats.wins >= 100; },
    [](const Achievements& a) { return a.stats.wins >= 1000; },
    [](const Achievements& a) { return a.stadiumLikes >= 500; },
    [](const Achievements& a) { return a.stats.cleanSheets >= 500; },
};

}

PlayerStats UIPlayerStatsData::GetBotStats(std::string_view inPlayfabID, bool inIsSuperLeagueBot,
                                           PlayerStats inStats) {
    SeededRandom random(Text::Hash(inPlayfabID));
    auto draw = [&](int32_t min, int32_t max) { return RandomUtility::GetRandomRange(min, max, random); };
    inStats.wins = inIsSuperLeagueBot ? draw(800, 2000) : draw(40, 200);
    inStats.draws = inIsSuperLeagueBot ? draw(300, 400) : draw(10, 50);
    inStats.losses = inIsSuperLeagueBot ? draw(300, 400) : draw(10, 50);
    inStats.longestWinningStreak = inIsSuperLeagueBot ? draw(10, 20) : draw(5, 10);
    inStats.longestUnbeatenStreak = inIsSuperLeagueBot ? draw(10, 40) : draw(5, 20);
    inStats.gamesPlayed = inStats.wins + inStats.draws + inStats.losses;
    inStats.goalsScored = draw(inStats.wins, 3 * inStats.wins);
    inStats.goalsAgainst = draw(inStats.losses, 2 * inStats.losses);
    return inStats;
}

void UIPlayerStatsData::Setup(const Team& inTeam, PlayerUserData::StatType inType) {
    const auto& record = inTeam.data->playerUserData;
    const auto stored = record ? record->GetStats(inType) : nullptr;
    PlayerStats stats = stored ? *stored : PlayerStats();
    if (inTeam.IsBotPlayfabID()) stats = GetBotStats(inTeam.GetPlayfabID(), inTeam.IsSuperLeagueBot(), stats);
    Setup(inTeam, stats);
}

void UIPlayerStatsData::Setup(const Team& inTeam, const PlayerStats& inStats) {
    SetStatText(winLabel, inStats.wins);
    SetStatText(drawLabel, inStats.draws);
    SetStatText(lossesLabel, inStats.losses);
    SetStatText(goalsScoredLabel, inStats.goalsScored);
    SetStatText(goalsSufferedLabel, inStats.goalsAgainst);
    SetStatText(averageAttendanceLabel, inStats.averageAttendance);
    SetStatText(longestWinStreakLabel, inStats.longestWinningStreak);
    SetStatText(longestUnbeattenStreakLabel, inStats.longestUnbeatenStreak);
    SetStatText(matchCountLabel, inStats.gamesPlayed);

    int32_t total = inStats.wins + inStats.draws + inStats.losses;
    auto share = [&](int32_t count) {
        return total == 0 ? 0.0f : static_cast<float>(count) / static_cast<float>(total);
    };
    // Wins from the left and defeats from the right, over the draws.
    GameUtility::SetImageFillAmount(winsFill, share(inStats.wins));
    GameUtility::SetImageFillAmount(drawsFill, share(total));
    GameUtility::SetImageFillAmount(lossesFill, share(inStats.losses));
    GameUtility::SetTextOptional(
        winRateLabel, inStats.wins == 0 ? "-" : fmt::format("{:.0f}%", share(inStats.wins) * 100));
    SetupAchievements(inTeam, inStats);
}

void UIPlayerStatsData::SetupAchievements(const Team& inTeam, const PlayerStats& inStats) {
    Achievements club{.stats = inStats};
    const auto& profile = inTeam.GetPlayfabProfile();
    if (profile && profile->created)
        club.ageInDays = static_cast<int32_t>((TimeManager::UTCNow() - *profile->created).TotalDays());
    if (const auto& stadium = inTeam.data->stadiumUserData) club.stadiumLikes = stadium->likeCounter;
    size_t earned = 0;
    for (size_t i = 0; i < std::min(std::size(achievements), achievementContainers.size()); i++) {
        bool isEarned = achievements[i](club);
        earned += isEarned;
        GameUtility::SetActive(achievementContainers[i], isEarned);
    }
    GameUtility::SetTextOptional(achievementCountLabel, std::to_string(earned));
}
