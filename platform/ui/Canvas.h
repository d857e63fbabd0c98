#pragma once
// What a tree of flat elements is drawn on, and how it is drawn as a whole.

#include "platform/base/Fields.h"
#include "platform/scene/Component.h"

// On the root of every screen and dialog. Switched off, it draws nothing and takes no touches, but its
// objects stay active. One further down switches only its part.
class Canvas : public Component {
public:
    // World: the elements lie in the 3D scene, where the object's Transform puts them.
    CLASS_ENUM(Space, Screen, World)

    COMPONENT(Canvas, Component, mSpace, mOrder)

    Space GetSpace() const { return mSpace; }
    void SetSpace(Space inSpace);
    // Higher ones lie on top; those of one order as they come in the tree.
    int32_t Order() const { return mOrder; }
    void SetOrder(int32_t inOrder) { mOrder = inOrder; }

    // The screen in device pixels. The safe area is left, bottom, width, height; what is not a number or
    // empty counts as the whole screen.
    static void SetScreen(glm::vec2 inSize, glm::vec4 inSafeArea = glm::vec4(0));
    static glm::vec2 ScreenSize();
    static Insets SafeInsets(); // in layout units
    static float PixelsPerUnit();

    // What every screen has at least, in layout units. Tall phones are higher, tablets are wider.
    static constexpr float width = 1080;
    static constexpr float height = 1920;

    // Those on the screen that are drawn by themselves, the lowest first: every root, and those below with an
    // order of their own.
    static const std::vector<Canvas*>& Shown();
    bool IsRoot() const;

protected:
    void Enabled() override;
    void Disabled() override;

private:
    Space mSpace = Space::Screen;
    int32_t mOrder = 0;
};

// Opacity and touches of an object with all below it.
class OpacityGroup : public Component {
public:
    COMPONENT(OpacityGroup, Component, mOpacity, mIsUsable, mReceivesPointer)

    float Opacity() const { return mOpacity; }
    void SetOpacity(float inOpacity) { mOpacity = inOpacity; }
    // Off: all controls look and act as disabled.
    bool IsUsable() const { return mIsUsable; }
    void SetUsable(bool inIsUsable) { mIsUsable = inIsUsable; }
    // Off: touches go through, to what lies behind. Opacity 0 alone still takes them.
    bool ReceivesPointer() const { return mReceivesPointer; }
    void SetReceivesPointer(bool inReceives) { mReceivesPointer = inReceives; }

private:
    float mOpacity = 1;
    bool mIsUsable = true;
    bool mReceivesPointer = true;
};

// Cuts what lies below to its own rectangle, for the eye and for the finger.
class ClipRectangle : public Component {
public:
    COMPONENT(ClipRectangle, Component)
};
