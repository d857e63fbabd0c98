#pragma once

#include "club/Person.h"

struct PlayerUserData;

// What texts ask of a manager's matches, by where they were played. His counters are in PlayerUserData.
struct StatsHistory {
    struct Stats {};

    Stats homeStats, awayStats, totalStats;
};

// The user, as the manager of his club.
class PlayerVAV : public Person {
public:
    PlayerVAV();
    ~PlayerVAV() override;

    // Builds the club from the records in the user-data cache, which it shares.
    void OnStart();
    void SetupFromPerson(const Person* inManager); // null changes nothing

    std::shared_ptr<Team> team; // none before the career's records are there
    Team* GetTeam() const override { return team.get(); }
    StatsHistory statsHistory;

    // Takes over a newer record of his career. Null changes nothing.
    void ParseResult(const std::shared_ptr<PlayerUserData>& inResult);
    // The finance manager tells what a result has cost.
    void UpdateSpending(int32_t inMoneySpent, int32_t inInfluenceSpent);
};
