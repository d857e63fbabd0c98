#pragma once
// Texts with tags in angle brackets; TextLayout.h lists them.

#include <functional>
#include <string>
#include <string_view>

namespace RichText {

// Looks the same, but nothing in it is read as a tag: for names and messages that players have written.
std::string Escape(std::string_view inText);

// The pictures of <sprite=4>. White ones take the colour of the text around them.
struct InlinePicture {
    std::string path; // empty: there is none of this number, and nothing is shown
    bool isWhite = false;
};
void SetPictures(std::function<InlinePicture(int inNumber)> inPictures);

}
