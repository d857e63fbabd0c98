/*
 * Claims rewards of many kinds and checks that each pays the right amount, and pays it once. A
 * test edits the stored records until a reward is within reach, makes the call and compares the
 * balances of a login before it with those of one after it; packs, points and unlocked items are
 * read from the career instead. Days go by with PassTime, and a watched advert is reported with
 * OnAdViewedComplete before its reward is claimed. Later steps of a test use the balances and
 * records that earlier ones left.
 */
#include "backend/contract/RewardFunctions.h"
#include "backend/AzureFunction.h"
#include "backend/contract/FootballerFunctions.h"
#include "backend/contract/StoreFunctions.h"
#include "club/FootballerPackUserData.h"
#include "club/LegendsUserData.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamUserData.h"
#include "economy/CareerXPUserData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/RewardDatabases.h"
#include "economy/StoreUserData.h"
#include "server/functions/DeveloperFunctions.h"
#include "tests/server/ServerFixture.h"

#include <gmock/gmock.h>

using namespace PlayFabInterfaces;
using Balances = std::map<std::string, int32_t>;

namespace {

class RewardFunctionsTest : public ServerFixture {
protected:
    RewardFunctionsTest() {
        LogIn();
        Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
    }

    // Changes a stored record, as a match or a purchase would.
    template <class T> void Edit(std::shared_ptr<T> SaveData::*inField, std::function<void(T&)> inChange) {
        // Reads the career, changes one record and writes back only that one, under its type's
        // name. The field must be set, as it is dereferenced unchecked.
        SaveData career = GetCareer();
        inChange(*(career.*inField));
        OpenStore().SetRecord(LogIn().playfabID, T::Type().name,
                              ToJsonText(*(career.*inField), JsonForm::Stored));
    }
    // Sets the balance; what was there before is lost.
    void Own(const std::string& inCurrency, int32_t inAmount) {
        OpenStore().SetBalance(LogIn().playfabID, inCurrency, inAmount);
    }
    // How a call has changed the balances.
    Balances Gain(const std::function<void()>& inCall) {
        // Only currencies that differ are listed, so an empty map means that nothing was paid or
        // taken. One that appears with the call counts from 0.
        Balances before = LogIn().virtualCurrency, gain;
        inCall();
        for (auto& [currency, amount] : LogIn().virtualCurrency)
            if (amount != before[currency]) gain[currency] = amount - before[currency];
        return gain;
    }
    int32_t CountPacks(const std::string& inKey) {
        // The local copy keeps the records alive while the loop walks through the packs.
        SaveData career = GetCareer();
        for (const auto& pack : career.footballerPackUserData->packs)
            if (pack.key == inKey) return pack.amount;
        return 0;
    }
};

}

