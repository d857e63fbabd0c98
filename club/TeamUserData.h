#pragma once

#include "backend/PlayfabData.h"
#include "club/Nationality.h"
#include "data/Databases.h"
#include "data/SharedValues.h"
#include "match/base/TeamRole.h"

class Person;
struct Formation;
struct Playstyle;
struct SaveData;
struct SquadUserData;

struct StrategyUserData {
    int32_t strategyId = 0;
    int32_t selectedOption = 0;
    RECORD(StrategyUserData, strategyId, selectedOption)
};

// A club's name, manager, colours and tactics.
struct TeamUserData : PlayfabData {
    CLASS_ENUM(PronounType, He, She, They)
    using TeamRoles = std::array<int32_t, Number(TeamRole::Count)>;

    TeamUserData();

    std::string name;
    std::string managerFullName = "Corwin Ashby";
    std::string managerFirstName = "Corwin";
    std::string managerLastName = "Ashby";
    std::string creationDateUTD; // as text: 100 ns units since 1601
    std::shared_ptr<ColorClass> primaryColor;
    std::shared_ptr<ColorClass> secondaryColor;
    std::shared_ptr<Person> manager;
    PronounType managerPronoun = PronounType::They;
    Nationality::Country teamNationality = Nationality::Country::Count; // Count until it is chosen
    int32_t formationID = 0;
    int32_t playstyleID = 0;
    int32_t mentalityID = 0;
    std::optional<TeamRoles> teamRoles = TeamRoles(); // footballers, by TeamRole; -1 for nobody
    std::vector<StrategyUserData> strategyData;
    std::vector<int32_t> halfTimeTactics; // the talks to choose from in a match
    std::vector<int32_t> unlockedHalfTimeTactics;
    std::vector<int32_t> unlockedPlaystyles;
    DERIVED_RECORD(TeamUserData, PlayfabData, name, managerFullName, managerFirstName, managerLastName,
                   creationDateUTD, primaryColor, secondaryColor, manager, managerPronoun, teamNationality,
                   formationID, playstyleID, mentalityID, teamRoles, strategyData, halfTimeTactics,
                   unlockedHalfTimeTactics, unlockedPlaystyles)

    // If the formation doesn't exist, switches to the first one.
    const Formation& GetFormation(Databases& inDatabases = Databases::Get());
    const Playstyle* GetPlayStyle() const; // null if there is none
    std::optional<DateTime> GetCreationDate() const;
    // If none is chosen, switches to the manager's.
    Nationality::Country GetNationality();

    // Creates a missing record, and completes one whose parts are missing.
    static void Validate(std::shared_ptr<TeamUserData>& ioUserData, const SquadUserData* inSquadUserData,
                         Databases& inDatabases = Databases::Get());
    static void Validate(SaveData& ioData);
};
