/*
 * Turns a text into letters with glyphs, widths, directions and places to break, and keeps the
 * results for reuse. Get looks among the kept texts first and otherwise runs a Shaper once. Its
 * steps fill lists that run parallel to the characters: breaks and levels come first, then fonts,
 * and the last step cuts the text into runs of equal span, font, level and script and has HarfBuzz
 * shape them. Letters are stored in reading order, the glyphs of a letter from left to right. The
 * kept texts, their key and the shaping buffer are static and used without a lock, so calls must
 * not overlap.
 */
#include "platform/text/ShapedText.h"

#include "platform/text/Font.h"
#include "platform/text/Fonts.h"

#include <fribidi.h>
#include <glm/common.hpp>
#include <hb.h>
#include <linebreak.h>
#include <utf8proc.h>

namespace {

using Break = ShapedText::Break;

// Headings have digits of different widths; those of the other fonts are equal.
constexpr float evenDigit = 0.6f;
constexpr float evenColon = 0.3f;
constexpr uint32_t phraseEnd = 0x200B; // invisible, in Chinese texts
// In parts of the text's size: at size 20 a picture is 23 wide and a gap 4.
constexpr float pictureSide = 1.15f;
constexpr float pictureGap = 0.2f; // to text beside it, if there is no space between them

int Category(uint32_t inCode) { return utf8proc_category(static_cast<utf8proc_int32_t>(inCode)); }
bool IsLetter(uint32_t inCode) {
    int category = Category(inCode);
    // The categories are consecutive numbers, from capitals to letters without case, so kana,
    // ideographs and Arabic letters count as well.
    return category >= UTF8PROC_CATEGORY_LU && category <= UTF8PROC_CATEGORY_LO;
}
bool IsDigit(uint32_t inCode) { return inCode >= '0' && inCode <= '9'; }
bool IsBlank(uint32_t inCode) { return inCode == '\n' || Category(inCode) == UTF8PROC_CATEGORY_ZS; }
// Accents and joiners, which are never separated from what is before them.
bool IsAttached(uint32_t inCode) {
    int category = Category(inCode);
    return (category >= UTF8PROC_CATEGORY_MN && category <= UTF8PROC_CATEGORY_ME) ||
           category == UTF8PROC_CATEGORY_CF;
}
bool IsHangul(uint32_t inCode) { return inCode >= 0xAC00 && inCode <= 0xD7A3; }
// The middle dot U+30FB is left out, so that a line may still break after it between two loan
// words.
bool IsKatakana(uint32_t inCode) { return inCode >= 0x30A1 && inCode <= 0x30FE && inCode != 0x30FB; }
bool IsHiragana(uint32_t inCode) { return inCode >= 0x3041 && inCode <= 0x309F; }
bool IsIdeograph(uint32_t inCode) { return inCode >= 0x4E00 && inCode <= 0x9FFF; }
// The signs for short vowels, which readers of Arabic do without.
bool IsVowelSign(uint32_t inCode) { return (inCode >= 0x64B && inCode <= 0x652) || inCode == 0x670; }

class Shaper {
public:
    Shaper(std::string_view inText, const TextFormat& inFormat)
        : mFormat(inFormat),
          mParsed(RichText::Parse(inText, inFormat.hasTags ? RichText::Tags::Read : RichText::Tags::Shown)) {}

    ShapedText Run() {
        // From here on the spans are in mShaped; those of mParsed are gone. An empty text still
        // returns its spans, with no letters.
        mShaped.spans = std::move(mParsed.spans);
        ReadCharacters();
        if (mCodes.empty()) return std::move(mShaped);
        // This step and the next look for '\n', so they must come before it is replaced.
        // Afterwards a line end is known by its Break::Must.
        FindBreaks();
        FindLevels();
        std::ranges::replace(mCodes, '\n', ' '); // a space has a glyph
        ChooseFonts();
        ShapeRuns();
        return std::move(mShaped);
    }

private:
    void ReadCharacters() {
        auto& characters = mParsed.characters;
        // Characters are removed before the codes are copied, so that one index serves both lists.
        // Their byte positions still refer to the text as written.
        std::erase_if(characters, [](auto& each) {
            return IsVowelSign(each.code) || (each.code < ' ' && each.code != '\n' && each.code != '\t');
        });
        mCodes.reserve(characters.size());
        for (auto& each : characters)
            mCodes.push_back(each.code == '\t'                            ? ' '
                             : each.code == 0x2028 || each.code == 0x2029 ? '\n'
                                                                          : each.code);
    }
    // 0 before the first character, where the index wraps around, and after the last.
    uint32_t CodeAt(size_t inIndex) const { return inIndex < mCodes.size() ? mCodes[inIndex] : 0; }
    bool IsDigitAt(size_t inIndex) const { return IsDigit(CodeAt(inIndex)); }

