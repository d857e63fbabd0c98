#include "net/framework/EndPoint.h"

#include "platform/base/Numbers.h"

#include <arpa/inet.h>
#include <fmt/format.h>

std::optional<EndPoint> EndPoint::Parse(std::string_view inText) {
    size_t colon = inText.find(':');
    if (colon == std::string_view::npos) return std::nullopt;
    in_addr address{};
    auto port = Numbers::ParseInt(inText.substr(colon + 1));
    if (!inet_pton(AF_INET, std::string(inText.substr(0, colon)).c_str(), &address)) return std::nullopt;
    if (!port || *port < 0 || *port > UINT16_MAX) return std::nullopt;
    return EndPoint{ntohl(address.s_addr), static_cast<uint16_t>(*port)};
}

std::string EndPoint::ToText() const {
    return fmt::format("{}.{}.{}.{}:{}", address >> 24, address >> 16 & 0xFF, address >> 8 & 0xFF,
                       address & 0xFF, port);
}
