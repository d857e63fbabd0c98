/*
 * Checks how text with tags is read, broken into lines, ordered, fitted into a box, edited and
 * painted. Most tests go the same way: Set gives a layout its text and format, Place gives it a
 * box, and then the boxes of its characters are examined. Widths are measured from sample texts
 * and not written as numbers, so the expectations about line breaks don't depend on the exact size
 * of the letters. The language is shared state in Fonts and affects direction and the choice of
 * glyphs, so it has to be set before the text is.
 */
#include "platform/text/TextLayout.h"

#include "platform/base/Text.h"
#include "platform/device/Host.h"
#include "platform/draw/Screen.h"
#include "platform/scene/World.h"
#include "platform/text/Fonts.h"
#include "platform/text/RichText.h"
#include "platform/text/ShapedText.h"

#include <glm/mat3x2.hpp>
#include <gtest/gtest.h>

namespace {

constexpr Colour32 ink = 0xFF1C2314, red = 0xFF0000FF, blue = 0xFFFF0000;

// What stands in each line, from left to right; a picture is a #.
std::vector<std::string> ShownLines(const TextLayout& inText) {
    // Sorted by the lower edge, highest first, and then by the left edge. The result is what a
    // reader sees, not the order in the text, which is how the tests for Arabic can check
    // directions.
    std::map<float, std::map<float, std::string>, std::greater<>> lines;
    for (auto& [min, max, isVisible, at] : inText.Characters()) {
        // Characters carry their byte offset into the text as written, tags included, so a picture
        // is recognised by the tag at its offset.
        std::string_view rest = std::string_view(inText.Text()).substr(at);
        bool isPicture = rest.starts_with("<sprite");
        // Characters with an empty box are passed over. Appending keeps both characters when one
        // without width has the same left edge as the next.
        if (max != min) Text::Append(lines[min.y][min.x], isPicture ? U'#' : Text::TakeCharacter(rest));
    }
    std::vector<std::string> shown;
    for (auto& [height, letters] : lines) {
        std::string& line = shown.emplace_back();
        for (auto& [left, letter] : letters)
            line += letter;
        // Blanks at the ends of a line are dropped, so the tables needn't list blanks that hang
        // over the edge.
        line = Text::Trim(line);
    }
    return shown;
}

// The text is measured without being placed, so no box breaks or shrinks it.
float WidthOf(std::string_view inText, const TextFormat& inFormat = {}) {
    TextLayout text;
    text.Set(inText, inFormat);
    return text.PreferredSize().x;
}

class TextLayoutTest : public testing::Test {
protected:
    // Keeps a language set by one test from changing the next.
    ~TextLayoutTest() override { Fonts::SetLanguage(""); }
};

TEST_F(TextLayoutTest, TagsAreReadOrShown) {
    struct Case {
        const char* written;
        const char* shown;
    };
    // Tags that can't be understood stay visible as text: an unknown name, an unknown colour, a
    // negative size or a tag without its end. A closing tag with nothing to close disappears. In
    // "a<<b>b" the first sign is text and the tag starts at the second.
    for (const Case& each : std::initializer_list<Case>{
             {"<b>Win</b> <color=red>3</color><color=#00ff00ff>-1", "Win 3-1"},
             {"<size=10>a</size><size=80%>b</size><mspace=23.00>1:2</mspace>", "ab1:2"},
             {"<sprite=0>45K <sprite index=15>", "#45K #"},
             {"<link=\"terms\">Terms</link></b>", "Terms"},
             {"1 < 2 > 1 <Kestrel> <color=mud> <size=-3> <b", "1 < 2 > 1 <Kestrel> <color=mud> <size=-3> <b"},
             {"a<<b>b", "a<b"},
         }) {
        TextLayout text;
        text.Set(each.written, {});
        // Wide enough for each sample to stay in one line.
        text.Place({2000, 50});
        EXPECT_EQ(ShownLines(text), std::vector<std::string>{each.shown}) << each.written;
    }
    std::string name = "<b><sprite=0>";
    // The escaped name, read with tags, must look like the raw name with tags switched off.
    EXPECT_EQ(WidthOf(RichText::Escape(name)), WidthOf(name, {.hasTags = false}));
}

TEST_F(TextLayoutTest, TagsMayOverlap) {
    // Closing bold leaves the colours open, so 4 is still blue. Each closing colour tag returns to
    // the colour before it: 5 is red again, and 6 has none.
    auto parsed =
        RichText::Parse("<b>1<color=red>2<color=blue>3</b>4</color>5</color>6", RichText::Tags::Read);
    struct Case {
        bool isBold;
        std::optional<Colour32> colour;
    };
    const Case cases[] = {{true, {}}, {true, red}, {true, blue}, {false, blue}, {false, red}, {false, {}}};
    // Stops here if the numbers differ, as the loop uses the same index for both lists.
    ASSERT_EQ(parsed.characters.size(), std::size(cases));
    for (size_t i = 0; i < std::size(cases); i++) {
        // Characters don't hold their style but the index of the span they belong to.
        const RichText::Span& span = parsed.spans[parsed.characters[i].span];
        EXPECT_EQ(span.isBold, cases[i].isBold) << i;
        EXPECT_EQ(span.colour, cases[i].colour) << i;
    }
}

TEST_F(TextLayoutTest, LinesBreakAsReadersExpect) {
    struct Case {
        const char* what;
        const char* text;
        const char* widest; // just fits into a line
        std::vector<std::string> lines;
    };
    // In each row the sample for the width ends where a careless break would fall. "about 1,240"
    // fits, but the number may not be split and moves down whole. "a gain of 45" fits, but 45 has
    // to stay with its percent sign. Five Chinese signs fit, but the comma may not begin a line,
    // so it takes the sign before it along.
    for (const Case& each : std::initializer_list<Case>{
             {"between words; blanks hang out", "Kestrel Bay  wins", "Kestrel Bay", {"Kestrel Bay", "wins"}},
             {"never in a number", "about 1,240,000", "about 1,240", {"about", "1,240,000"}},
             {"a number keeps its sign", "a gain of 45 %", "a gain of 45", {"a gain of", "45 %"}},
             {"a currency keeps its amount",
              "it costs <sprite=4> 25",
              "it costs <sprite=4>",
              {"it costs", "# 25"}},
             {"marks that stand alone", "Encore un but !", "Encore un but", {"Encore un", "but !"}},
             {"Chinese between signs",
              "他加盟球队，进入阵容",
              "他加盟球队",
              {"他加盟球", "队，进入阵", "容"}},
             {"Japanese between words from abroad",
              "新しいスタジアム",
              "新しいスタジ",
              {"新しい", "スタジアム"}},
             {"such a word where it may be broken",
              "スーパー\u200bカップ",
              "スーパーカ",
              {"スーパー\u200b", "カップ"}},
             {"Korean between words", "바로 선수단에 들어", "바로 선수단", {"바로", "선수단에", "들어"}},
             {"a word that is too long", "Vertragsverlängerung", "Vertragsver", {"Vertragsver", "längerung"}},
             {"where the text says so", "one\ntwo\r\nthree", "one two", {"one", "two", "three"}},
         }) {
        // Overflow keeps the letters at their size; the default would shrink them when the box is
        // tight, and the measured widths would no longer apply.
        TextFormat format{.wraps = true, .fit = TextFit::Overflow};
        TextLayout text;
        text.Set(each.text, format);
        // The box is exactly as wide as the sample, so one more letter has to go to the next line.
        text.Place({WidthOf(each.widest), 100});
        EXPECT_EQ(ShownLines(text), each.lines) << each.what;
        // Counted separately, as ShownLines would not notice a line without visible characters.
        EXPECT_EQ(text.LineCount(), each.lines.size()) << each.what;
    }
}

TEST_F(TextLayoutTest, NoLineEndsLonely) {
    struct Case {
        const char* what;
        TextAlign align;
        const char* text;
        const char* widest;
        std::vector<std::string> lines;
    };
    // "the best team of" would fit but leave "us" alone, so "team" moves down too, while "of them
    // all" is long enough to stand by itself. Centred lines are evened out: "one two three" would
    // fit, but two words above two look better. Phrases are split if keeping them whole would cost
    // another line.
    for (const Case& each : std::initializer_list<Case>{
             {"a short word at the end",
              TextAlign::Start,
              "the best team of us",
              "the best team of",
              {"the best", "team of us"}},
             {"an end that is long enough",
              TextAlign::Start,
              "the best team of them all",
              "the best team",
              {"the best team", "of them all"}},
             {"lines in the middle",
              TextAlign::Centre,
              "one two three four",
              "one two three",
              {"one two", "three four"}},
             {"Japanese between phrases",
              TextAlign::Start,
              "クラブは保存されています。またお会いしましょう！",
              "クラブは保存されています。またお会いしま",
              {"クラブは保存されています。また", "お会いしましょう！"}},
             {"even lines don't break phrases",
              TextAlign::Centre,
              "アラブ\u200b首長国連邦",
              "アラブ首長国連",
              {"アラブ\u200b", "首長国連邦"}},
             {"Chinese between marked phrases",
              TextAlign::Centre,
              "下一站：更高一级\u200b联赛",
              "下一站：更高一",
              {"下一站：", "更高一级\u200b联赛"}},
             {"in a phrase, where that saves a line",
              TextAlign::Start,
              "今日の分を受け取りましょう。",
              "今日の分を受け取",
              {"今日の分を受け取", "りましょう。"}},
         }) {
        TextLayout text;
        text.Set(each.text, {.wraps = true, .align = each.align});
        text.Place({WidthOf(each.widest), 100});
        EXPECT_EQ(ShownLines(text), each.lines) << each.what;
    }
}

TEST_F(TextLayoutTest, ArabicRunsFromRightToLeft) {
    // ShownLines reads from the left, so Arabic letters appear here in reverse of how they are
    // written, while numbers and foreign words keep their own order.
    struct Case {
        const char* what;
        const char* language;
        const char* text;
        const char* shown; // its letters as they come from the left
    };
    // ا ب ج are the first letters of the alphabet.
    for (const Case& each : std::initializer_list<Case>{
             {"numbers keep their direction", "ar", "اب 140 ج", "ج 140 با"},
             {"signs stay at their number", "ar", "اب +15% ج", "ج +15% با"},
             {"so does the sign of a minute", "ar", "اب 19' ج", "ج 19' با"},
             {"tags and pictures move with the text", "ar", "<b>اب</b> <sprite=0>45 ج", "ج 45# با"},
             {"a foreign name at the start", "ar", "Vellmark اب", "با Vellmark"},
             {"the same in a foreign language", "en-gb", "Vellmark اب", "Vellmark با"},
             {"signs of vowels are left out", "ar", "اَبّ", "با"},
             {"only numbers", "ar", "3 - 1", "3 - 1"},
             {"a score among words", "ar", "اب 3 : 1 ج", "ج 3 : 1 با"},
             {"the same without blanks", "ar", "اب 3–1", "3–1 با"},
         }) {
        // The language has to be set first. It also settles the direction of mixed text: the same
        // words that begin with a foreign name run from the right in Arabic and from the left in
        // English.
        Fonts::SetLanguage(each.language);
        TextLayout text;
        text.Set(each.text, {});
        text.Place({1000, 50});
        EXPECT_EQ(ShownLines(text), std::vector<std::string>{each.shown}) << each.what;
    }

    // The letters join, also where the colour changes.
    Fonts::SetLanguage("ar");
    // On the right the blanks cancel out, which leaves two joined pairs less one single letter. If
    // letters didn't join, that would be 4 - 1 = 3 letters and equal to the left side. It is wider
    // only because a letter between two others takes a narrower form.
    EXPECT_LT(WidthOf("ببب"), WidthOf("ب ب ب") - 2 * WidthOf("ب ب") + 2 * WidthOf("بب"));
    // A tag between two letters starts a new span but must not break their joining.
    EXPECT_FLOAT_EQ(WidthOf("ب<color=red>ب</color>ب"), WidthOf("ببب"));
}

TEST_F(TextLayoutTest, ArabicLinesBeginBelowEachOther) {
    Fonts::SetLanguage("ar");
    TextLayout text;
    text.Set("اب\nاب ج", {.wraps = true});
    text.Place({1000, 200});
    auto characters = text.Characters();
    // Index 3 is the first letter of the second line, after two letters and the line break. In
    // Arabic a line starts at its right edge, so these edges have to agree.
    EXPECT_FLOAT_EQ(characters[0].max.x, characters[3].max.x);
    // The lines start as far right as the wider one needs, not at the far edge of the box, which
    // is 1000 wide.
    EXPECT_FLOAT_EQ(characters[0].max.x, WidthOf("اب ج")); // beside what stands to the left
}

TEST_F(TextLayoutTest, EveryScriptHasItsFont) {
    struct Case {
        const char* what;
        const char* text;
        float scale;
    };
    // Scales other than 1 belong to scripts that are drawn a little smaller than Latin letters and
    // numbers.
    for (const Case& each : std::initializer_list<Case>{
             {"Latin", "Größe", 1},
             {"Turkish", "İğdır", 1},
             {"Cyrillic", "Тур", 0.92f},
             {"Greek", "Όμιλος", 0.92f},
             {"Arabic", "العربية", 0.92f},
             {"Chinese", "简体中文", 0.92f},
             {"Japanese", "つづける", 0.92f},
             {"Korean", "한국어", 0.92f},
             {"numbers", "1,240", 1},
         }) {
        EXPECT_TRUE(Fonts::CanShow(each.text)) << each.what;
        // In a heading after letters of another script
        for (const char* before : {"", "Ж", "中", "W"}) {
            // The line before ends in another script, or is empty, so that a font chosen for it
            // would show if it were carried over to the text under test.
            std::string written = std::string(before) + "\n" + each.text;
            auto shaped = ShapedText::Get(written, {.font = TextFont::Heading});
            // The last run belongs to the tested text, as that comes after the line break.
            EXPECT_FLOAT_EQ(shaped->runs.back().scale, each.scale) << each.what;
            // Glyph 0 is what a font shows for a character it doesn't have.
            for (auto& glyph : shaped->glyphs)
                EXPECT_NE(glyph.id, 0u) << each.what;
        }
    }
    // One character without a font is enough to refuse the whole text.
    EXPECT_FALSE(Fonts::CanShow("a\U00012000"));
}

TEST_F(TextLayoutTest, TooLongTextsShrinkThenEnd) {
    constexpr std::string_view words = "one two three four five six seven eight nine ten";
    struct Case {
        const char* what;
        std::string_view text;
        bool wraps;
        glm::vec2 box; // in parts of the size that the text prefers
        bool isCut;
        int lines;
    };
    // Shrinking has a limit: at 0.81 of the width the line still fits in a smaller size, at 0.7 it
    // is cut. With wrapping, 0.44 of the width in two lines holds 0.88 of the text and needs just
    // a smaller size, while 0.3 holds 0.6 and is cut. Even a box without any room keeps one line.
    for (const Case& each : std::initializer_list<Case>{
             {"fits", words, false, {1, 1}, false, 1},
             {"shrinks", words, false, {0.81f, 1}, false, 1},
             {"is cut off", words, false, {0.7f, 1}, true, 1},
             {"one line needs little height", words, false, {1, 0.5f}, false, 1},
             {"more lines in a smaller size", words, true, {0.44f, 2}, false, 2},
             {"the last line is cut off", words, true, {0.3f, 2}, true, 2},
             {"room for nothing", words, true, {0, 0}, true, 1},
             {"right to left", "واحد اثنان ثلاثة أربعة خمسة ستة", false, {0.5f, 1}, true, 1},
         }) {
        TextLayout text;
        text.Set(each.text, {.wraps = each.wraps});
        // The preferred size is taken before placing, so each box follows from the text's own
        // measure.
        glm::vec2 box = text.PreferredSize() * each.box;
        text.Place(box);
        EXPECT_EQ(text.IsCut(), each.isCut) << each.what;
        EXPECT_EQ(text.LineCount(), each.lines) << each.what;
        // What was cut off still has an entry but isn't visible, so it may lie outside. The rest
        // has to stay within a pixel of the box.
        for (auto& character : text.Characters())
            if (character.isVisible) {
                EXPECT_GT(character.min.x, -1) << each.what;
                EXPECT_LT(character.max.x, box.x + 1) << each.what;
            }
    }
}

TEST_F(TextLayoutTest, ClocksStandStill) {
    struct Case {
        const char* text;
        TextFormat format;
        float digit, colon;
    };
    // A colon takes half the width of a digit. Even digits take 0.6 of the size: 0.6 * 40 = 24. A
    // width given in the tag counts if it is larger, as 23 is against 0.6 * 38 = 22.8; at size 60
    // it gives way to 36.
    for (const Case& each : std::initializer_list<Case>{
             {"<mspace=23.00>10:47</mspace>", {.font = TextFont::Heading, .size = 38}, 23, 11.5f},
             {"10:47", {.font = TextFont::Heading, .size = 40, .hasEvenDigits = true}, 24, 12},
             {"<mspace=23.00>10:47",
              {.font = TextFont::Heading, .size = 60},
              36,
              18}, // else they would overlap
         }) {
        TextLayout text;
        text.Set(each.text, each.format);
        text.Place({500, 50});
        for (auto& character : text.Characters()) {
            // The offset leads back into the written text, which still contains the tag.
            float width = text.Text()[character.at] == ':' ? each.colon : each.digit;
            EXPECT_NEAR(character.max.x - character.min.x, width, 0.01f) << each.text;
        }
    }
}

TEST_F(TextLayoutTest, LinksAreFound) {
    TextLayout text;
    text.Set("Read the <link=terms>terms of\nuse</link> and <link=privacy>policy</link>.", {.size = 20});
    text.Place({400, 100});
    // Finds the word in the written text, then the character that starts there, and asks for the
    // link at the middle of its box. The word must not occur earlier inside a tag: "terms" alone
    // would match within the link's name, so the test looks for "terms of".
    auto under = [&](std::string_view inWord) {
        size_t at = text.Text().find(inWord);
        auto characters = text.Characters();
        auto& character = *std::ranges::find(characters, at, &TextLayout::Character::at);
        return text.LinkAt((character.min + character.max) * 0.5f);
    };
    EXPECT_EQ(under("Read"), -1);
    EXPECT_EQ(under("terms of"), 0);
    // The first link goes on after the line break and keeps its number. Links are counted from 0
    // in the order of the text, and -1 means none.
    EXPECT_EQ(under("use"), 0);
    EXPECT_EQ(under("and"), -1);
    EXPECT_EQ(under("policy<"), 1);
    EXPECT_EQ(text.LinkAt({399, 1}), -1);
}

TEST_F(TextLayoutTest, CursorGoesEverywhere) {
    // Covers an empty text, line breaks at the end, accents written as separate characters, Arabic
    // alone and mixed with Latin, and tags that are shown as plain text.
    for (const char* written :
         {"", "Kestrel Bay", "two\nlines\n", "e\u0301te\u0301 <b>", "لا شيء", "abc لا 12", "한국어 中文"}) {
        TextLayout text;
        text.Set(written, {.hasTags = false, .fit = TextFit::Overflow});
        text.Place({600, 120});
        size_t at = 0;
        // Walks from the start to the end of the text. At each stop, a click on the caret must
        // lead back to the same offset, and a step forward and back must too.
        for (int steps = 0;; steps++) {
            // Ends the walk if Next stops advancing; the samples need fewer steps than this.
            ASSERT_LE(steps, 20) << written;
            auto [foot, height] = text.CaretAt(at);
            // Asks at half the caret's height, well inside the line, and not at its foot, where
            // the line below may begin.
            EXPECT_EQ(text.PlaceAt(foot + glm::vec2(0, height / 2)), at) << written;
            if (at == text.Text().size()) break;
            EXPECT_EQ(text.Previous(text.Next(at)), at) << written;
            at = text.Next(at);
        }
    }
    TextLayout text;
    text.Set("e\u0301a", {.hasTags = false});
    // The letter is one byte long and the accent two, so the next stop is at 3 and never between
    // them.
    EXPECT_EQ(text.Next(0), 3u) << "an accent goes with its letter";
}

TEST_F(TextLayoutTest, UnchangedTextsAreLeftAlone) {
    TextLayout text;
    // Set tells whether anything changed, so that a caller can skip work for the same text and
    // format.
    EXPECT_TRUE(text.Set("直", {}));
    EXPECT_FALSE(text.Set("直", {}));
    EXPECT_TRUE(text.Set("直", {.size = 31}));
    auto before = ShapedText::Get("直", {})->glyphs[0].id;
    Fonts::SetLanguage("zh-cn");
    // Text and format are the same as before, but the language has changed, so the text has to be
    // shaped again.
    EXPECT_TRUE(text.Set("直", {.size = 31}));
    EXPECT_NE(ShapedText::Get("直", {})->glyphs[0].id, before)
        << "written otherwise in Chinese than in Japanese";
}

TEST_F(TextLayoutTest, PaintsInItsColours) {
    World world;
    Host host(world, {.size = {64, 64}, .isOffscreen = true});
    Screen& screen = Screen::Get();
    screen.background = {0, 0, 0, 1};
    // The second matrix sends (x, y) to (64 - y, x), a quarter turn to the left that stays inside
    // the window. The pixel (20, 32) then shows what was at (32, 44), inside the upright letter.
    const glm::mat3x2 upright(1, 0, 0, 1, 0, 0), turned(0, 1, -1, 0, 64, 0);
    struct Case {
        const char* what;
        const char* text;
        glm::mat3x2 place;
        TextColour colour;
        float opacity;
        glm::ivec2 pixel; // from the bottom left
        uint32_t expected;
    };
    // The letter is 10 wide and reaches from 15 to 48.
    TextColour shadowed = ink;
    shadowed.shadow = red;
    // Moves the shadow 12 to the right and 10 down. The letter stands at x 27 to 37, so its shadow
    // is at 39 to 49, and (44, 20) lies in the shadow alone.
    shadowed.shadowOffset = {12, -10};
    TextColour outlined = ink;
    outlined.outline = blue;
    // The letter ends at 48, so the pixel at height 49 belongs to an outline of this width.
    outlined.outlineWidth = 3;
    // The first colour of a gradient is the upper one, so pixels near the top and the bottom of
    // the letter are compared with its two ends.
    for (const Case& each : std::initializer_list<Case>{
             {"plain", "I", upright, ink, 1, {32, 32}, ink},
             {"beside it", "I", upright, ink, 1, {44, 32}, 0xFF000000},
             {"half faded", "I", upright, 0xFFFFFFFF, 0.5f, {32, 32}, 0xFF808080},
             {"a tag's colour", "<color=red>I", upright, ink, 1, {32, 32}, red},
             {"turned", "I", turned, ink, 1, {20, 32}, ink},
             {"gradient above", "I", upright, {red, blue}, 1, {32, 47}, red},
             {"gradient below", "I", upright, {red, blue}, 1, {32, 17}, blue},
             {"shadow", "I", upright, shadowed, 1, {44, 20}, red},
             {"over its shadow", "I", upright, shadowed, 1, {32, 20}, ink},
             {"outline", "I", upright, outlined, 1, {32, 49}, blue},
         }) {
        TextLayout text;
        text.Set(each.text, {.font = TextFont::Heading, .size = 50, .align = TextAlign::Centre});
        text.Place({64, 64});
        // The subscription ends with each round of the loop, so no case paints over the next. It
        // is declared after the text it paints and therefore goes first.
        auto painting = screen.onPaint.Listen([&](Painter& painter) {
            text.Paint(painter, screen.GetAtlas(), each.place, each.colour, each.opacity);
        });
        screen.Draw();
        Picture picture = screen.Read();
        // The picture starts with its top row: a pixel at height 32 is in row 63 - 32 = 31.
        uint32_t found = picture.pixels[static_cast<size_t>((63 - each.pixel.y) * 64 + each.pixel.x)];
        // The wide tolerance allows for soft edges and for gradients that have moved on a little
        // from their end colours.
        for (int shift = 0; shift < 32; shift += 8)
            EXPECT_NEAR(found >> shift & 255, each.expected >> shift & 255, 32) << each.what;
    }
}

}
