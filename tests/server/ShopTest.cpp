/*
 * Takes purchases through the embedded backend in the steps that the game uses: StartPurchase,
 * PayForPurchase, ConfirmPurchase and RequestParsePurchases, which Buy runs in that order.
 * Balances and records are written straight into the backend's file to set a scene, and results
 * are read back through a login. There are two kinds of refusal: the steps of an order throw a
 * PlayFabError, while the functions called for rewards and footballers answer with success set to
 * false. Logins matter, because they start offers, hand out gifts that are due and return the
 * price of interrupted orders.
 */
#include "server/Shop.h"
#include "backend/AzureFunction.h"
#include "backend/contract/FootballerFunctions.h"
#include "backend/contract/SquadFunctions.h"
#include "backend/contract/StoreFunctions.h"
#include "club/FootballerDatabase.h"
#include "club/FootballerPackUserData.h"
#include "club/LegendsUserData.h"
#include "club/SquadUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamUserData.h"
#include "data/FootballersDesignData.h"
#include "data/StoreDesignData.h"
#include "economy/SoloPlayerOffer.h"
#include "economy/StoreUserData.h"
#include "match/session/TacticsDatabases.h"
#include "platform/kits/backend/BackendError.h"
#include "server/Rules.h"
#include "tests/server/ServerFixture.h"

using namespace PlayFabInterfaces;

