/*
 * Checks what a footballer shows of his overall, stats, looks, history, positions, status and
 * training. Many tests add him to the database, describe him in a record and read him back through
 * a team from MakeTeam. Footballer and test share the record, so later changes to it, such as more
 * cards, are seen without building a new team. Upgrade tables, money and visuals come from the
 * fixture, but the monthly boost is static state and has to be reset after a test.
 */
#include "club/Footballer.h"

#include "club/TrainingUserData.h"
#include "data/FootballersDesignData.h"
#include "data/Localisation.h"
#include "data/TitleData.h"
#include "economy/FinancesManager.h"
#include "tests/club/ClubFixture.h"

namespace {

class FootballerTest : public ClubTest {
protected:
    // Applies this month's change of overall, in points, to these footballers.
    static void Boost(std::vector<int32_t> inIds, int32_t inPoints) {
        struct Holder : PlayFabInterfaces::TitleData::Holder {
            std::shared_ptr<PlayFabInterfaces::FootballerGlobalData> data;
            std::shared_ptr<const PlayFabInterfaces::TitleData> GetData(const RecordType&) override {
                return data;
            }
            void SetData(const RecordType&, std::shared_ptr<const PlayFabInterfaces::TitleData>) override {}
        } holder;
        holder.data = std::make_shared<PlayFabInterfaces::FootballerGlobalData>();
        holder.data->footballersBoosted = std::move(inIds);
        holder.data->monthlyOverallBoost = inPoints;
        PlayFabInterfaces::TitleData::holder = &holder;
        PlayFabInterfaces::FootballerGlobalData::ParseResult();
        // The holder lives in this call's stack frame, so the static pointer must not keep its
        // address after the return.
        PlayFabInterfaces::TitleData::holder = nullptr;
    }
    // The parsed boost outlives the fixture; without this reset it would change the values of
    // later tests that use the same ids.
    ~FootballerTest() override { Boost({}, 0); }
};
}

// Expected values are worked out by hand. The steps of an upgrade table give 5, 5 and 10 points, from Epic on
// 10, 10 and 20; a pro gets 15 more.
TEST_F(FootballerTest, OverallInEachTier) {
    for (Rarity rarity : {Rarity::Common, Rarity::Good, Rarity::Great, Rarity::Rare, Rarity::Epic,
                          Rarity::Legendary, Rarity::Legend, Rarity::LegendBasic}) {
        int32_t gain = rarity >= Rarity::Epic ? 10 : 5;
        // A row holds the level it starts from, the price, the cards needed and the points gained.
        upgrades->footballerUpgradeTables[static_cast<size_t>(rarity)].entries = {
            {0, 100, 2, gain}, {1, 200, 4, gain}, {2, 400, 8, 2 * gain}};
    }
    // The eleven cases below get the ids 1 to 11, so a boost for 20 must leave their values alone.
    Boost({20}, -25);
    struct Case {
        Rarity rarity;
        float points; // as designed
        int32_t level;
        bool isPro;
        int32_t base, database, effective, max;
        int32_t cost; // of the next upgrade
    };
    constexpr int32_t none = INT32_MAX;
    // The Great pro as an example: 70 + 5 + 5 + 15 = 95 is the database value, FullBonus leaves
    // out the 15 and gives 80, and the maximum is 70 + 20 + 15 = 105. The Star_1 and Superstar_3
    // rows have no upgrade table filled in, so level 2 adds nothing there and just the pro's
    // points count: 350 + 15 = 365.
    const Case cases[] = {
        {Rarity::Common, 49, 0, false, 49, 49, 49, 69, 100},
        {Rarity::Good, 60, 1, false, 60, 65, 65, 80, 200},
        {Rarity::Great, 70, 2, true, 70, 95, 80, 105, 400},
        {Rarity::Rare, 100, 3, false, 100, 120, 120, 120, none},
        {Rarity::Epic, 150, 1, true, 150, 175, 160, 205, 200},
        {Rarity::Legendary, 188, 3, true, 188, 243, 228, 243, none},
        {Rarity::Star_1, 200, 0, false, 200, 200, 200, 200, none},
        {Rarity::Superstar_3, 350, 2, true, 350, 365, 350, 365, none},
        {Rarity::Legend, 370, 3, false, 370, 410, 400, 410, none}, // no stat goes above 400
        {Rarity::LegendBasic, 300, 2, false, 300, 320, 320, 340, 400},
        {Rarity::Common, 387.5f, 0, false, 387, 388, 388, 407,
         100}, // the base is truncated, the others are rounded
    };
    for (const Case& row : cases) {
        FootballerDatabaseEntry& entry =
            Add(static_cast<int32_t>(footballers->data.size()) + 1, {Striker}, 0, row.rarity);
        // Replaces the 0 points given above, so that a fraction such as 387.5 can be tested too.
        entry.stats.stats.fill(row.points / 400);
        Record record = Starter(entry.id, 9);
        record->uLvl = row.level;
        record->pState = row.isPro ? ProState::Active : ProState::Available;
        // More cards than any step asks for, so whether he can be upgraded depends on the level
        // alone.
        record->dupls = 100;
        auto footballer = MakeTeam({record}).GetFootballer(entry.id);
        SCOPED_TRACE(NameOf(row.rarity) + " " + std::to_string(row.points));
        EXPECT_EQ(footballer->GetBaseOverallForUI(), row.base);
        EXPECT_EQ(footballer->GetOverallForUI(OverallType::Database), row.database);
        EXPECT_EQ(footballer->GetOverallForUI(OverallType::FullBonus), row.effective);
        EXPECT_EQ(footballer->GetMaxOverallForUI(), row.max);
        // Without a further step the cost is INT32_MAX, which also marks the rows that are at
        // their maximum.
        EXPECT_EQ(footballer->GetUpgradeCost(), row.cost);
        EXPECT_EQ(footballer->IsMaxUpgrade(), row.cost == none);
        EXPECT_EQ(footballer->CanUpgrade(true), row.cost != none);
    }
}

