#pragma once

#include "platform/ui/ScrollView.h"
#include "ui/framework/EasingUtility.h"

#include <functional>

// Brings an element of a list into view, along a curve. The first time after the screen is entered it waits a
// little, so that the user sees the list move. Its owner calls OnEnter and OnUpdate.
class ScrollToBehaviourVAV : public Component {
public:
    CLASS_ENUM(Mode, Horizontal, Vertical)

    COMPONENT(ScrollToBehaviourVAV, Component, viewPort, scrollRect, scrollDelay, scrollTime, easingMode,
              centeringOffset)
    Required<Rectangle> viewPort;
    Required<ScrollView> scrollRect;
    float scrollDelay = 0.5f; // seconds, like the next one
    float scrollTime = 0.5f;
    EasingUtility::Easing easingMode = EasingUtility::Easing::Linear;
    float centeringOffset = 0.5f; // where the element ends up, as a share of the view

    void OnEnter();
    void OnUpdate();
    void SetScrollTarget(Rectangle& inTarget, Mode inMode, bool inInstantUpdate = false,
                         std::function<void()> inOnComplete = nullptr, float inYOffset = 0);

private:
    void Measure();

    Ref<Rectangle> mScrollTarget;
    Mode mMode = Mode::Vertical;
    std::function<void()> mOnComplete;
    float mYOffset = 0;
    float mScrollTimer = 0; // seconds since it began to move; negative while it waits
    bool mIsMeasured = false;
    glm::vec2 mStartPosition{0}, mTargetPosition{0}; // offsets of the content
};
