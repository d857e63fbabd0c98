#pragma once
// A text whose glyphs are known, before it is broken into lines. Lengths are in parts of the text's size.

#include "platform/text/RichText.h"
#include "platform/text/TextFormat.h"

#include <glm/vec2.hpp>
#include <memory>

class Font;

struct ShapedText {
    struct Glyph {
        uint32_t id;
        glm::vec2 origin; // from the left end of its letter, on the base line
        glm::vec2 min;    // what it covers around its origin, in parts of the font's size
        glm::vec2 max;
    };
    // Letters of one font and one span.
    struct Run {
        Font* font;
        float scale;
        uint32_t span;
    };
    enum class Break : uint8_t { Never, InNeed, InPhrase, Allowed, Must };
    // What a reader sees as one character, in reading order; it may also be a picture or a line break.
    struct Letter {
        uint32_t at; // byte in the text as written
        uint32_t firstGlyph;
        uint16_t glyphCount;
        uint16_t run;
        float width;
        Break breakAfter;
        uint8_t level; // odd: from right to left
        uint8_t paragraphLevel;
        bool isBlank;
        bool isColon;
    };

    std::vector<Letter> letters;
    std::vector<Glyph> glyphs; // of each letter from left to right
    std::vector<Run> runs;
    std::vector<RichText::Span> spans;
    bool hasRightToLeft = false;

    // Shaped texts are kept for reuse. Only the format's font, weight, digits and tags matter here.
    static std::shared_ptr<const ShapedText> Get(std::string_view inText, const TextFormat& inFormat);
};