    void FindBreaks() {
        [[maybe_unused]] static const bool isReady = (init_linebreak(), true);
        std::vector<char> found(mCodes.size());
        // found[i] is about the place after character i, and so is mBreaks[i].
        set_linebreaks_utf32(mCodes.data(), mCodes.size(), Fonts::Language().c_str(), found.data());
        // In Chinese only this mark shows where a phrase ends.
        bool hasPhrases = std::ranges::any_of(
            mCodes, [](uint32_t each) { return IsHiragana(each) || IsKatakana(each) || each == phraseEnd; });
        // The first rule that fits decides. Phrases matter only where the library permits a break,
        // and only if the text has kana or a phrase mark; a Chinese text without marks may break
        // between any two ideographs that the library lets go.
        for (size_t i = 0; i < mCodes.size(); i++)
            mBreaks.push_back(mCodes[i] == '\n'                                   ? Break::Must
                              : found[i] == LINEBREAK_NOBREAK || StaysWithNext(i) ? Break::InNeed
                              : hasPhrases && IsInPhrase(i)                       ? Break::InPhrase
                                                                                  : Break::Allowed);
    }
    // Beyond the general rules
    bool StaysWithNext(size_t inIndex) const {
        // Judges the place after inIndex. In "45 %" that is the place after the blank; the one
        // before it is already closed by the general rules.
        uint32_t before = CodeAt(inIndex - 1), code = mCodes[inIndex], next = CodeAt(inIndex + 1);
        bool isBlank = IsBlank(code);
        // A currency's picture and the amount
        if (code == RichText::pictureCharacter || (isBlank && before == RichText::pictureCharacter))
            return true;
        // 45 %
        if (isBlank && IsDigit(before) && next == '%') return true;
        // Japanese loan words; U+200B marks where a long one may be broken
        if (IsKatakana(code) && IsKatakana(next)) return true;
        // Korean words, which have blanks between them
        return (IsHangul(code) && (IsHangul(next) || IsDigit(next))) || (IsDigit(code) && IsHangul(next));
    }

    // A Japanese phrase begins with a word, mostly of other signs, and ends with its particles in hiragana.
    bool IsInPhrase(size_t inIndex) const {
        uint32_t before = CodeAt(inIndex - 1), code = mCodes[inIndex], next = CodeAt(inIndex + 1);
        auto isWord = [](uint32_t each) { return IsLetter(each) || IsDigit(each); };
        auto isPolite = [](uint32_t each) { return each == U'お' || each == U'ご'; };
        // Beside punctuation, a blank or U+200B there is no phrase to keep together, so the break
        // stays allowed.
        if (!isWord(code) || !isWord(next)) return false;
        // Hiragana continues a phrase, except for a polite prefix before an ideograph: in このお茶 the
        // line may break after の, and the next test then keeps お with 茶.
        if (IsHiragana(next)) return !isPolite(next) || !IsIdeograph(CodeAt(inIndex + 2));
        if (!IsHiragana(code) || (isPolite(code) && IsIdeograph(next))) return true;
        // Verbs of two words, such as 受け取る
        bool mayJoin = std::u32string_view(U"いえきけしちみりれ").find(code) != std::u32string_view::npos;
        return mayJoin && IsIdeograph(before) && IsIdeograph(next);
    }

