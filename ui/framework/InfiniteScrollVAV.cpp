#include "ui/framework/InfiniteScrollVAV.h"

#include "platform/base/Clock.h"
#include "platform/base/Maths.h"

#include <algorithm>

COMPONENT_TYPE(InfiniteScrollVAV)

namespace {

constexpr float tolerance = 50;      // pixels
constexpr float boundaryReach = 100; // layout units above and below the middle of the screen
constexpr float referenceHeight = 1920;
constexpr float slowdown = 1 / 1.25f; // of the owner's own scrolling
constexpr float centringStep = 200;
constexpr int maxCentringSteps = 10;
constexpr float springSpeed = 2000;
constexpr float springOvershoot = 280; // it aims behind the edge, to get there with speed

float BottomOf(const Rectangle& inRow) { return inRow.Corners()[0].y; }
float TopOf(const Rectangle& inRow) { return inRow.Corners()[1].y; }

}

void InfiniteScrollVAV::OnEnter() {
    mTarget = nullptr;
    mInteractable = mApplyVelocity = mIsBeingDragged = mPositionCalculated = mPerformEasing = false;
    mIsOutOfBoundsTop = mIsOutOfBoundsBottom = false;
    mScrollTimer = mDirection = mStartHeight = mTargetHeight = mVelocity = 0;
    mAllowedToRecycleAtTop = mAllowedToRecycleAtBottom = true;

    const Rectangle& screen = Rectangle::Of(GetObject().Top());
    mScaleFactor = screen.WorldScale().x;
    float screenHeight = screen.Height(), height = viewport->Height();
    auto getThreshold = [&](float viewHeight) {
        return static_cast<float>(thresholdOffsetMultiplier) * std::trunc(viewHeight * 0.25f);
    };
    mViewportBottom = BottomOf(*viewport);
    mViewportTop = TopOf(*viewport);
    mThreshold = getThreshold(height * mScaleFactor);
    float middle = screen.Corners()[0].y + screenHeight * mScaleFactor * 0.5f;
    mBoundaryTop = middle + boundaryReach * mScaleFactor;
    mBoundaryBottom = middle - boundaryReach * mScaleFactor;

    float bottom = mViewportBottom / mScaleFactor;
    float referenceView = height - (screenHeight - referenceHeight);
    mMaxSizeForContent = static_cast<int32_t>(2 * getThreshold(referenceView) + std::trunc(std::abs(bottom)) +
                                              std::trunc(referenceView + bottom));

    HidePrefab();
    content->SetPivot({0.5f, 0.5f});
    MoveContent(middle - content->Position().y);
}

// Rows

Object& InfiniteScrollVAV::GetEntry(int32_t inIndex) { return *mList.at(static_cast<size_t>(inIndex)); }

Object& InfiniteScrollVAV::CreateEntry() { return *mList.emplace_back(prefab->CopyTo(content->GetObject())); }

Object& InfiniteScrollVAV::GetOrCreateEntry(int32_t inIndex) {
    if (inIndex < GetListCount()) return GetEntry(inIndex);
    if (mReservesList.empty()) return CreateEntry();
    Object& row = *mList.emplace_back(mReservesList.front());
    mReservesList.erase(mReservesList.begin());
    row.SetSiblingIndex(row.Parent()->ChildCount());
    return row;
}

void InfiniteScrollVAV::HideAfterIndex(int32_t inIndex) {
    auto first = mList.begin() + std::clamp(inIndex + 1, 0, GetListCount());
    for (auto row = first; row != mList.end(); ++row)
        (*row)->SetActive(false);
    mReservesList.insert(mReservesList.end(), first, mList.end());
    mList.erase(first, mList.end());
}

void InfiniteScrollVAV::HideAllEntries() {
    HidePrefab();
    for (auto& row : mList)
        row->SetActive(false);
}

// Where rows are

