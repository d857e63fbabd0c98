/*
 * Drives a week's event through the backend as a client would: join, report matches, buy back in,
 * claim prizes, and see what remains when the event is over. The fixture keeps the id of its run
 * and the helpers put it into their requests, reducing the answers to success or refusal; the
 * effects are read from GetCareer and the balances. Three tests look at the events database alone,
 * and the last two claim news.
 */
#include "backend/contract/EventFunctions.h"
#include "backend/AzureFunction.h"
#include "club/FootballerPackUserData.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamLooksDatabases.h"
#include "competitions/EventsDatabase.h"
#include "competitions/EventsUserData.h"
#include "competitions/NewsUserData.h"
#include "data/Databases.h"
#include "data/GameStartDesignData.h"
#include "economy/FreeRewardUserData.h"
#include "server/functions/DeveloperFunctions.h"
#include "tests/server/ServerFixture.h"

using namespace PlayFabInterfaces;

namespace {

// A run in the event of the first week, which begins on Thursday.
class EventFunctionsTest : public ServerFixture {
protected:
    // The clock is moved before the run is read: GetRun takes the first active event, and at(0)
    // throws if there is none. run keeps the id of this week's event, so the helpers below still
    // mean it when a later event has begun.
    EventFunctionsTest() {
        user = LogIn().playfabID;
        Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
        backend->PassTime(TimeSpan::Days(4)); // Friday
        run = GetRun().uniqueID;
    }

    // When a run still waits to be collected beside the next one, it comes first here; the test
    // that compares the last prizes of two runs relies on that order.
    EventUserData GetRun() { return GetCareer().eventsUserData->activeEvents.at(0); }

    // Answer must be the type that inFunction answers with. Joining and buying back fit the
    // default, while collecting needs EventMatchInteractionResult.
    template <class Answer = EventInteractionResult> bool Ask(AzureFunction inFunction) {
        RequestEventInteraction request;
        request.uniqueID = run;
        return Call<Answer>(inFunction, request).financesResult->success;
    }
    bool AskAbout(AzureFunction inFunction, int32_t inMatch) {
        RequestEventMatchInteraction request;
        request.uniqueID = run;
        request.match = inMatch;
        return Call<EventMatchInteractionResult>(inFunction, request).financesResult->success;
    }
    // Reports a match with the user as the home team, so inGoals are his. The result says whether
    // the backend took the report, not who won: Play(1, 0, 1) is a defeat and still true once the
    // event is joined. Each call costs ten seconds of the backend's time.
    bool Play(int32_t inMatch, int32_t inGoals, int32_t inGoalsAgainst) {
        backend->PassTime(TimeSpan::Seconds(10)); // a match can't be over sooner
        RequestEventOnMatchEnd request;
        request.uniqueID = run;
        request.match = inMatch;
        request.history = std::make_shared<MatchHistoryEntry>();
        request.history->homeTeam = std::make_shared<MatchHistoryEntry::TeamData>();
        request.history->awayTeam = std::make_shared<MatchHistoryEntry::TeamData>();
        request.history->homeTeam->playfabID = user;
        request.history->homeScore = inGoals;
        request.history->awayScore = inGoalsAgainst;
        return Call<EventMatchInteractionResult>(AzureFunction::RequestEventOnMatchEnd, request)
            .financesResult->success;
    }
    int32_t GetBalance(const std::string& inCurrency) { return LogIn().virtualCurrency[inCurrency]; }

