#pragma once
// Something that happened in the match.

#include "match/base/FixVec.h"
#include "match/base/FootballerHandle.h"
#include "match/base/MatchEvent.h"

#include <memory>

class BaseStrategyOrder;

struct SimulationData {
    MatchEvent matchEvent = MatchEvent::None;
    int8_t team = -1; // -1 for none
    FootballerHandle footballer;
    std::shared_ptr<const BaseStrategyOrder> teamOrder; // the order that caused it; null if none did
    int32_t index = -1;                                 // its place among the events of the match
    Fix timeStamp;

    Fix ballSpeed;
    FixVec2 footballerPosition; // of who touched the ball last
    FixVec3 ballPosition;       // along the pitch, height, across
    FixVec3 ballTargetPosition;
    bool isEventDuringPenalty = false;
    bool influencedByPlaystyle = false;
    bool intentSuccess = false; // a pass that arrived, a tackle that won the ball
};
