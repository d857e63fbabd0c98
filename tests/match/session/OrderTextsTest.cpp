/*
 * Checks how strategy orders read on screen and whether an order tells a team anything new. The
 * first test loads the real texts and databases and compares title and description for one order
 * per case. The second adds orders to a match one after another and asks each time whether the
 * newest repeats what was in force.
 */
#include "match/session/OrderTexts.h"

#include "Code/Criteria/CriteriaManager.h"
#include "data/Databases.h"
#include "data/DebugUtility.h"
#include "data/Localisation.h"
#include "match/engine/StrategyOrders.h"
#include "tests/match/MatchFixture.h"

namespace {

// The caller names Order, while Change is deduced from the lambda. The result is a pointer to the
// base class, so one table can hold all kinds of orders.
template <class Order, class Change> std::shared_ptr<BaseStrategyOrder> Make(Change inChange) {
    auto order = std::make_shared<Order>();
    inChange(*order);
    return order;
}

}

TEST(OrderTextsTest, WhatScreensSay) {
    Localisation::folder = "content/Data/Localisation/";
    Localisation::LoadData();
    DebugUtility::isPlaying = true; // else texts have no values
    struct Case {
        std::shared_ptr<BaseStrategyOrder> order;
        const char* title;
        const char* description;
    } cases[] = {
        {Make<SubstitutionOrder>([](auto& order) { order.newDatabaseID = 12; }), "Substitution", "Name12"},
        {Make<SwapPlayersOrder>([](auto& order) { order.targetDatabaseID = 3, order.newDatabaseID = 4; }),
         "Position swap", "Name3 / Name4"},
        {Make<SetTeamRoleOrder>([](auto& order) { order.footballerID = 3, order.role = TeamRole::Penalty; }),
         "New role", "Name3 / Penalties"},
        {Make<TacticsChangeOrder>([](auto& order) { order.id = 4; }), "Park the bus", "Park the bus"},
        {Make<TacticsChangeOrder>([](auto& order) { order.isFormation = true; }), "4-4-2", "4-4-2"},
        {Make<StrategyChangeOrder>(
             [](auto& order) { order.teamStrategy = TeamStrategy::Marking, order.strategyOption = 2; }),
         "Marking", "Man to man"},
        {Make<StrategyChangeOrder>(
             [](auto& order) { order.teamStrategy = TeamStrategy::Marking, order.strategyOption = 7; }),
         "Marking", "Zonal"},
        {Make<AddMatchEventOrder>([](auto& order) { order.matchEvent = MatchEvent::TacticalPauseEnd; }),
         "Time-out over", "Play goes on."},
        {Make<AddMatchEventOrder>([](auto& order) { order.matchEvent = MatchEvent::Goal; }),
         "Not Implemented", "Not Implemented"},
    };
    Databases databases;
    CriteriaManager criteria(databases);
    // The made-up name contains the ID, so the expected text shows which footballer was looked up:
    // 12 gives "Name12".
    auto getLastName = [](int32_t inId) { return "Name" + std::to_string(inId); };
    for (const Case& test : cases) {
        EXPECT_EQ(OrderTexts::GetTitle(*test.order, databases), test.title);
        EXPECT_EQ(OrderTexts::GetDescription(*test.order, databases, getLastName), test.description);
    }
    // The flag is static and would outlast this test. A failed EXPECT doesn't return, so this line
    // is still reached.
    DebugUtility::isPlaying = false;
}

TEST(OrderTextsTest, WhatATeamDoesAlreadyIsNoNews) {
    constexpr int balanced = 2, parkTheBus = 4;
    auto inputs = MatchFixture::MakeInputs();
    inputs->clubs[0].mentalityID = balanced;
    MatchHighlightSaveData match(inputs);
    // The order is in the match before the question is asked, so it must not be compared with
    // itself. Each call also sets the scene for the next: balanced is news again at the end
    // because parkTheBus came in between.
    auto isRepeated = [&](int inMentality) {
        auto order = Make<TacticsChangeOrder>([&](auto& order) { order.id = inMentality; });
        match.strategyOrderController.AddOrder(order, true);
        return OrderTexts::IsRepeated(*order, match);
    };
    EXPECT_TRUE(isRepeated(balanced)) << "it started with that";
    EXPECT_FALSE(isRepeated(parkTheBus));
    EXPECT_TRUE(isRepeated(parkTheBus));
    EXPECT_FALSE(isRepeated(balanced));
}
