/*
 * Arranges the elements of a group in a row, a column or a grid. For each axis, Wish adds up what
 * the elements need, for the layout of the group itself, and Place later divides the size that the
 * group really got. Both start from Elements and FullPadding, so what is asked for and what is
 * handed out count the same elements and the same edges. Place hands over to PlaceInLine along the
 * group's direction and to PlaceAcross for the other axis and for grid cells; both end in the
 * element's PlaceAlong.
 */
#include "platform/ui/LayoutGroup.h"

#include "platform/scene/Object.h"
#include "platform/ui/Canvas.h"

#include <algorithm>

COMPONENT_TYPE(LayoutGroup)
COMPONENT_TYPE(ClearOfNotch)

namespace {

// Where to place something that is shorter than its room: 0 at the start, 1 at the end.
float Share(LayoutGroup::Across inAcross) {
    return inAcross == LayoutGroup::Across::Centre  ? 0.5f
           : inAcross == LayoutGroup::Across::Right ? 1.0f
                                                    : 0.0f;
}
float Share(LayoutGroup::Down inDown) {
    return inDown == LayoutGroup::Down::Middle ? 0.5f : inDown == LayoutGroup::Down::Bottom ? 1.0f : 0.0f;
}

// An inactive object anywhere between the element and the group hides the element. The group's own
// state isn't looked at. The element must lie below the group, or the climb would run past the
// topmost parent.
bool IsShown(const Rectangle& inElement, const Object& inGroup) {
    for (const Object* object = &inElement.GetObject(); object != &inGroup; object = object->Parent())
        if (!object->IsActive()) return false;
    return true;
}

float Start(const Insets& inPadding, Axis inAxis) {
    return inAxis == Axis::Horizontal ? inPadding.left : inPadding.top;
}
float Sum(const Insets& inPadding, Axis inAxis) {
    return inAxis == Axis::Horizontal ? inPadding.left + inPadding.right : inPadding.top + inPadding.bottom;
}

}

void LayoutGroup::Mark() {
    if (auto* rectangle = GetObject().Find<Rectangle>()) rectangle->MarkForLayout();
}

void LayoutGroup::Enabled() { Mark(); }

Insets LayoutGroup::SafeInsets() const {
    if (mSafe == Safe::None) return {};
    Insets insets = Canvas::SafeInsets();
    // An enabled ClearOfNotch here or on any parent drops the top inset, while the bottom one
    // stays. With insets of 40 and 20, Safe::Top gives 40 and 0, and Safe::Bottom gives 0 and 20.
    bool isClearOfNotch = false;
    for (const Object* above = &GetObject(); above && !isClearOfNotch; above = above->Parent()) {
        const auto* clear = above->Find<ClearOfNotch>();
        isClearOfNotch = clear && clear->IsEnabled();
    }
    return {.top = mSafe == Safe::Bottom || isClearOfNotch ? 0 : insets.top,
            .bottom = mSafe == Safe::Top ? 0 : insets.bottom};
}

Insets LayoutGroup::FullPadding() const {
    Insets padding = mPadding, safe = SafeInsets();
    // The height of the bars comes on top of the insets, and only for Safe::Bars.
    padding.top += safe.top + (mSafe == Safe::Bars ? topBar : 0);
    padding.bottom += safe.bottom + (mSafe == Safe::Bars ? bottomBar : 0);
    return padding;
}

std::vector<Rectangle*> LayoutGroup::Elements() const {
    std::vector<Rectangle*> elements;
    // Elements that ignore the layout are left out here, so they take no room and no gap.
    for (Rectangle* element : Rectangle::Of(GetObject()).Below())
        if (!element->IgnoresLayout() && IsShown(*element, GetObject())) elements.push_back(element);
    return elements;
}