// The base is truncated, so a product that came out slightly below a whole number, 56.99 for 57,
// would show one point too few. The range goes past 400 because the base may exceed it.
TEST_F(FootballerTest, WholePointsAreShownWhole) {
    for (int32_t points = 1; points <= 500; points++)
        EXPECT_EQ(Footballer(Add(points, {Striker}, points), 0).GetBaseOverallForUI(), points);
}

// Slot 9 suits a striker, so he plays with his full 200 + 20 points. In a slot that doesn't suit
// him the shooting he plays with drops to 0, while his overall stays at 220. Without a slot, on
// the bench, nothing is taken away.
TEST_F(FootballerTest, StatsFollowTheSlot) {
    upgrades->footballerUpgradeTables[0].entries = {{0, 100, 2, 20}};
    Add(1, {Striker}, 200);
    Record record = Starter(1, 9);
    record->uLvl = 1;
    auto striker = MakeTeam({record}).GetFootballer(1);
    EXPECT_EQ(striker->GetStats().GetStatForUI(Stat::Shooting), 220);
    EXPECT_EQ(striker->GetStats().GetStatForUI(Stat::Fitness), 200) << "upgrades don't change it";

    record->fPosID = 2; // a defender's slot
    Team& team = MakeTeam({record});
    EXPECT_EQ(team.GetFootballer(1)->GetStats().GetStatForUI(Stat::Shooting), 0);
    EXPECT_EQ(team.GetFootballer(1)->GetOverallForUI(OverallType::Database), 220);

    record->fPosID = -1;
    EXPECT_EQ(MakeTeam({}, {record}).GetFootballer(1)->GetStats().GetStatForUI(Stat::Shooting), 220)
        << "on the bench";
}

