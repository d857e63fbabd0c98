#pragma once
// How footballers fit the slots of a formation, and which slots belong together. Slots are numbered by their
// place in the formation; invalid numbers throw.

#include "match/base/Formation.h"

class Footballer;
class SquadManager;

using ResultQuality = Formation::ResultQuality;

ResultQuality GetPreferedPositionResult(const Footballer* inFootballer,
                                        FootballerPosition inPosition); // null: Bad

// How far the pips of a position are filled, 0.2 to 1, for a footballer's rating there.
float GetPositionResultForPips(float inPositionResult);

FootballerPosition GetPositionFromPositionId(const Formation& inFormation, int32_t inSlot);
bool IsOutOfPosition(const Formation& inFormation, const Footballer* inFootballer,
                     int32_t inSlot); // null: no

// The nearest slot of the same line on this side, or at the same height; null if there is none.
const Formation::FootballerData* GetLeftPositionOfPositionId(const Formation& inFormation, int32_t inSlot);
const Formation::FootballerData* GetRightPositionOfPositionId(const Formation& inFormation, int32_t inSlot);

// The starters in the slots of one position: the first of `inPositions` that the formation has.
std::vector<std::shared_ptr<Footballer>>
GetStartersInPositions(const Formation& inFormation, const SquadManager& inSquad,
                       std::span<const FootballerPosition> inPositions);
// The best of them; null if there is none.
std::shared_ptr<Footballer> GetFootballerFromPositions(const Formation& inFormation,
                                                       const SquadManager& inSquad,
                                                       std::span<const FootballerPosition> inPositions);
