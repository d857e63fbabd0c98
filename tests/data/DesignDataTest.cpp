/*
 * Checks the tables that the design data classes bring with them, first by their size and then by
 * what their lookups return. Most tests create the data anew, ask for a few values at the borders
 * of a table and compare them with fixed numbers. Where a lookup depends on more than the table,
 * such as the bundles a club owns, the moment of a sale or the packs on offer, the test supplies
 * that part itself. A deliberate change to a table therefore needs a change here as well.
 */
#include "data/DesignData.h"
#include "club/FootballerDatabase.h"
#include "club/FootballerPackDatabase.h"
#include "club/FootballerPackDropRateDatabase.h"
#include "data/BotDesignData.h"
#include "data/CompetitionsDesignData.h"
#include "data/Databases.h"
#include "data/FootballersDesignData.h"
#include "data/FreeRewardDesignData.h"
#include "data/GameStartDesignData.h"
#include "data/OnlinePlayDesignData.h"
#include "data/RewardsDesignData.h"
#include "data/ScoutingDesignData.h"
#include "data/StadiumDesignData.h"
#include "data/StoreDesignData.h"
#include "data/VersionData.h"
#include "economy/StoreBundleUserData.h"

#include <gtest/gtest.h>

#include <numeric>
#include <set>

using namespace PlayFabInterfaces;
using Tier = PackTier;

namespace {

// Adds up one number from each row, for tables whose rows hold lists of their own. The start value
// is size_t{0} because accumulate keeps the sum in the type of its start value.
template <class List, class Value> size_t Sum(const List& inList, Value inValue) {
    return std::accumulate(inList.begin(), inList.end(), size_t{0}, [&](size_t sum, const auto& row) {
        return sum + static_cast<size_t>(inValue(row));
    });
}
// Counts equal values once. If the result is smaller than the size of the list, some values occur
// more than once.
template <class List> size_t Different(const List& inList) {
    return std::set(inList.begin(), inList.end()).size();
}
}

TEST(DesignDataTest, TablesAreComplete) {
    const DesignData design;
    const FreeRewardDesignData rewards;
    const BotDesignData bots;
    const StadiumDesignData stadium;
    const GameStartDesignData start;
    // Some lists are counted in two ways to show whether values repeat: 63 anchors share 47
    // accounts, so 16 of them use an account again, while the 176 bot IDs are counted without
    // repeats. The looks of the first squad are compared with the number of its IDs instead of a
    // fixed number, so both lists have to grow together.
    const struct {
        const char* what;
        size_t count, expected;
    } tables[] = {
        {"training prices, one for each pack tier", design.trainingCost.size(), 24},
        {"countries with interstitials", Different(design.interstitialsCountryList), 249},
        {"leagues with superstar slots", design.superstarTransferSlots.size(), 16},
        {"superstar slots", Sum(design.superstarTransferSlots, [](auto& row) { return row.rarities.size(); }),
         80},
        {"contract prices",
         Sum(design.superstarContractCosts, [](auto& row) { return row.hardCurrency.size(); }), 41},
        {"video rewards", rewards.superLeagueVideoRewards.size() + rewards.league5VideoRewards.size(), 42},
        {"video reward selections", rewards.videoRewardSelectionBrackets.size(), 11},
        {"league bots", Different(bots.botIds), 176},
        {"their leagues", bots.botLeagueIds.size(), 176},
        {"leagues with bots", Different(bots.botLeagueIds), 15},
        {"anchors", bots.teamOVRPlayfabID.size(), 63},
        {"accounts of the anchors", Different(bots.teamOVRPlayfabID), 47},
        {"cup bots", bots.superLeagueCupBotData.size(), 96},
        {"stadium levels", stadium.stadiumIncomes.size(), 24},
        {"income steps", Sum(stadium.stadiumIncomes, [](auto& row) { return row.rewards.size(); }), 240},
        {"stadium rewards", stadium.stadiumUpgradeRewards.size(), 9},
        {"looks of the first squad", start.initialSquadVisualIDsSeeds.size(), start.initialSquadIDs.size()},
        {"released versions", VersionData().data.size(), 74},
        {"competitions with odds", GeneratedMatchResultDesignData().resultEntries.size(), 11},
        {"star league prizes", StarLeagueDesignData().rewardsForHighestLeagueWon.size(), 10},
        {"kits of the career road", CareerXPDesignData().uniqueKitIDs.size(), 28},
        {"emblems of the career road", CareerXPDesignData().uniqueBadgeIDs.size(), 24},
        {"footballers who can be boosted", Different(FootballerGlobalData().footballerPool), 40},
    };
    for (const auto& table : tables)
        EXPECT_EQ(table.count, table.expected) << table.what;
}

