/*
 * Describes an exchange between two footballers by list, slot and ID for each side. It has no
 * RECORD macro and no RequestBase, unlike RequestSwapPlayer.
 */
#pragma once

#include "club/SquadManager.h"

namespace PlayFabInterfaces {

// Two footballers who change places.
struct SwapPlayerData {
    SquadManager::SquadList swapInList = SquadManager::SquadList::StartingEleven;
    int32_t swapInFormationPosition = 0;
    int32_t swapInFootballerID = 0;
    SquadManager::SquadList swapOutList = SquadManager::SquadList::StartingEleven;
    int32_t swapOutFormationPosition = 0;
    int32_t swapOutFootballerID = 0;
};

}
