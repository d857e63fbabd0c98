// What texts and conditions ask of the list of positions that a footballer likes to play in.

#include "Code/Criteria/CriteriaTable.h"
#include "match/base/FootballerPosition.h"

#include <algorithm>

namespace {

using Positions = std::vector<FootballerPosition>;
using enum FootballerPosition;

template <FootballerPosition... wanted> bool Holds(const Positions& inPositions) {
    return std::any_of(inPositions.begin(), inPositions.end(),
                       [](FootballerPosition position) { return ((position == wanted) || ...); });
}

const auto criteria =
    CriteriaOf<Positions>("FootballerPosition")
        .Add({
            {Criteria::GK, Holds<GoalKeeper>},
            {Criteria::D, Holds<Defender, DefenderCentre, DefenderLeft, DefenderRight>},
            {Criteria::M, Holds<Midfielder, MidfielderCentre, MidfielderLeft, MidfielderRight>},
            {Criteria::ST, Holds<Striker>},
        });

}
