#pragma once
// Texts with tags in angle brackets; TextLayout.h lists them.

#include "platform/draw/Painter.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace RichText {

// Looks the same, but nothing in it is read as a tag: for names and messages that users have written.
std::string Escape(std::string_view inText);

// The pictures of <sprite=4>. White ones take the colour of the text around them.
struct InlinePicture {
    std::string path; // empty: there is none of this number, and nothing is shown
    bool isWhite = false;
};
void SetPictures(std::function<InlinePicture(int inNumber)> inPictures);
InlinePicture FindPicture(int inNumber);

// How a stretch of text differs from the rest.
struct Span {
    bool isBold = false;
    std::optional<Colour32> colour;
    float size = 0;       // 0: the text's own
    float sizeFactor = 1; // of the text's own
    float cell = 0;       // a fixed width for each character; 0: its own
    int link = -1;
    int picture = -1;
};

// Stands for a picture among the characters.
constexpr char32_t pictureCharacter = 0xFFFC;

struct Parsed {
    struct Character {
        char32_t code;
        uint32_t at; // byte in the text as written
        uint32_t span;
    };
    std::vector<Character> characters;
    std::vector<Span> spans;
};
enum class Tags { Read, Shown };
Parsed Parse(std::string_view inText, Tags inTags);

}
