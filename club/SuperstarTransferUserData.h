#pragma once

#include "backend/DesignDataRows.h"
#include "backend/PlayfabData.h"

struct SuperstarTransferData : PlayfabData {
    int32_t index = 0; // the place on the list
    int32_t footballerID = 0;
    int32_t footballerSeed = 0;                    // of his looks
    std::vector<PlayFabInterfaces::CostData> cost; // all of them have to be paid
    DERIVED_RECORD(SuperstarTransferData, PlayfabData, index, footballerID, footballerSeed, cost)
};

// The superstars that would come to the club.
struct SuperstarTransferUserData : PlayfabData {
    std::vector<SuperstarTransferData> transferList;
    int64_t nextRefreshUTC = 0; // server time in ticks
    bool hasCompletedFreeRenewal = false;
    DERIVED_RECORD(SuperstarTransferUserData, PlayfabData, transferList, nextRefreshUTC,
                   hasCompletedFreeRenewal)
};
