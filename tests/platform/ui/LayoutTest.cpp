/*
 * Checks where layout puts rectangles and when it does its work again. The fixture has a canvas
 * with one group on it; tests add elements, lay out the group alone or everything that is due, and
 * compare sizes and places. Most expected numbers follow from the padding, the gap and the rule by
 * which room is shared. The last test loads a scene instead and checks that bars and content stay
 * clear of the notch.
 */
#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Interface.h"
#include "platform/ui/LayoutGroup.h"
#include "platform/ui/ScaleToParent.h"
#include "platform/ui/ScrollView.h"
#include "tests/platform/ui/WrittenContent.h"

#include <gtest/gtest.h>

namespace {

using Group = LayoutGroup;

class LayoutTest : public testing::Test {
protected:
    LayoutTest() {
        screen.Add<Canvas>();
        group.GetObject().Add<Group>();
        // Anchor and pivot are both at the top left, so the group grows to the right and down, and
        // that corner stays where it is.
        group.SetAnchors({0, 1});
        group.SetPivot({0, 1});
    }

    // A size of -1 means that the element has no preference along that axis.
    Rectangle& AddElement(glm::vec2 inSize) {
        Rectangle& element = Rectangle::Of(group.GetObject().AddChild("element"));
        element.SetPreferredWidth(inSize.x);
        element.SetPreferredHeight(inSize.y);
        return element;
    }
    // From the top left of the group: left, top, width, height.
    static glm::vec4 PlaceOf(const Rectangle& inElement) {
        glm::vec2 min = inElement.Corners()[0], max = inElement.Corners()[2];
        glm::vec2 corner = inElement.Above()->Corners()[1];
        return {min.x - corner.x, corner.y - max.y, max.x - min.x, max.y - min.y};
    }

    World world;
    Object& screen = world.LoadNow("Test").AddRoot("screen");
    Rectangle& group = Rectangle::Of(screen.AddChild("group"));
};

}

TEST_F(LayoutTest, RoomIsSharedByTheRule) {
    struct Element {
        float min, preferred, growth;
        float start, length; // expected
    };
    struct Case {
        const char* name;
        float room;
        Group::Across alignment;
        std::vector<Element> elements;
    };
    // Along the line, 20 at each end and 10 between neighbours come off the room. In the second
    // case 400 - 40 - 20 = 340 are left and 180 preferred; the other 160 go 1 to 3, as 40 and 120.
    // In the fourth, 130 are left for 170, and as both can give up 40, each loses half of the
    // missing 40. In the fifth, 50 are missing: the growing one gives its 40 down to the minimum,
    // the other the last 10.
    const Case cases[] = {
        {"all get what they prefer", 400, Group::Across::Fill, {{0, 100, 0, 20, 100}, {50, 80, 0, 130, 80}}},
        {"what is left goes to who grows",
         400,
         Group::Across::Right,
         {{0, 100, 1, 20, 140}, {0, 80, 3, 170, 200}, {-1, 0, 0, 380, 0}}},
        {"aligned when nobody grows",
         400,
         Group::Across::Right,
         {{0, 100, 0, 190, 100}, {0, 80, 0, 300, 80}}},
        {"in want of room each gives way by its share",
         180,
         Group::Across::Fill,
         {{60, 100, 0, 20, 80}, {30, 70, 0, 110, 50}}},
        {"who grows gives way first", 170, Group::Across::Fill, {{60, 100, 0, 20, 90}, {30, 70, 1, 120, 30}}},
        {"but never under the minimum",
         50,
         Group::Across::Centre,
         {{60, 100, 0, 20, 60}, {30, 70, 0, 90, 30}}},
        {"a minimum above the preferred size counts as preferred",
         400,
         Group::Across::Fill,
         {{90, -1, 0, 20, 90}, {90, 10, 0, 120, 90}}},
    };
    auto& line = group.GetObject().Get<Group>();
    line.SetPadding({20, 0, 20, 0});
    line.SetGap(10);
    for (const Case& row : cases) {
        SCOPED_TRACE(row.name);
        // The same along both axes; a column starts at the top.
        for (bool isRow : {true, false}) {
            // Has to destroy at once, as the loop waits for the count to fall.
            while (group.GetObject().ChildCount() > 0)
                group.GetObject().Child(0).DestroyNow();
            // The alignments across have no counterpart in the column here, so those cases run as
            // a row and are left out for the other axis.
            if (!isRow && row.alignment != Group::Across::Fill) continue;
            line.SetDirection(isRow ? Group::Direction::Row : Group::Direction::Column);
            line.SetPadding(isRow ? Insets{20, 0, 20, 0} : Insets{0, 20, 0, 20});
            line.SetAlignment(row.alignment, Group::Down::Fill);
            // The group is 50 wide across the line, and its elements, which ask for nothing there,
            // are stretched to that.
            group.SetSize(isRow ? glm::vec2(row.room, 50) : glm::vec2(50, row.room));
            for (const Element& element : row.elements) {
                Rectangle& rectangle =
                    AddElement(isRow ? glm::vec2(element.preferred, -1) : glm::vec2(-1, element.preferred));
                isRow ? rectangle.SetMinWidth(element.min) : rectangle.SetMinHeight(element.min);
                rectangle.SetGrowth(glm::vec2(element.growth));
            }
            group.LayOut();
            for (size_t i = 0; i < row.elements.size(); i++) {
                glm::vec4 place = PlaceOf(*group.Below()[i]);
                const Element& element = row.elements[i];
                EXPECT_EQ(place, isRow ? glm::vec4(element.start, 0, element.length, 50)
                                       : glm::vec4(0, element.start, 50, element.length));
            }
        }
    }
}

