/*
 * Offers a paid bundle together with free gifts and shows for each whether it is claimed, open or
 * locked. The dialog's Show fills the entries from the store product and the gift data, while the
 * states come from the user's legends data. When a purchase or a claim reports back, ShowAgain
 * runs Show once more, so the entries follow the changed data. Step watches the end of the offer.
 */
#include "ui/economy/UILegendBundleDialogBox.h"

#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "club/LegendsManager.h"
#include "club/LegendsUserData.h"
#include "club/Team.h"
#include "data/NumberFormat.h"
#include "economy/FinancesManager.h"
#include "economy/StoreManager.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UILegendBundleEntry)
COMPONENT_TYPE(UILegendBundleDialogBox)

using GameUtility::SetActive;

namespace {

constexpr int32_t buyText = 10001373, collectText = 10000277;
constexpr std::string_view bundleID = "vav_football_legend_bundle";

// Follows the pointers without a test, so the team and its data must be there. Step checks for an
// active game before it calls this.
const LegendsUserData& GetData() { return *BaseGameManager::GetTeam().data->legendsUserData; }

// Updates all entries, as each purchase or gift changes the state of the others.
void ShowAgain() {
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UILegendBundleDialogBox>();
    // The answer to a purchase may come after the user has closed the dialog, which must not open
    // again then.
    if (dialog->IsShown()) dialog->Show();
}

}

void UILegendBundleEntry::Setup(const StoreProduct& inProduct) {
    SetupCurrencies(inProduct.GetStoreBundleCustomData().lpAmount,
                    inProduct.GetCurrencyReward(Currency::Influence),
                    inProduct.GetCurrencyReward(Currency::Money));
    // Open is the opposite of claimed here, so the bundle itself doesn't show as locked.
    ShowState(GetData().bundlePurchased, !GetData().bundlePurchased);
    actionButton->Setup(Localisation::Localise(buyText),
                        {.money = inProduct.GetCurrencyCost(Currency::Money),
                         .influence = inProduct.GetCurrencyCost(Currency::Influence)},
                        [this] {
                            StoreManager& store = *Game::instance->storeManager;
                            SetParticles();
                            // Looked up again at the click, as the product given to Setup is a
                            // reference that need not live as long as the button.
                            if (const auto* product = store.GetStoreProductById(bundleID))
                                store.PurchaseCatalogItem(*product, ShowAgain);
                        });
}

void UILegendBundleEntry::Setup(const Gift& inReward, int32_t inIndex) {
    SetupCurrencies(inReward.legendPoints, inReward.hardCurrency, inReward.softCurrency);
    const auto& claimed = GetData().bundleUpsellFreeRewardsClaimed;
    // A missing list means that nothing is claimed yet. Gifts are known by their index, so a list
    // with just 1 marks the second gift as claimed and not the first.
    ShowState(claimed && std::ranges::find(*claimed, inIndex) != claimed->end(),
              GetData().CanClaimBundleGift(inIndex));
    actionButton->Setup(Localisation::Localise(collectText), {}, [this, inIndex] {
        SetParticles();
        Game::instance->legendsManager->ClaimFreeLegendBundleReward(inIndex, [] {
            ShowAgain();
            UIManager::instance->RefreshCurrentScreen(false); // shows the new points
        });
    });
    // Must come after Setup, which shows this container again for the word that stands for a free
    // price.
    SetActive(actionButton->priceContainer, false); // two of them side by side have room for one word
}

void UILegendBundleEntry::SetParticles() {
    auto& place = Rectangle::Of(GetObject());
    // All three places are this entry, whichever currency it gives. Both actions set them before
    // their request, so they are in place when the answer comes.
    Game::instance->financesManager->SetParticleTranforms(place, place, place);
}

void UILegendBundleEntry::ShowState(bool isClaimed, bool isOpen) {
    SetActive(claimedContainers, isClaimed);
    SetActive(unlockContainers, isOpen);
    SetActive(lockedContainers, !isClaimed && !isOpen);
}

void UILegendBundleEntry::SetupCurrencies(int32_t inLegendPoints, int32_t inInfluence, int32_t inMoney) {
    auto show = [](const Ref<Label>& label, int32_t amount) {
        if (!label) return;
        // Switches the parent, so what shares it with the label disappears too when the amount is
        // 0.
        label->GetObject().Parent()->SetActive(amount > 0);
        label->SetText("+" + GameUtility::ConvertToNumberWithCommas(amount));
    };
    show(lpLabel, inLegendPoints);
    show(hardCurrencyLabel, inInfluence);
    show(softCurrencyLabel, inMoney);
}

void UILegendBundleDialogBox::Show() {
    UIDialogBox::Show();
    const StoreProduct* bundle = Game::instance->storeManager->GetStoreProductById(bundleID);
    SetActive(storeEntry, bundle != nullptr);
    if (bundle) storeEntry->Setup(*bundle);
    const auto& gifts = PlayFabInterfaces::FreeRewardDesignData::Instance().legendFreeRewards;
    // The scene sets how many gifts can appear. With 2 entries and 1 gift the second entry is
    // hidden; a third gift would have no entry. The index passed on is also the one used to claim
    // the gift.
    for (size_t i = 0; i < freeRewardEntries.size(); i++) {
        SetActive(freeRewardEntries[i], i < gifts.size());
        if (i < gifts.size()) freeRewardEntries[i]->Setup(gifts[i], static_cast<int32_t>(i));
    }
    Game::instance->legendsManager->SetBundleTimer(legendBundleTimerLabel);
}

// Closes the dialog if the offer ends while it is open.
void UILegendBundleDialogBox::Step() {
    // The test for a game comes first, as GetData needs one. The offer counts as over in the very
    // tick in which the timer is reached.
    if (Game::IsActive() && GetData().bundleUpsellTimer <= TimeManager::UTCNow().ticks) Hide();
}
