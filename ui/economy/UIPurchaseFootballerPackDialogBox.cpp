/*
 * Fills one dialog for three uses: a pack that is held or for sale, the day's pack, and a single
 * footballer on offer. Each public entry calls ShowView first, which wipes the callbacks and
 * optional containers of the last use, and then sets its own. For packs, mFootballerPackID decides
 * what SetupPackData draws from the databases. RefreshFinancesInteractable then locks the buttons
 * while the squad is full, and runs again once footballers are released. A press ends in the
 * caller's action, in the reveal screen, or in a request for the daily pack.
 */
#include "ui/economy/UIPurchaseFootballerPackDialogBox.h"

#include "backend/SaveData.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/FootballerPackDatabase.h"
#include "club/FootballerPackManager.h"
#include "club/FootballerPackUserData.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/DesignData.h"
#include "data/NumberFormat.h"
#include "economy/AdvertisementManager.h"
#include "economy/FreeRewardManager.h"
#include "economy/Shown.h"
#include "economy/StoreManager.h"
#include "economy/StoreUserData.h"
#include "platform/base/Log.h"
#include "platform/ui/Theme.h"
#include "ui/club/UICardColors.h"
#include "ui/club/UIPlayerData.h"
#include "ui/economy/PackRevealScreen.h"
#include "ui/economy/StoreScreen.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/economy/UIPackInfoPopup.h"
#include "ui/economy/UIPurchasePackSquadFullWidget.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/economy/UIVipDialogBox.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Screens.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIPackChancesEntry)
COMPONENT_TYPE(UIPurchaseFootballerPackDialogBox)
SHOWS(PackToOpen, inPack) {
    UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseFootballerPackDialogBox>()->Show(inPack.pack);
}

using GameUtility::SetActive;
using GameUtility::SetTextOptional;
using PlayFabInterfaces::DesignData;
using RowOfTier = FootballerPackDropRateDatabase::RowOfTier;

namespace {

constexpr int32_t openText = 10001372, buyText = 10001373, collectText = 10001381;
constexpr float shownRate = 0.05f; // what is less likely isn't held out as a chance

// The same table gives other rates as the club climbs, because the row is picked by the highest
// league reached. The result carries the league's tier as well as the row, and the row can be
// null.
RowOfTier GetRow(const std::string& inTable) {
    return Databases::Get().footballerPackDropRateDatabase->GetFootballerPackDropRateEntry(
        inTable, GameUtility::GetHighestLeagueReached());
}

// Null for an ID that the database doesn't have. Callers that dereference the result at once rely
// on an ID that is known to exist.
const FootballerPackEntry* FindPack(const std::string& inID) {
    return Databases::Get().footballerPackDatabase->GetFootballerPack(inID);
}

// The tiers in all tables that the pack draws from
std::vector<PackTier> GetTiers(const FootballerPackEntry& inPack, float inLeastRate) {
    std::vector<PackTier> tiers;
    // Only tables are filtered by rate. A tier that is guaranteed by rarity goes in whatever
    // inLeastRate is.
    auto add = [&](const std::string& table) {
        if (const auto* row = GetRow(table).row)
            for (auto& entry : row->tierEntries)
                if (entry.rate >= inLeastRate) tiers.push_back(entry.tier);
    };
    // Guarantees of every category count towards the size of the pack, even those that add no tier
    // here. With 5 footballers and guarantees of 1 and 2, two places are left, so the general
    // table is added; with guarantees of 5 it can't be drawn from and stays out. Tiers may appear
    // twice, which does no harm as callers only take the lowest and highest.
    int32_t guaranteed = 0;
    for (const FootballerPackGuaranteeEntry& guarantee : inPack.guarantees) {
        guaranteed += guarantee.count;
        if (guarantee.category == FootballerPackGuaranteeCategory::DropTable) add(guarantee.dropTable);
        if (guarantee.category == FootballerPackGuaranteeCategory::Rarity)
            tiers.push_back(guarantee.packTier);
    }
    if (guaranteed < inPack.footballerCount) add(inPack.dropTable);
    return tiers;
}

std::string GetFootballerCountText(int32_t inCount) {
    if (inCount == 1) return Localisation::Localise(10029951);
    return Localisation::Localise(10001371, {.intValue1 = inCount});
}

std::string GetCardCountText(const FootballerPackEntry& inPack) {
    if (inPack.cardMin != inPack.cardMax)
        return Localisation::Localise(10001379, {.intValue1 = inPack.cardMin, .intValue2 = inPack.cardMax});
    // Four wordings for a fixed number: one card or several, for one footballer or for more. The
    // texts for a single card have the number in their words, so they get no value.
    bool isAlone = inPack.footballerCount == 1;
    if (inPack.cardMin == 1) return Localisation::Localise(isAlone ? 10001375 : 10001376);
    return Localisation::Localise(isAlone ? 10001378 : 10001377, {.intValue1 = inPack.cardMin});
}

// What the backend gives at least, rounded down to what looks tidy.
int32_t GetLeastTokens(int32_t inBase) {
    const auto& design = DesignData::Instance();
    auto step = static_cast<float>(design.superstarTokenRoundValue);
    // With a step of 50, a multiplier of 0.8 and a base of 1000, this gives 16 steps, so 800. The
    // step is a divisor and must not be zero.
    auto least = static_cast<int32_t>(
        std::nearbyint(design.superstarTokenBandMinMultiplier * static_cast<float>(inBase) / step) * step);
    // A tenth goes off before the rounding to the nearest hundred: 800 becomes 720 and is shown as
    // 700.
    return 100 * static_cast<int32_t>(std::nearbyint(static_cast<float>(least - least / 10) / 100));
}

}

