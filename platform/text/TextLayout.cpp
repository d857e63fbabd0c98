/*
 * Turns a shaped text into lines that fit a box, then paints them and answers questions about
 * points and cursors. Set measures the letters, Fit breaks them into lines at the first scale that
 * works, and PlaceLines gives the lines and their letters positions; painting, links and cursors
 * just read these. Widths in mWidths and in the lines are unshrunk and have to be multiplied by
 * mScale, while mLefts, baseLine and visibleEdge are already shrunk. Some work lists are static
 * and shared by all layouts, so layouts have to be used from one thread.
 */
#include "platform/text/TextLayout.h"

#include "platform/base/Clock.h"
#include "platform/text/Fonts.h"
#include "platform/text/GlyphPainter.h"
#include "platform/text/ShapedText.h"

#include <glm/common.hpp>
#include <numbers>
#include <numeric>

namespace {

using Break = ShapedText::Break;

// Tried one after the other until the text fits.
constexpr float scales[] = {1, 0.96f, 0.92f, 0.88f, 0.84f, 0.8f};
// How much larger than its box a text may be: boxes are rounded, and lines end in empty space.
constexpr float spareWidth = 0.5f;
constexpr float spareHeight = 0.1f; // of a line
// Wide enough for the digits of all fonts
constexpr float leastCell = 0.6f;
// With less, the dots of two lines would meet.
constexpr float leastArabicLine = 1.4f;
// Limits the pixels per layout unit at which glyphs are made: at size 30 that is 400 / 30, about
// 13.3.
constexpr float largestGlyph = 400; // in pixels; larger ones are stretched
constexpr float caretHeight = 1.2f;

// The opacity scales the alpha in the top eight bits, rounded to the nearest step, and leaves the
// other 24 bits alone: alpha 255 at opacity 0.5 becomes 128.
Colour32 Faded(Colour32 inColour, float inOpacity) {
    auto alpha =
        static_cast<uint32_t>(static_cast<float>(inColour >> 24) * std::clamp(inOpacity, 0.0f, 1.0f) + 0.5f);
    return (inColour & 0xFFFFFF) | alpha << 24;
}

float LengthOf(glm::vec2 inVector) { return std::hypot(inVector.x, inVector.y); }

}

// Lays out the empty text at once, so that mLines has a line from the start. The cursor functions
// and Fit take the last line or divide by the count without asking. mFormat has to stay declared
// before mShaped, which is made from it.
TextLayout::TextLayout() : mShaped(ShapedText::Get({}, mFormat)) { LayOut(); }

// The language is compared too, as the same text has to be shaped again after it changes. A new
// text keeps the box of the last Place and is laid out in it right away.
bool TextLayout::Set(std::string_view inText, const TextFormat& inFormat) {
    if (inText == mText && inFormat == mFormat && Fonts::Language() == mLanguage) return false;
    mText = inText;
    mFormat = inFormat;
    mLanguage = Fonts::Language();
    mShaped = ShapedText::Get(mText, mFormat);
    // Marks the stored size as outdated; a real width is not negative, so the next PreferredSize
    // measures again.
    mPreferredFor = -1;

    mWidths.clear();
    for (const ShapedText::Letter& letter : mShaped->letters) {
        float size = SizeOf(letter.run), width = letter.width * size;
        // In a cell the digits stand in equal steps whatever their own width. At size 30 a cell of
        // 15 is raised to 30 * 0.6 = 18, and a colon gets half of it, 9.
        if (float cell = mShaped->spans[mShaped->runs[letter.run].span].cell; cell > 0)
            width = std::max(cell, size * leastCell) * (letter.isColon ? 0.5f : 1.0f);
        // Arabic letters are joined.
        if (letter.level % 2 == 0) width += mFormat.letterSpacing * size;
        mWidths.push_back(width);
    }
    LayOut();
    return true;
}

// A size from a tag replaces that of the format, and the factor applies to either: format size 30
// with factor 0.8 gives 24. mScale isn't in it, so callers that need lengths in the box multiply
// by it.
float TextLayout::SizeOf(size_t inRun) const {
    const RichText::Span& span = mShaped->spans[mShaped->runs[inRun].span];
    return (span.size > 0 ? span.size : mFormat.size) * span.sizeFactor;
}