    void FindLevels() {
        mLevels.resize(mCodes.size());
        mParagraphLevels.resize(mCodes.size());
        std::vector<FriBidiCharType> types(mCodes.size());
        fribidi_get_bidi_types(mCodes.data(), Length(mCodes.size()), types.data());
        mShaped.hasRightToLeft = std::ranges::any_of(types, [](auto each) { return FRIBIDI_IS_RTL(each); });
        // The zeros from resizing stay: everything runs from left to right.
        if (!mShaped.hasRightToLeft) return;

        // Signs belong to their number: "+3", "15%" and "90'" are written as in other languages.
        for (size_t i = 0; i < mCodes.size(); i++) {
            // Typed as a European number, a sign moves with its digits. It has to begin a word
            // here; the minus in "5-3" is left to the next loop.
            bool isSign = std::u32string_view(U"+-\u2212€$£").find(mCodes[i]) != std::u32string_view::npos;
            bool isFirst = i == 0 || IsBlank(mCodes[i - 1]);
            bool isUnit = mCodes[i] == '%' || mCodes[i] == '\'';
            if ((isSign && isFirst && IsDigitAt(i + 1)) || (isUnit && IsDigitAt(i - 1)))
                types[i] = FRIBIDI_TYPE_EN;
        }
        // The same for "2 : 1": the home club's goals are on the left, like the home club.
        for (size_t i = 1; i < mCodes.size(); i++) {
            if (std::u32string_view(U":-\u2013/").find(mCodes[i]) == std::u32string_view::npos) continue;
            // In "2 : 1" the colon is at 2, so first is 1 and end is 4, and both blanks are typed
            // as numbers too; in "2:1" it is the colon alone. Needing i >= 2 keeps first - 1
            // inside the text, and an end beyond the text finds no digit.
            bool isWide = IsBlank(mCodes[i - 1]) && i >= 2;
            size_t first = isWide ? i - 1 : i, end = isWide ? i + 2 : i + 1;
            if (IsDigitAt(first - 1) && IsDigitAt(end) && (!isWide || IsBlank(CodeAt(i + 1))))
                std::fill(types.begin() + Length(first), types.begin() + Length(end), FRIBIDI_TYPE_EN);
        }
        std::vector<FriBidiBracketType> brackets(mCodes.size());
        // Works from the types, so it must follow the changes above.
        fribidi_get_bracket_types(mCodes.data(), Length(mCodes.size()), types.data(), brackets.data());
        for (size_t first = 0, end; first < mCodes.size(); first = end) {
            end = static_cast<size_t>(std::find(mCodes.begin() + Length(first), mCodes.end(), '\n') -
                                      mCodes.begin());
            // A line end belongs to the paragraph before it: "ab\ncd" gives 0 to 3 and 3 to 5. The
            // limit is for the last paragraph, which may have no line end.
            end = std::min(end + 1, mCodes.size());
            bool hasArabic = std::any_of(types.begin() + Length(first), types.begin() + Length(end),
                                         [](auto each) { return each == FRIBIDI_TYPE_AL; });
            // By default the first letter decides, but an Arabic sentence may begin with the name of a
            // foreign club.
            FriBidiParType base =
                hasArabic && Fonts::Language().starts_with("ar") ? FRIBIDI_PAR_RTL : FRIBIDI_PAR_ON;
            // Returns 0 if it fails. Otherwise it replaces base with the direction it settled on,
            // which the fill below reads.
            if (!fribidi_get_par_embedding_levels_ex(&types[first], &brackets[first], Length(end - first),
                                                     &base, &mLevels[first]))
                throw std::bad_alloc();
            std::fill(mParagraphLevels.begin() + Length(first), mParagraphLevels.begin() + Length(end),
                      FRIBIDI_IS_RTL(base) ? 1 : 0);
        }
    }
    static int Length(size_t inLength) { return static_cast<int>(inLength); }

