/*
 * Turns formation slots into pitch positions for either side, and counts the slots of a line.
 */
#include "match/base/Formation.h"

#include "platform/base/Log.h"

RECORD_TYPE(Formation)
RECORD_TYPE(Formation::FootballerData)
RECORD_TYPE(Formation::ReducedFootballerData)

FixVec2 Formation::FootballerData::GetInvertedPosition(bool inInverted) const {
    // Mirrored in single precision and only then made a match number.
    float x = std::clamp(pitchPosition01[0], 0.0f, 1.0f), y = std::clamp(pitchPosition01[1], 0.0f, 1.0f);
    // Both axes are turned, so the team's left stays its left: (0.3, 0.2) becomes (0.7, 0.8).
    return inInverted ? FixVec2::FromFloat(1 - x, 1 - y) : FixVec2::FromFloat(x, y);
}

int Formation::GetPositionCount(FootballerPosition inLine) const {
    using enum FootballerPosition;
    auto isInLine = [&](const FootballerData& inSlot) {
        FootballerPosition position = inSlot.slotPosition;
        switch (inLine) {
        case Defender:
            // Relies on the enum's order: DefenderCentre to DefenderLeft are neighbours, and
            // DefensiveMidfielder comes right after them, so it isn't counted. Attacking
            // midfielders are likewise outside the Midfielder range.
            return position == Defender || (position >= DefenderCentre && position <= DefenderLeft);
        case Midfielder:
            return position == Midfielder || (position >= MidfielderCentre && position <= MidfielderLeft);
        case Striker:
            return position == Striker;
        // Any other line matches no slot, and so ends in the warning and a count of 1.
        default:
            return false;
        }
    };
    // A count of 0 is false and falls through to the warning.
    if (auto count = std::ranges::count_if(positionData, isInLine)) return static_cast<int>(count);
    Log::Warning("Could not find players for slot positions: " + NameOf(inLine) +
                 ", in formation: " + std::to_string(id));
    return 1;
}