// A double tap, an answer that was lost, two devices at once: what is claimed a second time pays nothing.
TEST_F(RewardFunctionsTest, NothingIsGivenTwice) {
    // These amounts make the rows below come out: the free refill takes the tickets from 2 to 5,
    // and the influence goes from 50 to 54 with the objective and to 51 with the conversion.
    Own("MN", 1000);
    Own("IN", 50);
    Own("MT", 2);
    Own("SS", 0);
    Edit<PlayerUserData>(&SaveData::playerUserData, [](PlayerUserData& player) {
        player.Validate();
        player.dailyObjectiveStats->wins = player.weeklyObjectiveStats->wins = 1;
    });
    Edit<FreeRewardUserData>(&SaveData::freeRewardUserData, [&](FreeRewardUserData& rewards) {
        rewards.dailyObjectives = {2, 3}; // one match won, two goals scored
        // The next start lies an hour ahead, so the day of these objectives is still running and
        // they stay as set here.
        rewards.nextDailyObjectiveStartUTC = backend->GetNow().ticks + TimeSpan::ticksPerHour;
        // Three matches have brought money and the first is claimed, which leaves two to claim.
        rewards.matchCashBonusCounter = 3;
        rewards.matchCashClaimCounter = 1;
        rewards.matchCashInteractionTimeUTC = backend->GetNow().ticks;
    });
    Edit<LegendsUserData>(&SaveData::legendsUserData,
                          [](LegendsUserData& legends) { legends.legendPoints = 40; });
    // Objective 2 is listed and reached, 3 is listed but lacks its goals, and 0 isn't among the
    // day's objectives.
    RequestWeeklyObjectiveFunction won, notReached, foreign;
    won.objectiveID = 2;
    notReached.objectiveID = 3;
    foreign.objectiveID = 0;
    RequestClaimCareerXPRewards firstStep, laterStep;
    firstStep.careerXPEntryID = 1;
    laterStep.careerXPEntryID = 3;
    ClaimLegendsRewardRequest legend, laterLegend;
    laterLegend.rewardID = 1;
    RequestDailyLoginReward login;
    RequestMoneyConversion conversion;
    // The row below gives 45 tokens for 3 influence, which is 15 for each. 31 is just above 2 x
    // 15, so a third influence is taken and its tokens are given in full.
    conversion.superstarTokenTarget = 31;
    // The first request asks for the third match only. The second asks for all three, but the
    // first and the third are claimed by then, so it pays just the second: 3,750 again.
    RequestDailyMatchReward lastMatch, allMatches;
    lastMatch.collected = {false, false, true};
    allMatches.collected = {true, true, true};

    const struct {
        const char* what;
        AzureFunction function;
        RecordView request;
        Balances gain;
    } cases[] = {
        {"an objective", AzureFunction::ClaimDailyObjectiveReward, won, {{"IN", 4}}},
        {"one that isn't reached", AzureFunction::ClaimDailyObjectiveReward, notReached, {}},
        {"one of another day", AzureFunction::ClaimDailyObjectiveReward, foreign, {}},
        {"a step of the road", AzureFunction::RequestClaimCareerXPRewards, firstStep, {{"MN", 2000}}},
        {"one that is far ahead", AzureFunction::RequestClaimCareerXPRewards, laterStep, {}},
        {"a step towards the legends", AzureFunction::ClaimLegendsReward, legend, {{"MN", 3000}}},
        {"one without the points", AzureFunction::ClaimLegendsReward, laterLegend, {}},
        {"the day's login", AzureFunction::RequestDailyLoginReward, login, {{"MN", 2000}}},
        {"the gate money", AzureFunction::RequestFreeStadiumMoney, login, {{"MN", 200}}},
        {"the free refill", AzureFunction::RequestRefillTickets, login, {{"MT", 3}}},
        {"tokens for influence", AzureFunction::RequestMoneyConversion, conversion, {{"IN", -3}, {"SS", 45}}},
        {"a match's money", AzureFunction::RequestClaimMatchReward, lastMatch, {{"MN", 3750}}},
        {"that of the match before", AzureFunction::RequestClaimMatchReward, allMatches, {{"MN", 3750}}},
    };
    for (auto& row : cases) {
        SCOPED_TRACE(row.what);
        // Each call is made twice with the same request. The second time must leave every balance
        // as it is, also for the rows that paid nothing at first.
        EXPECT_EQ(Gain([&] { Call(row.function, row.request); }), row.gain);
        EXPECT_EQ(Gain([&] { Call(row.function, row.request); }), Balances());
    }
    // Legend points are no currency, so Gain doesn't see them. The claims above have added eight
    // to the 40 at the start.
    EXPECT_EQ(GetCareer().legendsUserData->legendPoints, 48);

    // Two matches were claimed without the VIP pass.
    Edit<StoreUserData>(&SaveData::storeUserData, [&](StoreUserData& store) {
        store.isVIPpassActive = true;
        store.vipPassExpirationTimeUTC = backend->GetNow().ticks + TimeSpan::ticksPerHour;
    });
    // The pass's share is marked apart from the normal one, so matches that were paid already can
    // be claimed again for it. Two matches at 3,750 make 7,500, and the second round of the loop
    // must pay nothing.
    allMatches.collectedVIP = allMatches.collected;
    for (const Balances& gain : {Balances{{"MN", 7500}}, Balances()})
        EXPECT_EQ(Gain([&] { Call(AzureFunction::RequestClaimMatchReward, allMatches); }), gain);

    // A pass that was bought after the matches' period doesn't count for them.
    Edit<StoreUserData>(&SaveData::storeUserData, [&](StoreUserData& store) {
        store.vipPassPurchaseTimeUTC = backend->GetNow().ticks;
    });
    // The balance is set before the edit, so that the login in the check below is the first one
    // after it. That login must not add anything.
    Own("MN", 1000);
    Edit<FreeRewardUserData>(&SaveData::freeRewardUserData, [&](FreeRewardUserData& rewards) {
        rewards.matchCashWithoutPass = {0, 1};
        // The matches' time is a day back, while the pass was bought only now.
        rewards.matchCashInteractionTimeUTC = backend->GetNow().ticks - TimeSpan::ticksPerDay;
    });
    EXPECT_EQ(LogIn().virtualCurrency["MN"], 1000);
}