    std::string user, run;
};

// Lost three times, bought back, won to the end, and everything collected once.
TEST_F(EventFunctionsTest, ARunFromTheFirstMatchToTheLastPrize) {
    EXPECT_FALSE(Play(1, 1, 0)) << "not joined";
    EXPECT_TRUE(Ask(AzureFunction::RequestJoinEvent));
    EXPECT_FALSE(Ask(AzureFunction::RequestJoinEvent)) << "a double tap";
    for (int32_t match = 1; match <= 3; match++)
        EXPECT_TRUE(Play(match, 0, 1));
    EXPECT_FALSE(Play(4, 1, 0)) << "out";
    EXPECT_TRUE(GetCareer().eventsUserData->trophies.empty()) << "matches are no event";
    int32_t influence = GetBalance("IN");
    EXPECT_TRUE(Ask(AzureFunction::RequestEventBuyback));
    EXPECT_FALSE(Ask(AzureFunction::RequestEventBuyback));
    EXPECT_LT(GetBalance("IN"), influence);

    // Match numbers run on over the defeats: three lost and seven won make the ten that
    // matchPrizeCount shows, and each repeated report is refused without counting. The buyback
    // gave three tokens again, and the wins leave them untouched.
    for (int32_t match = 4; match <= 10; match++) {
        EXPECT_TRUE(Play(match, 2, 0));
        EXPECT_FALSE(Play(match, 2, 0)) << "reported twice";
    }
    EXPECT_FALSE(Play(11, 1, 0)) << "there are seven";
    EXPECT_EQ(GetRun().currentWins, 7);
    EXPECT_EQ(GetRun().remainingTokens, 3);
    EXPECT_EQ(GetCareer().freeRewardUserData->matchPrizeCount, 10) << "each brings the free pack nearer";
    EXPECT_EQ(GetCareer().playerUserData->dailyObjectiveStats->wins, 7);

    influence = GetBalance("IN");
    EXPECT_TRUE(AskAbout(AzureFunction::RequestClaimEventMatchReward, 1));
    int32_t afterFirst = GetBalance("IN");
    EXPECT_GT(afterFirst, influence);
    EXPECT_FALSE(AskAbout(AzureFunction::RequestClaimEventMatchReward, 1));
    // Prizes go by wins, not by match numbers. The eighth match was won too, but there were only
    // seven wins, so there is no eighth prize.
    EXPECT_FALSE(AskAbout(AzureFunction::RequestClaimEventMatchReward, 8));
    EXPECT_EQ(GetBalance("IN"), afterFirst);

    EXPECT_TRUE(Ask<EventMatchInteractionResult>(AzureFunction::RequestCollectUnclaimRewards));
    EXPECT_FALSE(Ask<EventMatchInteractionResult>(AzureFunction::RequestCollectUnclaimRewards));
    SaveData career = GetCareer();
    EventUserData after = GetRun();
    const auto& looks = *career.teamCustomisationUserData;
    std::string last = after.finalReward->itemID;
    // itemType decides which list of the club's looks must hold the prize, with emblems as the
    // last case. The lists hold numbers and itemID is text, hence std::stoi; owned is tested
    // first, since an absent list can't be searched.
    const auto& owned = after.finalReward->itemType == RewardItemType::Kit        ? looks.unlockedKitStyleIDs
                        : after.finalReward->itemType == RewardItemType::Cosmetic ? looks.unlockedCosmeticsIDs
                                                                                  : looks.unlockedEmblemIDs;
    EXPECT_TRUE(owned && std::ranges::find(*owned, std::stoi(last)) != owned->end()) << "the final prize";
    EXPECT_EQ(after.randomisePrizeData.size(), 1u);
    EXPECT_EQ(career.eventsUserData->trophies.at(0).wins, 1);
}

TEST_F(EventFunctionsTest, AMatchThatBeganInTimeCountsAlsoAfterAnotherStart) {
    EXPECT_TRUE(Ask(AzureFunction::RequestJoinEvent));
    backend->PassTime(TimeSpan::Days(3) - TimeSpan::Minutes(50)); // Monday, ten minutes after its end
    // A login after the end must not throw the joined run away: the report and the collecting
    // still need it. Once both are done and another hour has gone by, the first active event has
    // to be another.
    LogIn();
    EXPECT_TRUE(Play(1, 1, 0));
    EXPECT_TRUE(Ask<EventMatchInteractionResult>(AzureFunction::RequestCollectUnclaimRewards));
    backend->PassTime(TimeSpan::Hours(1));
    EXPECT_NE(GetRun().uniqueID, run) << "all is done";
}

// What the screen offers for a match is what is paid for and given.
TEST_F(EventFunctionsTest, ASpecialOfferIsSoldOnceForItsOwnPrice) {
    const EventsDatabaseEntry& event = *Databases::Get().eventsDatabase->GetEntry(GetRun().eventID);
    const EventsPremiumUnlock& offer = event.premiumUnlocks.at(0);
    EXPECT_TRUE(Ask(AzureFunction::RequestJoinEvent));
    EXPECT_FALSE(AskAbout(AzureFunction::RequestUnlockEventPremium, offer.match)) << "not won";
    for (int32_t match = 1; match <= offer.match; match++)
        EXPECT_TRUE(Play(match, 1, 0));
    EXPECT_FALSE(AskAbout(AzureFunction::RequestUnlockEventPremium, offer.match - 1)) << "there is none";
    std::string currency = offer.cost.itemType == RewardItemType::HC ? "IN" : "MN";
    ASSERT_EQ(offer.unlocks.at(0).itemType, RewardItemType::Pack);
    // A club without such a pack may have no entry for it, which counts as 0.
    auto countPacks = [&] {
        auto packs = GetCareer().footballerPackUserData->packs;
        auto pack = std::ranges::find(packs, offer.unlocks[0].itemID, &FootballerPackUserDataEntry::key);
        return pack != packs.end() ? pack->amount : 0;
    };
    int32_t balance = GetBalance(currency), packs = countPacks();
    EXPECT_TRUE(AskAbout(AzureFunction::RequestUnlockEventPremium, offer.match));
    EXPECT_FALSE(AskAbout(AzureFunction::RequestUnlockEventPremium, offer.match)) << "a double tap";
    EXPECT_EQ(GetBalance(currency), balance - offer.cost.amount);
    EXPECT_EQ(countPacks(), packs + offer.unlocks[0].amount);
}

// Which pack "Platinum" means depends on the league; entry, dialog and backend would each need a rule for it.
TEST(EventsDatabaseTest, NoOfferHasAPlatinumPack) {
    for (const EventsDatabaseEntry& event : Databases::Get().eventsDatabase->eventsDatabaseEntries)
        for (const EventsPremiumUnlock& offer : event.premiumUnlocks)
            for (const RewardItemData& item : offer.unlocks)
                EXPECT_NE(item.itemID, "Platinum") << event.ID;
}

TEST(EventsDatabaseTest, NoOfferIsWhatEveryClubBeginsWith) {
    for (const EventsDatabaseEntry& event : Databases::Get().eventsDatabase->eventsDatabaseEntries)
        for (const EventsPremiumUnlock& offer : event.premiumUnlocks)
            for (const RewardItemData& item : offer.unlocks)
                for (const RewardItemData& gift : PlayFabInterfaces::GameStartDesignData().starterRewards)
                    EXPECT_FALSE(item.itemType == gift.itemType && item.itemID == gift.itemID)
                        << event.ID << " " << offer.match;
}

// A match draws one random look of each kind, so a second prize of that kind would be the same look.
TEST(EventsDatabaseTest, TheVIPPrizeIsNoCopy) {
    // A random kit for everyone and a random kit for VIPs in the same match would fail, a random
    // kit and a random emblem pass. Equal fixed ids are not this test's concern.
    for (const EventsDatabaseEntry& event : Databases::Get().eventsDatabase->eventsDatabaseEntries)
        for (const EventsRewardData& row : event.rewards)
            for (const RewardItemData& prize : row.rewards)
                for (const RewardItemData& more :
                     EventsDatabaseEntry::GetRewards(event.vipRewards, row.match))
                    EXPECT_FALSE(prize.itemID == "Random" && more.itemID == prize.itemID &&
                                 more.itemType == prize.itemType)
                        << event.ID << " " << row.match;
}

TEST_F(EventFunctionsTest, WhoHasAllLooksOfTheEventsWinsAnotherAndIsSoldNone) {
    TeamCustomisationUserData looks = *GetCareer().teamCustomisationUserData;
    // Generic, because emblems and kits come from two different databases. The career must already
    // have both lists; a look it owns is simply listed twice.
    auto add = [](auto& ioOwned, const auto& inTable) {
        for (const auto& look : inTable.data)
            if (look.category == KitCategory::Event) ioOwned->push_back(look.ID);
    };
    add(looks.unlockedEmblemIDs, *Databases::Get().teamEmblemDatabase);
    add(looks.unlockedKitStyleIDs, *Databases::Get().teamKitDatabase);
    OpenStore().SetRecord(user, "TeamCustomisationUserData", ToJsonText(looks, JsonForm::Stored));
    EXPECT_TRUE(Ask(AzureFunction::RequestJoinEvent));
    for (int32_t match = 1; match <= 7; match++)
        EXPECT_TRUE(Play(match, 1, 0));
    EventRandomisePrizeData prize = GetRun().randomisePrizeData.at(0);
    const auto& owned =
        prize.itemType == RewardItemType::Kit ? looks.unlockedKitStyleIDs : looks.unlockedEmblemIDs;
    // looks is the copy from before the wins, so the prize itself isn't in it. A count of 0 means
    // the draw went past the owned looks to one the club lacked.
    EXPECT_EQ(std::ranges::count(*owned, prize.id), 0);
    // Nothing was bought, yet match 5 is in the list, which keeps its looks from being sold to a
    // club that has them.
    EXPECT_EQ(GetRun().unlockedPremiums, std::vector{5}) << "the packs of match 2 are for sale";
}

TEST_F(EventFunctionsTest, WhatWasWonStaysToBeCollectedWhenTheEventIsOver) {
    EXPECT_TRUE(Ask(AzureFunction::RequestJoinEvent));
    EXPECT_TRUE(Play(1, 1, 0));
    backend->PassTime(TimeSpan::Days(10));
    EXPECT_EQ(GetCareer().eventsUserData->activeEvents.size(), 2u) << "this one and the next";
    // The request still names the old run. Collecting removes it, so the next event moves to the
    // front with another id.
    EXPECT_TRUE(Ask<EventMatchInteractionResult>(AzureFunction::RequestCollectUnclaimRewards));
    SaveData career = GetCareer();
    ASSERT_EQ(career.eventsUserData->activeEvents.size(), 1u);
    EXPECT_NE(career.eventsUserData->activeEvents[0].uniqueID, run);
}

TEST_F(EventFunctionsTest, ALastPrizeThatWaitsToBeCollectedIsNotPromisedAgain) {
    EXPECT_TRUE(Ask(AzureFunction::RequestJoinEvent));
    for (int32_t match = 1; match <= 7; match++)
        EXPECT_TRUE(Play(match, 1, 0));
    auto weeks = std::ssize(Databases::Get().eventsDatabase->eventsDatabaseEntries);
    // One week per entry brings the table round to the same event: with four entries it would be
    // 28 days. The old run isn't collected in between, so its prize is won but not yet among the
    // club's looks.
    backend->PassTime(TimeSpan::Days(static_cast<double>(7 * weeks)));
    EventUserData next = GetCareer().eventsUserData->activeEvents.back();
    EXPECT_EQ(next.eventID, GetRun().eventID) << "the same event again";
    EXPECT_NE(next.finalReward->itemID, GetRun().finalReward->itemID);
}

TEST_F(EventFunctionsTest, ADeveloperGoesBackToTheFirstMatch) {
    Ask(AzureFunction::RequestJoinEvent);
    Play(1, 1, 0);
    Call(AzureFunction::DebugResetCurrentEvent, DebugEventMatchInteraction());
    EXPECT_EQ(GetRun().currentWins, 1) << "a player";
    // The switch belongs to no single test, so it is set back right after the one call; left on,
    // the tests that follow would run as developers.
    CloudFunctions::servesDevelopers = true;
    Call(AzureFunction::DebugResetCurrentEvent, DebugEventMatchInteraction());
    CloudFunctions::servesDevelopers = false;
    EXPECT_EQ(GetRun().currentWins, 0);
    // The reset also forgets that match 1 was reported; without it this would be refused as a
    // repeat.
    EXPECT_TRUE(Play(1, 1, 0));
}

// A new version of the game may have other events: the week's run goes on as it began.
TEST_F(EventFunctionsTest, AWeekHasOneRun) {
    EventsUserData record = *GetCareer().eventsUserData;
    // With these ids written into the stored run, a backend that looks for the week's run by id
    // could miss it and add a second.
    record.activeEvents.at(0).eventID = "HarbourNights";
    record.activeEvents.at(0).uniqueID = "HarbourNights-of-old";
    OpenStore().SetRecord(user, "EventsUserData", ToJsonText(record, JsonForm::Stored));
    ASSERT_EQ(GetCareer().eventsUserData->activeEvents.size(), 1u);
    EXPECT_EQ(GetRun().uniqueID, "HarbourNights-of-old");
}

TEST_F(EventFunctionsTest, NewsAreReadAndClaimedOnce) {
    EXPECT_FALSE(GetCareer().newsUserData->news.empty());
    RequestNewsFunction request;
    request.newsID = "welcome";
    int32_t money = GetBalance("MN");
    EXPECT_TRUE(Call<NewsFunctionResult>(AzureFunction::RequestClaimNewsCompensation, request)
                    .newsDataEntry->hasClaimed);
    int32_t after = GetBalance("MN");
    EXPECT_GT(after, money);
    EXPECT_FALSE(Call<NewsFunctionResult>(AzureFunction::RequestClaimNewsCompensation, request)
                     .financesResult->success);
    request.newsID = "cup";
    Call(AzureFunction::RequestReadNews, request);
    EXPECT_EQ(GetBalance("MN"), after);
    SaveData career = GetCareer();
    // Only the events article was left alone. Claiming "welcome" marks it as read just like the
    // request for "cup", so a claim needs no separate reading.
    for (const NewsDataEntry& article : career.newsUserData->news)
        EXPECT_EQ(article.isNew, article.newsID == "events") << article.newsID;
}

TEST_F(EventFunctionsTest, AnArticleBringsAFootballerUntilItsTimeIsOver) {
    constexpr int32_t first = 901, superstar = 536;
    // Turns the first article into a claim for the given footballer and tells whether he is in the
    // squad afterwards, so id must be somebody the club lacks. The same article serves both calls:
    // the first, already over, must not leave it marked as claimed.
    auto claim = [&](int32_t id, DateTime end) {
        NewsUserData record = *GetCareer().newsUserData;
        NewsDataEntry& article = record.news.at(0);
        article.actionType = NewsActionType::ClaimFootballerCompensation;
        article.actionParameter = "|" + std::to_string(id);
        article.actionExpiryUTC = end.ticks;
        OpenStore().SetRecord(user, "NewsUserData", ToJsonText(record, JsonForm::Stored));
        RequestNewsFunction request;
        request.newsID = article.newsID;
        return Call<NewsFunctionResult>(AzureFunction::RequestClaimNewsCompensation, request)
            .squadUserData->ContainsFootballer(id);
    };
    EXPECT_FALSE(claim(first, DateTime(2026, 1, 8)));
    EXPECT_TRUE(claim(superstar, DateTime(2026, 1, 12)));
    EXPECT_GT(GetCareer().squadUserData->GetFootballer(superstar)->rContract, 0) << "he leaves again";
}

}
