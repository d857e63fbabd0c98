#pragma once
// The match with which a career begins: the user takes over in the second half, a goal behind. It is the same
// on every device until he gives his first order, and nobody meets the two clubs again.

#include <cstdint>

namespace FirstMatch {

inline constexpr const char* homeID = "9C41E07B52D6A83F"; // the user's club, as it was then
inline constexpr const char* awayID = "3B8F62D90E57C1A4";
inline constexpr int32_t seed = 1788858496;
inline constexpr float startTime = 53; // match minutes
// From which the rival's squad is drawn. Found by `matchreport 1500 54501 --first`, which also records the
// match: a change to the simulation or to footballers asks for another one.
inline constexpr int32_t rivalSeed = 55208;

// What the user is advised to do: bring on the star whom he will find in his own squad, and more of an
// attack.
inline constexpr int32_t leavingFootballer = 342;
inline constexpr int32_t starFootballer = 93;
inline constexpr int32_t attackingMentality = 1;

// Face and name of the star.
inline constexpr int32_t starLook = 187;

}
