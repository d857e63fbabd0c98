#pragma once
// An address with a port. IPv4 addresses are stored in their IPv6 form, ::ffff:a.b.c.d.

#include <array>
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

struct IPAddress {
    constexpr IPAddress() = default; // any
    constexpr IPAddress(uint32_t inIPv4) {
        if (inIPv4 == 0) return;
        bytes[10] = bytes[11] = 0xFF;
        for (size_t i = 0; i < 4; i++)
            bytes[12 + i] = static_cast<uint8_t>(inIPv4 >> (24 - 8 * i));
    }

    std::array<uint8_t, 16> bytes{};

    bool IsIPv6() const;
    uint32_t GetIPv4() const; // 0 for IPAddress(), and for an IPv6 address
    auto operator<=>(const IPAddress&) const = default;
};

struct EndPoint {
    static constexpr uint32_t loopback = 0x7F00'0001;

    IPAddress address;
    uint16_t port = 0; // 0: whichever the system picks

    // "192.168.0.7:8000" or "[2001:db8::7]:8000" and nothing else.
    static std::optional<EndPoint> Parse(std::string_view inText);
    std::string ToText() const;

    bool IsValid() const { return port != 0; }
    auto operator<=>(const EndPoint&) const = default;
};
