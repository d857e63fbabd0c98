/*
 * Writes a club's match record into labels, a bar of results and a row of badges. The Setup that
 * takes a StatType chooses the numbers, stored ones or those of GetBotStats for a bot, and passes
 * them to the other Setup, which fills the labels and the bar and ends with SetupAchievements. No
 * numbers are kept between calls, so Setup can be repeated when the team has new data.
 */
#include "ui/club/UIPlayerStatsData.h"

#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "club/Achievements.h"
#include "club/SquadLeader.h"
#include "club/Team.h"
#include "data/NumberFormat.h"
#include "stadium/management/StadiumUserData.h"
#include "ui/framework/UISetters.h"

#include <algorithm>

COMPONENT_TYPE(UIPlayerStatsData)

namespace {

void SetStatText(const Ref<Label>& inLabel, int32_t inStat) {
    GameUtility::SetTextOptional(inLabel, inStat == 0 ? "-" : GameUtility::ConvertToNumberWithCommas(inStat));
}

// The footballer of the squad with the highest count, such as its top scorer.
void SetStatText(const Ref<Label>& inLabel, HistoryStat inStat, const Team& inTeam) {
    auto leader = GetSquadLeader(inTeam.squadManager, inStat);
    auto count = leader ? static_cast<int32_t>(leader->GetAllTimeHistoryStat(inStat)) : 0;
    // No leader and a leader with a count of 0 both end as a dash, which also keeps the next line
    // from using a null leader.
    if (count == 0) return SetStatText(inLabel, 0);
    GameUtility::SetName(inLabel, fmt::format("{} ({})", leader->GetLastName(), count));
}

}

void UIPlayerStatsData::Setup(const Team& inTeam, PlayerUserData::StatType inType) {
    const auto& record = inTeam.data->playerUserData;
    const auto stored = record ? record->GetStats(inType) : nullptr;
    // A club without a record, or without stats of this type, goes on with default stats, so the
    // code below needs no null checks.
    PlayerStats stats = stored ? *stored : PlayerStats();
    if (inTeam.IsBotPlayfabID()) stats = GetBotStats(inTeam.GetPlayfabID(), inTeam.IsSuperLeagueBot(), stats);
    GameUtility::SetActive(playedContainers, !inTeam.IsBotPlayfabID());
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
    GameUtility::SetTextOptional(matchesLabel,
                                 Localisation::Localise(inStats.gamesPlayed == 1 ? 10001168 : 10001290));
    SetStatText(topScorerLabel, HistoryStat::Goals, inTeam);

    // The shares are taken of this sum and not of gamesPlayed, so they always add up to the whole
    // bar. With 6 wins, 3 draws and 1 defeat, wins cover 0.6 and defeats 0.1, which leaves 0.3 of
    // the draws visible.
    int32_t total = inStats.wins + inStats.draws + inStats.losses;
    auto share = [&](int32_t count) {
        return total == 0 ? 0.0f : static_cast<float>(count) / static_cast<float>(total);
    };
    // The draws fill the whole bar; wins cover it from the left, defeats from the right.
    GameUtility::SetImageFillAmount(winsFill, share(inStats.wins));
    // This is 1, or 0 before the first result, when the bar stays empty.
    GameUtility::SetImageFillAmount(drawsFill, share(total));
    GameUtility::SetImageFillAmount(lossesFill, share(inStats.losses));
    GameUtility::SetTextOptional(winRateLabel,
                                 inStats.wins == 0 ? "-" : GameUtility::FormatPercent(share(inStats.wins)));
    SetupAchievements(inTeam, inStats);
}

void UIPlayerStatsData::SetupAchievements(const Team& inTeam, const PlayerStats& inStats) {
    Achievements club{.stats = inStats};
    const auto& profile = inTeam.GetPlayfabProfile();
    // Without a profile the age keeps its default, which is why UIPlayerProfileDialogBox calls
    // Setup again once the profile is there. The cast drops a part of a day: 364.9 days count as
    // 364.
    if (profile && profile->created)
        club.ageInDays = static_cast<int32_t>((TimeManager::UTCNow() - *profile->created).TotalDays());
    if (const auto& stadium = inTeam.data->stadiumUserData) club.stadiumLikes = stadium->likeCounter;
    std::vector<bool> earned = club.GetEarned();
    for (size_t i = 0; i < std::min(earned.size(), achievementContainers.size()); i++)
        GameUtility::SetActive(achievementContainers[i], earned[i]);
    // Taken from the achievements and not from the containers, so a badge that has no container
    // still counts.
    GameUtility::SetTextOptional(achievementCountLabel, std::to_string(club.CountEarned()));
}
