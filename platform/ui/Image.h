#pragma once
// A surface of the theme, a picture, or both.
//
//     <image style="inset"/>                          a surface
//     <icon picture="icons/goal"/>                    in the colour of the text around it
//     <image picture="faces/Tamborel" fill="0.5"/>
//     <image picture="pictures/places/0" covers="true"/>
// The last one fills its place, and is cropped if that has other proportions.

#include "platform/ui/Graphic.h"
#include "platform/ui/Sprite.h"

class Image : public Graphic {
public:
    // Where the shown part begins when `fill` is below 1. A sweep begins at the top and runs clockwise.
    CLASS_ENUM(FillFrom, Left, Right, Bottom, Top, Sweep)

    COMPONENT(Image, Graphic, mStyle, mTo, mPicture, mFill, mFillFrom, mRadius, mEdges, mKeepsShape, mCovers)
    Image() { mReceivesPointer = true; }

    const std::string& Style() const { return mStyle; }
    void SetStyle(const std::string& inSurface);
    const Sprite& GetPicture() const { return mPicture; }
    void SetPicture(const Sprite& inPicture);
    void SetPicture(const std::string& inName) { SetPicture(Sprite(inName)); }

    // The part that is shown, from 0 to 1: bars, rings, countdowns.
    float Fill() const { return mFill; }
    void SetFill(float inFill) { mFill = inFill; }

    // How far a button on it is pressed in, from 0 to 1.
    void SetPressed(float inDepth) { mPressed = inDepth; }

    SizeWish Wish(Axis inAxis) override;
    bool HasOwnSize(Axis inAxis) const override;
    void Paint(Brush& ioBrush) override;
    float SinkDepth() const override;
    const Ground* GroundOnIt() const override;
    std::string FindProblem() const override;

protected:
    Tint OwnColour() const override;

private:
    const Surface* FindSurface() const;
    void PaintSurface(Brush& ioBrush, const Surface& inSurface, const Gradient* inGradient,
                      bool inIsSideways);
    Area FilledPart(float inRadius) const;
    void PaintPicture(Brush& ioBrush, const Gradient* inGradient, bool inIsSideways);

    std::string mStyle;
    std::optional<Tint> mTo; // the other end of a gradient, down or sideways as the style says
    Sprite mPicture;
    float mFill = 1;
    FillFrom mFillFrom = FillFrom::Left;
    float mRadius = -1;      // below 0: the style's
    Insets mEdges;           // of the picture, that keep their size when it is stretched
    bool mKeepsShape = true; // the picture's proportions
    bool mCovers = false;
    float mPressed = 0;

    mutable const Surface* mSurface = nullptr;
    mutable const Ground* mGround = nullptr;
    mutable int mThemeVersion = -1;
};