TEST(DesignDataTest, TrainingIsPaidByPackTier) {
    const struct {
        Tier tier;
        int32_t money, influence;
    } cases[] = {
        {Tier::Great_3, 5000, 0}, {Tier::Rare_1, 0, 6}, {Tier::Superstar_1, 0, 0}, {Tier::Legend_2, 0, 50}};
    // No price is negative, so an output that GetTrainingCost forgot to write would be noticed.
    int32_t money = -1, influence = -1;
    for (const auto& c : cases) {
        FootballerDatabaseEntry footballer;
        footballer.packTier = c.tier;
        DesignData().GetTrainingCost(&footballer, money, influence);
        EXPECT_EQ(std::pair(money, influence), std::pair(c.money, c.influence)) << NameOf(c.tier);
    }
    // Without a footballer there is nothing to pay, but the outputs must still be written:
    // influence holds the 50 of Legend_2 before this call.
    DesignData().GetTrainingCost(nullptr, money, influence);
    EXPECT_EQ(std::pair(money, influence), std::pair(0, 0));
}

TEST(DesignDataTest, ASuperstarsContractCostsAsMuchAsInTheLastLeagueOfTheTable) {
    auto costs = DesignData().superstarContractCosts;
    // Takes the first amount of the price. at() throws for a missing row or an empty price, which
    // fails the test instead of reading past the end.
    auto price = [&](size_t row, int32_t league) { return costs.at(row).GetCost(league).at(0).amount; };
    EXPECT_EQ(price(0, 4), 175);
    EXPECT_EQ(price(0, 9), 250);
    EXPECT_EQ(price(5, 6), 75);
}

TEST(DesignDataTest, VideoRewardsFollowTheGlobalSelectionAndSeed) {
    const FreeRewardDesignData rewards;
    FreeRewardGlobalData global;
    auto ids = [](const auto& entries) {
        std::vector<int32_t> all;
        for (const auto& entry : entries)
            all.push_back(entry.itemID);
        return all;
    };
    EXPECT_EQ(ids(rewards.GetRewardEntries(0, 4)), (std::vector{1, 2, 3, 4}));
    EXPECT_EQ(rewards.GetRewardEntries(7, 4).at(0).itemValue, 12);
    EXPECT_TRUE(rewards.GetRewardEntries(7, -1).empty());

    global.videoRewardIndex = 8;
    EXPECT_EQ(rewards.GetCurrentEntry(0, 3, global)->itemID, 0);
    // The index stays at 8, so the entries below are those after one reroll of the same selection.
    global.videoRerollCounter = 1;
    EXPECT_EQ(rewards.GetCurrentEntry(0, 3, global)->itemLevel, 4);
    // The two ends aren't treated alike: 4 gives no entry, while -2 further down still gets one.
    EXPECT_FALSE(rewards.GetCurrentEntry(0, 4, global));
    EXPECT_EQ(rewards.GetCurrentEntry(0, -2, global)->itemLevel, 1);

    // An index far beyond the table leads to selection 0 instead of an error.
    global.videoRewardIndex = 99;
    EXPECT_EQ(rewards.GetSelectionEntry(global).selectionID, 0);
    global.videoRewardIndex = 1;
    auto entries = rewards.GetEntries(2, global);
    // Ends the test if the number is wrong, as the next line reads two entries. It also shows that
    // entries offered together may have the same itemID.
    ASSERT_EQ(entries.size(), 4u);
    EXPECT_EQ(entries[0].itemID, entries[1].itemID);
}

