/*
 * Fills the store's entries from catalogue products and starts their purchases. Setup keeps the
 * product's ID, and a press looks the product up again by it. The base class shows what products
 * have in common; the derived Setups call it first, then add their own parts or hide the entry. A
 * press goes through the virtual OnPurchaseButton, which by default buys at once, while influence
 * in development builds and footballer packs put a dialog or pop-up in between.
 */
#include "ui/economy/UIBaseShopEntry.h"

#include "backend/ClientVersionManager.h"
#include "backend/TimeManager.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "club/FootballerPackDatabase.h"
#include "club/FootballerPackDropRateDatabase.h"
#include "club/FootballerPackManager.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "data/TimeFormat.h"
#include "economy/FinancesManager.h"
#include "economy/StoreManager.h"
#include "economy/StoreUserData.h"
#include "ui/economy/PackRevealScreen.h"
#include "ui/economy/StoreScreen.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

#include <array>

COMPONENT_TYPE(UIBaseShopEntry)
COMPONENT_TYPE(UIMoneyShopEntry)
COMPONENT_TYPE(UIVIPPassShopEntry)
COMPONENT_TYPE(UIBoostShopEntry)
COMPONENT_TYPE(UIPrizeShotShopEntry)
COMPONENT_TYPE(UIFootballerPackShopEntry)

namespace {

constexpr int32_t buyText = 10001373, tierText = 10001566;
// The order decides which currency gets the first label and picture of an entry.
constexpr Currency shownCurrencies[] = {Currency::Money, Currency::Influence, Currency::SuperstarToken};

}

void UIBaseShopEntry::Setup(const StoreProduct& inStoreProduct) {
    // An entry can be set up again with another product, and the last Setup may have hidden it.
    // Derived classes that hide it must therefore do so after this call.
    GetObject().SetActive(true);
    mProductID = inStoreProduct.GetID();
    bool isOwned = inStoreProduct.IsOwnedAndSingleTimePurchase(Game::instance->storeManager->GetUserData());
    GameUtility::SetActive(ownedContainer, isOwned);
    GameUtility::SetActive(containersToTurnOffWhenOwned, !isOwned);
    GameUtility::SetActive(squadFullContainers, BaseGameManager::GetTeam().squadManager.IsSquadFull());
    GameUtility::SetTextOptional(headerLabel, inStoreProduct.GetName());
    GameUtility::SetTextOptional(descriptionLabel, inStoreProduct.GetDescription());
    // The lambda calls the virtual method, so a derived class changes what the button does by
    // overriding OnPurchaseButton alone.
    if (financesButton)
        financesButton->Setup(Localisation::Localise(buyText),
                              {.money = inStoreProduct.GetCurrencyCost(Currency::Money),
                               .influence = inStoreProduct.GetCurrencyCost(Currency::Influence)},
                              [this] { OnPurchaseButton(); });
    GameUtility::SetActive(mostPopularContainers, inStoreProduct.HasTag("most_popular"));
    GameUtility::SetActive(bestValueContainers, inStoreProduct.HasTag("best_value"));
    GameUtility::SetActive(saleContainers, inStoreProduct.IsItemOnSale());
    GameUtility::SetTextOptional(saleTimeLabels,
                                 GameUtility::GetShortTimeSpanString(inStoreProduct.GetItemTimeRemaining()));
    SetupCurrencyLabel(inStoreProduct);
}

void UIBaseShopEntry::SetupCurrencyLabel(const StoreProduct& inProduct) {
    // The next free slot. Currencies that the product doesn't bring take none: with influence and
    // superstar tokens but no money, influence goes to slot 0 and the tokens to slot 1.
    size_t next = 0;
    for (Currency currency : shownCurrencies) {
        int32_t amount = inProduct.GetCurrencyReward(currency);
        if (amount <= 0) continue;
        // The cast drops the fraction: 25 at a multiplier of 1.5 is 37.5 and shows as +37.
        auto inSale = static_cast<int32_t>(static_cast<float>(amount) * inProduct.GetItemSaleMultiplier());
        if (next < rewardCurrencyLabels.size())
            rewardCurrencyLabels[next]->SetText("+" + GameUtility::ConvertToNumberWithCommas(inSale));
        if (next < rewardCurrencyImages.size())
            rewardCurrencyImages[next]->SetPicture(UIColors::Instance().GetCurrencySprite(currency));
        GameUtility::SetTextOptional(preSaleCurrencyLabels,
                                     "+" + GameUtility::ConvertToNumberWithCommas(amount));
        next++;
    }
    // Slots from next on are hidden, or a reused entry would still show currencies of its former
    // product.
    for (size_t i = 0; i < rewardCurrencyLabels.size(); i++)
        GameUtility::SetActive(rewardCurrencyLabels[i], i < next);
    for (size_t i = 0; i < rewardCurrencyImages.size(); i++)
        GameUtility::SetActive(rewardCurrencyImages[i], i < next);
}

// Null if the catalogue has no product with this ID, so callers check the result before they use
// it.
const StoreProduct* UIBaseShopEntry::GetProduct() const {
    return Game::instance->storeManager->GetStoreProductById(mProductID);
}

void UIBaseShopEntry::OnPurchaseButton() { Purchase(mProductID); }

void UIBaseShopEntry::Purchase(const std::string& inProductID) {
    if (!allowTransaction) return UIManager::instance->ChangeScreen(UIManager::Screen::StoreScreen, true);
    const StoreProduct* product = Game::instance->storeManager->GetStoreProductById(inProductID);
    if (!product) return;
    // Without reward pictures the whole entry is the source. It is set before the purchase begins,
    // so that it is in place when the rewards come.
    auto& source =
        Rectangle::Of(rewardCurrencyImages.empty() ? GetObject() : rewardCurrencyImages[0]->GetObject());
    Game::instance->financesManager->SetParticleTranforms(source, source, source);
    // The entry may be gone by the time the purchase completes; then its action is not run.
    Game::instance->storeManager->PurchaseCatalogItem(*product, [self = Ref(*this)] {
        if (self) self->OnPurchaseComplete();
    });
}

