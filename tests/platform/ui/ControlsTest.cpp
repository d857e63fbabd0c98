/*
 * Works the controls of one screen as a user would, with touches, typed text and pauses, and
 * checks what they report to their listeners. The fixture loads the screen with the clock in its
 * hand and runs one frame, so that the controls have their places before a test aims at them.
 * Touches go through the pointers of the interface, typed text through the static handler of the
 * text input, and Frame moves time on by 0.05 seconds. Many checks depend on how many frames lie
 * between two touches.
 */
#include "platform/base/Clock.h"
#include "platform/base/Text.h"
#include "platform/scene/World.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Dropdown.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Label.h"
#include "platform/ui/PageCarousel.h"
#include "platform/ui/Slider.h"
#include "platform/ui/TextInput.h"
#include "platform/ui/Toggle.h"
#include "tests/platform/ui/WrittenContent.h"

#include <gtest/gtest.h>

namespace {

// A screen with one control of each kind, as a scene file makes them.
class ControlsTest : public testing::Test {
protected:
    ControlsTest() {
        Clock::StepByHand(DateTime(2026, 1, 1));
        content.Write("scenes/Controls", R"(
            <screen>
                <column>
                    <slider id="slider" max="10" isWhole="true"/>
                    <input id="input" limit="8"/>
                    <dropdown id="dropdown" options="Coastal League, Elite League, Super League"/>
                    <button id="buy" isGuarded="true" text="Buy"/>
                    <button id="next" isGuarded="true" text="Buy"/>
                    <pages id="pages" height="300"> <box/> <box/> <box/> </pages>
                    <pages id="late" height="300" active="false"> <box/> <box/> </pages>
                </column>
            </screen>)");
        root = &world.LoadNow("Controls").Root(0);
        Frame();
    }
    ~ControlsTest() override { Clock::Reset(); }

    // Finds a control by its id in the one column of the scene. The column has no id and is found
    // by the name of its tag.
    template <class T> T& Get(const char* inId) {
        return root->FindChild("column")->FindChild(inId)->Get<T>();
    }
    void Frame() {
        Clock::Pass(0.05);
        world.Step();
    }
    using Kind = InputEvent::Kind;
    void Touch(Kind inKind, glm::vec2 inPosition) {
        ui.GetPointers().Handle({.kind = inKind, .position = inPosition});
    }
    // A point at half the height of the control, from its lower left and upper right corners.
    // Shares above 1 are allowed and lie beyond its right edge.
    static glm::vec2 PointIn(const Component& inControl, float inAcross) {
        auto corners = Rectangle::Of(inControl.GetObject()).Corners();
        return corners[0] + (corners[2] - corners[0]) * glm::vec2(inAcross, 0.5f);
    }

    WrittenContent content;
    World world;
    Interface ui{world};
    Object* root;
};

}

TEST_F(ControlsTest, SliderFollowsTheFingerInItsSteps) {
    auto& slider = Get<Slider>("slider");
    std::vector<float> heard;
    slider.onChange.ListenAlways([&](float value) { heard.push_back(value); });
    Touch(Kind::PointerDown, PointIn(slider, 0.5f));
    Touch(Kind::PointerMove, PointIn(slider, 0.51f));
    Touch(Kind::PointerMove, PointIn(slider, 0.8f));
    Touch(Kind::PointerMove, PointIn(slider, 1.4f));
    Touch(Kind::PointerUp, PointIn(slider, 1.4f));
    // The value is rounded to whole steps and kept in range: 0.5 gives 5, 0.51 gives 5.1 and so 5
    // again, which isn't reported, 0.8 gives 8, and 1.4 would be 14 but stops at 10.
    EXPECT_EQ(heard, (std::vector<float>{5, 8, 10}));
    slider.SetValueSilently(3.4f);
    // The silent 3.4 has become 3, so setting 3 is no change and the listener isn't called.
    slider.SetValue(3);
    EXPECT_EQ(slider.Share(), 0.3f);
    EXPECT_EQ(heard.size(), 3u);
}

