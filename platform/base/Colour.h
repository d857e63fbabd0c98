#pragma once
// A colour: four channels from 0 to 1, straight alpha.

#include <cstdint>
#include <optional>
#include <string_view>

struct Colour {
    float r = 0;
    float g = 0;
    float b = 0;
    float a = 1;

    bool operator==(const Colour&) const = default;

    // "#" and 3, 4, 6 or 8 hexadecimal digits (rgb, rgba, rrggbb, rrggbbaa), or a name such as "grey".
    static std::optional<Colour> FromHtml(std::string_view inText);
    // 8 bits a channel, red in the lowest byte, as pictures and vertices hold it.
    uint32_t Packed() const;
};
