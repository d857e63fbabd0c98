#pragma once
// An error in the network framework: "[Socket] WritePacket - Packet size overflow - 509/508".

#include <source_location>
#include <stdexcept>
#include <string_view>

class VAVException : public std::runtime_error {
public:
    explicit VAVException(std::string_view inMessage,
                          std::source_location inPlace = std::source_location::current());
};
