/*
 * Draws a stroke between the centres of two rectangles as one or more bars. Both centres are first
 * brought into the brush's target space, so the ends may lie in different branches of the tree.
 */
#include "platform/ui/Line.h"

#include "platform/ui/Brush.h"

#include <glm/geometric.hpp>

COMPONENT_TYPE(Line)

void Line::SetEnds(Rectangle* inFrom, Rectangle* inTo) {
    mFrom = inFrom;
    mTo = inTo;
}

void Line::Paint(Brush& ioBrush) {
    if (!mFrom || !mTo) return;
    auto middle = [&](const Rectangle& rectangle) {
        return ioBrush.toTarget * rectangle.PointToWorld(rectangle.Own().Centre()) + ioBrush.shift;
    };
    glm::vec2 from = middle(*mFrom), way = middle(*mTo) - from;
    float length = glm::length(way), pixels = ioBrush.PixelsPerUnit(GetRectangle()), width = mWidth * pixels;
    // Also keeps the division below from a length of zero.
    if (length < 1) return;
    glm::vec2 right = way / length, up(-right.y, right.x);
    Colour colour = ioBrush.ground->Of(mColour.value_or(OwnColour()));
    float dash = mDash > 0 ? mDash * pixels : length;
    // Gaps are as long as dashes. With length 70 and dash 30, bars start at 0 and 60, the second
    // only 10 long.
    for (float at = 0; at < length; at += 2 * dash) {
        Brush::Frame frame{{right, up, from + right * at - up * (width / 2)},
                           {std::min(dash, length - at), width}};
        ioBrush.Shape(frame, colour, width / 2);
    }
}