// Each refill here goes from 2 tickets to 5. The first is free; the second costs 3 x 10 = 30
// influence and leaves 20 of the 50, too little for a third.
TEST_F(RewardFunctionsTest, EachMissingTicketIsPaidAfterTheFreeRefill) {
    auto refill = [this] {
        return Gain([this] { Call(AzureFunction::RequestRefillTickets, RequestBase()); });
    };
    Own("IN", 50);
    Own("MT", 2);
    EXPECT_EQ(refill(), Balances({{"MT", 3}}));
    Own("MT", 2);
    EXPECT_EQ(refill(), Balances({{"IN", -30}, {"MT", 3}}));
    Own("MT", 2);
    EXPECT_EQ(refill(), Balances()) << "too dear";
}

// One reported advert is good for one claim. A claim before the report and another after the paid
// one must change nothing, and since the rows share an account, none may leave an advert over for
// the next.
TEST_F(RewardFunctionsTest, AnAdvertPaysOnceAndOnlyIfItWasWatched) {
    Own("MN", 1000);
    Own("MT", 2);
    RequestDailyLoginReward day;
    day.isAdReward = true;
    RequestBase plain;
    const struct {
        const char* what;
        AzureFunction function;
        RecordView request;
    } cases[] = {
        {"the calendar's", AzureFunction::RequestDailyLoginReward, day},
        {"a ticket", AzureFunction::RequestNewMatchTicketFromAd, plain},
        {"the day's videos", AzureFunction::RequestVideoReward, plain},
    };
    for (auto& row : cases) {
        SCOPED_TRACE(row.what);
        auto claim = [&] { Call(row.function, row.request); };
        EXPECT_EQ(Gain(claim), Balances());
        Call(AzureFunction::OnAdViewedComplete, plain);
        // Only that something was paid is checked here, not how much.
        EXPECT_NE(Gain(claim), Balances());
        EXPECT_EQ(Gain(claim), Balances());
    }
}

