#pragma once
// Where the game server is that plays the matches of a backend's accounts. It writes itself into the
// backend's file; the games read it from their title data. It stands there also while the server is away,
// which comes back to the same place.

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

    // Title data, with this server in them.
    std::string InsertInto(std::string_view inKey, std::string inText) const;
    // The table by which a lobby's code leads to its server.
    std::string GetLobbyTable() const;
};