// In parts of the size. One stretch from right to left raises the whole text to at least 1.4, even
// if the format asks for less, so that its lines keep the same spacing.
float TextLayout::LineHeight() const {
    float height = mFormat.lineHeight > 0 ? mFormat.lineHeight : Fonts::MeasuresOf(mFormat.font).lineHeight;
    return mShaped->hasRightToLeft ? std::max(height, leastArabicLine) : height;
}

// Keeps the result for the last width. Without wrapping, any width counts as anyWidth, so that
// different arguments share one result.
glm::vec2 TextLayout::PreferredSize(float inMaxWidth) {
    float width = mFormat.wraps ? inMaxWidth : anyWidth;
    if (mPreferredFor != width) {
        static std::vector<Line> lines;
        BreakLines(width, lines);
        mPreferred = {0, 0};
        for (const Line& line : lines)
            mPreferred = {std::max(mPreferred.x, line.width), mPreferred.y + line.above + line.below};
        mPreferredFor = width;
    }
    return mPreferred;
}

// Fills a line letter by letter and remembers the last places where it may end. When a visible
// letter sticks out, the line goes back to one of them and the letters after it are gone through
// again for the next line. If there is no such place, the word is broken before that letter and
// the result is false.
bool TextLayout::BreakLines(float inWidth, std::vector<Line>& outLines) const {
    const auto& letters = mShaped->letters;
    // The fewest lines that can hold the rest of the paragraph.
    auto countLines = [&](size_t inFirst) {
        float width = 0;
        for (size_t i = inFirst; i < letters.size() && letters[i].breakAfter != Break::Must; i++)
            width += mWidths[i];
        // Takes the letters as one long row: 250 units left at a width of 100 make 3 lines.
        return std::ceil(width / inWidth);
    };
    // Lines end between phrases, unless that takes one line more.
    auto isWorthIt = [&](const Line& atPhrase, const Line& atBreak) {
        // At width 100, if 190 units are left after the phrase and 160 after the later break, both
        // need 2 more lines and the phrase stays whole. With 210 against 160 it would be 3 against
        // 2, so the line ends within the phrase.
        return atPhrase.end == atBreak.end ||
               (atPhrase.end > atPhrase.first && countLines(atPhrase.end) == countLines(atBreak.end));
    };
    bool areWordsWhole = true;
    outLines.clear();
    size_t first = 0;
    // Runs once even without letters, so that an empty text has one line with a height.
    do {
        Line line{first, first, first, 0};
        Line atBreak = line; // up to the last place where it may be broken
        Line atPhrase = line;
        float width = 0;
        for (; line.end < letters.size(); line.end++) {
            const ShapedText::Letter& letter = letters[line.end];
            width += mWidths[line.end];
            // Blanks add to the width but can't overflow the line. They move neither visibleEnd
            // nor line.width, so spaces at the end don't count when the line is aligned or fitted.
            if (!letter.isBlank) {
                // A line takes at least one letter, however narrow the box, or the outer loop
                // would not end. After a letter marked Never it goes on, although it is too wide.
                if (width > inWidth + spareWidth && line.end > first &&
                    letters[line.end - 1].breakAfter != Break::Never) {
                    if (atBreak.end == first)
                        areWordsWhole = false;
                    else
                        line = isWorthIt(atPhrase, atBreak) ? atPhrase : atBreak;
                    break;
                }
                line.width = width;
                line.visibleEnd = line.end + 1;
            }
            if (letter.breakAfter == Break::Must) {
                line.end++;
                break;
            }
            // Copies the line with the width and visible end it has here, so going back needs no
            // new sum. The end is moved on by one because line.end still points at this letter.
            if (letter.breakAfter >= Break::InPhrase) {
                atBreak = line;
                atBreak.end++;
            }
            if (letter.breakAfter == Break::Allowed) atPhrase = atBreak;
        }
        // Has to come after going back: a large letter that moves to the next line must not make
        // this one higher.
        MeasureHeight(line);
        outLines.push_back(line);
        first = line.end;
    } while (first < letters.size());

    // After a line break at the end, a cursor stands on a new line.
    if (!letters.empty() && letters.back().breakAfter == Break::Must) {
        // Its first letter is one past the last, so code that looks up the letter of a line has to
        // check for this.
        Line line{first, first, first, 0};
        MeasureHeight(line);
        outLines.push_back(line);
    }
    return areWordsWhole;
}

