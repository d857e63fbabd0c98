#pragma once
// Makes up clubs: their names, managers and stadiums. Another one at each call.

#include "club/Nationality.h"

namespace FootballStats {

std::string GetRandomName(); // of a British club
std::string GetRandomName(Nationality::Country& outNationality);
std::string GetRandomTownName();
std::string GetRandomStadiumName();
std::string GetRandomManagerName();

}
