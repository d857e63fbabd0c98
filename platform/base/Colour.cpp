/*
 * Reads colours from text and packs them into 32 bits. FromHtml brings names and all digit forms
 * to one number, 0xRRGGBBAA, which FromBytes splits into channels. Packed uses the opposite byte
 * order, so its result can't be passed to FromBytes.
 */
#include "platform/base/Colour.h"

#include "platform/base/Maths.h"
#include "platform/base/Text.h"

#include <charconv>

namespace {

struct NamedColour {
    std::string_view name;
    uint32_t value; // 0xRRGGBB
};

constexpr NamedColour names[] = {
    {"aqua", 0x00FFFF},   {"black", 0x000000},    {"blue", 0x0000FF},    {"brown", 0xA52A2A},
    {"cyan", 0x00FFFF},   {"darkblue", 0x00008B}, {"fuchsia", 0xFF00FF}, {"gold", 0xFFD700},
    {"gray", 0x808080},   {"green", 0x008000},    {"grey", 0x808080},    {"lightblue", 0xADD8E6},
    {"lime", 0x00FF00},   {"magenta", 0xFF00FF},  {"maroon", 0x800000},  {"navy", 0x000080},
    {"olive", 0x808000},  {"orange", 0xFFA500},   {"pink", 0xFFC0CB},    {"purple", 0x800080},
    {"red", 0xFF0000},    {"silver", 0xC0C0C0},   {"teal", 0x008080},    {"white", 0xFFFFFF},
    {"yellow", 0xFFFF00},
};

Colour FromBytes(uint32_t inRgba) {
    auto channel = [&](int shift) { return static_cast<float>(inRgba >> shift & 0xFF) / 255; };
    return {channel(24), channel(16), channel(8), channel(0)};
}

}

std::optional<Colour> Colour::FromHtml(std::string_view inText) {
    if (!inText.starts_with('#')) {
        // Names are always opaque: "orange" becomes 0xFFA500FF.
        for (const NamedColour& row : names)
            if (Text::EqualsIgnoringCase(row.name, inText)) return FromBytes(row.value << 8 | 0xFF);
        return std::nullopt;
    }
    std::string digits(inText.substr(1));
    // Short forms double each digit, so "#f80" becomes "ff8800" and, with the alpha added below,
    // "ff8800ff".
    if (digits.size() == 3 || digits.size() == 4) {
        std::string twice;
        for (char digit : digits)
            twice.append(2, digit);
        digits = twice;
    }
    if (digits.size() == 6) digits += "ff";
    uint32_t value = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    // Other lengths are only rejected here. The check of `end` catches text that starts with valid
    // digits but goes on with something else.
    if (digits.size() != 8 || error != std::errc() || end != digits.data() + 8) return std::nullopt;
    return FromBytes(value);
}

uint32_t Colour::Packed() const {
    // Adding 0.5 rounds to the nearest value, as the cast cuts off: 0.5 gives 128. Clamping first
    // keeps a channel from spilling into its neighbour's bits.
    auto byte = [](float channel) { return static_cast<uint32_t>(Maths::Clamp01(channel) * 255 + 0.5f); };
    return byte(r) | byte(g) << 8 | byte(b) << 16 | byte(a) << 24;
}