TEST_F(ControlsTest, TextInputTakesWhatIsTypedWhileSelected) {
    auto& input = Get<TextInput>("input");
    std::vector<std::string> heard;
    input.onChange.ListenAlways([&](const std::string& text) { heard.push_back(text); });
    auto type = [](std::string text) { TextInput::Handle({.kind = Kind::Text, .text = std::move(text)}); };
    auto press = [](InputEvent::EditKey key) { TextInput::Handle({.kind = Kind::Key, .key = key}); };
    // Nothing is selected yet, so this text goes nowhere.
    type("lost");
    ui.GetPointers().Click(input.GetObject());
    type("Kö");
    // The line break is dropped and the input stays selected, as the keys that follow still reach
    // it.
    type("ln\n");
    press(InputEvent::EditKey::Left);
    press(InputEvent::EditKey::Left);
    // The cursor stands between ö and l. The whole letter goes, though it takes two bytes, and the
    // next one is put in at the same place.
    press(InputEvent::EditKey::Backspace);
    type("o");
    EXPECT_EQ(heard, (std::vector<std::string>{"Kö", "Köln", "Kln", "Koln"}));
    type("onial club");
    // Four letters are there and eight are allowed, so "onia" still fits behind "Ko" and the rest
    // is dropped.
    EXPECT_EQ(input.Text(), "Koonialn");
    input.SetText("Шахтёр");
    // Setting the text has moved the cursor to its end. Six letters leave room for two more,
    // although they already fill twelve bytes.
    type("-50");
    EXPECT_EQ(input.Text(), "Шахтёр-5") << "letters count, not bytes";

    // A touch elsewhere ends it.
    Touch(Kind::PointerDown, {5, 5});
    Frame();
    EXPECT_FALSE(input.IsSelected());
    Touch(Kind::PointerUp, {5, 5});
}

TEST_F(ControlsTest, TextInputFollowsAListenerThatCorrectsTheText) {
    auto& input = Get<TextInput>("input");
    // Changes the text from within the report of its change. After the blank is taken out again,
    // the cursor must stand behind the "a", or the "b" would land in the wrong place.
    input.onChange.ListenAlways(
        [&](const std::string& text) { input.SetText(Text::Replace(text, " ", "")); });
    input.Select();
    for (const char* letter : {"a", " ", "b"})
        TextInput::Handle({.kind = Kind::Text, .text = letter});
    EXPECT_EQ(input.Text(), "ab");
}

TEST_F(ControlsTest, DropdownOpensAListOverAllElse) {
    auto& dropdown = Get<Dropdown>("dropdown");
    int32_t heard = -1;
    dropdown.onChange.ListenAlways([&](int32_t value) { heard = value; });
    ui.GetPointers().Click(dropdown.GetObject());
    Frame();
    std::vector<Ref<Toggle>> options = root->FindAllBelow<Toggle>();
    // Stops the test on a mismatch, since the next lines read the options by index.
    ASSERT_EQ(options.size(), 3u);
    EXPECT_TRUE(options[0]->Value());
    ui.GetPointers().Click(options[2]->GetObject());
    EXPECT_EQ(heard, 2);
    EXPECT_EQ(dropdown.GetObject().FindBelow<Label>()->Text(), "Super League");
    // The list is still there right after the choice and is gone after a frame.
    Frame();
    EXPECT_EQ(root->FindBelow<DropdownList>(), nullptr);

    // The back key closes it, and so does leaving the screen.
    ui.GetPointers().Click(dropdown.GetObject());
    // The result tells whether a list was open, so the second call returns false.
    EXPECT_TRUE(DropdownList::CloseOpen());
    EXPECT_FALSE(DropdownList::CloseOpen());
    ui.GetPointers().Click(dropdown.GetObject());
    root->Get<Canvas>().SetEnabled(false);
    Frame();
    Frame();
    EXPECT_EQ(root->FindBelow<DropdownList>(), nullptr);
}

