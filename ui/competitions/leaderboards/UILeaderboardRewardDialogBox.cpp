/*
 * Shows the rewards that are waiting for a finished month, week or both, and has them collected.
 * Show reads the manager's state and fills one block for each period, where index 0 is the month
 * and 1 the week in each of the lists. The button asks the manager to collect; the box closes and
 * the caller's callback runs only once that has reported back.
 */
#include "ui/competitions/leaderboards/UILeaderboardRewardDialogBox.h"

#include "career/Game.h"
#include "data/Localisation.h"
#include "data/NumberFormat.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/leaderboards/UILeaderBoardEntry.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UILeaderboardRewardDialogBox)

using GameUtility::SetActive;

namespace {

constexpr int32_t weeklyTitle = 10001350, monthlyTitle = 10001351, topText = 10001352;

LeaderboardManager& Manager() { return *Game::instance->leaderboardManager; }

}

void UILeaderboardRewardDialogBox::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(collectButton, [this] { CollectReward(); });
}

// The callback is stored before the box is shown, so it is in place for the first tap.
void UILeaderboardRewardDialogBox::Setup(std::function<void()> inOnCollected) {
    mOnCollected = std::move(inOnCollected);
    Show();
}

void UILeaderboardRewardDialogBox::Show() {
    UIDialogBox::Show();
    const LeaderboardManager& manager = Manager();
    const LeaderboardTables& tables = manager.tables;
    using enum LeaderboardRewardType;
    bool isMonthly = manager.IsMonthlyRewardAvailable(), isWeekly = manager.IsWeeklyRewardAvailable();
    SetActive(containers.at(0), isMonthly);
    SetActive(containers.at(1), isWeekly);
    // The week goes first because both calls fill the same leaderboardEntry. When both rewards are
    // due, the month's entry is written last and stays, which matches the title below.
    if (isWeekly)
        ShowReward(1,
                   manager.weeklyReputationRewardsTable.GetReward(
                       tables.GetPreviousLeaderboardPosition(ReputationWeekly)),
                   tables.previousPlayerWeeklyReputationEntry);
    const auto& last = tables.previousPlayerReputationEntry;
    if (isMonthly)
        ShowReward(0,
                   manager.reputationRewardsTable.GetReward(
                       tables.GetPreviousLeaderboardPosition(ReputationMonthly)),
                   last);
    titleLabel->SetText(Localisation::Localise(isMonthly ? monthlyTitle : weeklyTitle));
    // Uses last month's final place, counted from 0: with 20 qualifying places, position 19 is in
    // and 20 is out.
    SetActive(qualifiedContainer,
              isMonthly && last && last->position < UILeaderBoardEntry::GetQualifyingPlaces());
    if (teamData) teamData->Setup(BaseGameManager::GetTeam());
}

void UILeaderboardRewardDialogBox::ShowReward(size_t inBlock, const LeaderboardRewardEntry* inReward,
                                              const LeaderboardTables::Entry& inEntry) {
    // Set up as a weekly row for the month as well, so the row itself doesn't show the qualifying
    // mark; qualifiedContainer does that here.
    if (leaderboardEntry) leaderboardEntry->Setup(inEntry, LeaderboardManager::LeaderboardType::XPWeekly);
    if (inEntry)
        GameUtility::SetTextOptional(positionLabels.at(inBlock),
                                     GameUtility::GetOrdinalText(inEntry->position + 1));
    // A place without a reward still has its row and position shown.
    if (!inReward) return;
    // percentageEnd is in percent and the formatter gets a fraction: 25 is passed as 0.25.
    GameUtility::SetTextOptional(
        percentageLabels.at(inBlock),
        Localisation::Localise(topText) +
            GameUtility::FormatPercent(static_cast<float>(inReward->percentageEnd) / 100));
    bool isMoney = inReward->money >= 1;
    // Only one currency is shown, and money wins if both are set. An amount below 1 leaves the
    // label untouched.
    int32_t amount = isMoney ? inReward->money : inReward->influence;
    if (amount >= 1)
        GameUtility::SetTextOptional(rewardLabels.at(inBlock),
                                     GameUtility::GetAutoScaledCurrencyString(
                                         static_cast<float>(amount), GameUtility::CurrencyMode::Full,
                                         isMoney ? Currency::Money : Currency::Influence,
                                         GameUtility::Sign::Always));
}

void UILeaderboardRewardDialogBox::CollectReward() {
    Manager().CollectLeaderboardReward([self = Ref(*this)] {
        // The box may be gone when the answer comes.
        if (!self) return;
        self->Hide();
        // Taken out before the call, so it runs once even if collecting reports back again, and
        // may set up the box anew.
        if (auto onCollected = std::exchange(self->mOnCollected, nullptr)) onCollected();
    });
}
