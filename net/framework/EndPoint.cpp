/*
 * Converts addresses between text and the 16 bytes in which both IP versions are stored. Parse and
 * ToText are counterparts, and an IPv4 address is recognised by rebuilding it from the last four
 * bytes and comparing.
 */
#include "net/framework/EndPoint.h"

#include "platform/base/Numbers.h"

#include <arpa/inet.h>
#include <fmt/format.h>

bool IPAddress::IsIPv6() const { return *this != IPAddress() && *this != IPAddress(GetIPv4()); }

uint32_t IPAddress::GetIPv4() const {
    uint32_t address = 0;
    for (size_t i = 12; i < bytes.size(); i++)
        address = address << 8 | bytes[i];
    // An IPv6 address that ends in 7 gives 7 here, but the stored form of the IPv4 address 7
    // differs in the bytes before, so the result is 0.
    return *this == IPAddress(address) ? address : 0;
}

std::optional<EndPoint> EndPoint::Parse(std::string_view inText) {
    // The last colon, as an IPv6 address has colons of its own.
    size_t colon = inText.rfind(':');
    if (colon == std::string_view::npos) return std::nullopt;
    auto port = Numbers::ParseInt(inText.substr(colon + 1));
    if (!port || *port < 0 || *port > UINT16_MAX) return std::nullopt;
    EndPoint result{{}, static_cast<uint16_t>(*port)};
    std::string text(inText.substr(0, colon));
    in_addr address{};
    if (inet_pton(AF_INET, text.c_str(), &address) == 1) {
        result.address = ntohl(address.s_addr);
        return result;
    }
    bool isInBrackets = text.size() > 2 && text.front() == '[' && text.back() == ']';
    if (!isInBrackets ||
        inet_pton(AF_INET6, text.substr(1, text.size() - 2).c_str(), result.address.bytes.data()) != 1)
        return std::nullopt;
    return result;
}

std::string EndPoint::ToText() const {
    char text[INET6_ADDRSTRLEN] = {};
    if (address.IsIPv6()) {
        inet_ntop(AF_INET6, address.bytes.data(), text, sizeof text);
        return fmt::format("[{}]:{}", text, port);
    }
    in_addr system{htonl(address.GetIPv4())};
    inet_ntop(AF_INET, &system, text, sizeof text);
    return fmt::format("{}:{}", text, port);
}
