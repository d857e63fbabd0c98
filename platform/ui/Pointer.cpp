/*
 * Turns input events into touches and tells the components concerned. Press records a touch with
 * the handlers found at that moment, Move updates it and may make it a drag, and Release removes
 * it before it tells anyone. Handlers may destroy objects or change the interface, so objects are
 * held as Ref and called through Tell. Presses, releases and pinch gather during a frame until
 * EndFrame clears them, so they have to be read before that.
 */
#include "platform/ui/Pointer.h"

#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/ScrollView.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace {

// The way in layout units after which a touch is a drag: a trembling finger still clicks.
constexpr float dragWay = 16;
// One step of the wheel counts as two fingers moving apart by this distance, in layout units.
constexpr float wheelPinch = 60;
// In layout units a second: a slower list seems to stand still.
constexpr float glideSpeed = 100;
// In seconds. A guarded control ignores touches this soon after it appeared, after any tap, and after a tap
// on something else in the same place.
constexpr double timeToSee = 0.3, pauseInSeries = 0.4, pauseToLook = 0.7;
// After this many calm presses that were refused, the user means it, and pauseToLook no longer applies.
constexpr int mostRefusals = 2;

// Counts in both directions: a time of 100 is past when the clock shows 5, so a clock that was set
// back doesn't block taps until it catches up.
bool IsPast(double inTime, double inPause) { return std::abs(Clock::GameSeconds() - inTime) >= inPause; }

// Null if the component is off or isn't such a handler. Handlers aren't derived from Component,
// which is why this takes a dynamic_cast.
template <class Handler> Handler* HandlerOn(Component& inComponent) {
    return inComponent.IsOn() ? dynamic_cast<Handler*>(&inComponent) : nullptr;
}

// The nearest object at or above that handles this kind of event.
template <class Handler> Object* FindHandler(Object* inObject) {
    for (Object* object = inObject; object; object = object->Parent())
        for (auto& component : object->Components())
            if (HandlerOn<Handler>(*component)) return object;
    return nullptr;
}

// Stops the lists around the object that are still gliding. False if none was.
bool StopGlide(Object* inObject) {
    bool hasStopped = false;
    for (Object* object = inObject; object; object = object->Parent()) {
        auto* list = object->Find<ScrollView>();
        // A list below this speed keeps moving and doesn't count as stopped, so the touch can
        // still click.
        if (!list || glm::length(list->Velocity()) < glideSpeed) continue;
        list->SetVelocity({0, 0});
        hasStopped = true;
    }
    return hasStopped;
}

// Calls all handlers on the object, if it still exists and is shown. An error in one doesn't stop the others.
template <class Handler, class Work> void Tell(const Ref<Object>& inObject, Work inWork) {
    if (!inObject) return;
    // Object and size are checked again in each round, because a handler may destroy the object or
    // change its components.
    for (size_t i = 0; inObject && i < inObject->Components().size(); i++) {
        try {
            if (auto* handler = HandlerOn<Handler>(*inObject->Components()[i])) inWork(*handler);
        } catch (const std::exception& exception) {
            Log::Exception(exception);
        }
    }
}

}

bool HasDragHandlerAbove(const Object& inObject) { return FindHandler<DragHandler>(inObject.Parent()); }

bool Pointers::Holds(const std::vector<int>& inPointers, int inPointer) {
    return std::find(inPointers.begin(), inPointers.end(), inPointer) != inPointers.end();
}

void Pointers::Handle(const InputEvent& inEvent) {
    switch (inEvent.kind) {
    case InputEvent::Kind::PointerDown:
        Press(inEvent.pointer, inEvent.position);
        break;
    case InputEvent::Kind::PointerMove:
        Move(inEvent.pointer, inEvent.position);
        break;
    case InputEvent::Kind::PointerUp:
        Release(inEvent.pointer, inEvent.position);
        break;
    case InputEvent::Kind::Scroll: {
        // At 2 pixels a unit, one step adds 60 * 2 = 120 pixels, whether or not anything handles
        // the wheel.
        mPinch += inEvent.scroll.y * wheelPinch * Canvas::PixelsPerUnit();
        PointerEvent event{
            .pointer = inEvent.pointer, .position = inEvent.position, .pressedAt = inEvent.position};
        Tell<WheelHandler>(FindHandler<WheelHandler>(Interface::Get().ElementAt(inEvent.position)),
                           [&](WheelHandler& handler) { handler.Scrolled(event, inEvent.scroll); });
        break;
    }
    default:
        break;
    }
}

void Pointers::EndFrame() {
    mPressedNow.clear();
    mReleasedNow.clear();
    mPinch = 0;
    // Movement in the next frame is measured from here.
    for (auto& [pointer, position] : mPositions)
        mPositionsBefore[pointer] = position;
}

glm::vec2 Pointers::Position(int inPointer) const {
    auto position = mPositions.find(inPointer);
    return position != mPositions.end() ? position->second : glm::vec2(0);
}

