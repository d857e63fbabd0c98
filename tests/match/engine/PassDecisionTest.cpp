/*
 * Tests how a footballer on the ball decides to pass, and where and how fast the ball then goes.
 * Arrange() builds a quiet scene in which nothing happens by itself; a test adds a receiver, an
 * opponent or a forced action, and Pass() starts the frame and makes the decision. The outcome is
 * read from the kick event, the receiver's flag and the ball's target. An optional pass needs
 * pressure from an opponent, while a forced action goes ahead without it.
 */
#include "match/engine/SimDesignData.h"
#include "tests/match/MatchFixture.h"

namespace {

// The passer has the middle of the pitch for himself: he sees no team-mate and no opponent is near.
class PassDecisionTest : public FrameTest {
protected:
    // Must run before a test's own changes, as it overwrites positions, stat and forced action.
    // The team-mates stand behind the passer, who looks towards x = 1, and the opponents wait in a
    // corner. The passer is one of the footballers moved by the first loop, so his place is set
    // after it.
    void Arrange() {
        for (FootballerController& controller : frame.footballers[0])
            controller.position = {0.2, 0.5};
        for (FootballerController& controller : frame.footballers[1])
            controller.position = {0.02, 0.02};
        passer.position = {0.5, 0.5};
        passer.facingForward = {1, 0};
        passer.aiController.possession = {};
        passer.aiController.possession.passDifficultyThreshold = 0.25;
        SetStat(passer, 0.5);
    }
    // The wanted stat goes in as the bonus, with the penalty cleared so that nothing is taken off
    // it.
    static void SetStat(FootballerController& ioController, Fix inStat) {
        ioController.statsPenalty = 0;
        ioController.bonus = inStat;
    }
    bool Pass(bool inIsHeader = false) {
        // Positions have to be final by now: the frame is started and the ball laid at the
        // passer's feet before he decides.
        frame.OnStart();
        frame.ballController.SetPosition(passer.position, true);
        return passer.aiController.possession.EvaluatePassDecision(frame, passer, inIsHeader);
    }
    MatchEvent GetKickEvent() { return frame.GetEvent(frame.ballController.simData).matchEvent; }
    int GetReceiver() {
        // Reading the flag also clears it, so the receiver of one case isn't found again in the
        // next.
        for (int i = 0; i < HighlightFrameData::teamSize; i++)
            if (std::exchange(Home(i).aiController.getBall.isTargetForPass, false)) return i;
        return -1;
    }

