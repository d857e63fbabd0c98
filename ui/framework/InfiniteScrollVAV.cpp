/*
 * Shows a long list with a few row objects. Setup adds the heights up into mTops, from which
 * ShowRowsInView works out which rows the view touches, and takes objects from mFree or returns
 * them there. LateStep repeats this each frame. JumpTo and GlideTo both move the list through
 * MoveUp, by the way that GetWayTo measures. Row indices have to lie within the heights given to
 * Setup.
 */
#include "ui/framework/InfiniteScrollVAV.h"

#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/ui/ScrollView.h"
#include "ui/framework/EasingUtility.h"
#include "ui/framework/GridList.h"

COMPONENT_TYPE(InfiniteScrollVAV)

namespace {

constexpr float glideSeconds = 0.5f;

}

void InfiniteScrollVAV::Setup(std::vector<float> inHeights, Fill inFill) {
    mFill = std::move(inFill);
    // One entry more than there are rows: heights of 100 and 50 give 0, 100, 150.
    mTops.assign(1, 0);
    for (float height : inHeights)
        mTops.push_back(mTops.back() + height);
    // The full height is reserved, so that the scroll range also covers rows that have no object.
    Rectangle::Of(GetObject()).SetPreferredHeight(mTops.back());
    GetObject().Get<GridList>().HidePrefab();
    // In reverse, because the last one is reused first: so each row keeps its place, where particles may
    // start.
    for (auto row = mShown.rbegin(); row != mShown.rend(); row++)
        mFree.push_back(row->second);
    mShown.clear();
    scroll->Content().LayOut(); // so that the view can be moved at once
    ShowRowsInView();
}

void InfiniteScrollVAV::Refresh() {
    for (auto& [index, row] : mShown)
        mFill(*row, index);
}

float InfiniteScrollVAV::GetHiddenTop() const {
    const Rectangle &list = Rectangle::Of(GetObject()), &view = scroll->Viewport();
    // Both edges are compared in the space of the view. The result is negative when the list is
    // pulled down past its top.
    return view.PointFromWorld(list.PointToWorld({0, list.Own().max.y})).y - view.Own().max.y;
}

// Runs after everything that moves the list, because a fast list would otherwise show gaps.
void InfiniteScrollVAV::LateStep() { ShowRowsInView(); }

void InfiniteScrollVAV::ShowRowsInView() {
    // Before Setup, or without rows, there is nothing to look up.
    if (mTops.size() < 2) return;
    float top = GetHiddenTop(), bottom = top + scroll->Viewport().Height();
    auto isInView = [&](int32_t index) { return TopOf(index + 1) > top && TopOf(index) < bottom; };
    std::erase_if(mShown, [&](auto& shown) {
        if (isInView(shown.first)) return false;
        mFree.push_back(shown.second);
        return true;
    });
    // The last row that starts at or above the upper edge. With tops 0, 100, 150 and 120 hidden,
    // this is row 1. A negative top gives -1, hence the maximum below.
    auto first = std::ranges::upper_bound(mTops, top) - mTops.begin() - 1;
    for (auto i = static_cast<int32_t>(std::max<std::ptrdiff_t>(0, first));
         i < std::ssize(mTops) - 1 && isInView(i); i++) {
        // A row that stays in view is not filled again; changed data needs Refresh.
        if (mShown.contains(i)) continue;
        if (mFree.empty()) mFree.emplace_back(GetObject().Get<GridList>().Create<Object>());
        Object& row = *mFree.back();
        mFree.pop_back();
        mShown.emplace(i, row);
        auto& rectangle = Rectangle::Of(row);
        rectangle.SetAnchors({0, 1}, {1, 1});
        rectangle.SetOffsets({0, -TopOf(i + 1)}, {0, -TopOf(i)});
        row.SetActive(true);
        mFill(row, i);
    }
    // Switched off after the loop, so that a row reused at once is not switched off in between.
    for (auto& row : mFree)
        row->SetActive(false);
}

float InfiniteScrollVAV::GetWayTo(int32_t inIndex) const {
    float middle = (TopOf(inIndex) + TopOf(inIndex + 1)) / 2;
    // A row from 300 to 400, with 100 hidden and a view of 400, has to move up by 50.
    return middle - GetHiddenTop() - scroll->Viewport().Height() / 2;
}

void InfiniteScrollVAV::MoveUp(float inWay) {
    float hidden = scroll->Content().Height() - scroll->Viewport().Height();
    if (hidden <= 0) return;
    glm::vec2 position = scroll->Position();
    // The position runs from 1 at the top down to 0. With 600 hidden, a way of 300 lowers it by
    // 0.5.
    position.y = Maths::Clamp01(position.y - inWay / hidden);
    scroll->SetPosition(position);
}

void InfiniteScrollVAV::JumpTo(int32_t inIndex) {
    scroll->SetVelocity({0, 0});
    MoveUp(GetWayTo(inIndex));
    ShowRowsInView();
}

void InfiniteScrollVAV::GlideTo(int32_t inIndex) {
    // An earlier glide would otherwise go on pulling towards its own row.
    StopRoutines();
    scroll->SetVelocity({0, 0});
    StartRoutine(Glide(inIndex));
}

Routine InfiniteScrollVAV::Glide(int32_t inIndex) {
    float way = GetWayTo(inIndex), done = 0;
    for (float time = 0; time < 1 && !scroll->IsDragged();) {
        co_await NextFrame();
        time = std::min(1.0f, time + Clock::UnscaledFrameSeconds() / glideSeconds);
        float next = EasingUtility::InOutCubic(0, way, time);
        // Moves by the difference from the last frame; the steps add up to the whole way.
        MoveUp(next - std::exchange(done, next));
    }
}

InfiniteScrollVAV::Sight InfiniteScrollVAV::Find(int32_t inIndex) const {
    float top = GetHiddenTop();
    // A row that just touches an edge counts as outside, as in ShowRowsInView.
    if (TopOf(inIndex + 1) <= top) return Sight::Above;
    return TopOf(inIndex) >= top + scroll->Viewport().Height() ? Sight::Below : Sight::InView;
}