// The largest letter decides, blanks included; a line without letters takes the size of the
// format. The middle of the characters comes to lie at half the line's height: with line height
// 1.2, middle 0.35 and size 30, there are 28.5 above the base line and 7.5 below, together 36.
void TextLayout::MeasureHeight(Line& ioLine) const {
    float size = ioLine.first == ioLine.end ? mFormat.size : 0;
    for (size_t i = ioLine.first; i < ioLine.end; i++)
        size = std::max(size, SizeOf(mShaped->letters[i].run));
    float half = LineHeight() / 2, middle = Fonts::MeasuresOf(mFormat.font).middle;
    ioLine.above = (half + middle) * size;
    ioLine.below = (half - middle) * size;
}

void TextLayout::Place(glm::vec2 inSize) {
    if (inSize == mBox) return;
    mBox = inSize;
    LayOut();
}

// Fit replaces the lines, and with them their base lines and edges, so placing has to follow it.
void TextLayout::LayOut() {
    Fit();
    PlaceLines();
}

// The letters keep their widths while the box is enlarged instead: at scale 0.8 a box 300 wide
// takes lines of 375. The first scale at which no word is broken and the lines fit is kept. With
// Overflow the lines from scale 1 stay as they are.
void TextLayout::Fit() {
    auto isFitting = [&] {
        float width = 0, height = 0;
        for (const Line& line : mLines) {
            width = std::max(width, line.width);
            height += line.above + line.below;
        }
        // A single line may be higher than its box: most of it is empty.
        float spare = spareHeight * height / static_cast<float>(mLines.size());
        return width * mScale <= mBox.x + spareWidth &&
               (mLines.size() == 1 || height * mScale <= mBox.y + spare);
    };
    auto countBrokenPhrases = [&](const std::vector<Line>& inLines) {
        return std::ranges::count_if(inLines, [&](const Line& line) {
            return line.end > 0 && mShaped->letters[line.end - 1].breakAfter == Break::InPhrase;
        });
    };
    // Avoids a very short last line; centred lines all become about equally long.
    auto evenOut = [&] {
        // At size 30 a last line of 120 units is long enough, and text that isn't centred is left
        // alone from there on.
        constexpr float leastEnd = 4; // in parts of the size
        static std::vector<Line> lines;
        const float step = mFormat.size / 2;
        // Narrows the lines by half a letter size at a time and keeps the last result that was
        // good. It ends as soon as a word would break, the number of lines would change or more
        // phrases would be split than before.
        for (float width = mBox.x / mScale - step; width > step; width -= step) {
            if (mFormat.align != TextAlign::Centre && mLines.back().width >= leastEnd * mFormat.size) return;
            if (!BreakLines(width, lines) || lines.size() != mLines.size()) return;
            if (countBrokenPhrases(lines) > countBrokenPhrases(mLines)) return;
            mLines = lines;
        }
    };
    for (float scale : scales) {
        mScale = scale;
        bool areWordsWhole = BreakLines(mFormat.wraps ? mBox.x / mScale : anyWidth, mLines);
        if (mFormat.fit == TextFit::Overflow) return;
        if (areWordsWhole && isFitting()) {
            if (mFormat.wraps && mLines.size() > 1) evenOut();
            return;
        }
    }
    // Reached when none of the scales fits; mScale is then still the smallest, 0.8, and the lines
    // are those broken for it.
    CutLines();
}

