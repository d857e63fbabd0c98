#include "ui/match/PitchObject.h"

#include "platform/base/Clock.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Rectangle.h"

#include <algorithm>
#include <glm/geometric.hpp>

COMPONENT_TYPE(PitchObject)

glm::vec2 PitchObject::CorrectPosition(bool inIsVertical, glm::vec2 inPosition) {
    return inIsVertical ? glm::vec2(inPosition.y, inPosition.x) : glm::vec2(inPosition.x, 1 - inPosition.y);
}

void PitchObject::Setup(bool inIsVertical, glm::vec2 inNormalizedPitchPosition) {
    mNormalizedPosition = Glide(CorrectPosition(inIsVertical, inNormalizedPitchPosition));
    if (auto* rectangle = GetObject().Find<Rectangle>()) {
        rectangle->SetAnchors(mNormalizedPosition);
        rectangle->SetOffset({0, 0});
    }
}

// One step towards the target.
glm::vec2 PitchObject::Glide(glm::vec2 inTarget) {
    constexpr float longestFrame = 0.1f; // seconds
    glm::vec2 error = inTarget - mNormalizedPosition;
    double now = Clock::RealSeconds();
    float seconds = static_cast<float>(now - std::exchange(mTimeLastFrame, now));
    if (!std::exchange(mInitialized, true) || mSetPositionInstant) {
        mErrorLastFrame = {0, 0};
        return inTarget;
    }
    glm::vec2 errorBefore = std::exchange(mErrorLastFrame, error);
    if (seconds <= 0 || error == glm::vec2(0)) return mNormalizedPosition;

    glm::vec2 step = mKp * error + mKd * (error - errorBefore) / seconds;
    // At most a picture's time counts: after a pause, or pictures without a new frame, the marker doesn't
    // make up for lost time.
    float length = glm::length(step),
          longest = mFastest * std::min({seconds, Clock::UnscaledFrameSeconds(), longestFrame});
    if (length > longest) step *= longest / length;
    return mNormalizedPosition + step;
}

void PitchObject::UpdateVisibility(float inSliderValue) {
    auto* rectangle = GetObject().Find<Rectangle>();
    if (!rectangle || !canvasGroup) return;
    // A ball behind the goal appears together with the goal line.
    float height = std::clamp(rectangle->AnchorMax().y, 0.0f, 1.0f);
    canvasGroup->SetOpacity(inSliderValue > 1 - height ? 1 : 0);
}

bool PitchObject::IsInSight() const { return !canvasGroup || canvasGroup->Opacity() > 0; }
