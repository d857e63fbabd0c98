#pragma once
// What is kept of a match to simulate it again: its inputs and its orders. It is stored in highlight files,
// and in the reconnection file of a match that is under way.

#include "match/engine/MatchHighlightSaveData.h"
#include "platform/base/Bytes.h"
#include "stadium/world/WorldTypes.h"

class Team;
struct SaveData;

// The stadium, weather and light in which the match was shown.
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

    // The orders by their class. Their sequence follows from the orders themselves.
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
    std::shared_ptr<MatchStage> stage; // null for a match that was only seen from above
    RECORD(MatchRecord, version, appVersion, inputs, clubs, orders, stage)

    // Copies the club as it is now: what happens to it later doesn't change the record.
    void SetClub(int inIndex, const Team& inTeam);
    void SetOrders(const StrategyOrderController& inOrders);

    // The match from its beginning, with all orders still to be executed.
    std::shared_ptr<MatchHighlightSaveData> MakeSaveData() const;
    std::array<std::shared_ptr<Team>, 2> MakeTeams() const;

    Bytes ToBytes() const;
    // Throws for data that is damaged, or that was saved by a version of the app whose matches come out
    // differently.
    static MatchRecord FromBytes(ByteView inBytes);
};