SizeWish LayoutGroup::Wish(Axis inAxis) {
    std::vector<Rectangle*> elements = Elements();
    // Lengths add up along the group's direction; across it, the longest counts.
    auto longest = [&](size_t first, size_t end) {
        SizeWish wish;
        for (size_t i = first; i < end; i++) {
            const SizeWish& element = elements[i]->Wish(inAxis);
            wish = {std::max(wish.min, element.min), std::max(wish.preferred, element.preferred)};
        }
        return wish;
    };
    SizeWish wish;
    size_t count = 0;
    // The count of lengths, not of elements, later decides the number of gaps.
    auto add = [&](const SizeWish& length) {
        wish = {wish.min + length.min, wish.preferred + length.preferred};
        count++;
    };

    size_t columns = ColumnCount();
    bool isAlong = (inAxis == Axis::Horizontal) == (mDirection == Direction::Row);
    if (mDirection == Direction::Grid && inAxis == Axis::Horizontal) {
        // Each column is as wide as the widest element of the whole grid, because Place gives all
        // columns of a full row the same width. Three columns with a widest element of 50 and a
        // gap of 10 ask for 170.
        while (count < columns)
            add(longest(0, elements.size()));
    } else if (mDirection == Direction::Grid) {
        for (size_t first = 0; first < elements.size(); first += columns)
            add(longest(first, std::min(first + columns, elements.size())));
    } else if (isAlong) {
        // Equal elements all ask for the longest one's length: 40 and 60 ask for 120, not 100.
        SizeWish equal = mIsEqual ? longest(0, elements.size()) : SizeWish();
        for (Rectangle* element : elements)
            add(mIsEqual ? equal : element->Wish(inAxis));
    } else {
        add(longest(0, elements.size()));
    }
    // The test on the count also keeps an unsigned 0 - 1 from wrapping round in an empty group,
    // which then asks for its padding alone.
    float around = Sum(FullPadding(), inAxis) + (count > 1 ? static_cast<float>(count - 1) * mGap : 0);
    return {wish.min + around, wish.preferred + around};
}

void LayoutGroup::Place(Axis inAxis) {
    std::vector<Rectangle*> elements = Elements();
    Insets padding = FullPadding();
    glm::vec2 size = Rectangle::Of(GetObject()).Size();
    float start = Start(padding, inAxis);
    float room = size[static_cast<int>(inAxis)] - Sum(padding, inAxis);
    if (mDirection != Direction::Grid) {
        if ((inAxis == Axis::Horizontal) == (mDirection == Direction::Row))
            PlaceInLine(inAxis, elements, start, room);
        else
            for (Rectangle* element : elements)
                PlaceAcross(inAxis, *element, start, room);
        return;
    }

    // Must be at least 1, as it divides below and is the step of the loop over the rows.
    size_t columns = ColumnCount();
    if (inAxis == Axis::Horizontal) {
        // With mIsFull, the elements after the last complete row share its whole width. Seven
        // elements in three columns, with a room of 320 and a gap of 10, give six widths of 100
        // and a seventh of 320. Otherwise all elements count as whole and keep the column width.
        size_t whole = mIsFull ? elements.size() / columns * columns : elements.size();
        for (size_t i = 0; i < elements.size(); i++) {
            auto count = static_cast<float>(i < whole ? columns : elements.size() - whole);
            float width = (room - (count - 1) * mGap) / count;
            PlaceAcross(inAxis, *elements[i], start + static_cast<float>(i % columns) * (width + mGap),
                        width);
        }
        return;
    }
    // Each row is as high as its highest element prefers. Rows are neither stretched nor squeezed
    // to the room; the next one simply starts a gap further down.
    for (size_t first = 0; first < elements.size(); first += columns) {
        size_t end = std::min(first + columns, elements.size());
        float height = 0;
        for (size_t i = first; i < end; i++)
            height = std::max(height, elements[i]->Wish(inAxis).preferred);
        for (size_t i = first; i < end; i++)
            PlaceAcross(inAxis, *elements[i], start, height);
        start += height + mGap;
    }
}

