#pragma once
// Types for texts that are sent in another encoding than std::string.

#include "platform/base/Record.h"

// A text that is sent with one byte for each character. What isn't in ISO-8859-1 arrives as a question mark.
struct SerializerCharsetISO_8859_1 {
    std::string text; // UTF-8, as everywhere
    RECORD(SerializerCharsetISO_8859_1, text)

    std::string ToWire() const;
    static SerializerCharsetISO_8859_1 FromWire(std::string_view inBytes);
};

// One UTF-16 unit, sent as UTF-8.
struct SerializerChar {
    uint16_t unit = 0;
    RECORD(SerializerChar, unit)

    std::string ToWire() const; // throws for half a character
    // Takes the character off the front of the bytes. Throws if there is none.
    static SerializerChar TakeFromWire(std::string_view& ioBytes);
};
