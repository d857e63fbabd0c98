/*
 * Checks how long AIMovementBehaviour lets a footballer run with the ball and which targetArea
 * SetMode picks for him. The constructor heaps everybody at x = 0.3, then puts the runner at 0.5
 * with the ball, so that a test decides who is ahead of him. Run takes the behaviour through
 * SetMode, OnEnter and OnUpdate and counts the updates until mode is None.
 */
#include "match/engine/SimDesignData.h"
#include "tests/match/MatchFixture.h"

namespace {

using Mode = AIMovementBehaviour::Mode;
using GeneralTarget = AIMovementBehaviour::GeneralTarget;

class AIMovementBehaviourTest : public FrameTest {
protected:
    AIMovementBehaviourTest() {
        for (HighlightFrameData::Team& team : frame.footballers)
            for (FootballerController& controller : team)
                controller.position = {0.3, 0.5};
        footballer.position = {0.5, 0.5};
        footballer.facingForward = {1, 0};
        ball.SetPosition(footballer.position, true);
        ball.SetPossession(frame, footballer);
        frame.OnStart();
    }

    // How many frames he runs with the ball.
    int Run() {
        behaviour.SetMode(Mode::Movement, frame, footballer);
        behaviour.OnEnter(frame, footballer);
        int frames = 0;
        // Nothing else bounds this loop, so a behaviour that never falls back to None would hang
        // the test.
        for (; behaviour.mode != Mode::None; frames++)
            behaviour.OnUpdate(frame, footballer);
        return frames;
    }

    // The references build on each other, so footballer has to be declared before behaviour.
    FootballerController& footballer = Home(9);
    AIMovementBehaviour& behaviour = footballer.aiController.movement;
    BallController& ball = frame.ballController;
};

TEST_F(AIMovementBehaviourTest, WhereHeRuns) {
    struct Case {
        const char* name;
        Fix y, mateX;
        GeneralTarget target;
    } cases[] = {
        {"ahead of everybody", 0.8, 0.3, GeneralTarget::ShootingPosition},
        {"on the wing", 0.8, 0.6, GeneralTarget::CrossingPosition},
        {"in the middle", 0.5, 0.6, GeneralTarget::None},
    };
    for (const Case& test : cases) {
        footballer.position.y = test.y;
        Home(3).position.x = test.mateX;
        behaviour.SetMode(Mode::Dribble, frame, footballer);
        EXPECT_EQ(behaviour.targetArea, test.target) << test.name;
    }
    // He still stands at 0.6 from the last case, so the card alone changes the answer.
    Home(3).playerData.redCard = 1;
    behaviour.SetMode(Mode::Dribble, frame, footballer);
    EXPECT_EQ(behaviour.targetArea, GeneralTarget::ShootingPosition) << "who was sent off is not ahead";
}

TEST_F(AIMovementBehaviourTest, GetsTiredOfLongRuns) {
    EXPECT_GT(Run(), 20) << "he has somewhere to go";
    for (int i = 0; i < 100; i++)
        Run();
    // extendCount has to outlive the single run, as Run does not touch it.
    EXPECT_EQ(behaviour.extendCount, 20);
    EXPECT_EQ(Run(), 16) << "half a second";
}

TEST_F(AIMovementBehaviourTest, EndsWithoutTheBall) {
    ball.SetPossession(frame, Away(3));
    EXPECT_EQ(Run(), 1);
}

TEST_F(AIMovementBehaviourTest, ShootsOnTheWay) {
    footballer.position = {0.9, 0.5};
    ball.SetPosition(footballer.position, true);
    EXPECT_LT(Run(), 8);
    EXPECT_FALSE(ball.IsInPossession());
}

}
