#pragma once
// Changes to the user's squad that the backend doesn't have yet. They are kept on this device, so that a game
// that is killed can continue with them at the next start.

#include "club/SquadManager.h"
#include "club/TeamUserData.h"

struct UnsavedSquad {
    struct Tactics {
        int32_t formationID = 0;
        int32_t playstyleID = 0;
        RECORD(Tactics, formationID, playstyleID)
        bool operator==(const Tactics&) const = default;
    };

    std::string playfabID; // whose squad it is
    Tactics tactics;
    Tactics storedTactics; // those of the backend at that time
    std::vector<SquadManager::SwapPlayerData> swaps;
    std::optional<TeamUserData::TeamRoles> teamRoles;
    int32_t starts = 0; // starts of the app at which storing it has failed
    RECORD(UnsavedSquad, playfabID, tactics, storedTactics, swaps, teamRoles, starts)

    static std::optional<UnsavedSquad> Load(); // of the user who is signed in
    void Keep() const;
    static void Forget();
};
