/*
 * Checks whether a footballer shoots, where the ball goes and which events a shot leaves. Shoot
 * puts Home(9) and the ball on one spot, starts the frame anew and calls EvaluateShotDecision;
 * GetShare repeats such a try 1000 times to turn random outcomes into a share. What became of a
 * shot is read from the ball controller and the frame's events. Goals, bonus, mentality and
 * strategy stay as they are between the shots of a test until it sets them again.
 */
#include "match/engine/SimDesignData.h"
#include "tests/match/MatchFixture.h"

namespace {

class ShotDecisionTest : public FrameTest {
protected:
    ShotDecisionTest() {
        shooter.statsPenalty = 0; // so that his stat is just the bonus
        shooter.bonus = 0.5;
        // The whole away team, goalkeeper included, is far from the goal it defends, so nobody is
        // in the way unless a test puts him there.
        for (FootballerController& controller : frame.footballers[1])
            controller.position = {0.3, 0.1};
    }

    bool Shoot(FixVec2 inPosition, ActionType inForced = ActionType::None, Fix inHeight = 0) {
        shooter.position = inPosition;
        shooter.aiController.possession.forcedActionType = inForced;
        frame.ballController.SetPosition(inPosition, true);
        frame.ballController.height = inHeight;
        // Comes after shooter and ball are placed, so that the decision is made with these
        // positions. A ball above the ground makes the try a header.
        frame.OnStart();
        return shooter.aiController.possession.EvaluateShotDecision(frame, shooter, inHeight > 0);
    }
    double GetShare(const std::function<bool()>& inIsTrue) {
        int count = 0;
        // For a true share of 0.5 the standard deviation over 1000 tries is about 0.016, so a
        // tolerance of 0.05 is about three of them.
        for (int i = 0; i < 1000; i++)
            count += inIsTrue();
        return count / 1000.0;
    }
    MatchEvent GetKickEvent() { return frame.GetEvent(frame.ballController.simData).matchEvent; }