bool InfiniteScrollVAV::IsTransformAboveBottomThreshold(const Rectangle& inRow) const {
    return TopOf(inRow) > mViewportBottom - mThreshold;
}
bool InfiniteScrollVAV::IsTransformBelowTopThreshold(const Rectangle& inRow) const {
    return BottomOf(inRow) < mViewportTop + mThreshold;
}
bool InfiniteScrollVAV::IsTransformBelowViewport(const Rectangle& inRow) const {
    return BottomOf(inRow) < mViewportBottom - tolerance;
}
bool InfiniteScrollVAV::IsTransformAboveViewport(const Rectangle& inRow) const {
    return TopOf(inRow) > mViewportTop + tolerance;
}
bool InfiniteScrollVAV::IsTransformBelowBoundary(float inHeight) const {
    return inHeight < mBoundaryBottom - tolerance;
}
bool InfiniteScrollVAV::IsTransformAboveBoundary(float inHeight) const {
    return inHeight > mBoundaryTop + tolerance;
}
bool InfiniteScrollVAV::IsTransformBelowBoundaryPrecise(const Rectangle& inRow) const {
    return IsTransformBelowBoundary(BottomOf(inRow));
}
bool InfiniteScrollVAV::IsTransformAboveBoundaryPrecise(const Rectangle& inRow) const {
    return IsTransformAboveBoundary(TopOf(inRow));
}

bool InfiniteScrollVAV::IsAny(bool (InfiniteScrollVAV::*inTest)(const Rectangle&) const) const {
    return std::ranges::any_of(mList, [&](auto& row) { return (this->*inTest)(Rectangle::Of(*row)); });
}
bool InfiniteScrollVAV::AreAnyEntriesAboveTheViewport() const {
    return IsAny(&InfiniteScrollVAV::IsTransformAboveViewport);
}
bool InfiniteScrollVAV::AreAnyEntriesBelowTheViewport() const {
    return IsAny(&InfiniteScrollVAV::IsTransformBelowViewport);
}
bool InfiniteScrollVAV::AreAnyEntriesAboveTheBoundary() const {
    return IsAny(&InfiniteScrollVAV::IsTransformAboveBoundaryPrecise);
}
bool InfiniteScrollVAV::AreAnyEntriesBelowTheBoundary() const {
    return IsAny(&InfiniteScrollVAV::IsTransformBelowBoundaryPrecise);
}

// The finger

void InfiniteScrollVAV::PointerPressed(const PointerEvent&) {
    if (!mInteractable) return;
    mApplyVelocity = false;
    mVelocity = 0;
}

void InfiniteScrollVAV::DragStarted(const PointerEvent& inEvent) {
    if (!mInteractable) return;
    mApplyVelocity = false;
    mIsBeingDragged = true;
    mLastPointerHeight = inEvent.position.y;
}

void InfiniteScrollVAV::Dragged(const PointerEvent& inEvent) {
    if (!mInteractable || mIsOutOfBoundsTop || mIsOutOfBoundsBottom) return;
    ApplyMovement(inEvent.position.y - mLastPointerHeight, true, false);
    mLastPointerHeight = inEvent.position.y;
}

void InfiniteScrollVAV::DragEnded(const PointerEvent&) {
    if (mInteractable) {
        mApplyVelocity = true;
        mIsBeingDragged = false;
    }
    CheckForViewportBounds();
}

// Movement

void InfiniteScrollVAV::SetOnMovementCallback(std::function<void()> inCallback) {
    mOnMovementCallback = std::move(inCallback);
    mApplyVelocity = mOnMovementCallback != nullptr;
    mInteractable = !mApplyVelocity;
}

void InfiniteScrollVAV::MoveContent(float inDistance) {
    content->SetPosition(content->Position() + glm::vec2(0, inDistance));
}

void InfiniteScrollVAV::HoldContentAt(End inEnd) {
    float edge = inEnd == End::Top ? TopOf(*content) : BottomOf(*content);
    PlaceContent(inEnd, edge);
}

