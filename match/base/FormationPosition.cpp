#include "match/base/FormationPosition.h"

#include "match/base/Pitch.h"
#include "match/base/Tactics.h"

namespace Pitch {

namespace {

using Slot = Formation::FootballerData;

using FixMath::Clamp01;
using FixMath::Lerp;
using FixMath::LerpFast;

// How far a footballer stays behind the ball, from a defensive mentality to an attacking one, with the ball
// at the far goal and at his own.
struct Depth {
    Fix farDefensive, farAttacking;
    Fix nearDefensive, nearAttacking;
};
struct DepthRow {
    Depth attacking, defending;
};
constexpr DepthRow depths[] = {
    {},                                                   // GoalKeeper: has a curve of his own
    {{0.8, 0.4, 0, -0.2}, {0.8, 0.55, 0, -0.2}},          // DefenderCentre
    {{0.8, 0.35, -0.05, -0.3}, {0.8, 0.45, -0.05, -0.2}}, // DefenderRight
    {{0.8, 0.35, -0.05, -0.3}, {0.8, 0.45, -0.05, -0.2}}, // DefenderLeft
    {{0.7, 0.35, -0.1, -0.4}, {0.8, 0.35, -0.1, -0.3}},   // DefensiveMidfielder
    {{0.7, 0.1, -0.1, -0.4}, {0.7, 0.4, -0.1, -0.35}},    // MidfielderCentre
    {{0.7, 0.05, -0.2, -0.5}, {0.7, 0.3, -0.2, -0.4}},    // MidfielderRight
    {{0.7, 0.05, -0.2, -0.5}, {0.7, 0.3, -0.2, -0.4}},    // MidfielderLeft
    {{0.7, 0.3, -0.4, -1}, {0.7, 0.4, -0.4, -0.9}},       // AttackingMidfielderCentre
    {{0.6, -0.5, -0.5, -1}, {0.6, 0.1, -0.5, -0.7}},      // AttackingMidfielderRight
    {{0.6, -0.5, -0.5, -1}, {0.6, 0.1, -0.5, -0.7}},      // AttackingMidfielderLeft
    {{0.5, -0.3, -0.6, -1.8}, {0.5, 0, -0.6, -1.5}},      // Striker
};

// The goalkeeper comes out of his goal late and by no more than a fifth of the pitch.
Fix GetKeeperDepth(Fix inBallX) {
    float x = inBallX.ToFloat();
    return Fix::FromFloat(0.2f * (x * (x * (x * (x * x)))));
}

// 0 for the most defensive mentality that shapes a formation, 1 for the most attacking one.
Fix GetMentalityFactor(int inMentality, bool inIsAttacking, Fix inBallX) {
    if (inMentality >= 5) return 0.5;
    // A team that parks the bus keeps a normal formation while it has the ball, or while the ball is far
    // away.
    if (inMentality == 4 && (inIsAttacking || inBallX > 0.6)) inMentality = 2;
    // A cautious team stays back by half a step: with a whole one it would hardly get to shoot.
    Fix mentality = inMentality == 3 ? Fix(2.5) : Fix(inMentality);
    return LerpFast(0.3, 1, 1 - Clamp01(mentality / 4));
}

Fix GetDepth(FootballerPosition inPosition, Fix inPlaceX, Fix inBallX, bool inIsAttacking, int inMentality) {
    auto row = static_cast<size_t>(inPosition);
    if (row >= std::size(depths)) return inPlaceX;
    const Depth& depth = inIsAttacking ? depths[row].attacking : depths[row].defending;
    Fix factor = GetMentalityFactor(inMentality, inIsAttacking, inBallX);
    Fix far = LerpFast(depth.farDefensive, depth.farAttacking, factor);
    Fix near = LerpFast(depth.nearDefensive, depth.nearAttacking, factor);
    return inBallX - (1 - inPlaceX) * LerpFast(near, far, inBallX);
}

// Defenders close the middle when the ball is deep in their half.
Fix NarrowDefence(FootballerPosition inPosition, Fix inY, FixVec2 inBall) {
    bool isDefender =
        inPosition >= FootballerPosition::DefenderCentre && inPosition <= FootballerPosition::DefenderLeft;
    if (!isDefender || inBall.x >= 0.5) return inY;
    Fix share = inBall.x / 0.5 + FixMath::Abs(0.5 - inBall.y) / 0.5;
    return (inY - 0.5) * Lerp(0.25, 1, share) + 0.5;
}

Fix ShiftToBall(Fix inY, Fix inPlaceY, Fix inDepth, Fix inBallY, bool inIsAttacking) {
    Fix width = inIsAttacking ? Fix(0.1) : 0.4;
    Fix share = Lerp(0.5, 1, inDepth);
    if (inBallY > 0.5) return inY + Lerp(0, (1 - inPlaceY) * width, (inBallY - 0.5) * 2) * share;
    return inY - Lerp(0, inPlaceY * width, 1 - inBallY * 2) * share;
}

FixVec2 GetTeamStrategyFormationTweaks(FixVec2 inPosition, Fix inPlaceX,
                                       std::span<const int32_t> inStrategies) {
    if (std::ssize(inStrategies) <= Number(TeamStrategy::TeamWidth))
        throw std::out_of_range("The team has not chosen all its strategies");
    // Options 0 to 2: narrower or deeper, neutral, wider or higher.
    auto choose = [&](TeamStrategy inStrategy, Fix inLess, Fix inNeutral, Fix inMore) {
        int option = inStrategies[Number(inStrategy)];
        return option == 0 ? inLess : option == 2 ? inMore : inNeutral;
    };
    Fix x = inPosition.x, y = inPosition.y;
    Fix width = choose(TeamStrategy::TeamWidth, 0.8, 1, 1.2);
    if (width != 1) y = Clamp01((y - 0.5) * width + 0.5);
    x += choose(TeamStrategy::DefensiveLine, -0.05, 0, 0.05) * (1 - inPlaceX);
    x += choose(TeamStrategy::Pressing, -0.05, 0, 0.05) * inPlaceX;
    x += choose(TeamStrategy::TeamStructure, -0.05, 0, 0.05) * inPlaceX;
    return {Clamp01(x), y};
}

}

FixVec2 GetFormationPositionOnField(FixVec2 inBallPosition, bool inIsAttacking, const Slot& inSlot,
                                    bool inInverted, int inMentality, std::span<const int32_t> inStrategies) {
    auto turn = [&](FixVec2 inPoint) { return inInverted ? FixVec2(1 - inPoint.x, 1 - inPoint.y) : inPoint; };
    FixVec2 ball = ClampPositionsToPitch(turn(inBallPosition));
    FixVec2 place = inSlot.GetPitchPosition();
    if (inSlot.slotPosition == FootballerPosition::GoalKeeper) return turn({GetKeeperDepth(ball.x), place.y});

    FixVec2 result;
    result.x = GetDepth(inSlot.slotPosition, place.x, ball.x, inIsAttacking, inMentality);
    result.y = NarrowDefence(inSlot.slotPosition, place.y, ball);
    result.y = ShiftToBall(result.y, place.y, result.x, ball.y, inIsAttacking);
    if (!inStrategies.empty()) result = GetTeamStrategyFormationTweaks(result, place.x, inStrategies);
    return turn(result);
}

}
