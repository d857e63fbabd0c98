#pragma once
// A list with sections and a tab button for each: a press scrolls there, and when the list is released, it
// settles on the nearest section.

#include "platform/scene/Component.h"

#include <glm/vec2.hpp>

class Button;
class Rectangle;
class ScrollView;

class MultiScreenToggleController : public Component {
public:
    struct ToggleData {
        Ref<Rectangle> target; // the section
        Ref<Button> button;
        // A method of a component further up, called when the list has come to rest there.
        std::string onTabReached;

        RECORD(ToggleData, target, button, onTabReached)
    };

    COMPONENT(MultiScreenToggleController, Component, toggles, scrollrect)
    std::vector<ToggleData> toggles;
    Required<ScrollView> scrollrect;

    void SetTarget(const ToggleData& inTarget);
    void ReadjustTabs(); // to the section nearest to the middle of the screen
    static glm::vec2 GetScreenCenter();

protected:
    void Started() override;
    void LateStep() override;

private:
    void OnScrollRectChanged();

    bool mIsInteracting = false;
    bool mIsAutoScrolling = false;
    float mTargetScroll = 1;
    std::string mOnTargetReached;
};
