#pragma once

#include <string>

struct CompetitionDataBase;
struct MatchData;

// How the user stands in a cup or a friends' tournament after the last match in it: "Now: 2nd",
// "Next round: Final", "Knocked out".
std::string GetStandingText(const CompetitionDataBase& inCup, const MatchData& inLast);