    FootballerController& shooter = Home(9);
};

TEST_F(ShotDecisionTest, TheNearerTheLikelier) {
    struct Case {
        const char* name;
        FixVec2 position;
        double share;
    } cases[] = {
        {"too far", {0.75, 0.5}, 0},
        {"long shot", {0.8, 0.5}, 0.5},
        {"in the box", {0.85, 0.5}, 1},
        {"in the corner", {0.9, 0.05}, 0},
    };
    for (const Case& test : cases)
        EXPECT_NEAR(GetShare([&] { return Shoot(test.position); }), test.share, 0.05) << test.name;

    // A share of 0 could also come from draws that fail. From the halfway line the decision has to
    // end before any number is drawn.
    int64_t draws = match.random.SampleCount();
    Shoot({0.5, 0.5});
    EXPECT_EQ(match.random.SampleCount(), draws) << "not even thought of";
}

TEST_F(ShotDecisionTest, OnTargetMeansBetweenThePosts) {
    Home(8).playerData.goalsScored = 1; // after a goal, shots are no longer made better
    const BallController& ball = frame.ballController;
    int onTarget = 0;
    for (int i = 0; i < 1000; i++) {
        // The bonus runs through 0, 0.1 and so on up to 1, with a mean of 0.5. The next test
        // expects a share of 0.75 for bonus 1 at mentality 2, so 1000 shots give about 1000 * 0.75
        // * 0.5 = 375 on target.
        shooter.bonus = Fix(i % 11) / 10;
        ASSERT_TRUE(Shoot({0.9, 0.6}));
        bool isOnTarget = GetKickEvent() == MatchEvent::ShotOnTarget;
        EXPECT_EQ(Pitch::otherGoal.Contains(ball.targetPosition), isOnTarget);
        EXPECT_GT(ball.GetSpeed(), 14);
        onTarget += isOnTarget;
    }
    EXPECT_NEAR(onTarget, 375, 50);
}

TEST_F(ShotDecisionTest, APackedDefenceIsInTheWay) {
    Home(8).playerData.goalsScored = 1;
    shooter.bonus = 1;
    // One step of mentality above 2 takes a fifth of the 0.75 away: 0.6 is left at 3 and 0.45 at
    // 4.
    for (auto [mentality, share] : {std::pair(2, 0.75), {3, 0.6}, {4, 0.45}}) {
        frame.ChangeTeamData(1).SetMentality(frame, mentality);
        auto isOnTarget = [&] { return Shoot({0.9, 0.6}) && GetKickEvent() == MatchEvent::ShotOnTarget; };
        EXPECT_NEAR(GetShare(isOnTarget), share, 0.05) << mentality;
    }
}

TEST_F(ShotDecisionTest, ADeepDefenceIsInTheWayToo) {
    // Option 0 brings bonus1 with its factor of 0.8, which makes 0.6 of the 0.75. Option 1 has no
    // bonus here and leaves the share as it is.
    inputs->strategies.push_back({.strategyType = TeamStrategy::DefensiveLine,
                                  .bonus1 = {{.bonusKey = BonusKey::OpponentShotCountModifier,
                                              .value = 0.8f,
                                              .bonusOperator = BonusEntry::Operator::Multiplication}}});
    Home(8).playerData.goalsScored = 1;
    shooter.bonus = 1;
    auto isOnTarget = [&] { return Shoot({0.9, 0.6}) && GetKickEvent() == MatchEvent::ShotOnTarget; };
    for (auto [option, share] : {std::pair(0, 0.6), {1, 0.75}}) {
        frame.ChangeTeamData(1).SetStrategy(frame, TeamStrategy::DefensiveLine, option);
        EXPECT_NEAR(GetShare(isOnTarget), share, 0.05) << option;
    }
}

TEST_F(ShotDecisionTest, AimsAwayFromTheKeeper) {
    shooter.bonus = 1;
    for (Fix y : {Fix(0.48), Fix(0.52)}) {
        Away(0).position = {0.99, y};
        ASSERT_TRUE(Shoot({0.9, 0.4}, ActionType::ShotOnTarget));
        // A keeper below the middle has to draw the shot above it, and the other way round. The
        // shooter stands at y = 0.4 both times, so his own place can't explain the change.
        EXPECT_EQ(frame.ballController.targetPosition.y > 0.5, y < 0.5);
    }
}

TEST_F(ShotDecisionTest, SomeShotsAreDecided) {
    struct Case {
        const char* name;
        int homeGoals, awayGoals;
        bool isBuffed;
        double perfect; // share of the shots on target
    } cases[] = {
        {"level", 1, 1, false, 0.5},
        {"behind by one", 0, 1, false, 0.5},
        {"behind by two", 0, 2, false, 0},
        {"has to win", 1, 1, true, 1},
    };
    for (const Case& test : cases) {
        Home(8).playerData.goalsScored = static_cast<uint8_t>(test.homeGoals);
        Away(8).playerData.goalsScored = static_cast<uint8_t>(test.awayGoals);
        inputs->clubs[0].isMatchBuffed = test.isBuffed;
        auto isPerfect = [&] {
            // The shot is forced on target, so the share is one of shots on target and not of
            // tries.
            Shoot({0.9, 0.5}, ActionType::ShotOnTarget);
            return frame.ballController.touchQuality == TouchQuality::Perfect;
        };
        EXPECT_NEAR(GetShare(isPerfect), test.perfect, 0.05) << test.name;
    }
}

TEST_F(ShotDecisionTest, EventsInTheirOrder) {
    auto getEvents = [&](FixVec2 inPosition, ActionType inForced, Fix inHeight) {
        // The frame may still hold events from before, so only those from this count on belong to
        // the shot.
        int first = frame.GetEventCount();
        EXPECT_TRUE(Shoot(inPosition, inForced, inHeight));
        std::vector<MatchEvent> events;
        for (int i = first; i < frame.GetEventCount(); i++)
            events.push_back(frame.GetEvent(frame.GetFirstEvent() + i).matchEvent);
        return events;
    };
    using enum MatchEvent;
    EXPECT_EQ(getEvents({0.9, 0.5}, ActionType::None, 2),
              (std::vector{MatchEvent::ShotOnTarget, BallKick, Header}));
    // In open play 0.75 is already too far, so at 0.7 it is the forced free kick that makes him
    // shoot. Chance decides whether it is on target, so both events will do as the second one.
    auto freeKick = getEvents({0.7, 0.5}, ActionType::FreeKick, 0);
    EXPECT_EQ(freeKick[0], FreeKick);
    EXPECT_TRUE(freeKick[1] == MatchEvent::ShotOnTarget || freeKick[1] == MatchEvent::Shot);
}

}
