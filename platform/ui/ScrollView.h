#pragma once
// Shows a part of content that is larger than the view. The content follows the finger, glides on when let
// go, and springs back from past its ends. If one is inside another, each takes the drags along its own axis.

#include "platform/base/Event.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/Rectangle.h"

class ScrollView : public Component, public PressHandler, public DragHandler, public WheelHandler {
public:
    COMPONENT(ScrollView, Component, mContent, mViewport, mIsHorizontal, mIsVertical, mHasInertia,
              mElasticity, mSlowdown)

    bool HasContent() const { return !!mContent; }
    Rectangle& Content() const { return *mContent; }
    void SetContent(Rectangle& inContent) { mContent = inContent; }
    Rectangle& Viewport() const; // by default its own rectangle

    // From 0 at the left and at the bottom to 1. Setting it leaves the speed as it is.
    glm::vec2 Position() const;
    void SetPosition(glm::vec2 inPosition);
    Event<glm::vec2> onMove; // once a frame in which the user or code has moved it

    glm::vec2 Velocity() const { return mVelocity; } // layout units a second
    void SetVelocity(glm::vec2 inVelocity) { mVelocity = inVelocity; }
    // Roughly the seconds in which it springs back; 0: at once.
    float Elasticity() const { return mElasticity; }
    void SetElasticity(float inSeconds) { mElasticity = inSeconds; }
    void SetAxes(bool inIsHorizontal, bool inIsVertical);
    bool IsDragged() const { return mIsDragged; }

    // How far the content must move so that no gap shows.
    glm::vec2 WayBack() const;

    // Overrides have to call the base's version, perhaps with a changed event.
    void PointerPressed(const PointerEvent& inEvent) override;
    void DragStarted(const PointerEvent& inEvent) override;
    void Dragged(const PointerEvent& inEvent) override;
    void DragEnded(const PointerEvent& inEvent) override;
    bool TakesDrag(const PointerEvent& inEvent) override;
    void Scrolled(const PointerEvent& inEvent, glm::vec2 inSteps) override;

protected:
    void Disabled() override;
    void LateStep() override;
    // Moves the content by itself; during a drag, only measures its speed.
    virtual void Glide(float inSeconds);

    void MoveContent(glm::vec2 inWay);

private:
    Area ContentInView() const;

    Ref<Rectangle> mContent;
    Ref<Rectangle> mViewport;
    bool mIsHorizontal = false;
    bool mIsVertical = true;
    bool mHasInertia = true;
    float mElasticity = 0.1f;
    float mSlowdown = 0.135f; // the part of the speed that is left after a second

    bool mIsDragged = false;
    glm::vec2 mVelocity{0};
    glm::vec2 mGrip{0};       // where the drag began, in the viewport
    glm::vec2 mGrippedAt{0};  // where the content was then
    glm::vec2 mLastOffset{0}; // of the content in the last frame
};