    FootballerController& passer = Home(6);
    // Refers into the passer's possession data, so it must be declared after passer. Arrange()
    // resets that data in place, which also clears the forced action.
    ActionType& forced = passer.aiController.possession.forcedActionType;
};

TEST_F(PassDecisionTest, WhatIsPlayedToWhom) {
    constexpr int nobody = -1;
    struct Case {
        const char* name;
        std::function<void()> arrange;
        MatchEvent event;
        int receiver;
        int draws; // random draws; two of them are for quality and side
        bool isHeader = false;
    } cases[] = {
        {"nobody attacks him",
         [&] {
             // A team-mate is well placed 0.1 ahead, but without pressure the passer keeps the
             // ball.
             Home(9).position = {0.6, 0.5};
         },
         MatchEvent::None, nobody, 0},
        {"into the space before a team-mate",
         [&] {
             Home(9).position = {0.6, 0.5};
             // An opponent 0.05 behind him is enough pressure to make him look for a pass.
             Away(5).position = {0.45, 0.5};
         },
         MatchEvent::ThroughtPass, 9, 2},
        {"nobody to play to",
         [&] {
             Away(5).position = {0.45, 0.5};
         },
         MatchEvent::None, nobody, 0},
        {"far away",
         [&] {
             // At 0.4 the same situation leads to a long ball instead; with the head, two cases
             // on, it leads to nothing.
             Home(9).position = {0.9, 0.5};
             Away(5).position = {0.45, 0.5};
         },
         MatchEvent::LongBall, 9, 2},
        {"too far for a header",
         [&] {
             Home(9).position = {0.9, 0.5};
             Away(5).position = {0.45, 0.5};
         },
         MatchEvent::None, nobody, 0, true},
        {"too far for a throw-in, which has to be taken",
         [&] {
             Home(9).position = {0.9, 0.5};
             // A forced short pass of any kind must not fail, so it falls back to a long ball, at
             // the price of one more random draw.
             forced = ActionType::AnyShortPass;
         },
         MatchEvent::LongBall, 9, 3},
        {"no short pass there",
         [&] {
             Home(9).position = {0.7, 0.5};
             // Unlike the case above, this action has no fallback: at 0.2 nobody is near enough
             // and the ball stays with him.
             forced = ActionType::ShortPass;
         },
         MatchEvent::None, nobody, 0},
        {"the last of two who are in reach",
         [&] {
             // Both stand on the same spot, so only the order of the slots decides, and 9 comes
             // after 3.
             Home(3).position = Home(9).position = {0.7, 0.5};
             forced = ActionType::LongPass;
         },
         MatchEvent::Pass, 9, 2},
        {"goal kick", [&] { forced = ActionType::GoalKick; }, MatchEvent::GoalKick, nobody, 4},
        {"clearance", [&] { forced = ActionType::BallClear; }, MatchEvent::BallCleared, nobody, 4},
        {"corner", [&] { forced = ActionType::CornerCross; }, MatchEvent::Corner, nobody, 3},
        {"short corner",
         [&] {
             Home(9).position = {0.6, 0.5};
             forced = ActionType::CornerAnyPass;
         },
         MatchEvent::Corner, 9, 2},
        {"a shot is no pass", [&] { forced = ActionType::Shot; }, MatchEvent::None, nobody, 0},
        {"cross, though a pass is on",
         [&] {
             // Out on the wing near the goal line a cross comes before the pass to the same
             // team-mate. The header further down can't cross and plays that pass.
             passer.position = {0.9, 0.9};
             Home(9).position = {0.9, 0.6};
             Away(5).position = {0.85, 0.9};
         },
         MatchEvent::Cross, nobody, 2},
        {"no cross with the head",
         [&] {
             passer.position = {0.9, 0.9};
             Home(9).position = {0.9, 0.6};
             Away(5).position = {0.85, 0.9};
         },
         MatchEvent::ThroughtPass, 9, 2, true},
        {"clearance out of his own box",
         [&] {
             // The others are moved far off the pitch, so there is nobody to pass to, and in his
             // own box he clears the ball rather than keep it.
             passer.position = {0.1, 0.5};
             Away(5).position = {0.13, 0.5};
             for (FootballerController& controller : frame.footballers[0])
                 if (&controller != &passer) controller.position = {20, 20};
         },
         MatchEvent::BallCleared, nobody, 4},
    };
    for (const Case& test : cases) {
        Arrange();
        test.arrange();
        // The draws are counted from here, so that a change in how much randomness a decision uses
        // is noticed even when its result stays the same.
        int64_t draws = match.random.SampleCount();
        bool hasPassed = Pass(test.isHeader);
        EXPECT_EQ(hasPassed, test.event != MatchEvent::None) << test.name;
        // Without a pass there is no kick of this case to look up.
        if (hasPassed) {
            EXPECT_EQ(GetKickEvent(), test.event) << test.name;
        }
        EXPECT_EQ(GetReceiver(), test.receiver) << test.name;
        EXPECT_EQ(match.random.SampleCount() - draws, test.draws) << test.name;
    }
}

TEST_F(PassDecisionTest, ABadPasserMissesByMore) {
    // A bad pass misses by 0.1 on both axes, a perfect one by 0.02, and a bad one to the
    // goalkeeper by only 0.04. A perfect pass is turned back where it would go out: from x = 0.99
    // it aims at 0.97, not 1.01. A bad one to y = 0.97 may end at 1.07.
    struct Case {
        const char* name;
        Fix stat;
        FixVec2 receiver;
        int slot;
        FixVec2 offset; // from the receiver; the side is random
        double speed;
        bool canGoOut;
    } cases[] = {
        {"bad", 0, {0.7, 0.5}, 9, {0.1, 0.1}, 17.6, false},
        {"bad to the goalkeeper", 0, {0.7, 0.5}, 0, {0.04, 0.04}, 18.7, false},
        {"perfect", 1, {0.7, 0.5}, 9, {0.02, 0.02}, 21, false},
        {"bad at the touchline", 0, {0.6, 0.97}, 9, {0.1, 0.1}, 19.6, true},
        {"perfect at the touchline", 1, {0.55, 0.99}, 9, {0.02, 0.02}, 25, false},
        {"perfect at the goal line", 1, {0.99, 0.5}, 9, {-0.02, 0.02}, 26, false},
    };
    for (const Case& test : cases) {
        bool hasGoneOut = false;
        // The side is drawn at random, so thirty tries are made: the ball has to go out at least
        // once where it can, and never where it can't.
        for (int i = 0; i < 30; i++) {
            Arrange();
            SetStat(passer, test.stat);
            Home(test.slot).position = test.receiver;
            // The action is forced because nobody presses him; which one depends on the distance
            // to the receiver.
            forced = FixVec2::PitchDistance(test.receiver, passer.position) < 0.5 ? ActionType::LongPass
                                                                                  : ActionType::LongBall;
            ASSERT_TRUE(Pass()) << test.name;
            FixVec2 offset = frame.ballController.targetPosition - test.receiver;
            EXPECT_EQ(offset.x, test.offset.x) << test.name;
            EXPECT_EQ(FixMath::Abs(offset.y), test.offset.y) << test.name;
            hasGoneOut |= frame.ballController.targetPosition.y > 1;
        }
        EXPECT_EQ(hasGoneOut, test.canGoOut) << test.name;
        // Measures the last of the thirty passes.
        EXPECT_NEAR(frame.ballController.GetSpeed().ToDouble(), test.speed, 0.3) << test.name;
    }
}

TEST_F(PassDecisionTest, AClearanceStillGoesToWhoWasChosen) {
    frame.ChangeTeamData(0).SetMentality(frame, 4); // the team clears every ball out of its own box
    Arrange();
    passer.position = {0.1, 0.5};
    Away(5).position = {0.07, 0.5};
    ASSERT_TRUE(Pass());
    EXPECT_EQ(GetKickEvent(), MatchEvent::BallCleared);
    int receiver = GetReceiver();
    ASSERT_GE(receiver, 0);
    // Though recorded as a clearance, the ball lands near the chosen receiver and not just
    // anywhere upfield.
    EXPECT_LT(FixVec2::Distance(frame.ballController.targetPosition, Home(receiver).position), Fix(0.2));
}

TEST_F(PassDecisionTest, AGoalkeeperPassesInTheEnd) {
    Arrange();
    for (FootballerController& controller : frame.footballers[0])
        controller.position = {20, 20};
    FootballerController& keeper = Home(0);
    keeper.position = {0.05, 0.5};
    keeper.aiController.possession = {};
    Home(9).position = {0.4, 0.5};
    // Marks the only team-mate in reach closely, which makes the pass a difficult one.
    Away(5).position = {0.41, 0.5};
    frame.OnStart();
    // The possession data is kept between the calls. He refuses five times and plays the same pass
    // at the sixth, so he can't hold the ball forever.
    for (int i = 0; i < 5; i++)
        EXPECT_FALSE(keeper.aiController.possession.EvaluatePassDecision(frame, keeper, false));
    EXPECT_TRUE(keeper.aiController.possession.EvaluatePassDecision(frame, keeper, false));
}

TEST_F(PassDecisionTest, WhoMustWinPassesPerfectly) {
    inputs->clubs[0].isMatchBuffed = true;
    // At 0:0 the buffed club still has to win, so its kick is perfect, while the other team's kick
    // in the same frame is bad. The forced goal kick needs neither a receiver nor pressure.
    for (auto [team, quality] : {std::pair(0, TouchQuality::Perfect), std::pair(1, TouchQuality::Bad)}) {
        FootballerController& footballer = frame.footballers[team][6];
        footballer.aiController.possession.forcedActionType = ActionType::GoalKick;
        EXPECT_TRUE(footballer.aiController.possession.EvaluatePassDecision(frame, footballer, false));
        EXPECT_EQ(frame.ballController.touchQuality, quality);
    }
}

}
