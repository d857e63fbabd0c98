#include "tests/ui/ScreenFixture.h"
#include "ui/framework/AnimatedFloat.h"
#include "ui/framework/ButtonVAV.h"
#include "ui/framework/CountdownLabels.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIColourPalette.h"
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

TEST_F(WidgetsTest, AListKeepsItsRows) {
    Show("<column id='list'><GridList prefab='#row'/><label id='row'/></column>");
    auto& list = Get<GridList>("list");
    auto fill = [&](int count) {
        list.ResetFromNextIndex();
        for (int i = 0; i < count; i++)
            list.GetOrCreateNextItem<Label>()->GetObject().SetActive(true);
        list.HideFromNextIndex();
    };
    fill(8);
    Label* third = list.Get<Label>(2);
    fill(5);
    EXPECT_EQ(list.ItemCount(), 8);
    EXPECT_EQ(list.Get<Label>(2), third);
    EXPECT_TRUE(list.Get<Object>(4)->IsActive());
    EXPECT_FALSE(list.Get<Object>(5)->IsActive() || list.prefab->IsActive());
    EXPECT_EQ(list.FindItem<Label>(8), nullptr);
    EXPECT_THROW(list.Get<Label>(8), std::out_of_range);
    EXPECT_NE(list.GetOrCreateItem<Label>(20), nullptr);
    EXPECT_EQ(list.ItemCount(), 9);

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
    Frame(45);
    EXPECT_EQ(label.Text(), "1");
    EXPECT_EQ(ends, 0);
    Frame(45);
    EXPECT_EQ(ends, 1);
    start();
    Clock::Pass(60); // while the player is away
    Frame(60);
    EXPECT_EQ(ends, 2);
    start();
    Frame(5);
    Go(UIManager::Screen::HomeScreen);
    Frame(100);
    EXPECT_EQ(ends, 2);
}

TEST_F(WidgetsTest, SettersSkipWhatIsMissing) {
    Show("<box id='a'/><box id='b'/><box id='c'/><toggle id='toggle'/>");
    GameUtility::Refs<Object> boxes{Get<Rectangle>("a").GetObject(), nullptr,
                                    Get<Rectangle>("c").GetObject()};
    GameUtility::SetActive(boxes, true, 2);
    EXPECT_TRUE(!IsShown("a") && IsShown("c"));
    GameUtility::SetActive(boxes, true, -1);
    EXPECT_FALSE(IsShown("a") || IsShown("c"));

    Ref<Toggle> toggle = Get<Toggle>("toggle");
    std::string heard;
    toggle->onChange.ListenAlways([&](bool) { heard += "first "; });
    auto ignored = [&](bool) { heard += "ignored "; };
    Subscription subscription = toggle->onChange.Listen(ignored);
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
    EXPECT_EQ(pass(9), 0);
    EXPECT_NEAR(pass(11), 5, 0.01);
    EXPECT_EQ(pass(11), 10);
    EXPECT_EQ(number.GetState(), AnimatedFloat::State::Idle);
    number.SetValue(3, AnimatedFloat::Animation::DontAnimate);
    EXPECT_EQ(number.Value(), 3);
    EXPECT_EQ(number.TargetValue(), 10);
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
    Get<Toggle>("palette/modes/second").SetValue(true);
    Colour blue = palette.Select(Secondary, 5);
    EXPECT_EQ(picked, std::vector{blue});
    EXPECT_EQ(palette.GetSelectedSwatch(), blue);
    palette.Select(Text, Colour{1, 1, 1});
    EXPECT_EQ(palette.GetSelectedSwatch(), blue) << "another colour is being chosen";
    picked.clear();
    palette.Randomise();
    ASSERT_FALSE(picked.empty());
    EXPECT_EQ(picked.back(), palette.SelectedColor(Secondary));
    EXPECT_EQ(palette.GetSelectedSwatch(), palette.SelectedColor(Secondary));
}
