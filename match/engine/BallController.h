#pragma once
// The ball: it flies, bounces and rolls, meets posts, bars and nets, and knows who has it and who had it.

#include "match/base/FixVec.h"
#include "match/base/FootballerHandle.h"
#include "match/base/MatchEvent.h"
#include "match/engine/ActionTypes.h"

struct PitchArea;
struct FootballerController;
class HighlightFrameData;

enum class DeflectionType : uint8_t { Undefined, ToTheLeft, ToTheRight, OverHeadBackwards };

// How a footballer sends the ball off.
struct Kick {
    Fix force;       // metres a second
    Fix heightForce; // lifts a kick that is no long ball
    FixVec2 target;
    TouchQuality quality = TouchQuality::Normal;
    bool isLongBall = false;
    bool isHeader = false;
    int event = -1; // what it was recorded as; none for a ball knocked loose
};

struct BallController {
    static constexpr Fix maximumBallSpeedMetersPerSecond = 35.8f;

    FixVec2 previousPosition;
    FixVec2 position;
    Fix height; // metres

    FootballerHandle footballerInPossession; // none while the ball is loose
    int8_t possessionTeam = -1;              // of the last touch, also while the ball is loose
    FootballerHandle lastTouchFootballer;
    FixVec2 lastTouchFootballerPosition;
    FootballerHandle assistFootballer; // who touched the ball before the last one
    int32_t assistSimData = -1;        // the event of the kick that reached who has the ball
    int32_t simData = -1;              // the event of the kick under way

    FixVec3 velocity; // metres a second: along the pitch, up, across
    FixVec2 targetPosition;
    Fix possessionTimer; // seconds until the kick counts as complete
    TouchQuality touchQuality = TouchQuality::Bad;
    DeflectionType deflectionType = DeflectionType::Undefined;
    bool isInGoal = false; // until live play starts again
    bool isAirborne = false;
    bool isInGoaliesHands = false;
    bool isPenalty = false;
    bool autoUpdateTarget = false; // it passed its target: where it heads is worked out anew in each frame
    bool hasSetPosition = false;   // it was placed since the last step, so it crossed nothing on the way

    // One frame, after the footballers have moved.
    void OnUpdate(HighlightFrameData& ioFrame);

    // Kicks judge who is offside; the kicker may not be missing.
    void KickToTarget(HighlightFrameData& ioFrame, const Kick& inKick, const FootballerController& inKicker);
    void DeflectBall(HighlightFrameData& ioFrame, const FootballerController& inController,
                     DeflectionType inType);
    // A footballer who receives the ball offside is whistled back.
    void SetPossession(HighlightFrameData& ioFrame, const FootballerController& inController);
    void ClearPossession();

    void SetPosition(FixVec2 inPosition, bool inResetHeight);
    void SetHeight(Fix inHeight);
    // Off the surface that the vector stands on, from the previous position.
    void ReflectBall(FixVec2 inReflection, FixVec2 inPreviousPosition, Fix inDampen);
    // A shot under way ends here.
    void UpdateSimEventTargetPosition(HighlightFrameData& ioFrame);

    bool IsInPossession() const { return static_cast<bool>(footballerInPossession); }
    bool IsInPossession(const FootballerController& inController) const;
    bool IsInPossession(int inTeam) const { return footballerInPossession.team == inTeam; }
    bool IsKickComplete() const { return possessionTimer <= 0; }
    bool IsOutOfBounds() const;

    Fix GetSpeed() const { return velocity.Magnitude(); }
    Fix GetSpeed01() const { return GetSpeed() / maximumBallSpeedMetersPerSecond; }
    // Over the ground, in pitches a second.
    FixVec2 GetDirection() const { return FixVec2(velocity.x, velocity.z) / 105; }

private:
    void UpdateForces();
    void UpdateGround();
    void UpdateNetRoof(Fix inHeightBefore);
    void UpdateWoodworkAndBounds(HighlightFrameData& ioFrame, Fix inHeightBefore);
    void UpdateTarget();

    bool CheckAgainstGoalPost(const PitchArea& inGoal, Fix inPostY);
    bool CheckAgainstCrossbar(const PitchArea& inGoal, Fix inHeightBefore);
    void UpdateCollisions(const HighlightFrameData& inFrame, const PitchArea& inArea, bool inIsGoal);
    void KickBallToTarget(const Kick& inKick, bool inHigh);
    void WhistleOffside(HighlightFrameData& ioFrame, const FootballerController& inController);
};