    std::span<const Fonts::Choice> FontsAt(size_t inIndex) const {
        // Bold replaces the format's weight, it does not add to it.
        bool isBold = mShaped.spans[mParsed.characters[inIndex].span].isBold;
        return Fonts::For(mFormat.font, isBold ? 700 : mFormat.weight);
    }
    // Numbers are always in the first font, letters in the first that has them; what both share, such as
    // blanks and quotation marks, comes in the font of the first letter.
    void ChooseFonts() {
        auto firstWith = [&](size_t inIndex) {
            auto fonts = FontsAt(inIndex);
            for (uint8_t i = 0; i < fonts.size(); i++)
                if (fonts[i].font->Has(mCodes[inIndex])) return i;
            // If no font has the character, the first one stands in.
            return uint8_t{0};
        };
        auto firstLetter = static_cast<size_t>(std::ranges::find_if(mCodes, IsLetter) - mCodes.begin());
        // This index is also used on the list of the other weight when bold and plain text are
        // mixed, so both lists need a font at that place.
        uint8_t shared = firstLetter < mCodes.size() ? firstWith(firstLetter) : 0;
        for (size_t i = 0; i < mCodes.size(); i++) {
            // The order of the tests matters. A mark takes the font of the character before it,
            // because a change of font would end the run and part the two. Signs beside a digit
            // are looked up from the first font on, like the digit, so "12:30" looks the same
            // among Arabic letters.
            if (mCodes[i] == RichText::pictureCharacter)
                mFonts.push_back(shared);
            else if (i && IsAttached(mCodes[i]))
                mFonts.push_back(mFonts.back());
            else if (IsLetter(mCodes[i]) || IsDigit(mCodes[i]) || IsDigitAt(i + 1) || IsDigitAt(i - 1) ||
                     !FontsAt(i)[shared].font->Has(mCodes[i]))
                mFonts.push_back(firstWith(i));
            else
                mFonts.push_back(shared);
        }
    }

    void ShapeRuns() {
        mShaped.letters.reserve(mCodes.size());
        mShaped.glyphs.reserve(mCodes.size());
        auto functions = hb_unicode_funcs_get_default();
        for (size_t first = 0, end; first < mCodes.size(); first = end) {
            uint32_t span = mParsed.characters[first].span;
            // The first character with a script of its own decides; blanks, digits and accents
            // join any run. "ab 12 где" in one font is cut before г. The first character passes
            // all tests against itself, so a run is never empty.
            hb_script_t script = HB_SCRIPT_COMMON;
            for (end = first; end < mCodes.size(); end++) {
                if (mParsed.characters[end].span != span || mFonts[end] != mFonts[first] ||
                    mLevels[end] != mLevels[first])
                    break;
                hb_script_t own = hb_unicode_script(functions, mCodes[end]);
                if (own == HB_SCRIPT_COMMON || own == HB_SCRIPT_INHERITED || own == script) continue;
                if (script != HB_SCRIPT_COMMON) break;
                script = own;
            }
            const Fonts::Choice& font = FontsAt(first)[mFonts[first]];
            // Must come before the letters are added, since they take the last run as theirs.
            mShaped.runs.push_back({font.font, font.scale, span});
            if (mShaped.spans[span].picture >= 0)
                AddPicture(first);
            else
                ShapeRun(first, end, script);
        }
    }

    void ShapeRun(size_t inFirst, size_t inEnd, hb_script_t inScript) {
        // Kept for the whole life of the program and emptied before each use.
        static hb_buffer_t* const buffer = hb_buffer_create();
        const ShapedText::Run& run = mShaped.runs.back();
        bool isRightToLeft = mLevels[inFirst] % 2;
        hb_buffer_clear_contents(buffer);
        // The text around it is included, because Arabic letters join across a change of colour.
        hb_buffer_add_codepoints(buffer, mCodes.data(), Length(mCodes.size()), static_cast<unsigned>(inFirst),
                                 Length(inEnd - inFirst));
        hb_buffer_set_direction(buffer, isRightToLeft ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
        hb_buffer_set_script(buffer, inScript);
        hb_buffer_set_language(buffer, hb_language_from_string(Fonts::Language().c_str(), -1));
        // No ligatures between Latin letters, so that each has a place of its own.
        bool isEven = mFormat.hasEvenDigits || mShaped.spans[run.span].cell > 0;
        // Kerning would change a digit's width with its neighbours, so it is off for even digits
        // and for spans with fixed cells.
        constexpr hb_tag_t ligatures = HB_TAG('l', 'i', 'g', 'a'), kerning = HB_TAG('k', 'e', 'r', 'n');
        const hb_feature_t features[] = {{ligatures, inScript == HB_SCRIPT_ARABIC, 0, HB_FEATURE_GLOBAL_END},
                                         {kerning, !isEven, 0, HB_FEATURE_GLOBAL_END}};
        hb_shape(run.font->Shapes(), buffer, features, std::size(features));

        // As the whole text was given to the buffer, clusters are indexes in mCodes, not counted
        // from inFirst.
        unsigned count = 0;
        const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
        const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, &count);
        // Glyphs come from left to right, letters are stored as they are read.
        unsigned from = isRightToLeft ? count : 0;
        // Each turn takes the glyphs of one cluster; the next cluster tells where its characters
        // end. From left to right, clusters 0, 0, 2 give characters 0 and 1 the first two glyphs.
        // From right to left, clusters 2, 1, 0 are taken from the back, so character 0 gets the
        // last glyph.
        for (size_t first = inFirst, end; first < inEnd; first = end) {
            unsigned to = from;
            if (isRightToLeft) {
                while (from > 0 && infos[from - 1].cluster == first)
                    from--;
                end = from > 0 ? infos[from - 1].cluster : inEnd;
            } else {
                while (to < count && infos[to].cluster == first)
                    to++;
                end = to < count ? infos[to].cluster : inEnd;
            }
            AddLetters(first, end, {infos + from, to - from}, positions + from);
            if (!isRightToLeft) from = to;
        }
    }

