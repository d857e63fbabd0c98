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
    std::vector<Ref<Rectangle>> ballMesh; // its spots: the middle one first, then round about
    bool useScaleForHeight = true;
    float heightModifiers = 3; // by which it is lifted off the view otherwise

    void Setup(bool inIsVertical, glm::vec2 inNormalizedPitchPosition) override;
    void UpdateVisibility(float inSliderValue) override;
    void SetupBallHeight(float inHeight); // metres, below 0 for what is above the ground
    // Away from its place by so many units of the view: it would hide the number of who has it.
    void SetBeside(glm::vec2 inShift);

private:
    void Roll(glm::vec2 inWay);

    glm::vec2 mLastPosition{0};
    glm::vec2 mShift{0};
    glm::quat mRotation{1, 0, 0, 0};
};
