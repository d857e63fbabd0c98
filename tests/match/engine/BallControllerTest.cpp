/*
 * Drives the ball's flight, its bounces off goal and net, kicks, offside and the fate of passes.
 * Flight tests put the ball just before an obstacle and let OnUpdate carry it there; velocity has
 * x along the pitch, y upwards and z across, while positions are shares of the pitch. Kick tests
 * record an event first, as a kick carries just its index, and the kind of event changes what
 * KickToTarget does. Offside is marked at the kick and punished when the marked one gets the ball.
 */
#include "match/engine/SimDesignData.h"
#include "tests/match/MatchFixture.h"

namespace {

class BallControllerTest : public FrameTest {
protected:
    BallControllerTest() { ball.OnUpdate(frame); } // the first update ignores posts and lines

    // Unlike SetPosition it leaves the ball in flight, so that the next OnUpdate minds what lies
    // between the old and the new place.
    void Put(FixVec2 inPosition, Fix inHeight, FixVec3 inVelocity) {
        ball.position = ball.targetPosition = inPosition;
        ball.height = inHeight;
        ball.velocity = inVelocity;
    }

    BallController& ball = frame.ballController;
};

TEST_F(BallControllerTest, LiesStill) {
    for (int i = 0; i < 100; i++)
        ball.OnUpdate(frame);
    EXPECT_EQ(ball.position, Pitch::centerPoint);
    EXPECT_EQ(ball.height, 0);
    EXPECT_EQ(ball.velocity.y, 0);
}

TEST_F(BallControllerTest, BouncesOffTheNetRoof) {
    Put({-0.005, 0.5}, 2.5, {0, -6, 0});
    ball.OnUpdate(frame);
    EXPECT_GT(ball.height, Pitch::goalHeight);
    EXPECT_GT(ball.velocity.y, Fix(3.5));
    EXPECT_LT(ball.velocity.y, 4);
}

TEST_F(BallControllerTest, StopsAtTheEndOfTheWorld) {
    Put({1.099, 0.2}, 1, {30, 0, 0});
    ball.OnUpdate(frame);
    EXPECT_EQ(ball.position, FixVec2(1.099, 0.2));
    EXPECT_EQ(ball.velocity, FixVec3());
}

TEST_F(BallControllerTest, EntersTheGoalUnderTheBar) {
    Put({0.999, 0.5}, 1, {20, 0, 0});
    ball.OnUpdate(frame);
    EXPECT_TRUE(ball.isInGoal);
    for (int i = 0; i < 3; i++)
        ball.OnUpdate(frame);
    EXPECT_LT(ball.velocity.x, Fix(0.3)) << "the net holds it";

    // The flag would otherwise still be set from the first shot.
    ball.isInGoal = false;
    Put({0.999, 0.5}, 4, {20, 0, 0});
    ball.OnUpdate(frame);
    EXPECT_FALSE(ball.isInGoal);
    EXPECT_GT(ball.GetSpeed(), 19);
}

TEST_F(BallControllerTest, StaysInTheNet) {
    // The way of one frame at speed 20, with 105 turning it into a share of the pitch's length.
    // Starting that far before the back edge, the ball comes down on it exactly.
    FixVec2 frameOnEdge = FixVec2(20 * SimDesignData::perFrameDeltaTime, 0) / 105;
    struct Case {
        const char* name;
        FixVec2 position;
        FixVec3 velocity;
    } cases[] = {
        {"down on its edge exactly", FixVec2(Pitch::otherGoal.max.x, 0.5) - frameOnEdge, {20, 0, 0}},
        {"in close by the post", {0.99908, 0.44405}, {11.34, 0, 21.16}},
    };
    for (const Case& test : cases) {
        Put(test.position, 1, test.velocity);
        for (int i = 0; i < 10; i++)
            ball.OnUpdate(frame);
        EXPECT_TRUE(Pitch::otherGoal.Contains(ball.position)) << test.name;
    }
}

TEST_F(BallControllerTest, CrossesNothingWhenPlaced) {
    Put({0.9, 0.5}, 0, {});
    // It gets from 0.9 to 1.005, across the goal line, and yet this is no goal.
    ball.SetPosition({1.005, 0.5}, true);
    ball.OnUpdate(frame);
    EXPECT_FALSE(ball.isInGoal);
}

TEST_F(BallControllerTest, HitsThePost) {
    ball.lastTouchFootballer = Home(9).GetHandle();
    Put({0.995, Pitch::goal.min.y}, 0.5, {13, 0, 0});
    ball.OnUpdate(frame);
    EXPECT_TRUE(frame.HasMatchEvent(MatchEvent::Woodwork));
    // 13 less a tenth is 11.7.
    EXPECT_LT(ball.velocity.x, 12) << "a tenth is lost";
}

TEST_F(BallControllerTest, HitsTheBarOnce) {
    ball.lastTouchFootballer = Home(9).GetHandle();
    int hits = 0;
    Put({0.9993, 0.48}, 2.39, {28, 0.5, 0}); // so close that it is still near the bar afterwards
    for (int i = 0; i < 10; i++) {
        int before = frame.GetEventCount();
        ball.OnUpdate(frame);
        // Events of any kind are counted, so a second touch of the bar would show.
        hits += frame.GetEventCount() - before;
    }
    EXPECT_EQ(hits, 1);
    EXPECT_TRUE(frame.HasMatchEvent(MatchEvent::HitCrossbar));
    EXPECT_LT(ball.position.x, Fix(0.97)) << "it comes back into play";
}

TEST_F(BallControllerTest, KickAngles) {
    struct Case {
        const char* name;
        Kick kick;
        MatchEvent event;
        double speed, degrees;
    } cases[] = {
        {"along the ground", {.force = 20, .target = {0.7, 0.5}}, MatchEvent::Pass, 20, 0},
        {"lifted", {.force = 20, .heightForce = 10, .target = {0.7, 0.5}}, MatchEvent::Pass, 20, 25},
        {"lifted as far as it goes",
         {.force = 10, .heightForce = 99, .target = {0.7, 0.5}},
         MatchEvent::Pass,
         10,
         50},
        {"long ball", {.force = 30, .target = {0.7, 0.5}, .isLongBall = true}, MatchEvent::LongBall, 30, 6.7},
        {"goal kick",
         {.force = 30, .target = {0.7, 0.5}, .isLongBall = true},
         MatchEvent::GoalKick,
         30,
         83.3},
        {"too weak for the way",
         {.force = 5, .target = {0.9, 0.5}, .isLongBall = true},
         MatchEvent::LongBall,
         20.3,
         45},
    };
    // Not const, as the event's index is written into the kick. Lifting fits 50 degrees times
    // heightForce / force, with the ratio at most 1: 10 / 20 gives 25, 99 / 10 gives 50. Two
    // angles take a long ball to the same spot: LongBall gets the flat one, 6.7, and GoalKick the
    // steep one, 83.3. From 0.5 to 0.9 are 42 metres, for which 45 degrees need a speed of about
    // 20.3, so a force of 5 is raised to that.
    for (Case& test : cases) {
        Put(Pitch::centerPoint, 0, {});
        test.kick.event = frame.RecordEvent(test.event, Home(9)).index;
        ball.KickToTarget(frame, test.kick, Home(9));
        double x = ball.velocity.x.ToDouble(), y = ball.velocity.y.ToDouble();
        EXPECT_NEAR(std::hypot(x, y), test.speed, 0.1) << test.name;
        EXPECT_NEAR(std::atan2(y, x) * 57.29578, test.degrees, 0.4) << test.name;
    }
}

TEST_F(BallControllerTest, Offside) {
    struct Case {
        const char* name;
        Fix x;
        MatchEvent event;
        bool isOffside;
        Fix kickerY = 0.5;
    } cases[] = {
        {"beyond the line", 0.81, MatchEvent::Pass, true},
        {"level with it", 0.8, MatchEvent::Pass, false},
        {"from a throw-in", 0.81, MatchEvent::Pass, false, -0.01},
        {"from a corner", 0.81, MatchEvent::Corner, false},
    };
    for (FootballerController& controller : frame.footballers[1])
        controller.position = {0.8, 0.5};
    NextFrame();
    for (const Case& test : cases) {
        Home(9).position.x = test.x;
        Home(8).position.y = test.kickerY;
        ball.KickToTarget(frame, {.force = 20, .event = frame.RecordEvent(test.event).index}, Home(8));
        EXPECT_EQ(Home(9).isOffside, test.isOffside) << test.name;
    }
    // This kick marks him at 0.81. The next one, without an event, does not clear the mark, and
    // the foul is placed where he gets the ball, at 0.9.
    ball.KickToTarget(frame, {.force = 20, .event = frame.RecordEvent(MatchEvent::Pass).index}, Home(8));
    Home(9).position.x = 0.9;
    ball.KickToTarget(frame, {.force = 20}, Home(8));
    ball.SetPossession(frame, Home(9));
    ASSERT_EQ(frame.queuedFouls.size(), 1u);
    EXPECT_EQ(frame.queuedFouls[0].position, Home(9).position);
}

TEST_F(BallControllerTest, PassesArriveOrNot) {
    int pass = frame.RecordEvent(MatchEvent::Pass, Home(8)).index;
    ball.KickToTarget(frame, {.force = 20, .event = pass}, Home(8));
    ball.SetPossession(frame, Home(6));
    EXPECT_TRUE(frame.GetEvent(pass).intentSuccess);
    EXPECT_EQ(ball.assistFootballer, Home(8).GetHandle());
    EXPECT_EQ(ball.assistSimData, pass);

    // The same event again: the interception has to turn its success back.
    ball.KickToTarget(frame, {.force = 20, .event = pass}, Home(8));
    ball.SetPossession(frame, Away(6));
    EXPECT_FALSE(frame.GetEvent(pass).intentSuccess);
}

}