TEST_F(RewardFunctionsTest, LoginsMakeARunThatADayWithoutOneBreaks) {
    // Lets the days pass first and then claims the day's gift, so 0 claims on the current day.
    auto logIn = [&](int days) {
        backend->PassTime(TimeSpan::Days(days));
        return Gain([&] { Call(AzureFunction::RequestDailyLoginReward, RequestDailyLoginReward()); });
    };
    // Reports an advert and claims the advert's reward of the calendar, which is separate from the
    // day's gift.
    auto watchForFirstDay = [&] {
        Call(AzureFunction::OnAdViewedComplete, RequestBase());
        RequestDailyLoginReward first;
        first.isAdReward = true;
        return Gain([&] { Call(AzureFunction::RequestDailyLoginReward, first); });
    };
    EXPECT_EQ(watchForFirstDay(), Balances({{"MN", 1500}}));
    EXPECT_EQ(logIn(0), Balances({{"MN", 2000}}));
    EXPECT_EQ(watchForFirstDay(), Balances()) << "also before the day's gift it counted";
    EXPECT_EQ(logIn(1), Balances({{"IN", 15}}));
    EXPECT_EQ(logIn(1), Balances({{"MN", 2000}}));
    int32_t packs = CountPacks("Basic");
    // The fourth day's gift is a pack, which no balance shows. That is why the packs are counted
    // before and after.
    EXPECT_EQ(logIn(1), Balances());
    EXPECT_EQ(CountPacks("Basic"), packs + 1);
    // Two days pass at once, so one has no login and the run starts over. The third day pays 2,000
    // too; the advert's reward, which can be had again in the next check, tells the two apart.
    EXPECT_EQ(logIn(2), Balances({{"MN", 2000}})) << "from the first day on";
    EXPECT_EQ(watchForFirstDay(), Balances({{"MN", 1500}}));

    Edit<StoreUserData>(&SaveData::storeUserData, [&](StoreUserData& store) {
        store.isVIPpassActive = true;
        // Thirty hours cover the login after one day but not the one after two, at 48 hours.
        store.vipPassExpirationTimeUTC = backend->GetNow().ticks + 30 * TimeSpan::ticksPerHour;
    });
    int32_t before = LogIn().virtualCurrency["IN"];
    backend->PassTime(TimeSpan::Days(1));
    auto gift =
        Call<DailyLoginRewardResult>(AzureFunction::RequestDailyLoginReward, RequestDailyLoginReward());
    // The results hold balances, not gains. The second day gives 15 influence, and the pass adds
    // 10 on top, which makes 25.
    EXPECT_EQ(gift.financeResult->influenceAmount, before + 15);
    ASSERT_TRUE(gift.financeVIPResult);
    EXPECT_EQ(gift.financeVIPResult->influenceAmount, before + 25);
    EXPECT_EQ(logIn(1), Balances({{"MN", 2000}})) << "the pass has run out";
}

TEST_F(RewardFunctionsTest, TheRoadGivesWhatItShowsAndGoesOnBehindItsEnd) {
    Databases databases;
    const auto& steps = databases.careerXPDatabase->data;
    Edit<CareerXPUserData>(&SaveData::careerXPUserData, [&](CareerXPUserData& road) {
        // The club has the XP of the last step, so every step can be claimed in turn. Behind the
        // end, 500 XP against a target of 470 leave 30 for the step after it.
        road.currentXPLevel = static_cast<int32_t>(steps.size());
        road.generatedContentActive = true;
        road.userXP = steps.back().requiredXP;
        road.generatedUserXP = 500;
        road.generateTargetXP = 470;
        road.generatedRewardEntries = {{.entryID = 0,
                                        .targetXP = 470,
                                        .rewardLevel = CareerXPRewardLevel::TopLevel,
                                        .rewardEntries = {{CareerXPRewardType::Cash, 5000}}}};
    });
    EXPECT_EQ(GetCareer().careerXPUserData->GetProgress().xp, 30) << "the next step has begun";
    RequestClaimCareerXPRewards claim;
    // Starts at the second step, because an undecided choice is compared with the step before it.
    for (size_t i = 1; i < steps.size(); i++) {
        SCOPED_TRACE(steps[i].ID);
        claim.careerXPEntryID = steps[i].ID;
        bool isChoice = steps[i].rewardLevel == CareerXPRewardLevel::Dilemma;
        // No option is chosen at first. A plain step is paid like that, but a Dilemma must stay
        // unclaimed, so the last claimed step is still the one before.
        claim.careerXPEntryOption = -1;
        auto answer = Call<ClaimCareerXPRewardsResult>(AzureFunction::RequestClaimCareerXPRewards, claim);
        EXPECT_EQ(answer.careerXPUserData->levelRewardClaimed, isChoice ? steps[i - 1].ID : steps[i].ID);
        if (!isChoice) continue;
        // Options count from 1, so 2 is the entry at index 1.
        claim.careerXPEntryOption = 2;
        answer = Call<ClaimCareerXPRewardsResult>(AzureFunction::RequestClaimCareerXPRewards, claim);
        const auto& taken = answer.careerXPUserData->rewardHistory.back().rewardEntries;
        ASSERT_EQ(taken.size(), 1u);
        CareerXPRewardType second = steps[i].careerXPRewardEntries[1].rewardType;
        // A mystery badge is stored as the badge that it turned out to be.
        if (second == CareerXPRewardType::MysteryBadge) second = CareerXPRewardType::UniqueBadge;
        EXPECT_EQ(taken[0].rewardTypeIndex, Number(second));
    }
    SaveData career = GetCareer();
    // These rewards are no balances, so they are looked up in the records after the whole road is
    // claimed.
    EXPECT_EQ(career.teamCustomisationUserData->unlockedStadiumLevel, 3);
    EXPECT_FALSE(career.teamUserData->unlockedPlaystyles.empty());

    RequestClaimGeneratedXPRewards more;
    more.generatedXPEntryOption = -1;
    Balances gain = Gain([&] { Call(AzureFunction::RequestClaimGeneratedXPRewards, more); });
    EXPECT_EQ(gain, Balances({{"MN", 5000}}));
    // The 30 XP that are left don't reach the next step, so the second call pays nothing. The
    // claim has also put a second entry beside the one that was set up.
    EXPECT_EQ(Gain([&] { Call(AzureFunction::RequestClaimGeneratedXPRewards, more); }), Balances());
    career = GetCareer();
    EXPECT_EQ(career.careerXPUserData->generatedUserXP, 30);
    EXPECT_EQ(career.careerXPUserData->generatedRewardEntries.size(), 2u);
}

