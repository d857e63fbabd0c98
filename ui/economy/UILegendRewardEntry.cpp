#include "ui/economy/UILegendRewardEntry.h"

#include "app/Game.h"
#include "app/NumberFormat.h"
#include "app/SaveData.h"
#include "app/UISetters.h"
#include "club/FootballerPackDatabase.h"
#include "club/LegendRewardsDatabase.h"
#include "club/LegendsManager.h"
#include "club/LegendsUserData.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "economy/FinancesManager.h"
#include "ui/economy/LegendsScreen.h"
#include "ui/economy/UIPurchaseFootballerPackDialogBox.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIDialogBoxManager.h"

COMPONENT_TYPE(UILegendRewardEntry)

using GameUtility::SetActive;

namespace {

struct Shown {
    Sprite sprite;
    std::string text;
};

Shown GetShown(const LegendRewardsEntry& inEntry) {
    using enum LegendRewardsEntry::RewardType;
    auto getAmount = [&] { return GameUtility::ConvertToNumberWithCommas(std::stoi(inEntry.rewardData)); };
    switch (inEntry.rewardType) {
    case Tokens:
        return {UIColors::Instance().GetCurrencySprite(Currency::Influence), getAmount()};
    case SoftCurrency:
        return {UIColors::Instance().GetCurrencySprite(Currency::Money), getAmount()};
    case Pack:
        return {GameUtility::GetFootballerPackSprite(inEntry.rewardData),
                Localisation::Localise(
                    Databases::Get().footballerPackDatabase->GetFootballerPack(inEntry.rewardData)->nameID)};
    case LegendPlayer:
        return {Sprite("icons/legend-points"),
                Footballer(std::stoi(inEntry.rewardData), inEntry.id).GetLastName()};
    }
    return {};
}

}

void UILegendRewardEntry::Created() {
    collectButton->onClick.ListenAlways([this] { OnCollectButton(); });
}

void UILegendRewardEntry::Setup(const LegendRewardsEntry& inEntry) {
    mEntry = &inEntry;
    GetObject().SetActive(true);
    const auto& claimed = BaseGameManager::GetTeam().data->legendsUserData->claimedRewards;
    bool isClaimed = std::ranges::find(claimed, inEntry.id) != claimed.end();
    bool isReady = Game::instance->legendsManager->IsReadyToClaim(inEntry);
    SetActive(readyToClaimContainers, isReady);
    SetActive(claimedContainers, isClaimed);
    SetActive(inactiveContainers, !isReady && !isClaimed);
    GameUtility::SetTextOptional(levels, std::to_string(inEntry.id + 1));
    Shown shown = GetShown(inEntry);
    picture->SetPicture(shown.sprite);
    GameUtility::SetTextOptional(amount, shown.text);
}

void UILegendRewardEntry::OnCollectButton() {
    Game::instance->financesManager->SetParticleTranforms(Rectangle::Of(picture->GetObject()), {},
                                                          Rectangle::Of(picture->GetObject()));
    Game::instance->legendsManager->ClaimLegendsReward(*mEntry, [entry = mEntry] {
        if (auto* screen = UIManager::instance->GetScreen<LegendsScreen>()) screen->RefreshEntries();
        if (entry->rewardType == LegendRewardsEntry::RewardType::Pack)
            UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseFootballerPackDialogBox>()->Show(
                entry->rewardData);
    });
}
