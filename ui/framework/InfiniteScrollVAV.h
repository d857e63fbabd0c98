#pragma once
// A list of any length on a few rows. A row that has gone far enough past one edge comes back at the other,
// and the owner fills it with what follows there.
//
//     list->OnEnter();                                   // each time its screen is entered
//     for (int i = 0; i < 12; i++) Fill(*list->GetOrCreateEntry<Row>(i), i);
//     list->SetOnRecycleCallback([this](bool isAtTop) { Fill(*list->GetEntry<Row>(isAtTop ? 0 : 11), ...);
//     }); list->SetOnMovementCallback(nullptr);              // now the finger moves it list->OnUpdate(true);
//     // each frame
//
// At an end of the data the owner forbids rows to come there, and the list springs back from it. Edges and
// speeds are in device pixels, the rows' own sizes in layout units.

#include "platform/ui/Pointer.h"
#include "platform/ui/Rectangle.h"
#include "ui/framework/EasingUtility.h"

#include <functional>

class InfiniteScrollVAV : public Component, public PressHandler, public DragHandler {
public:
    COMPONENT(InfiniteScrollVAV, Component, viewport, content, prefab, enableInertia, decelerationRate,
              minimumStopVelocity, thresholdOffsetMultiplier, initialScrollSpeed, easingType)

    Required<Rectangle> viewport;
    Required<Rectangle> content; // a column as high as its rows
    Required<Object> prefab;     // the template: never part of the list
    bool enableInertia = true;
    float decelerationRate = 0.125f;       // the part of the speed that is left after a second
    float minimumStopVelocity = 5;         // pixels a second
    int32_t thresholdOffsetMultiplier = 1; // how far past an edge rows come back, in quarters of the view
    int32_t initialScrollSpeed = 100;      // a step of the owner's own scrolling
    EasingUtility::Easing easingType = EasingUtility::Easing::OutSin; // of centring

    void OnEnter();
    void OnUpdate(bool inScreenIsSetUp);

    // Rows, by their place from the top; the owner shows them.
    template <class T> T* GetEntry(int32_t inIndex) { return GetEntry(inIndex).Find<T>(); }
    template <class T> T* CreateEntry() { return CreateEntry().Find<T>(); }
    template <class T> T* GetOrCreateEntry(int32_t inIndex) { return GetOrCreateEntry(inIndex).Find<T>(); }
    void HideAfterIndex(int32_t inIndex); // for later use
    void HideAllEntries();
    void HidePrefab() { prefab->SetActive(false); }
    int32_t GetListCount() const { return static_cast<int32_t>(mList.size()); }
    bool GetIsInteractable() const { return mInteractable; }
    int32_t GetMaxSizeForContent() const {
        return mMaxSizeForContent;
    } // on the phone that lists are made for

    // With a callback the list moves by itself, calls it in each frame and ignores the finger; with none the
    // finger has it.
    void SetOnMovementCallback(std::function<void()> inCallback);
    void SetOnRecycleCallback(std::function<void(bool inIsAtTop)> inCallback) {
        mOnRecycleCallback = std::move(inCallback);
    }
    void SetAllowedToRecycleAtTop(bool inIsAllowed) { mAllowedToRecycleAtTop = inIsAllowed; }
    void SetAllowedToRecycleAtBottom(bool inIsAllowed) { mAllowedToRecycleAtBottom = inIsAllowed; }

    // Upwards by so much. Recording gives it speed and brings rows back.
    void ApplyMovement(float inDistance, bool inRecordAndRecycle, bool inUseScaleFactor);
    void ApplyEasing(Rectangle& inRow);      // glides until the row is in the middle
    void AutoCentre(const Rectangle& inRow); // one step of that
    void AutoRecycle();
    void CheckForViewportBounds(); // whether an end of the data can be seen

