#pragma once
// What a formation, a mentality or a playing style is good for, as screens compare them.

#include "backend/PlayfabData.h"

#include <span>

struct TeamTactic : PlayfabData {
    CLASS_ENUM(Type, Formation, Mentality, Playstyle, Count)
    CLASS_ENUM(Stat, Attack, Defence, Midfield, Transition, Creativity, Width, Tempo, Count)
    static constexpr int32_t formationMaxValue = 1000;

    int32_t ID = -1;
    std::string name;
    std::string description;
    Type type = Type::Count;
    std::vector<float> stats = std::vector<float>(Number(Stat::Count)); // by Stat
    int32_t attackMax = 0, midfieldMax = 0, defenceMax = 0;             // up to formationMaxValue
    std::string icon;
    int32_t parentTactic = -1;
    int32_t group = 0;
    int32_t formationId = 0;
    DERIVED_RECORD(TeamTactic, PlayfabData, ID, name, description, type, stats, attackMax, midfieldMax,
                   defenceMax, icon, parentTactic, group, formationId)

    // Rates a playing style, or the choices of a team in a match: the option of each TeamStrategy.
    static TeamTactic FromStrategies(std::span<const int32_t> inOptions);
    float GetStat(Stat inStat) const { return stats.at(Number(inStat)); }
};
