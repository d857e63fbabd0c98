#pragma once

#include "platform/scene/Component.h"

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <vector>

class Rectangle;

// Keeps a screen's content out of the device's notch and rounded corners. It always reaches the lower edge,
// and in landscape the upper one too. Every screen has one.
class CanvasHelper : public Component {
public:
    COMPONENT(CanvasHelper, Component, safeAreaTransform)
    Ref<Rectangle> safeAreaTransform; // by default the first child

    void OnStart();
    void ApplySafeArea();

protected:
    void Created() override;
    void Started() override { ApplySafeArea(); }
    void Enabled() override;
    void Step() override;
    void Destroyed() override;

private:
    static void ApplyToAll();

    static inline std::vector<Ref<CanvasHelper>> helpers;
    static inline glm::vec2 lastResolution{0};
    static inline glm::vec4 lastSafeArea{0};

    bool mIsDirty = false; // the safe area couldn't be applied yet
};
