/*
 * Puts a footballer on the ball with AIPossessionBehaviour in charge and checks when he decides,
 * what he chooses and what becomes of an action forced on him. Arrange gives him the ball and an
 * expired decisionTimer; tests then move others, call OnStart again for the new positions and run
 * OnUpdate. Decisions are read from their traces: random numbers drawn, who has the ball, who is
 * the target of a pass. The last two tests call static helpers without any update.
 */
#include "match/engine/SimDesignData.h"
#include "tests/match/MatchFixture.h"

namespace {

class AIPossessionBehaviourTest : public FrameTest {
protected:
    void Arrange(FixVec2 inPosition) {
        for (FootballerController& controller : frame.footballers[0])
            controller.position = {0.2, 0.5};
        for (FootballerController& controller : frame.footballers[1])
            controller.position = {0.9, 0.05};
        footballer.position = inPosition;
        footballer.facingForward = {1, 0};
        // Arrange runs many times within a test, so what the last decision left in his controller
        // has to go.
        footballer.aiController = {};
        ball.SetPosition(inPosition, true);
        ball.SetPossession(frame, footballer);
        frame.OnStart();
        behaviour.OnEnter(frame, footballer);
        // Has to follow OnEnter, so that whatever that sets is overwritten.
        behaviour.decisionTimer = 0;
    }

    FootballerController& footballer = Home(9);
    AIPossessionBehaviour& behaviour = footballer.aiController.possession;
    BallController& ball = frame.ballController;
};

TEST_F(AIPossessionBehaviourTest, WhenHeDecides) {
    struct Case {
        const char* name;
        Fix timer, height;
        FixVec2 opponent;
        bool hasDecided;
        bool wasOpponentNear = false;
    } cases[] = {
        {"his time has come", 0, 0, {0.9, 0.1}, true},
        {"not yet", 0.1, 0, {0.9, 0.1}, false},
        {"the ball still bounces", 0, 0.6, {0.9, 0.1}, false},
        {"hurried by an opponent, from the next frame on", 0.5, 0, {0.52, 0.5}, false},
        {"time runs faster with one near", 0.05, 0, {0.52, 0.5}, true, true},
    };
    for (const Case& test : cases) {
        Arrange({0.5, 0.5});
        Away(6).position = test.opponent;
        frame.OnStart();
        // These come after Arrange, which resets the controller and the timer.
        behaviour.decisionTimer = test.timer;
        behaviour.nearbyOpponents = test.wasOpponentNear;
        ball.height = test.height;
        // A decision draws random numbers and waiting draws none, so a grown SampleCount gives him
        // away.
        int64_t draws = match.random.SampleCount();
        behaviour.OnUpdate(frame, footballer);
        EXPECT_EQ(match.random.SampleCount() > draws, test.hasDecided) << test.name;
    }
}

TEST_F(AIPossessionBehaviourTest, KeepsTheBallWhenHeIsThrough) {
    struct Case {
        const char* name;
        Fix defenderX;
        double kept, passed; // shares of the decisions; the rest are shots
    } cases[] = {{"through", 0.7, 0.95, 0}, {"a defender is behind the ball", 0.85, 0.25, 0.25}};
    for (const Case& test : cases) {
        int kept = 0, passed = 0;
        for (int i = 0; i < 1000; i++) {
            Arrange({0.8, 0.5});
            // Arrange left them at 0.9, ahead of him. At 0.7 they are behind him, and just Away(0)
            // and, in the second case, Away(3) are nearer to the goal.
            for (FootballerController& controller : frame.footballers[1])
                controller.position = {0.7, 0.1};
            Away(0).position = {0.99, 0.5};
            Away(3).position = {test.defenderX, 0.46};
            Home(8).position = {0.85, 0.6};
            // Arrange clears only the footballer's own controller; without this, isTargetForPass
            // could stay set and be counted again.
            Home(8).aiController = {};
            frame.OnStart();
            behaviour.OnUpdate(frame, footballer);
            kept += ball.IsInPossession(footballer);
            passed += Home(8).aiController.getBall.isTargetForPass;
        }
        // For a share of 0.25 over 1000 rounds the standard deviation is about 0.014, so 0.05
        // leaves room for chance.
        EXPECT_NEAR(kept / 1000.0, test.kept, 0.05) << test.name;
        EXPECT_NEAR(passed / 1000.0, test.passed, 0.05) << test.name;
    }
}

TEST_F(AIPossessionBehaviourTest, TriesAgainWhatASetPieceDemands) {
    Arrange({0.5, 0.5});
    behaviour.forcedActionType = ActionType::LongPass;
    footballer.steeringController.target.SetActive(true);
    behaviour.OnUpdate(frame, footballer);
    EXPECT_EQ(behaviour.forcedActionType, ActionType::LongPass) << "nobody is there";
    EXPECT_TRUE(footballer.steeringController.target.isActive) << "he waits at the ball";
    // Until now all his mates stood at 0.2, behind him.
    Home(8).position = {0.7, 0.5};
    frame.OnStart();
    behaviour.OnUpdate(frame, footballer);
    EXPECT_EQ(behaviour.forcedActionType, ActionType::None);
    EXPECT_TRUE(Home(8).aiController.getBall.isTargetForPass);
    EXPECT_FALSE(footballer.steeringController.target.isActive);

    behaviour.forcedActionType = ActionType::LongPass;
    ball.SetPossession(frame, Away(3));
    behaviour.OnUpdate(frame, footballer);
    EXPECT_TRUE(ball.IsInPossession(Away(3)));
    EXPECT_EQ(behaviour.forcedActionType, ActionType::None) << "somebody was faster";
}

TEST_F(AIPossessionBehaviourTest, CounterAttacksPastEverybodyButTheKeeper) {
    Arrange({0.7, 0.5});
    for (FootballerController& controller : frame.footballers[1])
        controller.position = {0.3, 0.5}; // 0.7 from their goal line
    EXPECT_TRUE(AIPossessionBehaviour::ShouldCounterAttack(frame, footballer));
    Away(3).position.x = 0.2;
    EXPECT_FALSE(AIPossessionBehaviour::ShouldCounterAttack(frame, footballer));
    Away(3).playerData.redCard = 1;
    EXPECT_TRUE(AIPossessionBehaviour::ShouldCounterAttack(frame, footballer)) << "sent off";
}

TEST_F(AIPossessionBehaviourTest, HeadersDependOnTheBallsSpeed) {
    struct Case {
        Fix ballSpeed, force, heightForce;
        double total;
    } cases[] = {{0, 4, 5, 9}, {0, 20, 10, 10}, {20, 20, 5, 25}, {20, 30, 10, 30}};
    // Taken by value, as AdjustSpeed writes the new forces back. The totals fit a limit of 10 plus
    // the ball's speed: 20 + 10 on a resting ball shrinks to 10, about 6.67 and 3.33, while 4 + 5
    // stays.
    for (Case test : cases) {
        ball.velocity = {test.ballSpeed, 0, 0};
        Fix ratio = test.force / test.heightForce;
        AIPossessionBehaviour::AdjustSpeed(test.force, test.heightForce, frame);
        EXPECT_NEAR((test.force + test.heightForce).ToDouble(), test.total, 0.01);
        EXPECT_NEAR((test.force / test.heightForce).ToDouble(), ratio.ToDouble(), 0.01);
    }
}

}
