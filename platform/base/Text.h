#pragma once
// Operations on texts, which are UTF-8 everywhere. Where the game's rules count letters, they count UTF-16
// units, as the servers and all generated content do. Nothing here depends on the language or the device.

#include <compare>
#include <cstdint>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Text {

// Removes the first character and returns it; U+FFFD for invalid UTF-8.
char32_t TakeCharacter(std::string_view& ioText);
void Append(std::string& ioText, char32_t inCharacter);

// Calls `inVisit` for each UTF-16 unit.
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

// Counted in UTF-16 units. A character of two units that would be cut in half is left out.
size_t Length(std::string_view inText);
std::string First(std::string_view inText, size_t inCount);
std::string Slice(std::string_view inText, size_t inFrom, size_t inCount = std::string::npos);

enum class Pieces { All, NotEmpty };
std::vector<std::string> Split(std::string_view inText, std::string_view inSeparator,
                               Pieces inPieces = Pieces::All);
std::string Join(std::span<const std::string> inTexts, std::string_view inSeparator);
std::string Replace(std::string_view inText, std::string_view inOld, std::string_view inNew);
// Without spaces and line breaks, of any script, at both ends.
std::string_view Trim(std::string_view inText);

// Replaces {0}, {1} and so on with the values. A placeholder without a value stays as it is.
std::string Fill(std::string_view inPattern, std::span<const std::string_view> inValues);
std::string Fill(std::string_view inPattern, std::initializer_list<std::string_view> inValues);

std::string Upper(std::string_view inText);
std::string Lower(std::string_view inText);
// An e with an acute accent becomes a plain e.
std::string RemoveAccents(std::string_view inText);

bool EqualsIgnoringCase(std::string_view inA, std::string_view inB);
bool ContainsIgnoringCase(std::string_view inText, std::string_view inPart);
// The order a reader expects for names: case and accents only decide between otherwise equal ones.
std::strong_ordering CompareNames(std::string_view inA, std::string_view inB);

}
