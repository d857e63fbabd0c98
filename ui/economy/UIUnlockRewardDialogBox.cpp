/*
 * Gives out prizes for watched adverts, one tier after another, through a dialog with the list of
 * prizes and through entries that each offer a single one. The current tier in the save data is
 * the state they share: it is the index of the next prize, and the dialog derives from it what is
 * collected, ready or locked. Collect buttons of both kinds lead to WatchForReward, which requests
 * the advert, then the prize, and then refreshes the dialog. The time left in the cycle limits it
 * all: once it has run out, the dialog closes and nothing is offered until new data arrives.
 */
#include "ui/economy/UIUnlockRewardDialogBox.h"

#include "backend/SaveData.h"
#include "career/App.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/FootballerPackDatabase.h"
#include "club/Team.h"
#include "data/NumberFormat.h"
#include "data/TimeFormat.h"
#include "economy/AdvertisementManager.h"
#include "economy/FreeRewardManager.h"
#include "economy/FreeRewardUserData.h"
#include "platform/ui/Animator.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIUnlockRewardDialogBoxEntry)
COMPONENT_TYPE(UIUnlockRewardDialogBox)
COMPONENT_TYPE(UIVideoRewardEntry)

using PlayFabInterfaces::FreeRewardDesignData;
using Reward = FreeRewardDesignData::VideoRewardEntry;

namespace {

constexpr int32_t advertCountText = 10031401, allPrizesText = 10019002;
constexpr TimeSpan patience = TimeSpan::Seconds(30); // for the backend to begin a new cycle

FreeRewardManager& GetRewards() { return *Game::instance->freeRewardManager; }
int32_t GetTier() { return BaseGameManager::GetTeam().data->freeRewardUserData->currentVideoRewardTier; }

// The list depends on the highest league reached, so its length isn't fixed. Tiers are indices
// into it.
std::vector<Reward> GetEntries() {
    return FreeRewardDesignData::Instance().GetEntries(GameUtility::GetHighestLeagueReached());
}

// The meaning of itemValue depends on the type: for a pack it is the kind of pack, for a currency
// the amount. Whatever is neither a pack nor cash is treated as influence.
Sprite GetSprite(const Reward& inReward) {
    using enum PrizeShotRewardDatabase::RewardType;
    if (inReward.itemType == Pack)
        return GameUtility::GetFootballerPackSprite(
            NameOf(static_cast<FootballerPackType>(inReward.itemValue)));
    return UIColors::Instance().GetCurrencySprite(inReward.itemType == Cash ? Currency::Money
                                                                            : Currency::Influence);
}

// A pack shows its quantity, as its value isn't an amount: two packs give "×2", while a currency
// with the value 500 gives "+500".
std::string GetAmount(const Reward& inReward) {
    if (inReward.itemType == PrizeShotRewardDatabase::RewardType::Pack)
        return "×" + std::to_string(inReward.itemQuantity);
    return "+" + GameUtility::ConvertToNumberWithCommas(inReward.itemValue);
}

std::string GetName(const Reward& inReward) {
    using enum PrizeShotRewardDatabase::RewardType;
    constexpr int32_t packText = 10013020, moneyText = 10001442, influenceText = 10001443;
    return Localisation::Localise(inReward.itemType == Pack   ? packText
                                  : inReward.itemType == Cash ? moneyText
                                                              : influenceText);
}

std::string GetTimeLeft() {
    return GameUtility::GetShortTimeSpanString(GetRewards().GetTimeToVideoRewardunlock());
}

}

void UIUnlockRewardDialogBoxEntry::Created() {
    // Passes on where the particles start but not which entry was tapped, as WatchForReward goes
    // by the current tier.
    collectButton->onClick.ListenAlways(
        [this] { UIUnlockRewardDialogBox::WatchForReward(Rectangle::Of(pile->GetObject())); });
}

void UIUnlockRewardDialogBoxEntry::SetupEntry(const Reward& inEntry) {
    bool isPack = inEntry.itemType == PrizeShotRewardDatabase::RewardType::Pack;
    // Levels count from zero, so a currency of level 0 is drawn as one piece and level 2 as three.
    // A pack is always a single picture, with its quantity in the text.
    pile->Setup(GetSprite(inEntry), isPack ? 1 : inEntry.itemLevel + 1);
    GameUtility::SetTextOptional(currencyLabels, GetAmount(inEntry));
    collectButton->SetInteractable(GetRewards().IsVideoRewardAvailable());
}

// With tier 2, entries 0 and 1 are collected, 2 is ready and the rest are locked. Once the tier
// has passed the last index, all are collected.
void UIUnlockRewardDialogBoxEntry::UpdateEntry(int32_t inIndex) {
    GameUtility::SetActive(readyContainer, inIndex == GetTier());
    GameUtility::SetActive(lockedContainer, inIndex > GetTier());
    GameUtility::SetActive(collectedContainer, inIndex < GetTier());
}

