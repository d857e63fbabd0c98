/*
 * Sorts one squad of three by several modes in both directions and compares the resulting ids,
 * written as a string such as "132". The three differ in position, rarity, name, rating and place
 * in the team, so that a mode which looked at the wrong value would give another order. At the end
 * the same function sorts plain database entries, one of them null.
 */
#include "club/FootballerSortUtility.h"

#include "tests/club/ClubFixture.h"

namespace {

using FootballerSortUtilityTest = ClubTest;
using FootballerSortUtility::SortMode;

std::string IdsOf(const SquadManager::Footballers& inFootballers) {
    std::string ids;
    for (const auto& footballer : inFootballers)
        ids += std::to_string(footballer->databaseId);
    return ids;
}

}

TEST_F(FootballerSortUtilityTest, EachModeHasItsOrder) {
    Add(1, {Striker}, 60, Rarity::Good);
    Add(2, {GoalKeeper}, 80, Rarity::Common);
    Add(3, {DefenderLeft}, 60, Rarity::Great).stats.SetStat01(Stat::Overall, 0.1508f); // 60.3 points
    const char* names[] = {"Zeno", "Ázar", "Abel"};
    for (size_t i = 0; i < 3; i++)
        visuals->data[i].firstName = names[i];
    visuals->data[1].country = Nationality::Country::Austria;
    Record first = Reserve(3), second = Reserve(1), third = Reserve(2);
    first->visualID = 3;
    third->visualID = 2;
    // The average counts: 6.5 for footballer 3 is less than the 7 of footballer 1, although his
    // best game was an 8. Footballer 2 has no games and comes lowest.
    first->rHist = {5, 8};
    second->rHist = {7};
    // The squad starts out as 1, 3, 2: the bench, then the reserves.
    auto squad = MakeTeam({}, {second}, {first, third}).GetFootballers();
    struct Case {
        SortMode mode;
        const char* ascending;
        const char* descending;
    };
    // Equal footballers keep their starting order in both directions. In OVR 60.3 counts as 60, so
    // 1 stays before 3 even when descending, and Potential changes nothing. In Name "Ázar" stands
    // between "Abel" and "Zeno", where a comparison of bytes would put it last.
    const Case cases[] = {{SortMode::Position, "231", "132"},    {SortMode::OVR, "132", "213"},
                          {SortMode::Name, "321", "123"},        {SortMode::AVGRating, "231", "132"},
                          {SortMode::Nationality, "213", "132"}, {SortMode::PositionStatus, "132", "231"},
                          {SortMode::Rarity, "213", "312"},      {SortMode::Potential, "132", "132"}};
    for (const Case& row : cases) {
        auto sorted = squad;
        FootballerSortUtility::SortFootballers(sorted, row.mode, true);
        EXPECT_EQ(IdsOf(sorted), row.ascending) << NameOf(row.mode);
        sorted = squad;
        FootballerSortUtility::SortFootballers(sorted, row.mode, false);
        EXPECT_EQ(IdsOf(sorted), row.descending) << NameOf(row.mode);
    }
    // A null entry is allowed and moves to the end, here in ascending order.
    FootballerDatabase::Entries entries = {nullptr, &footballers->data[0], &footballers->data[1]};
    FootballerSortUtility::SortFootballers(entries, SortMode::OVR, true);
    EXPECT_EQ(entries, (FootballerDatabase::Entries{&footballers->data[0], &footballers->data[1], nullptr}));
}
