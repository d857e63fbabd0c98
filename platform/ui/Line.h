#pragma once
// A straight line between the middles of two elements, wherever they lie.

#include "platform/ui/Graphic.h"

class Line : public Graphic {
public:
    COMPONENT(Line, Graphic, mFrom, mTo, mWidth, mDash)

    void SetEnds(Rectangle* inFrom, Rectangle* inTo);
    void SetDash(float inLength) { mDash = inLength; }

    void Paint(Brush& ioBrush) override;

private:
    Ref<Rectangle> mFrom;
    Ref<Rectangle> mTo;
    float mWidth = 10;
    float mDash = 0; // length of dots and gaps; 0: a solid line
};