void UIUnlockRewardDialogBox::SetupDialog(std::function<void()> inOnCloseCallback) {
    mOnCloseCallback = std::move(inOnCloseCallback);
    std::vector<Reward> entries = GetEntries();
    // The prizes come from the data and the widgets from the scene, so their numbers may differ;
    // the smaller one keeps both indices in range.
    for (size_t i = 0; i < std::min(entries.size(), rewardEntries.size()); i++)
        rewardEntries[i]->SetupEntry(entries[i]);
    UpdateDialogs();
}

void UIUnlockRewardDialogBox::UpdateDialogs() {
    for (size_t i = 0; i < rewardEntries.size(); i++)
        rewardEntries[i]->UpdateEntry(static_cast<int32_t>(i));
}

void UIUnlockRewardDialogBox::Hide() {
    UIDialogBox::Hide();
    // The member is emptied before the call, so the callback runs once at most, and it may set up
    // the dialog again without losing the new callback.
    if (auto onClose = std::exchange(mOnCloseCallback, nullptr)) onClose();
}

void UIUnlockRewardDialogBox::Step() {
    if (!Game::IsActive()) return;
    if (GetRewards().GetTimeToVideoRewardunlock() <= TimeSpan()) return UIDialogBox::Hide();
    GameUtility::SetTextOptional(timeToFreeMoneyResetLabel, GetTimeLeft());
}

// Needs no open dialog, so it can be static. The tier counts from zero but the advert request gets
// it counted from one: the first prize passes 1.
void UIUnlockRewardDialogBox::WatchForReward(Ref<Rectangle> inParticleSpawnTransform) {
    App::instance->advertisementManager->RequestAdvert(
        AdvertisementManager::AdPlacementType::DailyVideoRewards,
        [inParticleSpawnTransform] {
            // The game may have ended during the advert, and GetRewards needs its instance.
            if (!Game::IsActive()) return;
            GetRewards().RequestVideoReward(inParticleSpawnTransform, [] {
                UIManager::instance->dialogBoxManager->GetDialog<UIUnlockRewardDialogBox>()->UpdateDialogs();
            });
        },
        GetTier() + 1);
}

void UIVideoRewardEntry::Created() {
    collectButton->onClick.ListenAlways([this] { OnCollectReward(); });
}

void UIVideoRewardEntry::Setup(bool inGetMaxTier) {
    mIsMaxEntry = inGetMaxTier;
    TimeSpan left = GetRewards().GetTimeToVideoRewardunlock();
    // Ten seconds after the end the entry just hides; after 31 seconds it also asks for new data.
    // The entry for the last prize never asks.
    if (!mIsMaxEntry && left < -patience)
        GetRewards().RefreshFreeRewardGlobalData([self = Ref(*this)] {
            // Goes on only if a new cycle is running. This also keeps the nested Setup from
            // requesting again, which could otherwise repeat without end. Listeners are told after
            // Setup, when the entry shows the new prize.
            if (!self || GetRewards().GetTimeToVideoRewardunlock() <= TimeSpan()) return;
            self->Setup(false);
            self->onNewCycle();
        });
    std::vector<Reward> entries = GetEntries();
    // With five prizes the last one is index 4, and tier 5 means that all are collected. For an
    // empty list the subtraction wraps round to a huge number. The range check in isOffered hides
    // the entry in both of these cases, before the index is used.
    auto shown = mIsMaxEntry ? entries.size() - 1 : static_cast<size_t>(GetTier());
    bool isOffered = left > TimeSpan() && shown < entries.size() && (!mIsMaxEntry || GetTier() == 0) &&
                     GetRewards().IsVideoRewardAvailable() && AdvertisementManager::HasRewardedVideos() &&
                     Game::instance->tutorialManager->IsFreeToExplore();
    GetObject().SetActive(isOffered);
    if (!isOffered) return;
    picture->SetPicture(GetSprite(entries[shown]));
    currencyString->SetText(GetAmount(entries[shown]));
    // The last prize gets another text, as it may be of the same kind as the next one beside it.
    GameUtility::SetTextOptional(nameLabel, mIsMaxEntry ? Localisation::Localise(allPrizesText)
                                                        : GetName(entries[shown]));
    GameUtility::SetTextOptional(timeToNextFreeMoneyLabel, GetTimeLeft());
    GameUtility::SetTextOptional(
        advertCountLabel,
        Localisation::Localise(advertCountText, {.intValue1 = static_cast<int32_t>(entries.size())}));
    if (mIsMaxEntry && animator) animator->Play("Intro");
}

void UIVideoRewardEntry::Step() {
    if (mIsMaxEntry || !Game::IsActive()) return;
    // Hides itself the moment the cycle ends; Setup is what shows it again.
    if (GetRewards().GetTimeToVideoRewardunlock() <= TimeSpan()) return GetObject().SetActive(false);
    GameUtility::SetTextOptional(timeToNextFreeMoneyLabel, GetTimeLeft());
}

void UIVideoRewardEntry::OnCollectReward() {
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIUnlockRewardDialogBox>();
    // The dialog is set up and opened before the advert is requested, so it is there to be
    // refreshed when the prize arrives. Passing nullptr also drops a callback left from an earlier
    // use.
    dialog->SetupDialog(nullptr);
    dialog->Show();
    UIUnlockRewardDialogBox::WatchForReward(Rectangle::Of(currencyString->GetObject()));
}
