#pragma once
// What is kept of a match to simulate it again: what it started from and its orders. Highlight files hold it,
// and the reconnection file of a match that is under way.

#include "match/engine/MatchHighlightSaveData.h"
#include "platform/base/Bytes.h"
#include "stadium/world/WorldTypes.h"

class Team;
struct SaveData;

// How the stadium was that it was seen in.
struct MatchStage {
    bool isSpecialStadium = false;
    WeatherSetting weather = WeatherSetting::Sunny;
    TimeSetting time = TimeSetting::Midday;
    RECORD(MatchStage, isSpecialStadium, weather, time)
};

struct MatchRecord {
    // For the views: names, faces, colours, the stadium.
    struct Club {
        std::shared_ptr<SaveData> data;
        std::string playfabID;
        RECORD(Club, data, playfabID)
    };

    // The orders by their class. Which comes first follows from the orders themselves.
    struct Orders {
        std::vector<std::shared_ptr<SubstitutionOrder>> substitutions;
        std::vector<std::shared_ptr<TacticsChangeOrder>> tacticsChanges;
        std::vector<std::shared_ptr<SwapPlayersOrder>> swaps;
        std::vector<std::shared_ptr<AddMatchEventOrder>> matchEvents;
        std::vector<std::shared_ptr<StrategyChangeOrder>> strategyChanges;
        std::vector<std::shared_ptr<HalfTimeTacticOrder>> halfTimeTactics;
        std::vector<std::shared_ptr<SetTeamRoleOrder>> teamRoles;
        std::vector<std::shared_ptr<AddInjuryOrder>> injuries;
        std::vector<std::shared_ptr<AddCardOrder>> cards;
        RECORD(Orders, substitutions, tacticsChanges, swaps, matchEvents, strategyChanges, halfTimeTactics,
               teamRoles, injuries, cards)
    };

    uint32_t version = MatchHighlightSaveData::version;
    std::string appVersion;
    std::shared_ptr<MatchInputs> inputs;
    std::array<Club, 2> clubs;
    Orders orders;
    std::shared_ptr<MatchStage> stage; // none for a match that was only seen from above
    RECORD(MatchRecord, version, appVersion, inputs, clubs, orders, stage)

    // As the club is now: what happens to it later doesn't change the record.
    void SetClub(int inIndex, const Team& inTeam);
    void SetOrders(const StrategyOrderController& inOrders);

    // The match anew, with all orders still to come.
    std::shared_ptr<MatchHighlightSaveData> MakeSaveData() const;
    std::array<std::shared_ptr<Team>, 2> MakeTeams() const;

    Bytes ToBytes() const;
    // Throws for what is damaged, or was saved by an app whose matches come out otherwise.
    static MatchRecord FromBytes(ByteView inBytes);
};