TEST(DesignDataTest, ReferralRewardsAddUp) {
    // Set puts two small tables in place of the shipped ones, so a change to the shipped packs
    // doesn't alter the texts below. The pack finds its rates by name: its dropTable has to be a
    // key of footballerPackDropTables, here "Standard".
    Databases databases;
    auto packs = std::make_shared<FootballerPackDatabase>();
    packs->footballerPackEntries = {{.id = "Premium", .dropTable = "Standard"}};
    databases.footballerPackDatabase.Set(packs);
    auto rates = std::make_shared<FootballerPackDropRateDatabase>();
    rates->footballerPackDropTables = {{"Standard", {{1, 0}, {2, 2}, {3, 5}}}};
    databases.footballerPackDropRateDatabase.Set(rates);

    const FreeRewardDesignData rewards;
    // The amount grows with the first argument: 3 gives 45, which is 15 for each, while the bonus
    // counts one for each, +3 for 3 and +1 for 1.
    EXPECT_EQ(rewards.referralReward.GetRewardText(3, 0, databases), "<sprite=4>+45");
    EXPECT_EQ(rewards.referralBonuses.at(1).GetRewardText(3, 0, databases), "<sprite=17>+3");
    EXPECT_EQ(rewards.referralBonuses.at(1).GetRewardText(1, 4, databases), "<sprite=23>+1");
}

TEST(DesignDataTest, TheStoreShowsOnePermanentBundleOfEachSize) {
    const StoreDesignData store;
    // Joins the names of the visible bundles in the order of the list, so a second visible one
    // would show up in the text. Each call writes isPermanent anew; the check after the loop sees
    // the value for the last bundle.
    auto shown = [&](std::vector<StoreBundleUserData> owned) {
        std::string bundles;
        bool isPermanent = false;
        for (const auto& entry : store.smallBundleRotationList)
            if (store.IsPermanentBundleVisible(entry.itemID, owned, isPermanent))
                bundles += entry.itemID + " ";
        EXPECT_TRUE(isPermanent);
        return bundles;
    };
    EXPECT_EQ(shown({}), "vav_football_bundle_starter ");
    EXPECT_EQ(shown({{"vav_football_bundle_starter", 1}}), "vav_football_bundle_a_pack ");

    // With everything bought twice the starter doesn't come back, and a_pack is shown. As owned
    // has the order of the list, owned[3] is its fourth bundle; bought once against twice for the
    // others, it takes the place of a_pack.
    std::vector<StoreBundleUserData> owned;
    for (const auto& entry : store.smallBundleRotationList)
        owned.push_back({entry.itemID, 2});
    EXPECT_EQ(shown(owned), "vav_football_bundle_a_pack ");
    owned[3].times = 1;
    EXPECT_EQ(shown(owned), "vav_football_bundle_a_trio_pack ");

    // Begins as true to prove that the call sets it to false for a bundle that isn't permanent.
    bool isPermanent = true;
    EXPECT_FALSE(store.IsPermanentBundleVisible("vav_football_bundle_money_one", {}, isPermanent));
    EXPECT_FALSE(isPermanent);
}

