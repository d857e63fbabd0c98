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
// In front of the last character of a line; in front of everything where there is none.
void InsertTextOnLineEnd(int32_t inLine, std::string& ioText, std::string_view inInsertion);

}
