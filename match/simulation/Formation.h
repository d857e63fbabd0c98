#pragma once
// Where the eleven stand.

#include "match/engine/FootballerPosition.h"
#include "platform/base/Record.h"

#include <array>

struct Formation {
    struct FootballerData {
        int32_t formationPositionID = 0; // the slot's place in `positionData`; 0 is the goalkeeper
        FootballerPosition slotPosition = FootballerPosition::GoalKeeper;
        // 0 to 1: from the own goal line to the opponent's, and from the left touchline to the right one as
        // the team looks.
        std::array<float, 2> pitchPosition01{};
        std::array<float, 2> UIPosition01{}; // on the formation screen, from its lower left corner
        RECORD(FootballerData, formationPositionID, slotPosition, pitchPosition01, UIPosition01)
    };

    int32_t id = 0;
    std::string name;
    std::vector<FootballerData> positionData;
    RECORD(Formation, id, name, positionData)
};
