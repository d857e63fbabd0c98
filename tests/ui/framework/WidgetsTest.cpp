/*
 * Checks the small widgets on a shown screen: Show puts markup on NewsScreen and goes there, Get
 * fetches a component by its path, and IsShown asks whether an object and its parents are active.
 * AnimatedFloat and CountedNumber need no markup and are made directly. Time moves with Frame, and
 * the frame counts in the tests rest on 0.05 seconds for each. Some widgets also need an update
 * call after every frame, which the tests make themselves.
 */
#include "tests/ui/ScreenFixture.h"
#include "ui/framework/AnimatedFloat.h"
#include "ui/framework/AnimationInstructionSet.h"
#include "ui/framework/ButtonVAV.h"
#include "ui/framework/CountdownLabels.h"
#include "ui/framework/CountedNumber.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Screens.h"
#include "ui/framework/SliderVAV.h"
#include "ui/framework/ToggleVAV.h"
#include "ui/framework/UIArrowSelectWidget.h"
#include "ui/framework/UIChangeOverTime.h"
#include "ui/framework/UIColourPalette.h"
#include "ui/framework/UIElementVAV.h"
#include "ui/framework/UISegmentSlider.h"
#include "ui/framework/UISetters.h"

namespace {

// Widgets as scene files make them, on a screen that is shown.
class WidgetsTest : public ScreenFixture {
protected:
    void Show(const std::string& inContent) {
        Write("NewsScreen", inContent);
        Go(UIManager::Screen::NewsScreen);
    }
    template <class T> T& Get(const std::string& inPath) {
        return manager->CurrentScreen()->GetObject().FindChild("column/" + inPath)->template Get<T>();
    }
    bool IsShown(const std::string& inPath) {
        return manager->CurrentScreen()->GetObject().FindChild("column/" + inPath)->IsActiveWithParents();
    }
};
}

TEST_F(WidgetsTest, ASliderHasAMarkForEachStep) {
    Show(R"(<row id='segments' class='UISegmentSlider'>
                <slider id='slider' field='slider'/>
                <row id='marks' field='segmentList'><GridList prefab='#mark'/><box id='mark'/></row>
            </row>)");
    auto& slider = Get<UISegmentSlider>("segments");
    auto& marks = Get<GridList>("segments/marks");
    slider.Setup(0, 8, true, false);
    // The shorter range comes second because the marks of the longer one remain and have to be
    // hidden.
    slider.Setup(0, 5, true, false);
    slider.SetValue(2);
    // The prefab itself is the first mark, so five steps need it and the copies 0 to 3. Copy 4 is
    // a leftover. The value 2 of 5 then gives a share of 0.4.
    EXPECT_TRUE(marks.prefab->IsActive());
    EXPECT_TRUE(marks.Get<Object>(3)->IsActive());
    EXPECT_FALSE(marks.Get<Object>(4)->IsActive()) << "of a longer one before";
    EXPECT_FLOAT_EQ(slider.slider->Share(), 0.4f);
}

TEST_F(WidgetsTest, AListKeepsItsRows) {
    Show("<column id='list'><GridList prefab='#row'/><label id='row'/></column>");
    auto& list = Get<GridList>("list");
    // One round of filling: begin at the first index, take or make the rows, then hide those that
    // remain. The caller switches each row on, since one from an earlier round may be hidden.
    auto fill = [&](int count) {
        list.ResetFromNextIndex();
        for (int i = 0; i < count; i++)
            list.GetOrCreateNextItem<Label>()->GetObject().SetActive(true);
        list.HideFromNextIndex();
    };
    fill(8);
    Label* third = list.Get<Label>(2);
    fill(5);
    // Five rows are in use, but all eight stay for later rounds, and the third is still the same
    // object.
    EXPECT_EQ(list.ItemCount(), 8);
    EXPECT_EQ(list.Get<Label>(2), third);
    EXPECT_TRUE(list.Get<Object>(4)->IsActive());
    EXPECT_FALSE(list.Get<Object>(5)->IsActive() || list.prefab->IsActive());
    EXPECT_EQ(list.FindItem<Label>(8), nullptr);
    EXPECT_THROW(list.Get<Label>(8), std::out_of_range);
    // An index far past the end adds a single row, not all those up to 20, so 8 becomes 9.
    EXPECT_NE(list.GetOrCreateItem<Label>(20), nullptr);
    EXPECT_EQ(list.ItemCount(), 9);

    // The rows are dropped when the screen goes off, not when the list's own object does.
    list.clearCacheOnExit = true;
    list.GetObject().SetActive(false);
    EXPECT_EQ(list.ItemCount(), 9);
    list.GetObject().SetActive(true);
    manager->CurrentScreen()->GetObject().SetActive(false);
    EXPECT_EQ(list.ItemCount(), 0);
}

