/*
 * Runs the pack functions through the fixture's backend and checks what they cost, whom they bring
 * and what stays in the records afterwards. The fixture's tests start from a newly set up club,
 * write balances and records straight into the store, make their calls and read the outcome from
 * the answer, the career or a new login. State carries over from one call to the next within a
 * test, so the order of rows and steps matters. The last two tests need no club: they work on the
 * drop rate tables and the design data alone.
 */
#include "backend/AzureFunction.h"
#include "backend/contract/FootballerFunctions.h"
#include "backend/contract/RewardFunctions.h"
#include "backend/contract/StoreFunctions.h"
#include "club/FootballerDatabase.h"
#include "club/FootballerPackUserData.h"
#include "club/SquadUserData.h"
#include "data/Databases.h"
#include "data/DesignData.h"
#include "server/Packs.h"
#include "server/Rules.h"
#include "tests/server/ServerFixture.h"

using namespace PlayFabInterfaces;

namespace {

const std::string basic = "vav_footballer_pack_basic"; // 12,000 of money

class PackFunctionsTest : public ServerFixture {
protected:
    // The club must be set up before its squad is read for mSquad. 30,000 of money pays for two
    // basic packs and no more: after 2 x 12,000 there are 6,000 left, which the row "too dear"
    // relies on.
    PackFunctionsTest() {
        LogIn();
        Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
        mSquad = ToJsonText(*GetCareer().squadUserData, JsonForm::Stored);
        Own("MN", 30'000);
        Own("IN", 500);
    }

    // Sets the balance instead of adding to it, whatever the club had before.
    void Own(const std::string& inCurrency, int32_t inAmount) {
        OpenStore().SetBalance(LogIn().playfabID, inCurrency, inAmount);
    }
    int32_t Balance(const std::string& inCurrency) { return LogIn().virtualCurrency[inCurrency]; }
    // Replaces the whole list of held packs, so a pack left over from an earlier step is gone. The
    // rest of the record is kept, because it is copied from the career first.
    void Hold(const std::string& inKey, int32_t inAmount) {
        FootballerPackUserData packs = *GetCareer().footballerPackUserData;
        packs.packs = {{.key = inKey, .amount = inAmount}};
        OpenStore().SetRecord(LogIn().playfabID, FootballerPackUserData::Type().name,
                              ToJsonText(packs, JsonForm::Stored));
    }
    // As it was at first, so that new footballers have room.
    void ResetSquad() { OpenStore().SetRecord(LogIn().playfabID, SquadUserData::Type().name, mSquad); }
    // Brings the reserves to 20 footballers, at which point the functions refuse to hand out more.
    // Footballers whom the squad has are skipped so that nobody is in it twice, and superstars are
    // left out.
    void FillSquad() {
        SquadUserData squad = *GetCareer().squadUserData;
        // The loop ends by the number of reserves, not by the id, so skipped ids just make it run
        // further. The id also serves as the index into the database.
        for (int32_t id = 200; squad.reserveFootballers.size() < 20; id++) {
            if (squad.ContainsFootballer(id) ||
                IsSuperstar(databases.footballerDatabase->data[static_cast<size_t>(id)].rarity))
                continue;
            squad.reserveFootballers.push_back(std::make_shared<FootballerUserData>());
            squad.reserveFootballers.back()->id = id;
        }
        OpenStore().SetRecord(LogIn().playfabID, SquadUserData::Type().name,
                              ToJsonText(squad, JsonForm::Stored));
    }

    // Item and pack are sent separately, so a test can ask for a pack that doesn't belong to the
    // item. A refused purchase has no openPackResult and counts as 0 footballers.
    size_t Buy(const std::string& inItem, const std::string& inPack) {
        RequestPurchaseFootballerPack request;
        request.storeItemID = inItem;
        request.footballerPackID = inPack;
        auto answer =
            Call<PurchaseFootballerPackResult>(AzureFunction::RequestPurchaseFootballerPack, request);
        return answer.openPackResult ? answer.openPackResult->packResult.size() : 0;
    }
    // Opens a pack that the club holds already, without a purchase. If there is none, packResult
    // is empty.
    OpenFootballerPackResult Open(const std::string& inKey) {
        RequestOpenFootballerPack request;
        request.key = inKey;
        return Call<OpenFootballerPackResult>(AzureFunction::RequestOpenFootballerPack, request);
    }

    Databases databases;

private:
    // The squad as stored JSON, taken right after the setup, so that ResetSquad can write it back
    // as it is.
    std::string mSquad;
};

}

// The rows run in order on one account and build on each other. Refused rows must leave both
// balances alone, or the later prices no longer work out: money goes from 30,000 to 18,000 to
// 6,000, and influence from 500 to 340.
TEST_F(PackFunctionsTest, APackIsPaidForAndHeldOrNothingHappens) {
    const struct {
        const char* what;
        std::function<size_t()> run;
        int32_t money, influence; // spent
        size_t footballers;
    } cases[] = {
        {"from the store", [&] { return Buy(basic, "Basic"); }, 12'000, 0, 3},
        {"a better one for the same price", [&] { return Buy(basic, "Legendary"); }, 0, 0, 0},
        {"out of a bundle", [&] { return Buy("vav_football_bundle_starter", "Premium"); }, 0, 0, 0},
        {"one that the store doesn't have", [&] { return Buy("a_better_pack", "Basic"); }, 0, 0, 0},
        {"once more", [&] { return Buy(basic, "Basic"); }, 12'000, 0, 3},
        {"too dear", [&] { return Buy(basic, "Basic"); }, 0, 0, 0},
        {"Fortune, with nobody on offer", [&] { return Buy("vav_footballer_pack_fortune", "Fortune"); }, 0, 0,
         0},
        {"Fortune, when others have joined the only one on offer",
         [&] {
             // The record starts empty except for the offer, whose only footballer is in the
             // club's starting eleven. The row before shows that an empty offer sells nothing;
             // here the offer is filled up before the purchase, which then brings three
             // footballers.
             FootballerPackUserData packs;
             packs.fortunePackFootballerIDs = {GetCareer().squadUserData->startingEleven[0]->id};
             packs.fortunePackRerollUTC = DateTime(2026, 1, 5, 10).ticks; // just now
             OpenStore().SetRecord(LogIn().playfabID, FootballerPackUserData::Type().name,
                                   ToJsonText(packs, JsonForm::Stored));
             Call(AzureFunction::GenerateFortunePackPlayers, RequestBase());
             return Buy("vav_footballer_pack_fortune", "Fortune");
         },
         0, 160, 3},
        {"that the club holds",
         [&] {
             // One pack only, so that the next row finds nothing left to open.
             Hold("Premium", 1);
             return Open("Premium").packResult.size();
         },
         0, 0, 4},
        {"the same again", [&] { return Open("Premium").packResult.size(); }, 0, 0, 0},
        {"with a full squad",
         [&] {
             // The refusal has to come before the payment: 340 of influence and 6,000 of money
             // must stay untouched.
             FillSquad();
             return Buy("vav_footballer_pack_premium", "Premium");
         },
         0, 0, 0},
        {"one that it holds, with a full squad",
         [&] {
             // The refused opening must not use up the pack, since the last row opens this very
             // one.
             Hold("Premium", 1);
             return Open("Premium").packResult.size();
         },
         0, 0, 0},
        {"the day's, with a full squad",
         [&] {
             // A count of footballers isn't needed here, so 1 or 0 tells only whether a pack came
             // at all.
             return Call<DailyPackResult>(AzureFunction::RequestDailyPack, RequestDailyPack()).openPackResult
                        ? 1u
                        : 0u;
         },
         0, 0, 0},
        {"which is still there",
         [&] {
             // There is no Hold here on purpose. The four footballers can only come from the pack
             // that was refused two rows before.
             ResetSquad();
             return Open("Premium").packResult.size();
         },
         0, 0, 4},
    };
    for (auto& row : cases) {
        SCOPED_TRACE(row.what);
        // Both balances are read before the call, so a positive difference is what was spent.
        int32_t money = Balance("MN"), influence = Balance("IN");
        EXPECT_EQ(row.run(), row.footballers);
        EXPECT_EQ(money - Balance("MN"), row.money);
        EXPECT_EQ(influence - Balance("IN"), row.influence);
    }
}

// A repeated callID must get the first answer again and leave the second pack alone. If the repeat
// opened a pack of its own, both would be gone and the call "b" would come back empty.
TEST_F(PackFunctionsTest, ACallThatIsSentAgainIsDoneOnce) {
    Hold("Basic", 2);
    RequestOpenFootballerPack open;
    open.key = "Basic";
    // Built by hand instead of with Call, so that the test chooses the callID itself.
    ExecuteFunctionRequest call{.functionName = "RequestOpenFootballerPack_2024.1.0",
                                .functionParameter = ToJsonText(open, JsonForm::Stored),
                                .callID = "a"};
    // The request is captured by reference, so each new callID set below applies to the next send.
    auto send = [&] {
        std::string text = Ask<ExecuteFunctionResult>(&EmbeddedBackend::ExecuteFunction, call).functionResult;
        return FromJsonText<OpenFootballerPackResult>(text, JsonForm::Plain)->packResult;
    };
    auto first = send(), again = send();
    ASSERT_FALSE(first.empty());
    ASSERT_EQ(first.size(), again.size());
    EXPECT_EQ(first[0].footballerID, again[0].footballerID);
    call.callID = "b";
    EXPECT_FALSE(send().empty()) << "the second pack is still there";
    call.callID = "c";
    EXPECT_TRUE(send().empty());
}

TEST_F(PackFunctionsTest, WhoIsInAPackIsInTheSquadAtOnce) {
    for (const char* key : {"Basic", "Premium", "Champion", "Legendary", "Platinum", "PremiumPro"}) {
        SCOPED_TRACE(key);
        // Each kind of pack starts with the same squad, which has room. It is reset before
        // "before" is read, or the comparison of the cards would be wrong.
        ResetSquad();
        Hold(key, 1);
        SquadUserData before = *GetCareer().squadUserData;
        int32_t tokens = Balance("SS");
        OpenFootballerPackResult opened = Open(key);
        SquadUserData after = *GetCareer().squadUserData;
        EXPECT_FALSE(after.HasDuplicates());
        std::set<int32_t> ids;
        PackTier last = PackTier::Common;
        for (const FootballerPackResultEntry& entry : opened.packResult) {
            // The insertion fails if the same footballer is in the pack twice.
            EXPECT_TRUE(ids.insert(entry.footballerID).second);
            auto known = before.GetFootballer(entry.footballerID);
            EXPECT_EQ(entry.isNewFootballer, !known);
            // Only a footballer who is new and comes from the Platinum pack needs a seed equal to
            // his id; for the others the condition holds by itself.
            EXPECT_TRUE(known || std::string_view(key) != "Platinum" || entry.seed == entry.footballerID)
                << "he has another face than in the pack's list";
            ASSERT_TRUE(after.ContainsFootballer(entry.footballerID));
            // Cards add up: one who had 2 and comes with 3 has 5 afterwards, and a new one starts
            // from 0.
            EXPECT_EQ(after.GetFootballer(entry.footballerID)->dupls,
                      (known ? known->dupls : 0) + entry.cardCount);
            PackTier tier = databases.footballerDatabase->GetFootballerData(entry.footballerID).packTier;
            EXPECT_GE(tier, last) << "the best one comes last";
            last = tier;
        }
        EXPECT_GT(opened.superstarTokenEarned, 0);
        // The tokens named in the answer must be the ones that were really paid.
        EXPECT_EQ(Balance("SS") - tokens, opened.superstarTokenEarned);
    }
}

TEST_F(PackFunctionsTest, TenPacksWithoutLuckAreTheMost) {
    int without = 0;
    for (int i = 0; i < 60; i++) {
        // Without the reset, the reserves would fill up in the course of 60 packs. Only the
        // squad's record is written, so the count of packs without luck goes on.
        ResetSquad();
        Hold("Basic", 1);
        bool isLucky = false;
        for (const FootballerPackResultEntry& entry : Open("Basic").packResult)
            isLucky |= databases.footballerDatabase->GetFootballerData(entry.footballerID).packTier >=
                       PackTier::Great_3;
        // Nine packs in a row without a footballer of Great_3 or better still pass, and a tenth
        // fails. A refused pack is empty and counts as one without luck.
        without = isLucky ? 0 : without + 1;
        ASSERT_LT(without, 10);
    }
}

TEST_F(PackFunctionsTest, ASuperstarComesAgainUntilTheClubHasHim) {
    OpenedPacksUserData opened;
    // With 19 points stored, a superstar is due in the next pack.
    opened.superstarPoints = 19;
    OpenStore().SetRecord(LogIn().playfabID, OpenedPacksUserData::Type().name,
                          ToJsonText(opened, JsonForm::Stored));
    auto count = [&](const std::vector<FootballerPackResultEntry>& entries) {
        return std::ranges::count_if(entries, [&](const auto& entry) {
            return IsSuperstar(databases.footballerDatabase->GetFootballerData(entry.footballerID).rarity);
        });
    };
    auto daily = Call<DailyPackResult>(AzureFunction::RequestDailyPack, RequestDailyPack()).openPackResult;
    EXPECT_EQ(count(daily->packResult), 0);
    EXPECT_EQ(count(daily->adlockPackResult), 1) << "behind an advert, which nobody watches";
    // Sent with its default values, this must not bring the superstar into the club. He is
    // therefore still due in the next pack.
    Call(AzureFunction::RequestAddFootballersFromPack, RequestAddFootballersFromPack());
    // The first pack brings the superstar, and the second shows that he isn't due again.
    Hold("Premium", 2);
    auto next = Open("Premium").packResult;
    ASSERT_EQ(count(next), 1);
    // The superstar is the last entry, because the best one comes last.
    EXPECT_EQ(GetCareer().squadUserData->GetFootballer(next.back().footballerID)->rContract, 3);
    EXPECT_EQ(count(Open("Premium").packResult), 0);
}

TEST_F(PackFunctionsTest, ASuperstarDoesNotPutOffTheFootballerWhoIsDue) {
    OpenedPacksUserData opened;
    opened.superstarPoints = 19;
    // The Premium pack is the ninth and the Basic one the tenth. If the superstar counted as luck,
    // the Basic pack would start a new count and could end with a lower tier.
    opened.packsWithoutLuck = 8; // of ten
    OpenStore().SetRecord(LogIn().playfabID, OpenedPacksUserData::Type().name,
                          ToJsonText(opened, JsonForm::Stored));
    auto getBest = [&](const std::string& pack) {
        Hold(pack, 1);
        return databases.footballerDatabase->GetFootballerData(Open(pack).packResult.back().footballerID);
    };
    EXPECT_TRUE(IsSuperstar(getBest("Premium").rarity));
    EXPECT_EQ(getBest("Basic").packTier, PackTier::Great_3);
}

TEST_F(PackFunctionsTest, TheDaysPackComesOnceADay) {
    bool isWithVideo = false;
    // Tells whether a pack came. isWithVideo changes only then, so a refused claim leaves the
    // value of the last granted one.
    auto claim = [&](bool hasSeenAdvert) {
        RequestDailyPack request;
        request.rewardVideoSeen = hasSeenAdvert;
        auto answer = Call<DailyPackResult>(AzureFunction::RequestDailyPack, request);
        if (answer.openPackResult) isWithVideo = answer.videoRewardPack;
        return answer.openPackResult != nullptr;
    };
    EXPECT_TRUE(claim(false));
    EXPECT_FALSE(claim(false));
    EXPECT_FALSE(claim(true));
    backend->PassTime(TimeSpan::Days(1));
    EXPECT_TRUE(claim(true));
    EXPECT_FALSE(isWithVideo) << "no advert was watched";
    backend->PassTime(TimeSpan::Days(1));
    // The advert has to be reported before the claim; rewardVideoSeen in the request isn't enough,
    // as the claim a day earlier shows.
    Call(AzureFunction::OnAdViewedComplete, RequestBase());
    EXPECT_TRUE(claim(true));
    EXPECT_TRUE(isWithVideo);
}

// 100,000 draws from each table are within half a point of what the store shows.
TEST(PacksTest, TiersComeAsOftenAsTheirRatesSay) {
    Databases databases;
    for (auto& table : databases.footballerPackDropRateDatabase->footballerPackDropTables)
        for (auto& row : table.entries) {
            SCOPED_TRACE(table.id + " " + std::to_string(row.tier));
            constexpr int draws = 100'000;
            std::map<PackTier, int> counts;
            for (int i = 0; i < draws; i++)
                counts[Packs::DrawTier(row)]++;
            float sum = 0;
            for (auto& entry : row.tierEntries) {
                // At a rate of one half, where chance scatters most, 100,000 draws have a standard
                // deviation of about 0.0016, so 0.006 leaves nearly four of them. A tier that was
                // never drawn reads as 0.
                EXPECT_NEAR(static_cast<float>(counts[entry.tier]) / draws, entry.rate, 0.006f);
                sum += entry.rate;
            }
            EXPECT_NEAR(sum, 1, 1e-5f);
        }
}

// After bad luck, a pack holds a footballer a little better than usual, in the highest leagues too.
TEST(PacksTest, BadLuckIsMadeUpForInEachTier) {
    Rules rules;
    const auto& promises = rules.Get<DesignData>().packPityEntries;
    const auto& tables = rules.databases.footballerPackDropRateDatabase->footballerPackDropTables;
    for (auto& row : tables.at(0).entries) {
        auto promise = std::ranges::find(promises, row.tier, &FootballerPackPityEntry::tier);
        ASSERT_NE(promise, promises.end()) << row.tier;
        // The last entry of a row is taken as its best tier. The promised one may equal it, which
        // gives 0, or lie up to three tiers above; a lower one would make the promise worthless.
        int32_t better = Number(promise->guarantee) - Number(row.tierEntries.back().tier);
        EXPECT_TRUE(better >= 0 && better <= 3) << row.tier;
    }
}