TEST_F(RewardFunctionsTest, AnObjectiveThatWasReachedIsPaidWhenItsDayIsOver) {
    // Refreshed once before the edits, so that the next refresh, a day later, is the one that
    // closes this day.
    Call(AzureFunction::RefreshDailyObjective, RequestBase());
    Edit<PlayerUserData>(&SaveData::playerUserData,
                         [](PlayerUserData& player) { player.dailyObjectiveStats->wins = 1; });
    Edit<FreeRewardUserData>(&SaveData::freeRewardUserData, [&](FreeRewardUserData& rewards) {
        // One win reaches only objective 2, so its 4 influence are the whole payment. The refresh
        // then clears the wins and sets three objectives again.
        rewards.dailyObjectives = {2, 3, 4};
    });
    backend->PassTime(TimeSpan::Days(1));
    EXPECT_EQ(Gain([&] { Call(AzureFunction::RefreshDailyObjective, RequestBase()); }),
              Balances({{"IN", 4}}));
    SaveData career = GetCareer();
    EXPECT_EQ(career.playerUserData->dailyObjectiveStats->wins, 0);
    EXPECT_EQ(career.freeRewardUserData->dailyObjectives.size(), 3u);
}

TEST_F(RewardFunctionsTest, ADeveloperCompletesAnyObjectiveOfTheWeek) {
    Databases databases;
    std::vector<int32_t> ids;
    for (const auto& objective : databases.objectiveCriteriaDatabase->databaseEntries)
        if (!objective.IsDaily()) ids.push_back(objective.id);
    Edit<FreeRewardUserData>(&SaveData::freeRewardUserData, [&](FreeRewardUserData& rewards) {
        // All weekly objectives are listed at once, and the week ends only in an hour, so each can
        // be claimed within it.
        rewards.weeklyObjectives = ids;
        rewards.nextWeeklyObjectiveStartUTC = backend->GetNow().ticks + TimeSpan::ticksPerHour;
    });
    for (int32_t id : ids) {
        RequestWeeklyObjectiveFunction request;
        request.objectiveID = id;
        // Success is seen by the legend points, which rise only if the objective was both
        // completed and claimed.
        auto complete = [&] {
            int32_t before = GetCareer().legendsUserData->legendPoints;
            Call(AzureFunction::DebugCompleteWeeklyObjective, request);
            Call(AzureFunction::ClaimWeeklyObjectiveReward, request);
            return GetCareer().legendsUserData->legendPoints > before;
        };
        // Tried for the first objective only, while servesDevelopers is still off: the debug call
        // must have no effect then, and the claim pays nothing.
        if (id == ids.front()) {
            EXPECT_FALSE(complete()) << "a player";
        }
        // The switch is shared by the whole process, so it is turned off again after each
        // objective. EXPECT lets the code go on after a failure, so the reset is reached; an
        // ASSERT would leave the test with the switch on.
        CloudFunctions::servesDevelopers = true;
        EXPECT_TRUE(complete()) << id;
        CloudFunctions::servesDevelopers = false;
    }
}