TEST_F(WidgetsTest, ButtonsFollowWhatTheyCanDo) {
    Show(R"(<button id='button' class='ButtonVAV' nonInteractableTextColor='red' text=''>
                <label id='word' field='colorTextWithInteractability'/><box id='lock' field='imagesWhenDisabled'/>
            </button>)");
    auto& word = Get<Label>("button/word");
    // Kept to show that the label gets back the colour it had.
    Colour before = word.GetColour();
    Get<ButtonVAV>("button").SetInteractable(false);
    Frame();
    EXPECT_TRUE(IsShown("button/lock"));
    EXPECT_NE(word.GetColour(), before);
    Get<ButtonVAV>("button").SetInteractable(true);
    Frame();
    EXPECT_FALSE(IsShown("button/lock"));
    EXPECT_EQ(word.GetColour(), before);
}

TEST_F(WidgetsTest, CountdownsEndWithTheirLabels) {
    Show("<label id='left'/>");
    auto& label = Get<Label>("left");
    int ends = 0;
    auto start = [&] {
        GameUtility::AutoUpdateTimer(
            TimeSpan::Seconds(3), [&] { ends++; },
            [](TimeSpan left) { return std::to_string(std::lround(static_cast<double>(left.ticks) / 1e7)); },
            {label});
    };
    start();
    EXPECT_EQ(label.Text(), "3");
    // 45 frames are 2.25 seconds, so 0.75 of the 3 are left, which rounds to 1. The next 45 pass
    // the end.
    Frame(45);
    EXPECT_EQ(label.Text(), "1");
    EXPECT_EQ(ends, 0);
    Frame(45);
    EXPECT_EQ(ends, 1);
    start();
    // The clock jumps far past the end, and the callback still comes just once.
    Clock::Pass(60); // while the player is away
    Frame(60);
    EXPECT_EQ(ends, 2);
    start();
    Frame(5);
    // The countdown stops with the screen that holds its label: 100 frames are 5 seconds, more
    // than the 3 it had, yet ends stays at 2.
    Go(UIManager::Screen::HomeScreen);
    Frame(100);
    EXPECT_EQ(ends, 2);
}

TEST_F(WidgetsTest, SettersSkipWhatIsMissing) {
    Show("<box id='a'/><box id='b'/><box id='c'/><toggle id='toggle'/>");
    // The empty entry is skipped but keeps its index, so c is number 2.
    GameUtility::Refs<Object> boxes{Get<Rectangle>("a").GetObject(), nullptr,
                                    Get<Rectangle>("c").GetObject()};
    // The entry at the given index gets the value and the others its opposite; -1 matches none and
    // switches all of them off.
    GameUtility::SetActive(boxes, true, 2);
    EXPECT_TRUE(!IsShown("a") && IsShown("c"));
    GameUtility::SetActive(boxes, true, -1);
    EXPECT_FALSE(IsShown("a") || IsShown("c"));

    Ref<Toggle> toggle = Get<Toggle>("toggle");
    std::string heard;
    toggle->onChange.ListenAlways([&](bool) { heard += "first "; });
    auto ignored = [&](bool) { heard += "ignored "; };
    Subscription subscription = toggle->onChange.Listen(ignored);
    // Sets the value without calling the handler passed in, while the other listener hears it. The
    // next change shows that the handler is listening again.
    GameUtility::SetValue(toggle, true, subscription, ignored);
    EXPECT_EQ(heard, "first ");
    toggle->SetValue(false);
    EXPECT_EQ(heard, "first first ignored ");
}

TEST_F(WidgetsTest, NumbersMoveAfterTheirDelay) {
    AnimatedFloat number;
    number.SetValue(10, AnimatedFloat::Animation::Animate, 0.5f, 1, EasingUtility::Easing::Linear);
    auto pass = [&](int frames) {
        for (int i = 0; i < frames; i++) {
            Frame();
            number.Update();
        }
        return number.Value();
    };
    // 9 frames are 0.45 seconds, still within the delay of 0.5. After 20 frames 1 second is gone,
    // half of it in motion: 10 * 0.5 = 5. After 31 frames the end at 1.5 seconds is passed.
    EXPECT_EQ(pass(9), 0);
    EXPECT_NEAR(pass(11), 5, 0.01);
    EXPECT_EQ(pass(11), 10);
    EXPECT_EQ(number.GetState(), AnimatedFloat::State::Idle);
    number.SetValue(3, AnimatedFloat::Animation::DontAnimate);
    EXPECT_EQ(number.Value(), 3);
    // A value set without animation leaves the target of the last animated one as it was.
    EXPECT_EQ(number.TargetValue(), 10);
}

