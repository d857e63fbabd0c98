#pragma once

#include <cstdint>
#include <string>

// What a round of a knockout is called, in the player's language. Rounds count from 0 to the final.
std::string GetRoundText(int32_t inRound, int32_t inMaxRound);