void LayoutGroup::PlaceInLine(Axis inAxis, const std::vector<Rectangle*>& inElements, float inStart,
                              float inRoom) {
    // Without this, the unsigned size minus one would wrap round below.
    if (inElements.empty()) return;
    if (mIsEqual) {
        auto count = static_cast<float>(inElements.size());
        float length = (inRoom - (count - 1) * mGap) / count;
        for (size_t i = 0; i < inElements.size(); i++)
            inElements[i]->PlaceAlong(inAxis, inStart + static_cast<float>(i) * (length + mGap), length);
        return;
    }
    SizeWish sum;
    for (Rectangle* element : inElements) {
        const SizeWish& wish = element->Wish(inAxis);
        sum = {sum.min + wish.min, sum.preferred + wish.preferred, sum.growth + wish.growth};
    }
    float room = inRoom - static_cast<float>(inElements.size() - 1) * mGap;
    float surplus = std::max(0.0f, room - sum.preferred);
    float lack = std::max(0.0f, sum.preferred - room);
    // The line as a whole moves only if no element grows, since growing elements use up the
    // surplus. A surplus of 60 moves a centred line by 30; Fill leaves it at the start.
    if (sum.growth == 0) inStart += surplus * (inAxis == Axis::Horizontal ? Share(mAcross) : Share(mDown));
    // Growing elements give way first, then the others, in proportion to what they have above their minimum.
    float spareOfGrowing = 0, spareOfOthers = 0;
    for (Rectangle* element : inElements) {
        const SizeWish& wish = element->Wish(inAxis);
        (wish.growth > 0 ? spareOfGrowing : spareOfOthers) += wish.preferred - wish.min;
    }
    auto share = [](float part, float whole) { return whole > 0 ? std::clamp(part / whole, 0.0f, 1.0f) : 0; };
    // Say 80 are lacking, growing elements can spare 50 and the others 80. The growing ones are
    // cut to their minimum, and the others give 30 of 80, a cut of 0.375. If the growing ones can
    // spare enough, the second share is clamped to 0. If nobody can spare enough, the elements
    // stay at their minimum and the line overflows.
    float cutOfGrowing = share(lack, spareOfGrowing);
    float cutOfOthers = share(lack - spareOfGrowing, spareOfOthers);
    for (Rectangle* element : inElements) {
        const SizeWish& wish = element->Wish(inAxis);
        float cut = wish.growth > 0 ? cutOfGrowing : cutOfOthers;
        float length = wish.preferred - (wish.preferred - wish.min) * cut;
        // A surplus of 90 between growths of 1 and 2 adds 30 and 60.
        if (sum.growth > 0) length += surplus * wish.growth / sum.growth;
        element->PlaceAlong(inAxis, inStart, length);
        inStart += length + mGap;
    }
}

void LayoutGroup::PlaceAcross(Axis inAxis, Rectangle& inElement, float inStart, float inRoom) {
    bool isHorizontal = inAxis == Axis::Horizontal;
    bool fills = isHorizontal ? mAcross == Across::Fill : mDown == Down::Fill;
    const SizeWish& wish = inElement.Wish(inAxis);
    float length = inRoom;
    // Such an element is never stretched beyond its preferred length, nor cut below its minimum
    // even if the room is smaller. The clamp needs a minimum no larger than the preferred length,
    // which Rectangle::FindWish ensures.
    if (inElement.HasOwnSize(inAxis) || (!fills && wish.growth == 0))
        length = std::clamp(inRoom, wish.min, wish.preferred);
    // An element that keeps its own height is centred in a row.
    float share = isHorizontal ? Share(mAcross) : fills ? 0.5f : Share(mDown);
    // In a room of 100, a centred element of 40 starts 30 further on.
    inElement.PlaceAlong(inAxis, inStart + (inRoom - length) * share, length);
}