TEST_F(WidgetsTest, ACountGoesOnFromWhatIsShown) {
    CountedNumber number;
    number.SetTarget(100, nullptr);
    // At first there is nothing to count from, so the target is shown at once.
    EXPECT_EQ(number.Step(), "100");
    EXPECT_TRUE(number.SetTarget(200, nullptr));
    // Each of the four arrivals brings a quarter of the way from 100 to 200, so two of them give
    // 150.
    auto arrive = number.FollowParticles(4);
    arrive();
    arrive();
    EXPECT_EQ(number.Step(), "150");
    EXPECT_FALSE(number.SetTarget(200, nullptr)) << "its screen is only filled anew";
    EXPECT_EQ(number.Step(), "150");
    number.SetTarget(90, nullptr);
    EXPECT_EQ(number.Step(), "150") << "a fall is seen before it is counted";
    for (int i = 0; i < 15; i++) {
        Frame();
        number.Step();
    }
    EXPECT_EQ(number.Step(), "90");
}

TEST_F(WidgetsTest, ThePaletteTellsWhatWasPicked) {
    Show(R"(<column id='palette' class='UIColourPalette'>
                <row id='modes'><ToggleGroup/><toggle field='colorModeToggles' value='true'/><toggle id='second' field='colorModeToggles'/>
                    <toggle field='colorModeToggles'/><toggle field='colorModeToggles'/></row>
                <grid id='swatches'><ToggleGroup/><toggle field='swatchPrefab'><image/></toggle></grid>
            </column>)");
    using enum UIColourPalette::ColorModes;
    auto& palette = Get<UIColourPalette>("palette");
    std::vector<Colour> picked;
    palette.onSecondaryChange = [&](const Colour& colour) { picked.push_back(colour); };
    // The second toggle of the row chooses the Secondary mode, and from then on the selected
    // swatch follows that colour.
    Get<Toggle>("palette/modes/second").SetValue(true);
    Colour blue = palette.Select(Secondary, 5);
    EXPECT_EQ(picked, std::vector{blue});
    EXPECT_EQ(palette.GetSelectedSwatch(), blue);
    palette.Select(Text, Colour{1, 1, 1});
    EXPECT_EQ(palette.GetSelectedSwatch(), blue) << "another colour is being chosen";
    picked.clear();
    palette.Randomise();
    ASSERT_FALSE(picked.empty());
    // More than one colour may be reported on the way; the last report has to be the one that
    // stays selected.
    EXPECT_EQ(picked.back(), palette.SelectedColor(Secondary));
    EXPECT_EQ(palette.GetSelectedSwatch(), palette.SelectedColor(Secondary));
}

TEST_F(WidgetsTest, TogglesShowWhatTheyAreAndMayBeHeld) {
    Show(R"(<toggle id='toggle' class='ToggleVAV' turnOffContainersWhenDisabled='true'>
                <box id='on' field='onContainers'/><box id='off' field='offContainers'/>
            </toggle>
            <toggle id='held' class='ToggleVAV' onlyTrueWhileHeld='true'/>)");
    auto& toggle = Get<ToggleVAV>("toggle");
    toggle.SetValue(true);
    Frame();
    EXPECT_TRUE(IsShown("toggle/on") && !IsShown("toggle/off"));
    toggle.SetInteractable(false);
    Frame();
    EXPECT_FALSE(IsShown("toggle/on") || IsShown("toggle/off"));

    auto& held = Get<ToggleVAV>("held");
    held.PointerPressed({});
    EXPECT_TRUE(held.Value());
    held.PointerReleased({});
    // The click that comes after the release must not flip the toggle, or it would be on again
    // just after it was let go.
    held.PointerClicked({});
    EXPECT_FALSE(held.Value());
}

