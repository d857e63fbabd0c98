#include "backend/contract/FootballerFunctions.h"
#include "backend/contract/StoreFunctions.h"
#include "club/FootballerDatabase.h"
#include "club/LegendsUserData.h"
#include "club/SquadUserData.h"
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
    ShopTest() {
        LogIn();
        Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
        Own("MN", 20'000);
        Own("IN", 400);
    }

    void Own(const std::string& inCurrency, int32_t inAmount) {
        OpenStore().SetBalance(LogIn().playfabID, inCurrency, inAmount);
    }
    int32_t Balance(const std::string& inCurrency) { return LogIn().virtualCurrency[inCurrency]; }

    std::string Order(const std::string& inItemID) {
        return Ask<StartPurchaseResult>(&EmbeddedBackend::StartPurchase,
                                        StartPurchaseRequest{.itemID = inItemID})
            .orderID;
    }
    // These answer without a value.
    template <class Operation, class Request> void Do(Operation inOperation, const Request& inRequest) {
        bool isDone = false;
        std::optional<PlayFabError> error;
        (*backend.*inOperation)(
            inRequest, [&] { isDone = true; }, [&](const PlayFabError& answer) { error = answer; });
        MainThread::Run();
        if (error) throw *error;
        EXPECT_TRUE(isDone);
    }
    void Pay(const std::string& inOrder, const std::string& inCurrency) {
        Do(&EmbeddedBackend::PayForPurchase,
           PayForPurchaseRequest{.orderID = inOrder, .currency = inCurrency});
    }
    void Confirm(const std::string& inOrder) { Do(&EmbeddedBackend::ConfirmPurchase, inOrder); }
    void Collect(const std::string& inItemID) {
        PlayFabInterfaces::RequestParsePurchases request;
        request.itemID = inItemID;
        Call(AzureFunction::RequestParsePurchases, request);
    }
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
    Collect(influence);
    Confirm(order);
    EXPECT_THROW(Confirm(order), PlayFabError);
    for (int i = 0; i < 2; i++)
        Collect(influence);
    EXPECT_EQ(Balance("MN"), 17'500);
    EXPECT_EQ(Balance("IN"), 410);

    Own("MN", 2'499);
    EXPECT_THROW(Pay(Order(influence), "MN"), PlayFabError);
    EXPECT_THROW(Order("a_better_ball"), PlayFabError);
    EXPECT_EQ(Balance("MN"), 2'499);
}

// Wherever the game was closed, the next login has the price back, and the old order is worth nothing.
TEST_F(ShopTest, WhatWasInterruptedIsGivenBack) {
    for (int steps = 1; steps <= 3; steps++) {
        SCOPED_TRACE(steps);
        std::string order = Order(influence);
        if (steps > 1) Pay(order, "MN");
        if (steps > 2) Confirm(order);
        Start();
        EXPECT_EQ(Balance("MN"), 20'000);
        Collect(influence);
        EXPECT_THROW(Confirm(order), PlayFabError);
        EXPECT_EQ(Balance("IN"), 400);
    }
}

TEST_F(ShopTest, ThePassBringsAGiftADayUntilItEnds) {
    auto takeGift = [&] {
        int32_t before = Balance("IN");
        Call(AzureFunction::RequestVIPReward, PlayFabInterfaces::RequestVIPReward());
        return Balance("IN") - before;
    };
    EXPECT_EQ(takeGift(), 0);
    Buy(pass, "IN");
    EXPECT_EQ(Balance("IN"), 100);
    EXPECT_EQ(takeGift(), 10);
    EXPECT_EQ(takeGift(), 0);
    backend->PassTime(TimeSpan::Days(1));
    EXPECT_EQ(takeGift(), 10);
    backend->PassTime(TimeSpan::Days(29));
    EXPECT_FALSE(GetCareer().storeUserData->isVIPpassActive);
    EXPECT_EQ(takeGift(), 0);
}

TEST_F(ShopTest, TheLegendBundleOpensItsGiftsOneByOne) {
    const std::string bundle = "vav_football_legend_bundle";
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
    LogIn(); // which begins the offer
    EXPECT_FALSE(collect(0)) << "not bought yet";
    Buy(bundle, "IN");
    EXPECT_THROW(Order(bundle), PlayFabError) << "only once";
    EXPECT_FALSE(collect(1)) << "the first one comes first";
    for (int32_t index : {0, 1}) {
        int32_t money = Balance("MN");
        EXPECT_TRUE(collect(index));
        EXPECT_FALSE(collect(index));
        EXPECT_EQ(Balance("MN"), money + 20'000);
    }
    EXPECT_EQ(GetCareer().legendsUserData->legendPoints, 5 + 40 + 2 * 10);
}

TEST_F(ShopTest, OnlyTheFootballerOnOfferCanBeBoughtAlone) {
    auto buy = [&](int32_t id) {
        PlayFabInterfaces::RequestStoreSoloPlayer request;
        request.footballerID = id;
        return Call<StoreSoloPlayerResult>(AzureFunction::RequestStoreSoloPlayer, request);
    };
    Rules rules;
    auto find = [&] {
        SaveData career = GetCareer();
        return SoloPlayerOffer::Find(
            *career.squadUserData, *rules.databases.formationsDatabase->GetData(career.teamUserData->formationID),
            rules.databases, rules.Get<StoreDesignData>(), rules.Get<FootballersDesignData>());
    };
    auto offer = find();
    ASSERT_TRUE(offer);
    for (int32_t id : {-1, 0, offer->footballer->id + 1})
        EXPECT_FALSE(buy(id).financeResult->success) << id;
    EXPECT_TRUE(buy(offer->footballer->id).squadUserData->ContainsFootballer(offer->footballer->id));
    EXPECT_EQ(Balance("IN"), 400 - offer->cost);
    Own("IN", 0);
    EXPECT_FALSE(buy(find()->footballer->id).financeResult->success);
}
