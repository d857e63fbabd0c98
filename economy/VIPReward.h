#pragma once

#include <cstdint>

struct Databases;

// What the VIP pass brings.
namespace VIPReward {

struct Amounts {
    int32_t money = 0;
    int32_t influence = 0;
};
// The sum for a user who collects every gift of its 30 days.
Amounts GetMaxVIPReward(Databases& inDatabases);

}
