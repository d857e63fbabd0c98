/*
 * Turns the club's preparation losses into a list of texts, each with the screen that helps,
 * sorted by the size of the loss.
 */
#include "ui/match/PreparationIssues.h"

#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "club/TeamStatisticsHelper.h"
#include "ui/framework/Screens.h"

#include <algorithm>

std::vector<PreparationIssue> PreparationIssue::FindAll() {
    using enum UIManager::Screen;
    // By Preparation
    constexpr PreparationIssue issues[] = {{10022011, PlayerRolesScreen},
                                           {10011023, SquadScreen},
                                           {10022012, SquadScreen},
                                           {10001616, SponsorScreen}};
    constexpr PreparationIssue exhausted{10001619, SquadScreen};
    constexpr auto roles = static_cast<size_t>(TeamStatisticsHelper::Preparation::Roles);

    const Team& team = BaseGameManager::GetTeam();
    auto losses = TeamStatisticsHelper::GetPreparationLosses(team);
    std::vector<size_t> order;
    // Losses of 5, 0, 8 and 2 give the order 2, 0, 3. A loss through roles counts only if the team
    // can improve them. Each index must have its row in issues.
    for (size_t i = 0; i < losses.size(); i++)
        if (losses[i] > 0 && (i != roles || TeamStatisticsHelper::CanImproveRoles(team))) order.push_back(i);
    std::ranges::stable_sort(order, std::greater(), [&](size_t i) { return losses[i]; });
    std::vector<PreparationIssue> found;
    for (size_t i : order)
        found.push_back(issues[i]);
    // Has no loss to be sorted by, so it goes last.
    if (!team.squadManager.GetCriticalStartingEleven().empty()) found.push_back(exhausted);
    return found;
}
