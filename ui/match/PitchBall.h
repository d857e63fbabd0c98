#pragma once

#include "platform/ui/Rectangle.h"
#include "ui/match/PitchObject.h"

#include <glm/gtc/quaternion.hpp>

// The ball on the pitch: it rolls, and grows with its height.
class PitchBall : public PitchObject {
public:
    COMPONENT(PitchBall, PitchObject, ballGraphics, shadow, ballMesh, useScaleForHeight, heightModifiers)
    PitchBall() { mFastest = 6; }

    Required<Rectangle> ballGraphics;
    Required<Rectangle> shadow;
    std::vector<Ref<Rectangle>> ballMesh; // its spots: the middle one first, then those around it
    bool useScaleForHeight = true;
    float heightModifiers = 3; // without that: how far the ball is lifted off the view per metre of height

    void Setup(bool inIsVertical, glm::vec2 inNormalizedPitchPosition) override;
    void UpdateVisibility(float inSliderValue) override;
    void SetupBallHeight(float inHeight); // metres; above the ground they are negative
    // Moves the ball aside, in units of the view: it would hide the number of the footballer who has it.
    void SetBeside(glm::vec2 inShift);

private:
    void Roll(glm::vec2 inWay);

    glm::vec2 mLastPosition{0};
    glm::vec2 mShift{0};
    glm::quat mRotation{1, 0, 0, 0};
};