// Drops the lines that are too low for the box, then shortens those that are too wide. In a box
// 100 high, lines of 36 at size 30 and scale 0.8 end at 28.8, 57.6, 86.4 and 115.2; the limit is
// 103, so three stay.
void TextLayout::CutLines() {
    // Set nowhere else, so it may be read only for lines with isCut.
    mEllipsis = ShapedText::Get("…", mFormat);
    size_t count = 0;
    for (float height = 0; count < mLines.size(); count++) {
        const Line& line = mLines[count];
        height += line.above + line.below;
        // The first line stays even if it is too high, which keeps mLines from becoming empty.
        if (count && height * mScale > mBox.y + spareHeight * mFormat.size) break;
    }
    // If lines were dropped, the last one left needs an ellipsis even when it fits, to show that
    // the text goes on.
    bool isShortened = count < mLines.size();
    mLines.resize(count);
    for (Line& line : mLines)
        if (line.width * mScale > mBox.x + spareWidth || (isShortened && &line == &mLines.back()))
            CutLine(line);
}

// Fills the line again from its first letter, with room kept for the ellipsis. It may run past the
// old end into the next word, up to a line break, so the last line is filled to the edge. If not
// even one letter fits, the ellipsis stands alone.
void TextLayout::CutLine(Line& ioLine) const {
    const auto& letters = mShaped->letters;
    // The ellipsis has the size of the format, whatever tags surround it. PlaceLetters and
    // EachGlyph count on the same size.
    float ellipsis = mEllipsis->letters[0].width * mFormat.size, width = 0;
    ioLine.isCut = true;
    ioLine.visibleEnd = ioLine.first;
    ioLine.width = 0;
    for (size_t i = ioLine.first; i < letters.size() && letters[i].breakAfter != Break::Must; i++) {
        width += mWidths[i];
        if (width + ellipsis > mBox.x / mScale + spareWidth) break;
        // Skipped blanks don't move the visible end, so the ellipsis follows directly on a visible
        // letter.
        if (letters[i].isBlank) continue;
        ioLine.visibleEnd = i + 1;
        ioLine.width = width;
    }
    // What is cut off now belongs to no line, and Characters reports it as not visible.
    ioLine.end = ioLine.visibleEnd;
    ioLine.width += ellipsis;
}

bool TextLayout::IsCut() const { return std::ranges::any_of(mLines, &Line::isCut); }

void TextLayout::PlaceLines() {
    float height = 0;
    for (const Line& line : mLines)
        height += (line.above + line.below) * mScale;
    // Heights count upwards, so this is the upper edge of the first line. In a box 100 high, 60 of
    // text in the middle begins at 80 and leaves 20 above and below. A single line higher than its
    // box sticks out equally on both sides.
    float top = mFormat.verticalAlign == TextVerticalAlign::Top      ? mBox.y
                : mFormat.verticalAlign == TextVerticalAlign::Middle ? (mBox.y + height) / 2
                                                                     : height;
    // Letters that were cut off are in no line and keep this 0.
    mLefts.assign(mShaped->letters.size(), 0);
    float widest = 0;
    for (const Line& line : mLines)
        widest = std::max(widest, line.width * mScale);
    for (Line& line : mLines) {
        line.baseLine = top - line.above * mScale;
        top -= (line.above + line.below) * mScale;
        float width = line.width * mScale;
        // Rows aren't mirrored: lines that run from right to left share their right edge, but the text as a
        // whole stays on the left, beside what it belongs to.
        float left = IsRightToLeft(line) ? widest - width : 0;
        if (mFormat.align == TextAlign::Centre) left = (mBox.x - width) / 2;
        if (mFormat.align == TextAlign::End || (mFormat.align == TextAlign::Reading && IsRightToLeft(line)))
            left = mBox.x - width;
        PlaceLetters(line, left);
    }
}

// The empty line after a final line break has no letter of its own and takes the direction of the
// last one.
bool TextLayout::IsRightToLeft(const Line& inLine) const {
    const auto& letters = mShaped->letters;
    return !letters.empty() && letters[std::min(inLine.first, letters.size() - 1)].paragraphLevel;
}