void UIPackChancesEntry::Setup(const FootballerPackEntry& inPack) {
    std::vector<PackTier> tiers = GetTiers(inPack, shownRate);
    // The minimum and maximum of an empty range are undefined, so this has to come before them.
    // Both depend on PackTier being declared from the lowest tier to the highest.
    if (tiers.empty()) return;
    auto [least, best] = std::ranges::minmax(tiers);
    // Its footballers are so different that the whole span is worth knowing.
    bool isChampion = inPack.packType == FootballerPackType::Champion;
    if (atleastColors) {
        atleastColors->Setup(least, least, false, false);
        if (isChampion) atleastColors->SetupOVRRangeForChampionPack({least}); // begins like the whole range
    }
    if (!chanceOfColors) return;
    chanceOfColors->Setup(best, best, !isChampion, false);
    // The span starts at Legendary_3 at the latest: if the lowest tier is above it, the range is
    // still shown from there.
    if (isChampion)
        chanceOfColors->SetupOVRRangeForChampionPack({std::min(least, PackTier::Legendary_3), best});
}

void UIPurchaseFootballerPackDialogBox::OnStart() {
    UIDialogBox::OnStart();
    // The action is moved out of the member before it runs, and the dialog is hidden before that.
    // So it runs once, and it may open this dialog again with new callbacks without losing them.
    GameUtility::AddOnClickListener(skipButton, [this] {
        Hide();
        if (Action action = std::exchange(mOnSkipButton, nullptr)) action();
    });
    GameUtility::AddOnClickListener(getVIPButton, [this] {
        Hide();
        UIVipDialogBox::Open(nullptr);
    });
    GameUtility::AddOnClickListener(dropRatesButton, [this] {
        UIManager::instance->dialogBoxManager->GetDialog<UIPackInfoPopup>()->Show(
            *FindPack(mFootballerPackID));
    });
    GameUtility::AddOnClickListener(freeButton, [this] { OnOpenDailyPack(false); });
    GameUtility::AddOnClickListener(freeVIPButton, [this] { OnOpenDailyPack(true); });
    // The true that the VIP button passes straight away has to be earned here: OnOpenDailyPack
    // runs only when the advert manager calls back. The dialog may be gone by then, hence the
    // checked reference.
    GameUtility::AddOnClickListener(freeAdRewardButton, [this] {
        App::instance->advertisementManager->RequestAdvert(
            AdvertisementManager::AdPlacementType::DailyPackExtraPlayer,
            [self = Ref(*this)] {
                if (self) self->OnOpenDailyPack(true);
            },
            -1);
    });
}

void UIPurchaseFootballerPackDialogBox::ShowView(View inView) {
    UIDialogBox::Show();
    // Callers must store their actions after ShowView, or they are lost here. Clearing them keeps
    // an action of the last offer from running for the next one.
    mOnConfirmPurchase = mOnSkipButton = mOnPlayerReleased = nullptr;
    SetActive(descriptionLabel, false);
    packContainer->SetActive(inView != View::Footballer);
    playerContainer->SetActive(inView == View::Footballer);
    paidPackContainer->SetActive(inView == View::Pack);
    // These two are on by default and everything in the list below is off. A view switches only
    // what differs, so a new optional container belongs in one of the two groups, or it stays as
    // the last view left it.
    SetActive(closeButtons, true);
    SetActive(footballerCountContainer, true);
    for (auto* container : {&freePackContainer, &vipContainer, &vipUpsaleContainer, &packCountContainer,
                            &discountContainer, &fortunePackContainer, &guaranteeContainer, &skipContainer})
        SetActive(*container, false);
}

