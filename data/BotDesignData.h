#pragma once
// The clubs that no person manages: accounts of the backend, known by their ids alone.

#include "data/TitleData.h"

namespace PlayFabInterfaces {

struct BotDesignData : SharedTitleData<BotDesignData> {
    struct BotXPLevelBands {
        int32_t minLevel = 0;
        int32_t maxLevel = 0;
        RECORD(BotXPLevelBands, minLevel, maxLevel)
    };

    struct SuperLeagueCupBotData {
        std::string playfabId;
        int32_t teamOVR = 0; // the sum of the starting eleven
        RECORD(SuperLeagueCupBotData, playfabId, teamOVR)

        std::string ToString() const;
    };

    BotDesignData();

    bool IsBot(std::string_view inPlayfabID) const; // of any kind
    bool IsSuperLeagueCupBot(std::string_view inPlayfabID) const;

    std::vector<int32_t> botLeagueIds; // the career league of each of `botIds`
    std::vector<std::string> botIds;
    // Starting points in the search for an opponent of a certain strength: average overalls, and an account
    // for each.
    std::vector<int32_t> teamOVRValue;
    std::vector<std::string> teamOVRPlayfabID;
    // How closely a bot follows the rules for half-time talks, from 0 (not at all) to 1 (fully). By career
    // league; for other matches by match type, beginning with type 1.
    std::vector<float> botLeagueHalfTimeFactor;
    std::vector<float> botCompetitionHalfTimeFactor;
    std::vector<BotXPLevelBands> botXPLevelBands; // by career league
    std::vector<SuperLeagueCupBotData> superLeagueCupBotData;

    DERIVED_RECORD(BotDesignData, TitleData, botLeagueIds, botIds, teamOVRValue, teamOVRPlayfabID,
                   botLeagueHalfTimeFactor, botCompetitionHalfTimeFactor, botXPLevelBands,
                   superLeagueCupBotData)
};

}
