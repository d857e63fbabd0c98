/*
 * Checks the scroll widgets by building small scenes, moving them and reading back where the
 * content stands. Show writes the markup as the content of NewsScreen and goes there, and Get then
 * fetches a component below that screen's column, so Show has to run first. Movement comes with
 * Frame, and where a component also needs OnUpdate, a local pass lambda pairs the two. Vertical
 * positions run from 1 at the top to 0 at the end, horizontal ones from 0 at the start to 1.
 */
#include "platform/ui/Button.h"
#include "tests/ui/ScreenFixture.h"
#include "ui/economy/StoreScreenScroll.h"
#include "ui/framework/InfiniteScrollVAV.h"
#include "ui/framework/MultiScreenToggleController.h"
#include "ui/framework/ScrollController.h"
#include "ui/framework/ScrollToBehaviourVAV.h"
#include "ui/framework/SearchScrollController.h"
#include "ui/framework/UIStagedScroll.h"

namespace {

class ScrollTest : public ScreenFixture {
protected:
    void Show(const std::string& inContent) {
        Write("NewsScreen", inContent);
        Go(Screen::NewsScreen);
    }
    // The path must name an existing object, since the result of FindChild is dereferenced at
    // once. What stands inside a scroll view lies below its own content object, hence paths such
    // as scroll/content/target.
    template <class T> T& Get(const std::string& inPath) {
        return manager->CurrentScreen()->GetObject().FindChild("column/" + inPath)->template Get<T>();
    }
};

}

TEST_F(ScrollTest, AThousandRowsNeedTwelve) {
    std::string rows;
    for (int i = 0; i < 12; i++)
        rows += "<label field='totalVisibleEntries'/>";
    Show("<scroll id='scroll' class='SearchScrollController' scroll='#scroll' gap='0'>"
         "<column id='content' field='content' gap='0'><box field='topBuffer'/>" +
         rows + "<box field='bottomBuffer'/></column></scroll>");
    auto& list = Get<SearchScrollController>("scroll");
    list.OnEnter();
    std::map<int32_t, std::string> shown;
    auto setup = [&](int32_t count) {
        shown.clear();
        // count is copied because rows are also filled by frames that run after setup has
        // returned, when its parameter is gone.
        list.Setup(count, [&shown, count](int32_t index, Object& row) {
            if (index < 0 || index >= count) ADD_FAILURE() << index;
            shown[index] = row.Name();
        });
        Frame(2);
    };
    setup(1000);
    EXPECT_EQ(shown.rbegin()->first, 11);
    // Ten rows fill the viewport, so the twelve in the scene cover it with two to spare, while the
    // content is as high as 1000 rows would be.
    EXPECT_NEAR(list.content->Height(), 1000 * list.scroll->Viewport().Height() / 10, 1);
    shown.clear();
    // This is the end of the list: the same twelve rows are filled anew as 1000 - 12 = 988 to 999.
    list.scroll->SetPosition({0, 0});
    Frame(2);
    EXPECT_EQ(shown.begin()->first, 988);
    EXPECT_EQ(shown.rbegin()->first, 999);
    setup(5);
    EXPECT_EQ(shown.size(), 5u);
}

TEST_F(ScrollTest, ALongListIsFullWhileItRolls) {
    Show(R"(<scroll id='scroll'>
                <box id='content' class='InfiniteScrollVAV' scroll='#scroll'><GridList prefab='#row'/><box id='row'/></box>
            </scroll>)");
    auto& list = Get<InfiniteScrollVAV>("scroll/content/content");
    int32_t filled = 0;
    list.Setup(std::vector<float>(100, 300), [&](Object&, int32_t index) { filled = index; });
    list.GlideTo(99);
    for (int i = 0; i < 20; i++) {
        Frame();
        // The row filled last has to be in view after each frame, not just on arrival at 99.
        EXPECT_EQ(list.Find(filled), InfiniteScrollVAV::Sight::InView) << i;
    }
    EXPECT_EQ(filled, 99);
}

