#include "platform/ui/Label.h"
#include "tests/ui/ScreenFixture.h"
#include "ui/framework/InfiniteScrollVAV.h"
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
    template <class T> T& Get(const std::string& inPath) {
        return manager->CurrentScreen()->GetObject().FindChild("column/" + inPath)->template Get<T>();
    }
};

// Row n shows datum n, and there are 40.
class InfiniteScrollTest : public ScrollTest {
protected:
    void Start(const std::string& inViewMargin) {
        Show("<box grow='1'><box id='view' margin='" + inViewMargin +
             R"('><box class='InfiniteScrollVAV' id='list'
                  viewport='#view' content='#rows' prefab='#row' thresholdOffsetMultiplier='1'>
                  <column id='rows' gap='0' place='centre wide'><box id='row' height='300'><label/></box></column>
              </box></box></box>)");
        list = &Get<InfiniteScrollVAV>("box/view/list");
        list->OnEnter();
        count = list->GetMaxSizeForContent() / 300;
        for (int32_t i = 0; i < count; i++)
            Fill(*list->GetOrCreateEntry<Rectangle>(i), i);
        list->SetOnRecycleCallback([this](bool isAtTop) {
            first += isAtTop ? -1 : 1;
            Fill(*list->GetEntry<Rectangle>(isAtTop ? 0 : count - 1), isAtTop ? first : first + count - 1);
        });
        list->SetOnMovementCallback(nullptr);
        Update();
    }
    static void Fill(Rectangle& outRow, int32_t inDatum) {
        outRow.GetObject().SetActive(true);
        outRow.GetObject().FindBelow<Label>(Hidden::Include)->SetText(std::to_string(inDatum));
    }
    void Update(int inFrames = 1) {
        for (int i = 0; i < inFrames; i++) {
            list->SetAllowedToRecycleAtTop(first > 0);
            list->SetAllowedToRecycleAtBottom(first + count < 40);
            list->OnUpdate(true);
            Frame();
        }
    }
    // A finger that goes up or down, a part of the screen in each frame.
    void Swipe(float inStep, int inFrames) {
        PointerEvent finger;
        list->PointerPressed(finger);
        list->DragStarted(finger);
        for (int i = 0; i < inFrames; i++) {
            finger.position.y += inStep;
            list->Dragged(finger);
            Update();
        }
        list->DragEnded(finger);
    }
    std::string Shown(int32_t inIndex) {
        return list->GetEntry<Rectangle>(inIndex)->GetObject().FindBelow<Label>()->Text();
    }

    int32_t count = 0; // rows, of which the first shows this
    int32_t first = 0;
    InfiniteScrollVAV* list = nullptr;
};

}

TEST_F(InfiniteScrollTest, RowsComeBackAndTheEndsHold) {
    // A view as the lists were made for, and one that reaches all the way down.
    for (const char* margin : {"0 0 0 280", "0"}) {
        SCOPED_TRACE(margin);
        first = 0;
        Go(Screen::HomeScreen, false);
        Start(margin);
        Swipe(120, 60);
        EXPECT_GT(first, 5);
        Update(200);
        EXPECT_EQ(Shown(0), std::to_string(first));
        EXPECT_EQ(Shown(count - 1), std::to_string(first + count - 1));

        auto view = Get<Rectangle>("box/view").Corners();
        for (int i = 0; i < 10; i++) {
            Swipe(150, 40);
            Update(100);
        }
        EXPECT_EQ(Shown(count - 1), "39");
        EXPECT_NEAR(list->GetEntry<Rectangle>(count - 1)->Corners()[0].y, view[0].y, 1) << "sprung back";
        EXPECT_TRUE(list->GetIsInteractable());
        for (int i = 0; i < 15; i++) {
            Swipe(-150, 40);
            Update(100);
        }
        EXPECT_EQ(Shown(0), "0");
        EXPECT_NEAR(list->GetEntry<Rectangle>(0)->Corners()[1].y, view[1].y, 1);
    }
}

TEST_F(InfiniteScrollTest, ARowGlidesToTheMiddle) {
    Start("0");
    Rectangle& row = *list->GetEntry<Rectangle>(count - 2);
    EXPECT_FALSE(list->IsTransformInBoundary(row));
    list->SetOnMovementCallback([] {});
    list->ApplyEasing(row);
    EXPECT_FALSE(list->GetIsInteractable());
    Update(20);
    EXPECT_TRUE(list->IsTransformInBoundary(row));
    EXPECT_TRUE(list->GetIsInteractable());

    list->HideAfterIndex(2);
    EXPECT_EQ(list->GetListCount(), 3);
    EXPECT_THROW(list->GetEntry<Rectangle>(3), std::out_of_range);
    list->GetOrCreateEntry<Rectangle>(3);
    EXPECT_EQ(list->GetListCount(), 4);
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
        list.Setup(count, [&shown, count](int32_t index, Object& row) {
            if (index < 0 || index >= count) ADD_FAILURE() << index;
            shown[index] = row.Name();
        });
        Frame(2);
    };
    setup(1000);
    EXPECT_EQ(shown.rbegin()->first, 11);
    EXPECT_NEAR(list.content->Height(), 1000 * list.scroll->Viewport().Height() / 10, 1);
    shown.clear();
    list.scroll->SetPosition({0, 0});
    Frame(2);
    EXPECT_EQ(shown.begin()->first, 988);
    EXPECT_EQ(shown.rbegin()->first, 999);
    setup(5);
    EXPECT_EQ(shown.size(), 5u);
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
    float elasticity = scroll.Elasticity(), end = 5000 - scroll.Viewport().Height();
    EXPECT_TRUE(staged.WillScrollDownToTarget(target));
    staged.SetTarget(glm::vec2(0, 9000));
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
    EXPECT_NEAR(pass(13), 2550 - scroll.Viewport().Height() / 2, 1) << "in the middle of the view";
    EXPECT_EQ(ends, 1);
}
