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
// Lengths are layout units. Points lie in the box: from its bottom left corner to the right and up. Places in
// the text are bytes of it as it was set.
//
// Tags: <b>, <color=name>, <color=#rrggbb>, <color=#rrggbbaa>, <size=24>, <size=80%>, <sprite=4>,
// <sprite index=4>, <mspace=23.00>, <link=name>. All but the pictures end with </b> and so on, or with the
// text. Anything else in angle brackets is shown as it stands; RichText::Escape keeps what players write from
// being read as tags.

#include "platform/text/TextFormat.h"

#include <glm/mat3x2.hpp>
#include <limits>
#include <string>
#include <string_view>
#include <vector>

class Atlas;

class TextLayout {
public:
    static constexpr float anyWidth = std::numeric_limits<float>::infinity();

    // False, and nothing done, if all is as before.
    bool Set(std::string_view inText, const TextFormat& inFormat);
    const std::string& Text() const;
    const TextFormat& Format() const;

    // Unshrunk; lines are broken at the width only if the format says so.
    glm::vec2 PreferredSize(float inMaxWidth = anyWidth);

    // Sets the lines for a box of this size. All below is about the box last set.
    void Place(glm::vec2 inSize);
    int LineCount() const;
    bool IsCut() const;        // it ends with an ellipsis
    glm::vec2 TextMin() const; // the corners of what the lines cover
    glm::vec2 TextMax() const;

    // The matrix takes points of the box to the painter's pixels. The colour holds where no tag names
    // another.
    void Paint(Painter& inPainter, Atlas& inAtlas, const glm::mat3x2& inToPixels, const TextColour& inColour,
               float inOpacity = 1);

    // One for each character or picture in the order of reading, without the tags.
    struct Character {
        glm::vec2 min;
        glm::vec2 max;
        bool isVisible; // neither blank nor cut off
        size_t at;      // in the text
    };
    const std::vector<Character>& Characters();

    // Links are counted from 0 as they come in the text; -1 if there is none under the point.
    int LinkAt(glm::vec2 inPoint);
    std::string LinkName(int inLink) const;

    // Where a cursor stands that is before the character at this place; its lower end.
    struct Caret {
        glm::vec2 foot;
        float height;
    };
    Caret CaretAt(size_t inAt);
    size_t PlaceAt(glm::vec2 inPoint); // nearest to the point
    // One character on or back, as a reader counts them.
    size_t Next(size_t inAt) const;
    size_t Previous(size_t inAt) const;
};
