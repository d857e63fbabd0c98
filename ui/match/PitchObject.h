#pragma once
// A marker on the pitch of the match view. Whoever shows the match places it with each frame, and it glides
// there.
//
// Points of the pitch run from goal line to goal line and from touchline to touchline, 0 to 1 each. A
// vertical view has the goals at the bottom and the top; otherwise they are left and right.

#include "platform/scene/Object.h"

#include <glm/vec2.hpp>

class OpacityGroup;
class Rectangle;

class PitchObject : public Component {
public:
    COMPONENT(PitchObject, Component, canvasGroup, mKp, mKd, mFastest)

    Ref<OpacityGroup> canvasGroup;

    virtual void Setup(bool inIsVertical, glm::vec2 inNormalizedPitchPosition);
    // The pitch appears from the upper edge of the view downwards; the value says how far.
    virtual void UpdateVisibility(float inSliderValue);
    bool IsInSight() const; // the pitch has appeared where it stands

    // From the pitch to the view.
    static glm::vec2 CorrectPosition(bool inIsVertical, glm::vec2 inPosition);
    glm::vec2 GetNormalizedPosition() const { return mNormalizedPosition; } // in the view
    // It takes its next place at once, without gliding there.
    void ForgetPosition() { mInitialized = false; }

protected:
    bool mSetPositionInstant = false;
    float mKp = 0.5f;
    float mKd = 0.0009f;
    // Lengths of the view per second. In a match that is played within a minute, footballers are too fast for
    // the eye, and some are put elsewhere from one frame to the next.
    float mFastest = 1.2f;

private:
    glm::vec2 Glide(glm::vec2 inTarget);

    glm::vec2 mNormalizedPosition{0};
    glm::vec2 mErrorLastFrame{0};
    double mTimeLastFrame = 0;
    bool mInitialized = false;
};