void InfiniteScrollVAV::PlaceContent(End inEnd, float inHeight) {
    content->SetPivot({0.5f, inEnd == End::Top ? 1.0f : 0.0f});
    MoveContent(inHeight - content->Position().y);
}

void InfiniteScrollVAV::ApplyMovement(float inDistance, bool inRecordAndRecycle, bool inUseScaleFactor) {
    if (inUseScaleFactor) inDistance *= mScaleFactor * slowdown;
    MoveContent(inDistance);
    if (!inRecordAndRecycle) return;
    if (float seconds = Clock::FrameSeconds(); seconds > 0) mVelocity = inDistance / seconds;
    if (inDistance > 0 && !mAllowedToRecycleAtBottom && !AreAnyEntriesBelowTheViewport())
        StopAtEnd(End::Bottom, inDistance);
    else if (inDistance < 0 && !mAllowedToRecycleAtTop && !AreAnyEntriesAboveTheViewport())
        StopAtEnd(End::Top, inDistance);
    else
        RecycleOne(inDistance);
}

void InfiniteScrollVAV::StopAtEnd(End inEnd, float inDistance) {
    auto isFarEnough = [&] {
        return inEnd == End::Top ? !AreAnyEntriesAboveTheBoundary() : !AreAnyEntriesBelowTheBoundary();
    };
    if (isFarEnough()) {
        MoveContent(-inDistance);
        mVelocity = 0;
    }
    if (mIsBeingDragged) return;
    if (isFarEnough()) {
        (inEnd == End::Top ? mIsOutOfBoundsTop : mIsOutOfBoundsBottom) = true;
        mInteractable = false;
        mVelocity = 0;
    }
    HoldContentAt(inEnd);
}

void InfiniteScrollVAV::MoveRow(Object& inRow, End inTo) {
    std::erase(mList, Ref<Object>(inRow));
    mList.insert(inTo == End::Top ? mList.begin() : mList.end(), Ref<Object>(inRow));
    inRow.SetSiblingIndex(inTo == End::Top ? 0 : inRow.Parent()->ChildCount());
}

// Only against the movement: with many rows both ends can lie beyond their thresholds, and the list would
// give back at once what it has taken.
void InfiniteScrollVAV::RecycleOne(float inDistance) {
    if (mList.empty()) return;
    Object &first = *mList.front(), &last = *mList.back();
    if (inDistance <= 0 && mAllowedToRecycleAtTop && !IsTransformAboveBottomThreshold(Rectangle::Of(last))) {
        MoveRow(last, End::Top);
        PlaceContent(End::Bottom, mViewportBottom - mThreshold);
        if (mOnRecycleCallback) mOnRecycleCallback(true);
    } else if (inDistance >= 0 && mAllowedToRecycleAtBottom &&
               !IsTransformBelowTopThreshold(Rectangle::Of(first))) {
        MoveRow(first, End::Bottom);
        PlaceContent(End::Top, mViewportTop + mThreshold);
        if (mOnRecycleCallback) mOnRecycleCallback(false);
    }
}

// The layout of the frame comes later: until then all rows read as if none had been moved yet, and that is
// how they lie once the content has made up for it.
void InfiniteScrollVAV::AutoRecycle() {
    float distance = 0;
    for (size_t i = 0; i < mList.size(); i++) {
        Object &first = *mList.front(), &last = *mList.back();
        if (!IsTransformAboveBottomThreshold(Rectangle::Of(last)) && mAllowedToRecycleAtTop) {
            MoveRow(last, End::Top);
            distance += Rectangle::Of(last).Height() * mScaleFactor;
            if (mOnRecycleCallback) mOnRecycleCallback(true);
        } else if (!IsTransformBelowTopThreshold(Rectangle::Of(first)) && mAllowedToRecycleAtBottom) {
            MoveRow(first, End::Bottom);
            distance -= Rectangle::Of(first).Height() * mScaleFactor;
            if (mOnRecycleCallback) mOnRecycleCallback(false);
        }
    }
    MoveContent(distance);
}

