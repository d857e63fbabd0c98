/*
 * Draws store bundles and cosmetic offers, and takes them from the button to the reveal of what
 * was bought. UIStoreBundleEntry draws the contents, and UIStoreScreenBundleShopEntry adds the
 * time limit, the marks for new and discounted offers, and the purchase itself. That entry works
 * in two ways, chosen by buysAtOnce: without it the button opens UIPurchaseBundleDialogBox, and
 * with it the button goes on to buy. UIPremiumCosmeticShopEntry shows a kit or a badge, and can
 * ask for confirmation first.
 */
#include "ui/economy/UIStoreBundleEntry.h"

#include "analytics/TrevastManager.h"
#include "backend/TimeManager.h"
#include "career/App.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "club/FootballerPackDatabase.h"
#include "club/Team.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamLooksDatabases.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeaguesDatabase.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "data/TimeFormat.h"
#include "economy/AdvertisementManager.h"
#include "economy/FinancesManager.h"
#include "economy/Shown.h"
#include "economy/SponsorDatabase.h"
#include "economy/StoreManager.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/ui/SpriteUtility.h"
#include "ui/club/UIKitMakerWidget.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UITeamEmblemWidget.h"
#include "ui/economy/PackRevealScreen.h"
#include "ui/economy/UIPackInfoPopup.h"
#include "ui/economy/UIPurchaseFootballerPackDialogBox.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UISmallInfoDialogBox.h"

COMPONENT_TYPE(UIStoreBundleEntry)
COMPONENT_TYPE(UIStoreScreenBundleShopEntry)
COMPONENT_TYPE(UIPremiumCosmeticShopEntry)
COMPONENT_TYPE(UIPurchaseBundleDialogBox)
SHOWS(BundleOffer, inOffer) {
    // The dialog is loaded asynchronously, so only the id of the offer is kept and the product is
    // looked up when the dialog is there. If the game, the dialog or the product is gone by then,
    // nothing is shown.
    UIManager::instance->dialogBoxManager->LoadDialogAsync<UIPurchaseBundleDialogBox>(
        [game = Ref(*Game::instance), id = inOffer.id](UIPurchaseBundleDialogBox* dialog) {
            if (const StoreProduct* found =
                    game && dialog ? game->storeManager->GetStoreProductById(id) : nullptr)
                dialog->Show(*found);
        },
        true);
}

using GameUtility::SetActive;

