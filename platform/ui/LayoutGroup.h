#pragma once
// Places the elements below it in a row, a column or a grid, in the order of the tree. Hidden ones take no
// room.
//
// The group is as long as its padding, gaps and elements. Each element gets the length it prefers. If there
// isn't enough room, elements shrink, but never below their minimum; spare room goes to those that grow. In
// the other direction, elements fill the group unless they have a size of their own or the group aligns them.

#include "platform/ui/Rectangle.h"

// For an element that keeps clear of the notch as a whole, so that groups in it don't do so again.
class ClearOfNotch : public Component {
public:
    COMPONENT(ClearOfNotch, Component)

protected:
    void Enabled() override { Rectangle::Of(GetObject()).SafeAreaChanged(); }
    void Disabled() override { Rectangle::Of(GetObject()).SafeAreaChanged(); }
};

class LayoutGroup : public Component {
public:
    CLASS_ENUM(Direction, Row, Column, Grid)
    // Fill along the direction is the same as Left or Top.
    CLASS_ENUM(Across, Fill, Left, Centre, Right)
    CLASS_ENUM(Down, Fill, Top, Middle, Bottom)
    // The sides where its padding grows, to keep clear of notches and rounded corners of the screen. Bars:
    // also keeps clear of the navigation's bars, for what a screen shows between them.
    CLASS_ENUM(Safe, None, Top, Bottom, Both, Bars)
    static constexpr float topBar = 128, bottomBar = 156; // without the safe area

    COMPONENT(LayoutGroup, Component, mDirection, mPadding, mGap, mColumns, mAcross, mDown, mIsEqual, mIsFull,
              mSafe)

    Direction GetDirection() const { return mDirection; }
    void SetDirection(Direction inDirection) { Change(mDirection, inDirection); }
    void SetPadding(const Insets& inPadding) { Change(mPadding, inPadding); }
    void SetGap(float inGap) { Change(mGap, inGap); }
    void SetAlignment(Across inAcross, Down inDown) {
        Change(mAcross, inAcross);
        Change(mDown, inDown);
    }
    void SetColumns(int32_t inColumns) { Change(mColumns, inColumns); } // of a grid

    // What the safe area adds to its padding, and to a height that the scene gives it.
    Insets SafeInsets() const;

    // For the layout
    SizeWish Wish(Axis inAxis);
    void Place(Axis inAxis);

protected:
    void Enabled() override;

private:
    template <class T> void Change(T& outField, const T& inValue) {
        if (outField == inValue) return;
        outField = inValue;
        Mark();
    }
    void Mark();
    Insets FullPadding() const;
    size_t ColumnCount() const { return static_cast<size_t>(std::max(1, mColumns)); }
    std::vector<Rectangle*> Elements() const;
    void PlaceInLine(Axis inAxis, const std::vector<Rectangle*>& inElements, float inStart, float inRoom);
    void PlaceAcross(Axis inAxis, Rectangle& inElement, float inStart, float inRoom);

    Direction mDirection = Direction::Column;
    Insets mPadding;
    float mGap = 0;
    int32_t mColumns = 2;
    Across mAcross = Across::Fill;
    Down mDown = Down::Fill;
    bool mIsEqual = false; // in a row or column: all have the same length
    bool mIsFull = false;  // in a grid: the last row is as wide as the others, however few are in it
    Safe mSafe = Safe::None;
};
