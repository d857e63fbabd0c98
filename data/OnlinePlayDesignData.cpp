/*
 * Registers the records for online play and fills the default odds of generated results. The
 * constructor expands two thresholds per competition into a full list of rates.
 */
#include "data/OnlinePlayDesignData.h"

namespace PlayFabInterfaces {

RECORD_TYPE(FriendsDesignData)
RECORD_TYPE(LobbyInstanceDesignData)
RECORD_TYPE(GeneratedMatchResultDesignData)
RECORD_TYPE(GeneratedMatchResultDesignData::ResultRate)
RECORD_TYPE(GeneratedMatchResultDesignData::ResultEntry)

GeneratedMatchResultDesignData::GeneratedMatchResultDesignData() {
    // The differences in overall from which the stronger side is the favourite, and from which it nearly
    // always wins.
    const struct {
        Competition competition;
        int32_t favourite, clear;
    } thresholds[] = {
        {Competition::TheCup, 11, 30},          {Competition::SuperCup, 50, 150},
        {Competition::ChampionsCup, 25, 75},    {Competition::WorldClubCup, 11, 30},
        {Competition::League5, 30, 100},        {Competition::League4, 40, 125},
        {Competition::League3, 40, 125},        {Competition::League2, 50, 150},
        {Competition::League1, 30, 100},        {Competition::SuperLeague, 50, 150},
        {Competition::SuperLeagueCup, 50, 150},
    };
    // The rates of a row add up to 1, and the thresholds rise from 0, so that even sides have a
    // row, too. In TheCup, a lead of 10 gives a 25% chance to win, 11 gives 50%, and 30 gives 70%.
    for (const auto& row : thresholds)
        resultEntries.push_back(
            {row.competition,
             {{0, 0.25f, 0.5f, 0.25f}, {row.favourite, 0.5f, 0.25f, 0.25f}, {row.clear, 0.7f, 0.2f, 0.1f}}});
}

}
