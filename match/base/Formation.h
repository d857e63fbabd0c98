#pragma once
// Where the eleven stand.

#include "match/base/FixVec.h"
#include "match/base/FootballerPosition.h"
#include "platform/base/Record.h"

#include <array>

struct Formation {
    // How well a footballer suits his slot.
    CLASS_ENUM(ResultQuality, Good, Average, Bad)

    struct FootballerData {
        int32_t formationPositionID = 0; // the slot's place in `positionData`; 0 is the goalkeeper
        FootballerPosition slotPosition = FootballerPosition::GoalKeeper;
        // 0 to 1: from the own goal line to the opponent's, and from the left touchline to the right one, as
        // the team sees it.
        std::array<float, 2> pitchPosition01{};
        std::array<float, 2> UIPosition01{}; // on the formation screen, from its lower left corner
        RECORD(FootballerData, formationPositionID, slotPosition, pitchPosition01, UIPosition01)

        FixVec2 GetPitchPosition() const {
            return FixVec2::FromFloat(pitchPosition01[0], pitchPosition01[1]);
        }
        // On the pitch itself, for a team that defends x = 0 or, inverted, x = 1.
        FixVec2 GetInvertedPosition(bool inInverted) const;
    };

    // What the backend needs to know of a slot.
    struct ReducedFootballerData {
        int32_t formationPositionID = 0;
        FootballerPosition slotPosition = FootballerPosition::GoalKeeper;
        RECORD(ReducedFootballerData, formationPositionID, slotPosition)
    };

    int32_t id = 0;
    std::string name;
    std::vector<FootballerData> positionData;
    RECORD(Formation, id, name, positionData)

    // The number of slots in a line: Defender, Midfielder or Striker. At least 1, as bonuses are divided by
    // it.
    int GetPositionCount(FootballerPosition inLine) const;
};
