/*
 * Names a knockout round by its distance from the last one, and by number if it is further away
 * than the quarter-final.
 */
#include "ui/competitions/RoundText.h"

#include "data/Localisation.h"

std::string GetRoundText(int32_t inRound, int32_t inMaxRound) {
    constexpr int32_t finalText = 10001464, semiFinalText = 10001465, quarterFinalText = 10001466;
    constexpr int32_t roundText = 10001211;
    if (inRound >= inMaxRound) return Localisation::Localise(finalText);
    if (inRound == inMaxRound - 1) return Localisation::Localise(semiFinalText);
    if (inRound == inMaxRound - 2) return Localisation::Localise(quarterFinalText);
    // With inMaxRound 5, round 2 gets here and is shown as 3.
    return Localisation::Localise(roundText) + " " + std::to_string(inRound + 1);
}