namespace {

// Also the order in which ShowRewards lists them, behind the packs.
constexpr Currency shownCurrencies[] = {Currency::Money, Currency::Influence, Currency::SuperstarToken,
                                        Currency::SuperLeagueCupTicket};
constexpr int32_t buyNowText = 10005500, confirmText = 10005501;

// Cup tickets are kept in the bundle's custom data and not among the currency rewards, so they
// need a way of their own.
int32_t GetAmount(const StoreProduct& inProduct, Currency inCurrency) {
    return inCurrency == Currency::SuperLeagueCupTicket ? inProduct.GetStoreBundleCustomData().cupTicketAmount
                                                        : inProduct.GetCurrencyReward(inCurrency);
}

// Only the first id counts: a bundle with kits 7 and 9 shows kit 7. Null means that the bundle has
// no kit, and callers use that to hide the container.
const TeamKitDatabaseEntry* FindKit(const StoreProduct& inProduct) {
    const auto& ids = inProduct.GetStoreBundleCustomData().kitRewardIDs;
    return ids.empty() ? nullptr : Databases::Get().teamKitDatabase->GetEntry(ids.front());
}
const TeamEmblemDatabaseEntry* FindBadge(const StoreProduct& inProduct) {
    const auto& ids = inProduct.GetStoreBundleCustomData().badgeRewardsIDs;
    return ids.empty() ? nullptr : Databases::Get().teamEmblemDatabase->GetEntry(ids.front());
}

// Shows a kit with a sponsor on the chest: a random one, but always the same for each kit.
void ShowKit(UIKitMakerWidget& outView, const TeamKitDatabaseEntry& inKit) {
    outView.Setup(inKit, true);
    if (outView.badge) outView.badge->UpdateWidgetColour(inKit.ID);
    outView.SetPotentialSponsor(
        ExtensionMethodsUtility::GetRandomElement(Databases::Get().sponsorDatabase->sponsors, inKit.ID),
        inKit.ID);
}

// A footballer whom the club already has gets the cards, and may have another name and face there.
std::shared_ptr<Footballer> GetFootballer(int32_t inID) {
    // The footballer made here for an id that isn't in the squad serves for display only and
    // doesn't join the club.
    auto own = BaseGameManager::GetTeam().squadManager.GetFootballer(inID);
    return own ? own : std::make_shared<Footballer>(inID, inID);
}

// The pictures say how much there is of each.
std::string GetDescriptionText(const StoreProduct& inProduct) {
    const StoreBundleCustomData& contents = inProduct.GetStoreBundleCustomData();
    std::string text;
    // Puts the separator before each name but the first, as in A + B + C. A bundle with neither
    // footballers nor packs gives an empty text, and the dialog then hides its description.
    auto add = [&](const std::string& name) { text += (text.empty() ? "" : " + ") + name; };
    for (int32_t id : contents.footballerRewardsIDs)
        add(GetFootballer(id)->GetFullName());
    for (const StoreBundleFootballerPack& pack : contents.footballerPacks)
        add(GameUtility::GetFootballerPackName(pack.id));
    return text;
}

// A Fortune pack has no odds to show: its cards are for footballers in the squad.
void ShowPackInfo(const std::string& inPackID) {
    constexpr int32_t fortuneText = 10086640;
    if (inPackID == "Fortune") return UISmallInfoDialogBox::Show(Localisation::Localise(fortuneText));
    // An id that the database doesn't know opens no popup.
    if (const auto* entry = Databases::Get().footballerPackDatabase->GetFootballerPack(inPackID))
        UIManager::instance->dialogBoxManager->GetDialog<UIPackInfoPopup>()->Show(*entry);
}

// Which bundles stand out, and which have to do with the club's league.
UIStoreBundleEntry::Layout GetLayout(StoreBundleType inType) {
    using enum StoreBundleType;
    using Layout = UIStoreBundleEntry::Layout;
    // Tested first, so these two get the League layout wherever they stand in the enum.
    if (inType == Promotion || inType == BounceBack) return Layout::League;
    // This and the range below rely on the order of StoreBundleType. A type added behind
    // DolphinBoss becomes Great, and one added between CurrencyDeal and DailyBundleGeneric becomes
    // Daily, without a change here.
    if (inType == Legendary || inType == ConversionTripleChampion || inType >= DolphinBoss)
        return Layout::Great;
    return inType >= CurrencyDeal && inType <= DailyBundleGeneric ? Layout::Daily : Layout::Plain;
}

}

void UIStoreBundleEntry::Setup(const StoreProduct& inStoreProduct) {
    ShowRewards(inStoreProduct);
    ShowLooks(inStoreProduct);
    ShowKind(inStoreProduct.GetBundleType());
    ShowPacks(inStoreProduct);
}

void UIStoreBundleEntry::ShowKind(StoreBundleType inType) {
    SetActive(bundleTypeContainers, true, Number(GetLayout(inType)));
    const UIColors& colours = UIColors::Instance();
    auto type = static_cast<size_t>(Number(inType));
    // Only the light list is checked, so the other three need to be at least as long. A type
    // beyond its end keeps the colours that the entry has.
    if (type < colours.storeBundleLightColor.size()) {
        GameUtility::SetColor(lightColorBackings, colours.storeBundleLightColor[type]);
        GameUtility::SetColor(regularColorBackings, colours.storeBundleRegularColor[type]);
        GameUtility::SetColor(darkColorBackings, colours.storeBundleDarkColor[type]);
        GameUtility::SetGradient(gradients, colours.storeBundleGradients[type]);
    }
    const auto* league = Game::instance->leagueManager->GetCurrentLeagueDatabaseEntry();
    std::string trophy = league ? Databases::Get().leaguesDatabase->GetCachedIcon(league->trophyIcon) : "";
    // Without a league or an icon for it the path is empty, and the trophies keep their present
    // picture.
    if (!trophy.empty()) GameUtility::SetSpriteOptional(leagueTrophyIcons, SpriteUtility::FromFile(trophy));
}

