#pragma once
// A text from its letters to the screen: tags are read, letters shaped and set in lines, lines fitted into a
// box.
//
//     TextLayout text;
//     text.Set("Win <b>45K</b>", {.font = TextFont::Heading, .size = 42});
//     glm::vec2 wanted = text.PreferredSize();
//     text.Place({300, 112});
//     text.Paint(painter, atlas, toPixels, ink);
//
// Lengths are layout units. Points are measured from the box's bottom left corner, to the right and up.
// Places in the text are byte offsets in the text as it was set.
//
// Tags: <b>, <color=name>, <color=#rrggbb>, <color=#rrggbbaa>, <size=24>, <size=80%>, <sprite=4>,
// <sprite index=4>, <mspace=23.00>, <link=name>. All but the pictures end with </b> and so on, or with the
// text. Anything else in angle brackets is shown as it stands; RichText::Escape keeps what users write from
// being read as tags.

#include "platform/text/TextFormat.h"

#include <glm/mat3x2.hpp>
#include <limits>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Atlas;
struct ShapedText;

class TextLayout {
public:
    static constexpr float anyWidth = std::numeric_limits<float>::infinity();

    TextLayout();

    // Returns false and does nothing if nothing has changed.
    bool Set(std::string_view inText, const TextFormat& inFormat);
    const std::string& Text() const { return mText; }
    const TextFormat& Format() const { return mFormat; }

    // The size without shrinking; lines are only broken at the width if the format says so.
    glm::vec2 PreferredSize(float inMaxWidth = anyWidth);

    // Sets the lines for a box of this size. All functions below refer to this box.
    void Place(glm::vec2 inSize);
    int LineCount() const { return static_cast<int>(mLines.size()); }
    bool IsCut() const; // whether an ellipsis replaces a part of it

    // The matrix converts points of the box to the painter's pixels. The colour applies where no tag names
    // another.
    void Paint(Painter& inPainter, Atlas& inAtlas, const glm::mat3x2& inToPixels, const TextColour& inColour,
               float inOpacity = 1);

    // One for each character or picture in the order of reading, without the tags.
    struct Character {
        glm::vec2 min{0};       // its left end on the base line
        glm::vec2 max{0};       // its right end at the height of capitals
        bool isVisible = false; // neither blank nor cut off
        size_t at = 0;          // in the text
    };
    std::vector<Character> Characters() const;

    // Links are counted from 0 as they come in the text; -1 if there is none under the point.
    int LinkAt(glm::vec2 inPoint) const;

    // Where to draw a cursor that is before the character at this place.
    struct Caret {
        glm::vec2 foot;
        float height;
    };
    Caret CaretAt(size_t inAt) const;
    size_t PlaceAt(glm::vec2 inPoint) const; // nearest to the point
    // The place one character further or back, as a reader counts them.
    size_t Next(size_t inAt) const;
    size_t Previous(size_t inAt) const;

private:
    // Letters are counted as in the shaped text. Lengths are unshrunk.
    struct Line {
        size_t first;
        size_t visibleEnd; // without the spaces that end it
        size_t end;
        float width; // of what is visible
        float above; // the base line
        float below;
        bool isCut = false;
        // In the box
        float baseLine = 0;
        float visibleEdge = 0; // where its visible part ends, or the ellipsis begins
    };

    float SizeOf(size_t inRun) const;
    float LineHeight() const;
    // False if a word had to be broken.
    bool BreakLines(float inWidth, std::vector<Line>& outLines) const;
    void MeasureHeight(Line& ioLine) const;
    void LayOut();
    void Fit();
    void CutLines();
    void CutLine(Line& ioLine) const;
    void PlaceLines();
    void PlaceLetters(Line& ioLine, float inLeft);
    bool IsRightToLeft(const Line& inLine) const;
    struct PlacedGlyph;
    template <class Visit> void EachGlyph(Visit inVisit) const;
    // Letters are counted from 0; the end of the text counts as one more.
    size_t LetterAt(size_t inAt) const;
    size_t PlaceOf(size_t inLetter) const;
    float CaretLeft(size_t inLetter) const;

    std::string mText;
    TextFormat mFormat;
    std::string mLanguage;
    std::shared_ptr<const ShapedText> mShaped;
    std::shared_ptr<const ShapedText> mEllipsis;
    std::vector<float> mWidths; // of each letter

    float mPreferredFor = -1;
    glm::vec2 mPreferred{0};

    glm::vec2 mBox{0};
    float mScale = 1; // when shrunk
    std::vector<Line> mLines;
    std::vector<float> mLefts; // of each letter in the box

    // How it was last painted
    int64_t mPaintedFrame = -2;
    float mPaintedScale = 0;
    float mGlyphScale = 0;
};
