#pragma once
// The surface that a tree of flat elements is drawn on, and settings for whole parts of the tree.

#include "platform/base/Fields.h"
#include "platform/scene/Component.h"

// Every screen and dialog has one on its root. While it is disabled, it draws nothing and takes no touches,
// but its objects stay active. One further down the tree does the same for its own part.
class Canvas : public Component {
public:
    // World: the elements lie in the 3D scene, where the object's Transform puts them.
    CLASS_ENUM(Space, Screen, World)

    COMPONENT(Canvas, Component, mSpace, mOrder)

    Space GetSpace() const { return mSpace; }
    void SetSpace(Space inSpace);
    // Canvases with a higher order are on top; with equal orders, the later one in the tree is.
    int32_t Order() const { return mOrder; }
    void SetOrder(int32_t inOrder) { mOrder = inOrder; }

    // The screen in device pixels. The safe area is left, bottom, width, height; without a valid one the
    // whole screen is safe.
    static void SetScreen(glm::vec2 inSize, glm::vec4 inSafeArea = glm::vec4(0));
    static glm::vec2 ScreenSize();
    static Insets SafeInsets(); // in layout units
    static float PixelsPerUnit();

    // The smallest size of any screen, in layout units. Tall phones are higher, tablets are wider.
    static constexpr float width = 1080;
    static constexpr float height = 1920;

    // The canvases on the screen that are drawn on their own, the lowest first: all roots, and canvases
    // inside others that have an order of their own.
    static const std::vector<Canvas*>& Shown();
    bool IsRoot() const;

protected:
    void Enabled() override;
    void Disabled() override;

private:
    Space mSpace = Space::Screen;
    int32_t mOrder = 0;
};

// Sets the opacity of an object and all below it, and whether they can be used and touched.
class OpacityGroup : public Component {
public:
    COMPONENT(OpacityGroup, Component, mOpacity, mIsUsable, mReceivesPointer)

    float Opacity() const { return mOpacity; }
    void SetOpacity(float inOpacity) { mOpacity = inOpacity; }
    // False: all controls look disabled and can't be used.
    bool IsUsable() const { return mIsUsable; }
    void SetUsable(bool inIsUsable) { mIsUsable = inIsUsable; }
    // False: touches pass through to what is behind. With opacity 0 alone, they don't.
    bool ReceivesPointer() const { return mReceivesPointer; }
    void SetReceivesPointer(bool inReceives) { mReceivesPointer = inReceives; }

private:
    float mOpacity = 1;
    bool mIsUsable = true;
    bool mReceivesPointer = true;
};

// Clips everything below it in the tree to its own rectangle, for drawing and for touches.
class ClipRectangle : public Component {
public:
    COMPONENT(ClipRectangle, Component)
};
