#pragma once
// Makes the records of a new club, whether a user manages it or not.

#include "club/Nationality.h"
#include "platform/base/DateTime.h"
#include "platform/base/Record.h"

struct FootballerUserData;
struct Rules;
struct SquadUserData;
struct StadiumUserData;
struct TeamUserData;

// A row of content/Data/Clubs.json.
struct InventedClub {
    std::string name;
    std::string town;
    Nationality::Country country = Nationality::Country::England;
    std::string managerFirstName;
    std::string managerLastName;
    int32_t emblem = 0;
    int32_t kit = 0;
    int32_t awayKit = 0;
    RECORD(InventedClub, name, town, country, managerFirstName, managerLastName, emblem, kit, awayKit)
};

namespace ClubRecords {

// The seed decides how he looks.
std::shared_ptr<FootballerUserData> MakeFootballer(int32_t inID, int32_t inSeed, const Rules& inRules);

// Adds a footballer to the reserves, or a card for him if he is in the squad already.
std::shared_ptr<FootballerUserData> AddFootballer(SquadUserData& ioSquad, int32_t inID, int32_t inSeed,
                                                  const Rules& inRules);

// Fills free places on the bench with the best reserves, since the user can only swap footballers, not fill a
// place. If the bench has no goalkeeper, one comes first.
void FillBench(SquadUserData& ioSquad, const Rules& inRules);

// The first eleven start, in the slots of the formation; the bench comes next, then the reserves.
void FillSquad(SquadUserData& outSquad, std::vector<std::shared_ptr<FootballerUserData>> inFootballers,
               const Rules& inRules);

void FillTeam(TeamUserData& outTeam, const InventedClub& inClub, const SquadUserData& inSquad,
              DateTime inFounded, const Rules& inRules);

// Each role goes to a starter who is good at it.
void FillRoles(TeamUserData& outTeam, const SquadUserData& inSquad, const Rules& inRules);

// Names it after its town, as is usual in that country.
void NameStadium(StadiumUserData& outStadium, const std::string& inTown, Nationality::Country inCountry);

void FillStadium(StadiumUserData& outStadium, const InventedClub& inClub, int32_t inSeed,
                 const Rules& inRules);

// As the user sees it, upgrades included.
float GetOverall(const FootballerUserData& inFootballer, const Rules& inRules);
// The mean of the starting eleven.
float GetOverall(const SquadUserData& inSquad, const Rules& inRules);

}