TEST_F(ScrollTest, ListsMoveToAnElement) {
    Show(R"(<scroll id='scroll' gap='0'>
                <UIStagedScroll scrollRect='#scroll'/>
                <ScrollToBehaviourVAV scrollRect='#scroll' viewPort='#scroll'/>
                <box height='2500'/><box id='target' height='100'/><box height='2400'/>
            </scroll>)");
    auto& scroll = Get<ScrollView>("scroll");
    auto& staged = Get<UIStagedScroll>("scroll");
    Rectangle& target = Get<Rectangle>("scroll/content/target");
    // The boxes add up to 2500 + 100 + 2400 = 5000, and the content stops when its lower edge
    // meets that of the viewport.
    float elasticity = scroll.Elasticity(), end = 5000 - scroll.Viewport().Height();
    EXPECT_TRUE(staged.WillScrollDownToTarget(target));
    staged.SetTarget(glm::vec2(0, 9000));
    // Elasticity is 0 while the move lasts and comes back when it ends. The 9000 asked for lies
    // beyond the content and is cut to end.
    EXPECT_EQ(scroll.Elasticity(), 0);
    Frame(20);
    EXPECT_FALSE(staged.IsAnimating());
    EXPECT_NEAR(scroll.Content().Offset().y, end, 1) << "no further than its end";
    EXPECT_EQ(scroll.Elasticity(), elasticity);

    auto& behaviour = Get<ScrollToBehaviourVAV>("scroll");
    int ends = 0;
    behaviour.OnEnter();
    behaviour.SetScrollTarget(target, ScrollToBehaviourVAV::Mode::Vertical, false, [&] { ends++; });
    auto pass = [&](int frames) {
        for (int i = 0; i < frames; i++) {
            Frame();
            behaviour.OnUpdate();
        }
        return scroll.Content().Offset().y;
    };
    EXPECT_NEAR(pass(9), end, 1) << "it waits";
    // The target's middle is at 2500 + 50 = 2550, less half a viewport to centre it.
    EXPECT_NEAR(pass(13), 2550 - scroll.Viewport().Height() / 2, 1) << "in the middle of the view";
    EXPECT_EQ(ends, 1);
}

TEST_F(ScrollTest, AListScrollsAtItsSpeed) {
    Show(R"(<scroll id='scroll' gap='0'>
                <ScrollController scroll='#scroll' contentRect='#all' scrollTransform='#scroll' scrollSpeed='2'/>
                <column id='all' gap='0'><box height='2500'/><box id='target' height='100'/><box height='2400'/></column>
            </scroll>)");
    auto& controller = Get<ScrollController>("scroll");
    int ends = 0;
    controller.SetScrollPosition(Get<Rectangle>("scroll/content/all/target"), false, [&] { ends++; });
    auto pass = [&](int frames) {
        for (int i = 0; i < frames; i++) {
            Frame();
            controller.OnUpdate();
        }
        return controller.scroll->Position().y;
    };
    float begun = pass(2);
    EXPECT_LT(begun, 1);
    EXPECT_LT(pass(2), begun);
    EXPECT_EQ(ends, 0);
    EXPECT_NEAR(pass(20), 0.5f, 0.2f);
    EXPECT_EQ(ends, 1);
}

TEST_F(ScrollTest, TabsLeadToSections) {
    Show(R"(<column id='tabs'>
                <MultiScreenToggleController scrollrect='#scroll'>
                    <toggle target='#first' button='#toFirst'/><toggle target='#second' button='#toSecond'/>
                </MultiScreenToggleController>
                <button id='toFirst' text=''/><button id='toSecond' text=''/>
            </column>
            <scroll id='scroll' gap='0'><box id='first' height='2500'/><box id='second' height='2500'/></scroll>)");
    auto& scroll = Get<ScrollView>("scroll");
    Get<Button>("tabs/toSecond").Click();
    Frame(40);
    // 2500 of the 5000 units lie above the second section, which gives 1 - 2500 / 5000 = 0.5.
    EXPECT_NEAR(scroll.Position().y, 0.5f, 0.01f);
    Get<Button>("tabs/toFirst").Click();
    Frame(40);
    EXPECT_NEAR(scroll.Position().y, 1, 0.01f);
}

TEST_F(ScrollTest, AStripBringsItsStagesToTheMiddle) {
    Show(R"(<scroll id='scroll' direction='Row' gap='0' height='100'>
                <UIStagedScroll scrollRect='#scroll'/>
                <StoreScreenScroll scrollRect='#scroll' stages='#first #middle #last'/>
                <box id='first' width='300'/><box width='1000'/><box id='middle' width='300'/>
                <box width='1000'/><box id='last' width='300'/>
            </scroll>)");
    auto& strip = Get<StoreScreenScroll>("scroll");
    auto& scroll = Get<ScrollView>("scroll");
    // The strip is 2900 wide and the middle stage is centred at 300 + 1000 + 150 = 1450, thus 0.5.
    // The outer stages cannot reach the middle of the view and stop at 0 and 1. Stage 0 comes last
    // because the strip stands there at the beginning, and a stage already reached starts no
    // animation.
    const std::pair<size_t, float> ends[] = {{1, 0.5f}, {2, 1}, {0, 0}};
    for (auto [stage, position] : ends) {
        strip.SetStage(stage);
        EXPECT_TRUE(strip.IsAnimating());
        Frame(20);
        EXPECT_NEAR(scroll.Position().x, position, 0.01f) << stage;
        strip.SetStage(stage);
        EXPECT_FALSE(strip.IsAnimating()) << "it is there";
    }
    // The loop ended at 0, so the strip is moved away first to give Reset something to undo.
    scroll.SetPosition({1, 1});
    Get<UIStagedScroll>("scroll").Reset();
    EXPECT_NEAR(scroll.Position().x, 0, 0.01f) << "a bench that is filled anew shows its best man first";
}