void UIBaseShopEntry::OnPurchaseComplete() {
    // The member is emptied before the call, so the action can set a new one for the purchase
    // after it without losing it.
    if (auto action = std::exchange(mOnPurchaseButtonAction, nullptr)) action();
}

void UIMoneyShopEntry::Setup(const StoreProduct& inStoreProduct) {
    UIBaseShopEntry::Setup(inStoreProduct);
    // The product IDs end with a number: vav_football_bundle_money_two.
    constexpr std::array<std::string_view, 6> numbers = {"one", "two", "three", "four", "five", "six"};
    const std::string& id = inStoreProduct.GetID();
    // For an ID ending in _two the part after the last underscore is found at index 1, and the
    // pile gets 2. An ending that is not in the list gives 7.
    auto number = std::ranges::find(numbers, std::string_view(id).substr(id.rfind('_') + 1));
    Currency currency = inStoreProduct.IsTagged(StoreTag::money) ? Currency::Money : Currency::Influence;
    pile->Setup(UIColors::Instance().GetCurrencySprite(currency),
                static_cast<int32_t>(number - numbers.begin()) + 1);
}

// Developers should feel the game's prices, too: in development builds they only get influence by cancelling
// this notice.
void UIMoneyShopEntry::OnPurchaseButton() {
    const StoreProduct* product = GetProduct();
    // A missing product goes to the base method too, which looks it up again and buys nothing.
    if (ClientVersionManager::GetClientBranch() != ClientVersionManager::Branch::Development || !product ||
        !product->IsTagged(StoreTag::influence))
        return UIBaseShopEntry::OnPurchaseButton();
    auto* notice = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
    notice->Setup(UIConfirmDialogBox::Icon::None, "No Cheating :D",
                  "This has been disabled so more people play the game as intended and feel the balancing "
                  "properly.",
                  nullptr, [self = Ref(*this)] {
                      // Called with its class name, as a virtual call would come back to this
                      // method and show the notice again.
                      if (self) self->UIBaseShopEntry::OnPurchaseButton();
                  });
    notice->Show();
}

void UIBoostShopEntry::Setup(const StoreProduct& inStoreProduct) {
    UIBaseShopEntry::Setup(inStoreProduct);
    const StoreBundleCustomData& contents = inStoreProduct.GetStoreBundleCustomData();
    GameUtility::SetTextOptional(
        boostLabel, fmt::format("+{}", contents.fitnessBoostAmount + contents.teamFitnessBoostAmount));
    // One footballer with low or critical fitness is enough to show the entry; with none, or an
    // empty squad, it is hidden. This overrides the activation in the base Setup.
    GetObject().SetActive(std::ranges::any_of(
        BaseGameManager::GetTeam().squadManager.GetFootballers(), [](const auto& footballer) {
            FootballerFitness fitness = footballer->GetUserData()->fitness;
            return fitness == FootballerFitness::Low || fitness == FootballerFitness::Critical;
        }));
}

// This button is separate from the one that buys, and leads to the same screen whatever product
// the entry shows.
void UIPrizeShotShopEntry::Created() {
    prizeShotButton->onClick.ListenAlways(
        [] { UIManager::instance->ChangeScreen(UIManager::Screen::PrizeShotScreen, true); });
}

void UIFootballerPackShopEntry::Setup(const StoreProduct& inStoreProduct) {
    UIBaseShopEntry::Setup(inStoreProduct);
    const auto& packs = inStoreProduct.GetStoreBundleCustomData().footballerPacks;
    const FootballerPackEntry* pack =
        packs.empty() ? nullptr : Databases::Get().footballerPackDatabase->GetFootballerPack(packs[0].id);
    // The first pack stands for the product. The entry is hidden if there is none, if the database
    // doesn't know it, or if it is a Fortune pack that is not on offer now.
    bool isOffered = pack && (pack->packType != FootballerPackType::Fortune ||
                              Game::instance->footballerPackManager->IsFortunePackOffered());
    if (!isOffered) return GetObject().SetActive(false);
    GameUtility::SetSpriteOptional(packSprite, GameUtility::GetFootballerPackSprite(pack->id));
    // The tier depends on the highest league reached as well as on the drop table, so the same
    // pack can show another tier later.
    int32_t tier =
        Databases::Get()
            .footballerPackDropRateDatabase
            ->GetFootballerPackDropRateEntry(pack->dropTable, GameUtility::GetHighestLeagueReached())
            .tier;
    GameUtility::SetTextOptional(tierLabel,
                                 Localisation::Localise(tierText, {.stringValue1 = std::to_string(tier)}));
}

// Doesn't call Purchase: once the user confirms, the IDs of product and pack go to
// PackRevealScreen.
void UIFootballerPackShopEntry::OnPurchaseButton() {
    const StoreProduct* product = GetProduct();
    if (!product) return;
    // at(0) relies on Setup, which hides the entry of a product without packs.
    const std::string& pack = product->GetStoreBundleCustomData().footballerPacks.at(0).id;
    // Both IDs are captured as copies, so the confirmation needs neither this entry nor the
    // product pointer to last until then.
    StoreScreen::ShowFootballerPackPurchasePopup(*product, [item = product->GetID(), pack] {
        UIManager::instance->ChangeScreen<PackRevealScreen>(
            true, [=](PackRevealScreen& screen) { screen.AddStorePurchase(item, pack); });
    });
}
