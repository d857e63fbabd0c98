#include "match/engine/SimDesignData.h"
#include "tests/match/MatchFixture.h"

namespace {

class AIGetBallBehaviourTest : public FrameTest {
protected:
    AIGetBallBehaviourTest() {
        for (HighlightFrameData::Team& team : frame.footballers)
            for (FootballerController& controller : team)
                controller.position = {0.2, 0.2};
        footballer.position = {0.5, 0.5};
    }

    FootballerController& footballer = Home(6);
    AIGetBallBehaviour& behaviour = footballer.aiController.getBall;
    BallController& ball = frame.ballController;
};

TEST_F(AIGetBallBehaviourTest, ControlsTheBallOrNot) {
    struct Case {
        const char* name;
        int lastTeam;
        Fix speed; // as a share of the highest speed
        double controlled, deflected;
        bool isMarked = false, isForHim = false;
        Fix height = 0;
    } cases[] = {
        {"slow pass", 0, 0.2, 1, 0},
        {"hard pass", 0, 0.4, 0, 0},
        {"hard pass, an opponent near", 0, 0.4, 0, 1, true},
        {"hard pass to him", 0, 0.4, 1, 0, true, true},
        {"opponent's slow ball", 1, 0.1, 0.93, 0.07},
        {"opponent's ball", 1, 0.25, 0.3, 0.7},
        {"opponent's fast ball", 1, 0.4, 0.6, 0.04},
        {"opponent's shot", 1, 0.6, 0, 0},
        {"over his head", 1, 0.1, 0, 0, false, false, 1.6},
    };
    for (const Case& test : cases) {
        Away(6).position = test.isMarked ? FixVec2(0.55, 0.5) : FixVec2(0.8, 0.5);
        int controlled = 0, deflected = 0;
        for (int i = 0; i < 1000; i++) {
            ball = {};
            ball.position = footballer.position;
            ball.height = test.height;
            ball.velocity = {test.speed * BallController::maximumBallSpeedMetersPerSecond, 0, 0};
            ball.possessionTeam = static_cast<int8_t>(test.lastTeam);
            behaviour = {};
            behaviour.isTargetForPass = test.isForHim;
            frame.OnStart();
            behaviour.OnUpdate(frame, footballer);
            controlled += ball.IsInPossession(footballer);
            deflected += !ball.IsInPossession() && ball.lastTouchFootballer == footballer.GetHandle();
        }
        EXPECT_NEAR(controlled / 1000.0, test.controlled, 0.05) << test.name;
        EXPECT_NEAR(deflected / 1000.0, test.deflected, 0.05) << test.name;
    }
}

TEST_F(AIGetBallBehaviourTest, WhoGoesForTheBall) {
    struct Case {
        const char* name;
        std::function<void()> arrange;
        int weight;
    } cases[] = {
        {"the closest one", [] {}, 1},
        {"a team-mate is closer",
         [&] {
             Home(7).position = {0.59, 0.5};
         },
         -1},
        {"a team-mate is closer, but both are there",
         [&] {
             Home(7).position = {0.59, 0.5};
             footballer.position = {0.58, 0.5};
         },
         1},
        {"his team has it", [&] { ball.SetPossession(frame, Home(7)); }, -1},
        {"it was played to him", [&] { behaviour.isTargetForPass = true; }, 4},
        {"a high ball that comes down far away",
         [&] {
             ball.height = 5;
             ball.targetPosition = {0.2, 0.2};
         },
         -1},
        {"play has stopped", [&] { frame.playState = ThrowInState(0); }, -1},
    };
    for (const Case& test : cases) {
        footballer.position = {0.5, 0.5};
        Home(7).position = {0.2, 0.2};
        behaviour = {};
        ball = {};
        ball.position = {0.6, 0.5};
        frame.playState = LiveMatchState();
        test.arrange();
        frame.OnStart();
        EXPECT_EQ(behaviour.EvaluateWeight(frame, footballer), test.weight) << test.name;
    }
}

TEST_F(AIGetBallBehaviourTest, TacklesHalfOfTheTime) {
    Away(6).position = {0.51, 0.5};
    int tackles = 0;
    for (int i = 0; i < 1000; i++) {
        ball = {};
        ball.position = {0.51, 0.5};
        ball.SetPossession(frame, Away(6));
        behaviour = {};
        footballer.aiController.tackle = {};
        frame.OnStart();
        behaviour.OnUpdate(frame, footballer);
        EXPECT_GT(behaviour.reactionTime, 0);
        tackles += footballer.aiController.tackle.isActive;
    }
    EXPECT_NEAR(tackles, 500, 50);
    EXPECT_EQ(footballer.aiController.tackle.opponentPlayer, Away(6).GetHandle());
}

}