TEST_F(ControlsTest, GuardedButtonTakesOnlyATapThatIsMeant) {
    auto &buy = Get<Button>("buy"), &next = Get<Button>("next");
    int bought = 0;
    for (Button* button : {&buy, &next})
        button->onClick.ListenAlways([&] { bought++; });
    // Ends a hundredth of a second early, so that rounding in the sum of the frames can't add one
    // more. A wait of 0.3 takes six frames, and a wait of 0 takes none.
    auto wait = [&](double seconds) {
        for (double end = Clock::GameSeconds() + seconds - 0.01; Clock::GameSeconds() < end;)
            Frame();
    };
    // Returns how many purchases this one tap has made and sets the count back to zero for the
    // next.
    auto tap = [&](Button& button, double pause) {
        wait(pause);
        ui.GetPointers().Click(button.GetObject());
        return std::exchange(bought, 0);
    };
    wait(1);
    EXPECT_EQ(tap(buy, 0), 1);
    // A refused tap starts the pause anew: the second one comes 0.6 seconds after the accepted
    // tap, yet just 0.3 after the refused one. A pause of 0.5 is enough.
    EXPECT_EQ(tap(buy, 0.3) + tap(buy, 0.3), 0) << "quick taps belong together, however many";
    EXPECT_EQ(tap(buy, 0.5) + tap(next, 0.5), 2);
    // The pause also counts from a tap on another button, here on next.
    EXPECT_EQ(tap(buy, 0.3), 0) << "the second of two may hit another one";

    wait(1);
    buy.GetObject().SetActive(false);
    wait(1);
    buy.GetObject().SetActive(true);
    EXPECT_EQ(tap(buy, 0.2), 0) << "it has just come up";
    EXPECT_EQ(tap(buy, 0.5), 1);
    // With buy gone, the column moves next up to where the finger was. Two taps at intervals of
    // 0.6 seconds are refused and the third is taken, while further down a single pause of 0.8 is
    // enough.
    buy.GetObject().SetActive(false);
    EXPECT_EQ(tap(next, 0.6) + tap(next, 0.6), 0) << "it has come up in the place of another one";
    EXPECT_EQ(tap(next, 0.6), 1) << "he insists";
    wait(1);
    buy.GetObject().SetActive(true);
    wait(1);
    EXPECT_EQ(tap(buy, 0), 1);
    buy.GetObject().SetActive(false);
    EXPECT_EQ(tap(next, 0.8), 1) << "he has stopped to look";
    EXPECT_EQ(tap(next, 0.5), 1);

    // An unguarded button can be pressed at once. If it becomes guarded, a moment has to pass first.
    next.SetGuarded(false);
    EXPECT_EQ(tap(next, 0.1) + tap(next, 0.1), 2);
    wait(1);
    // The last tap was a second ago, so it is the change itself that starts the pause.
    next.SetGuarded(true);
    EXPECT_EQ(tap(next, 0.1), 0);

    // A guarded button that isn't strict takes quick taps, but no second tap meant for something else.
    next.SetStrict(false);
    EXPECT_EQ(tap(next, 1) + tap(next, 0.1) + tap(next, 0.1), 3);
}

TEST_F(ControlsTest, CarouselTurnsPages) {
    auto& pages = Get<PageCarousel>("pages");
    std::vector<int32_t> heard;
    pages.onPage.ListenAlways([&](int32_t page) { heard.push_back(page); });
    auto shown = [&](size_t page) {
        // The page must fill the width of 1080 and have its middle within one unit of the middle
        // of the screen, 540.
        const Rectangle& rectangle = *pages.Content().Below().at(page);
        return std::abs(rectangle.Position().x - 540) < 1 && rectangle.Width() == 1080;
    };
    // The first page isn't reported.
    pages.SetPage(2);
    Frame();
    EXPECT_TRUE(shown(2));
    EXPECT_TRUE(heard.empty());

    // A short quick swipe is enough.
    Touch(Kind::PointerDown, PointIn(pages, 0.3f));
    // Moves 15 percent of the width to the right in three frames, which turns back from page 2 to
    // page 1.
    for (float across : {0.35f, 0.4f, 0.45f}) {
        Touch(Kind::PointerMove, PointIn(pages, across));
        Frame();
    }
    Touch(Kind::PointerUp, PointIn(pages, 0.45f));
    // One second, for the page to slide into place.
    for (int i = 0; i < 20; i++)
        Frame();
    EXPECT_TRUE(shown(1));
    pages.GoTo(1);
    // The swipe reports page 1, and so does GoTo, even though that page is already shown.
    EXPECT_EQ(heard, (std::vector<int32_t>{1, 1}));

    // A carousel that appears after a frame's steps is still laid out in that frame.
    auto& late = Get<PageCarousel>("late");
    // Chosen while the carousel is still hidden, so it has to be remembered until the first
    // layout.
    late.SetPage(1);
    late.GetObject().SetActive(true);
    Rectangle::LayOutAll();
    const Rectangle& page = *late.Content().Below().at(1);
    EXPECT_EQ(page.Width(), 1080);
    EXPECT_NEAR(page.Position().x, 540, 1);
}
