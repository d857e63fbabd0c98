#pragma once
// A marker on the pitch of the match view. Whoever shows the match places it with each frame, and it glides
// there.
//
// Points of the pitch run from goal line to goal line and from touchline to touchline, 0 to 1 each. A view
// that is vertical has the goals below and above, as it lies in the stadium; the other one has them left and
// right.

#include "platform/scene/Object.h"

#include <glm/vec2.hpp>

class OpacityGroup;
class Rectangle;

class PitchObject : public Component {
public:
    COMPONENT(PitchObject, Component, canvasGroup, mKp, mKd, mFastest)

    Ref<OpacityGroup> canvasGroup;

    virtual void Setup(bool inIsVertical, glm::vec2 inNormalizedPitchPosition);
    // The pitch comes into sight from the upper edge of the view on.
    virtual void UpdateVisibility(float inSliderValue);
    bool IsInSight() const; // as the pitch is where it stands

    // From the pitch to the view.
    static glm::vec2 CorrectPosition(bool inIsVertical, glm::vec2 inPosition);
    glm::vec2 GetNormalizedPosition() const { return mNormalizedPosition; } // in the view
    // Where it is placed next it simply is.
    void ForgetPosition() { mInitialized = false; }

protected:
    bool mSetPositionInstant = false;
    float mKp = 0.5f;
    float mKd = 0.0009f;
    // In lengths of the view a second. A match that is shown in a minute has footballers who are too fast to
    // follow, and some are put elsewhere from one frame to the next.
    float mFastest = 1.2f;

private:
    glm::vec2 Glide(glm::vec2 inTarget);

    glm::vec2 mNormalizedPosition{0};
    glm::vec2 mErrorLastFrame{0};
    double mTimeLastFrame = 0;
    bool mInitialized = false;
};
