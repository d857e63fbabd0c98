#pragma once
// A kick of a shoot-out in the stadium: the taker, the goalkeeper and the ball, seen from behind the taker.

#include "platform/base/Fields.h"
#include "platform/scene/Object.h"
#include "ui/match/PitchPlayer3D.h"

class Camera;
class PenaltyShootoutController;

class PenaltyView3D : public Component {
public:
    COMPONENT(PenaltyView3D, Component, figures, ball, ballShadow, camera)

    Required<FigureGroup> figures;
    Required<Object> ball, ballShadow;
    Required<Camera> camera;

    // Shows the next kick. Its controller has to live as long as this view is seen.
    void Setup(const PenaltyShootoutController& inKick, FootballerHandle inTaker,
               FootballerHandle inGoalkeeper);

    void React(bool inIsGoal); // the taker, to the result

protected:
    void LateStep() override;
    void Disabled() override { mKick = nullptr; }

private:
    void PlayKick(const Skeleton& inSkeleton);
    void PlayDive(const Skeleton& inSkeleton);
    void ShowBall(float inSeconds);

    const PenaltyShootoutController* mKick = nullptr;
    PitchPlayer3D mStriker, mGoalkeeper;
    glm::vec3 mStrikerToBall{0}, mGoalkeeperToBall{0}; // in the moment of the kick, and of the save
};
