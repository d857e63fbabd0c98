#pragma once
// Friends' leagues, online matches, and the odds by which a match that nobody played gets its result.

#include "data/TitleData.h"

namespace PlayFabInterfaces {

struct FriendsDesignData : SharedTitleData<FriendsDesignData> {
    int32_t friendsLeagueSlotCount = 3;
    int32_t minPlayersInFriendsLeague = 2;
    int32_t maxPlayersInFriendsLeague = 32;
    float matchPlayWindowInDays = 1; // in which a round has to be played
    DERIVED_RECORD(FriendsDesignData, TitleData, friendsLeagueSlotCount, minPlayersInFriendsLeague,
                   maxPlayersInFriendsLeague, matchPlayWindowInDays)
};

struct LobbyInstanceDesignData : SharedTitleData<LobbyInstanceDesignData> {
    float tacticalChangesTimerPerHalf = 60; // seconds in which a user may pause the match
    DERIVED_RECORD(LobbyInstanceDesignData, TitleData, tacticalChangesTimerPerHalf)
};

struct GeneratedMatchResultDesignData : SharedTitleData<GeneratedMatchResultDesignData> {
    // League5 is the lowest one.
    CLASS_ENUM(Competition, TheCup, SuperCup, ChampionsCup, WorldClubCup, League5, League4, League3, League2,
               League1, SuperLeague, SuperLeagueCup, Count)

    // The stronger side's chances from this difference in rating on.
    struct ResultRate {
        int32_t OVRThreshold = 0;
        float winRate = 0;
        float drawRate = 0;
        float lossRate = 0;
        RECORD(ResultRate, OVRThreshold, winRate, drawRate, lossRate)
    };

    struct ResultEntry {
        Competition competition = Competition::TheCup;
        std::vector<ResultRate> rates;
        RECORD(ResultEntry, competition, rates)
    };

    GeneratedMatchResultDesignData();

    std::vector<ResultEntry> resultEntries;
    // The win chance lost for each footballer who is so and whom the opponent doesn't have too.
    float injuryPenalty = 0.05f;
    float criticalFitnessPenalty = 0.05f;
    float outOfPositionPenalty = 0.05f;
    // A shoot-out's win rate for the goalkeeper who is better by more than the difference.
    int32_t penaltyBiasOVRDiff = 5;
    float penaltyBiasWinRate = 0.7f;
    // With more goals than expected, a wide margin is kept by this chance only.
    int32_t scoreBiasExpectedGoals = 4;
    float scoreBiasAcceptance = 0.25f;
    std::vector<float> expectedGoalChances = {0.4f,  0.25f, 0.15f,   0.1f,    0.05f,
                                              0.03f, 0.01f, 0.0065f, 0.0025f, 0.001f}; // of the match's goals
    DERIVED_RECORD(GeneratedMatchResultDesignData, TitleData, resultEntries, injuryPenalty,
                   criticalFitnessPenalty, outOfPositionPenalty, penaltyBiasOVRDiff, penaltyBiasWinRate,
                   scoreBiasExpectedGoals, scoreBiasAcceptance, expectedGoalChances)
};

}
