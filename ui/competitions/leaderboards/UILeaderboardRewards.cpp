/*
 * Lists the reward tiers of the running month or week and marks the one the user is in now. The
 * list picks its table by rewardType, finds the user's tier from the current position and hands
 * each tier to a widget, which only formats it.
 */
#include "ui/competitions/leaderboards/UILeaderboardRewards.h"

#include "backend/LeaderboardManager.h"
#include "career/Game.h"
#include "data/Localisation.h"
#include "data/NumberFormat.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UILeaderboardRewardWidget)
COMPONENT_TYPE(UILeaderboardRewards)

void UILeaderboardRewardWidget::Setup(const LeaderboardRewardEntry& inReward, bool inIsPlayerPosition) {
    constexpr int32_t topText = 10001352;
    // One currency is shown, and influence wins if both are set.
    bool isInfluence = inReward.influence >= 1;
    GameUtility::SetTextOptional(
        topLabel, Localisation::Localise(topText) +
                      GameUtility::FormatPercent(static_cast<float>(inReward.percentageEnd) / 100));
    GameUtility::SetTextOptional(
        rewardLabel, GameUtility::GetAutoScaledCurrencyString(
                         static_cast<float>(isInfluence ? inReward.influence : inReward.money),
                         GameUtility::CurrencyMode::Full, isInfluence ? Currency::Influence : Currency::Money,
                         GameUtility::Sign::Always));
    GameUtility::SetActive(playerPositionBacking, inIsPlayerPosition);
}

void UILeaderboardRewards::Setup() {
    // The widget can be enabled before a game runs, when there is no manager to read from.
    if (!Game::IsActive()) return;
    const LeaderboardManager& manager = *Game::instance->leaderboardManager;
    bool isMonthly = rewardType == LeaderboardRewardType::ReputationMonthly;
    // Every type other than the monthly one uses the weekly table.
    const auto& table = isMonthly ? manager.reputationRewardsTable : manager.weeklyReputationRewardsTable;
    const auto* own = table.GetReward(manager.tables.GetCurrentLeaderboardPosition(rewardType));
    // The number of widgets is fixed by the scene. With 5 widgets and 3 rewards, the last two are
    // hidden; rewards beyond the widgets aren't shown.
    for (size_t i = 0; i < rewardsEntries.size(); i++) {
        bool isThere = i < table.allRewards.size();
        GameUtility::SetActive(rewardsEntries[i], isThere);
        // The user's tier is found by address, so the table must be used by reference: in a copy,
        // no element would match. If GetReward returns null, no tier is marked.
        if (isThere) rewardsEntries[i]->Setup(table.allRewards[i], &table.allRewards[i] == own);
    }
}
