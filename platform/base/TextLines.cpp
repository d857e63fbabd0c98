/*
 * Finds lines by counting line feeds in raw bytes, so a position on a line feed still belongs to
 * the line it ends, and a position past the end counts as the end.
 */
#include "platform/base/TextLines.h"

#include <algorithm>

namespace GameUtility {

int32_t LineFromPos(std::string_view inText, size_t inPosition) {
    return 1 + static_cast<int32_t>(std::ranges::count(inText.substr(0, inPosition), '\n'));
}

int32_t LineFromPos(std::string_view inText, size_t inPosition, size_t inLength, std::string& outLineText) {
    std::string_view before = inText.substr(0, inPosition);
    size_t start = before.rfind('\n');
    if (start == std::string_view::npos) start = 0;
    // In "ab\ncd" with position 4 and length 1, start is 2, so the result is "\ncd".
    outLineText = inText.substr(start, before.size() - start + inLength);
    return LineFromPos(inText, inPosition);
}

void InsertTextOnLineEnd(int32_t inLine, std::string& ioText, std::string_view inInsertion) {
    size_t start = 0;
    for (int32_t line = 1; line < inLine && start != std::string::npos; line++) {
        size_t feed = ioText.find('\n', start);
        start = feed == std::string::npos ? feed : feed + 1;
    }
    size_t end = start == std::string::npos ? start : ioText.find('\n', start);
    size_t place = 0;
    if (end != std::string::npos && end > start) {
        place = end - 1;
        // Bytes of the form 10xxxxxx continue a UTF-8 character; stepping back over them keeps the
        // insertion from splitting it.
        auto isInsideCharacter = [&] { return (static_cast<unsigned char>(ioText[place]) & 0xC0) == 0x80; };
        while (place > start && isInsideCharacter())
            place--;
    }
    ioText.insert(place, inInsertion);
}

}
