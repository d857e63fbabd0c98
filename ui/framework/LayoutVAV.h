#pragma once
// Layout that scenes place on their elements. (What fits its content up to a limit has a maxWidth.)

#include "platform/ui/LayoutGroup.h"

// Arranges what lies in them for a second and then leaves it there, which costs nothing from then on. Rows
// that are shown later need it enabled again.
class HorizontalLayoutVAV : public LayoutGroup {
public:
    COMPONENT(HorizontalLayoutVAV, LayoutGroup)

protected:
    void Enabled() override;
};
class VerticalLayoutVAV : public LayoutGroup {
public:
    COMPONENT(VerticalLayoutVAV, LayoutGroup)

protected:
    void Enabled() override;
};

// Lays a flat element as a line from one anchor to another.
class UILineAnchored : public Component {
public:
    COMPONENT(UILineAnchored, Component, startingAnchor, targetAnchor, lineTransform)
    Ref<Rectangle> startingAnchor, targetAnchor, lineTransform;

    void SetData();

protected:
    void LateStep() override;
};