void UIStoreBundleEntry::ShowPacks(const StoreProduct& inProduct) {
    // Counts the images used over all the packs. Amounts of 2 and 3 with four images give two
    // pictures of the first pack and two of the second, and the fifth is left out. Images from
    // next on are hidden, so none stays from an earlier bundle.
    size_t next = 0;
    for (const StoreBundleFootballerPack& pack : inProduct.GetStoreBundleCustomData().footballerPacks)
        for (int32_t i = 0; i < pack.amount && next < packImages.size(); i++)
            packImages[next++]->SetPicture(GameUtility::GetFootballerPackSprite(pack.id));
    for (size_t i = 0; i < packImages.size(); i++)
        SetActive(packImages[i], i < next);
}

void UIStoreBundleEntry::ShowRewards(const StoreProduct& inProduct) {
    // The items of the previous bundle are hidden and then used again one by one, which is why add
    // switches each of them on.
    rewards->HideAllEntries();
    auto add = [&](const Sprite& sprite, const std::string& amount, std::function<void()> onInfo = nullptr) {
        auto* item = rewards->GetOrCreateNextItem<UIRewardItem>();
        item->GetObject().SetActive(true);
        item->Setup(sprite, amount, std::move(onInfo));
    };
    // Only packs get an info action. It holds a copy of the id, since the click comes long after
    // this loop.
    for (const StoreBundleFootballerPack& pack : inProduct.GetStoreBundleCustomData().footballerPacks)
        add(GameUtility::GetFootballerPackSprite(pack.id), fmt::format("×{}", pack.amount),
            [id = pack.id] { ShowPackInfo(id); });
    for (Currency currency : shownCurrencies)
        if (int32_t amount = GetAmount(inProduct, currency); amount > 0)
            add(UIColors::Instance().GetCurrencySprite(currency),
                "+" + GameUtility::ConvertToNumberWithCommas(amount));
}

void UIStoreBundleEntry::ShowLooks(const StoreProduct& inProduct) {
    const auto& footballers = inProduct.GetStoreBundleCustomData().footballerRewardsIDs;
    const TeamKitDatabaseEntry* newKit = FindKit(inProduct);
    const TeamEmblemDatabaseEntry* newBadge = FindBadge(inProduct);
    // The outer container is shown if at least one of the three is there. The inner ones are then
    // set one by one.
    SetActive(looksContainer, !footballers.empty() || newKit || newBadge);
    SetActive(footballerRewardContainer, !footballers.empty());
    SetActive(kitContainer, newKit != nullptr);
    SetActive(badgeContainer, newBadge != nullptr);
    // Only the first footballer gets a card. GetDescriptionText names all of them in the dialog.
    if (footballerReward && !footballers.empty()) footballerReward->Setup(GetFootballer(footballers.front()));
    if (kit && newKit) ShowKit(*kit, *newKit);
    if (badge && newBadge) badge->Setup(*newBadge);
}

