#pragma once
// The fixtures of competitions and their results.

#include "backend/PlayfabData.h"

// A penalty shoot-out, kick by kick.
struct PenaltiesData {
    CLASS_ENUM(ShotResult, Goal, Miss, Save, Woodwork)

    std::vector<ShotResult> homeShotScored;
    std::vector<ShotResult> awayShotScored;
    RECORD(PenaltiesData, homeShotScored, awayShotScored)
};

// A result. Here x is the away team, while in a fixture it is the home team.
struct MatchHistory : PlayfabData {
    int32_t x = 0;                    // goals of the away team
    int32_t y = 0;                    // goals of the home team
    std::shared_ptr<PenaltiesData> d; // only if a draw was decided by a shoot-out
    bool g = false;                   // made up while the user was away, not played
    DERIVED_RECORD(MatchHistory, PlayfabData, x, y, d, g)

    static constexpr SecondName secondNames[] = {
        {"aScore", "x"}, {"awayScore", "x"},     {"hScore", "y"},    {"homeScore", "y"},
        {"data", "d"},   {"penaltiesData", "d"}, {"genResult", "g"}, {"generatedResult", "g"}};
};

// A fixture. Clubs are named by account ids, in stored competitions also by short keys for them.
struct MatchData : PlayfabData {
    std::string x;                   // the home team
    std::string y;                   // the away team
    std::shared_ptr<MatchHistory> h; // none until it is played
    int32_t r = 0;                   // the round
    DERIVED_RECORD(MatchData, PlayfabData, x, y, h, r)

    static constexpr SecondName secondNames[] = {
        {"hPID", "x"},    {"homePlayfabID", "x"}, {"aPID", "y"}, {"awayPlayfabID", "y"},
        {"history", "h"}, {"matchHistory", "h"},  {"round", "r"}};
};
