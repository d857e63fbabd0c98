/*
 * Sends the server requests about a club's ground: building and rushing stands, the pitch, further
 * regions, landscape, names and likes, and also cosmetics, chat messages and adverts for scouting.
 * The fixture sets up a new game and gives it known balances, so prices can be read from what is
 * left. Building takes two steps: a request pays and leaves a job on the stand, and a later check
 * finishes the job once its time is over or it was rushed. Where requests can't easily lead to a
 * state, a test edits a record and writes it straight into the store.
 */
#include "backend/contract/StadiumFunctions.h"
#include "backend/contract/TeamFunctions.h"

#include "backend/AzureFunction.h"
#include "backend/contract/FootballerFunctions.h"
#include "club/PlayerUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "data/Databases.h"
#include "data/DesignData.h"
#include "stadium/management/StadiumDatabase.h"
#include "stadium/management/StadiumUserData.h"
#include "tests/server/ServerFixture.h"

using namespace PlayFabInterfaces;

namespace {

// A new club has stands of the first level in the south and the east, and none elsewhere.
class StadiumFunctionsTest : public ServerFixture {
protected:
    // The balances are set after the setup, so that the amounts of a new game don't count and the
    // tests can rely on 100,000 and 100.
    StadiumFunctionsTest() {
        LogIn();
        Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
        SetBalance("MN", 100'000);
        SetBalance("IN", 100);
    }

    void SetBalance(const std::string& inCurrency, int32_t inAmount) {
        OpenStore().SetBalance(LogIn().playfabID, inCurrency, inAmount);
    }
    int32_t GetBalance(const std::string& inCurrency) {
        return OpenStore().GetBalances(LogIn().playfabID)[inCurrency];
    }
    // The number of the direction is the index of the stand. Every call reads the career again and
    // returns a copy, so a stand fetched before a request doesn't show what the request did.
    StadiumStandUserData GetStand(Direction inStand) {
        return GetCareer().stadiumUserData->sectionData.at(static_cast<size_t>(Number(inStand)));
    }

    UpgradeStadiumSectionResult Build(Direction inStand, int32_t inLevel, int32_t inSeating,
                                      int32_t inCladding, int32_t inRoof) {
        RequestUpgradeStadiumSection request;
        request.direction = inStand;
        request.level = inLevel;
        request.seatingId = inSeating;
        request.claddingId = inCladding;
        request.roofId = inRoof;
        return Call<UpgradeStadiumSectionResult>(AzureFunction::RequestStadiumSectionUpgrade, request);
    }
    // The smallest job for a new club, as nothing stands in the north yet: level 1 with seats 34,
    // walls 43 and roof 52, for 14,000.
    UpgradeStadiumSectionResult BuildNorth() { return Build(Direction::North, 1, 34, 43, 52); }
    UpgradeStadiumSectionResult Rush(Direction inStand, bool inWithVideo) {
        RequestRushStadiumSectionJob request;
        request.direction = inStand;
        request.wasRushVideoWatched = inWithVideo;
        return Call<UpgradeStadiumSectionResult>(AzureFunction::RushStadiumSectionJob, request);
    }
    // Finished jobs are cleared by this request, so the tests call it after time has passed or
    // after a rush.
    ClearStadiumBuildJobResult Check() {
        return Call<ClearStadiumBuildJobResult>(AzureFunction::CheckStadiumSectionJobs);
    }
};

TEST_F(StadiumFunctionsTest, AStandIsPaidAndBuiltOnceAndFinishedAfterItsTime) {
    EXPECT_TRUE(BuildNorth().financeModifyResult->success);
    // The job of the first request is still running, so the second is refused and 14,000 is taken
    // only once.
    EXPECT_FALSE(BuildNorth().financeModifyResult->success);
    EXPECT_EQ(GetBalance("MN"), 100'000 - 14'000);

    Start();
    LogIn();
    Clock::Pass(29 * 60);
    EXPECT_FALSE(Check().stadiumChanged);
    // The level is raised when building starts. Until the check clears it, the job is what tells
    // that the stand isn't ready.
    EXPECT_EQ(GetStand(Direction::North).level, 1);
    ASSERT_TRUE(GetStand(Direction::North).buildJob);

    // 31 minutes have passed in all, against 29 at the check before, so the building time must lie
    // in between.
    Clock::Pass(2 * 60);
    auto answer = Check();
    EXPECT_TRUE(answer.stadiumChanged);
    EXPECT_TRUE(answer.stadiumLevelIncreased);
    // One level each for the south, the east and now the north.
    EXPECT_EQ(answer.playerUserData->cumulativeStadiumLevel, 3);
    EXPECT_FALSE(GetStand(Direction::North).buildJob);
    // The job is gone, so a finished stand is reported only once.
    EXPECT_FALSE(Check().stadiumChanged);
}

// The stand in the south keeps its level and gets roof 61 in place of 52. Without a new level
// there is nothing to wait for: the check reports the change with no time passed, but no higher
// level.
TEST_F(StadiumFunctionsTest, OtherPiecesAreThereAtOnce) {
    EXPECT_TRUE(Build(Direction::South, 1, 34, 43, 61).financeModifyResult->success);
    auto answer = Check();
    EXPECT_TRUE(answer.stadiumChanged);
    EXPECT_FALSE(answer.stadiumLevelIncreased);
}

// Each row breaks a rule for the place, the level or the pieces. In the south, 34, 43 and 52 are
// what a new club has, so asking for them again changes nothing and is refused, while the same
// pieces are right for the north.
TEST_F(StadiumFunctionsTest, WhatMayNotBeBuiltCostsNothing) {
    const struct {
        const char* what;
        Direction stand;
        int32_t level, seating, cladding, roof;
    } cases[] = {
        {"a level that isn't unlocked", Direction::South, 2, 35, 44, 53},
        {"two levels at once", Direction::North, 2, 35, 44, 53},
        {"a corner beside an empty place", Direction::NorthEast, 1, 28, 37, 46},
        {"pieces of another kind of stand", Direction::North, 1, 31, 40, 49},
        {"pieces of another level", Direction::North, 1, 35, 44, 53},
        {"a roof to sit on", Direction::North, 1, 52, 43, 52},
        {"a piece that there isn't", Direction::North, 1, 999, 43, 52},
        {"what stands there already", Direction::South, 1, 34, 43, 52},
        {"seats and walls that don't belong together", Direction::North, 1, 34, 16, 52},
    };
    for (const auto& row : cases) {
        SCOPED_TRACE(row.what);
        auto answer = Build(row.stand, row.level, row.seating, row.cladding, row.roof);
        EXPECT_FALSE(answer.financeModifyResult->success);
        EXPECT_FALSE(GetStand(row.stand).buildJob);
    }
    // Checked after all the rows, so the sum shows that none of them took money.
    EXPECT_EQ(GetBalance("MN"), 100'000);
    // The pieces refused in the north-east are accepted here, because both neighbours of this
    // corner, the south and the east, are built.
    EXPECT_TRUE(Build(Direction::SouthEast, 1, 28, 37, 46).financeModifyResult->success);

    // One less than the price of 14,000. The refusal must also leave the level at 0, not just the
    // balance.
    SetBalance("MN", 13'999);
    EXPECT_FALSE(BuildNorth().financeModifyResult->success);
    EXPECT_EQ(GetStand(Direction::North).level, 0);
}

TEST_F(StadiumFunctionsTest, AJobIsRushedForInfluenceOrWithAVideo) {
    // There is no job yet, so there is nothing to rush.
    EXPECT_FALSE(Rush(Direction::North, false).financeModifyResult->success);
    BuildNorth();
    SetBalance("IN", 0);
    EXPECT_FALSE(Rush(Direction::North, false).financeModifyResult->success);
    // A rush that couldn't be paid must not have shortened the job either.
    EXPECT_FALSE(Check().stadiumChanged);
    SetBalance("IN", 100);
    EXPECT_TRUE(Rush(Direction::North, false).financeModifyResult->success);
    // The job has no time left, though no check has cleared it yet. A second rush would take
    // influence for nothing, so the balance stays at 99.
    EXPECT_FALSE(Rush(Direction::North, false).financeModifyResult->success);
    EXPECT_EQ(GetBalance("IN"), 99);
    EXPECT_TRUE(Check().stadiumLevelIncreased);

    Build(Direction::West, 1, 31, 40, 49);
    EXPECT_FALSE(Rush(Direction::West, true).financeModifyResult->success) << "no advert was watched";
    // Reports an advert as watched. The claim in the request isn't enough: the same rush fails
    // before this call and succeeds after it, without costing influence.
    Call(AzureFunction::OnAdViewedComplete, RequestBase());
    EXPECT_TRUE(Rush(Direction::West, true).financeModifyResult->success);
    EXPECT_EQ(GetBalance("IN"), 99);
    EXPECT_TRUE(Check().stadiumLevelIncreased);
}

// The rows build on each other, and a row pays only for what differs from the one before. Paving
// in blue costs 10 + 50, a red roof with the same blue nothing, a change to white 50. Going back
// to grass costs 10, and the colour sent with it is free, since grass has none.
TEST_F(StadiumFunctionsTest, OnlyTheSurroundOfThePitchCostsMoney) {
    constexpr int32_t none = -1, paving = 10, colour = 50;
    const struct {
        const char* what;
        int32_t grass;
        bool isPaved;
        int32_t colour;
        StadiumUserData::Colours stands;
        bool isAllowed;
        int32_t price;
    } cases[] = {
        {"seats in yellow", 0, false, 0, {10, none, none}, true, 0},
        {"another grass", 1, false, 0, {10, none, none}, true, 0},
        {"paved in blue", 1, true, 5, {10, none, none}, true, paving + colour},
        {"in the same blue, with a red roof", 1, true, 5, {10, none, 13}, true, 0},
        {"in white", 1, true, 0, {none, none, none}, true, colour},
        {"grass again, whatever its colour was to be", 1, false, 7, {none, none, none}, true, paving},
        {"grass that the club doesn't have", 3, true, 5, {none, none, none}, false, 0},
        {"no colour", 1, true, 100'000, {none, none, none}, false, 0},
        {"walls of no colour", 1, false, 0, {none, -2, none}, false, 0},
    };
    int32_t money = 100'000;
    for (const auto& row : cases) {
        SCOPED_TRACE(row.what);
        RequestUpgradeStadiumSection request;
        // No direction means that the request is about the pitch and the colours, not about a
        // stand.
        request.direction = Direction::None;
        request.pitchId = row.grass;
        request.pavedSurround = row.isPaved;
        request.color = row.colour;
        request.useCustomColors = row.stands != StadiumUserData::clubColours;
        request.colorIndex = row.stands;
        auto answer = Call<UpgradeStadiumSectionResult>(AzureFunction::RequestStadiumSectionUpgrade, request);
        EXPECT_EQ(answer.financeModifyResult->success, row.isAllowed);
        // The expected balance is lowered inside the comparison and kept for the next row. After
        // the sixth row it is 100,000 - 60 - 50 - 10 = 99,880, and the refused rows leave it
        // there.
        EXPECT_EQ(GetBalance("MN"), money -= row.price);
        if (!row.isAllowed) continue;
        StadiumUserData stored = *GetCareer().stadiumUserData;
        EXPECT_EQ(stored.GetColours(), row.stands);
        EXPECT_EQ(stored.pitchData->id, row.grass);
        EXPECT_EQ(stored.pitchData->pavedSurround, row.isPaved);
    }
    // One less than the paving costs. The last accepted row left grass around the pitch, so this
    // request is a real change that has to be paid.
    SetBalance("MN", 9);
    RequestUpgradeStadiumSection paved;
    paved.direction = Direction::None;
    paved.pavedSurround = true;
    EXPECT_FALSE(Call<UpgradeStadiumSectionResult>(AzureFunction::RequestStadiumSectionUpgrade, paved)
                     .financeModifyResult->success);
}

TEST_F(StadiumFunctionsTest, AFullStadiumIsRewardedOnce) {
    // All stands get the third level in the local copy, which reaches the server only when finish
    // stores it.
    auto stadium = GetCareer().stadiumUserData;
    for (StadiumStandUserData& stand : stadium->sectionData)
        stand.level = 3;
    // Puts a job without a finishing time on one stand, so the check completes it at once and
    // looks at the whole stadium again.
    auto finish = [&] {
        stadium->sectionData[0].buildJob = std::make_shared<BuildJob>();
        stadium->sectionData[0].buildJob->isLevelUp = true;
        OpenStore().SetRecord(LogIn().playfabID, "StadiumUserData", ToJsonText(*stadium, JsonForm::Stored));
        return Check().stadiumUserData;
    };
    int32_t bricks = GetBalance("SB"), money = GetBalance("MN");
    // The returned stadium replaces the local one, so the second finish stores what the server has
    // noted in it. With the old copy the reward could be given again.
    stadium = finish();
    EXPECT_EQ(GetBalance("SB"), bricks + 25);
    EXPECT_EQ(GetBalance("MN"), money + 2400);
    finish();
    EXPECT_EQ(GetBalance("SB"), bricks + 25);
    EXPECT_EQ(GetBalance("MN"), money + 2400);
}

// The first region comes with the landscape. Each further one costs bricks, and keeps its stands when the
// user leaves and comes back.
TEST_F(StadiumFunctionsTest, AFurtherRegionIsBoughtOnceAndKeepsItsStands) {
    // Returns the stadium even when the move is refused, so the tests have to look at the region
    // it is in.
    auto move = [&](int32_t id) {
        RequestSelectPresetStadiumIndex request;
        request.presetIndex = id;
        return Call<SelectPresetStadiumIndexResult>(AzureFunction::RequestSelectPresetStadiumIndex, request)
            .stadiumUserData;
    };
    auto buy = [&](int32_t id) {
        RequestUpdatePrestigeMode request;
        request.targetEntryID = id;
        return Call<UpdatePrestigeModeResult>(AzureFunction::RequestUpdatePrestigeMode, request)
            .financeResult->success;
    };
    SetBalance("SB", 250);
    // No further region can be bought before the first one has been activated, even with enough
    // bricks.
    EXPECT_FALSE(buy(1));
    RequestActivatePrestigeMode first;
    first.targetEntryID = 0;
    const auto& region = *Databases::Get().stadiumRegionDatabase->GetEntry(0);
    auto moved = Call<ActivatePrestigeModeResult>(AzureFunction::RequestActivatePrestigeMode, first);
    EXPECT_EQ(moved.stadiumUserData->presetIndex, region.presetIndex)
        << "he gets the land that he has chosen";
    // Region 0 is owned by now, and 99 doesn't exist. None of the refused purchases may take
    // bricks.
    EXPECT_FALSE(buy(0));
    EXPECT_FALSE(buy(3)); // of a group that is reached later
    EXPECT_FALSE(buy(99));
    EXPECT_EQ(GetBalance("SB"), 250);
    EXPECT_TRUE(buy(1));
    EXPECT_FALSE(buy(1));
    // One purchase for 100 bricks; the repeated one was refused.
    EXPECT_EQ(GetBalance("SB"), 150);

    // Region 2 was never bought, so the club stays in region 0.
    EXPECT_EQ(move(2)->currentPrestigeIndex, 0);
    auto other = move(1);
    EXPECT_EQ(other->currentPrestigeIndex, 1);
    // A new region starts without stands, although the first one has some.
    EXPECT_EQ(other->GetStadiumCapacity(), 0);
    BuildNorth();
    EXPECT_EQ(move(0)->currentPrestigeIndex, 1); // not while something is built
    // Rushing only ends the waiting. The check has to clear the job before the club can move.
    Rush(Direction::North, false);
    Check();
    // The north was built in region 1 only. Region 0 must still have level 0 there, and coming
    // back must bring level 1 again.
    EXPECT_EQ(move(0)->sectionData[0].level, 0);
    EXPECT_EQ(move(1)->sectionData[0].level, 1);
}

// Each place has a climate, and limits for the size of its town.
TEST_F(StadiumFunctionsTest, ALandscapeMustFitItsPlace) {
    auto move = [&](int32_t place, Biome biome, float urbanValue) {
        RequestSetBiomeSelections request;
        request.presetIndex = place;
        request.newBiome = biome;
        request.urbanValue = urbanValue;
        request.seed = 7;
        return Call<SetBiomeSelectionsResult>(AzureFunction::RequestSetBiomeSelections, request)
            .financeResult->success;
    };
    // The first has the wrong climate for place 0, the second too large a town, and the third
    // names a place that doesn't exist. None of them costs money.
    EXPECT_FALSE(move(0, Biome::Desert, 0.1f));
    EXPECT_FALSE(move(0, Biome::Temperate, 0.9f));
    EXPECT_FALSE(move(99, Biome::Temperate, 0.1f));
    EXPECT_EQ(GetBalance("MN"), 100'000);
    EXPECT_TRUE(move(0, Biome::Temperate, 0.1f));
    EXPECT_EQ(GetCareer().stadiumUserData->seed, 7);

    // Where the ground stands, it may stay, even if the career hasn't unlocked the place.
    EXPECT_FALSE(move(8, Biome::Desert, 0.8f));
    auto stadium = GetCareer().stadiumUserData;
    // Puts the ground in place 8 directly, as the request was just refused. The same arguments are
    // accepted afterwards, so only the place of the ground makes the difference.
    stadium->presetIndex = 8;
    OpenStore().SetRecord(LogIn().playfabID, "StadiumUserData", ToJsonText(*stadium, JsonForm::Stored));
    EXPECT_TRUE(move(8, Biome::Desert, 0.8f));

    // Trying another place doesn't cost the user the land of the region that is being built.
    stadium->presetIndex = 0;
    stadium->currentPrestigeIndex = 8;
    OpenStore().SetRecord(LogIn().playfabID, "StadiumUserData", ToJsonText(*stadium, JsonForm::Stored));
    EXPECT_TRUE(move(8, Biome::Desert, 0.8f));
}

TEST_F(StadiumFunctionsTest, RefusedNamesChangeNothing) {
    RequestSetStadiumDetails details;
    details.stadiumLocation = Nationality::Country::Spain;
    // Uses the details by reference, so a country set between two calls goes into the next
    // request.
    auto set = [&](const std::string& name, const std::string& town) {
        details.stadiumName = name;
        details.townName = town;
        return Call<SetStadiumDetailsResult>(AzureFunction::RequestSetStadiumDetails, details)
            .stadiumUserData;
    };
    auto before = GetCareer().stadiumUserData;
    // Spain is sent along with the empty names. A refusal applies to the whole request, so the
    // country must not change either.
    EXPECT_EQ(set("", "")->country, before->country);
    // The name would be fine, but a town of 500 letters spoils the request, and the name isn't
    // taken.
    EXPECT_EQ(set("Mill Lane", std::string(500, 'a'))->stadiumName, before->stadiumName);
    EXPECT_EQ(GetCareer().stadiumUserData->country, before->country);
    EXPECT_EQ(GetCareer().stadiumUserData->stadiumName, before->stadiumName);
    // Count is the end of the list and not a country.
    details.stadiumLocation = Nationality::Country::Count;
    EXPECT_EQ(set("Mill Lane", "Ashford")->stadiumName, before->stadiumName);
    details.stadiumLocation = Nationality::Country::Spain;
    ASSERT_TRUE(set("Mill Lane", "Ashford"));
    EXPECT_EQ(GetCareer().stadiumUserData->country, Nationality::Country::Spain);
}

// Even while its event is on and it can be previewed.
TEST_F(StadiumFunctionsTest, AShowpieceHasToBeWonFirst) {
    auto looks = GetCareer().teamCustomisationUserData;
    looks->unlockedCosmeticsIDs = {1};
    OpenStore().SetRecord(LogIn().playfabID, "TeamCustomisationUserData",
                          ToJsonText(*looks, JsonForm::Stored));
    // The lambda returns a value, so the list is copied before the answer that holds it is gone.
    auto select = [&](const std::vector<int32_t>& ids) {
        RequestSelectCosmetics request;
        request.cosmeticsIDs = ids;
        return *Call<TeamCustomisationUserData>(AzureFunction::RequestSelectCosmetics, request)
                    .selectedCosmeticsIDs;
    };
    const std::vector<int32_t> won{1};
    EXPECT_EQ(select(won), won);
    EXPECT_EQ(select({2}), won);
    // One piece that isn't unlocked refuses the whole selection. What was selected before stays,
    // and it isn't cut down to the allowed part.
    EXPECT_EQ(select({1, 2}), won);
    // Taking everything off is allowed and isn't mistaken for a refusal.
    EXPECT_TRUE(select({}).empty());
}

TEST_F(StadiumFunctionsTest, QuickMessagesAreSwappedForThoseOfOwnedPacks) {
    auto looks = GetCareer().teamCustomisationUserData;
    looks->selectedChatMessages = {0, 1, 2};
    looks->unlockedChatPacks = {0, 1};
    OpenStore().SetRecord(LogIn().playfabID, "TeamCustomisationUserData",
                          ToJsonText(*looks, JsonForm::Stored));
    auto select = [&](const std::vector<int32_t>& ids) {
        RequestSelectChatMessages request;
        request.chatMessageIDs = ids;
        return *Call<TeamCustomisationUserData>(AzureFunction::RequestSelectChatMessages, request)
                    .selectedChatMessages;
    };
    // Message 18 replaces 1 and is accepted with packs 0 and 1.
    const std::vector<int32_t> own{0, 18, 2};
    EXPECT_EQ(select(own), own);
    // A message that the packs don't include, one message twice, one too few, one too many, and an
    // id that is unknown. As each is refused, the selection from above has to come back every
    // time.
    const std::vector<int32_t> refused[] = {{0, 26, 2}, {0, 0, 2}, {0, 1}, {0, 1, 2, 3}, {0, 1, 999}};
    for (const auto& ids : refused)
        EXPECT_EQ(select(ids), own) << "the last one: " << ids.back();
}

TEST_F(StadiumFunctionsTest, OneAccountLikesAGroundOnceADay) {
    auto like = [&](const std::string& id) {
        RequestSetNewLikeAmount request;
        request.targetID = id;
        return Call<SetNewLikeAmountResult>(AzureFunction::RequestSetNewLikeAmount, request)
            .stadiumUserData->likeCounter;
    };
    // The order matters: the tablet's account logs in last, so the setup below makes a club for
    // it. The login after that returns to the first account, which gives the likes.
    std::string own = LogIn().playfabID, other = LogIn("tablet").playfabID;
    Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
    LogIn();
    // The counter already includes this first like, so the repeated one must give the same number,
    // and one more follows a day later.
    int32_t first = like(other);
    EXPECT_EQ(like(other), first);
    backend->PassTime(TimeSpan::Days(1));
    EXPECT_EQ(like(other), first + 1);

    // The user's own ground follows the same rule.
    first = like(own);
    EXPECT_EQ(like(own), first);
    backend->PassTime(TimeSpan::Days(2));
    EXPECT_EQ(like(own), first + 1);
}

TEST_F(StadiumFunctionsTest, ABotKeepsTheLikesOfUsers) {
    // Asks for a single entry, the top of the list. In a new world this is a bot, and at() throws
    // if the list is empty.
    auto getMostLiked = [&] {
        GetLeaderboardRequest request{.statisticName = "StadiumLikes", .maxResultsCount = 1};
        return Ask<GetLeaderboardResult>(&EmbeddedBackend::GetLeaderboard, request).leaderboard.at(0);
    };
    PlayerLeaderboardEntry bot = getMostLiked();
    RequestSetNewLikeAmount request;
    request.targetID = bot.playfabID;
    // Both rounds expect the same number: the first like counts, the second falls on the same day.
    for (int i = 0; i < 2; i++)
        EXPECT_EQ(Call<SetNewLikeAmountResult>(AzureFunction::RequestSetNewLikeAmount, request)
                      .stadiumUserData->likeCounter,
                  bot.statValue + 1)
            << "once a day";
    EXPECT_EQ(getMostLiked().playfabID, bot.playfabID);
    EXPECT_EQ(getMostLiked().statValue, bot.statValue + 1);
    // The like has to show up in three places: the answer, the leaderboard and the bot's club as
    // other users read it.
    SaveData club;
    club.Parse(
        Ask<Store::Texts>(&EmbeddedBackend::GetUserData, GetUserDataRequest{.playfabID = bot.playfabID}));
    EXPECT_EQ(club.stadiumUserData->likeCounter, bot.statValue + 1);
}

TEST_F(StadiumFunctionsTest, TheLargestGroundOpensTrainingSlotsWhereverTheClubPlays) {
    // Works on a copy of the stadium in memory and never stores it, so only the counting is tested
    // here, without a request.
    auto stadium = GetCareer().stadiumUserData;
    int32_t seats = stadium->GetStadiumCapacity();
    ASSERT_GT(seats, 0);
    StadiumPrestigeData& first = stadium->prestigeData.emplace_back();
    first.prestigeIndex = 0;
    first.sectionData = stadium->sectionData;
    stadium->currentPrestigeIndex = 0;
    // The entry for region 0 describes the region in use. Counting it would count the same seats
    // twice.
    EXPECT_EQ(stadium->GetCapacityElsewhere(), 0) << "an older copy of the one in use";
    stadium->currentPrestigeIndex = 1;
    // The club now plays in region 1 without stands, so the largest ground is the stored one of
    // region 0.
    stadium->sectionData.clear();
    EXPECT_EQ(stadium->GetLargestCapacity(), seats);
}

// The land around the ground can be generated again, for a price.
TEST_F(StadiumFunctionsTest, AnotherLandOrClimateIsPaidOnceTheGroundHasAName) {
    auto makeAnew = [&](int32_t seed, float urbanValue) {
        RequestSetNewLandscapeSeed request;
        request.seed = seed;
        request.urbanValue = urbanValue;
        request.free = true; // must be ignored
        return Call<SetNewLandscapeSeedResult>(AzureFunction::RecalculateStadiumSeed, request)
            .financeResult->success;
    };
    auto setClimate = [&](Biome biome) {
        RequestSetStadiumBiomeSelection request;
        request.newBiome = biome;
        return Call<SetStadiumBiomeSelectionResult>(AzureFunction::RequestSetStadiumBiomeSelection, request)
            .financeResult->success;
    };
    // Before the ground has a name, a new landscape is free and the balance stays whole.
    EXPECT_TRUE(makeAnew(5, 0.5f));
    EXPECT_EQ(GetBalance("MN"), 100'000);
    RequestSetStadiumDetails name;
    name.stadiumName = "Mill Lane";
    Call(AzureFunction::RequestSetStadiumDetails, name);
    EXPECT_TRUE(makeAnew(6, 0.25f));
    // The share of the town can't be 1.5. The balance below shows one charge of 100, for seed 6
    // only.
    EXPECT_FALSE(makeAnew(7, 1.5f));
    EXPECT_EQ(GetBalance("MN"), 100'000 - 100);
    EXPECT_FALSE(setClimate(Biome::Desert)); // no place of the club has it
    EXPECT_FALSE(setClimate(Biome::Count));
    EXPECT_TRUE(setClimate(Biome::Mediterranean));
    auto stadium = GetCareer().stadiumUserData;
    // Seed 6 and 0.25 come from the last accepted request, so nothing of the refused one was
    // stored.
    EXPECT_EQ(stadium->seed, 6);
    EXPECT_EQ(stadium->urbanValue, 0.25f);
    EXPECT_EQ(stadium->biome, Biome::Mediterranean);
}

}

// Income, attendance and open training slots follow from the seats.
TEST_F(StadiumFunctionsTest, NobodySitsInAStandThatIsBeingBuilt) {
    const StadiumDatabase& parts = *Databases::Get().stadiumDatabase;
    // The capacity is counted for a given time, so a stand that is still being built can be left
    // out.
    auto countSeats = [&] {
        return GetCareer().stadiumUserData->GetStadiumCapacity(parts, Clock::DeviceUtcNow());
    };
    int32_t before = countSeats();
    BuildNorth();
    EXPECT_EQ(countSeats(), before);
    // No check was sent, so the job is still stored. The seats count as soon as its time is over.
    Clock::Pass(31 * 60);
    EXPECT_GT(countSeats(), before);
}

TEST_F(StadiumFunctionsTest, AdvertsHurryAJobOnlySoOften) {
    Call(AzureFunction::RequestStartScouting, RequestStartScouting());
    RequestRushScouting request;
    request.watchAd = true;
    int32_t hurried = 0;
    // Each round watches a new advert, so a refusal can't come from a missing one. The loop has to
    // run more often than the cap allows, or the limit would never be reached.
    for (int i = 0; i < 6; i++) {
        Call(AzureFunction::OnAdViewedComplete, RequestBase());
        hurried +=
            Call<ScoutingResult>(AzureFunction::RequestRushScouting, request).financeModifyResult->success;
    }
    EXPECT_EQ(hurried, DesignData().rushScoutingAdCap);
}