void UIPurchaseFootballerPackDialogBox::Show(const std::string& inFootballerPackID, int32_t inPackCount,
                                             Action inOnConfirmPurchase, const Cost& inCost) {
    const FootballerPackEntry* pack = FindPack(inFootballerPackID);
    // Checked before ShowView, so an unknown ID leaves the dialog as it was.
    if (!pack) return;
    ShowView(View::Pack);
    mFootballerPackID = inFootballerPackID;
    mOnConfirmPurchase = std::move(inOnConfirmPurchase);
    SetActive(packCountContainer, inPackCount > 1);
    SetTextOptional(packCountLabel, fmt::format("×{}", inPackCount));
    // The discount is only displayed. The costs passed to the button are used as they come, with
    // nothing taken off here.
    SetActive(discountContainer, inCost.discount > 0);
    SetTextOptional(discountLabel, Localisation::Localise(10001991, {.intValue1 = inCost.discount}));
    headerLabel->SetText(Localisation::Localise(pack->nameID));
    bool isPaid = inCost.money > 0 || inCost.influence > 0; // bought packs aren't opened at once
    financesButton->Setup(Localisation::Localise(isPaid ? buyText : openText),
                          {.money = inCost.money, .influence = inCost.influence},
                          [this] { OnPurchaseButton(); });
    ShowPack();
}

void UIPurchaseFootballerPackDialogBox::Show(const StoreProduct& inStoreProduct, Action inOnConfirmPurchase) {
    const auto& packs = inStoreProduct.GetStoreBundleCustomData().footballerPacks;
    if (packs.empty()) return;
    ShowView(View::Pack);
    mOnConfirmPurchase = std::move(inOnConfirmPurchase);
    // A bundle may hold several packs, but the contents shown are those of the first; name, text
    // and price are the product's.
    mFootballerPackID = packs.front().id;
    headerLabel->SetText(inStoreProduct.GetName());
    SetActive(descriptionLabel, !inStoreProduct.GetDescription().empty());
    SetTextOptional(descriptionLabel, inStoreProduct.GetDescription());
    financesButton->Setup(Localisation::Localise(buyText),
                          {.money = inStoreProduct.GetCurrencyCost(Currency::Money),
                           .influence = inStoreProduct.GetCurrencyCost(Currency::Influence)},
                          [this] { OnPurchaseButton(); });
    ShowPack();
}

// The footballers of a Fortune pack may have to be drawn first.
void UIPurchaseFootballerPackDialogBox::ShowPack() {
    // Drawn at once with what is known, and again when the check calls back. By then the dialog
    // may be gone, hidden or on another pack, and each of these must stop the second drawing.
    SetupPackData();
    if (mFootballerPackID == "Fortune")
        Game::instance->footballerPackManager->CheckFortunePack([self = Ref(*this)] {
            if (self && self->IsShown() && self->mFootballerPackID == "Fortune") self->SetupPackData();
        });
}

void UIPurchaseFootballerPackDialogBox::SetupPackData() {
    // mFootballerPackID must be set to a known pack before this is called.
    const FootballerPackEntry& pack = *FindPack(mFootballerPackID);
    Log::Info("UIPurchaseFootballerPackDialogBox.Show: " + mFootballerPackID);
    GameUtility::SetSpriteOptional(packSprite, GameUtility::GetFootballerPackSprite(mFootballerPackID));
    GameUtility::SetPackColors(pack, lightColorBackings, regularColorBackings, darkColorBackings);
    SetupFacts(pack);
    SetupFortune(pack);
    // The call fills the list, and its result decides whether the container is shown at all.
    SetActive(guaranteeContainer, UIPackInfoPopup::ListGuaranteed(pack, *guaranteeFootballerList));
    RefreshFinancesInteractable();
}