// Zero in the frame of the press, because the earlier position belongs to the touch before: a
// finger lifted at 100 and put down at 600 has not moved by 500.
glm::vec2 Pointers::Movement(int inPointer) const {
    auto before = mPositionsBefore.find(inPointer);
    return IsHeld(inPointer) && !WasPressedNow(inPointer) && before != mPositionsBefore.end()
               ? Position(inPointer) - before->second
               : glm::vec2(0);
}

bool Pointers::IsOverInterface(int inPointer) const {
    auto touch = mTouches.find(inPointer);
    return touch != mTouches.end() && touch->second.isOnElement;
}

bool Pointers::IsPressing(const Object& inObject) const {
    return std::any_of(mTouches.begin(), mTouches.end(), [&](auto& entry) {
        const Touch& touch = entry.second;
        return touch.clickHandler == &inObject && touch.isOnClickHandler && !touch.hasDragged;
    });
}

bool Pointers::TakesTouch(Object& inElement, glm::vec2 inPosition) const {
    Object* object = FindHandler<ClickHandler>(&inElement);
    std::optional<ClickHandler::Guard> guard;
    Tell<ClickHandler>(object, [&](ClickHandler& handler) {
        // If several components on the object have a guard, the last one counts.
        if (auto own = handler.GetGuard()) guard = own;
    });
    // A guard that isn't strict lets the object that was clicked last be clicked again without a
    // pause.
    if (!guard || (!guard->isStrict && mClicked == object)) return true; // may be pressed repeatedly
    constexpr float reach = 80; // of a finger that stays in its place, in layout units
    bool isInPlaceOfAnother =
        mClicked != object && glm::distance(inPosition, mClickedAt) < reach * Canvas::PixelsPerUnit();
    bool hasToLook = guard->isStrict && isInPlaceOfAnother && mRefusals < mostRefusals;
    // Both waits must be over. Take a strict control that appeared 1 s ago, tapped 0.5 s after a
    // click on something else 30 units away: 0.5 is less than 0.7, so it refuses. After two
    // counted refusals 0.4 s is enough, and the same tap is taken.
    return IsPast(guard->since, timeToSee) && IsPast(mTappedAt, hasToLook ? pauseToLook : pauseInSeries);
}

void Pointers::KeepOff() { mTappedAt = Clock::GameSeconds(); }

void Pointers::Press(int inPointer, glm::vec2 inPosition) {
    // Stored even if the press is ignored below, so Position knows pointers that have no touch.
    mPositions[inPointer] = inPosition;
    if (mTouches.contains(inPointer) || (!allowsSeveral && !mTouches.empty())) return;
    mPressedNow.push_back(inPointer);
    Object* element = Interface::Get().ElementAt(inPosition);
    Touch& touch = mTouches[inPointer];
    touch.event = {inPointer, inPosition, inPosition, {0, 0}, element};
    touch.isOnElement = element;
    touch.pressHandler = FindHandler<PressHandler>(element);
    touch.clickHandler = FindHandler<ClickHandler>(element);
    // StopGlide comes first because it has to act in any case; if it stopped a list, the guard
    // isn't asked.
    if (StopGlide(element) || (element && !TakesTouch(*element, inPosition))) {
        // This is what refuses the click: without a handler, LookBelow finds the touch on nothing
        // to click. Press handlers are still told.
        touch.clickHandler = nullptr;
        // Only a press after a calm pause counts as a refusal; hasty tapping starts the count
        // again. This must be worked out before KeepOff overwrites the time of the last tap.
        mRefusals = IsPast(mTappedAt, pauseInSeries) ? mRefusals + 1 : 0;
        KeepOff();
    }
    touch.isOnClickHandler = true;
    Enter(touch, element);
    // A copy, since a handler may end this touch and destroy the original.
    PointerEvent event = touch.event;
    Tell<PressHandler>(Ref(touch.pressHandler),
                       [&](PressHandler& handler) { handler.PointerPressed(event); });
}

void Pointers::Move(int inPointer, glm::vec2 inPosition) {
    // Read before it is overwritten, as the pinch needs the old distance too.
    glm::vec2 before = Position(inPointer);
    mPositions[inPointer] = inPosition;
    auto found = mTouches.find(inPointer);
    if (found == mTouches.end()) return;
    if (mTouches.size() == 2) {
        glm::vec2 other = Position(mTouches.begin()->first == inPointer ? mTouches.rbegin()->first
                                                                        : mTouches.begin()->first);
        // The change in distance: with the other finger at 0, a move from 100 to 130 adds 30, and
        // the way back takes it off again.
        mPinch += glm::distance(inPosition, other) - glm::distance(before, other);
    }

    Touch& touch = found->second;
    touch.event.delta = inPosition - touch.event.position;
    touch.event.position = inPosition;
    float way = glm::distance(inPosition, touch.event.pressedAt);
    // If no handler takes the drag, each later move beyond this distance asks again, and until one
    // does the touch can still click.
    if (!touch.hasDragged && way > dragWay * Canvas::PixelsPerUnit()) StartDrag(touch);
    LookBelow(touch);
    // The move that starts a drag is reported here as well, so DragStarted is followed by a first
    // Dragged with the same event.
    if (touch.hasDragged) {
        PointerEvent event = touch.event;
        Tell<DragHandler>(Ref(touch.dragHandler), [&](DragHandler& handler) { handler.Dragged(event); });
    }
}

