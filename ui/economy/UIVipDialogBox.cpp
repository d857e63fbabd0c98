/*
 * Fills and opens the dialog that sells the VIP pass, and keeps the store's entry for the pass in
 * step with what the user owns. Open hands its callback through SetupDialog to the shop entry
 * inside the dialog, then shows the dialog. The store's entry works by polling: Step compares what
 * is on screen with the state of the store manager and runs Setup again when they differ. Dialog
 * and entry take their sums over all days from the same calculation, so they agree.
 */
#include "ui/economy/UIVipDialogBox.h"

#include "backend/TimeManager.h"
#include "career/Game.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "data/StoreDesignData.h"
#include "data/TimeFormat.h"
#include "economy/FinancesManager.h"
#include "economy/Shown.h"
#include "economy/StoreManager.h"
#include "economy/StoreUserData.h"
#include "economy/VIPReward.h"
#include "ui/economy/UIBaseShopEntry.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UITextLinkOpener.h"

COMPONENT_TYPE(UIVipDialogBox)
COMPONENT_TYPE(UIVipItemEntry)
SHOWS(VIPOffer, inOffer) { UIVipDialogBox::Open(nullptr); }
SHOWS(VIPOfferTaken, inOffer) { UIManager::instance->dialogBoxManager->GetDialog<UIVipDialogBox>()->Hide(); }

using GameUtility::SetTextOptional;

namespace {

constexpr int32_t onlyText = 10000643, getPassText = 10001385;

// Forces a sign in front of the amount, because these are gifts. The price in SetupDialog is
// formatted without that option.
std::string GetAmount(int32_t inAmount, Currency inCurrency) {
    return GameUtility::GetAutoScaledCurrencyString(
        static_cast<float>(inAmount), GameUtility::CurrencyMode::Full, inCurrency, GameUtility::Sign::Always);
}

StoreManager& GetStore() { return *Game::instance->storeManager; }

}

void UIVipDialogBox::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(termsOfServiceButton, &UITextLinkOpener::OpenTerms);
    GameUtility::AddOnClickListener(privacyPolicyButton, &UITextLinkOpener::OpenPrivacyPolicy);
}

void UIVipDialogBox::Open(std::function<void()> inOnBought) {
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIVipDialogBox>();
    dialog->SetupDialog(std::move(inOnBought));
    dialog->Show();
}

void UIVipDialogBox::SetupDialog(std::function<void()> inOnBought) {
    VIPReward::Amounts sum = VIPReward::GetMaxVIPReward(Databases::Get());
    cashSumLabel->SetText(GetAmount(sum.money, Currency::Money));
    tokensSumLabel->SetText(GetAmount(sum.influence, Currency::Influence));
    // Set ahead of the early return below, so that the action of an earlier opening is replaced
    // even while there is no product. A nullptr given to Open arrives here as an empty function.
    vipStoreEntry->SetOnPurchaseAction(std::move(inOnBought));
    const StoreProduct* pass = GetStore().GetVIPStoreItem();
    if (!pass) return; // the catalogue isn't there yet
    vipStoreEntry->Setup(*pass);
    // Comes after Setup, so that this text is the last one written to the button.
    if (vipStoreEntry->financesButton)
        SetTextOptional(vipStoreEntry->financesButton->actionLabel, Localisation::Localise(getPassText));
    std::string price = GameUtility::GetAutoScaledCurrencyString(
        static_cast<float>(pass->GetCurrencyCost(Currency::Influence)), GameUtility::CurrencyMode::Full,
        Currency::Influence);
    priceLabel->SetText(Localisation::Localise(onlyText, {.stringValue1 = price}));
}

void UIVipItemEntry::Created() {
    MoreInfoButton->onClick.ListenAlways([] { UIVipDialogBox::Open(nullptr); });
    // The places for the particles are set before the request, so they are known whenever the
    // reward comes in.
    claimReward->onClick.ListenAlways([this] {
        auto& place = claimReward->GetRectangle();
        Game::instance->financesManager->SetParticleTranforms(place, {}, place);
        GetStore().RequestVIPReward();
    });
}

void UIVipItemEntry::Setup() {
    // Without the pass the first container shows. With it the owned one does, together with either
    // the locked or the collect one.
    bool isActive = GetStore().GetUserData().isVIPpassActive, isDue = GetStore().IsVIPRewardAvailable();
    notOwnedContainer->SetActive(!isActive);
    ownedContainer->SetActive(isActive);
    lockedContainer->SetActive(isActive && !isDue);
    // Step compares this container with IsVIPRewardAvailable. If it were switched by any other
    // condition, Step could find a difference in each frame and run Setup over and over.
    collectContainer->SetActive(isDue);
    const auto& design = PlayFabInterfaces::StoreDesignData::Instance();
    SetTextOptional(rewardMoneyLabel, GetAmount(design.vipMoneyAmount, Currency::Money));
    SetTextOptional(rewardInfluenceLabel, GetAmount(design.vipInfluenceAmount, Currency::Influence));
    VIPReward::Amounts sum = VIPReward::GetMaxVIPReward(Databases::Get());
    SetTextOptional(totalRewardMoneyLabel, GetAmount(sum.money, Currency::Money));
    SetTextOptional(totalRewardInfluenceLabel, GetAmount(sum.influence, Currency::Influence));
    ShowTimes();
}

void UIVipItemEntry::Step() {
    // GetStore dereferences Game::instance, so the store may only be asked after this check.
    if (!Game::IsActive()) return;
    // A new gift may arrive or the pass may run out while this is shown.
    bool isActive = GetStore().GetUserData().isVIPpassActive;
    // The containers themselves remember the state last shown, so no extra fields are needed.
    // Setup ends with ShowTimes, which is why the times need no second call here.
    if (isActive != ownedContainer->IsActive() ||
        GetStore().IsVIPRewardAvailable() != collectContainer->IsActive())
        return Setup();
    if (isActive) ShowTimes();
}

void UIVipItemEntry::ShowTimes() {
    const StoreUserData& data = GetStore().GetUserData();
    TimeSpan left = GetStore().GetTimeToVIPRewardUnlock();
    // A time of 0 gives "-". Otherwise two hours left give a countdown, and nothing left gives an
    // empty text.
    SetTextOptional(timeToCollectLabels, data.vipRewardInteractionTimeUTC == 0 ? "-"
                                         : left > TimeSpan() ? GameUtility::GetShortTimeSpanString(left)
                                                             : "");
    SetTextOptional(timeLeftLabel, GameUtility::GetShortTimeSpanString(
                                       DateTime(data.vipPassExpirationTimeUTC) - TimeManager::UTCNow()));
}
