// The layout of rectangles: widths first, then heights. Sizes are collected from the elements up, places are
// given from the canvas down. Only rectangles that are marked or have a new size are visited.

#include "platform/scene/Object.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/LayoutGroup.h"
#include "platform/ui/Parts.h"
#include "platform/ui/ScrollView.h"

#include <algorithm>
#include <utility>

namespace {

// The tops of all trees with a marked rectangle. Hidden ones wait here until they are shown.
std::vector<Ref<Rectangle>> roots;
std::vector<Ref<Rectangle>> resized;
size_t layoutCount = 0;

}

void Rectangle::RaiseResized() {
    for (auto& rectangle : std::exchange(resized, {})) {
        if (!rectangle) continue;
        rectangle->mIsResized = false;
        rectangle->onResize();
    }
}

void Rectangle::Created() { MarkForLayout(); }

void Rectangle::SafeAreaChanged() {
    MarkMoved();
    for (Rectangle* below : Below())
        below->SafeAreaChanged();
    MarkForLayout();
}

void Rectangle::MarkForLayout() {
    for (Rectangle* rectangle = this;;) {
        bool isMarked = rectangle->mNeedsLayout && rectangle->mIsWishOld[0] && rectangle->mIsWishOld[1];
        if (isMarked) return;
        rectangle->mNeedsLayout = true;
        rectangle->mIsWishOld = {true, true};
        Rectangle* above = rectangle->Above();
        if (!above) {
            roots.emplace_back(*rectangle);
            return;
        }
        rectangle = above;
    }
}

void Rectangle::SetFits(bool inWidth, bool inHeight) {
    Change(mFitsWidth, inWidth);
    Change(mFitsHeight, inHeight);
}

SizeWish Rectangle::FindWish(Axis inAxis) {
    int axis = static_cast<int>(inAxis);
    const Parts& parts = FindParts();
    SizeWish wish;
    if (parts.group && parts.group->IsEnabled()) {
        wish = parts.group->Wish(inAxis);
    } else if (parts.scroll && parts.scroll->HasContent()) {
        // As long as its content, or as short as need be.
        wish = {0, parts.scroll->Content().Wish(inAxis).preferred};
    } else {
        // A plain element wants to be as large as the elements that fill it.
        for (Rectangle* below : Below()) {
            if (below->mIgnoresLayout || !below->GetObject().IsActive()) continue;
            if (below->mAnchorMin[axis] != 0 || below->mAnchorMax[axis] != 1) continue;
            const SizeWish& inner = below->Wish(inAxis);
            wish.min = std::max(wish.min, inner.min - below->mSizeDelta[axis]);
            wish.preferred = std::max(wish.preferred, inner.preferred - below->mSizeDelta[axis]);
        }
    }
    for (Graphic* graphic : parts.graphics) {
        if (!graphic->IsEnabled()) continue;
        SizeWish own = graphic->Wish(inAxis);
        wish.min = std::max(wish.min, own.min);
        wish.preferred = std::max(wish.preferred, own.preferred);
    }
    // An element that keeps clear of a notch is higher by as much.
    float safe = 0;
    if (inAxis == Axis::Vertical && parts.group) {
        Insets insets = parts.group->SafeInsets();
        safe = insets.top + insets.bottom;
    }
    if (mPreferredSize[axis] >= 0) {
        float preferred = mPreferredSize[axis] + safe;
        wish = {std::min(wish.min, preferred), preferred, 0};
    }
    if (mMinSize[axis] >= 0) wish.min = mMinSize[axis] + safe;
    if (mMaxSize[axis] >= 0) wish.preferred = std::min(wish.preferred, mMaxSize[axis] + safe);
    wish.preferred = std::max(wish.preferred, wish.min);
    wish.growth = mGrowth[axis];
    return wish;
}

const SizeWish& Rectangle::Wish(Axis inAxis) {
    auto axis = static_cast<size_t>(inAxis);
    if (mIsWishOld[axis]) {
        mWishes[axis] = FindWish(inAxis);
        mIsWishOld[axis] = false;
    }
    return mWishes[axis];
}

