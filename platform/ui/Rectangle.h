#pragma once
// The place and size of a flat element. Every element of a scene file has one.
//
// x runs to the right, y up. Each edge lies at the parent's edge + anchor × the parent's size + its offset:
// both anchors at (0, 1) pin the element to the top left corner, anchors (0, 0) and (1, 1) make it grow with
// the parent. Sizes are layout units: the screen is 1080 of them wide on every phone.
//
// Values are up to date whenever they are read, even on hidden objects. Only what a layout group decides
// waits for the end of the frame, or for LayOut.

#include "platform/base/Event.h"
#include "platform/base/Fields.h"
#include "platform/scene/Component.h"
#include "platform/ui/Affine.h"

#include <array>

enum class Axis { Horizontal, Vertical };

// How long an element wants to be along an axis.
struct SizeWish {
    float min = 0;
    float preferred = 0;
    float growth = 0; // its share of room that is left over
};

struct Area {
    glm::vec2 min{0};
    glm::vec2 max{0};

    glm::vec2 Size() const { return max - min; }
    glm::vec2 Centre() const { return (min + max) * 0.5f; }
    bool Holds(glm::vec2 inPoint) const {
        return inPoint.x >= min.x && inPoint.y >= min.y && inPoint.x <= max.x && inPoint.y <= max.y;
    }
};

class Rectangle final : public Component {
public:
    COMPONENT(Rectangle, Component, mAnchorMin, mAnchorMax, mPivot, mOffset, mSizeDelta, mAngle, mScale,
              mMinSize, mPreferredSize, mMaxSize, mGrowth, mFitsWidth, mFitsHeight, mIgnoresLayout)

    // The object's rectangle, added if it is missing.
    static Rectangle& Of(Object& inObject);
    // The rectangle of the nearest object above that has one; null at the top.
    Rectangle* Above() const;
    // The rectangles directly in this one, in drawing order, hidden ones included.
    const std::vector<Rectangle*>& Below() const;

    // Place in the parent
    glm::vec2 AnchorMin() const { return mAnchorMin; }
    glm::vec2 AnchorMax() const { return mAnchorMax; }
    void SetAnchors(glm::vec2 inMin, glm::vec2 inMax);
    void SetAnchors(glm::vec2 inPoint) { SetAnchors(inPoint, inPoint); }
    glm::vec2 Pivot() const { return mPivot; }
    void SetPivot(glm::vec2 inPivot);            // keeps the pivot where it is and shifts the rectangle
    glm::vec2 Offset() const { return mOffset; } // from the anchors to the pivot
    void SetOffset(glm::vec2 inOffset);
    glm::vec2 OffsetMin() const { return mOffset - mSizeDelta * mPivot; } // of the left and the lower edge
    glm::vec2 OffsetMax() const { return mOffset + mSizeDelta * (1.0f - mPivot); }
    void SetOffsets(glm::vec2 inMin, glm::vec2 inMax);
    void Fill(Insets inMargins = {}); // the whole parent, but for the margins

    // Size
    glm::vec2 Size() const { return Place().size; }
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    void SetSize(glm::vec2 inSize); // with the anchors as they are
    void SetWidth(float inWidth) { SetSize({inWidth, Height()}); }
    void SetHeight(float inHeight) { SetSize({Width(), inHeight}); }
    glm::vec2 SizeDelta() const { return mSizeDelta; } // by which it is larger than its anchors span
    void SetSizeDelta(glm::vec2 inDelta);
    Area Own() const { return {-mPivot * Size(), (1.0f - mPivot) * Size()}; } // around its pivot
    Event<> onResize; // once the layout of the frame is done

    // A visual offset on top of its place, which layout groups ignore.
    glm::vec2 Shift() const { return mShift; }
    void SetShift(glm::vec2 inShift);

    // Turned and scaled about the pivot; degrees, counter-clockwise
    float Angle() const { return mAngle; }
    void SetAngle(float inAngle);
    glm::vec2 Scale() const { return Place().scale; }
    void SetScale(glm::vec2 inScale);

