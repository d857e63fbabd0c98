/*
 * Fills the default tables of two title data records and answers two questions about the stadium's
 * rewards. The constructors run before a backend text is applied, so a table set here lasts only
 * until a text replaces that field as a whole. Both queries therefore scan the reward table as it
 * stands and rely on neither its order nor its length.
 */
#include "data/StadiumDesignData.h"

#include <algorithm>

namespace PlayFabInterfaces {

RECORD_TYPE(StadiumDesignData)
RECORD_TYPE(FansDesignData)
RECORD_TYPE(FansDesignData::FansTierDesignData)
RECORD_TYPE(FansDesignData::FansRangeDesignData)

StadiumDesignData::StadiumDesignData() {
    // clang-format off
    stadiumUpgradeRewards = {
        // level, capacity, reward, fans, cash, token, brick, piece
        { 24, 68000, 0,  50, 2400,   0, 25, 14},
        { 48, 68000, 0, 100, 2700,  60, 25, 16},
        { 72, 68000, 0, 150, 3000,  75, 25, 12},
        { 96, 68000, 0, 200, 3300,  90, 25, 11},
        {120, 68000, 0, 250, 3600, 120, 50,  9},
        {144, 68000, 0, 300, 3900, 120, 50, 13},
        {168, 68000, 0, 350, 4200, 150, 50, 15},
        {192, 68000, 0, 400, 4500, 150, 50, 17},
        {216, 68000, 0, 450, 4800, 180,  0, 10},
    };
    // clang-format on

    int32_t level = 0;
    // The position in this list decides the level, so an inserted capacity would shift the levels
    // of all those after it.
    for (int32_t capacity :
         {4000,  6000,  8000,  12000, 13000, 14000, 15000, 16000, 20000, 24000, 26000, 28000,
          29000, 30000, 31000, 32000, 40000, 48000, 54000, 60000, 62000, 64000, 66000, 68000}) {
        // Levels start at 1: 4000 belongs to level 1 and 68000 to level 24.
        ++level;
        // The first stadium earns the most; each eighth level is worth more to the others.
        std::vector<int32_t> incomes(10, level % 8 == 0 ? 30 : 10);
        // Level 7 thus gets 100 and nine times 10, level 8 gets 100 and nine times 30.
        incomes.front() = 100;
        stadiumIncomes.push_back({level, capacity, incomes});
    }
}

int32_t StadiumDesignData::CountClaimedRewards(int32_t inLevelClaimed) const {
    return static_cast<int32_t>(std::ranges::count_if(stadiumUpgradeRewards, [&](const auto& reward) {
        return reward.stadiumRewardIndex <= inLevelClaimed;
    }));
}

// Takes the largest value among the rewards reached instead of the last one, so the order of the
// rows doesn't matter. Below the first reward the result is 0.
int32_t StadiumDesignData::GetFansPerMatch(int32_t inStadiumLevel) const {
    int32_t fans = 0;
    for (const StadiumRegionRewardData& reward : stadiumUpgradeRewards)
        if (reward.stadiumRewardIndex <= inStadiumLevel) fans = std::max(fans, reward.fansPerMatch);
    return fans;
}

// The three lists of leagues cover 0 to 15 without overlap, so each league finds one tier in a
// range. In the first two ranges even a defeat brings fans. In the last one the changes for a
// defeat are negative, and the minimum is the greater loss: -4000 to -1500 for the top leagues.
FansDesignData::FansDesignData() {
    const std::vector<int32_t> superLeagues = {5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15};
    const std::vector<int32_t> middle = {4, 3, 2};
    const std::vector<int32_t> lowest = {1, 0};
    // clang-format off
    ranges = {
        {0, {{superLeagues, 3000, 8000,  200, 500,    50,   300},
             {middle,       1000, 2000,  100, 300,    50,   150},
             {lowest,        300,  500,   50, 150,    10,    50}}, 0, 10'000'000},
        {1, {{superLeagues, 1500, 4000,  100, 250,    25,   150},
             {middle,        500, 1000,   75, 150,    25,    75},
             {lowest,        150,  250,   25,  75,     5,    25}}, 10'000'000, 20'000'000},
        {2, {{superLeagues, 1500, 4000, -250, 250, -4000, -1500},
             {middle,        500, 1000, -150, 150, -1000,  -500},
             {lowest,        150,  250,  -75,  75,  -250,  -150}}, 20'000'000, -1},
    };
    // clang-format on
}

}