TEST_F(FootballerTest, MonthlyBoost) {
    upgrades->footballerUpgradeTables[0].entries = {{0, 100, 2, 20}};
    Add(1, {Striker}, 400);
    Record record = Starter(1, 9);
    record->uLvl = 1;
    // Builds a new team at each call, so the values reflect the boost that was set last. The three
    // are the limited stats, those before the limit, and the overall shown in the database.
    auto show = [&] {
        auto footballer = MakeTeam({record}).GetFootballer(1);
        return std::array{footballer->GetStats().GetStatForUI(Stat::Overall),
                          footballer->CalculateStatsUnclamped(false).GetStatForUI(Stat::Overall),
                          static_cast<float>(footballer->GetOverallForUI(OverallType::Database))};
    };
    EXPECT_EQ(show(), (std::array<float, 3>{400, 420, 420}));
    Boost({1}, 10);
    // Adding the boost limits even the unclamped stats: 420 + 10 ends at 400. The database overall
    // has no such limit and shows 400 + 20 + 10 = 430.
    EXPECT_EQ(show(), (std::array<float, 3>{400, 400, 430}));
    Boost({1}, -25);
    // The order of the steps shows here. The limited stats are cut from 420 to 400 before the
    // boost and end at 375; the others take it from the full 420 and end at 395.
    EXPECT_EQ(show(), (std::array<float, 3>{375, 395, 395}));
}

TEST_F(FootballerTest, UpgradesNeedCardsAndMoney) {
    upgrades->footballerUpgradeTables[0].entries = {{0, 100, 2, 5}};
    Add(1, {Striker}, 50);
    Record record = Starter(1, 9);
    auto footballer = MakeTeam({record}).GetFootballer(1);
    record->dupls = 1;
    // The step needs two cards, so one isn't enough even when money is left out of the question by
    // passing true.
    EXPECT_FALSE(footballer->CanUpgrade(true));
    record->dupls = 2;
    EXPECT_TRUE(footballer->CanUpgrade(true));
    EXPECT_FALSE(footballer->CanUpgrade(false));
    // Exactly the price is enough.
    game.financesManager->money = 100;
    EXPECT_TRUE(footballer->CanUpgrade(false));
    EXPECT_FALSE(Footballer(1, 5).CanUpgrade(true)) << "nobody's footballer";
}

// Game and backend have to find the same face for the same seed.
TEST_F(FootballerTest, LooksComeFromTheSeed) {
    FootballerDatabaseEntry& entry = Add(1, {Striker}, 50);
    visuals->data[0].visualsAvailable = false;
    // The look that came with the footballer was just made unavailable, so there is nothing to
    // choose from, and that is an error rather than a default.
    EXPECT_THROW(visuals->GetID(entry, 1), std::logic_error);
    for (int32_t id = 2; id <= 4; id++)
        visuals->data.push_back(
            {.id = id, .dataID = 1, .visualsAvailable = true, .firstName = "Ana", .lastName = "Sol"});
    // The seeds' first draws: 0.0269, 0.2487, 0.7262, 0.7711. The middle look is chosen from 0.25 to 0.75.
    const std::pair<int32_t, int32_t> looks[] = {{58, 2}, {1, 2}, {0, 3}, {2, 4}, {-2, 4}};
    for (auto& [seed, look] : looks)
        EXPECT_EQ(visuals->GetID(entry, seed), look) << seed;

    Footballer offer(1, 0);
    EXPECT_EQ(offer.visualDatabaseId, 3);
    EXPECT_EQ(offer.GetFullName(), "Ana Sol");
    auto record = std::make_shared<FootballerUserData>(); // with neither look nor seed
    record->id = 1;
    // Seed 2 would choose look 4, but he already has look 3 from seed 0. The record doesn't hold
    // that look yet, which is what makes it dirty.
    offer.SetupFromUserData(record, 2);
    EXPECT_EQ(offer.visualDatabaseId, 3) << "who has a look keeps it";
    EXPECT_TRUE(offer.IsVisualIDDirty());
    record->visualID = 4;
    // A look in the record replaces the one he has, and since both now agree nothing is left to
    // store.
    offer.SetupFromUserData(record, -1);
    EXPECT_EQ(offer.visualDatabaseId, 4);
    EXPECT_FALSE(offer.IsVisualIDDirty());

    record->visualID = 0; // 0 means no look
    entry.visualID = 2;   // fixes the look
    EXPECT_EQ(Footballer(record).visualDatabaseId, 2);
}