    // Local points lie around the parent's pivot. World points are device pixels from the bottom left on a
    // screen's canvas, and units of the canvas on one that lies in the world.
    glm::vec2 LocalPosition() const { return Place().position; }
    void SetLocalPosition(glm::vec2 inPosition);
    glm::vec2 Position() const { return Place().toWorld.origin; }
    void SetPosition(glm::vec2 inPosition);
    const Affine& ToWorld() const { return Place().toWorld; }
    std::array<glm::vec2, 4> Corners() const; // bottom left, top left, top right, bottom right
    glm::vec2 WorldScale() const;
    glm::vec2 PointToWorld(glm::vec2 inPoint) const { return ToWorld() * inPoint; }
    glm::vec2 PointFromWorld(glm::vec2 inPoint) const { return ToWorld().Inverse() * inPoint; }
    bool Holds(glm::vec2 inWorldPoint) const { return Own().Holds(PointFromWorld(inWorldPoint)); }
    // Stays set until the reader clears it.
    mutable bool hasMoved = true;

    // What layout groups use; below 0 the content decides. A minimum above the preferred size counts as
    // preferred.
    void SetMinWidth(float inWidth) { Change(mMinSize.x, inWidth); }
    void SetMinHeight(float inHeight) { Change(mMinSize.y, inHeight); }
    void SetPreferredWidth(float inWidth) { Change(mPreferredSize.x, inWidth); }
    void SetPreferredHeight(float inHeight) { Change(mPreferredSize.y, inHeight); }
    void SetMaxWidth(float inWidth) { Change(mMaxSize.x, inWidth); }
    void SetMaxHeight(float inHeight) { Change(mMaxSize.y, inHeight); }
    void SetGrowth(glm::vec2 inShares) { Change(mGrowth, inShares); }
    bool IgnoresLayout() const { return mIgnoresLayout; }
    void SetIgnoresLayout(bool inIgnores) { Change(mIgnoresLayout, inIgnores); }
    // Outside of layout groups: takes the size that it prefers.
    void SetFits(bool inWidth, bool inHeight);
    const SizeWish& Wish(Axis inAxis);
    // A size of its own, which a group must not stretch.
    bool HasOwnSize(Axis inAxis) const;

    // To call when something has changed that decides its size or its content's places.
    void MarkForLayout();
    // To call when the screen or its safe area has changed, on which paddings below depend.
    void SafeAreaChanged();
    // Lays out this rectangle and all in it at once.
    void LayOut();
    // Lays out everything that is marked.
    static void LayOutAll();
    // How many rectangles have been laid out since the start of the program; it stands still on an idle
    // screen.
    static size_t LayoutCount();

    // For layout groups: the distance from the parent's left or upper edge.
    void PlaceAlong(Axis inAxis, float inStart, float inLength);

    // The components of the object that take part in layout, drawing and touches.
    struct Parts;
    const Parts& FindParts() const;

protected:
    void Created() override;
    bool TreeChanged() override;

private:
    struct Placed {
        glm::vec2 size{0};
        glm::vec2 position{0};
        glm::vec2 scale{1};
        Affine toWorld;
    };

    template <class T> void Change(T& outField, T inValue) {
        if (outField == inValue) return;
        outField = inValue;
        MarkForLayout();
    }
    // Recalculated if it is out of date.
    const Placed& Place() const;
    void MarkMoved() const;
    glm::vec2 AnchorPoint() const; // around the parent's pivot

    SizeWish FindWish(Axis inAxis);
    void FitToWish(Axis inAxis);
    void LayOutBelow(Axis inAxis);
    void LayOutBoth();
    static void RaiseResized();

    glm::vec2 mAnchorMin{0.5f};
    glm::vec2 mAnchorMax{0.5f};
    glm::vec2 mPivot{0.5f};
    glm::vec2 mOffset{0};
    glm::vec2 mSizeDelta{0};
    glm::vec2 mShift{0};
    float mAngle = 0;
    glm::vec2 mScale{1};

    glm::vec2 mMinSize{-1};
    glm::vec2 mPreferredSize{-1};
    glm::vec2 mMaxSize{-1};
    glm::vec2 mGrowth{0};
    bool mFitsWidth = false;
    bool mFitsHeight = false;
    bool mIgnoresLayout = false;

    mutable bool mIsOld = true; // then all below are old too
    mutable bool mIsListOld = true;
    mutable Placed mPlaced;
    mutable std::vector<Rectangle*> mBelow;
    mutable std::shared_ptr<Parts> mParts;

    bool mNeedsLayout = false; // it or something below
    std::array<bool, 2> mIsWishOld{true, true};
    std::array<SizeWish, 2> mWishes;
    glm::vec2 mLaidOutSize{-1};
    bool mIsResized = false; // and onResize hasn't been raised for it yet
};
