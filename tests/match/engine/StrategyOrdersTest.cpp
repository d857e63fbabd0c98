/*
 * Gives orders to a running match and checks what they change in the teams, the footballers and
 * the list of match events. Most tests go through Give, which stamps an order with the present
 * time, queues it and advances one frame, so its effects can be read straight afterwards. Orders
 * name footballers by database id, while the expectations read them by index: Home(9) begins as id
 * 10. The last two tests use orders on their own, one for the progress shown and one for
 * validation, and queue nothing.
 */
#include "match/engine/StrategyOrders.h"

#include "match/engine/SimDesignData.h"
#include "tests/LogLines.h"
#include "tests/match/MatchFixture.h"

namespace {

// With a second formation and playing style.
std::shared_ptr<MatchInputs> MakeInputs() {
    auto inputs = MatchFixture::MakeInputs();
    // The second talk has no effects, so giving it shows whether those of an earlier talk are
    // cleared.
    inputs->halfTimeTactics.push_back({.id = 1});
    // The second formation is a copy of the first. A test that needs a difference between them has
    // to make it itself.
    inputs->formations.push_back(inputs->formations[0]);
    inputs->formations[1].id = 1;
    inputs->playstyles.push_back({.id = 1, .strategies = std::vector<int32_t>(10, 2)});
    return inputs;
}

// Runs each test on a frame built from the extended inputs above, with formations, playing styles
// and talks of id 0 and 1 to choose from.
class StrategyOrdersTest : public FrameTest {
protected:
    StrategyOrdersTest() : FrameTest(MakeInputs()) {}

