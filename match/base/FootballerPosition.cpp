/*
 * Maps each position to one of four general lines, and throws for a value that is no position.
 */
#include "match/base/FootballerPosition.h"

#include <stdexcept>

GeneralPosition GetGeneralPosition(FootballerPosition inPosition) {
    using enum FootballerPosition;
    switch (inPosition) {
    case GoalKeeper:
        return GeneralPosition::GoalKeeper;
    case DefenderCentre:
    case DefenderRight:
    case DefenderLeft:
    // Belongs to the defence here, although Formation::GetPositionCount leaves it out of its
    // Defender line.
    case DefensiveMidfielder:
    case Defender:
        return GeneralPosition::Defender;
    case MidfielderCentre:
    case MidfielderRight:
    case MidfielderLeft:
    case Midfielder:
        return GeneralPosition::Midfield;
    case AttackingMidfielderCentre:
    case AttackingMidfielderRight:
    case AttackingMidfielderLeft:
    case Striker:
        return GeneralPosition::Attack;
    // Listed instead of a default label, so that Count and values outside the enum both reach the
    // throw.
    case Count:
        break;
    }
    throw std::logic_error("Unimplemented switch statement position for: " + NameOf(inPosition));
}