void InfiniteScrollVAV::CheckForViewportBounds() {
    if (!AreAnyEntriesAboveTheViewport()) {
        mIsOutOfBoundsTop = true;
        mVelocity = 0;
    }
    if (!AreAnyEntriesBelowTheViewport()) {
        mIsOutOfBoundsBottom = true;
        mVelocity = 0;
    }
}

// Each frame

void InfiniteScrollVAV::OnUpdate(bool inScreenIsSetUp) {
    if (mIsOutOfBoundsBottom)
        SpringBack(End::Bottom);
    else if (mIsOutOfBoundsTop)
        SpringBack(End::Top);
    else if (mApplyVelocity && mPerformEasing)
        Ease();
    else if (mApplyVelocity)
        Coast(inScreenIsSetUp);
}

void InfiniteScrollVAV::SpringBack(End inEnd) {
    float way = inEnd == End::Top ? 1.0f : -1.0f;
    float edge = inEnd == End::Top ? mViewportTop : mViewportBottom;
    HoldContentAt(inEnd);
    float speed = way * springSpeed * mScaleFactor;
    float height = Maths::SmoothDamp(content->Position().y, edge + way * springOvershoot * mScaleFactor,
                                     speed, 1, Clock::FrameSeconds());
    bool isThere = (height - edge) * way >= 0;
    PlaceContent(inEnd, isThere ? edge : height);
    if (!isThere) return;
    (inEnd == End::Top ? mIsOutOfBoundsTop : mIsOutOfBoundsBottom) = false;
    GiveToFinger();
}

void InfiniteScrollVAV::GiveToFinger() {
    mTarget = nullptr;
    mPerformEasing = false;
    SetOnMovementCallback(nullptr);
}

void InfiniteScrollVAV::ApplyEasing(Rectangle& inRow) {
    mPositionCalculated = false;
    mPerformEasing = true;
    mTarget = inRow;
    if (IsTransformAboveBoundary(inRow)) mDirection = -1;
    if (IsTransformBelowBoundary(inRow)) mDirection = 1;
    mScrollTimer = mStartHeight = mTargetHeight = 0;
}

void InfiniteScrollVAV::Ease() {
    if (!std::exchange(mPositionCalculated, true)) {
        mStartHeight = mTargetHeight = content->Position().y;
        float row = mTarget->Position().y, step = mDirection * centringStep * mScaleFactor;
        for (int i = 0; i < maxCentringSteps && !IsTransformInBoundary(row + mTargetHeight - mStartHeight);
             i++)
            mTargetHeight += step;
    }
    mScrollTimer += 2 * Clock::FrameSeconds();
    float share = Maths::Clamp01(EasingUtility::EaseByType(easingType, 0, 1, mScrollTimer));
    MoveContent(mStartHeight + (mTargetHeight - mStartHeight) * share - content->Position().y);
    if (mScrollTimer < 1 && std::abs(content->Position().y - mTargetHeight) >= 5) return;
    AutoRecycle();
    GiveToFinger();
    CheckForViewportBounds();
}

void InfiniteScrollVAV::Coast(bool inScreenIsSetUp) {
    if (enableInertia) {
        float seconds = Clock::FrameSeconds();
        mVelocity *= std::pow(decelerationRate, seconds);
        ApplyMovement(seconds * mVelocity, inScreenIsSetUp, false);
    }
    CheckForViewportBounds();
    if (mOnMovementCallback && mApplyVelocity) {
        auto callback = mOnMovementCallback; // it may set another one
        callback();
    } else if (std::abs(mVelocity) < minimumStopVelocity) {
        mApplyVelocity = false;
    }
}

void InfiniteScrollVAV::AutoCentre(const Rectangle& inRow) {
    if (IsTransformAboveBoundary(inRow)) ApplyMovement(-boundaryReach, false, true);
    if (IsTransformBelowBoundary(inRow)) ApplyMovement(boundaryReach, false, true);
}
