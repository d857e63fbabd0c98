/*
 * Feeds pointer events to an Interface by hand and checks who hears what, and in which order. Send
 * clears the shared string story, hands one event to the pointers and returns what the listeners
 * wrote meanwhile, so an expectation covers a single event. Boxes are placed from the lower left
 * corner of their parent, and right under the screen these are also the pointer's coordinates. The
 * clock stands still until Frame moves it by 0.05 and steps the world, which scroll views need to
 * run on and spring back. Within a test, later parts go on with the state that earlier ones left.
 */
#include "platform/base/Clock.h"
#include "platform/scene/World.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Interface.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Toggle.h"

#include <gtest/gtest.h>

namespace {

// Written by the listeners and the toggle callbacks. The fixture empties it too, so nothing of an
// earlier test leaks in.
std::string story;

// Writes down the events it gets.
class Listener : public Component,
                 public PressHandler,
                 public ClickHandler,
                 public DragHandler,
                 public HoverHandler {
public:
    COMPONENT(Listener, Component)
    std::string name;
    // When false, a drag goes to a handler further up, while presses still arrive here.
    bool takesDrags = true;

    void Say(std::string_view inWhat) {
        // A named listener writes "a.press ", a nameless one "press ". The blank at the end is
        // part of the expected strings.
        story += fmt::format("{}{}{} ", name, name.empty() ? "" : ".", inWhat);
    }
    void PointerPressed(const PointerEvent&) override { Say("press"); }
    void PointerReleased(const PointerEvent&) override { Say("release"); }
    void PointerClicked(const PointerEvent&) override { Say("click"); }
    bool TakesDrag(const PointerEvent&) override { return takesDrags; }
    void DragStarted(const PointerEvent&) override { Say("start"); }
    // Only the horizontal part is written, so a straight vertical drag reads "drag0".
    void Dragged(const PointerEvent& inEvent) override { Say(fmt::format("drag{}", inEvent.delta.x)); }
    void DragEnded(const PointerEvent&) override { Say("end"); }
    void PointerEntered(const PointerEvent&) override { Say("enter"); }
    void PointerLeft(const PointerEvent&) override { Say("leave"); }
};
COMPONENT_TYPE(Listener)

class PointerTest : public testing::Test {
protected:
    PointerTest() {
        Clock::StepByHand(DateTime(2026, 1, 1));
        story.clear();
        // Members are built before this body runs, so the world, the screen object and the
        // interface exist by now.
        screen.Add<Canvas>();
    }
    ~PointerTest() override { Clock::Reset(); }

    Object& AddBox(Object& inParent, Area inPlace) {
        Object& box = inParent.AddChild("box");
        Rectangle& rectangle = Rectangle::Of(box);
        // With both anchors on the parent's lower left corner, offsets are plain parent
        // coordinates: {{100, 0}, {200, 100}} is a box 100 wide that begins 100 from the left.
        rectangle.SetAnchors({0, 0});
        rectangle.SetOffsets(inPlace.min, inPlace.max);
        return box;
    }
    Listener& AddListener(Object& inParent, Area inPlace, std::string inName = "") {
        auto& listener = AddBox(inParent, inPlace).Add<Listener>();
        listener.name = std::move(inName);
        return listener;
    }
    using Kind = InputEvent::Kind;
    std::string Send(Kind inKind, glm::vec2 inPosition, int inPointer = 0) {
        story.clear();
        // No frame runs here, so the handlers must be called within Handle for story to hold
        // anything.
        ui.GetPointers().Handle({.kind = inKind, .pointer = inPointer, .position = inPosition});
        return story;
    }
    void Frame() {
        Clock::Pass(0.05);
        world.Step();
    }

    World world;
    Object& screen = world.LoadNow("Test").AddRoot("screen");
    // Takes the world, so it must stay declared after it. Members are destroyed in reverse order,
    // the interface first.
    Interface ui{world};
};

}

