/*
 * Keeps one page of a horizontal scroll view in the middle of the view. GoTo, SetPage and the end
 * of a drag choose the page; Glide then moves the content towards it, at once while mJumps is set,
 * otherwise by a spring. During a drag the base class glides instead.
 */
#include "platform/ui/PageCarousel.h"

#include "platform/base/Maths.h"

COMPONENT_TYPE(PageCarousel)

namespace {

constexpr float slideSeconds = 0.07f; // of the spring; a slide takes about 180 ms
constexpr float swipeSpeed = 400;     // layout units a second that turn the page even after a short way

}

std::vector<Rectangle*> PageCarousel::Pages() const {
    std::vector<Rectangle*> pages;
    for (Rectangle* page : Content().Below())
        if (page->GetObject().IsActive()) pages.push_back(page);
    return pages;
}

int32_t PageCarousel::PageCount() const { return static_cast<int32_t>(Pages().size()); }

void PageCarousel::GoTo(int32_t inPage) {
    // The inner max keeps the upper limit at 0 without pages, since std::clamp needs limits in
    // order.
    mPage = std::clamp(inPage, 0, std::max(0, PageCount() - 1));
    onPage(mPage);
}

void PageCarousel::SetPage(int32_t inPage) {
    // Stored as given; WayTo limits it to the pages there are when it measures.
    mPage = inPage;
    mJumps = true;
}

float PageCarousel::WayTo(int32_t inPage) const {
    std::vector<Rectangle*> pages = Pages();
    if (pages.empty()) return 0;
    const Rectangle& page = *pages[static_cast<size_t>(std::clamp<int32_t>(inPage, 0, PageCount() - 1))];
    // Measured in the view's own space: with the view's centre at 200 and the page's at 500, the
    // content has to move by -300.
    return Viewport().Own().Centre().x - Viewport().PointFromWorld(page.PointToWorld(page.Own().Centre())).x;
}

void PageCarousel::DragEnded(const PointerEvent& inEvent) {
    ScrollView::DragEnded(inEvent);
    int32_t nearest = 0;
    for (int32_t page = 1; page < PageCount(); page++)
        if (std::abs(WayTo(page)) < std::abs(WayTo(nearest))) nearest = page;
    // A fast swipe that ends nearest to the old page still turns by one. Content that moves left
    // has a negative speed and brings the next page.
    if (nearest == mPage && std::abs(Velocity().x) > swipeSpeed) nearest += Velocity().x < 0 ? 1 : -1;
    nearest = std::clamp(nearest, 0, std::max(0, PageCount() - 1));
    if (nearest != mPage) GoTo(nearest);
}

void PageCarousel::SizePages() {
    float width = mPageWidth > 0 ? mPageWidth : Viewport().Width();
    for (Rectangle* page : Content().Below())
        page->SetPreferredWidth(width);
}

void PageCarousel::Enabled() {
    SizePages();
    mJumps = true;
    // Pages that appear after this frame's steps would otherwise be drawn without a size.
    mOnResize = Viewport().onResize.Listen([this] { Jump(); });
}

void PageCarousel::Disabled() {
    mOnResize.End();
    ScrollView::Disabled();
}

void PageCarousel::Jump() {
    // The order matters: widths shape the layout, and the way can only be measured after it.
    SizePages();
    Content().LayOut();
    MoveContent({WayTo(mPage), 0});
    mSlideSpeed = 0;
}

void PageCarousel::Glide(float inSeconds) {
    SizePages();
    if (IsDragged()) return ScrollView::Glide(inSeconds);
    SetVelocity({0, 0});
    // The starting place is only known once the pages have been laid out.
    if (mJumps) Content().LayOut();
    float way = WayTo(mPage);
    // The exchange clears the flag, so a jump lasts for one call. The spring runs from 0 to the
    // remaining way, so its result is the movement of this step; the last half unit is covered at
    // once.
    if (!std::exchange(mJumps, false) && std::abs(way) > 0.5f)
        way = Maths::SmoothDamp(0, way, mSlideSpeed, slideSeconds, inSeconds);
    else
        mSlideSpeed = 0;
    MoveContent({way, 0});
}