void Pointers::LookBelow(Touch& ioTouch) {
    Object* element = Interface::Get().ElementAt(ioTouch.event.position);
    // Compares handlers, not elements: sliding from a button's icon to its label keeps the click,
    // and a finger that leaves and comes back can click again.
    ioTouch.isOnClickHandler =
        ioTouch.clickHandler && FindHandler<ClickHandler>(element) == ioTouch.clickHandler.Find();
    Enter(ioTouch, element);
}

void Pointers::StartDrag(Touch& ioTouch) {
    PointerEvent event = ioTouch.event;
    // The search begins at the element that was pressed, even if the finger is over another by
    // now.
    for (Object* object = FindHandler<DragHandler>(event.touched.Find()); object;
         object = FindHandler<DragHandler>(object->Parent())) {
        bool isTaken = false;
        // Every handler on the object is asked, and one that agrees is enough; then all of them
        // are told of the drag.
        Tell<DragHandler>(*object, [&](DragHandler& handler) { isTaken |= handler.TakesDrag(event); });
        if (!isTaken) continue;
        ioTouch.hasDragged = true;
        ioTouch.dragHandler = *object;
        Tell<DragHandler>(*object, [&](DragHandler& handler) { handler.DragStarted(event); });
        return;
    }
}

void Pointers::Release(int inPointer, glm::vec2 inPosition) {
    // The release of a press that was ignored ends here.
    if (!mTouches.contains(inPointer)) return;
    // A release in a new place counts as a last move, so that it can still start a drag or reach
    // the drag's handler.
    if (inPosition != Position(inPointer)) Move(inPointer, inPosition);
    // What was pressed may have moved away from under a finger that kept still.
    LookBelow(mTouches[inPointer]);
    mReleasedNow.push_back(inPointer);
    // Removed first: the handlers may ask what is held, or open another screen.
    Touch touch = std::move(mTouches[inPointer]);
    mTouches.erase(inPointer);
    const PointerEvent& event = touch.event;
    Tell<PressHandler>(touch.pressHandler, [&](PressHandler& handler) { handler.PointerReleased(event); });
    if (!touch.hasDragged && touch.isOnClickHandler) {
        // All of this is set before the handlers run, so that guarded controls on a screen they
        // open already see this click.
        KeepOff();
        mClicked = touch.clickHandler;
        mClickedAt = event.position;
        mRefusals = 0;
        Tell<ClickHandler>(touch.clickHandler, [&](ClickHandler& handler) { handler.PointerClicked(event); });
    }
    if (touch.hasDragged)
        Tell<DragHandler>(touch.dragHandler, [&](DragHandler& handler) { handler.DragEnded(event); });
    // With no element below, everything still entered is told that the pointer left.
    Enter(touch, nullptr);
}

void Pointers::Enter(Touch& ioTouch, Object* inElement) {
    std::vector<Ref<Object>> now;
    for (Object* object = FindHandler<HoverHandler>(inElement); object;
         object = FindHandler<HoverHandler>(object->Parent()))
        now.emplace_back(*object);
    // Most moves stay within the same objects and end here.
    if (now == ioTouch.entered) return;
    // The new list is stored before anyone is told. Objects in both lists hear nothing: from one
    // button to another in the same panel, the buttons are told but the panel isn't.
    std::vector<Ref<Object>> before = std::exchange(ioTouch.entered, now);
    PointerEvent event = ioTouch.event;
    auto holds = [](const std::vector<Ref<Object>>& list, const Ref<Object>& object) {
        return std::find(list.begin(), list.end(), object) != list.end();
    };
    for (const Ref<Object>& object : before)
        if (!holds(now, object))
            Tell<HoverHandler>(object, [&](HoverHandler& handler) { handler.PointerLeft(event); });
    for (const Ref<Object>& object : now)
        if (!holds(before, object))
            Tell<HoverHandler>(object, [&](HoverHandler& handler) { handler.PointerEntered(event); });
}

// Takes the normal path of a touch, so guards apply, and an element that covers the centre gets
// the click instead.
void Pointers::Click(Object& inObject) {
    glm::vec2 centre = Rectangle::Of(inObject).PointToWorld(Rectangle::Of(inObject).Own().Centre());
    Press(0, centre);
    Release(0, centre);
}