TEST_F(LayoutTest, GridsHaveEqualColumnsAndRowsAsHighAsNeeded) {
    auto& grid = group.GetObject().Get<Group>();
    grid.SetDirection(Group::Direction::Grid);
    grid.SetColumns(2);
    grid.SetGap(10);
    // The width is fixed and the height follows the rows.
    group.SetFits(false, true);
    group.SetSize({210, 0});
    for (float height : {30.0f, 50.0f, 20.0f})
        AddElement({-1, height});
    group.LayOut();
    // Two columns share 210 - 10 and get 100 each. The rows are as high as their highest element,
    // 50 and 20, which makes 80 with the gap. The first element is 30 high and stands in the
    // middle of its row, 10 from the top.
    EXPECT_EQ(group.Height(), 80);
    EXPECT_EQ(PlaceOf(*group.Below()[0]), glm::vec4(0, 10, 100, 30));
    EXPECT_EQ(PlaceOf(*group.Below()[1]), glm::vec4(110, 0, 100, 50));
    EXPECT_EQ(PlaceOf(*group.Below()[2]), glm::vec4(0, 60, 100, 20));
}

TEST_F(LayoutTest, WhatScrollsFillsItsView) {
    Object& view = group.GetObject();
    group.SetSize({100, 400});
    view.Add<ScrollView>().SetContent(Rectangle::Of(view.AddChild("content")));
    Rectangle& content = Rectangle::Of(view.Child(0));
    // The fixture has put a group on the view. Left on, it would place the content itself, against
    // the anchors set below.
    view.Find<Group>()->SetEnabled(false);
    content.GetObject().Add<Group>();
    content.SetAnchors({0, 1}, {1, 1});
    content.SetFits(false, true);
    Rectangle& first = Rectangle::Of(content.GetObject().AddChild("first"));
    Rectangle& last = Rectangle::Of(content.GetObject().AddChild("last"));
    first.SetPreferredHeight(150);
    last.SetMinHeight(50);
    last.SetGrowth({1, 1});
    Rectangle::LayOutAll();
    // The elements need just 150 + 50, but the content is stretched to the 400 of its view, and
    // the one that grows takes the rest.
    EXPECT_EQ(last.Height(), 250);
    first.SetPreferredHeight(500);
    Rectangle::LayOutAll();
    // Now they need more than the view has. The last one falls back to its minimum of 50 and the
    // content becomes longer than the view.
    EXPECT_EQ(content.Height(), 550);
}

TEST_F(LayoutTest, ADesignShrinksToTheLengthThatIsShort) {
    Rectangle& room = Rectangle::Of(screen.AddChild("room"));
    Rectangle& card = Rectangle::Of(room.GetObject().AddChild("card"));
    card.SetSize({300, 400});
    card.GetObject().Add<ScaleToParent>();
    for (glm::vec2 size : {glm::vec2(150, 200), glm::vec2(150, 900), glm::vec2(900, 200)}) {
        room.SetSize(size);
        room.LayOut();
        // The smaller of both ratios counts: 150 / 300 and 200 / 400 are 0.5, while 900 / 400 and
        // 900 / 300 would let the card stick out on the other side.
        EXPECT_EQ(card.Scale(), glm::vec2(0.5f)) << size.x << " x " << size.y;
    }
    Rectangle& late = Rectangle::Of(room.GetObject().AddChild("late"));
    late.GetObject().Add<ScaleToParent>();
    late.SetPreferredWidth(300);
    late.SetPreferredHeight(400);
    // Its size is known only once it is laid out, while the room keeps the 900 x 200 of the last
    // round. The scale must therefore follow its own size as well as that of the parent.
    late.SetFits(true, true);
    Rectangle::LayOutAll();
    EXPECT_EQ(late.Scale(), glm::vec2(0.5f)) << "the room had its size before";
}

