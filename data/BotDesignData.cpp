/*
 * Builds the fixed lists of bot accounts and tells whether an id belongs to one of them. The ids
 * are computed from a kind and a number, so the same lists come out each time without being
 * stored. For league and cup bots the number is the position in the list, so the order of entries
 * is part of the ids.
 */
#include "data/BotDesignData.h"

#include <algorithm>
#include <fmt/format.h>

namespace PlayFabInterfaces {

RECORD_TYPE(BotDesignData)
RECORD_TYPE(BotDesignData::BotXPLevelBands)
RECORD_TYPE(BotDesignData::SuperLeagueCupBotData)

namespace {

// The values go into the ids and must stay as they are. They start at 1, since kind 0 with number
// 0 would stay 0 through all the mixing.
enum class BotKind : uint64_t { League = 1, Anchor, SuperLeagueCup };

// These ids are stored in careers and matches, so the formula must never change. Each number gives a
// different id with well mixed digits, because a bot's looks depend on their sum.
std::string BotID(BotKind inKind, uint64_t inNumber) {
    // The kind fills the upper 32 bits, so the number must stay below 2^32. Kind 2 with number 87
    // gives 0x200000057 before the multiplication, which wraps around at 64 bits.
    uint64_t bits = (static_cast<uint64_t>(inKind) << 32 | inNumber) * 0x9E3779B97F4A7C15;
    bits = (bits ^ (bits >> 30)) * 0xBF58476D1CE4E5B9;
    bits = (bits ^ (bits >> 27)) * 0x94D049BB133111EB;
    return fmt::format("{:016X}", bits ^ (bits >> 31));
}

}

// League 0 gets 11 bots, leagues 1 to 5 get 15 each and leagues 7 to 15 get 10 each: 11 + 75 + 90
// = 176.
BotDesignData::BotDesignData() {
    // No bot plays in league 6.
    for (int32_t league : {0, 1, 2, 3, 4, 5, 7, 8, 9, 10, 11, 12, 13, 14, 15})
        botLeagueIds.insert(botLeagueIds.end(), league == 0 ? 11 : league <= 5 ? 15 : 10, league);
    for (size_t bot = 0; bot < botLeagueIds.size(); ++bot)
        botIds.push_back(BotID(BotKind::League, bot));

    teamOVRValue = {87,  93,  100, 115, 97,  110, 120, 130, 150, 55,  70,  100, 81,  105, 118, 110,
                    137, 127, 159, 190, 181, 227, 245, 55,  70,  100, 81,  105, 118, 110, 137, 127,
                    159, 190, 175, 220, 240, 181, 227, 245, 185, 230, 249, 232, 253, 194, 235, 257,
                    198, 237, 261, 203, 264, 207, 242, 268, 211, 272, 216, 247, 276, 250, 280};
    // Entries of equal strength share an account.
    for (int32_t overall : teamOVRValue)
        teamOVRPlayfabID.push_back(BotID(BotKind::Anchor, static_cast<uint64_t>(overall)));

    botLeagueHalfTimeFactor = {0.6f, 0.6f, 0.7f, 0.8f, 0.9f, 1};
    botCompetitionHalfTimeFactor = {0.6f, 0.75f, 0.9f, 1};
    botXPLevelBands = {{1, 7}, {3, 15}, {11, 22}, {15, 30}, {25, 45}, {30, 50}};

    std::vector<int32_t> cupOveralls = {2257, 2023, 2134, 2383, 2166, 2078};
    // Multiplied before dividing, so that the steps spread evenly: step 0 gives 2002, step 1 gives
    // 2012 and step 85 gives 2856. Dividing first would end at 2852.
    for (int32_t step = 0; step <= 85; ++step)
        cupOveralls.push_back(2002 + 854 * step / 85);
    cupOveralls.insert(cupOveralls.end(), {2820, 2699, 2805, 2775});
    // The size before the push is the new bot's index. Append new overalls at the end, or the
    // existing ids get other strengths.
    for (int32_t overall : cupOveralls)
        superLeagueCupBotData.push_back(
            {BotID(BotKind::SuperLeagueCup, superLeagueCupBotData.size()), overall});
}

bool BotDesignData::IsBot(std::string_view inPlayfabID) const {
    return std::ranges::count(botIds, inPlayfabID) > 0 ||
           std::ranges::count(teamOVRPlayfabID, inPlayfabID) > 0 || IsSuperLeagueCupBot(inPlayfabID);
}

bool BotDesignData::IsSuperLeagueCupBot(std::string_view inPlayfabID) const {
    return std::any_of(superLeagueCupBotData.begin(), superLeagueCupBotData.end(),
                       [&](const SuperLeagueCupBotData& bot) { return bot.playfabId == inPlayfabID; });
}

std::string BotDesignData::SuperLeagueCupBotData::ToString() const {
    return fmt::format("new SuperLeagueCupBotData {{ playfabId = \"{}\", teamOVR = {} }}", playfabId,
                       teamOVR);
}

}
