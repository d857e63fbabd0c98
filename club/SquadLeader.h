#pragma once

#include "club/SquadManager.h"

// Who has done it most often in his career, such as scored. Of several it is the first of the squad; null if
// nobody is in it.
inline SquadManager::FootballerPtr GetSquadLeader(const SquadManager& inSquad, HistoryStat inStat) {
    const auto& footballers = inSquad.GetFootballers();
    auto leader = std::ranges::max_element(footballers, {}, [&](const auto& inFootballer) {
        return static_cast<int>(inFootballer->GetAllTimeHistoryStat(inStat));
    });
    return leader == footballers.end() ? nullptr : *leader;
}