TEST_F(PointerTest, OneTouchTellsItsEventsInOrder) {
    AddListener(screen, {{0, 0}, {100, 100}});
    EXPECT_EQ(Send(Kind::PointerDown, {50, 50}), "enter press ");
    // A shift of 5 is too small to start a drag, so the release still makes a click.
    EXPECT_EQ(Send(Kind::PointerMove, {55, 50}), "");
    EXPECT_EQ(Send(Kind::PointerUp, {55, 50}), "release click leave ");

    // A drag takes the click's place. Its end comes before the pointer leaves.
    Send(Kind::PointerDown, {50, 50});
    // The first drag event carries the whole way since the press, 80 - 50 = 30, the next one just
    // its own step, 70 - 80 = -10.
    EXPECT_EQ(Send(Kind::PointerMove, {80, 50}), "start drag30 ");
    EXPECT_EQ(Send(Kind::PointerMove, {70, 50}), "drag-10 ");
    EXPECT_EQ(Send(Kind::PointerUp, {70, 50}), "release end leave ");
    // Nothing lies at this point, so no handler hears the press.
    EXPECT_EQ(Send(Kind::PointerDown, {500, 500}), "");
    EXPECT_FALSE(ui.GetPointers().IsOverInterface(0));
}

TEST_F(PointerTest, WhatIsDraggedIsHeldOverOthers) {
    Listener& a = AddListener(screen, {{0, 0}, {100, 100}}, "a");
    AddListener(screen, {{100, 0}, {200, 100}}, "b");
    // The picture that follows the finger lets touches through.
    Object& shown = AddBox(screen, {{0, 0}, {200, 100}});
    shown.Add<Image>();
    // The picture covers both boxes and comes after them, so without this it would catch the
    // touches meant for a and b.
    shown.Add<OpacityGroup>().SetReceivesPointer(false);

    Send(Kind::PointerDown, {50, 50});
    // The drag stays with a, though b is now under the finger. As b was never pressed by this
    // finger, the release later brings it neither release nor click, just leave.
    EXPECT_EQ(Send(Kind::PointerMove, {150, 50}), "a.start a.leave b.enter a.drag100 ");
    // Another finger has a touch of its own.
    EXPECT_EQ(Send(Kind::PointerDown, {120, 50}, 1), "b.enter b.press ");
    EXPECT_EQ(Send(Kind::PointerUp, {120, 50}, 1), "b.release b.click b.leave ");
    EXPECT_EQ(Send(Kind::PointerUp, {150, 50}), "a.release a.end b.leave ");

    // Hidden in the middle of a drag, it hears no end.
    Send(Kind::PointerDown, {50, 50});
    Send(Kind::PointerMove, {90, 50});
    a.GetObject().SetActive(false);
    // The finger is still within a's box, so the silence comes from hiding it: release and leave
    // are missing too.
    EXPECT_EQ(Send(Kind::PointerUp, {90, 50}), "");
}

