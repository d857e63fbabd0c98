#pragma once
// Converts frames of a match to what the stadium uses: seconds and metres.

#include "match/engine/HighlightFrameData.h"
#include "match/simulation/SimulatedMatch.h"
#include "ui/match/PitchPlayer3D.h"

#include <glm/common.hpp>

namespace HighlightsFrames3D {

inline constexpr double framesPerSecond = 30;

inline double ToFrame(Fix inTime) {
    return static_cast<double>(inTime.Raw()) / SimulatedMatch::GetTimeStamp(1).Raw();
}
inline double ToSecond(Fix inTime) { return ToFrame(inTime) / framesPerSecond; }

inline const HighlightFrameData* FindFrame(const SimulatedMatch& inMatch, int inFrame) {
    if (inFrame < 0 || inFrame >= inMatch.frames.Size() || !inMatch.frames[inFrame].data) return nullptr;
    return &*inMatch.frames[inFrame].data;
}

inline glm::vec3 BallIn(const HighlightFrameData& inFrame) {
    FixVec2 ball = inFrame.ballController.position;
    glm::vec3 place = PitchPlayer3D::ToWorld(ball, inFrame.ballController.height.ToFloat());
    // For a corner it lies beside the flag, not in its pole.
    constexpr float beside = 0.45f;
    bool isAtFlag = (ball.x == 0 || ball.x == 1) && (ball.y == 0 || ball.y == 1);
    return isAtFlag ? place - glm::sign(place) * glm::vec3(beside, 0, beside) : place;
}

}
