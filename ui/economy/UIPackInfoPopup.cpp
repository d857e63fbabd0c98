/*
 * Explains what a pack may contain. ForEachTable splits the pack into groups of footballers drawn
 * from the same table and reports each with its count and rates, and Show turns every report into
 * one entry, which in turn lays out chips for the tiers. ListGuaranteed works apart from the popup
 * and fills a list given by the caller. The grids are reused: their entries are hidden first and
 * then taken again one by one.
 */
#include "ui/economy/UIPackInfoPopup.h"

#include "career/BaseGameManager.h"
#include "club/FootballerDatabase.h"
#include "club/FootballerPackDatabase.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/FootballersDesignData.h"
#include "data/NumberFormat.h"
#include "ui/club/UICardColors.h"
#include "ui/club/UIPlayerData.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIPackTierRate)
COMPONENT_TYPE(UIPurchaseFootballerPackDropRateEntry)
COMPONENT_TYPE(UIPackInfoPopup)

namespace {

using Rates = UIPurchaseFootballerPackDropRateEntry::Rates;

constexpr int32_t playersText = 10001338, playerText = 10029951;
constexpr std::ptrdiff_t tiersOfARarity = 3;

std::string GetCountText(int32_t inCount) {
    if (inCount == 1) return Localisation::Localise(playerText);
    return Localisation::Localise(playersText, {.intValue1 = inCount});
}

// The row depends on the highest league reached, so the same pack can show other chances later. An
// unknown table gives an empty list, which ForEachTable leaves out.
Rates GetRates(const std::string& inTable) {
    const auto* row = Databases::Get()
                          .footballerPackDropRateDatabase
                          ->GetFootballerPackDropRateEntry(inTable, GameUtility::GetHighestLeagueReached())
                          .row;
    Rates rates = row ? row->tierEntries : Rates();
    std::erase_if(rates, [](const auto& entry) { return entry.rate <= 0; });
    return rates;
}

}

void UIPurchaseFootballerPackDropRateEntry::Show(int32_t inFootballerCount, bool inIsGuaranteed,
                                                 const Rates& inTiers) {
    GetObject().SetActive(true);
    footballerCountLabel->SetText(GetCountText(inFootballerCount));
    GameUtility::SetActive(guaranteeContainer, inIsGuaranteed);
    tierContainers->HideAllEntries();
    for (auto entry = inTiers.begin(); entry != inTiers.end();) {
        Rarity rarity = ConvertPackTierToRarity(entry->tier);
        // Finds the run of neighbouring tiers with the same rarity, so the list has to be sorted
        // by tier. Three tiers with rates 10, 6 and 4 become one chip with 20. If one was removed
        // for having no chance, the run has only two, and each tier gets its own chip.
        auto end = std::find_if(entry, inTiers.end(), [&](const auto& each) {
            return ConvertPackTierToRarity(each.tier) != rarity;
        });
        // All steps of a rarity are named as one.
        bool isWhole = end - entry == tiersOfARarity;
        if (!isWhole) end = entry + 1;
        float rate = 0;
        for (auto each = entry; each != end; ++each)
            rate += each->rate;
        auto* chip = tierContainers->GetOrCreateNextItem<UIPackTierRate>();
        chip->GetObject().SetActive(true);
        chip->colors->Setup(entry->tier, entry->tier, true, false);
        // The sum belongs to the whole rarity, so the number of its first tier would mislead.
        if (isWhole) GameUtility::SetActive(chip->colors->tierNumberTextTargets, false);
        chip->rateLabel->SetText(GameUtility::FormatPercent(rate));
        entry = end;
    }
}

void UIPackInfoPopup::ForEachTable(const FootballerPackEntry& inPack, const OnTable& inOnTable) {
    auto tell = [&](int32_t count, bool isGuaranteed, const Rates& rates) {
        if (count > 0 && !rates.empty()) inOnTable(count, isGuaranteed, rates);
    };
    // What the guarantees don't take is drawn from the pack's normal table: 5 footballers with two
    // guarantees of 1 each leave 3. If nothing is left, tell skips the group.
    int32_t others = inPack.footballerCount;
    for (const FootballerPackGuaranteeEntry& guarantee : inPack.guarantees)
        others -= guarantee.count;
    tell(others, false, GetRates(inPack.dropTable));
    for (const FootballerPackGuaranteeEntry& guarantee : inPack.guarantees) {
        using enum FootballerPackGuaranteeCategory;
        if (guarantee.category == DropTable) tell(guarantee.count, true, GetRates(guarantee.dropTable));
        // There is no table for this kind, so a list with just the promised tier at rate 1 stands
        // in for it.
        if (guarantee.category == Rarity) tell(guarantee.count, true, {{guarantee.packTier, 1}});
    }
}

void UIPackInfoPopup::Show(const FootballerPackEntry& inPack) {
    packNameLabel->SetText(Localisation::Localise(inPack.nameID));
    packPlayersLabel->SetText(GetCountText(inPack.footballerCount));
    dropRateEntries->HideAllEntries();
    ForEachTable(inPack, [&](int32_t count, bool isGuaranteed, const Rates& rates) {
        dropRateEntries->GetOrCreateNextItem<UIPurchaseFootballerPackDropRateEntry>()->Show(
            count, isGuaranteed, rates);
    });
    UIDialogBox::Show();
    GameUtility::SetActive(wholeScreenButton, true);
}

// The first guarantee of category Rarity decides the tier. Without one the list is left untouched,
// so the caller has to deal with its old content.
bool UIPackInfoPopup::ListGuaranteed(const FootballerPackEntry& inPack, GridList& outFootballers) {
    auto guarantee = std::ranges::find(inPack.guarantees, FootballerPackGuaranteeCategory::Rarity,
                                       &FootballerPackGuaranteeEntry::category);
    if (guarantee == inPack.guarantees.end()) return false;
    outFootballers.HideAllEntries();
    const SquadManager& squad = BaseGameManager::GetTeam().squadManager;
    for (const auto* entry : Databases::Get().footballerDatabase->GetFootballerDataOfPackTier(
             guarantee->packTier, PlayFabInterfaces::FootballerGlobalData::Instance())) {
        auto* card = outFootballers.GetOrCreateNextItem<UIPlayerData>();
        card->GetObject().SetActive(true);
        // The club's own footballer may have another face.
        if (auto own = squad.GetFootballer(entry->id))
            card->Setup(own);
        else
            card->Setup(*entry);
    }
    return true;
}
