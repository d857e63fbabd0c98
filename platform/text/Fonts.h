#pragma once
// The fonts of all scripts.

#include "platform/text/TextFormat.h"

#include <span>
#include <string>
#include <string_view>

class Font;

namespace Fonts {

// The user's language, such as "ja" or "zh-cn". Japanese, Korean and Chinese write some signs differently,
// and a line with Arabic in it runs from right to left if the language does. After a change, all texts have
// to be set again.
void SetLanguage(std::string_view inLocale);
const std::string& Language();

// Whether there is a glyph for each character.
bool CanShow(std::string_view inText);

// The fonts for a style, the best first; each of the others is for the characters that those before it lack.
struct Choice {
    Font* font;
    float scale; // of the text's size
};
std::span<const Choice> For(TextFont inFont, int inWeight);

// In parts of the font's size. `middle` is the height that is centred in a box.
struct Measures {
    float lineHeight;
    float middle; // above the base line
    float capitals;
};
constexpr Measures MeasuresOf(TextFont inFont) {
    // League Spartan's own line would leave its capitals and digits 0.09 too high.
    return inFont == TextFont::Heading ? Measures{1.15f, 0.33f, 0.66f} : Measures{1.4f, 0.388f, 0.714f};
}

}