TEST_F(PointerTest, EventsGoToTheNearestThatHandlesThem) {
    Listener& outer = AddListener(screen, {{0, 0}, {300, 300}}, "outer");
    Object& label = AddBox(outer.GetObject(), {{0, 0}, {100, 100}});
    // The picture can be hit but handles no events, so the touch passes up to outer.
    label.Add<Image>();
    Listener& card = AddListener(outer.GetObject(), {{100, 0}, {200, 100}}, "card");
    card.takesDrags = false;
    EXPECT_EQ(Send(Kind::PointerDown, {50, 50}), "outer.enter outer.press ");
    Send(Kind::PointerUp, {50, 50});
    // Enter goes to the card and to outer around it, the inner one first. The press goes to the
    // nearest alone.
    EXPECT_EQ(Send(Kind::PointerDown, {150, 50}), "card.enter outer.enter card.press ");
    // The card refuses the drag, so outer takes it, but the release still goes to the card, which
    // was pressed. Once a drag has begun there is no click.
    EXPECT_EQ(Send(Kind::PointerMove, {150, 90}), "outer.start outer.drag0 ");
    EXPECT_EQ(Send(Kind::PointerUp, {150, 90}), "card.release outer.end card.leave outer.leave ");

    struct Case {
        const char* name;
        std::function<void()> change;
        std::string expected;
    };
    auto& canvas = screen.Get<Canvas>();
    auto& group = card.GetObject().Add<OpacityGroup>();
    // The rows build on each other, as a change stays in force for those after it. In the third
    // row the card already lets touches through, so with outer switched off nobody is left to hear
    // them.
    const Case cases[] = {
        {"opacity 0 alone still takes touches", [&] { group.SetOpacity(0); },
         "card.enter outer.enter card.press "},
        {"a group that lets them through", [&] { group.SetReceivesPointer(false); },
         "outer.enter outer.press "},
        {"a component switched off", [&] { outer.SetEnabled(false); }, ""},
        {"a canvas switched off",
         [&] {
             // On again, so that the silence of this row comes from the canvas and not from the
             // row before.
             outer.SetEnabled(true);
             canvas.SetEnabled(false);
         },
         ""},
    };
    for (const Case& row : cases) {
        SCOPED_TRACE(row.name);
        row.change();
        EXPECT_EQ(Send(Kind::PointerDown, {150, 50}), row.expected);
        // Ends the touch, so that the next row begins with a fresh press.
        Send(Kind::PointerUp, {150, 50});
    }
}

TEST_F(PointerTest, LockedButtonsDoNothing) {
    auto& button = AddBox(screen, {{0, 0}, {100, 100}}).Add<Button>();
    int clicks = 0;
    button.onClick.ListenAlways([&] { clicks++; });
    auto click = [&] { ui.GetPointers().Click(button.GetObject()); };
    click();
    button.SetInteractable(false);
    click();
    button.SetInteractable(true);
    screen.Add<OpacityGroup>().SetUsable(false);
    click();
    // Of three clicks through the pointers the first counts. The second meets a locked button, the
    // third a group above it that is not usable.
    EXPECT_EQ(clicks, 1);
    // Called directly, the button clicks although the group is still not usable.
    button.Click();
    EXPECT_EQ(clicks, 2);

    // Its screen goes away under the finger.
    screen.Get<OpacityGroup>().SetUsable(true);
    Send(Kind::PointerDown, {50, 50});
    screen.Get<Canvas>().SetEnabled(false);
    Send(Kind::PointerUp, {50, 50});
    EXPECT_EQ(clicks, 2);
}

TEST_F(PointerTest, OneOfAGroupIsOn) {
    // No toggle is handed to the group. It sits on their parent object, which is enough for them
    // to belong to it.
    auto& group = screen.Add<ToggleGroup>();
    std::vector<Toggle*> toggles;
    for (int i = 0; i < 3; i++) {
        auto at = static_cast<float>(i) * 100;
        toggles.push_back(&AddBox(screen, {{at, 0}, {at + 100, 100}}).Add<Toggle>());
        // The index is captured by value, since the callbacks run after the loop variable is gone.
        toggles[i]->onChange.ListenAlways(
            [i](bool isOn) { story += fmt::format("{}{} ", i, isOn ? "on" : "off"); });
    }
    auto click = [&](size_t i) {
        story.clear();
        ui.GetPointers().Click(toggles[i]->GetObject());
        return story;
    };
    EXPECT_EQ(click(0), "0on ");
    EXPECT_EQ(click(2), "0off 2on ");
    // A second press on the lit one is heard, but cannot switch it off; code cannot either.
    EXPECT_EQ(click(2), "2on ");
    story.clear();
    toggles[2]->SetValue(false);
    EXPECT_EQ(story, "");
    EXPECT_EQ(group.Lit(), toggles[2]);

    // Now a press on the lit toggle turns it off. Taking the permission back lights nothing by
    // itself, so Lit is null after that.
    group.SetAllowsNone(true);
    EXPECT_EQ(click(2), "2off ");
    group.SetAllowsNone(false);
    EXPECT_EQ(group.Lit(), nullptr);
    // Though set silently, toggle 1 counts as the lit one, so the click on 0 turns it off and that
    // is heard.
    toggles[1]->SetValueSilently(true);
    EXPECT_EQ(click(0), "1off 0on ");
}

