/*
 * Works out directions and keeps the place a footballer heads for onside.
 */
#include "match/engine/SteeringBehaviour.h"

#include "match/engine/HighlightFrameData.h"

Fix SteeringBehaviour::GetAngleToPosition(FixVec2 inTarget, FixVec2 inPosition) {
    if (inTarget == inPosition) return -1;
    Fix angle = FixVec2::AngleBetwenPoints(inPosition, inTarget);
    // An angle of -90 becomes 270.
    return angle < 0 ? angle + 360 : angle;
}

bool SteeringBehaviour::KeepOnside(FixVec2& ioPosition, const HighlightFrameData& inFrame,
                                   const FootballerController& inController) {
    constexpr Fix offsideOffset = 0.03f;
    if (inFrame.ballController.IsInPossession(inController)) return false;
    Fix line = inFrame.GetOffsideLine(1 - inController.team);
    bool isInverted = inFrame.IsInvertedPitchPosition(inController.team);
    if (isInverted ? ioPosition.x >= line : ioPosition.x <= line) return false;
    // The offset keeps him clear of the line: with the line at 0.75 and an attack towards 1, a
    // position of 0.8 becomes 0.72.
    ioPosition.x = isInverted ? line + offsideOffset : line - offsideOffset;
    return true;
}
