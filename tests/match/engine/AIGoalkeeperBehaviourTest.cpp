#include "match/engine/SimDesignData.h"
#include "tests/match/MatchFixture.h"

namespace {

using State = AIGoalkeeperBehaviour::State;

class AIGoalkeeperBehaviourTest : public FrameTest {
protected:
    AIGoalkeeperBehaviourTest() {
        for (HighlightFrameData::Team& team : frame.footballers)
            for (FootballerController& controller : team)
                controller.position = {0.7, 0.2};
        keeper.position = {0.02, 0.5};
        SetStat(0.5);
    }
    void SetStat(Fix inStat) {
        keeper.statsPenalty = 0;
        keeper.bonus = inStat;
    }
    // Sends a ball from one place to the other; the speed is in metres per second.
    void Shoot(FixVec2 inFrom, FixVec2 inTo, Fix inSpeed, Fix inHeight = 0) {
        FixVec2 direction = (inTo - inFrom).Normalized();
        ball = {};
        ball.position = inFrom;
        ball.targetPosition = inTo;
        ball.height = inHeight;
        ball.velocity = {direction.x * inSpeed, 0, direction.y * inSpeed};
        ball.lastTouchFootballer = Away(9).GetHandle();
        ball.lastTouchFootballerPosition = inFrom;
        ball.possessionTeam = 1;
        frame.OnStart();
    }

    FootballerController& keeper = Home(0);
    AIGoalkeeperBehaviour& behaviour = keeper.aiController.goalkeeper;
    BallController& ball = frame.ballController;
};

TEST_F(AIGoalkeeperBehaviourTest, WhatHeCaresFor) {
    struct Case {
        const char* name;
        FixVec2 from, to;
        Fix speed;
        int weight;
        State state; // most of the time
    } cases[] = {
        {"shot", {0.15, 0.5}, {0, 0.48}, 25, 3, State::ReactionTime},
        {"shot from far away", {0.5, 0.5}, {0, 0.48}, 25, -1, State::None},
        {"goes wide", {0.15, 0.5}, {0, 0.7}, 25, -1, State::None},
        {"goes away", {0.1, 0.5}, {0.5, 0.5}, 25, -1, State::None},
        {"slow ball, he is there first", {0.1, 0.5}, {0, 0.5}, 5, 3, State::SweepBallAway},
        {"ball past him that he can reach", {0.1, 0.35}, {0.05, 0.4}, 10, 3, State::SweepBallAway},
    };
    for (const Case& test : cases) {
        Shoot(test.from, test.to, test.speed);
        behaviour = {};
        EXPECT_EQ(behaviour.EvaluateWeight(frame, keeper), test.weight) << test.name;
        if (test.weight < 0) continue;
        behaviour.OnEnter(frame, keeper);
        EXPECT_EQ(behaviour.state, test.state) << test.name;
    }
}

TEST_F(AIGoalkeeperBehaviourTest, ComesOutForWhoIsThrough) {
    Away(9).position = {0.12, 0.5};
    Shoot({0.12, 0.5}, {0.12, 0.5}, 0);
    ball.SetPossession(frame, Away(9));
    EXPECT_EQ(behaviour.EvaluateWeight(frame, keeper), 3);
    Home(3).position = {0.05, 0.3};
    EXPECT_EQ(behaviour.EvaluateWeight(frame, keeper), -1) << "a defender is behind the ball";
}

// What the goalkeeper does with a ball that has reached him.
TEST_F(AIGoalkeeperBehaviourTest, Saves) {
    struct Case {
        const char* name;
        Fix stat, speed, height;
        double held, parried, missed;
        FixVec2 from = {0.2, 0.5};
    } cases[] = {
        {"slow shot", 0.5, 8, 0, 0.5, 0.5, 0},  {"slow shot, good goalkeeper", 1, 8, 0, 1, 0, 0},
        {"hard shot", 0.5, 25, 0, 0, 0.8, 0.2}, {"high shot, bad goalkeeper", 0, 15, 1.5, 0, 0.27, 0.73},
        {"over the bar", 1, 20, 2.5, 0, 0, 1},  {"from far away", 0.5, 25, 0, 0.8, 0, 0.2, {0.6, 0.5}},
    };
    for (const Case& test : cases) {
        int held = 0, parried = 0, missed = 0;
        for (int i = 0; i < 1000; i++) {
            SetStat(test.stat);
            Shoot({0.03, 0.5}, {0, 0.5}, test.speed, test.height);
            ball.lastTouchFootballerPosition = test.from;
            keeper.position = ball.position;
            frame.OnStart();
            behaviour = {.state = State::Defend, .ballTargetPosition = ball.targetPosition};
            behaviour.OnUpdate(frame, keeper);
            held += ball.IsInPossession(keeper) && behaviour.state == State::Complete;
            parried += behaviour.state == State::PostDeflectionTime;
            missed += behaviour.state == State::MissedSave;
        }
        EXPECT_NEAR(held / 1000.0, test.held, 0.05) << test.name;
        EXPECT_NEAR(parried / 1000.0, test.parried, 0.05) << test.name;
        EXPECT_NEAR(missed / 1000.0, test.missed, 0.05) << test.name;
    }
}

TEST_F(AIGoalkeeperBehaviourTest, OnlyAShotOnTargetIsSaved) {
    SetStat(1);
    for (MatchEvent kick : {MatchEvent::Pass, MatchEvent::Shot, MatchEvent::ShotOnTarget}) {
        Shoot({0.03, 0.5}, {0, 0.5}, 8);
        ball.simData = frame.RecordEvent(kick, Away(9)).index;
        keeper.position = ball.position;
        frame.OnStart();
        behaviour = {.state = State::Defend, .ballTargetPosition = ball.targetPosition};
        behaviour.OnUpdate(frame, keeper);
        ASSERT_TRUE(ball.IsInPossession(keeper));
        EXPECT_EQ(keeper.playerData.goalKeeperSave, kick == MatchEvent::ShotOnTarget) << NameOf(kick);
    }
}

}
