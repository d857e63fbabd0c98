/*
 * Handles UTF-8 text. TakeCharacter cuts one code point off the front of a view and Append writes
 * one to the end of a string; changing case, trimming, slicing and removing accents are loops
 * around these two. Positions and lengths count UTF-16 units, so a character from 0x10000 up
 * counts as two. Split, Join, Replace and Fill search for bytes instead, which in valid UTF-8
 * can't match in the middle of a character. CompareNames sorts by a key without case and accents.
 */
#include "platform/base/Text.h"

#include <algorithm>
#include <memory>
#include <utf8proc.h>

namespace Text {
namespace {

// Stands in for a byte that can't be decoded.
constexpr char32_t replacement = 0xFFFD;

const utf8proc_uint8_t* Bytes(std::string_view inText) {
    return reinterpret_cast<const utf8proc_uint8_t*>(inText.data());
}

bool IsBlank(char32_t inCharacter) {
    if (inCharacter < 0x80) return inCharacter == ' ' || (inCharacter >= '\t' && inCharacter <= '\r');
    auto category = utf8proc_category(static_cast<utf8proc_int32_t>(inCharacter));
    // 0x85, the next-line character, is a control character by category and needs its own test.
    return category == UTF8PROC_CATEGORY_ZS || category == UTF8PROC_CATEGORY_ZL ||
           category == UTF8PROC_CATEGORY_ZP || inCharacter == 0x85;
}

char32_t UpperCase(char32_t inCharacter) {
    if (inCharacter < 0x80) return inCharacter >= 'a' && inCharacter <= 'z' ? inCharacter - 32 : inCharacter;
    // Hardly any font has the capital sharp s.
    if (inCharacter == U'ß') return inCharacter;
    return static_cast<char32_t>(utf8proc_toupper(static_cast<utf8proc_int32_t>(inCharacter)));
}

char32_t LowerCase(char32_t inCharacter) {
    if (inCharacter < 0x80) return inCharacter >= 'A' && inCharacter <= 'Z' ? inCharacter + 32 : inCharacter;
    return static_cast<char32_t>(utf8proc_tolower(static_cast<utf8proc_int32_t>(inCharacter)));
}

// Invalid bytes come out as the replacement character, so the result can be longer than the text
// and the reserved size is just a first guess.
template <class Change> std::string ChangeEach(std::string_view inText, Change inChange) {
    std::string result;
    result.reserve(inText.size());
    while (!inText.empty())
        Append(result, inChange(TakeCharacter(inText)));
    return result;
}

// Letters whose stroke or ligature Unicode doesn't treat as an accent.
struct PlainLetter {
    char32_t letter;
    std::string_view plain;
};
// Lower case is enough, since SortKey changes the case before it looks here.
constexpr PlainLetter plainLetters[] = {
    {U'ø', "o"}, {U'ł', "l"},  {U'đ', "d"},  {U'ð', "d"},  {U'ħ', "h"},
    {U'ı', "i"}, {U'æ', "ae"}, {U'œ', "oe"}, {U'þ', "th"}, {U'ß', "ss"},
};

// Accents go first, then case, then the letters of the table: "Łódź" becomes "Łodz" and then
// "lodz". In this order an accented ø is found too, because by then it has lost its accent.
std::string SortKey(std::string_view inName) {
    std::string key;
    std::string plain = RemoveAccents(inName);
    std::string_view rest = plain;
    while (!rest.empty()) {
        char32_t character = LowerCase(TakeCharacter(rest));
        auto known = std::find_if(std::begin(plainLetters), std::end(plainLetters),
                                  [&](const PlainLetter& row) { return row.letter == character; });
        if (character < 0x80 || known == std::end(plainLetters))
            Append(key, character);
        else
            key += known->plain;
    }
    return key;
}

}

// The text must not be empty. Each call removes at least one byte, even from invalid UTF-8, and
// the loops that run until the text is empty rely on that.
char32_t TakeCharacter(std::string_view& ioText) {
    auto first = static_cast<unsigned char>(ioText.front());
    if (first < 0x80) {
        ioText.remove_prefix(1);
        return first;
    }
    utf8proc_int32_t character = 0;
    utf8proc_ssize_t length =
        utf8proc_iterate(Bytes(ioText), static_cast<utf8proc_ssize_t>(ioText.size()), &character);
    ioText.remove_prefix(length > 0 ? static_cast<size_t>(length) : 1);
    return length > 0 ? static_cast<char32_t>(character) : replacement;
}

void Append(std::string& ioText, char32_t inCharacter) {
    if (inCharacter < 0x80) {
        ioText += static_cast<char>(inCharacter);
        return;
    }
    utf8proc_uint8_t bytes[4];
    // The length is 0 for a value above 0x10FFFF, and then nothing is appended.
    utf8proc_ssize_t length = utf8proc_encode_char(static_cast<utf8proc_int32_t>(inCharacter), bytes);
    ioText.append(reinterpret_cast<const char*>(bytes), static_cast<size_t>(length));
}

std::u16string Units(std::string_view inText) {
    std::u16string units;
    // UTF-16 never needs more units than UTF-8 needs bytes, so this is enough room.
    units.reserve(inText.size());
    EachUnit(inText, [&](char16_t unit) { units += unit; });
    return units;
}

// Units at even positions go into one sum and those at odd positions into the other, up to the
// first zero character. For "a" the first sum is 5381 * 33 ^ 97 = 177604 and the second stays
// 5381. The arithmetic is unsigned so that it can wrap around.
int32_t Hash(std::string_view inText) {
    uint32_t sums[] = {5381, 5381};
    size_t index = 0;
    EachUnit(inText.substr(0, inText.find('\0')), [&](char16_t unit) {
        uint32_t& sum = sums[index++ % 2];
        sum = sum * 33 ^ unit;
    });
    return static_cast<int32_t>(sums[0] + sums[1] * 1'566'083'941u);
}

size_t Length(std::string_view inText) {
    size_t length = 0;
    EachUnit(inText, [&](char16_t) { length++; });
    return length;
}

std::string First(std::string_view inText, size_t inCount) { return Slice(inText, 0, inCount); }

std::string Slice(std::string_view inText, size_t inFrom, size_t inCount) {
    std::string result;
    // A count such as npos would overflow when added to the start, so the end stops at npos.
    size_t end = inCount > std::string::npos - inFrom ? std::string::npos : inFrom + inCount;
    for (size_t at = 0; !inText.empty() && at < end;) {
        char32_t character = TakeCharacter(inText);
        size_t next = at + (character >= 0x10000 ? 2 : 1);
        // A character of two units that crosses either edge is left out whole. The first 2 units
        // of "a😀b" give "a", as the emoji takes up units 1 and 2.
        if (at >= inFrom && next <= end) Append(result, character);
        at = next;
    }
    return result;
}

// With Pieces::All, "a,,b" split at "," gives "a", "" and "b", and an empty text gives one empty
// piece; otherwise empty pieces are dropped. The separator needs at least one byte, because each
// round has to shorten the text.
std::vector<std::string> Split(std::string_view inText, std::string_view inSeparator, Pieces inPieces) {
    std::vector<std::string> pieces;
    while (true) {
        size_t end = inText.find(inSeparator);
        std::string_view piece = inText.substr(0, end);
        if (!piece.empty() || inPieces == Pieces::All) pieces.emplace_back(piece);
        if (end == std::string_view::npos) return pieces;
        inText.remove_prefix(end + inSeparator.size());
    }
}

std::string Join(std::span<const std::string> inTexts, std::string_view inSeparator) {
    std::string result;
    for (size_t i = 0; i < inTexts.size(); i++) {
        if (i > 0) result += inSeparator;
        result += inTexts[i];
    }
    return result;
}

std::string Replace(std::string_view inText, std::string_view inOld, std::string_view inNew) {
    // The new text isn't searched again, and matches are taken from the left: replacing "aa" by
    // "b" in "aaa" gives "ba". Empty pieces have to be kept, or matches at the start and end would
    // vanish.
    return Join(Split(inText, inOld), inNew);
}

// The result points into the given text and must not outlive it. A text of blanks alone gives an
// empty view.
std::string_view Trim(std::string_view inText) {
    std::string_view rest = inText;
    const char* begin = nullptr;
    const char* end = nullptr;
    while (!rest.empty()) {
        const char* at = rest.data();
        if (IsBlank(TakeCharacter(rest))) continue;
        if (!begin) begin = at;
        // Moves on with every character that isn't blank, so it ends up behind the last one and
        // blanks in between stay.
        end = rest.data();
    }
    return begin ? std::string_view(begin, static_cast<size_t>(end - begin)) : std::string_view();
}

// "{0} of {1}" with "3" and "5" gives "3 of 5". Inserted values aren't searched for places
// themselves, because only the pattern is scanned.
std::string Fill(std::string_view inPattern, std::span<const std::string_view> inValues) {
    std::string result;
    while (!inPattern.empty()) {
        size_t open = std::min(inPattern.find('{'), inPattern.size());
        result += inPattern.substr(0, open);
        inPattern.remove_prefix(open);
        size_t close = inPattern.find('}');
        size_t index = 0;
        // Leaves room for one to three digits between the braces, so "{}" and "{1234}" are plain
        // text.
        bool isPlace = close != std::string_view::npos && close > 1 && close < 5;
        for (size_t i = 1; isPlace && i < close; i++) {
            isPlace = inPattern[i] >= '0' && inPattern[i] <= '9';
            index = index * 10 + static_cast<size_t>(inPattern[i] - '0');
        }
        if (isPlace && index < inValues.size()) {
            result += inValues[index];
            inPattern.remove_prefix(close + 1);
        } else if (!inPattern.empty()) {
            // Copies just the brace, so a place without a value stays as written, and a real place
            // further on is still found.
            result += '{';
            inPattern.remove_prefix(1);
        }
    }
    return result;
}

std::string Fill(std::string_view inPattern, std::initializer_list<std::string_view> inValues) {
    return Fill(inPattern, std::span(inValues.begin(), inValues.size()));
}

std::string Upper(std::string_view inText) { return ChangeEach(inText, UpperCase); }
std::string Lower(std::string_view inText) { return ChangeEach(inText, LowerCase); }

// Splits each accented letter into its base letter and its marks, drops the marks and composes the
// rest again: é becomes e and U+0301, and e remains.
std::string RemoveAccents(std::string_view inText) {
    auto isPlain = [](char letter) { return static_cast<unsigned char>(letter) < 0x80; };
    if (std::all_of(inText.begin(), inText.end(), isPlain)) return std::string(inText);

    auto normalised = [](std::string_view text, int form) {
        utf8proc_uint8_t* bytes = nullptr;
        utf8proc_ssize_t length =
            utf8proc_map(Bytes(text), static_cast<utf8proc_ssize_t>(text.size()), &bytes,
                         static_cast<utf8proc_option_t>(UTF8PROC_STABLE | form));
        // utf8proc_map allocates the result with malloc and leaves freeing it to the caller.
        std::unique_ptr<utf8proc_uint8_t, decltype(&std::free)> owner(bytes, &std::free);
        // Invalid UTF-8 can't be normalised and stays as it is.
        return length < 0 ? std::string(text)
                          : std::string(reinterpret_cast<const char*>(bytes), static_cast<size_t>(length));
    };
    std::string decomposed = normalised(inText, UTF8PROC_DECOMPOSE);
    std::string kept;
    for (std::string_view rest = decomposed; !rest.empty();) {
        char32_t character = TakeCharacter(rest);
        if (utf8proc_category(static_cast<utf8proc_int32_t>(character)) != UTF8PROC_CATEGORY_MN)
            Append(kept, character);
    }
    // Composing again restores what was split without being an accent, such as Korean syllables.
    return normalised(kept, UTF8PROC_COMPOSE);
}

// Case changes go character by character, so "ß" doesn't equal "SS" here.
bool EqualsIgnoringCase(std::string_view inA, std::string_view inB) { return Upper(inA) == Upper(inB); }
bool ContainsIgnoringCase(std::string_view inText, std::string_view inPart) {
    return Upper(inText).find(Upper(inPart)) != std::string::npos;
}

std::strong_ordering CompareNames(std::string_view inA, std::string_view inB) {
    auto order = SortKey(inA) <=> SortKey(inB);
    // Names with the same key, such as "Jose" and "José", still get a fixed order; they count as
    // equal only if their units are the same.
    return order != 0 ? order : Units(inA) <=> Units(inB);
}

}