TEST_F(PointerTest, ScrollViewsFollowRunOnAndSpringBack) {
    Object& view = AddBox(screen, {{0, 0}, {400, 1000}});
    // The content is 3000 high in a view of 1000, so 2000 can scroll by. Its top meets the view's
    // top, which is position 1, and the row at 2500 to 2900 shows at 500 to 900 in the view.
    Object& content = AddBox(view, {{0, -2000}, {400, 1000}});
    Object& row = AddBox(content, {{0, 2500}, {400, 2900}});
    Object& strip = AddBox(row, {{0, 0}, {800, 400}});
    auto& list = view.Add<ScrollView>();
    list.SetContent(Rectangle::Of(content));
    auto& inner = row.Add<ScrollView>();
    inner.SetContent(Rectangle::Of(strip));
    inner.SetAxes(true, false);
    Frame();
    EXPECT_EQ(list.Position(), glm::vec2(0, 1));
    EXPECT_EQ(inner.Position(), glm::vec2(0, 1));

    // Each takes the drags along its own axis.
    Send(Kind::PointerDown, {300, 700});
    // Two steps of 50, but the one that starts the drag does not scroll. The strip is 800 wide in
    // a row of 400, so the position becomes 50 / 400 = 0.125.
    for (float x = 250; x >= 200; x -= 50) {
        Send(Kind::PointerMove, {x, 700});
        Frame();
    }
    Send(Kind::PointerUp, {200, 700});
    EXPECT_EQ(list.Position().y, 1);
    EXPECT_FLOAT_EQ(inner.Position().x, 0.125f);

    Send(Kind::PointerDown, {200, 500});
    // Five steps of 100, of which four scroll: 400 of 2000, from 1 down to 0.8. The finger covers
    // 100 per 0.05, a speed of 2000, so the list must still be well above 500 after the release.
    for (float y = 600; y <= 1000; y += 100) {
        Send(Kind::PointerMove, {200, y});
        Frame();
    }
    float before = list.Position().y;
    EXPECT_FLOAT_EQ(before, 1 - 400 / 2000.0f);
    Send(Kind::PointerUp, {200, 1000});
    Frame();
    float after = list.Position().y;
    EXPECT_LT(after, before);
    EXPECT_GT(list.Velocity().y, 500);
    // A touch that stops it presses nothing.
    Object& buy = AddListener(content, {{0, 0}, {400, 3000}}).GetObject();
    Send(Kind::PointerDown, {200, 500});
    EXPECT_EQ(Send(Kind::PointerUp, {200, 500}), "release leave ");
    buy.SetActive(false);
    Frame();
    EXPECT_EQ(list.Position().y, after);

    // Past an end it follows less and less, and comes back.
    list.SetPosition({0, 1});
    Send(Kind::PointerDown, {200, 900});
    Send(Kind::PointerMove, {200, 880});
    Send(Kind::PointerMove, {200, 480});
    // At rest the middle of the content is at (-2000 + 1000) / 2 = -500. The last move pulls 400
    // further down, but the content may follow by 100 to 300 at the most.
    float pulled = Rectangle::Of(content).Offset().y;
    EXPECT_LT(pulled, -500 - 100);
    EXPECT_GT(pulled, -500 - 300);
    Send(Kind::PointerUp, {200, 480});
    // Twenty frames pass 1.0 in all, enough to settle on exactly 1 with no speed left.
    for (int i = 0; i < 20; i++)
        Frame();
    EXPECT_EQ(list.Position().y, 1);
    EXPECT_EQ(list.Velocity().y, 0);
}
