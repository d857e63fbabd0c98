#pragma once
// An IPv4 address with a port.

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

struct EndPoint {
    static constexpr uint32_t loopback = 0x7F00'0001;

    uint32_t address = 0; // 0: any
    uint16_t port = 0;    // 0: whichever the system picks

    // "192.168.0.7:8000" and nothing else.
    static std::optional<EndPoint> Parse(std::string_view inText);
    std::string ToText() const;

    bool IsValid() const { return port != 0; }
    bool operator==(const EndPoint&) const = default;
};
