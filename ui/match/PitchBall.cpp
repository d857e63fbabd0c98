/*
 * Makes a flat ball look round. Setup lets PitchObject glide it to its next place and then rolls
 * it by the way it really moved on the view. Height and the shift aside are set separately, and
 * both share mShift.
 */
#include "ui/match/PitchBall.h"

#include "platform/base/Clock.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Canvas.h"

#include <algorithm>
#include <glm/geometric.hpp>

COMPONENT_TYPE(PitchBall)

void PitchBall::Setup(bool inIsVertical, glm::vec2 inNormalizedPitchPosition) {
    PitchObject::Setup(inIsVertical, inNormalizedPitchPosition);
    // Read after the base has moved the anchors, so the roll matches the glide and not the target.
    glm::vec2 position = Rectangle::Of(GetObject()).Position();
    Roll(position - std::exchange(mLastPosition, position));
}

// The spots lie on a sphere, of which the upper half is seen.
void PitchBall::Roll(glm::vec2 inWay) {
    constexpr float most = 0.5f; // radians in one step: beyond that it seems to roll backwards
    float length = glm::length(inWay), radius = ballGraphics->Width() / 2;
    if (length <= 0 || radius <= 0) return;
    // Lies in the view at right angles to the way: moving right turns about the y axis, which
    // carries the front spot to the right.
    glm::vec3 axis(-inWay.y / length, inWay.x / length, 0);
    mRotation = glm::normalize(glm::angleAxis(std::min(length / radius, most), axis) * mRotation);
    constexpr glm::vec3 spots[] = {{0, 0, 1}, {1, 0, 0}, {0, 1, 0}, {-1, 0, 0}, {0, -1, 0}, {0, 0, -1}};
    for (size_t i = 0; i < std::min(ballMesh.size(), std::size(spots)); i++) {
        glm::vec3 spot = mRotation * spots[i];
        // Spots at the rim or behind are hidden; the others shrink towards the rim.
        ballMesh[i]->GetObject().SetActive(spot.z > 0.2f);
        ballMesh[i]->SetOffset(glm::vec2(spot) * radius * 0.8f);
        ballMesh[i]->SetScale(glm::vec2(spot.z));
    }
}

void PitchBall::SetupBallHeight(float inHeight) {
    if (useScaleForHeight) {
        // A height of -5 gives 0.5: the ball grows to 1.5, its shadow to 1.25.
        float share = std::clamp(inHeight / -10, 0.0f, 1.0f);
        ballGraphics->SetScale(glm::vec2(1 + share));
        shadow->SetShift(mShift + glm::vec2(30 * share));
        shadow->SetScale(glm::vec2(1 + 0.5f * share));
    } else {
        ballGraphics->GetObject().GetTransform().position.z = heightModifiers * inHeight;
    }
}

void PitchBall::SetBeside(glm::vec2 inShift) {
    // It takes a moment to get there.
    constexpr float seconds = 0.06f;
    // A frame of 0.015 s covers a quarter of what is left; the cap at 1 prevents overshooting
    // after a long frame.
    mShift += (inShift - mShift) * std::min(1.0f, Clock::UnscaledFrameSeconds() / seconds);
    ballGraphics->SetShift(mShift);
}

void PitchBall::UpdateVisibility(float inSliderValue) {
    PitchObject::UpdateVisibility(inSliderValue);
    if (canvasGroup) ballGraphics->GetObject().SetActive(canvasGroup->Opacity() >= 1);
}
