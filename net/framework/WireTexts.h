#pragma once
// Fields that stand on the wire in another way than C++ has types for.

#include "platform/base/Record.h"

// A text of which each character takes one byte. What isn't in ISO-8859-1 arrives as a question mark.
struct SerializerCharsetISO_8859_1 {
    std::string text; // UTF-8, as everywhere
    RECORD(SerializerCharsetISO_8859_1, text)

    std::string ToWire() const;
    static SerializerCharsetISO_8859_1 FromWire(std::string_view inBytes);
};

// One UTF-16 unit, on the wire as UTF-8.
struct SerializerChar {
    uint16_t unit = 0;
    RECORD(SerializerChar, unit)

    std::string ToWire() const; // throws for half a character
    // Takes it off the front. Throws for what is none.
    static SerializerChar TakeFromWire(std::string_view& ioBytes);
};