TEST_F(FootballerTest, HistoryIsCountedFromWhatIsStored) {
    Add(1, {Striker}, 50);
    Record record = Starter(1, 9);
    Footballer footballer(record);
    // A record without any history, where aTHist is null, counts as 0.
    EXPECT_EQ(footballer.GetAllTimeHistoryStat(HistoryStat::Goals), 0);
    record->aTHist.emplace();
    auto set = [&](HistoryStat stat, int32_t value) {
        record->aTHist->at(static_cast<size_t>(stat)) = value;
    };
    // The rating is divided by the number of games, so having no games needs its own answer.
    EXPECT_EQ(footballer.GetAllTimeHistoryStat(HistoryStat::Rating), 0) << "without a game";
    set(HistoryStat::Shots, 3);
    set(HistoryStat::ShotsOnTarget, 2);
    set(HistoryStat::Rating, 26);
    set(HistoryStat::Games, 4);
    // Shots on target are stored apart from the others, so the total is 3 + 2.
    EXPECT_EQ(footballer.GetAllTimeHistoryStat(HistoryStat::Shots), 5);
    EXPECT_EQ(footballer.GetAllTimeHistoryStat(HistoryStat::Rating), 6) << "6.5";
}

TEST_F(FootballerTest, PositionsAreShownWithTheMostFittingFirst) {
    Add(1, {Striker, MidfielderLeft, DefenderLeft, MidfielderCentre}, 50)
        .stats.SetStat01(Stat::Tackling, 0.9f);
    Record record = Starter(1, 6);
    Footballer footballer(record);
    const Formation& formation = formations->formations[0];
    using Positions = std::vector<FootballerPosition>;
    // The position of his slot moves to the front and the others keep the order in which the
    // database lists them.
    EXPECT_EQ(footballer.GetSortedPositions(formation),
              (Positions{MidfielderCentre, Striker, MidfielderLeft, DefenderLeft}));
    record->fPosID = 8; // not one of his positions, but in a line that he plays in
    // With no exact match, both of his midfield positions move to the front, in their own order.
    EXPECT_EQ(footballer.GetSortedPositions(formation),
              (Positions{MidfielderLeft, MidfielderCentre, Striker, DefenderLeft}));
    record->fPosID = -1;
    EXPECT_EQ(footballer.GetSortedPositions(formation), footballer.GetData().preferedPosition);
    // This list runs from defence to attack and depends neither on the slot nor on the order in
    // the database.
    EXPECT_EQ(footballer.GetPlayerPositions(),
              (Positions{DefenderLeft, MidfielderCentre, MidfielderLeft, Striker}));
    EXPECT_EQ(footballer.GetHigherStat(), Stat::Tackling);
}

// Starters show the short name of their position. The others show a label and their place, counted
// from 1 and anew for the reserves: 12 is second on the bench, 13 first of the reserves.
TEST_F(FootballerTest, TheBenchIsNumbered) {
    AddEleven(0, 50);
    AddEleven(11, 50);
    const Team& team = MakeTeam(Eleven(0), {Reserve(11), Reserve(12)}, {Reserve(13)});
    auto getStatus = [&](int32_t id) { return team.GetFootballer(id)->GetStatus(); };
    EXPECT_EQ(getStatus(0), Footballer::GetFootballerPositionShortHand(GoalKeeper));
    EXPECT_EQ(getStatus(12), Localisation::Localise(10001262) + "2");
    EXPECT_EQ(getStatus(13), Localisation::Localise(10001263) + "1");
}

TEST_F(FootballerTest, TrainingIsThatOfTheUsersClub) {
    Add(1, {Striker}, 50);
    Team& team = MakeTeam({Starter(1, 9)});
    auto footballer = team.GetFootballer(1);
    // The club has no training record at this point, which has to count as no training.
    EXPECT_EQ(footballer->GetTrainingState(), TrainingState::None);
    team.data->trainingUserData = std::make_shared<TrainingUserData>();
    TrainingJob job;
    job.footballerId = 1;
    job.timeToCompleteInHours = 1;
    // The end of the job, not its start: with half of its one hour left, the progress is 0.5.
    job.timeCompleted = (TimeManager::UTCNow() + TimeSpan::Minutes(30)).ticks;
    team.data->trainingUserData->trainingJobs.push_back(job);
    EXPECT_EQ(footballer->GetTrainingState(), TrainingState::InProgress);
    EXPECT_EQ(footballer->GetTrainingProgress(), 0.5f);
    // The job is looked up through the team, so a footballer without one has none.
    footballer->SetupTeam(nullptr);
    EXPECT_EQ(footballer->GetTrainingJob(), nullptr);
}
