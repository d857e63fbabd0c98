/*
 * Builds the default design tables and answers two price questions from them. The constructor
 * fills the lists whose rows are too many or too regular for the header, partly from literal rows
 * and partly in loops; the single values get their defaults in the header. GetTrainingCost and
 * GetCost then pick a price by position, so the order of those rows matters as much as their
 * content. The tables are public members, so the lookups work on whatever the lists hold at the
 * time of the call.
 */
#include "data/DesignData.h"

#include "club/FootballerDatabase.h"

namespace PlayFabInterfaces {

// There is one such line for each struct whose fields the header lists with RECORD or
// DERIVED_RECORD.
RECORD_TYPE(DesignData)
RECORD_TYPE(DesignData::SuperstarContractCostDatabaseEntry)
RECORD_TYPE(DesignData::SuperstarDropRateDatabaseEntry)
RECORD_TYPE(DesignData::SuperstarSellingRateDatabaseEntry)
RECORD_TYPE(DesignData::SuperstarSigningCostDatabaseEntry)
RECORD_TYPE(DesignData::SuperstarTransferSlotsDatabaseEntry)

DesignData::DesignData() {
    using Tier = PackTier;

    packPityEntries = {
        {1, 10, Tier::Great_3},
        {2, 10, Tier::Rare_3},
        {3, 10, Tier::Epic_3},
        {4, 25, Tier::Legendary_3},
    };
    // The number falls from 3 to 1 as the rarity rises. The Star and Superstar rarities have no
    // row, so a search by rarity can come back without a result.
    midSeasonTrainingEntries = {
        {Rarity::Common, 3}, {Rarity::Good, 3},      {Rarity::Great, 2},  {Rarity::Rare, 2},
        {Rarity::Epic, 2},   {Rarity::Legendary, 1}, {Rarity::Legend, 1}, {Rarity::LegendBasic, 1},
    };
    endSeasonTransferEntries = {
        {0, {Tier::Great_1, Tier::Great_2, Tier::Great_3}},
        {1, {Tier::Rare_1, Tier::Rare_2, Tier::Rare_3}},
        {2, {Tier::Rare_2, Tier::Rare_3}},
        {3, {Tier::Epic_1, Tier::Epic_2, Tier::Epic_3}},
        {4, {Tier::Epic_2, Tier::Epic_3}},
    };
    // Leagues 5 to 15 share the same two tiers. The loop appends, so it has to run after the
    // assignment above, which replaces the whole list; together they give 16 rows, one for each
    // league from 0 to 15.
    for (int32_t league = 5; league <= 15; ++league)
        endSeasonTransferEntries.push_back({league, {Tier::Legendary_1, Tier::Legendary_2}});

    // clang-format off
    using enum Currency;
    // GetTrainingCost uses the numeric value of the pack tier as the index, so the 24 rows have to
    // follow the order of that enum. A row added or removed in the middle shifts the price of each
    // later tier. The rows with amount 0 make both costs 0.
    trainingCost = {
        {Money, 1000},                                     // Common
        {Money, 1500},   {Money, 2000},   {Money, 2500},   // Good 1 to 3, and so on
        {Money, 3000},   {Money, 4000},   {Money, 5000},   // Great
        {Influence, 6},  {Influence, 8},  {Influence, 10}, // Rare
        {Influence, 12}, {Influence, 15}, {Influence, 20}, // Epic
        {Influence, 25}, {Influence, 35}, {Influence, 50}, // Legendary
        {Influence, 0},  {Influence, 0},  {Influence, 0},  // Star
        {Influence, 0},  {Influence, 0},  {Influence, 0},  // Superstar
        {Influence, 50}, {Influence, 50},                  // Legend
    };
    // clang-format on

    for (int32_t match = 1; match <= 10; ++match)
        eventsMatchMakingData.push_back({match, -50, 50});
    // Both ends are included. The loop counts through the numeric values, so it relies on the
    // codes from AF to ZW having no gaps; a gap would put a value without a name into the list.
    for (int32_t code = Number(CountryCode::AF); code <= Number(CountryCode::ZW); ++code)
        interstitialsCountryList.push_back(static_cast<CountryCode>(code));

    // The position in a list is the career league. Star_1 has six prices and the others seven, so
    // its price stops rising at league 5 with 75, while Superstar_3 reaches 250 at league 6.
    superstarContractCosts = {
        {Rarity::Superstar_3, {100, 150, 150, 150, 175, 200, 250}},
        {Rarity::Superstar_2, {80, 130, 140, 150, 160, 175, 200}},
        {Rarity::Superstar_1, {60, 110, 115, 120, 125, 150, 175}},
        {Rarity::Star_3, {40, 100, 110, 115, 120, 125, 150}},
        {Rarity::Star_2, {25, 80, 90, 100, 110, 120, 125}},
        {Rarity::Star_1, {15, 40, 50, 60, 70, 75}},
    };
    // The bounds have to ascend, because the last matching row counts. With 12 matches left the
    // bounds 0, 6 and 11 match, and the rate is 0.2.
    superstarSellingRates = {
        {0, 0.075f}, {6, 0.1f},  {11, 0.2f}, {16, 0.3f}, {21, 0.4f},
        {26, 0.5f},  {31, 0.6f}, {36, 0.7f}, {41, 0.8f}, {46, 0.9f},
    };
    // Only the range in superstar tokens is set; the money and influence ranges keep their default
    // of 0. Each range starts where the next lower rarity ends, as at 25000 between Star_2 and
    // Star_3.
    superstarSigningCosts = {
        {.rarity = Rarity::Superstar_3, .minSS = 40000, .maxSS = 60000},
        {.rarity = Rarity::Superstar_2, .minSS = 35000, .maxSS = 40000},
        {.rarity = Rarity::Superstar_1, .minSS = 30000, .maxSS = 35000},
        {.rarity = Rarity::Star_3, .minSS = 25000, .maxSS = 30000},
        {.rarity = Rarity::Star_2, .minSS = 10000, .maxSS = 25000},
        {.rarity = Rarity::Star_1, .minSS = 5000, .maxSS = 10000},
    };

    // The rarities in the five slots of the transfer market, by league: `betterSlots` of them have the better
    // one.
    struct {
        int32_t league;
        // The only tier in the league's drop rates.
        Tier dropped;
        Rarity better;
        // At most 5, the number of slots, because the fill below writes this many elements without
        // a check.
        size_t betterSlots;
        // Fills the slots that are left. Where the better rarity takes all 5, this one is
        // overwritten and has no effect.
        Rarity other;
    } const superstarLeagues[] = {
        {0, Tier::Star_1, Rarity::Star_1, 5, Rarity::Star_1},
        {1, Tier::Star_2, Rarity::Star_2, 2, Rarity::Star_1},
        {2, Tier::Star_2, Rarity::Star_2, 5, Rarity::Star_2},
        {3, Tier::Star_3, Rarity::Star_3, 2, Rarity::Star_2},
        {4, Tier::Star_3, Rarity::Star_3, 5, Rarity::Star_3},
        {5, Tier::Superstar_1, Rarity::Superstar_1, 2, Rarity::Star_3},
        {6, Tier::Superstar_1, Rarity::Superstar_1, 2, Rarity::Star_3},
        {7, Tier::Superstar_1, Rarity::Superstar_1, 5, Rarity::Superstar_1},
        {8, Tier::Superstar_1, Rarity::Superstar_1, 5, Rarity::Superstar_1},
        {9, Tier::Superstar_2, Rarity::Superstar_2, 2, Rarity::Superstar_1},
        {10, Tier::Superstar_2, Rarity::Superstar_2, 2, Rarity::Superstar_1},
        {11, Tier::Superstar_2, Rarity::Superstar_2, 5, Rarity::Superstar_2},
        {12, Tier::Superstar_2, Rarity::Superstar_2, 5, Rarity::Superstar_2},
        {13, Tier::Superstar_3, Rarity::Superstar_3, 2, Rarity::Superstar_2},
        {14, Tier::Superstar_3, Rarity::Superstar_3, 2, Rarity::Superstar_2},
        {15, Tier::Superstar_3, Rarity::Superstar_3, 5, Rarity::Superstar_3},
    };
    for (auto& row : superstarLeagues) {
        // A single tier with rate 1, so the league has no other tier to draw.
        superstarDropRates.push_back({row.league, {{row.dropped, 1}}});
        std::vector<Rarity> slots(5, row.other);
        // The better rarity overwrites the slots from the front. League 1 gets Star_2, Star_2,
        // Star_1, Star_1, Star_1.
        std::fill_n(slots.begin(), row.betterSlots, row.better);
        superstarTransferSlots.push_back({row.league, slots});
    }
}

void DesignData::GetTrainingCost(const FootballerDatabaseEntry* inFootballer, int32_t& outMoneyCost,
                                 int32_t& outInfluenceCost) const {
    // Cleared before the first return, so a null footballer or a price in some other currency
    // leaves 0 in both and no old value of the caller survives.
    outMoneyCost = outInfluenceCost = 0;
    if (!inFootballer) return;
    // at() throws std::out_of_range if the table has no row for the tier.
    const CostData& cost = trainingCost.at(static_cast<size_t>(inFootballer->packTier));
    // A row has one currency, so at most one of the two results is above 0.
    if (cost.currency == Currency::Money) outMoneyCost = cost.amount;
    if (cost.currency == Currency::Influence) outInfluenceCost = cost.amount;
}

std::vector<CostData>
DesignData::SuperstarContractCostDatabaseEntry::GetCost(int32_t inCareerLeagueID) const {
    // League 10 with seven prices gives min(10, 6) = 6, the last one. A negative league becomes a
    // huge number in the cast and also ends at the last price. For an empty list size() - 1 wraps
    // around to the largest value, and at() below throws.
    size_t league = std::min(static_cast<size_t>(inCareerLeagueID), hardCurrency.size() - 1);
    return {{Currency::Influence, hardCurrency.at(league)}};
}

}