    // The characters that these glyphs stand for: one letter, or several that are written as one.
    void AddLetters(size_t inFirst, size_t inEnd, std::span<const hb_glyph_info_t> inGlyphs,
                    const hb_glyph_position_t* inPositions) {
        const ShapedText::Run& run = mShaped.runs.back();
        auto firstGlyph = static_cast<uint32_t>(mShaped.glyphs.size());
        constexpr float unit = Font::unit;
        // Positions become parts of the text's size and need the run's scale. The extents below
        // are divided by the unit alone, because min and max are in parts of the font's size.
        float scale = run.scale / unit, width = 0;
        for (size_t i = 0; i < inGlyphs.size(); i++) {
            const hb_glyph_position_t& position = inPositions[i];
            hb_glyph_extents_t extents{};
            hb_font_get_glyph_extents(run.font->Shapes(), inGlyphs[i].codepoint, &extents);
            // A glyph that covers nothing, such as a space, is not stored, but its advance still
            // counts.
            if (extents.width) {
                glm::vec2 corner(extents.x_bearing, extents.y_bearing);
                // HarfBuzz gives heights downwards, as negative numbers, so the corners are sorted
                // below.
                glm::vec2 opposite = corner + glm::vec2(extents.width, extents.height);
                glm::vec2 origin = glm::vec2(position.x_offset, position.y_offset) * scale;
                mShaped.glyphs.push_back({inGlyphs[i].codepoint, origin + glm::vec2(width, 0),
                                          glm::min(corner, opposite) / unit,
                                          glm::max(corner, opposite) / unit});
            }
            width += static_cast<float>(position.x_advance) * scale;
        }

        // The cluster is cut into what a reader sees as characters, and these share the width
        // equally: two in a width of 1.2 get 0.6 each. An accent stays with its letter.
        std::vector<size_t> starts{inFirst};
        // Carried from pair to pair, because some sequences, such as flags, need more than two
        // characters to judge.
        utf8proc_int32_t state = 0;
        for (size_t i = inFirst + 1; i < inEnd; i++)
            if (utf8proc_grapheme_break_stateful(static_cast<utf8proc_int32_t>(mCodes[i - 1]),
                                                 static_cast<utf8proc_int32_t>(mCodes[i]), &state))
                starts.push_back(i);
        starts.push_back(inEnd);
        size_t count = starts.size() - 1;
        for (size_t i = 0; i < count; i++) {
            ShapedText::Letter& letter =
                AddLetter(starts[i], starts[i + 1], width / static_cast<float>(count));
            // The glyphs belong to the leftmost letter.
            letter.firstGlyph = firstGlyph;
            // With an odd level the last letter read is the leftmost. The others keep a count of
            // 0, so the glyphs are not drawn twice.
            if (i == (letter.level % 2 ? count - 1 : 0))
                letter.glyphCount = static_cast<uint16_t>(mShaped.glyphs.size() - firstGlyph);
            // Letters that share glyphs must stay on one line; the last one keeps the break found
            // for it.
            if (i + 1 < count) letter.breakAfter = Break::Never;
        }
        if (mFormat.hasEvenDigits && mFormat.font == TextFont::Heading) MakeEven(mCodes[inFirst]);
    }

