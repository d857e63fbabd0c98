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
    Fix heightForce; // lifts the ball, unless it is a long ball
    FixVec2 target;
    TouchQuality quality = TouchQuality::Normal;
    bool isLongBall = false;
    bool isHeader = false;
    int event = -1; // the index of the recorded event; -1 for a ball knocked loose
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
    int32_t assistSimData = -1;        // the event of the kick that reached the footballer in possession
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
    bool autoUpdateTarget = false; // the ball has passed its target, so a new one is worked out in each frame
    bool hasSetPosition = false;   // it was placed since the last step, so it crossed nothing on the way

    // One frame, after the footballers have moved.
    void OnUpdate(HighlightFrameData& ioFrame);

    // Also decides which of the kicker's team-mates are offside from now on.
    void KickToTarget(HighlightFrameData& ioFrame, const Kick& inKick, const FootballerController& inKicker);
    void DeflectBall(HighlightFrameData& ioFrame, const FootballerController& inController,
                     DeflectionType inType);
    // Leads to a whistle if the footballer was offside when the ball was played.
    void SetPossession(HighlightFrameData& ioFrame, const FootballerController& inController);
    void ClearPossession();

    void SetPosition(FixVec2 inPosition, bool inResetHeight);
    void SetHeight(Fix inHeight);
    // inReflection is perpendicular to the surface. The ball goes on from the previous position.
    void ReflectBall(FixVec2 inReflection, FixVec2 inPreviousPosition, Fix inDampen);
    // Ends the shot that is under way, if any: its event gets its final target.
    void UpdateSimEventTargetPosition(HighlightFrameData& ioFrame);

    bool IsInPossession() const { return static_cast<bool>(footballerInPossession); }
    bool IsInPossession(const FootballerController& inController) const;
    bool IsInPossession(int inTeam) const { return footballerInPossession.team == inTeam; }
    bool IsKickComplete() const { return possessionTimer <= 0; }
    bool IsOutOfBounds() const;

    Fix GetSpeed() const { return velocity.Magnitude(); }
    Fix GetSpeed01() const { return GetSpeed() / maximumBallSpeedMetersPerSecond; }
    // Along the ground, in pitch lengths a second.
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