// Puts the visible letters in their order on the screen and adds up their widths from the left.
// mLefts stays indexed by reading order, so other functions needn't know about directions.
void TextLayout::PlaceLetters(Line& ioLine, float inLeft) {
    const auto& letters = mShaped->letters;
    static std::vector<size_t> order; // from left to right
    order.resize(ioLine.visibleEnd - ioLine.first);
    std::iota(order.begin(), order.end(), ioLine.first);
    if (mShaped->hasRightToLeft) {
        // From the deepest level up, each stretch of this level or deeper is reversed.
        int deepest = 0;
        for (size_t i : order)
            deepest = std::max<int>(deepest, letters[i].level);
        // Levels 1 1 2 2 start as letters 0 1 2 3. Level 2 turns them into 0 1 3 2, then level 1
        // reverses the whole to 2 3 1 0: the inner stretch reads from left to right again.
        for (int level = deepest; level > 0; level--)
            for (auto from = order.begin(); from != order.end();) {
                auto isInside = [&](size_t i) { return letters[i].level >= level; };
                from = std::find_if(from, order.end(), isInside);
                auto to = std::find_if_not(from, order.end(), isInside);
                std::reverse(from, to);
                from = to;
            }
    }

    bool isRightToLeft = IsRightToLeft(ioLine);
    float ellipsis = ioLine.isCut ? mEllipsis->letters[0].width * mFormat.size * mScale : 0;
    // From right to left the text ends on the left, so the ellipsis stands there and the letters
    // begin after it.
    float left = inLeft + (isRightToLeft ? ellipsis : 0);
    for (size_t i : order) {
        mLefts[i] = left;
        left += mWidths[i] * mScale;
    }
    ioLine.visibleEdge = isRightToLeft ? inLeft : left;
    // The spaces at the end stick out of the line.
    if (isRightToLeft) left = inLeft;
    // These spaces still need positions, as a cursor can stand among them. They go on in the
    // direction of the paragraph, to the left or to the right.
    for (size_t i = ioLine.visibleEnd; i < ioLine.end; i++) {
        float width = mWidths[i] * mScale;
        if (isRightToLeft) left -= width;
        mLefts[i] = left;
        if (!isRightToLeft) left += width;
    }
}

// Holds references into the shaped text or the ellipsis, so it is good only during the visit.
struct TextLayout::PlacedGlyph {
    const ShapedText::Run& run;
    const ShapedText::Glyph& glyph;
    const RichText::Span& span;
    glm::vec2 point; // the left end of its letter
    float size;
};

// Calls the visitor for the glyphs of visible letters in reading order, line by line, and for the
// ellipsis after the line it ends. Positions and sizes are shrunk and in units of the box.
template <class Visit> void TextLayout::EachGlyph(Visit inVisit) const {
    auto visitLetter = [&](const ShapedText& inShaped, size_t inLetter, const RichText::Span& inSpan,
                           glm::vec2 inPoint, float inSize) {
        const ShapedText::Letter& letter = inShaped.letters[inLetter];
        for (size_t i = letter.firstGlyph; i < letter.firstGlyph + letter.glyphCount; i++)
            inVisit(PlacedGlyph{inShaped.runs[letter.run], inShaped.glyphs[i], inSpan, inPoint, inSize});
    };
    for (const Line& line : mLines) {
        // Stands in for the ellipsis of a line that has no visible letter left.
        const RichText::Span* span = &mShaped->spans[0];
        for (size_t i = line.first; i < line.visibleEnd; i++) {
            const ShapedText::Letter& letter = mShaped->letters[i];
            span = &mShaped->spans[mShaped->runs[letter.run].span];
            float size = SizeOf(letter.run) * mScale, left = mLefts[i];
            // Centres the letter in its cell: 12 units in a cell of 18 get 3 on either side.
            if (span->cell > 0) left += (mWidths[i] * mScale - letter.width * size) / 2;
            visitLetter(*mShaped, i, *span, {left, line.baseLine}, size);
        }
        // The ellipsis looks like the letter before it. After a picture it takes its own span, or
        // it would be painted as that picture.
        if (line.isCut)
            visitLetter(*mEllipsis, 0, span->picture < 0 ? *span : mEllipsis->spans[0],
                        {line.visibleEdge, line.baseLine}, mFormat.size * mScale);
    }
}

