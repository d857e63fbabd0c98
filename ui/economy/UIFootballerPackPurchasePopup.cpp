/*
 * Fills a short offer from a store product and reports the user's consent through a callback. Show
 * keeps the callback, sets up the price button and lists what the first pack guarantees. The price
 * button leads to OnPurchaseButton, which hides the popup and runs the callback once.
 */
#include "ui/economy/UIFootballerPackPurchasePopup.h"

#include "club/FootballerPackDatabase.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "economy/StoreManager.h"
#include "ui/club/UICardColors.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/economy/UIPackInfoPopup.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"

#include <algorithm>

COMPONENT_TYPE(UIPurchaseFootballerPackGuaranteeEntry)
COMPONENT_TYPE(UIFootballerPackPurchasePopup)

void UIPurchaseFootballerPackGuaranteeEntry::Show(PackTier inLeast, int32_t inCount) {
    GetObject().SetActive(true);
    colors->Setup(inLeast, inLeast, true, false);
    cardCount->SetText(fmt::format("×{}", inCount));
}

void UIFootballerPackPurchasePopup::Created() {
    GameUtility::AddOnClickListener(closeButton, [this] { Hide(); });
}

void UIFootballerPackPurchasePopup::Show(const StoreProduct& inStoreProduct,
                                         std::function<void()> inOnConfirmPurchase) {
    GetObject().SetActive(true);
    mOnConfirmPurchase = std::move(inOnConfirmPurchase);
    headerLabel->SetText(inStoreProduct.GetName());
    descriptionLabel->SetText(inStoreProduct.GetDescription());
    descriptionLabel->GetObject().SetActive(!inStoreProduct.GetDescription().empty());
    constexpr int32_t buyText = 10001373;
    financesButton->Setup(Localisation::Localise(buyText),
                          {.money = inStoreProduct.GetCurrencyCost(Currency::Money),
                           .influence = inStoreProduct.GetCurrencyCost(Currency::Influence)},
                          [this] { OnPurchaseButton(); });

    // The rows are reused, so those of an earlier pack with a longer list must not stay visible.
    guarantees->HideAllEntries();
    const auto& packs = inStoreProduct.GetStoreBundleCustomData().footballerPacks;
    const FootballerPackEntry* pack =
        packs.empty() ? nullptr : Databases::Get().footballerPackDatabase->GetFootballerPack(packs[0].id);
    // Without a pack to look up, the texts and the price are ready but the list stays empty.
    if (!pack) return;
    packSprite->SetPicture(GameUtility::GetFootballerPackSprite(pack->id));
    UIPackInfoPopup::ForEachTable(*pack, [&](int32_t count, bool, const auto& rates) {
        // The lowest tier in a table is what its cards are sure to reach. Count is the start value
        // that real tiers replace: a table of 3 cards with tiers 2 and 4 gives tier 2 and ×3.
        PackTier least = PackTier::Count;
        for (const auto& entry : rates)
            least = std::min(least, entry.tier);
        guarantees->GetOrCreateNextItem<UIPurchaseFootballerPackGuaranteeEntry>()->Show(least, count);
    });
}

void UIFootballerPackPurchasePopup::OnPurchaseButton() {
    Hide();
    // Taken out before the call, so the action may show the popup again with a new callback.
    if (auto action = std::exchange(mOnConfirmPurchase, nullptr)) action();
}
