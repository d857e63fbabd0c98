#pragma once
// Makes up random names of clubs, managers and stadiums.

#include "club/Nationality.h"

namespace FootballStats {

std::string GetRandomName(); // of a British club
std::string GetRandomName(Nationality::Country& outNationality);
std::string GetRandomTownName();
std::string GetRandomStadiumName();
std::string GetRandomManagerName();

}