void TextLayout::Paint(Painter& inPainter, Atlas& inAtlas, const glm::mat3x2& inToPixels,
                       const TextColour& inColour, float inOpacity) {
    if (mShaped->letters.empty() || inOpacity <= 0) return;
    // While a text grows or shrinks its glyphs are stretched. New ones for each frame would take time, and
    // room in the atlas.
    float scale = std::max(LengthOf(inToPixels[0]), LengthOf(inToPixels[1]));
    // Old glyphs are stretched if the text was also painted in the last frame and the scale is
    // less than 30 % away: made at 1, they still serve at 1.2 but not at 1.4. Once the scale stays
    // the same for a frame, sharp ones are made.
    bool isResizing = scale != mPaintedScale && mPaintedFrame + 1 >= Clock::FrameCount() &&
                      std::abs(scale / mGlyphScale - 1) < 0.3f;
    if (!isResizing) mGlyphScale = std::min(scale, largestGlyph / mFormat.size);
    mPaintedScale = scale;
    mPaintedFrame = Clock::FrameCount();
    if (!(scale > 0)) return;

    GlyphPainter painter(inPainter, inAtlas, inToPixels, mGlyphScale);
    // Paints the letters in one colour, moved by an offset. Pictures are left out and get neither
    // shadow nor outline.
    auto paintShape = [&](Colour32 inShapeColour, glm::vec2 inOffset) {
        Colour32 colour = Faded(inShapeColour, inOpacity);
        EachGlyph([&](const PlacedGlyph& each) {
            if (each.span.picture < 0)
                painter.Glyph(each.run, each.glyph, each.point + inOffset, each.size, {colour, colour, 0, 0});
        });
    };
    if (inColour.shadow >> 24) paintShape(inColour.shadow, inColour.shadowOffset);
    // The outline is eight copies in steps of 45 degrees, painted before the text that covers
    // their middle. At width 2 the second copy is moved by about 1.41 both ways. With a shadow,
    // the glyphs are gone through ten times.
    if (inColour.outline >> 24)
        for (int direction = 0; direction < 8; direction++) {
            float angle = static_cast<float>(direction) * std::numbers::pi_v<float> / 4;
            paintShape(inColour.outline, glm::vec2(std::cos(angle), std::sin(angle)) * inColour.outlineWidth);
        }

    EachGlyph([&](const PlacedGlyph& each) {
        Colour32 top = Faded(each.span.colour.value_or(inColour.top), inOpacity);
        if (each.span.picture >= 0) {
            // White pictures take the colour of the text, others keep their own and are just
            // faded.
            RichText::InlinePicture picture = RichText::FindPicture(each.span.picture);
            Colour32 colour = picture.isWhite ? top : Faded(0xFFFFFFFF, inOpacity);
            if (!picture.path.empty())
                painter.Picture(picture.path, each.glyph, each.point, each.size, colour);
        } else {
            // A colour from a tag replaces both ends, so such letters have no gradient.
            Colour32 bottom = Faded(each.span.colour.value_or(inColour.bottom), inOpacity);
            // The gradient runs from the base line to the height of capitals at the letter's own
            // size, so large and small letters in a line both show it whole.
            float capitals = Fonts::MeasuresOf(mFormat.font).capitals * each.size;
            painter.Glyph(each.run, each.glyph, each.point, each.size,
                          {top, bottom, each.point.y + capitals, each.point.y});
        }
    });
    painter.Finish();
}

// Makes an entry for each letter first, so that the indexes match the letters even where a part
// was cut off. The lines then fill in the rest.
std::vector<TextLayout::Character> TextLayout::Characters() const {
    std::vector<Character> characters;
    for (const ShapedText::Letter& letter : mShaped->letters)
        characters.push_back({.at = letter.at});
    for (const Line& line : mLines)
        for (size_t i = line.first; i < line.end; i++) {
            float height = Fonts::MeasuresOf(mFormat.font).capitals * SizeOf(mShaped->letters[i].run);
            characters[i].min = {mLefts[i], line.baseLine};
            characters[i].max = characters[i].min + glm::vec2(mWidths[i], height) * mScale;
            characters[i].isVisible = !mShaped->letters[i].isBlank;
        }
    return characters;
}

