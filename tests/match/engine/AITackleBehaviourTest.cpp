/*
 * Lets a home footballer tackle an opponent on the ball and checks who ends up with it, how often
 * a foul is queued and what happens to the tackled one. Tackle rebuilds the scene each time and
 * takes the behaviour through SetActive, OnEnter and one OnUpdate, in which the ball is won or
 * knocked loose. Shares of fouls are counted over many tackles, while a card planned with PlanCard
 * brings about a foul without chance.
 */
#include "match/engine/SimDesignData.h"
#include "tests/match/MatchFixture.h"

namespace {

using Roughness = TackleRoughness;
using Quality = TackleQuality;

class AITackleBehaviourTest : public FrameTest {
protected:
    // The footballer comes from behind and reaches opponent and ball at once.
    void Tackle(Roughness inRoughness, Quality inQuality) {
        footballer.position = {0.5, 0.5};
        footballer.forward = {1, 0};
        opponent.position = {0.505, 0.5};
        opponent.aiController.tackled = {};
        ball.SetPosition(opponent.position, true);
        ball.SetPossession(frame, opponent);
        // Emptied so that the size afterwards counts this tackle's fouls alone.
        frame.queuedFouls.clear();
        frame.OnStart();
        behaviour.SetActive({1, 0}, inRoughness, inQuality, opponent.GetHandle());
        behaviour.OnEnter(frame, footballer);
        behaviour.OnUpdate(frame, footballer);
    }
    // Plans a card for team 0, slot 6, the one who tackles here, with time stamp 80.
    void PlanCard() {
        auto order = std::make_shared<AddCardOrder>();
        order->teamID = 0;
        order->targetFootballerPosition = 6;
        order->SetTimeStamp(80);
        match.strategyOrderController.AddOrder(order, true);
    }

    FootballerController& footballer = Home(6);
    FootballerController& opponent = Away(6);
    AITackleBehaviour& behaviour = footballer.aiController.tackle;
    BallController& ball = frame.ballController;
};

TEST_F(AITackleBehaviourTest, WinsTheBallOrFouls) {
    struct Case {
        Roughness roughness;
        Quality quality;
        double fouls;
        bool isSuccess;
    } cases[] = {
        {Roughness::Low, Quality::Perfect, 0, true},      {Roughness::Normal, Quality::Good, 0, true},
        {Roughness::Rough, Quality::Perfect, 0.15, true}, {Roughness::Rough, Quality::Good, 0.3, true},
        {Roughness::Low, Quality::Bad, 0.1, false},       {Roughness::Normal, Quality::Bad, 0.2, false},
        {Roughness::Rough, Quality::Bad, 0.45, true},
    };
    for (const Case& test : cases) {
        std::string name = fmt::format("{} {}", Number(test.roughness), Number(test.quality));
        size_t fouls = 0;
        for (int i = 0; i < 1000; i++) {
            Tackle(test.roughness, test.quality);
            fouls += frame.queuedFouls.size();
        }
        // Taken over all 1000 tackles; the checks below look at the last one only.
        EXPECT_NEAR(static_cast<double>(fouls) / 1000, test.fouls, 0.05) << name;
        EXPECT_TRUE(opponent.aiController.tackled.isTackled) << name;
        // Success is not the same as winning the ball: a rough, bad tackle counts as one though
        // the ball runs loose.
        EXPECT_EQ(frame.GetEvent(behaviour.simData).intentSuccess, test.isSuccess) << name;
        bool isWon = test.quality != Quality::Bad;
        EXPECT_EQ(ball.IsInPossession(footballer), isWon) << name;
        EXPECT_EQ(behaviour.isActive, !isWon) << name;
        EXPECT_EQ(ball.GetSpeed() > 1, !isWon) << name << ": the ball is loose";
    }
}

TEST_F(AITackleBehaviourTest, WhoIsCarriedAwayFromTheBallHasLostIt) {
    // 0.01 is near enough to keep the ball, 0.06 is not; the 0.03 in the check merely separates
    // the two.
    for (Fix away : {Fix(0.01), Fix(0.06)}) {
        opponent.position = {0.5, 0.5};
        ball.SetPosition({0.5, away + 0.5}, true);
        ball.SetPossession(frame, opponent);
        opponent.aiController.tackled.OnExit(frame, opponent);
        EXPECT_EQ(ball.IsInPossession(opponent), away < 0.03) << away.ToFloat();
    }
    const FixVec2 spot = ball.position;
    // The ball is still 0.06 from him, the distance that has just cost him the ball, but now the
    // free kick is his team's.
    frame.playState = FreeKickState(1, spot);
    ball.SetPossession(frame, opponent);
    opponent.aiController.movement.mode = AIMovementBehaviour::Mode::Dribble;
    opponent.aiController.tackled.SetTackled({0, 1}, Roughness::Low);
    for (int i = 0; i < 60; i++)
        opponent.aiController.OnUpdate(frame, opponent);
    EXPECT_TRUE(ball.IsInPossession(opponent) && ball.position == spot) << "his free kick waits for him";
}

TEST_F(AITackleBehaviourTest, NothingStopsAnUnstopableDribble) {
    opponent.aiController.movement.mode = AIMovementBehaviour::Mode::UnstopableDribble;
    // The mode survives Tackle, which resets only his tackled part. Otherwise about 15 of 100 such
    // tackles are fouls, so a hundred without any can hardly be luck.
    for (int i = 0; i < 100; i++) {
        Tackle(Roughness::Rough, Quality::Perfect);
        behaviour.OnUpdate(frame, footballer);
        EXPECT_TRUE(ball.IsInPossession(opponent));
        EXPECT_FALSE(opponent.aiController.tackled.isTackled);
        EXPECT_TRUE(frame.queuedFouls.empty());
    }
}

TEST_F(AITackleBehaviourTest, APlannedCardNeedsAFoul) {
    PlanCard();
    // A low, perfect tackle has no fouls of its own in the table above, so a foul here comes from
    // the planned card.
    Tackle(Roughness::Low, Quality::Perfect);
    EXPECT_TRUE(frame.queuedFouls.empty()) << "the other phone may not know of it yet";
    frame.timeStamp = 81;
    Tackle(Roughness::Low, Quality::Perfect);
    ASSERT_EQ(frame.queuedFouls.size(), 1u);
    EXPECT_EQ(frame.queuedFouls[0].offender, footballer.GetHandle());
    EXPECT_EQ(frame.queuedFouls[0].position, opponent.position);

    Home(1).playerData.redCard = Home(2).playerData.redCard = 1;
    Tackle(Roughness::Low, Quality::Perfect);
    EXPECT_TRUE(frame.queuedFouls.empty()) << "enough are sent off";
}

TEST_F(AITackleBehaviourTest, EndsWhenTheOpponentIsSubstituted) {
    // A bad tackle stays active after its update; a won one would have ended already and prove
    // nothing.
    Tackle(Roughness::Rough, Quality::Bad);
    frame.Substitute(1, 6, 115, {0.5, 1});
    behaviour.OnUpdate(frame, footballer);
    EXPECT_FALSE(behaviour.isActive);
}

}
