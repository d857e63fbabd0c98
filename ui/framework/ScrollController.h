#pragma once

#include "platform/ui/ScrollView.h"

#include <functional>

// Scrolls a list to an element at a steady speed. Its owner calls OnUpdate.
class ScrollController : public Component {
public:
    COMPONENT(ScrollController, Component, scroll, contentRect, scrollTransform, yOffset, scrollSpeed)
    Required<ScrollView> scroll;
    Required<Rectangle> contentRect, scrollTransform;
    float yOffset = 0;     // added if `inUseOffset` is set, as a share of the scroll range
    float scrollSpeed = 1; // scroll ranges per second

    // The scroll position that shows the element, from 0 at the bottom to 1 at the top.
    float CalculatePositionFromTransform(const Rectangle& inElement) const;
    void SetScrollValue(float inValue);
    void SetScrollPositionInstant(const Rectangle& inElement, bool inUseOffset);
    void SetScrollPosition(const Rectangle& inElement, bool inUseOffset, std::function<void()> inOnFinished);
    void OnUpdate();

private:
    float GetTarget(const Rectangle& inElement, bool inUseOffset) const {
        return CalculatePositionFromTransform(inElement) + (inUseOffset ? yOffset : 0);
    }

    bool mLerping = false;
    float mStart = 0, mTarget = 0;
    float mTime = 0, mScrollLength = 0; // seconds
    std::function<void()> mOnFinished;
};
