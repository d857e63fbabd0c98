#pragma once
// Takes a footballer to a point, a team-mate or the ball, as a state of play or his own behaviour decides,
// and tells when he is there. Setting a target does not switch the behaviour on.

#include "match/base/FootballerHandle.h"
#include "match/engine/SteeringBehaviour.h"

struct TargetSteeringBehaviour : SteeringBehaviour {
    enum class Mode : uint8_t { FollowFootballer, FollowBall, FollowTarget };
    enum class Owner : uint8_t { None, GetBallBehaviour };

    FootballerHandle targetFootballer;
    FixVec2 targetPosition; // also where he goes if the footballer is not found
    bool hasReachedTargetPosition = false;
    Mode mode = Mode::FollowBall;
    Owner owner = Owner::None;
    // How well he reads a high ball, -1 to 1; drawn when he first needs it.
    static constexpr Fix notDrawn = -1;
    Fix receivingQuality;

    void SetTargetPosition(FixVec2 inPosition, Owner inOwner = Owner::None);
    void SetTargetFootballer(FootballerHandle inFootballer);
    void SetTargetBall(Owner inOwner = Owner::None);

    void OnUpdate(ContextMap& ioMap, HighlightFrameData& ioFrame, const FootballerController& inController);

private:
    void Reset();
    // Where he meets the ball.
    FixVec2 GetBallTarget(HighlightFrameData& ioFrame, const FootballerController& inController);
    void DrawReceivingQuality(HighlightFrameData& ioFrame, const FootballerController& inController);
};