// The whole height of the line counts, not just the glyph. Spaces at the end of a line and the
// ellipsis belong to no link.
int TextLayout::LinkAt(glm::vec2 inPoint) const {
    for (const Line& line : mLines) {
        if (inPoint.y < line.baseLine - line.below * mScale ||
            inPoint.y > line.baseLine + line.above * mScale)
            continue;
        for (size_t i = line.first; i < line.visibleEnd; i++)
            if (inPoint.x >= mLefts[i] && inPoint.x <= mLefts[i] + mWidths[i] * mScale)
                return mShaped->spans[mShaped->runs[mShaped->letters[i].run].span].link;
    }
    return -1;
}

// The first letter that starts at this byte or later, so a place inside a letter leads to the next
// one. With letters at 0, 3 and 4, place 1 gives letter 1 and place 5 gives 3, the end. The
// letters have to be sorted by their places.
size_t TextLayout::LetterAt(size_t inAt) const {
    auto found = std::ranges::lower_bound(mShaped->letters, inAt, {}, &ShapedText::Letter::at);
    return static_cast<size_t>(found - mShaped->letters.begin());
}

size_t TextLayout::PlaceOf(size_t inLetter) const {
    return inLetter < mShaped->letters.size() ? mShaped->letters[inLetter].at : mText.size();
}

// A cursor stands where its letter begins: on the left edge, or on the right one if the letter
// runs from right to left. At the end of the text it stands behind the last letter, or on the
// empty last line.
float TextLayout::CaretLeft(size_t inLetter) const {
    const auto& letters = mShaped->letters;
    auto edge = [&](size_t i, bool isEnd) {
        return mLefts[i] + (isEnd != (letters[i].level % 2 != 0) ? mWidths[i] * mScale : 0);
    };
    if (inLetter < letters.size()) return edge(inLetter, false);
    bool isOnEmptyLine = letters.empty() || letters.back().breakAfter == Break::Must;
    return isOnEmptyLine ? mLines.back().visibleEdge : edge(letters.size() - 1, true);
}

TextLayout::Caret TextLayout::CaretAt(size_t inAt) const {
    size_t letter = LetterAt(inAt);
    // Searched from the last line upwards, so a letter that begins a line is found there. The
    // first line is left out of the search and is the result if no other matches, so there is
    // something to point to.
    auto line = std::ranges::find_if(mLines.rbegin(), std::prev(mLines.rend()),
                                     [&](const Line& each) { return each.first <= letter; });
    float size = mFormat.size * mScale, height = caretHeight * size;
    float middle = line->baseLine + Fonts::MeasuresOf(mFormat.font).middle * size;
    return {{CaretLeft(letter), middle - height / 2}, height};
}

// Points above the text go to the first line, points below it to the last.
size_t TextLayout::PlaceAt(glm::vec2 inPoint) const {
    auto line = std::ranges::find_if(mLines.begin(), std::prev(mLines.end()), [&](const Line& each) {
        return inPoint.y >= each.baseLine - each.below * mScale;
    });
    size_t nearest = line->first;
    // The place after a line's last letter is the start of the next line, where the cursor would
    // jump. Just the last line offers its end.
    size_t last = std::next(line) == mLines.end() ? line->end : line->end - 1;
    for (size_t i = line->first; i <= last; i++)
        if (std::abs(CaretLeft(i) - inPoint.x) < std::abs(CaretLeft(nearest) - inPoint.x)) nearest = i;
    return PlaceOf(nearest);
}

// Any place after the start of a letter leads to the next one, so one byte further is enough: from
// a letter of two bytes at 3, place 4 leads to 5.
size_t TextLayout::Next(size_t inAt) const { return PlaceOf(LetterAt(inAt + 1)); }
size_t TextLayout::Previous(size_t inAt) const {
    size_t letter = LetterAt(inAt);
    return letter > 0 ? PlaceOf(letter - 1) : 0;
}
