#pragma once
// The figures by which screens compare clubs, 0 to 1.

#include "platform/base/Enum.h"

#include <array>

class Team;

namespace TeamStatisticsHelper {

ENUM(Statistic, TeamQuality, StaffQuality, StadiumQuality, FacilitiesQuality, MarketingQuality,
     SponsorQuality, MerchandisingQuality)

float GetStatistic01(Statistic inStatistic, const Team& inTeam); // -1 for one that isn't measured
float CalculateTeamQuality01(const Team& inTeam);
float CalculateStadiumQuality01(const Team& inTeam);
// How well the club is prepared for a match, 0 to 1. Whatever is missing or doesn't fit lowers it.
ENUM(Preparation, Roles, Places, Bench, Sponsor, Count)
std::array<int32_t, 4> GetPreparationLosses(const Team& inTeam); // in hundredths
float GetMatchPreparation(const Team& inTeam);
// Whether a role is free, or somebody else of the eleven is clearly better at it.
bool CanImproveRoles(const Team& inTeam);

// For the club's badge. Null, and clubs without the record, have neither.
bool HasVIPPass(const Team* inTeam);
int32_t GetCompetitionsWon(const Team* inTeam); // each competition counts once

}
