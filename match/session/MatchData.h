#pragma once
// The fixtures of competitions and their results.

#include "backend/PlayfabData.h"

class SeededRandom;

// A penalty shoot-out, kick by kick.
struct PenaltiesData {
    CLASS_ENUM(ShotResult, Goal, Miss, Save, Woodwork)

    std::vector<ShotResult> homeShotScored;
    std::vector<ShotResult> awayShotScored;
    RECORD(PenaltiesData, homeShotScored, awayShotScored)

    // Five kicks each, unless it is decided earlier, then one each until it is. The chances are those of
    // scoring a kick, 0 to 1. From the seventh kick on the better side scores and the other one doesn't.
    static PenaltiesData Calculate(float inHomeChance, float inAwayChance, SeededRandom& ioRandom);
    // The result of a kick. Draws one more random number if it is no goal.
    static ShotResult GetMissedResult(SeededRandom& ioRandom, bool inIsGoal);

    int GetGoals(bool inIsHome) const;
    int GetPoints(bool inIsHome) const; // 3 for the winner; 0 for both while it is level
    // "Rovers win 5 to 4 on penalties", in the user's language.
    std::string GetResultText(const std::string& inHomeName, const std::string& inAwayName) const;
};

// A result. Here x is the away team, while in a fixture it is the home team.
struct MatchHistory : PlayfabData {
    CLASS_ENUM(Result, Lose, Draw, Win, Count)

    int32_t x = 0;                    // goals of the away team
    int32_t y = 0;                    // goals of the home team
    std::shared_ptr<PenaltiesData> d; // only if a draw was decided by a shoot-out
    bool g = false;                   // made up while the user was away, not played
    DERIVED_RECORD(MatchHistory, PlayfabData, x, y, d, g)

    static constexpr SecondName secondNames[] = {
        {"aScore", "x"}, {"awayScore", "x"},     {"hScore", "y"},    {"homeScore", "y"},
        {"data", "d"},   {"penaltiesData", "d"}, {"genResult", "g"}, {"generatedResult", "g"}};

    int GetGoals(bool inIsHome) const { return inIsHome ? y : x; }
    int GetGoalDifference(bool inIsHome) const { return GetGoals(inIsHome) - GetGoals(!inIsHome); }
    int GetPoints(bool inIsHome) const;
    Result GetResult(bool inIsHome) const;
};

// A fixture. Clubs are named by account ids, in stored competitions also by short keys for them.
struct MatchData : PlayfabData {
    std::string x;                   // the home team
    std::string y;                   // the away team
    std::shared_ptr<MatchHistory> h; // null until it is played
    int32_t r = 0;                   // the round
    DERIVED_RECORD(MatchData, PlayfabData, x, y, h, r)

    static constexpr SecondName secondNames[] = {
        {"hPID", "x"},    {"homePlayfabID", "x"}, {"aPID", "y"}, {"awayPlayfabID", "y"},
        {"history", "h"}, {"matchHistory", "h"},  {"round", "r"}};

    // Replaces the short keys by the accounts that they stand for.
    void ParseIDs(const std::map<std::string, std::string>& inIDs);

    bool IsMatchComplete() const { return h != nullptr; }
    bool IsSetup() const { return !x.empty() || !y.empty(); }
    bool IsPlayerMatch(std::string_view inID) const { return x == inID || y == inID; }
    const std::string& GetOpponentID(std::string_view inID) const { return x == inID ? y : x; }
    // Only once it is played. Any id other than the home team's stands for the away team.
    MatchHistory::Result GetResult(std::string_view inID) const;
    std::string GetWinner() const; // empty for a draw, and until it is played
};
