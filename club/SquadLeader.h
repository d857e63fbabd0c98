#pragma once

#include "club/SquadManager.h"

// The footballer with the highest career total of a stat, such as goals. If several are equal, the first one
// in the squad; null if the squad is empty.
inline SquadManager::FootballerPtr GetSquadLeader(const SquadManager& inSquad, HistoryStat inStat) {
    const auto& footballers = inSquad.GetFootballers();
    auto leader = std::ranges::max_element(footballers, {}, [&](const auto& inFootballer) {
        return static_cast<int>(inFootballer->GetAllTimeHistoryStat(inStat));
    });
    return leader == footballers.end() ? nullptr : *leader;
}
