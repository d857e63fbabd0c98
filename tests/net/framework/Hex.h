#pragma once
// Bytes as they are written down in a table: "01 00 | 0A FF". Bars are for the reader.

#include "platform/base/Bytes.h"

#include <fmt/format.h>
#include <string>

inline std::string ToHex(ByteView inBytes) { return fmt::format("{:02X}", fmt::join(inBytes, " ")); }

inline Bytes FromHex(std::string_view inText) {
    Bytes bytes;
    for (size_t i = 0; i < inText.size(); i++)
        if (std::isxdigit(static_cast<unsigned char>(inText[i])))
            bytes.push_back(static_cast<uint8_t>(std::stoi(std::string(inText.substr(i++, 2)), nullptr, 16)));
    return bytes;
}
