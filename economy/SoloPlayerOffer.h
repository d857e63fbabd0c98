#pragma once
// The one footballer whom the store offers, to strengthen the club's weakest position. Game and backend find
// him by the same rule.

#include <cstdint>
#include <optional>

struct Databases;
struct Formation;
struct FootballerDatabaseEntry;
struct SquadUserData;

namespace PlayFabInterfaces {
struct FootballersDesignData;
struct StoreDesignData;
}

struct SoloPlayerOffer {
    const FootballerDatabaseEntry* footballer;
    int32_t cost; // in influence

    // Empty if nobody fits.
    static std::optional<SoloPlayerOffer> Find(const SquadUserData& inSquad, const Formation& inFormation,
                                               Databases& inDatabases,
                                               const PlayFabInterfaces::StoreDesignData& inStore,
                                               const PlayFabInterfaces::FootballersDesignData& inFootballers);
};