void UIPurchaseFootballerPackDialogBox::SetupFacts(const FootballerPackEntry& inPack) {
    bool isPlatinum = inPack.packType == FootballerPackType::Platinum;
    bool hasKnown = isPlatinum || inPack.packType == FootballerPackType::Fortune;
    std::string count = GetFootballerCountText(inPack.footballerCount);
    if (isPlatinum) count += " (" + Localisation::Localise(10000695) + ")";
    SetTextOptional(footballerCountLabel, count);
    SetTextOptional(cardCountLabel, GetCardCountText(inPack));
    SetActive(proFootballerContainer, inPack.proChance > 0);

    int32_t tier = GetRow(inPack.dropTable).tier;
    SetTextOptional(dropTierLabel, Localisation::Localise(10001380, {.stringValue1 = std::to_string(tier)}));
    // Goes by the order of the enum: Daily and all types declared after it hide these elements. A
    // new type's position therefore matters.
    SetActive(tierElements, inPack.packType < FootballerPackType::Daily);
    // This limit is the smallest normal positive float, not a negative one, so it leaves out rates
    // of zero and keeps the rest. A tier at 0.02 can thus be named as the highest rarity while the
    // chances entry, which starts at 0.05, ignores it.
    std::vector<PackTier> tiers = GetTiers(inPack, std::numeric_limits<float>::min());
    if (!tiers.empty())
        SetTextOptional(highestRarityLabel,
                        Footballer::GetFootballerTierRarityString(std::ranges::max(tiers)));

    // The league's tier sets the base for the tokens too. A base of zero means the pack has none,
    // and the container is hidden.
    int32_t tokens = GetLeastTokens(inPack.GetSuperstarTokenBase(tier));
    SetActive(superstarContainer, inPack.GetSuperstarTokenBase(tier) != 0);
    SetTextOptional(superstarTokenLabel, GameUtility::ConvertToNumberWithCommas(tokens));
    // The legendary one speaks for itself.
    bool isLegendary = inPack.packType == FootballerPackType::Legendary;
    SetActive(overviewContainer, !isLegendary);
    SetActive(chancesEntry, !hasKnown && !isLegendary);
    if (chancesEntry) chancesEntry->Setup(inPack);
    // The footballers of a Fortune pack are known, so it has no chances to show.
    bool isFortune = inPack.packType == FootballerPackType::Fortune;
    SetActive(bestContainer, !isFortune);
    SetActive(dropRatesButton, !isFortune);
}

bool UIPurchaseFootballerPackDialogBox::IsFortuneReady() const {
    // Ready only with the exact number of drawn footballers; an incomplete set keeps the buy
    // button locked in RefreshFinancesInteractable.
    return BaseGameManager::GetTeam().data->footballerPackUserData->fortunePackFootballerIDs.size() ==
           FootballerPackUserData::fortuneCount;
}

void UIPurchaseFootballerPackDialogBox::SetupFortune(const FootballerPackEntry& inPack) {
    bool isFortune = inPack.packType == FootballerPackType::Fortune;
    SetActive(fortunePackContainer, isFortune);
    if (!isFortune) return;
    const auto& ids = BaseGameManager::GetTeam().data->footballerPackUserData->fortunePackFootballerIDs;
    SetActive(eligibleFortunePackContainer, IsFortuneReady());
    SetActive(ineligibleFortunePackContainer, !IsFortuneReady());
    // Bounded by both sizes, as the number of drawn IDs and the number of slots in the layout are
    // independent.
    for (size_t i = 0; i < std::min(ids.size(), fortunePackFootballers.size()); i++)
        if (auto footballer = BaseGameManager::GetTeam().squadManager.GetFootballer(ids[i]))
            fortunePackFootballers[i]->Setup(footballer);
}

void UIPurchaseFootballerPackDialogBox::ShowDailyPack() {
    ShowView(View::DailyPack);
    bool hasPass = Game::instance->storeManager->GetUserData().isVIPpassActive;
    mFootballerPackID = hasPass ? "VIPDailyVideo" : "Daily"; // with the pass, the best one needs no advert
    SetActive(freePackContainer, !hasPass);
    SetActive(footballerCountContainer, hasPass); // else each button says how many come
    SetActive(vipContainer, hasPass);
    SetActive(vipUpsaleContainer, !hasPass);
    // With the pass, the title is that of "VIPDaily" although the contents come from
    // "VIPDailyVideo". All the IDs used here must be in the database.
    headerLabel->SetText(Localisation::Localise(FindPack(hasPass ? "VIPDaily" : "Daily")->nameID));
    auto setCount = [](auto& label, const char* id) {
        SetTextOptional(label, GetFootballerCountText(FindPack(id)->UnlockFootballerCount()));
    };
    setCount(freePlayersLabel, "Daily");
    setCount(freeAdRewardPlayersLabel, "DailyVideo");
    // The parent is hidden, not just the button, so that what surrounds it goes too when there are
    // no adverts to offer.
    if (freeAdRewardButton)
        freeAdRewardButton->GetObject().Parent()->SetActive(AdvertisementManager::HasRewardedVideos());
    SetupPackData();
}

