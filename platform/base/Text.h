#pragma once
// Work on texts, which are UTF-8 everywhere. Where a rule counts letters it means UTF-16 units, as the
// servers and all generated content do. Nothing here depends on the language or the device.

#include <compare>
#include <cstdint>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Text {

// The first character, taken off the front; U+FFFD for bytes that are no UTF-8.
char32_t TakeCharacter(std::string_view& ioText);
void Append(std::string& ioText, char32_t inCharacter);

// Calls `inVisit` with one UTF-16 unit after the other.
template <class Visit> void EachUnit(std::string_view inText, Visit inVisit) {
    while (!inText.empty()) {
        char32_t character = TakeCharacter(inText);
        if (character >= 0x10000) {
            inVisit(static_cast<char16_t>(0xD7C0 + (character >> 10)));
            character = 0xDC00 + (character & 0x3FF);
        }
        inVisit(static_cast<char16_t>(character));
    }
}

std::u16string Units(std::string_view inText);

// The 32-bit hash by which generated names, faces and bots are picked: it must never change.
int32_t Hash(std::string_view inText);

// In units. A character of two units that is cut in half is left out.
size_t Length(std::string_view inText);
std::string First(std::string_view inText, size_t inCount);
std::string Slice(std::string_view inText, size_t inFrom, size_t inCount = std::string::npos);

enum class Pieces { All, NotEmpty };
std::vector<std::string> Split(std::string_view inText, std::string_view inSeparator,
                               Pieces inPieces = Pieces::All);
std::string Join(std::span<const std::string> inTexts, std::string_view inSeparator);
std::string Replace(std::string_view inText, std::string_view inOld, std::string_view inNew);
// Without the blanks and line breaks of any script at both ends.
std::string_view Trim(std::string_view inText);

// Puts the values in the places of {0}, {1} and so on. A place without a value stays as it is.
std::string Fill(std::string_view inPattern, std::span<const std::string_view> inValues);
std::string Fill(std::string_view inPattern, std::initializer_list<std::string_view> inValues);

std::string Upper(std::string_view inText);
std::string Lower(std::string_view inText);
// An e with an acute accent becomes a plain e.
std::string RemoveAccents(std::string_view inText);

// A letter's two cases being the same: what rules and banned words go by.
bool EqualsIgnoringCase(std::string_view inA, std::string_view inB);
bool ContainsIgnoringCase(std::string_view inText, std::string_view inPart);
// As a reader expects a list of names: case and accents decide only between names that are else the same.
std::strong_ordering CompareNames(std::string_view inA, std::string_view inB);

}
