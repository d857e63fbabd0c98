/*
 * Announces the stand whose job finishes next and, if the level rose, the reward won or still to
 * come. Setup has to run while that job still exists and before new rewards are claimed, because
 * it reads the stand from the job and keeps the reward count that ShowReward later compares with.
 * SetRewardState then fills in the rewards, and SetContinueState(true) swaps the spinner for the
 * button that closes the widget and runs the caller's action. A smaller component shows a single
 * reward row.
 */
#include "ui/stadium/UIStadiumUpgradeCompleteWidget.h"

#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/PlayerUserData.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "data/StadiumDesignData.h"
#include "stadium/management/StadiumManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UITopBar.h"
#include "ui/stadium/StadiumTexts.h"
#include "ui/stadium/StandPicture.h"

#include <algorithm>

COMPONENT_TYPE(UIStadiumRegionRewardEntry)
COMPONENT_TYPE(UIStadiumUpgradeCompleteWidget)

using GameUtility::SetActive;
using GameUtility::SetTextOptional;
using PlayFabInterfaces::StadiumDesignData;

namespace {

constexpr int32_t zoneOpenText = 10040003, nextRewardText = 10025802, earnedText = 10025803,
                  levelText = 10040000;

StadiumManager& Manager() { return *Game::instance->stadiumManager; }

bool UnlocksTraining(const BuildJob& inJob) {
    // A job that isn't a level-up never counts; otherwise the capacity before the jobs is compared
    // with the stadium's capacity.
    return inJob.isLevelUp &&
           Manager().OpensTrainingSlot(Manager().GetCapacityBeforeJobs(), Manager().GetStadiumCapacity());
}

int32_t CountRewards() {
    return StadiumDesignData::Instance().CountClaimedRewards(Manager().GetData().stadiumRewardLevelClaimed);
}

// The first look with the roof of this style. Null if the style has none.
const StadiumDatabaseGroupEntry* FindLookWithRoof(int32_t inStyle) {
    const StadiumDatabaseEntry* roof =
        inStyle > 0 ? Databases::Get().stadiumDatabase->GetRoofEntry(inStyle) : nullptr;
    const auto& groups = Databases::Get().stadiumGroupDatabase->groups;
    // A style of 0 or less, or one without a roof entry, ends up as groups.end() and so as null.
    // The result points into the database's own list.
    auto look = roof ? std::ranges::find(groups, roof->ID, &StadiumDatabaseGroupEntry::roofID) : groups.end();
    return look != groups.end() ? &*look : nullptr;
}

}

void UIStadiumRegionRewardEntry::Setup(const PlayFabInterfaces::StadiumRegionRewardData& inRow) {
    // The text is set even for 0; it is the container that hides a reward the level doesn't bring.
    auto show = [](const Ref<Label>& label, const Ref<Object>& container, int32_t value,
                   const std::string& text) {
        SetTextOptional(label, text);
        SetActive(container, value > 0);
    };
    auto number = [](int32_t value) { return GameUtility::ConvertToNumberWithCommas(value); };
    SetTextOptional(levelLabel, Localisation::Localise(levelText, {.intValue1 = inRow.stadiumRewardIndex}));
    show(fansPerMatchLabel, fansPerMatchContainer, inRow.fansPerMatch,
         "+" + std::to_string(inRow.fansPerMatch));
    show(stadiumIncomeCashLabel, stadiumIncomeCashContainer, inRow.stadiumIncomeCash,
         number(inRow.stadiumIncomeCash));
    show(tokenlabel, tokenContainer, inRow.tokenInstant, number(inRow.tokenInstant));
    show(stadiumBrickLabel, stadiumBrickContainer, inRow.stadiumBrickInstant,
         number(inRow.stadiumBrickInstant));
    // The piece's number is used as a roof style here, and the container shows only if some look
    // has that roof.
    const StadiumDatabaseGroupEntry* look = FindLookWithRoof(inRow.stadiumPieceIDInstant);
    SetActive(stadiumPieceContainer, look != nullptr);
    if (stadiumPieceImage && look) stadiumPieceImage->Show(*look);
}

void UIStadiumUpgradeCompleteWidget::Created() {
    continueButton->onClick.ListenAlways([this] { OnContinueButton(); });
}

