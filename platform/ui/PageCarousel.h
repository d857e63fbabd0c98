#pragma once
// A row of pages of which one is in front; a swipe brings the next.

#include "platform/ui/ScrollView.h"

class PageCarousel : public ScrollView {
public:
    COMPONENT(PageCarousel, ScrollView, mPage, mPageWidth)
    PageCarousel() { SetAxes(true, false); }

    int32_t Page() const { return mPage; }
    int32_t PageCount() const; // hidden ones do not count
    // Slides there and raises onPage, even if it already is the page in front.
    void GoTo(int32_t inPage);
    // Jumps there without raising onPage: for the page to begin with.
    void SetPage(int32_t inPage);
    Event<int32_t> onPage;

    void DragEnded(const PointerEvent& inEvent) override;

protected:
    void Enabled() override;
    void Disabled() override;
    void Glide(float inSeconds) override;

private:
    std::vector<Rectangle*> Pages() const;
    float WayTo(int32_t inPage) const; // how far the content has to move
    void SizePages();
    void Jump();

    int32_t mPage = 0;
    float mPageWidth = 0; // 0: as wide as the view
    bool mJumps = true;
    float mSlideSpeed = 0;
    Subscription mOnResize;
};
