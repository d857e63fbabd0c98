#pragma once
// The address of the game server on which the users of a backend meet. The server writes it into the
// backend's file; games get it with their title data. It stays there while the server is down, which comes
// back at the same address.

#include "platform/base/Record.h"

#include <optional>
#include <string_view>

class Store;

struct GameServerEntry {
    std::string address;     // with its port
    std::string certificate; // by which the games know it
    RECORD(GameServerEntry, address, certificate)

    static constexpr const char* clusterCode = "L1"; // ends the code of each of its lobbies

    static std::optional<GameServerEntry> Find(Store& ioStore);
    static void Set(Store& ioStore, const GameServerEntry& inEntry);

    // The title data of this key, with the server filled in.
    std::string InsertInto(std::string_view inKey, std::string inText) const;
    // The table that leads from a lobby's code to its server.
    std::string GetLobbyTable() const;
};