    void MakeEven(uint32_t inCode) {
        if (!IsDigit(inCode) && inCode != ':') return;
        ShapedText::Letter& letter = mShaped.letters.back();
        float width = IsDigit(inCode) ? evenDigit : evenColon;
        // The glyphs are centred in the new width: a digit 0.4 wide becomes 0.6, and its glyphs
        // move right by 0.1. The letter is the last one, so its glyphs reach to the end of the
        // list.
        for (size_t i = letter.firstGlyph; i < mShaped.glyphs.size(); i++)
            mShaped.glyphs[i].origin.x += (width - letter.width) / 2;
        letter.width = width;
    }

    void AddPicture(size_t inIndex) {
        // At either end of the text the code is 0 and there is no gap; line ends are spaces by now
        // and give none either. In "x", picture, blank the width is 0.2 + 1.15 + 0.
        auto gapTo = [&](size_t inOther) {
            return CodeAt(inOther) && !IsBlank(CodeAt(inOther)) ? pictureGap : 0;
        };
        float before = gapTo(inIndex - 1), after = gapTo(inIndex + 1);
        ShapedText::Letter& letter = AddLetter(inIndex, inIndex + 1, before + pictureSide + after);
        letter.firstGlyph = static_cast<uint32_t>(mShaped.glyphs.size());
        letter.glyphCount = 1;
        // The picture is centred on half the height of the capitals, reaching 0.575 above and
        // below. From right to left the text that follows is on its left, so the gap after it
        // comes first.
        float middle = Fonts::MeasuresOf(mFormat.font).capitals / 2;
        mShaped.glyphs.push_back({0,
                                  {letter.level % 2 ? after : before, middle},
                                  glm::vec2(0, -pictureSide / 2),
                                  glm::vec2(pictureSide, pictureSide / 2)});
    }

    // Level and position come from the first character, the break from the last, since a line can
    // end only after the whole letter. A former line end is a space here and counts as blank.
    ShapedText::Letter& AddLetter(size_t inFirst, size_t inEnd, float inWidth) {
        return mShaped.letters.emplace_back(ShapedText::Letter{
            .at = mParsed.characters[inFirst].at,
            .run = static_cast<uint16_t>(mShaped.runs.size() - 1),
            .width = inWidth,
            .breakAfter = mBreaks[inEnd - 1],
            .level = static_cast<uint8_t>(mLevels[inFirst]),
            .paragraphLevel = mParagraphLevels[inFirst],
            .isBlank = IsBlank(mCodes[inFirst]),
            .isColon = mCodes[inFirst] == ':',
        });
    }

    // Held by reference, so the format must outlive the shaper.
    const TextFormat& mFormat;
    RichText::Parsed mParsed;
    ShapedText mShaped;
    // Of each character
    std::vector<uint32_t> mCodes;
    std::vector<Break> mBreaks;
    std::vector<FriBidiLevel> mLevels;
    std::vector<uint8_t> mParagraphLevels;
    std::vector<uint8_t> mFonts;
};

}

std::shared_ptr<const ShapedText> ShapedText::Get(std::string_view inText, const TextFormat& inFormat) {
    static std::unordered_map<std::string, std::shared_ptr<const ShapedText>> kept;
    static std::string language;
    // Breaks, levels and shaping depend on the language, so nothing kept for another one may be
    // reused. Texts already handed out live on with their holders.
    if (language != Fonts::Language()) {
        language = Fonts::Language();
        kept.clear();
    }
    static std::string key;
    // Four bytes of fixed length come before the text, so format and text cannot run into each
    // other. The weight is kept in hundreds, 700 as 7, so weights within the same hundred share an
    // entry. Another format field that affects shaping would have to be added here.
    key.assign({static_cast<char>(inFormat.font), static_cast<char>(inFormat.weight / 100),
                static_cast<char>(inFormat.hasEvenDigits), static_cast<char>(inFormat.hasTags)});
    key += inText;
    if (auto found = kept.find(key); found != kept.end()) return found->second;

    static size_t most = 4096;
    if (kept.size() >= most) {
        // Drops the texts that nobody else holds. If 3000 of 4096 are still in use, the limit
        // rises to 6000, so that the search through all of them does not come back with every new
        // text; with 1000 it stays at 4096.
        std::erase_if(kept, [](auto& each) { return each.second.use_count() == 1; });
        most = std::max<size_t>(most, kept.size() * 2);
    }
    auto shaped = std::make_shared<const ShapedText>(Shaper(inText, inFormat).Run());
    return kept.emplace(key, std::move(shaped)).first->second;
}
