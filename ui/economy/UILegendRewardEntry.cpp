/*
 * Fills one entry of the legend rewards and handles its two buttons. Setup keeps a pointer to the
 * reward and derives the whole look from it: whether it is claimed, ready or neither, and whether
 * a pile with an amount or a player's card is shown. A press on the collect button claims the
 * reward through the legends manager, whose callback refreshes the screen and does what the kind
 * of reward still needs. Setup has to run before a claim, because OnCollectButton reads the reward
 * through that pointer.
 */
#include "ui/economy/UILegendRewardEntry.h"

#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/FootballerPackDatabase.h"
#include "club/LegendRewardsDatabase.h"
#include "club/LegendsManager.h"
#include "club/LegendsUserData.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "economy/FinancesManager.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UIPlayerInfoDialogBox.h"
#include "ui/economy/LegendsScreen.h"
#include "ui/economy/PackRevealScreen.h"
#include "ui/economy/UIPurchaseFootballerPackDialogBox.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UILegendRewardEntry)

using GameUtility::SetActive;

namespace {

constexpr int32_t legendText = 10002227;

// Up to these, a reward is one of the small ones.
constexpr int32_t smallTokens = 50, smallMoney = 150'000;

struct Shown {
    Sprite sprite;
    std::string text;
    int32_t count = 1; // how large its pile is
};

Shown GetShown(const LegendRewardsEntry& inEntry) {
    using enum LegendRewardsEntry::RewardType;
    // rewardData must hold a number for these kinds, as std::stoi throws otherwise. The limit
    // itself still counts as small: 50 tokens give a pile of 1, 51 give a pile of 4.
    auto getMoney = [&](Currency currency, int32_t mostOfSmall) {
        int32_t amount = std::stoi(inEntry.rewardData);
        return Shown{UIColors::Instance().GetCurrencySprite(currency),
                     "+" + GameUtility::ConvertToNumberWithCommas(amount), amount <= mostOfSmall ? 1 : 4};
    };
    switch (inEntry.rewardType) {
    case Tokens:
        return getMoney(Currency::Influence, smallTokens);
    case SoftCurrency:
        return getMoney(Currency::Money, smallMoney);
    case Pack:
        // Here rewardData is the key of a pack, not an amount, and the database must know it,
        // since its nameID is read straight away.
        return {GameUtility::GetFootballerPackSprite(inEntry.rewardData),
                Localisation::Localise(
                    Databases::Get().footballerPackDatabase->GetFootballerPack(inEntry.rewardData)->nameID)};
    case LegendPlayer:
        return {Sprite(), Localisation::Localise(legendText)};
    }
    return {};
}

bool IsLegend(const LegendRewardsEntry& inEntry) {
    return inEntry.rewardType == LegendRewardsEntry::RewardType::LegendPlayer;
}

// The legend looks as he will in the squad.
std::shared_ptr<Footballer> MakeLegend(const LegendRewardsEntry& inEntry) {
    // For a legend rewardData is the footballer's id, and the same number serves as both
    // arguments.
    int32_t id = std::stoi(inEntry.rewardData);
    return std::make_shared<Footballer>(id, id);
}

}

void UILegendRewardEntry::Created() {
    collectButton->onClick.ListenAlways([this] { OnCollectButton(); });
    viewPlayerButton->onClick.ListenAlways([this] {
        if (mEntry && IsLegend(*mEntry))
            UIManager::instance->dialogBoxManager->GetDialog<UIPlayerInfoDialogBox>()->Setup(
                MakeLegend(*mEntry));
    });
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
    // Ids count from 0 but levels are shown from 1, so the reward with id 0 appears as level 1.
    GameUtility::SetTextOptional(levels, std::to_string(inEntry.id + 1));
    Shown shown = GetShown(inEntry);
    bool isLegend = IsLegend(inEntry);
    pile->GetObject().SetActive(!isLegend);
    viewPlayerButton->GetObject().SetActive(isLegend);
    if (isLegend) {
        playerData->Setup(MakeLegend(inEntry));
    } else {
        pile->Setup(shown.sprite, shown.count);
    }
    GameUtility::SetTextOptional(amount, shown.text);
}

void UILegendRewardEntry::OnCollectButton() {
    auto& source = Rectangle::Of(pile->GetObject());
    Game::instance->financesManager->SetParticleTranforms(source, {}, source);
    // The callback copies the pointer instead of capturing this, so it doesn't need the component
    // any more when the claim is answered. The reward itself must still exist then.
    Game::instance->legendsManager->ClaimLegendsReward(*mEntry, [entry = mEntry] {
        if (auto* screen = UIManager::instance->GetScreen<LegendsScreen>()) screen->RefreshEntries();
        if (IsLegend(*entry))
            BaseGameManager::GetTeam().squadManager.AddNewFootballerStatus(std::stoi(entry->rewardData));
        // For the other kinds nothing is left to do here; only a pack still has to be opened.
        if (entry->rewardType != LegendRewardsEntry::RewardType::Pack) return;
        // With a full squad the pack can't be opened: the dialog asks whom to release.
        if (BaseGameManager::GetTeam().squadManager.IsSquadFull())
            return UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseFootballerPackDialogBox>()
                ->Show(entry->rewardData);
        UIManager::instance->ChangeScreen<PackRevealScreen>(
            true, [pack = entry->rewardData](PackRevealScreen& screen) {
                screen.AddFootballerPackReveal(pack, nullptr);
            });
    });
}
