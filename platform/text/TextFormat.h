#pragma once
// How a text is set, and in which colours it is painted.

#include "platform/base/Enum.h"
#include "platform/draw/Painter.h"

ENUM(TextFont, Text, Heading) // Heading also for buttons and numbers
// Reading: lines that run from right to left are on the right, even a single one. For speeches, not for rows.
ENUM(TextAlign, Start, Centre, End, Reading)
ENUM(TextVerticalAlign, Top, Middle, Bottom)
// What happens in a box that is too small. Shrink: down to 80 %, then the rest is cut off with an ellipsis.
// Overflow: nothing, for fields that scroll while the user types.
ENUM(TextFit, Shrink, Overflow)

struct TextFormat {
    TextFont font = TextFont::Text;
    int32_t weight = 500;       // 500, 600 or 700; headings have only one
    float size = 30;            // in layout units
    float lineHeight = 0;       // in parts of the size; 0 is the font's own
    float letterSpacing = 0;    // in parts of the size
    bool hasEvenDigits = false; // all digits equally wide, for clocks and counting numbers
    bool wraps = false;         // else only where the text has a line break
    bool hasTags = true;        // false for text fields
    TextAlign align = TextAlign::Start;
    TextVerticalAlign verticalAlign = TextVerticalAlign::Middle;
    TextFit fit = TextFit::Shrink;

    bool operator==(const TextFormat&) const = default;
};

struct TextColour {
    Colour32 top;
    Colour32 bottom; // of each line
    Colour32 outline = 0;
    float outlineWidth = 0;
    Colour32 shadow = 0;
    glm::vec2 shadowOffset{0};

    TextColour(Colour32 inColour) : top(inColour), bottom(inColour) {}
    TextColour(Colour32 inTop, Colour32 inBottom) : top(inTop), bottom(inBottom) {}
};