TEST(DesignDataTest, ASaleRunsBetweenItsDates) {
    StoreDesignData store;
    // The two sales meet at 20, and neither includes its ends: at 10 the first hasn't begun, at 19
    // it runs, at 20 there is no sale at all, and at 21 the second runs.
    store.storeSaleItems = {{"money_one", 0.5f, 10, 20, 1}, {"money_one", 0.8f, 20, 30, 2}};
    EXPECT_EQ(store.GetSaleItem("money_one", DateTime(10)), nullptr);
    EXPECT_EQ(store.GetSaleItem("money_one", DateTime(19))->uniqueID, 1);
    EXPECT_FALSE(store.IsCashSaleActive(DateTime(20)));
    EXPECT_EQ(store.GetSaleItem("money_one", DateTime(21))->uniqueID, 2);
    EXPECT_FALSE(store.IsTokenSaleActive(DateTime(21)));
    // 20 - 21 = -1: after the end the time left goes below zero instead of stopping there.
    EXPECT_LT(store.storeSaleItems[0].GetTimeRemaining(DateTime(21)).ticks, 0);
    // Tags are compared with their case, so "Best_Value" is a different tag.
    EXPECT_TRUE(store.HasTag("vav_football_bundle_influence_six", "best_value"));
    EXPECT_FALSE(store.HasTag("vav_football_bundle_influence_six", "Best_Value"));
}

TEST(DesignDataTest, TablesAreReadAtTheirEdges) {
    const FootballersDesignData footballers;
    const StadiumDesignData stadium;
    const SponsorsDesignData sponsors;
    int32_t money = 0, influence = 0;
    // Packs both prices into one number that fits the table below: 7,500,000 means 7500 money and
    // no influence, 50 means no money and 50 influence. The two stay apart as long as influence is
    // below 1000.
    auto scouting = [&](int32_t league) {
        ScoutingDesignData().GetScoutingCost(league, money, influence);
        return money * 1000 + influence;
    };
    // Neighbours such as 52 and 53 show exactly where a step lies. Beyond its table a rarity falls
    // back to 0, whereas scouting still has a price. The count of rewards starts at 0 even for -1
    // and ends at 9, the number of stadium rewards.
    const struct {
        const char* what;
        int32_t value, expected;
    } cases[] = {
        {"rarity of 49", Number(footballers.GetRarity(49)), 0},
        {"rarity of 61", Number(footballers.GetRarity(61)), 2},
        {"rarity beyond the table", Number(footballers.GetRarity(1000)), 0},
        {"pack tier of 52", Number(footballers.GetPackTier(52)), 1},
        {"pack tier of 53", Number(footballers.GetPackTier(53)), 2},
        {"rewards of a new club", stadium.CountClaimedRewards(-1), 0},
        {"rewards after the first", stadium.CountClaimedRewards(25), 1},
        {"rewards after the last", stadium.CountClaimedRewards(216), 9},
        {"icon of a debt", sponsors.GetMoneyAmountIndex(-1), 0},
        {"icon of 5000", sponsors.GetMoneyAmountIndex(5000), 1},
        {"icon of much", sponsors.GetMoneyAmountIndex(1'000'000), 2},
        {"scouting for money", scouting(1), 7'500'000},
        {"scouting for influence", scouting(4), 50},
        {"scouting beyond the table", scouting(9), 75},
    };
    for (const auto& c : cases)
        EXPECT_EQ(c.value, c.expected) << c.what;
}

TEST(DesignDataTest, CupBotsAreKnownByTheirExactId) {
    const BotDesignData bots;
    // The whole ID has to match: one more character at its end, or the ID of a league bot, isn't
    // accepted.
    std::string cupBot = bots.superLeagueCupBotData.at(5).playfabId;
    EXPECT_TRUE(bots.IsSuperLeagueCupBot(cupBot));
    EXPECT_FALSE(bots.IsSuperLeagueCupBot(cupBot + "0"));
    EXPECT_FALSE(bots.IsSuperLeagueCupBot(bots.botIds.at(5)));
    // Careers store these ids: they must never change.
    EXPECT_EQ(bots.botIds.at(0), "BEEB67EAF1FC5E61");
}