void UIPurchaseFootballerPackDialogBox::OnOpenDailyPack(bool inIsRewardVideoSeen) {
    // The dialog stays open until the request calls back.
    Game::instance->freeRewardManager->RequestDailyPack(
        [self = Ref(*this)] {
            if (self) self->Hide();
        },
        inIsRewardVideoSeen);
}

void UIPurchaseFootballerPackDialogBox::ShowFootballer(const FootballerOffer& inOffer,
                                                       Action inOnConfirmPurchase) {
    ShowView(View::Footballer);
    // Without an ID, the checks for "Fortune" fail, so a release of footballers only refreshes the
    // buttons and doesn't draw a pack.
    mFootballerPackID.clear();
    mOnConfirmPurchase = std::move(inOnConfirmPurchase);
    mOnSkipButton = inOffer.onSkip;
    mOnPlayerReleased = inOffer.onReleased;
    SetActive(skipContainer, inOffer.onSkip != nullptr);
    SetActive(closeButtons, inOffer.canBeClosed);
    headerLabel->SetText(inOffer.footballer->GetFullName());
    // A pack may have been here before.
    GameUtility::SetColor(darkColorBackings, *Theme::Get().FindColour("pine"));
    SetTextOptional(footballerAmountLabel, fmt::format("×{}", inOffer.amount));
    footballerData->Setup(inOffer.footballer);
    bool isFree = inOffer.cost.money == 0 && inOffer.cost.influence == 0;
    footballerFinancesButton->Setup(Localisation::Localise(isFree ? collectText : buyText),
                                    {.money = inOffer.cost.money, .influence = inOffer.cost.influence},
                                    [this] { OnPurchaseButton(); });
    RefreshFinancesInteractable();
}

void UIPurchaseFootballerPackDialogBox::OnPlayersReleased() {
    if (mFootballerPackID == "Fortune")
        ShowPack(); // it may have offered one of them
    else
        RefreshFinancesInteractable();
    // The store marks footballers while the squad is full.
    if (auto* store = dynamic_cast<StoreScreen*>(UIManager::instance->CurrentScreen())) store->RefreshData();
    // Runs last, when the buttons and the store are up to date. It is emptied first, so a second
    // release during the same offer doesn't call it again.
    if (Action action = std::exchange(mOnPlayerReleased, nullptr)) action();
}

void UIPurchaseFootballerPackDialogBox::RefreshFinancesInteractable() {
    // The widget reports whether the squad is full and takes the callback for when footballers are
    // released. That callback leads back here, so the buttons unlock without the dialog being
    // reopened.
    bool isFull = fullSquadWidget->Setup([self = Ref(*this)] {
        if (self) self->OnPlayersReleased();
    });
    financesButton->SetInteractable(!isFull && (mFootballerPackID != "Fortune" || IsFortuneReady()));
    footballerFinancesButton->SetInteractable(!isFull);
    GameUtility::SetInteractable(freeButton, !isFull);
    GameUtility::SetInteractable(freeAdRewardButton, !isFull);
    GameUtility::SetInteractable(freeVIPButton, !isFull);
}

void UIPurchaseFootballerPackDialogBox::OnPurchaseButton() {
    Hide();
    // An action from the caller replaces the opening of the pack. A single footballer has no pack
    // ID, so such an offer has to bring one.
    if (Action action = std::exchange(mOnConfirmPurchase, nullptr)) return action();
    // The ID is copied into the callback, which therefore doesn't depend on this dialog keeping
    // it.
    UIManager::instance->ChangeScreen<PackRevealScreen>(
        true, [pack = mFootballerPackID](PackRevealScreen& screen) { screen.AddStorePurchase("", pack); });
}

void UIPurchaseFootballerPackDialogBox::OnCloseButton() {
    // Closing runs none of the stored actions, not even the one for skipping; the next ShowView
    // drops them.
    Hide();
    if (UIManager::instance->CurrentScreen() == UIManager::instance->GetScreen(UIManager::Screen::HomeScreen))
        UIManager::instance->RefreshCurrentScreen(false);
}
