#pragma once
// Bytes, and the simplest things made of them.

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

// A text behind its length in bytes. The length stands in groups of 7 bits, lowest first; the top bit of a
// byte says that another follows. What comes after the text is ignored; a text that is cut off throws.
Bytes WithLength(std::string_view inText);
std::string TextWithLength(ByteView inBytes);

// Digits and capital letters.
std::string Md5Text(ByteView inBytes);
Bytes HmacSha1(ByteView inKey, ByteView inBytes);
std::string Base64(ByteView inBytes);
