/*
 * Chooses the fonts for a style and tells whether a text can be shown with them. A style maps to a
 * fixed list that is tried from the front, and the lists share the Font objects above them. Those
 * hold just a file name until they are first asked for a glyph.
 */
#include "platform/text/Fonts.h"

#include "platform/base/Text.h"
#include "platform/text/Font.h"

#include <utf8proc.h>

namespace {

std::string language;

// They stay open to the end of the program.
Font heading("LeagueSpartan-ExtraBold.otf");
Font regular("OpenSans-Regular.ttf");
Font semibold("OpenSans-Semibold.ttf");
Font bold("OpenSans-Bold.ttf");
Font arabic("NotoSansArabic-Regular.ttf");
Font arabicBold("NotoSansArabic-Bold.ttf");
Font eastAsian("NotoSansCJK-Regular.ttc");
Font eastAsianBold("NotoSansCJK-Bold.ttc");

// At 92 % the capitals of both fonts are equally high.
constexpr float besideHeading = 0.92f;
constexpr Fonts::Choice headingFonts[] = {
    {&heading, 1}, {&bold, besideHeading}, {&arabicBold, besideHeading}, {&eastAsianBold, besideHeading}};
constexpr Fonts::Choice regularFonts[] = {{&regular, 1}, {&arabic, 1}, {&eastAsian, 1}};
constexpr Fonts::Choice semiboldFonts[] = {{&semibold, 1}, {&arabicBold, 1}, {&eastAsianBold, 1}};
constexpr Fonts::Choice boldFonts[] = {{&bold, 1}, {&arabicBold, 1}, {&eastAsianBold, 1}};

}

void Fonts::SetLanguage(std::string_view inLocale) { language = inLocale; }
const std::string& Fonts::Language() { return language; }

bool Fonts::CanShow(std::string_view inText) {
    // Asks the regular list alone; the other weights and the heading are not tested.
    auto fonts = For(TextFont::Text, 500);
    while (!inText.empty()) {
        char32_t character = Text::TakeCharacter(inText);
        // Line breaks, joiners and the like need no glyph.
        auto category = utf8proc_category(static_cast<utf8proc_int32_t>(character));
        if (category == UTF8PROC_CATEGORY_CC || category == UTF8PROC_CATEGORY_CF) continue;
        // Stops at the first font that has the character, so the large East Asian file is not
        // opened for text that the fonts before it cover.
        if (std::ranges::none_of(fonts, [&](const Choice& each) { return each.font->Has(character); }))
            return false;
    }
    return true;
}

// The weight does not matter for headings. Otherwise up to 500 is regular, 501 to 600 semibold and
// anything above bold.
std::span<const Fonts::Choice> Fonts::For(TextFont inFont, int inWeight) {
    if (inFont == TextFont::Heading) return headingFonts;
    if (inWeight > 600) return boldFonts;
    if (inWeight > 500) return semiboldFonts;
    return regularFonts;
}
