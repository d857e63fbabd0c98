#pragma once
// The base of the behaviours that steer a footballer. Each is plain data, copied from frame to frame, and its
// OnUpdate writes into the map where he is drawn.

#include "match/base/FixVec.h"
#include "match/engine/ContextMap.h"

class HighlightFrameData;
struct FootballerController;

struct SteeringBehaviour {
    // Points around a footballer who looks for space, 5.25 metres away. The last one equals the first.
    static const std::array<FixVec2, 9> openSpacePoints;

    bool isActive = false;

    void SetActive(bool inActive) { isActive = inActive; }

    // The direction from the position to the target, 0 to below 360 degrees; -1 where they are the same.
    static Fix GetAngleToPosition(FixVec2 inTarget, FixVec2 inPosition);
    static FixVec2 GetAttackingDirection(bool inInverted) {
        return inInverted ? -FixVec2::right : FixVec2::right;
    }

    // Whether the position is beyond the opponents' offside line.
    static bool IsOffside(FixVec2 inPosition, Fix inOffsideLine, bool inOpponentInverted) {
        return inOpponentInverted ? inPosition.x > inOffsideLine : inPosition.x < inOffsideLine;
    }
    // Moves the position, which is where the footballer wants to go, back onside, unless he has the ball.
    // False if nothing had to change.
    static bool KeepOnside(FixVec2& ioPosition, const HighlightFrameData& inFrame,
                           const FootballerController& inController);
    static bool CheckForOutOfBounds(FixVec2 inPosition) {
        return inPosition.x < 0 || inPosition.x > 1 || inPosition.y < 0 || inPosition.y > 1;
    }
};

inline constexpr std::array<FixVec2, 9> SteeringBehaviour::openSpacePoints = [] {
    constexpr Fix radius = 0.05;
    std::array<FixVec2, 9> points;
    for (int i = 0; i < 9; i++) {
        Fix angle = Fix::FromFloat(static_cast<float>(i) * 0.125f * 6.2831855f);
        points[i] = {radius * FixMath::RadCos(angle),
                     radius * FixVec2::pitchWidthScaler * FixMath::RadSin(angle)};
    }
    return points;
}();