    // Gives an order, which is executed in the next frame.
    template <class Order, class Change> std::shared_ptr<Order> Give(Change inChange) {
        // The stamp is set before inChange runs and the order is queued only when it is complete.
        // The returned pointer is the queued object itself, so a test can compare it with the
        // teamOrder of an event or ask later whether it was executed.
        auto order = std::make_shared<Order>();
        order->SetTimeStamp(frame.timeStamp);
        inChange(*order);
        match.strategyOrderController.AddOrder(order, true);
        NextFrame();
        return order;
    }
    const SimulationData& LastEvent() { return match.highlightData.GetList().Last(); }
};

TEST_F(StrategyOrdersTest, TacticsChange) {
    // Team 1 is the away team. The orders below that name no team go to team 0.
    auto order = Give<TacticsChangeOrder>([](auto& order) { order.teamID = 1, order.id = 3; });
    EXPECT_EQ(frame.teamData[1]->GetMentalityID(), 3);
    EXPECT_EQ(LastEvent().matchEvent, MatchEvent::TacticalChange);
    EXPECT_EQ(LastEvent().team, 1);
    EXPECT_EQ(LastEvent().teamOrder, order);

    // The same id means different things depending on the flags: a mentality with none set, a
    // formation with isFormation.
    Give<TacticsChangeOrder>([](auto& order) { order.id = 1, order.isFormation = true; });
    EXPECT_EQ(frame.teamData[0]->GetFormation().id, 1);
    // With both flags set, the id is that of a playing style.
    Give<TacticsChangeOrder>([](auto& order) { order.id = 1, order.isFormation = order.isPlayStyle = true; });
    EXPECT_EQ(frame.teamData[0]->GetPlayStyle().id, 1);
    // Neither id 1 above was taken for a mentality, which is still 2.
    EXPECT_EQ(frame.teamData[0]->GetMentalityID(), 2);

    Give<StrategyChangeOrder>(
        [](auto& order) { order.teamStrategy = TeamStrategy::Tempo, order.strategyOption = 0; });
    EXPECT_EQ(frame.teamData[0]->GetStrategies()[Number(TeamStrategy::Tempo)], 0);
}

// Both orders have the same time if they were given while the match stood still.
TEST_F(StrategyOrdersTest, AFormationCountsBesideAnotherOrderOfItsFrame) {
    // From here on the two formations differ in slot 9 alone, so the penalty of the footballer
    // there tells whether the change has reached him.
    inputs->formations[1].positionData[9].slotPosition = FootballerPosition::DefenderCentre;
    for (int32_t rules : {1, 2}) {
        inputs->rules = rules;
        // Formation 0 comes first so that both sets of rules are tested on a change from 0 to 1,
        // also in the second round, which begins where the first one ended.
        for (int32_t formation : {0, 1}) {
            // This order is queued by hand because Give would advance the frame. It waits until
            // the Give below adds the formation with the same time stamp, and both are executed
            // together.
            auto mentality = std::make_shared<TacticsChangeOrder>();
            mentality->SetTimeStamp(frame.timeStamp);
            match.strategyOrderController.AddOrder(mentality, true);
            Give<TacticsChangeOrder>([&](auto& order) { order.id = formation, order.isFormation = true; });
        }
        EXPECT_EQ(Home(9).statsPenalty, rules == 1 ? 1 : 0) << "a stored match keeps its rules";
    }
}

TEST_F(StrategyOrdersTest, SwappedFootballersExchangeTheirSlots) {
    LogLines warnings;
    // Ids 3 and 10 belong to Home(2) and Home(9).
    auto swap = [](auto& order) { order.targetDatabaseID = 3, order.newDatabaseID = 10; };
    auto done = Give<SwapPlayersOrder>(swap);
    EXPECT_EQ(Home(2).playerData.formationPosition, 9);
    EXPECT_EQ(Home(9).playerData.formationPosition, 2);
    EXPECT_EQ(warnings.size(), 0u);

    // This substitution is made straight on the frame, without an order. Id 10 then stands for
    // nobody on the pitch, so the same swap is refused and the slots stay as the first one left
    // them.
    frame.Substitute(0, 9, 17, {0.5, 1});
    Give<SwapPlayersOrder>(swap);
    EXPECT_EQ(Home(2).playerData.formationPosition, 9) << "the other one went off";
    // Id 5 is Home(4). Swapping him with id 1 would put a footballer who was sent off into slot 0,
    // the goalkeeper's.
    Home(4).playerData.redCard = 1;
    Give<SwapPlayersOrder>([](auto& order) { order.targetDatabaseID = 1, order.newDatabaseID = 5; });
    EXPECT_EQ(Home(0).playerData.formationPosition, 0) << "or nobody could take a goal kick";
    // Sent by another device: an id that belongs to a footballer only if it is cut to 16 bits.
    Give<SwapPlayersOrder>([](auto& order) { order.targetDatabaseID = 65536 + 2, order.newDatabaseID = 1; });
    // 65536 + 2 cut to 16 bits is 2, which would pass for a footballer of the team. The whole
    // number has to be compared.
    EXPECT_EQ(Home(0).playerData.formationPosition, 0) << "or two would share a slot";
    // One warning for each refused swap: with the footballer who went off, of the goalkeeper, and
    // with the id that is too large.
    EXPECT_EQ(warnings.size(), 3u);
    // A refused order adds no event, so the last one still belongs to the first swap.
    EXPECT_EQ(LastEvent().teamOrder, done) << "no other one was made";
}

TEST_F(StrategyOrdersTest, AnotherTakesThePlaceOfWhoWasSentOff) {
    // Outside the goal a swap with a footballer who was sent off is allowed: id 10 moves into the
    // empty slot 4, and slot 9 is left empty instead.
    Home(4).playerData.redCard = 1;
    Give<SwapPlayersOrder>([](auto& order) { order.targetDatabaseID = 10, order.newDatabaseID = 5; });
    EXPECT_EQ(Home(9).playerData.formationPosition, 4);
    EXPECT_EQ(Home(4).playerData.formationPosition, 9);
}

TEST_F(StrategyOrdersTest, WhoIsStillToComeOnIsMovedWithTheOneWhomHeReplaces) {
    // Without isHalfTimeOrder the substitution is only waiting after this frame: id 10 is still on
    // the pitch and id 17 is not.
    auto change =
        Give<SubstitutionOrder>([](auto& order) { order.targetDatabaseID = 10, order.newDatabaseID = 17; });
    // Id 17 stands for the one he will replace, so it is Home(9) who moves to slot 2 now, and id
    // 10 who is captain until the change is made.
    auto swap = [](auto& order) { order.targetDatabaseID = 17, order.newDatabaseID = 3; };
    Give<SwapPlayersOrder>(swap);
    Give<SetTeamRoleOrder>([](auto& order) { order.footballerID = 17; });
    EXPECT_EQ(Home(9).playerData.formationPosition, 2);
    EXPECT_EQ(frame.teamData[0]->GetFootballerFromTeamRole(TeamRole::Captain, frame), 10);

    // Carries out the waiting substitution by hand. The newcomer takes over the index, the slot
    // and the captaincy.
    change->ExecuteSub(frame);
    EXPECT_EQ(Home(9).GetHandle().id, 17);
    EXPECT_EQ(frame.teamData[0]->GetFootballerFromTeamRole(TeamRole::Captain, frame), 17);
    EXPECT_TRUE(Home(9).playerData.isCaptain);
    // Id 10 now leads to id 17 at Home(9). He has slot 2 and Home(2) has slot 9, so this second
    // swap brings him back to slot 9.
    Give<SwapPlayersOrder>([](auto& order) { order.targetDatabaseID = 10, order.newDatabaseID = 3; });
    EXPECT_EQ(Home(9).playerData.formationPosition, 9) << "he has gone: who came on for him is meant";
}

TEST_F(StrategyOrdersTest, ATalkReplacesTheOneBefore) {
    inputs->halfTimeTactics[0].effects = {{.bonusKey = BonusKey::HFT_Defence, .value = 20}};
    // Given twice, the talk must still be worth 20. Adding it up would make 40.
    for (int i = 0; i < 2; i++)
        Give<HalfTimeTacticOrder>([](auto&) {});
    EXPECT_EQ(frame.teamData[0]->GetBonusManager().GetBonusValueFixedPoint(0, BonusKey::HFT_Defence), 20);

    inputs->halfTimeTactics[0].effects = {{.bonusKey = BonusKey::HFT_NoCards, .value = 1}};
    Give<HalfTimeTacticOrder>([](auto& order) { order.teamID = 1, order.isFirstHalfPick = true; });
    EXPECT_TRUE(frame.teamData[1]->HasTalkEffect(BonusKey::HFT_NoCards));
    // Talk 1 has no effects, so nothing may remain of the one before.
    Give<HalfTimeTacticOrder>([](auto& order) { order.teamID = 1, order.id = 1; });
    EXPECT_FALSE(frame.teamData[1]->HasTalkEffect(BonusKey::HFT_NoCards));
}

// Sent by a device that doesn't count its substitutions.
TEST_F(StrategyOrdersTest, TheFourthSubstitutionIsDropped) {
    LogLines warnings;
    // Ids 8 to 11 are to go off for 15 to 18. The third change, 10 for 17, is still made, while
    // the fourth, 11 for 18, is dropped with a warning.
    for (int i = 0; i < 4; i++)
        Give<SubstitutionOrder>([&](auto& order) {
            order.targetDatabaseID = 8 + i, order.newDatabaseID = 15 + i, order.isHalfTimeOrder = true;
        });
    EXPECT_EQ(Home(9).GetHandle().id, 17);
    EXPECT_EQ(Home(10).GetHandle().id, 11);
    EXPECT_EQ(warnings.size(), 1u);
    Give<SubstitutionOrder>([](auto& order) {
        order.teamID = 1, order.targetDatabaseID = 108, order.newDatabaseID = 115,
        order.isHalfTimeOrder = true;
    });
    EXPECT_EQ(Away(7).GetHandle().id, 115) << "each team has its own";
}

TEST_F(StrategyOrdersTest, SubstitutionInTheBreak) {
    frame.ChangeTeamData(0).SetTeamRole(frame, TeamRole::Captain, 10);
    // An unusual place, to show that the substitute starts exactly where the other one stood.
    Home(9).position = {0.4, 0.9};
    auto order = Give<SubstitutionOrder>([](auto& order) {
        order.targetDatabaseID = 10, order.newDatabaseID = 17, order.isHalfTimeOrder = true;
    });
    EXPECT_EQ(Home(9).GetHandle(), (FootballerHandle{0, 17}));
    EXPECT_EQ(Home(9).position, FixVec2(0.4, 0.9));
    EXPECT_EQ(frame.teamData[0]->GetFootballerFromTeamRole(TeamRole::Captain, frame), 17);
    // The event names the footballer who goes off, not the one who comes on.
    EXPECT_EQ(LastEvent().footballer.id, 10);
    EXPECT_EQ(LastEvent().teamOrder, order);

    Home(8).playerData.redCard = 1;
    order = Give<SubstitutionOrder>([](auto& order) {
        order.targetDatabaseID = 9, order.newDatabaseID = 16, order.isHalfTimeOrder = true;
    });
    EXPECT_EQ(Home(8).GetHandle().id, 9) << "nobody comes on for a footballer sent off";
    // The order counts as executed although nobody was changed, so it doesn't go on waiting.
    EXPECT_TRUE(order->IsExecutedInSim());
}

TEST_F(StrategyOrdersTest, Injuries) {
    Home(6).playerData.redCard = 1;
    // An injury strikes only by chance, so one order without effect would prove little. At a
    // chance of one half, twenty misses in a row happen about once in a million.
    for (int i = 0; i < 20; i++)
        Give<AddInjuryOrder>([](auto& order) {
            order.targetFootballerPosition = 6, order.injuryType = PlayerData::Injury::Minor;
        });
    EXPECT_EQ(Home(6).playerData.injury, PlayerData::Injury::None) << "he was sent off";

    struct Case {
        const char* name;
        int chanceLevel; // unknown levels mean a chance of one half
        bool isMarked;
        PlayerData::Injury injury;
    } cases[] = {
        {"strikes", 0, false, PlayerData::Injury::Major},
        {"he is about to go off", 0, true, PlayerData::Injury::None},
    };
    for (const Case& test : cases) {
        Home(4).playerData.injury = PlayerData::Injury::None;
        // Id 5 is Home(4). The substitution is left waiting, so he is still on the pitch when the
        // injury strikes.
        if (test.isMarked)
            Give<SubstitutionOrder>(
                [](auto& order) { order.targetDatabaseID = 5, order.newDatabaseID = 17; });
        int events = match.highlightData.GetList().Size(), orders = 0;
        // Repeats the order until an event shows that it struck. The limit of 30 orders ends the
        // test if that never happens.
        while (match.highlightData.GetList().Size() == events) {
            int64_t draws = match.random.SampleCount();
            ASSERT_LT(orders++, 30);
            Give<AddInjuryOrder>([](auto& order) {
                order.targetFootballerPosition = 4, order.injuryType = PlayerData::Injury::Major;
            });
            // Each order draws exactly one random number whether it strikes or not, so the numbers
            // that follow don't depend on the outcome.
            EXPECT_EQ(match.random.SampleCount(), draws + 1);
            if (match.highlightData.GetList().Size() == events) {
                EXPECT_EQ(Home(4).playerData.injury, PlayerData::Injury::None);
            }
        }
        EXPECT_EQ(LastEvent().matchEvent, MatchEvent::MajorInjury);
        EXPECT_EQ(LastEvent().footballer.id, 5);
        // The event is reported in both cases, but a footballer who is about to go off stays
        // uninjured.
        EXPECT_EQ(Home(4).playerData.injury, test.injury) << test.name;
    }
}

TEST_F(StrategyOrdersTest, ProgressOnTheScreen) {
    SubstitutionOrder order;
    order.SetTimeStamp(20);
    EXPECT_EQ(order.GetExecutionTime01(25), 0) << "still waiting";
    // The order was given at 20 and is executed at 22.5. After that, progress can be asked for
    // times before the execution too: it is already one half at 20.5, and it never exceeds 1.
    frame.timeStamp = 22.5;
    order.SetExecuted(frame);
    EXPECT_EQ(order.GetExecutionTime01(18.5), 0);
    EXPECT_EQ(order.GetExecutionTime01(20.5), 0.5);
    EXPECT_EQ(order.GetExecutionTime01(30), 1);

    // Going back to the very time of execution keeps the order executed. Going back any further,
    // here to 22.4, makes it wait again, with its progress at 0.
    order.OnRecalculate(22.5);
    EXPECT_TRUE(order.IsExecutedInSim());
    order.OnRecalculate(22.4f);
    EXPECT_FALSE(order.IsExecutedInSim());
    EXPECT_EQ(order.GetExecutionTime01(30), 0);
}

TEST_F(StrategyOrdersTest, WhatOtherDevicesMaySend) {
    // An order is checked against the inputs of the match alone, without a frame. Ids therefore
    // have to exist in the squads, formations and talks given there.
    auto isValid = [&]<class Order>(Order inOrder) { return inOrder.IsValid(*inputs); };
    // Changes a default order and returns it, so each case shows only what matters to it. An order
    // passed without a change, such as StrategyChangeOrder, is invalid by its defaults.
    auto make = []<class Order>(Order inOrder, auto inChange) {
        inChange(inOrder);
        return inOrder;
    };
    struct Case {
        const char* name;
        bool isValid, expected;
    } cases[] = {
        {"third team", isValid(make(HalfTimeTacticOrder(), [](auto& order) { order.teamID = 2; })), false},
        {"substitute", isValid(make(SubstitutionOrder(), [](auto& order) { order.newDatabaseID = 12; })),
         true},
        {"of the other club",
         isValid(make(SubstitutionOrder(), [](auto& order) { order.newDatabaseID = 112; })), false},
        {"mentality", isValid(make(TacticsChangeOrder(), [](auto& order) { order.id = 4; })), true},
        {"no mentality", isValid(make(TacticsChangeOrder(), [](auto& order) { order.id = 5; })), false},
        {"no formation",
         isValid(make(TacticsChangeOrder(), [](auto& order) { order.id = 4, order.isFormation = true; })),
         false},
        {"no strategy", isValid(StrategyChangeOrder()), false},
        {"no role", isValid(make(SetTeamRoleOrder(), [](auto& order) { order.role = TeamRole(6); })), false},
        {"no slot to injure", isValid(AddInjuryOrder()), false},
        {"no slot to book",
         isValid(make(AddCardOrder(), [](auto& order) { order.targetFootballerPosition = 11; })), false},
        {"no event",
         isValid(make(AddMatchEventOrder(), [](auto& order) { order.matchEvent = MatchEvent(64); })), false},
        {"a goal",
         isValid(make(AddMatchEventOrder(), [](auto& order) { order.matchEvent = MatchEvent::Goal; })),
         false},
        {"back from a pause",
         isValid(make(AddMatchEventOrder(),
                      [](auto& order) { order.matchEvent = MatchEvent::TacticalPauseEnd; })),
         true},
    };
    // The limits tested are the first values outside: mentality 5 after 0 to 4, slot 11 after 0 to
    // 10. Id 4 is a mentality but no formation, and a goal is a known event that still may not be
    // sent.
    for (const Case& test : cases)
        EXPECT_EQ(test.isValid, test.expected) << test.name;
}

}