TEST_F(WidgetsTest, ArrowsStopAtTheEnds) {
    Show(R"(<row id='select' class='UIArrowSelectWidget'>
                <button id='left' field='leftButton'/><label id='word' field='labelText'/><button id='right' field='rightButton'/>
            </row>)");
    auto& select = Get<UIArrowSelectWidget>("select");
    int calls = 0;
    select.Setup(1, {"Low", "Middle", "High"}, [&] { calls++; });
    // Setup reports the first choice itself, so the count starts at 1 and the first click makes it
    // 2.
    EXPECT_EQ(calls, 1);
    Get<Button>("select/right").Click();
    EXPECT_EQ(Get<Label>("select/word").Text(), "High");
    EXPECT_FALSE(IsShown("select/right"));
    // A press past the last entry changes neither the index nor the count.
    Get<Button>("select/right").Click();
    EXPECT_EQ(select.Index(), 2);
    EXPECT_EQ(calls, 2);
}

TEST_F(WidgetsTest, BarsMeetWhereSlidersStand) {
    Show(R"(<box id='bars' class='UISliderImageResizer'>
                <box id='first' field='firstSlider'/><box id='second' field='secondSlider'/>
                <box id='low' field='target'/><box id='high' field='secondTarget'/>
            </box>)");
    // The right anchor of each slider box serves as its value. At 0.3 and 0.7 the bars cover what
    // lies outside, 0 to 0.3 and 0.7 to 1. Once the sliders have crossed, both bars cover the 0.3
    // to 0.7 between them.
    const struct {
        float first, second;
        glm::vec2 low, high;
    } cases[] = {{0.3f, 0.7f, {0, 0.3f}, {0.7f, 1}}, {0.7f, 0.3f, {0.3f, 0.7f}, {0.3f, 0.7f}}};
    for (auto& [first, second, low, high] : cases) {
        Get<Rectangle>("bars/first").SetAnchors({0, 0}, {first, 1});
        Get<Rectangle>("bars/second").SetAnchors({0, 0}, {second, 1});
        Frame();
        auto span = [&](const char* bar) {
            auto& rectangle = Get<Rectangle>(bar);
            return glm::vec2(rectangle.AnchorMin().x, rectangle.AnchorMax().x);
        };
        EXPECT_EQ(span("bars/low"), low) << first;
        EXPECT_EQ(span("bars/high"), high) << first;
    }
}

TEST_F(WidgetsTest, InstructionsFollowOneAnother) {
    Show(R"(<box id='set' class='AnimationInstructionSet'>
                <instruction name='one' animationLength='1'><action animationType='Container' container='#a'/></instruction>
                <instruction name='two' animationLength='0.5'><action animationType='Container' container='#b'/></instruction>
                <box id='a'/><box id='b'/>
            </box>)");
    auto& set = Get<AnimationInstructionSet>("set");
    set.StartRoutine(set.CompleteInstructions());
    EXPECT_TRUE(IsShown("set/a") && !IsShown("set/b"));
    // A container is shown only while its instruction runs. The first takes 1 second or 20 frames,
    // so 22 reach into the second, and 11 more exceed its 0.5 seconds.
    Frame(22);
    EXPECT_TRUE(!IsShown("set/a") && IsShown("set/b"));
    Frame(11);
    EXPECT_TRUE(set.IsFinished() && !IsShown("set/b"));
}

TEST_F(WidgetsTest, ShownNumbersMoveToTheirNextValue) {
    Show("<box id='number' class='UIChangeTextMeshOverTime'><label id='word' field='text'/></box>");
    auto& number = Get<UIChangeTextMeshOverTime>("number");
    auto& label = Get<Label>("number/word");
    number.SetValue(3);
    EXPECT_EQ(label.Text(), "3") << "the first one at once";
    number.SetValue(7);
    // 10 frames are half a second and bring the number halfway from 3 to 7; after 22 it has
    // arrived.
    for (int i = 0; i < 10; i++) {
        Frame();
        number.OnUpdate();
    }
    EXPECT_EQ(label.Text(), "5");
    for (int i = 0; i < 12; i++) {
        Frame();
        number.OnUpdate();
    }
    EXPECT_EQ(label.Text(), "7");
}

TEST_F(WidgetsTest, AHiddenElementLeavesNoGap) {
    Show("<row id='row' gap='0'><box id='gone' class='UIElementVAV' width='100' height='10'/><box id='last' "
         "width='50' height='10'/></row>");
    auto left = [&] { return Get<Rectangle>("row/last").OffsetMin().x; };
    Frame();
    float before = left();
    auto& element = Get<UIElementVAV>("row/gone");
    element.SetActive(false);
    Frame();
    // The row closes up by the 100 units of the hidden box, although its object stays active.
    EXPECT_EQ(left(), before - 100);
    EXPECT_TRUE(IsShown("row/gone")) << "it is only unseen";
    element.SetActive(true);
    Frame();
    EXPECT_EQ(left(), before);
}