void UIStoreScreenBundleShopEntry::Setup(const StoreProduct& inStoreProduct) {
    UIBaseShopEntry::Setup(inStoreProduct);
    const StoreManager& store = *Game::instance->storeManager;
    storeBundleEntry->Setup(inStoreProduct);
    TimeSpan left = store.GetBundleTimeLeft(inStoreProduct);
    // Cleared first, as the entry may have shown a limited offer before and now gets one without a
    // limit.
    mEnd.reset();
    // The time left becomes a fixed end: 2 hours left at 14:00 gives 16:00. Step and ShowTimeLeft
    // then need only the clock and not the store.
    if (store.IsLimitedTime(inStoreProduct) && left > TimeSpan()) mEnd = TimeManager::UTCNow() + left;
    SetActive(limitedTimeContainer, mEnd.has_value());
    ShowTimeLeft();
    SetActive(newContainer, store.IsNewBundle(inStoreProduct.GetID()));
    // The description isn't shown here. That it has any text is what turns on the discount mark.
    SetActive(discountContainer, !inStoreProduct.GetDescription().empty());
}

void UIStoreScreenBundleShopEntry::ShowTimeLeft() {
    if (mEnd)
        GameUtility::SetTextOptional(limitedTime,
                                     GameUtility::GetShortTimeSpanString(*mEnd - TimeManager::UTCNow()));
}

// Removes an offer that ends while it is shown.
void UIStoreScreenBundleShopEntry::Step() {
    if (!Game::IsActive()) return;
    // Offers without an end come this way too, and ShowTimeLeft does nothing for them.
    if (!mEnd || *mEnd > TimeManager::UTCNow()) return ShowTimeLeft();
    // Cleared before the dialog or screen is touched, so that the end is dealt with once and not
    // again in each following Step.
    mEnd.reset();
    if (buysAtOnce)
        UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseBundleDialogBox>()->Hide();
    else
        UIManager::instance->RefreshCurrentScreen(false);
}

void UIStoreScreenBundleShopEntry::OnPurchaseButton() {
    const StoreProduct* product = GetProduct();
    if (!product) return;
    // Pressing the button is enough to count as seen, even if nothing is bought. The mark is
    // hidden here directly, without waiting for another Setup.
    Game::instance->storeManager->OnBundleSeen(product->GetID());
    SetActive(newContainer, false);
    if (!buysAtOnce)
        return UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseBundleDialogBox>()->Show(*product);
    // Only a footballer needs a place in the squad, so other bundles can be bought with a full
    // one. The check has to come before the purchase, since it can still be stopped here.
    bool bringsFootballer = !product->GetStoreBundleCustomData().footballerRewardsIDs.empty();
    if (bringsFootballer && BaseGameManager::GetTeam().squadManager.IsSquadFullPrompt()) return;
    UIBaseShopEntry::OnPurchaseButton();
}

// Reveals the footballer in the bundle. Without one, offers to open the packs at once.
void UIStoreScreenBundleShopEntry::OnPurchaseComplete() {
    UIBaseShopEntry::OnPurchaseComplete();
    const StoreProduct* product = GetProduct();
    if (!product) return;
    // Only money and influence are reported in this loop. Amounts of 0 are left out, so a bundle
    // without either sends no event from here.
    for (Currency currency : {Currency::Money, Currency::Influence})
        if (int32_t amount = product->GetCurrencyReward(currency); amount > 0)
            TrevastManager::OnVirtualCurrencyEarningEvent(TrevastManager::VCEEvent::StoreBundlePurchase,
                                                          currency, amount);
    const StoreBundleCustomData& contents = product->GetStoreBundleCustomData();
    // Footballers go first: a bundle with both a footballer and packs opens the reveal, and the
    // packs aren't offered here. The id and the list are copied, so the screen's setup doesn't
    // depend on the product.
    if (!contents.footballerRewardsIDs.empty())
        return UIManager::instance->ChangeScreen<PackRevealScreen>(
            true, [id = product->GetID(), ids = contents.footballerRewardsIDs](PackRevealScreen& screen) {
                screen.AddStoreBundlePurchase(id, ids);
            });
    if (contents.footballerPacks.empty()) return;
    // Of several kinds of pack only the first is offered, in its full amount.
    const StoreBundleFootballerPack& pack = contents.footballerPacks.front();
    UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseFootballerPackDialogBox>()->Show(pack.id,
                                                                                                pack.amount);
}

