#pragma once
// The match with which a career begins: the user takes over in the second half, a goal behind. It is the same
// on every device until the user gives the first order. The two clubs don't appear anywhere else.

#include <cstdint>

namespace FirstMatch {

inline constexpr const char* homeID = "9C41E07B52D6A83F"; // the user's club, as it was then
inline constexpr const char* awayID = "3B8F62D90E57C1A4";
inline constexpr int32_t seed = 1788858496;
inline constexpr float startTime = 53; // match minutes
// The seed of the rival's squad. Found by `matchreport 1500 54501 --first`, which also records the match;
// after a change to the simulation or to footballers, a new one has to be found.
inline constexpr int32_t rivalSeed = 55208;

// What the tutorial advises: to bring on the star, who will later be in the user's own squad, and to attack
// more.
inline constexpr int32_t leavingFootballer = 342;
inline constexpr int32_t starFootballer = 93;
inline constexpr int32_t attackingMentality = 1;

// Face and name of the star.
inline constexpr int32_t starLook = 187;

}
