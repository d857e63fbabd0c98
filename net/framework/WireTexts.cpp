/*
 * Converts between UTF-8 or single UTF-16 units in memory and the bytes of a message. Texts
 * replace what they can't express, while single characters throw.
 */
#include "net/framework/WireTexts.h"

#include "net/framework/VAVException.h"
#include "platform/base/Text.h"

RECORD_TYPE(SerializerCharsetISO_8859_1)
RECORD_TYPE(SerializerChar)

std::string SerializerCharsetISO_8859_1::ToWire() const {
    std::string bytes;
    for (std::string_view rest = text; !rest.empty();) {
        char32_t character = Text::TakeCharacter(rest);
        bytes += character <= 0xFF ? static_cast<char>(character) : '?';
    }
    return bytes;
}

SerializerCharsetISO_8859_1 SerializerCharsetISO_8859_1::FromWire(std::string_view inBytes) {
    SerializerCharsetISO_8859_1 result;
    // In ISO-8859-1 a byte is the number of its character. The cast keeps E9 at U+00E9 where char
    // is signed.
    for (char byte : inBytes)
        Text::Append(result.text, static_cast<uint8_t>(byte));
    return result;
}

std::string SerializerChar::ToWire() const {
    if (unit >= 0xD800 && unit < 0xE000) throw VAVException("Half a character");
    std::string bytes;
    Text::Append(bytes, unit);
    return bytes;
}

SerializerChar SerializerChar::TakeFromWire(std::string_view& ioBytes) {
    // Kept to compare with the result encoded again. Empty input becomes U+FFFD, whose bytes it
    // doesn't start with, so it throws too.
    std::string_view before = ioBytes;
    char32_t character = ioBytes.empty() ? 0xFFFD : Text::TakeCharacter(ioBytes);
    // May cut off upper bits; the check below therefore tests character, not the unit.
    SerializerChar result{static_cast<uint16_t>(character)};
    // Bytes that aren't UTF-8 are read as U+FFFD, which may also be sent on purpose.
    if (character > 0xFFFF || !before.starts_with(result.ToWire())) throw VAVException("Not a character");
    return result;
}