TEST_F(LayoutTest, OnlyWhatChangesIsLaidOut) {
    group.SetFits(true, true);
    Rectangle& first = AddElement({100, 40});
    Rectangle& second = AddElement({60, 40});
    Rectangle& inner = Rectangle::Of(second.GetObject().AddChild("inner"));
    inner.Fill();
    // The inner rectangle fills the second element, so it counts how often that one really gets
    // another size.
    int resizes = 0;
    Subscription listening = inner.onResize.Listen([&] { resizes++; });
    Rectangle::LayOutAll();
    EXPECT_EQ(group.Size(), glm::vec2(100, 80));
    EXPECT_EQ(resizes, 1);

    // Returns how many layouts a change has caused, from the difference of a counter that all
    // rectangles share. Pending work must be done before, or it would be counted too.
    auto costOf = [](auto inChange) {
        size_t before = Rectangle::LayoutCount();
        inChange();
        Rectangle::LayOutAll();
        return Rectangle::LayoutCount() - before;
    };
    EXPECT_EQ(costOf([] {}), 0u);
    // Every one of these sets what is already there, and none may cause a layout.
    EXPECT_EQ(costOf([&] {
                  first.SetPreferredWidth(100);
                  first.GetObject().SetActive(true);
                  first.SetOffset(first.Offset());
                  group.GetObject().Get<Group>().SetPadding({});
                  second.GetObject().SetSiblingIndex(1);
              }),
              0u);
    // Hidden ones take no room.
    EXPECT_GT(costOf([&] { first.GetObject().SetActive(false); }), 0u);
    EXPECT_EQ(group.Size(), glm::vec2(60, 40));
    // The second element keeps its width of 60 when the group shrinks around it, so the inner one
    // hears nothing.
    EXPECT_EQ(resizes, 1);
    // What changes while hidden counts once it is shown.
    costOf([&] { first.SetPreferredHeight(10); });
    costOf([&] {
        second.SetPreferredWidth(50);
        first.GetObject().SetActive(true);
    });
    // The first one comes back with the height of 10 it was given while hidden, and 10 + 40 makes
    // 50. Its width of 100 still decides that of the group.
    EXPECT_EQ(group.Size(), glm::vec2(100, 50));
    EXPECT_EQ(inner.Size(), glm::vec2(50, 40));

    // Switched off, a group leaves all in place.
    group.GetObject().Get<Group>().SetEnabled(false);
    costOf([&] { second.SetOffset({5, 5}); });
    EXPECT_EQ(second.Offset(), glm::vec2(5, 5));
    group.GetObject().Get<Group>().SetEnabled(true);
    // Nothing else changes here, so switching the group on must itself ask for a layout. It takes
    // back the offset of 5, 5.
    costOf([] {});
    EXPECT_EQ(PlaceOf(second), glm::vec4(0, 10, 50, 40));
}

TEST(SafeAreaTest, BarsAndContentKeepClearOfTheNotchOnce) {
    World world;
    Interface ui(world);
    WrittenContent content;
    content.Write("scenes/Notched", R"(
        <screen>
            <column safe="Bars" padding="10"> <box grow="1"/> </column>
            <column> <column grow="1" safe="Bars" padding="10"> <box grow="1"/> </column> </column>
            <column place="top wide" safe="Top" minHeight="128"/>
            <column place="bottom wide" safe="Bottom" height="156"/>
        </screen>)");
    // Two pixels to a layout unit. The safe area leaves 140 pixels free below, which are 70 units,
    // and 4800 - 140 - 4420 = 240 above, which are 120.
    Canvas::SetScreen({2160, 4800}, {0, 140, 2160, 4420});
    Object& root = world.LoadNow("Notched").Root(0);
    // As CanvasHelper does with a screen's first element
    Rectangle& kept = *Rectangle::Of(root).Below()[1];
    // Ends 120 units below the upper edge, so the notch is already left out here. The column
    // inside must then add just the bar and its padding at the top, but still the lower edge of
    // the phone at the bottom.
    kept.SetAnchors({0, 0}, {1, 2280 / 2400.0f});
    kept.GetObject().Add<ClearOfNotch>();
    Rectangle::LayOutAll();
    const std::vector<Rectangle*>& below = Rectangle::Of(root).Below();
    for (const Rectangle* column : {below[0], below[1]->Below()[0]}) {
        const Rectangle& box = *column->Below()[0];
        // Corners are in pixels, hence the factor of 2 on the units: 472 for the lower edge and
        // 4284 for the upper one. Both ways of building the screen must give the same box.
        EXPECT_EQ(box.Corners()[0].y, 2 * (156 + 70 + 10));
        EXPECT_EQ(box.Corners()[1].y, 2 * (2400 - 128 - 120 - 10));
    }
    // Heights are in layout units. A bar grows by the edge it touches, whether its height is a
    // minimum or fixed.
    EXPECT_EQ(below[2]->Height(), 128 + 120);
    EXPECT_EQ(below[3]->Height(), 156 + 70);
    Canvas::SetScreen({1080, 1920});
}
