/*
 * Judges how well footballers fit the slots of a formation and finds starters by position. Slot
 * numbers are places in positionData, and GetSlot checks them before use. Neighbours are searched
 * only among slots of the same general position. Starters come from the squad, through the slots
 * of the first wanted position that the formation has.
 */
#include "club/FormationFit.h"

#include "club/SquadManager.h"
#include "data/FootballersDesignData.h"

#include <algorithm>

namespace {

const Formation::FootballerData& GetSlot(const Formation& inFormation, int32_t inSlot) {
    if (inSlot < 0 || inSlot >= std::ssize(inFormation.positionData))
        throw std::out_of_range("Formation position Id is not valid: " + std::to_string(inSlot));
    return inFormation.positionData[static_cast<size_t>(inSlot)];
}

// `inSide` is -1 for the left and 1 for the right.
const Formation::FootballerData* GetNeighbour(const Formation& inFormation, int32_t inSlot, float inSide) {
    const Formation::FootballerData& slot = GetSlot(inFormation, inSlot);
    const Formation::FootballerData* nearest = nullptr;
    float nearestDistance = 0;
    for (const Formation::FootballerData& other : inFormation.positionData) {
        // The sign makes distances to the wanted side positive: from 0.5, a slot at 0.3 is 0.2
        // away on the left, but -0.2 on the right, where it is skipped.
        float distance = (other.pitchPosition01[1] - slot.pitchPosition01[1]) * inSide;
        // A distance of 0 is kept, so a slot level with this one counts on both sides. The slot
        // itself has to be excluded by its ID for the same reason.
        if (other.formationPositionID == slot.formationPositionID || distance < 0 ||
            GetGeneralPosition(other.slotPosition) != GetGeneralPosition(slot.slotPosition))
            continue;
        // Of two equally near slots, the first in the formation stays.
        if (nearest && distance >= nearestDistance) continue;
        nearest = &other;
        nearestDistance = distance;
    }
    return nearest;
}

}

ResultQuality GetPreferedPositionResult(const Footballer* inFootballer, FootballerPosition inPosition) {
    if (!inFootballer) return ResultQuality::Bad;
    auto& design = PlayFabInterfaces::FootballersDesignData::Instance();
    float rating = inFootballer->GetPositionRating(inPosition);
    // The good threshold must be passed, the average one only reached.
    if (rating > design.positionGoodRatingThreshold) return ResultQuality::Good;
    return rating >= design.positionAverageRatingThreshold ? ResultQuality::Average : ResultQuality::Bad;
}

float GetPositionResultForPips(float inPositionResult) {
    // Expects 0 to 1. The cast cuts off the fraction, so 0.97 makes 19.4, becomes 19 and gives
    // 0.8.
    auto twentieths = static_cast<int32_t>(inPositionResult * 20);
    if (twentieths == 20) return 1;
    if (twentieths == 19) return 0.8f;
    if (twentieths >= 16) return 0.6f;
    return twentieths >= 13 ? 0.4f : 0.2f;
}

FootballerPosition GetPositionFromPositionId(const Formation& inFormation, int32_t inSlot) {
    return GetSlot(inFormation, inSlot).slotPosition;
}

bool IsOutOfPosition(const Formation& inFormation, const Footballer* inFootballer, int32_t inSlot) {
    // Without a footballer nobody is out of position, and the slot isn't looked up or checked.
    return inFootballer && !inFootballer->GetData().Prefers(GetPositionFromPositionId(inFormation, inSlot));
}

const Formation::FootballerData* GetLeftPositionOfPositionId(const Formation& inFormation, int32_t inSlot) {
    return GetNeighbour(inFormation, inSlot, -1);
}
const Formation::FootballerData* GetRightPositionOfPositionId(const Formation& inFormation, int32_t inSlot) {
    return GetNeighbour(inFormation, inSlot, 1);
}

std::vector<std::shared_ptr<Footballer>>
GetStartersInPositions(const Formation& inFormation, const SquadManager& inSquad,
                       std::span<const FootballerPosition> inPositions) {
    for (FootballerPosition position : inPositions) {
        std::vector<std::shared_ptr<Footballer>> starters;
        bool hasSlot = false;
        for (const Formation::FootballerData& slot : inFormation.positionData) {
            if (slot.slotPosition != position) continue;
            hasSlot = true;
            if (auto footballer = inSquad.GetFootballerWithFormationPositionID(slot.formationPositionID))
                starters.push_back(footballer);
        }
        // The first position with a slot ends the search even if nobody stands in it, so the
        // result can be empty although a later position has starters.
        if (hasSlot) return starters;
    }
    return {};
}

std::shared_ptr<Footballer> GetFootballerFromPositions(const Formation& inFormation,
                                                       const SquadManager& inSquad,
                                                       std::span<const FootballerPosition> inPositions) {
    auto starters = GetStartersInPositions(inFormation, inSquad, inPositions);
    std::ranges::reverse(starters); // if several are equal, the last one is taken
    auto best = std::ranges::max_element(
        starters, {}, [](const auto& each) { return each->GetOverall01(OverallType::Database); });
    // Without starters max_element returns the end, which must not be dereferenced.
    return best == starters.end() ? nullptr : *best;
}
