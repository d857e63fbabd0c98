/*
 * Fills in the rewards of the star league and the league in which a club goes on, both chosen by
 * the highest league it has won. The other types here only get their record definitions, as their
 * defaults stand in the header.
 */
#include "data/CompetitionsDesignData.h"

#include "competitions/CompetitionData.h"

namespace PlayFabInterfaces {

RECORD_TYPE(CompetitionsDesignData)
RECORD_TYPE(StarLeagueDesignData)
RECORD_TYPE(EliteLeagueDesignData)
RECORD_TYPE(EliteLeagueGlobalData)
RECORD_TYPE(SuperCupGlobalData)

StarLeagueDesignData::StarLeagueDesignData() {
    using enum CompetitionsDatabase::ItemType;
    const auto champion = CompetitionsDatabase::Classification::Champion;
    // Item types and values are matched by position. This base reward has no cup ticket, unlike
    // those in the table.
    baseStarLeagueReward = {champion, {PackID, Money, Influence}, {"Premium", "25000", "25"}};

    const struct {
        int32_t leagueWon, nextLeague;
        const char *pack, *money, *influence, *tickets;
    } rewards[] = {
        // clang-format off
        { 6,  6, "Premium",   "50000",   "50", "1"},
        { 7,  6, "Champion",  "75000",   "75", "1"},
        { 8,  6, "Champion", "100000",  "100", "1"},
        { 9,  6, "Champion", "150000",  "150", "2"},
        {10,  7, "Champion", "200000",  "200", "2"},
        {11,  7, "Champion", "250000",  "300", "3"},
        {12,  8, "Champion", "300000",  "400", "3"},
        {13,  8, "Champion", "350000",  "500", "4"},
        {14,  9, "Champion", "400000",  "750", "4"},
        {15, 10, "Platinum", "500000", "1000", "5"},
        // clang-format on
    };
    // Each row adds one entry to all three lists, which keeps their indices equal. A club that won
    // league 12 finds index 6: next league 8, a Champion pack, 300000 money, 400 influence and 3
    // tickets.
    for (const auto& row : rewards) {
        rewardLeagueIndex.push_back(row.leagueWon);
        newLeagueOnSeasonEnd.push_back(row.nextLeague);
        rewardsForHighestLeagueWon.push_back({champion,
                                              {PackID, Money, Influence, SuperLeagueCupTicket},
                                              {row.pack, row.money, row.influence, row.tickets}});
    }
}

}