void UIPremiumCosmeticShopEntry::Setup(const StoreProduct& inStoreProduct) {
    UIBaseShopEntry::Setup(inStoreProduct);
    const TeamKitDatabaseEntry* newKit = FindKit(inStoreProduct);
    const TeamEmblemDatabaseEntry* newBadge = FindBadge(inStoreProduct);
    // The widgets for both are used again for other products, so each container is set either way
    // and filled only if there is something to show.
    kitContainer->SetActive(newKit != nullptr);
    badgeContainer->SetActive(newBadge != nullptr);
    if (newKit) ShowKit(*kitMaker, *newKit);
    if (newBadge) badge->Setup(*newBadge);
    // The club may already have it from elsewhere.
    bool isOwned = (newKit && !newKit->IsEntryLocked()) || (newBadge && !newBadge->IsEntryLocked());
    // One of the two is enough: if the kit is still locked but the badge isn't, the whole offer is
    // shown as owned.
    SetActive(ownedContainer, isOwned);
    SetActive(containersToTurnOffWhenOwned, !isOwned);
}

void UIPremiumCosmeticShopEntry::OnPurchaseButton() {
    // Without allowTransaction the press is handled as for any other shop entry, and the question
    // below isn't asked.
    if (!allowTransaction) return UIBaseShopEntry::OnPurchaseButton();
    constexpr int32_t buyText = 10001373;
    using Icon = UIConfirmDialogBox::Icon;
    const StoreProduct* product = GetProduct();
    if (!product) return;
    const TeamKitDatabaseEntry* newKit = FindKit(*product);
    auto* question = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
    // A product with both gets the icon for kits, though the dialog is given the badge as well.
    // The answer comes later, so it holds the id in place of the product's pointer, and checks
    // that this entry is still there.
    question->Setup(
        newKit ? Icon::KitPurchase : Icon::BadgePurchase, Localisation::Localise(buyNowText),
        Localisation::Localise(confirmText),
        [self = Ref(*this), id = product->GetID()] {
            if (self) self->Purchase(id);
        },
        newKit, FindBadge(*product));
    question->NameDeed(buyText);
    question->Show();
}

void UIPurchaseBundleDialogBox::Show(const StoreProduct& inStoreProduct) {
    bundleShopEntry->Setup(inStoreProduct);
    // The entry inside the dialog does the buying. This action only closes the dialog around it.
    bundleShopEntry->SetOnPurchaseAction([self = Ref(*this)] {
        if (self) self->Hide();
    });
    std::string names = GetDescriptionText(inStoreProduct);
    SetActive(descriptionContainer, !names.empty());
    GameUtility::SetTextOptional(itemDescription, names);
    int32_t influence = Game::instance->financesManager->GetBalance(Currency::Influence);
    GameUtility::SetTextOptional(influenceLabel, GameUtility::ConvertToNumberWithCommas(influence));
    SetActive(removeAdsContainer, App::instance->advertisementManager->InterstitialAdsActive());
    const auto& packs = inStoreProduct.GetStoreBundleCustomData().footballerPacks;
    // ListGuaranteed both fills the list and tells whether the pack has anything for it. The
    // search stops at the first pack that has, so a later one isn't asked. Of packs A, B and C,
    // where A has nothing, B is listed and C isn't looked at, and the picture below is then that
    // of B.
    auto listed = std::ranges::find_if(packs, [this](const StoreBundleFootballerPack& pack) {
        const auto* entry = Databases::Get().footballerPackDatabase->GetFootballerPack(pack.id);
        return entry && UIPackInfoPopup::ListGuaranteed(*entry, *guaranteeFootballerList);
    });
    // Without such a pack the whole part is hidden, and so is whatever the list held from an
    // earlier bundle.
    SetActive(guaranteeContainer, listed != packs.end());
    if (listed != packs.end())
        GameUtility::SetSpriteOptional(guaranteedPack, GameUtility::GetFootballerPackSprite(listed->id));
    // Comes last, so that the dialog opens with everything filled in.
    UIDialogBox::Show();
}