void UIStadiumUpgradeCompleteWidget::Setup(std::function<void()> inOnContinue) {
    mOnContinueAction = std::move(inOnContinue);
    // SetContinueState returns early when nothing changes, so the flag is made true first. Without
    // this the spinner and button would not be touched on the first use, when the flag is still
    // false.
    mCanContinue = true;
    SetContinueState(false);
    Direction direction = Manager().GetJobDirectionFinishingNext();
    SetTextOptional(standUpgradeLabel, StadiumTexts::GetStandName(direction));
    SetActive(standUpgradeImage, direction != Direction::None);
    SetActive(trainingUnlockContainer, false);
    if (direction != Direction::None) {
        const StadiumStandUserData& stand = Manager().stadium->GetStandData(direction);
        GameUtility::SetSpriteOptional(standUpgradeImage,
                                       StandPicture::Draw(stand, Manager().HasOnlyNewWalls()));
        SetActive(trainingUnlockContainer, UnlocksTraining(*stand.buildJob));
    }
    mRewardsBefore = CountRewards();
    // ShowReward may return early or not be called at all, so whatever an earlier use left visible
    // is hidden here.
    SetActive(rewardLabel, false);
    SetActive(rewardLockedContainer, false);
    SetActive(rewardEntry, false);
    SetActive(zoneContainer, false);
    GetObject().SetActive(true);
}

void UIStadiumUpgradeCompleteWidget::SetRewardState(bool inLevelIncreased) {
    const StadiumUserData& data = Manager().GetData();
    // Without a higher level, or without a preset for the current prestige index, neither the
    // reward nor the zone shows.
    bool hasRegion = inLevelIncreased && data.ContainsPreset(data.currentPrestigeIndex);
    if (hasRegion) ShowReward();
    const auto& rules = StadiumDesignData::Instance();
    int32_t zone = data.GetOpenedZone(*Databases::Get().stadiumRegionDatabase, rules.stadiumUpgradeMax);
    SetTextOptional(zoneUnlockedLabel, Localisation::Localise(zoneOpenText, {.intValue1 = zone}));
    SetActive(zoneContainer, hasRegion && zone > 0);
}

// The reward that has just been won, or else the next one.
void UIStadiumUpgradeCompleteWidget::ShowReward() {
    const auto& rewards = StadiumDesignData::Instance().stadiumUpgradeRewards;
    auto claimed = static_cast<size_t>(CountRewards());
    bool isWon = CountRewards() > mRewardsBefore;
    // With 3 claimed before and 4 now, the reward just won is rewards[3]; with 3 before and still
    // 3, rewards[3] is the next one to come. If nothing was won and all are claimed, there is no
    // row left to show.
    if (!isWon && claimed == rewards.size()) return;
    const auto& reward = rewards[isWon ? claimed - 1 : claimed];
    // At a cumulative level of 7 and a reward at 10 this reads "10 (7/10)".
    std::string levels =
        fmt::format("{1} ({0}/{1})", BaseGameManager::GetTeam().data->playerUserData->cumulativeStadiumLevel,
                    reward.stadiumRewardIndex);
    SetTextOptional(rewardLabel,
                    Localisation::Localise(isWon ? earnedText : nextRewardText, {.stringValue1 = levels}));
    SetActive(rewardLabel, true);
    SetActive(rewardLockedContainer, !isWon);
    SetActive(rewardEntry, true);
    if (!rewardEntry) return;
    rewardEntry->Setup(reward);
    SetActive(rewardEntry->levelLabel, false); // the line above says when it comes
}

void UIStadiumUpgradeCompleteWidget::SetContinueState(bool inCanContinue) {
    if (std::exchange(mCanContinue, inCanContinue) == inCanContinue) return;
    SetActive(spinnerContainer, !inCanContinue);
    SetActive(continueButton, inCanContinue);
}

void UIStadiumUpgradeCompleteWidget::Close() { GetObject().SetActive(false); }

void UIStadiumUpgradeCompleteWidget::OnContinueButton() {
    if (!mCanContinue) return;
    // The top bar was hidden: now it shows what was paid and won meanwhile.
    UIManager::instance->navigation->topBar->UpdateFinancesLabel();
    // Closed before the action runs, so the action finds the widget already hidden.
    Close();
    if (mOnContinueAction) mOnContinueAction();
}
