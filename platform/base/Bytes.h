#pragma once
// Byte buffers, and simple conversions, digests and encodings of them.

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

using Bytes = std::vector<uint8_t>;
using ByteView = std::span<const uint8_t>;

inline ByteView AsBytes(std::string_view inText) {
    return {reinterpret_cast<const uint8_t*>(inText.data()), inText.size()};
}
inline std::string_view AsText(ByteView inBytes) {
    return {reinterpret_cast<const char*>(inBytes.data()), inBytes.size()};
}

// A text with its length in bytes in front. The length is stored in groups of 7 bits, lowest first; the top
// bit of a byte says that another follows. Bytes after the text are ignored; a text that is cut off throws.
Bytes WithLength(std::string_view inText);
std::string TextWithLength(ByteView inBytes);

// Hexadecimal, with capital letters.
std::string Md5Text(ByteView inBytes);
Bytes HmacSha1(ByteView inKey, ByteView inBytes);
std::string Base64(ByteView inBytes);