    // Where a row is. The boundary is a band around the middle of the screen.
    bool IsTransformAboveBottomThreshold(const Rectangle& inRow) const;
    bool IsTransformBelowTopThreshold(const Rectangle& inRow) const;
    bool IsTransformBelowViewport(const Rectangle& inRow) const;
    bool IsTransformAboveViewport(const Rectangle& inRow) const;
    bool IsTransformInViewport(const Rectangle& inRow) const {
        return !IsTransformBelowViewport(inRow) && !IsTransformAboveViewport(inRow);
    }
    bool IsTransformBelowBoundary(float inHeight) const;
    bool IsTransformAboveBoundary(float inHeight) const;
    bool IsTransformInBoundary(float inHeight) const {
        return !IsTransformBelowBoundary(inHeight) && !IsTransformAboveBoundary(inHeight);
    }
    bool IsTransformBelowBoundary(const Rectangle& inRow) const {
        return IsTransformBelowBoundary(inRow.Position().y);
    }
    bool IsTransformAboveBoundary(const Rectangle& inRow) const {
        return IsTransformAboveBoundary(inRow.Position().y);
    }
    bool IsTransformInBoundary(const Rectangle& inRow) const {
        return IsTransformInBoundary(inRow.Position().y);
    }
    bool IsTransformBelowBoundaryPrecise(const Rectangle& inRow) const; // with its whole height, as the next
    bool IsTransformAboveBoundaryPrecise(const Rectangle& inRow) const;
    bool AreAnyEntriesAboveTheViewport() const;
    bool AreAnyEntriesBelowTheViewport() const;
    bool AreAnyEntriesAboveTheBoundary() const;
    bool AreAnyEntriesBelowTheBoundary() const;

    void PointerPressed(const PointerEvent& inEvent) override;
    void DragStarted(const PointerEvent& inEvent) override;
    void Dragged(const PointerEvent& inEvent) override;
    void DragEnded(const PointerEvent& inEvent) override;

protected:
    virtual Object& CreateEntry();
    virtual Object& GetEntry(int32_t inIndex); // throws outside of the list

private:
    enum class End { Top, Bottom };

    Object& GetOrCreateEntry(int32_t inIndex);
    bool IsAny(bool (InfiniteScrollVAV::*inTest)(const Rectangle&) const) const;
    void StopAtEnd(End inEnd, float inDistance);
    void RecycleOne(float inDistance);
    void MoveRow(Object& inRow, End inTo);
    void SpringBack(End inEnd);
    void Ease();
    void Coast(bool inScreenIsSetUp);
    void GiveToFinger();
    void MoveContent(float inDistance);
    void HoldContentAt(End inEnd); // by its pivot, without moving it
    void PlaceContent(End inEnd, float inHeight);

    // Measured when the screen is entered
    float mScaleFactor = 1;
    float mViewportBottom = 0, mViewportTop = 0;
    float mThreshold = 0; // beyond the edges of the view
    float mBoundaryBottom = 0, mBoundaryTop = 0;
    int32_t mMaxSizeForContent = 0;

    std::vector<Ref<Object>> mList; // from the top
    std::vector<Ref<Object>> mReservesList;
    std::function<void()> mOnMovementCallback;
    std::function<void(bool)> mOnRecycleCallback;
    bool mAllowedToRecycleAtTop = true;
    bool mAllowedToRecycleAtBottom = true;

    bool mInteractable = false;
    bool mApplyVelocity = false; // it moves on its own
    bool mIsBeingDragged = false;
    bool mIsOutOfBoundsTop = false;
    bool mIsOutOfBoundsBottom = false;
    float mVelocity = 0;
    float mLastPointerHeight = 0;

    Ref<Rectangle> mTarget; // the row that is being centred
    bool mPerformEasing = false;
    bool mPositionCalculated = false;
    float mScrollTimer = 0; // 0 to 1
    float mDirection = 0;
    float mStartHeight = 0, mTargetHeight = 0;
};
