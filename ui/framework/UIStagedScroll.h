#pragma once

#include "platform/ui/ScrollView.h"

// Moves a list smoothly to a place or an element, in real time.
class UIStagedScroll : public Component {
public:
    COMPONENT(UIStagedScroll, Component, scrollRect)
    Required<ScrollView> scrollRect;

    virtual void Reset(); // jumps to the beginning
    virtual void SetTarget(const Rectangle& inTarget);
    virtual void SetTarget(glm::vec2 inPosition); // an offset of the content from its start

    float GetTargetYPosition(const Rectangle& inTarget) const;
    bool WillScrollDownToTarget(const Rectangle& inTarget) const;
    bool IsAnimating() const { return mTimer < animTime; }

protected:
    void Created() override;
    void Step() override;

private:
    static constexpr float animTime = 0.8f; // seconds
    float mDefaultElasticity = 0;
    float mTimer = animTime;
    glm::vec2 mInitialPosition{0}, mTargetPosition{0};
};
