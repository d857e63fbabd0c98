#pragma once

#include "club/Person.h"

struct PlayerUserData;

// Lets texts ask for a manager's matches by where they were played. The counters are in PlayerUserData.
struct StatsHistory {
    struct Stats {};

    Stats homeStats, awayStats, totalStats;
};

// The user as the manager of a club.
class PlayerVAV : public Person {
public:
    PlayerVAV();
    ~PlayerVAV() override;

    // Builds the club from the records in the user-data cache, which it shares.
    void OnStart();
    void SetupFromPerson(const Person* inManager); // null changes nothing

    std::shared_ptr<Team> team; // null until the career's records are there
    Team* GetTeam() const override { return team.get(); }
    StatsHistory statsHistory;

    // Takes over a newer record of the career. Null changes nothing.
    void ParseResult(const std::shared_ptr<PlayerUserData>& inResult);
    // Called by FinancesManager with what the user has spent.
    void UpdateSpending(int32_t inMoneySpent, int32_t inInfluenceSpent);
};
