#include "ui/economy/UIStoreBundleEntry.h"

#include "app/Game.h"
#include "app/NumberFormat.h"
#include "app/TimeFormat.h"
#include "app/UISetters.h"
#include "economy/StoreManager.h"
#include "ui/economy/UIPurchaseFootballerPackDialogBox.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"

COMPONENT_TYPE(UIStoreScreenBundleShopEntry)
COMPONENT_TYPE(UIPurchaseBundleDialogBox)

namespace {

constexpr Currency shownCurrencies[] = {Currency::Money, Currency::Influence, Currency::SuperstarToken,
                                        Currency::SuperLeagueCupTicket};

}

void UIStoreScreenBundleShopEntry::Setup(const StoreProduct& inStoreProduct) {
    UIBaseShopEntry::Setup(inStoreProduct);
    const StoreManager& store = *Game::instance->storeManager;
    ShowRewards(inStoreProduct);
    TimeSpan left = store.GetBundleTimeLeft(inStoreProduct);
    GameUtility::SetActive(limitedTimeContainer, left > TimeSpan());
    GameUtility::SetTextOptional(
        limitedTime, GameUtility::GetSimpleTimeSpanString(left, GameUtility::SpanStyle::ShortHand));
    GameUtility::SetActive(newContainer, store.IsNewBundle(inStoreProduct.GetID()));
}

void UIStoreScreenBundleShopEntry::ShowRewards(const StoreProduct& inProduct) {
    rewards->HideAllEntries();
    auto add = [&](const Sprite& sprite, const std::string& amount) {
        auto* item = rewards->GetOrCreateNextItem<UIRewardItem>();
        item->GetObject().SetActive(true);
        item->Setup(sprite, amount);
    };
    const StoreBundleCustomData& contents = inProduct.GetStoreBundleCustomData();
    for (const StoreBundleFootballerPack& pack : contents.footballerPacks)
        add(GameUtility::GetFootballerPackSprite(pack.id), fmt::format("×{}", pack.amount));
    for (Currency currency : shownCurrencies)
        if (int32_t amount = currency == Currency::SuperLeagueCupTicket
                                 ? contents.cupTicketAmount
                                 : inProduct.GetCurrencyReward(currency);
            amount > 0)
            add(UIColors::Instance().GetCurrencySprite(currency),
                GameUtility::ConvertToNumberWithCommas(amount));
    if (!contents.kitRewardIDs.empty()) add(Sprite("icons/squad"), "+1");
    if (!contents.badgeRewardsIDs.empty()) add(Sprite("icons/emblem"), "+1");
}

void UIStoreScreenBundleShopEntry::OnPurchaseButton() {
    const StoreProduct* product = GetProduct();
    if (!product) return;
    Game::instance->storeManager->OnBundleSeen(product->GetID());
    GameUtility::SetActive(newContainer, false);
    if (buysAtOnce) return UIBaseShopEntry::OnPurchaseButton();
    UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseBundleDialogBox>()->Show(*product);
}

// The packs can be opened at once.
void UIStoreScreenBundleShopEntry::OnPurchaseComplete() {
    UIBaseShopEntry::OnPurchaseComplete();
    const StoreProduct* product = GetProduct();
    if (!product || product->GetStoreBundleCustomData().footballerPacks.empty()) return;
    const StoreBundleFootballerPack& pack = product->GetStoreBundleCustomData().footballerPacks.front();
    UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseFootballerPackDialogBox>()->Show(pack.id,
                                                                                                pack.amount);
}

void UIPurchaseBundleDialogBox::Show(const StoreProduct& inStoreProduct) {
    bundleShopEntry->Setup(inStoreProduct);
    bundleShopEntry->SetOnPurchaseAction([self = Ref(*this)] {
        if (self) self->Hide();
    });
    UIDialogBox::Show();
}
