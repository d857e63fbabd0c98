#pragma once
// Friends' leagues, online matches, and the odds for the generated result of a match that nobody played.

#include "data/TitleData.h"

namespace PlayFabInterfaces {

struct FriendsDesignData : SharedTitleData<FriendsDesignData> {
    int32_t friendsLeagueSlotCount = 3;
    int32_t minPlayersInFriendsLeague = 2;
    int32_t maxPlayersInFriendsLeague = 32;
    float matchPlayWindowInDays = 1; // the time in which a round has to be played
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

    // The stronger side's chances if it is better by at least this much.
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
    // How much each injured, exhausted or misplaced footballer lowers the chance to win, unless the opponent
    // has one too.
    float injuryPenalty = 0.05f;
    float criticalFitnessPenalty = 0.05f;
    float outOfPositionPenalty = 0.05f;
    // If one goalkeeper is better by more than this difference, his side wins a shoot-out with this
    // probability.
    int32_t penaltyBiasOVRDiff = 5;
    float penaltyBiasWinRate = 0.7f;
    // In matches with more goals than this, a wide margin is kept only with this probability.
    int32_t scoreBiasExpectedGoals = 4;
    float scoreBiasAcceptance = 0.25f;
    // The probabilities of 0, 1, 2 and more goals in the match.
    std::vector<float> expectedGoalChances = {0.4f,  0.25f, 0.15f,   0.1f,    0.05f,
                                              0.03f, 0.01f, 0.0065f, 0.0025f, 0.001f};
    DERIVED_RECORD(GeneratedMatchResultDesignData, TitleData, resultEntries, injuryPenalty,
                   criticalFitnessPenalty, outOfPositionPenalty, penaltyBiasOVRDiff, penaltyBiasWinRate,
                   scoreBiasExpectedGoals, scoreBiasAcceptance, expectedGoalChances)
};

}