namespace {

class ShopTest : public ServerFixture {
protected:
    // Each test starts from a new career with 20,000 MN and 400 IN. Many of the expected balances
    // below are counted from these.
    ShopTest() {
        LogIn();
        Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
        Own("MN", 20'000);
        Own("IN", 400);
    }

    // Sets the balance and doesn't add to it. It logs in to learn the account's id, so it doesn't
    // belong between the payment and the collection of an order, whose price the next login may
    // give back.
    void Own(const std::string& inCurrency, int32_t inAmount) {
        OpenStore().SetBalance(LogIn().playfabID, inCurrency, inAmount);
    }
    // Reads the balance from a new login, so it is what the game would see, and it has the same
    // side effects as Own.
    int32_t Balance(const std::string& inCurrency) { return LogIn().virtualCurrency[inCurrency]; }

    std::string Order(const std::string& inItemID) {
        return Ask<StartPurchaseResult>(&EmbeddedBackend::StartPurchase,
                                        StartPurchaseRequest{.itemID = inItemID})
            .orderID;
    }
    // For operations that answer without a value.
    template <class Operation, class Request> void Do(Operation inOperation, const Request& inRequest) {
        bool isDone = false;
        std::optional<PlayFabError> error;
        (*backend.*inOperation)(
            inRequest, [&] { isDone = true; }, [&](const PlayFabError& answer) { error = answer; });
        // The answer arrives in here, not inside the call above. Without this, neither isDone nor
        // error would be set.
        MainThread::Run();
        if (error) throw *error;
        EXPECT_TRUE(isDone);
    }
    void Pay(const std::string& inOrder, const std::string& inCurrency) {
        Do(&EmbeddedBackend::PayForPurchase,
           PayForPurchaseRequest{.orderID = inOrder, .currency = inCurrency});
    }
    void Confirm(const std::string& inOrder) { Do(&EmbeddedBackend::ConfirmPurchase, inOrder); }
    // Returns whether it brought anything.
    bool Collect(const std::string& inItemID) {
        // An order that brings nothing is a normal answer with success set to false, so Collect
        // doesn't throw for it.
        PlayFabInterfaces::RequestParsePurchases request;
        request.itemID = inItemID;
        return Call<PlayFabInterfaces::ParsePurchaseResult>(AzureFunction::RequestParsePurchases, request)
            .financeResult->success;
    }
    void TireSomebody() {
        // Changes the first starter alone and writes the rest of the squad back as it was. The
        // tests of boosts look at the same starter afterwards.
        SquadUserData squad = *GetCareer().squadUserData;
        squad.startingEleven[0]->fitness = FootballerFitness::Critical;
        OpenStore().SetRecord(LogIn().playfabID, "SquadUserData", ToJsonText(squad, JsonForm::Stored));
    }
    // Throws if the order, the payment or the confirmation is refused. What Collect returns is
    // dropped, so callers have to check what they gained.
    void Buy(const std::string& inItemID, const std::string& inCurrency) {
        std::string order = Order(inItemID);
        Pay(order, inCurrency);
        Confirm(order);
        Collect(inItemID);
    }

    const std::string influence = "vav_football_bundle_influence_one"; // 10 for 2,500 of money
    const std::string pass = "vav_football_vip_pass";
};

}

TEST_F(ShopTest, EachOrderIsPaidAndGrantedOnce) {
    std::string order = Order(influence);
    EXPECT_THROW(Confirm(order), PlayFabError) << "not paid yet";
    EXPECT_THROW(Pay(order, "IN"), PlayFabError) << "not its currency";
    Pay(order, "MN");
    EXPECT_THROW(Pay(order, "MN"), PlayFabError);
    // The order is paid but not yet confirmed, so there is nothing to collect.
    EXPECT_FALSE(Collect(influence));
    Confirm(order);
    EXPECT_THROW(Confirm(order), PlayFabError);
    EXPECT_TRUE(Collect(influence));
    EXPECT_FALSE(Collect(influence));
    // One purchase took 2,500 of 20,000 and brought 10 on top of 400. A step that worked twice
    // would show in these sums.
    EXPECT_EQ(Balance("MN"), 17'500);
    EXPECT_EQ(Balance("IN"), 410);

    // This is one short of the price. The order itself is accepted, and the payment is refused
    // without taking anything.
    Own("MN", 2'499);
    EXPECT_THROW(Pay(Order(influence), "MN"), PlayFabError);
    EXPECT_THROW(Order("a_better_ball"), PlayFabError);
    EXPECT_EQ(Balance("MN"), 2'499);
}

// Several orders are begun before one is paid. One that was given up doesn't count.
TEST_F(ShopTest, AnOfferForOnceIsSoldOnce) {
    // Without this record the legend bundle isn't on offer, and ordering it would throw.
    LegendsUserData legends;
    legends.legendPoints = 1;
    legends.bundleUpsellFreeRewardsClaimed.emplace();
    OpenStore().SetRecord(LogIn().playfabID, "LegendsUserData", ToJsonText(legends, JsonForm::Stored));
    LogIn(); // the login starts the offer
    for (const std::string offer :
         {"vav_football_bundle_starter", "vav_football_bundle_daily_squad", "vav_football_legend_bundle"}) {
        SCOPED_TRACE(offer);
        Own("IN", 1'000);
        // All three are ordered while the offer is still unsold. The first of them is never paid
        // and must not stand in the way of the next.
        std::string givenUp = Order(offer), first = Order(offer), second = Order(offer);
        Pay(first, "IN");
        // The second order is tried again after each step of the first, so there is no moment
        // between payment and collection at which the offer could be sold again.
        EXPECT_THROW(Pay(second, "IN"), PlayFabError);
        Confirm(first);
        EXPECT_THROW(Pay(second, "IN"), PlayFabError);
        EXPECT_TRUE(Collect(offer));
        EXPECT_THROW(Pay(second, "IN"), PlayFabError);
    }
}

// At whatever step the game was closed, the next login returns the price, and the old order is void.
TEST_F(ShopTest, WhatWasInterruptedIsGivenBack) {
    // Step 1 stops after the order, 2 after the payment and 3 after the confirmation. Each round
    // ends with the balances it began with, so the next can expect the same numbers.
    for (int steps = 1; steps <= 3; steps++) {
        SCOPED_TRACE(steps);
        std::string order = Order(influence);
        if (steps > 1) Pay(order, "MN");
        if (steps > 2) Confirm(order);
        // The new backend knows the order only from the file, as after a real restart.
        Start();
        // Balance logs in, and it is this login that gives the price back.
        EXPECT_EQ(Balance("MN"), 20'000);
        Collect(influence);
        EXPECT_THROW(Confirm(order), PlayFabError);
        EXPECT_EQ(Balance("IN"), 400);
    }
}

// The title data announces the sale, and the backend keeps to it.
TEST_F(ShopTest, AtTheWeekendThereIsMoreForTheSamePrice) {
    const std::string money = "vav_football_bundle_money_one"; // 5,000 for 50 influence
    // Buys the item with one currency and returns how much of the other it brought.
    auto gain = [&](const std::string& item, const std::string& price, const std::string& currency) {
        int32_t before = Balance(currency);
        Buy(item, price);
        return Balance(currency) - before;
    };
    // The days add up from a Monday: row two is the first Saturday, row three the Monday after it,
    // row four the second Saturday and row five a Monday again. The first weekend brings 6,000
    // money instead of 5,000, the second 12 influence instead of 10, so the two sales are not on
    // together.
    const struct {
        int days;
        int32_t influence, money;
    } cases[] = {{0, 10, 5'000}, {5, 10, 6'000}, {2, 10, 5'000}, {5, 12, 5'000}, {2, 10, 5'000}};
    for (auto& row : cases) {
        backend->PassTime(TimeSpan::Days(row.days));
        std::string key = TitleDataManager::GetDataKey(StoreDesignData::Type());
        // Reads the sale as the game is told of it. The same row then decides what the purchases
        // must bring, so announcement and delivery can't drift apart.
        auto told = FromJsonText<StoreDesignData>(LogIn().titleData[key], JsonForm::Stored);
        EXPECT_EQ(told->IsTokenSaleActive(backend->GetNow()), row.influence == 12);
        EXPECT_EQ(told->IsCashSaleActive(backend->GetNow()), row.money == 6'000);
        EXPECT_EQ(gain(influence, "MN", "IN"), row.influence);
        EXPECT_EQ(gain(money, "IN", "MN"), row.money);
    }
}

TEST_F(ShopTest, ThePassBringsAGiftADayUntilItEnds) {
    auto takeGift = [&] {
        int32_t before = Balance("IN");
        Call(AzureFunction::RequestVIPReward, PlayFabInterfaces::RequestVIPReward());
        return Balance("IN") - before;
    };
    // Exactly one tag is wanted, so a pass that marks the player twice fails too.
    auto isMarked = [&] { return std::ranges::count(LogIn().playerProfile->tags, "VIP_True") == 1; };
    EXPECT_EQ(takeGift(), 0);
    EXPECT_FALSE(isMarked());
    Buy(pass, "IN");
    EXPECT_TRUE(isMarked());
    // The pass takes 300 of the 400, and the first gift isn't included in the purchase but has to
    // be fetched.
    EXPECT_EQ(Balance("IN"), 100);
    EXPECT_EQ(takeGift(), 10);
    EXPECT_EQ(takeGift(), 0);
    backend->PassTime(TimeSpan::Days(1));
    EXPECT_EQ(takeGift(), 10);
    // With the day before, this makes 30 days since the purchase, and the pass has ended. Both its
    // flag and the tag must be gone.
    backend->PassTime(TimeSpan::Days(29));
    EXPECT_FALSE(GetCareer().storeUserData->isVIPpassActive);
    EXPECT_EQ(takeGift(), 0);
    EXPECT_FALSE(isMarked());
}

TEST_F(ShopTest, TheLegendBundleOpensItsGiftsOneByOne) {
    const std::string bundle = "vav_football_legend_bundle";
    // Asks for one gift by its index, counted from 0. A gift that is out of turn, already taken or
    // not yet bought gives false.
    auto collect = [&](int32_t index) {
        ClaimLegendBundleRewardsRequest request;
        request.rewardIndex = index;
        return Call<ClaimLegendBundleRewardsResult>(AzureFunction::ClaimLegendBundleRewards, request)
            .financesResult->success;
    };
    EXPECT_THROW(Order(bundle), PlayFabError) << "not on offer yet";
    LegendsUserData legends;
    legends.legendPoints = 5;
    legends.bundleUpsellFreeRewardsClaimed.emplace();
    OpenStore().SetRecord(LogIn().playfabID, "LegendsUserData", ToJsonText(legends, JsonForm::Stored));
    LogIn(); // the login starts the offer
    EXPECT_FALSE(collect(0)) << "not bought yet";
    Buy(bundle, "IN");
    EXPECT_THROW(Order(bundle), PlayFabError) << "only once";
    EXPECT_FALSE(collect(1)) << "the first one comes first";
    int32_t money = Balance("MN");
    EXPECT_TRUE(collect(0));
    EXPECT_FALSE(collect(0));
    EXPECT_EQ(Balance("MN"), money + 20'000);
    // Nobody collects the second gift. The login after four days brings it, and its 20,000 joins
    // those of the first.
    backend->PassTime(TimeSpan::Days(4));
    LogIn();
    EXPECT_FALSE(collect(1)) << "it came by itself when its time was over";
    EXPECT_EQ(Balance("MN"), money + 40'000);
    // The 5 points set above have become 65, so the bundle and its two gifts add 60 together.
    EXPECT_EQ(GetCareer().legendsUserData->legendPoints, 5 + 40 + 2 * 10);
}

TEST_F(ShopTest, OnlyTheFootballerOnOfferCanBeBoughtAlone) {
    auto buy = [&](int32_t id) {
        PlayFabInterfaces::RequestStoreSoloPlayer request;
        request.footballerID = id;
        return Call<StoreSoloPlayerResult>(AzureFunction::RequestStoreSoloPlayer, request);
    };
    // The test works out the offer with rules of its own and compares it with what the backend
    // sells. The formation below belongs to these rules, so they have to live as long as it is
    // used.
    Rules rules;
    const Formation& formation =
        *rules.databases.formationsDatabase->GetData(GetCareer().teamUserData->formationID);
    // Takes the squad as a parameter, so that the end of the test can try squads that are never
    // stored.
    auto findFor = [&](const SquadUserData& inSquad) {
        return SoloPlayerOffer::Find(inSquad, formation, rules.databases, rules.Get<StoreDesignData>(),
                                     rules.Get<FootballersDesignData>());
    };
    auto find = [&] { return findFor(*GetCareer().squadUserData); };
    auto offer = find();
    ASSERT_TRUE(offer);
    // The id next to the right one is refused as well, so the backend must compare with its offer
    // and not just look for a valid footballer.
    for (int32_t id : {-1, 0, offer->footballer->id + 1})
        EXPECT_FALSE(buy(id).financeResult->success) << id;
    auto bought = buy(offer->footballer->id).squadUserData->GetFootballer(offer->footballer->id);
    ASSERT_TRUE(bought);
    EXPECT_EQ(bought->seed, bought->id) << "he has another face than the one that was offered";
    EXPECT_EQ(Balance("IN"), 400 - offer->cost);

    // The next footballer needs room in the squad. After a release he is still the one on offer, although
    // another would now fit better.
    SquadUserData squad = *GetCareer().squadUserData;
    // Fills the reserves up to 13 with common footballers that the squad doesn't have yet.
    // emplace_back returns the new entry, so its id can be set in the same statement.
    for (const auto* common : rules.databases.footballerDatabase->GetFootballerDataOfRarity(Rarity::Common))
        if (!squad.ContainsFootballer(common->id) && squad.reserveFootballers.size() < 13)
            squad.reserveFootballers.emplace_back(std::make_shared<FootballerUserData>())->id = common->id;
    OpenStore().SetRecord(LogIn().playfabID, "SquadUserData", ToJsonText(squad, JsonForm::Stored));
    // This has to be found before the release, because the offer must still be the same after it.
    auto next = find();
    RequestReleasePlayers release;
    release.footballerIDs = {offer->footballer->id};
    Call(AzureFunction::RequestReleasePlayers, release);
    EXPECT_EQ(find()->footballer->id, next->footballer->id);
    int32_t before = Balance("IN");
    EXPECT_TRUE(buy(next->footballer->id).financeResult->success);
    EXPECT_EQ(Balance("IN"), before - next->cost);
    EXPECT_FALSE(buy(next->footballer->id).financeResult->success) << "sold twice";

    // With an empty purse even the footballer on offer is refused.
    Own("IN", 0);
    EXPECT_FALSE(buy(find()->footballer->id).financeResult->success);

    // A strong team with weak reserves is only offered somebody who is better than its weakest starter.
    auto getOverall = [](const auto& each) { return each.stats.GetStat01(FootballerStats::Stat::Overall); };
    // Starts at 1, the top of the scale from 0 to 1, and falls to the lowest overall among the
    // starters chosen below.
    float weakest = 1;
    // Gives each slot of the formation the first footballer of this rarity who prefers it and
    // isn't in the squad yet. A slot that nobody fits is left out. Only the local squad changes,
    // and the reserves from above stay in it.
    auto start = [&](Rarity rarity) {
        squad.startingEleven.clear();
        for (const auto& slot : formation.positionData)
            for (const auto* star : rules.databases.footballerDatabase->GetFootballerDataOfRarity(rarity)) {
                if (!star->Prefers(slot.slotPosition) || squad.ContainsFootballer(star->id)) continue;
                squad.startingEleven.emplace_back(std::make_shared<FootballerUserData>())->id = star->id;
                weakest = std::min(weakest, getOverall(*star));
                break;
            }
    };
    start(Rarity::Legendary);
    EXPECT_GT(getOverall(*findFor(squad)->footballer), weakest);
    start(Rarity::Superstar_3);
    EXPECT_FALSE(findFor(squad)) << "nobody on offer is as good as they are";
}

// At its price, and with everything that the game shows.
TEST_F(ShopTest, EveryEntryOfTheCatalogueCanBeBought) {
    Rules rules;
    // The promotion and relegation bundles need an expiry that lies ahead, so both are put a day
    // from now. The legend bundle needs its own record, as in the tests above.
    StoreUserData offers = *GetCareer().storeUserData;
    offers.promotionBundleExpiryTimeUTC = offers.relegationBundleExpiryTimeUTC =
        (backend->GetNow() + TimeSpan::Days(1)).ticks;
    OpenStore().SetRecord(LogIn().playfabID, "StoreUserData", ToJsonText(offers, JsonForm::Stored));
    LegendsUserData legends;
    legends.legendPoints = 1;
    legends.bundleUpsellFreeRewardsClaimed.emplace();
    OpenStore().SetRecord(LogIn().playfabID, "LegendsUserData", ToJsonText(legends, JsonForm::Stored));
    // Adds up the entries of a pack, since the same key may be held in more than one.
    auto count = [](const SaveData& career, const std::string& pack) {
        int32_t amount = 0;
        for (const auto& held : career.footballerPackUserData->packs)
            if (held.key == pack) amount += held.amount;
        return amount;
    };
    // A list may be missing altogether, which counts as not owning the item.
    auto has = [](const auto& owned, int32_t id) {
        return owned && std::ranges::find(*owned, id) != owned->end();
    };
    const std::string squad = ToJsonText(*GetCareer().squadUserData, JsonForm::Stored); // with room for more
    for (const CatalogueEntry& item : rules.catalogue) {
        SCOPED_TRACE(item.itemID);
        // Puts the first squad back before each item, so footballers from earlier bundles neither
        // take up the room nor count as already owned.
        OpenStore().SetRecord(LogIn().playfabID, "SquadUserData", squad);
        ASSERT_EQ(item.virtualCurrencyPrices.size(), 1u);
        auto [currency, price] = *item.virtualCurrencyPrices.begin();
        // Owning exactly the price means that the currency must end at 0, unless the bundle brings
        // some of it back.
        Own(currency, price);
        std::map<std::string, int32_t> before;
        // A bundle may bring the currency it is paid with. That balance is 0 after the payment, so
        // with a price of 50 and a gain of 80 the expected end is 0 + 80 and not 50 + 80.
        for (auto& [gained, amount] : item.bundledVirtualCurrencies)
            before[gained] = gained == currency ? 0 : Balance(gained);
        // Fitness boosts are refused while nobody is tired, so somebody has to be before each
        // purchase.
        TireSomebody();
        // Taken after the preparations and right before the purchase, so the difference in packs
        // is the item's own.
        SaveData old = GetCareer();
        Buy(item.itemID, currency);
        for (auto& [gained, amount] : item.bundledVirtualCurrencies)
            EXPECT_EQ(Balance(gained), before[gained] + amount) << gained;
        if (!item.bundledVirtualCurrencies.contains(currency)) {
            EXPECT_EQ(Balance(currency), 0);
        }
        SaveData career = GetCareer();
        const auto& rows = rules.databases.storeBundlesDatabase->data;
        // Searches the rows by their itemID. The catalogue knows the price, and this row knows the
        // contents.
        auto row = std::ranges::find(rows, item.itemID, &StoreBundleEntry::itemID);
        ASSERT_NE(row, rows.end());
        const StoreBundleCustomData& contents = row->storeBundleData;
        for (const StoreBundleFootballerPack& pack : contents.footballerPacks)
            EXPECT_EQ(count(career, pack.id), count(old, pack.id) + pack.amount) << pack.id;
        for (int32_t id : contents.kitRewardIDs)
            EXPECT_TRUE(has(career.teamCustomisationUserData->unlockedKitStyleIDs, id));
        for (int32_t id : contents.badgeRewardsIDs)
            EXPECT_TRUE(has(career.teamCustomisationUserData->unlockedEmblemIDs, id));
        for (int32_t id : contents.chatMessageRewardsIDs)
            EXPECT_TRUE(has(career.teamCustomisationUserData->unlockedChatPacks, id));
        for (int32_t id : contents.footballerRewardsIDs)
            EXPECT_TRUE(career.squadUserData->ContainsFootballer(id));
        // The tired starter must be fit again if the item holds a boost of either kind, and must
        // not be if it holds none.
        bool isBoost = contents.fitnessBoostAmount + contents.teamFitnessBoostAmount > 0;
        EXPECT_EQ(career.squadUserData->startingEleven[0]->fitness == FootballerFitness::MatchFit, isBoost);
    }
}

// An order that would bring nothing is refused before it is paid.
TEST_F(ShopTest, NobodyBuysWhatIsOfNoUseToHim) {
    const std::string boost = "football_item_fitnessboost_one", chat = "vav_football_chatpack_1";
    EXPECT_THROW(Order(boost), PlayFabError) << "nobody is tired";
    TireSomebody();
    Buy(boost, "IN");
    EXPECT_THROW(Order(boost), PlayFabError);
    Buy(chat, "IN");
    EXPECT_THROW(Order(chat), PlayFabError) << "the club has them";
    // The boost and the chat pack cost 80 together, and the refused orders nothing.
    EXPECT_EQ(Balance("IN"), 400 - 60 - 20);
    const std::string money = "vav_football_bundle_money_one"; // 5,000
    // With 5,000 more this would be 5,000,001, one above what a club can hold. The next amount
    // reaches 5,000,000 exactly and is accepted.
    Own("MN", 4'995'001);
    EXPECT_THROW(Order(money), PlayFabError) << "the club can't hold it";
    Own("MN", 4'995'000);
    Buy(money, "IN");
    EXPECT_EQ(Balance("MN"), 5'000'000);
}

TEST_F(ShopTest, ADealOfTheDayComesBackWhenItIsOfferedAgain) {
    const std::string deal = "vav_football_bundle_daily_squad";
    Buy(deal, "IN");
    EXPECT_THROW(Order(deal), PlayFabError);
    // A day later the same item is a new offer, and the earlier purchase no longer blocks it.
    backend->PassTime(TimeSpan::Days(1));
    Own("IN", 400);
    Buy(deal, "IN");
    // The purse was filled up to 400 before the second purchase, so the deal has cost 180.
    EXPECT_EQ(Balance("IN"), 220);
}
