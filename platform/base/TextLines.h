#pragma once
// The lines of a text, counted from 1.

#include <cstdint>
#include <string>
#include <string_view>

namespace GameUtility {

// The line that holds a byte position. `outLineText` is the text from that line's start, with the line feed
// before it, to `inLength` bytes behind the position.
int32_t LineFromPos(std::string_view inText, size_t inPosition);
int32_t LineFromPos(std::string_view inText, size_t inPosition, size_t inLength, std::string& outLineText);
// Inserts before the last character of a line; at the very beginning if the line is missing, empty or doesn't
// end with a line feed.
void InsertTextOnLineEnd(int32_t inLine, std::string& ioText, std::string_view inInsertion);

}
