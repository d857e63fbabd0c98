#pragma once
// Fingers and the mouse: what they touch, and which components are told.
//
// To be told, a component also derives from one of the handlers below:
//
//     class Card : public Component, public DragHandler {
//         void Dragged(const PointerEvent& inEvent) override { ... }
//     };
//
// Each kind of event goes to the nearest object at or above the touched element that handles it, to all of
// its components that do. The order of one touch: entered, pressed, (drag started, dragged...), released,
// clicked, drag ended, left. A drag begins after a short distance and replaces the click. Hidden objects are
// told nothing, not even the end of a drag. A touch that stops a gliding list doesn't click anything.

#include "platform/base/Ref.h"
#include "platform/device/InputEvent.h"
#include "platform/scene/Object.h"

#include <glm/vec2.hpp>
#include <map>
#include <vector>

struct PointerEvent {
    int pointer = 0;       // 0: first finger or left button, 1: second finger or right button, ...
    glm::vec2 position{0}; // device pixels from the bottom left
    glm::vec2 pressedAt{0};
    glm::vec2 delta{0};  // since the last event of this pointer
    Ref<Object> touched; // the element that was pressed
};

class PressHandler {
public:
    virtual ~PressHandler() = default;
    virtual void PointerPressed(const PointerEvent&) {}
    virtual void PointerReleased(const PointerEvent&) {} // wherever the finger is by then
};

class ClickHandler {
public:
    virtual ~ClickHandler() = default;
    virtual void PointerClicked(const PointerEvent&) = 0;
    // For things that spend something or give it up, see Pointers::TakesTouch.
    struct Guard {
        double since = 0;      // when it appeared, in game seconds
        bool isStrict = false; // ignores more than just quick taps
    };
    virtual std::optional<Guard> GetGuard() const { return std::nullopt; }
};

class DragHandler {
public:
    virtual ~DragHandler() = default;
    virtual void DragStarted(const PointerEvent&) {}
    virtual void Dragged(const PointerEvent&) = 0;
    virtual void DragEnded(const PointerEvent&) {}
    // False: the drag goes to the next handler above, such as a list around this one.
    virtual bool TakesDrag(const PointerEvent&) { return true; }
};

// Told when a pressed pointer enters or leaves the object or something in it, even during a drag.
class HoverHandler {
public:
    virtual ~HoverHandler() = default;
    virtual void PointerEntered(const PointerEvent&) = 0;
    virtual void PointerLeft(const PointerEvent&) = 0;
};

// Whether something above the object would take a drag in its place.
bool HasDragHandlerAbove(const Object& inObject);

class WheelHandler {
public:
    virtual ~WheelHandler() = default;
    virtual void Scrolled(const PointerEvent&, glm::vec2 inSteps) = 0;
};

class Pointers {
public:
    void Handle(const InputEvent& inEvent);
    void EndFrame();

    // The state of all pointers; "now" is in this frame.
    bool IsHeld(int inPointer) const { return mTouches.contains(inPointer); }
    bool IsAnyHeld() const { return !mTouches.empty(); }
    size_t Count() const { return mTouches.size(); }
    bool WasPressedNow(int inPointer) const { return Holds(mPressedNow, inPointer); }
    bool WasReleasedNow(int inPointer) const { return Holds(mReleasedNow, inPointer); }
    glm::vec2 Position(int inPointer) const; // the last one known
    glm::vec2 Movement(int inPointer) const; // in this frame
    // Whether it came down on an element rather than on the 3D world behind.
    bool IsOverInterface(int inPointer) const;
    // Whether a pointer presses this object: it came down there, is still on it, and drags nothing.
    bool IsPressing(const Object& inObject) const;
    // By how many pixels the first two pointers moved apart in this frame; a mouse wheel stands in for them.
    float Pinch() const { return mPinch; }

    // False if the element is guarded and the touch was probably meant for something else: for what was there
    // a moment ago, as the second of two quick taps, or as one more tap in the same place.
    bool TakesTouch(Object& inElement, glm::vec2 inPosition) const;
    // To call when something moves under the finger by itself: guarded elements ignore taps for a moment.
    void KeepOff();

    // False: while one finger is down, others are ignored.
    bool allowsSeveral = true;
    // A click in the middle of an element, as if a finger had made it.
    void Click(Object& inObject);

private:
    struct Touch {
        PointerEvent event;
        Ref<Object> pressHandler;
        Ref<Object> clickHandler;
        Ref<Object> dragHandler;
        bool isOnElement = false;      // where it was pressed
        bool isOnClickHandler = false; // now
        bool hasDragged = false;
        std::vector<Ref<Object>> entered; // the innermost first
    };

    static bool Holds(const std::vector<int>& inPointers, int inPointer);
    void Press(int inPointer, glm::vec2 inPosition);
    void Move(int inPointer, glm::vec2 inPosition);
    void Release(int inPointer, glm::vec2 inPosition);
    void LookBelow(Touch& ioTouch);
    void StartDrag(Touch& ioTouch);
    static void Enter(Touch& ioTouch, Object* inElement);

    std::map<int, Touch> mTouches;
    std::map<int, glm::vec2> mPositions;
    std::map<int, glm::vec2> mPositionsBefore; // at the end of the last frame
    std::vector<int> mPressedNow;
    std::vector<int> mReleasedNow;
    float mPinch = 0;
    int mRefusals = 0; // presses refused in a row, with a pause before each

    Ref<Object> mClicked; // the last object that was clicked
    glm::vec2 mClickedAt{0};
    double mTappedAt = -1000; // the last tap, in game seconds, even if it pressed nothing
};
