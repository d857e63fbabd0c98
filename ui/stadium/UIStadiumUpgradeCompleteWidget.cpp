#include "ui/stadium/UIStadiumUpgradeCompleteWidget.h"

#include "app/Game.h"
#include "app/NumberFormat.h"
#include "app/SaveData.h"
#include "app/UISetters.h"
#include "club/PlayerUserData.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/StadiumDesignData.h"
#include "stadium/management/StadiumManager.h"
#include "ui/stadium/StadiumTexts.h"
#include "ui/stadium/StandPicture.h"

#include <algorithm>

COMPONENT_TYPE(UIStadiumRegionRewardEntry)
COMPONENT_TYPE(UIStadiumUpgradeCompleteWidget)

using GameUtility::SetActive;
using GameUtility::SetTextOptional;
using PlayFabInterfaces::StadiumDesignData;

namespace {

constexpr int32_t zoneText = 10002182;

StadiumManager& Manager() { return *Game::instance->stadiumManager; }

bool UnlocksTraining(const BuildJob& inJob) {
    return inJob.isLevelUp &&
           Manager().OpensTrainingSlot(Manager().GetCapacityBeforeJobs(), Manager().GetStadiumCapacity());
}

// Null if the style has no roof.
const StadiumDatabaseGroupEntry* FindLookWithRoof(int32_t inStyle) {
    const auto& groups = Databases::Get().stadiumGroupDatabase->groups;
    auto look = std::ranges::find_if(groups, [&](const StadiumDatabaseGroupEntry& each) {
        return each.roofID != -1 && each.pieceType == StadiumPiece::Side &&
               Databases::Get().stadiumDatabase->GetStadiumEntry(each.roofID).style == inStyle;
    });
    return inStyle > 0 && look != groups.end() ? &*look : nullptr;
}

}

void UIStadiumRegionRewardEntry::Setup(const PlayFabInterfaces::StadiumRegionRewardData& inRow) {
    auto show = [](const Ref<Label>& label, const Ref<Object>& container, int32_t value, const std::string& text) {
        SetTextOptional(label, text);
        SetActive(container, value > 0);
    };
    auto number = [](int32_t value) { return GameUtility::ConvertToNumberWithCommas(value); };
    show(capacityTargetLabel, capacityTargetContainer, inRow.capacityTarget, number(inRow.capacityTarget));
    show(fansPerMatchLabel, fansPerMatchContainer, inRow.fansPerMatch, "+" + std::to_string(inRow.fansPerMatch));
    show(stadiumIncomeCashLabel, stadiumIncomeCashContainer, inRow.stadiumIncomeCash, number(inRow.stadiumIncomeCash));
    show(tokenlabel, tokenContainer, inRow.tokenInstant, number(inRow.tokenInstant));
    show(stadiumBrickLabel, stadiumBrickContainer, inRow.stadiumBrickInstant, number(inRow.stadiumBrickInstant));
    const StadiumDatabaseGroupEntry* look = FindLookWithRoof(inRow.stadiumPieceIDInstant);
    SetActive(stadiumPieceContainer, look != nullptr);
    if (stadiumPieceImage && look) stadiumPieceImage->Show(*look);
}

void UIStadiumUpgradeCompleteWidget::Created() {
    continueButton->onClick.ListenAlways([this] { OnContinueButton(); });
}

void UIStadiumUpgradeCompleteWidget::Setup(std::function<void()> inOnContinue) {
    mOnContinueAction = std::move(inOnContinue);
    mCanContinue = true;
    SetContinueState(false);
    Direction direction = Manager().GetJobDirectionFinishingNext();
    SetTextOptional(standUpgradeLabel, StadiumTexts::GetStandName(direction));
    SetActive(standUpgradeImage, direction != Direction::None);
    SetActive(trainingUnlockContainer, false);
    if (direction != Direction::None) {
        const StadiumStandUserData& stand = Manager().stadium->GetStandData(direction);
        GameUtility::SetSpriteOptional(standUpgradeImage, StandPicture::Draw(stand, Manager().HasOnlyNewWalls()));
        SetActive(trainingUnlockContainer, UnlocksTraining(*stand.buildJob));
    }
    SetActive(rewardEntry, false);
    SetActive(zoneContainer, false);
    GetObject().SetActive(true);
}

void UIStadiumUpgradeCompleteWidget::SetRewardState(bool inLevelIncreased) {
    using enum StadiumRegionDatabase::ReigonGroup;
    const StadiumUserData& data = Manager().GetData();
    bool hasRegion = inLevelIncreased && data.ContainsPreset(data.currentPrestigeIndex);
    if (hasRegion && rewardEntry)
        rewardEntry->Setup(StadiumDesignData::Instance().GetTargetRewardData(
            BaseGameManager::GetTeam().data->playerUserData->cumulativeStadiumLevel));
    SetActive(rewardEntry, hasRegion);
    SetTextOptional(zoneUnlockedLabel,
                    fmt::format("{} {}", Localisation::Localise(zoneText), Number(data.currentRegionGroup) + 2));
    // There is none after the last one.
    SetActive(zoneContainer, hasRegion && Number(data.currentRegionGroup) < Number(C) &&
                                 Manager().HasUnlockedAllStadiumsOfGroup(data.currentRegionGroup));
}

void UIStadiumUpgradeCompleteWidget::SetContinueState(bool inCanContinue) {
    if (std::exchange(mCanContinue, inCanContinue) == inCanContinue) return;
    SetActive(spinnerContainer, !inCanContinue);
    SetActive(continueButton, inCanContinue);
}

void UIStadiumUpgradeCompleteWidget::Close() { GetObject().SetActive(false); }

void UIStadiumUpgradeCompleteWidget::OnContinueButton() {
    if (!mCanContinue) return;
    Close();
    if (mOnContinueAction) mOnContinueAction();
}
