#pragma once
// Which game server a lobby is on: the last two letters of its code say it.

#include "platform/base/Record.h"

struct LobbyCodeEntry {
    std::string code;
    std::string ipv4Address;
    std::string ipv6Address;
    RECORD(LobbyCodeEntry, code, ipv4Address, ipv6Address)

    bool IsValid() const { return !code.empty() && !ipv4Address.empty() && !ipv6Address.empty(); }
};

struct LobbyCodeData {
    static constexpr const char* titleDataKey = "ServerLobbyData"; // then "_" and the version

    std::vector<LobbyCodeEntry> data;
    RECORD(LobbyCodeData, data)

    const LobbyCodeEntry* SearchForLobbyCode(std::string_view inClusterCode) const; // null if it is unknown
};