bool Rectangle::HasOwnSize(Axis inAxis) const {
    if (mPreferredSize[static_cast<int>(inAxis)] >= 0) return true;
    for (const Graphic* graphic : FindParts().graphics)
        if (graphic->IsEnabled() && graphic->HasOwnSize(inAxis)) return true;
    return false;
}

void Rectangle::PlaceAlong(Axis inAxis, float inStart, float inLength) {
    int axis = static_cast<int>(inAxis);
    bool isDown = inAxis == Axis::Vertical;
    float anchor = isDown ? 1 : 0;
    float offset = isDown ? -inStart - (1 - mPivot.y) * inLength : inStart + mPivot.x * inLength;
    if (mAnchorMin[axis] == anchor && mAnchorMax[axis] == anchor && mOffset[axis] == offset &&
        mSizeDelta[axis] == inLength)
        return;
    mAnchorMin[axis] = mAnchorMax[axis] = anchor;
    mOffset[axis] = offset;
    mSizeDelta[axis] = inLength;
    MarkMoved();
}

void Rectangle::FitToWish(Axis inAxis) {
    int axis = static_cast<int>(inAxis);
    if (!(inAxis == Axis::Horizontal ? mFitsWidth : mFitsHeight)) return;
    float delta = Wish(inAxis).preferred;
    if (const Rectangle* above = Above()) {
        float room = above->Size()[axis];
        // Scrolled content is at least as long as its view, so that elements in it can grow.
        const ScrollView* scroll = above->FindParts().scroll;
        if (scroll && scroll->HasContent() && &scroll->Content() == this) delta = std::max(delta, room);
        delta -= room * (mAnchorMax[axis] - mAnchorMin[axis]);
    }
    if (mSizeDelta[axis] == delta) return;
    mSizeDelta[axis] = delta;
    MarkMoved();
}

void Rectangle::LayOutBelow(Axis inAxis) {
    auto axis = static_cast<int>(inAxis);
    float size = Size()[axis];
    bool isResized = mLaidOutSize[axis] != size;
    if (!mNeedsLayout && !isResized) return;
    layoutCount++;
    mLaidOutSize[axis] = size;
    if (isResized && !mIsResized && onResize.HasListeners()) {
        mIsResized = true;
        resized.emplace_back(*this);
    }
    if (inAxis == Axis::Horizontal) {
        // With a new width, texts break their lines elsewhere and need another height.
        mNeedsLayout = true;
        mIsWishOld[1] = true;
    }

    const Parts& parts = FindParts();
    bool isGrouped = parts.group && parts.group->IsEnabled();
    if (isGrouped) parts.group->Place(inAxis);
    for (Rectangle* below : Below()) {
        if (!below->GetObject().IsActive()) continue;
        if (!isGrouped || below->mIgnoresLayout) below->FitToWish(inAxis);
        below->LayOutBelow(inAxis);
    }
    if (inAxis == Axis::Vertical) mNeedsLayout = false;
}

void Rectangle::LayOutBoth() {
    for (Axis axis : {Axis::Horizontal, Axis::Vertical}) {
        FitToWish(axis);
        LayOutBelow(axis);
    }
}

void Rectangle::LayOut() {
    LayOutBoth();
    RaiseResized();
}

void Rectangle::LayOutAll() {
    // Listeners may change sizes in turn. After a few rounds, the rest waits for the next frame.
    for (int round = 0; round < 4; round++) {
        size_t waiting = 0;
        for (size_t i = 0; i < roots.size(); i++) {
            Rectangle* root = roots[i].Find();
            if (!root || !root->mNeedsLayout || root->Above()) continue;
            if (root->GetObject().IsActiveWithParents())
                root->LayOutBoth();
            else
                std::swap(roots[waiting++], roots[i]);
        }
        roots.resize(waiting);
        if (resized.empty()) return;
        RaiseResized();
    }
}

size_t Rectangle::LayoutCount() { return layoutCount; }
