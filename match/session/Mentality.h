#pragma once
// How much a team risks. A match knows only the id: 0 attacks and 4 defends with everybody, each for a
// limited time, 2 is balanced. The stats are for the screens.

#include "club/FootballerStats.h"

struct Colour;

struct Mentality {
    struct StatBonus {
        FootballerStats::Stat stat = FootballerStats::Stat::Count;
        std::vector<int32_t> statBonus; // by level
        RECORD(StatBonus, stat, statBonus)
    };

    int32_t ID = -1; // its place in the database
    std::string name;
    std::string nameID;
    std::string description;
    std::string icon;
    int32_t playStyleID = -1;
    float staminaCost01 = 0;
    FootballerStats::Stat statBonus = FootballerStats::Stat::Count;
    std::vector<int32_t> statBonusAmount;
    std::vector<StatBonus> statBonuses;
    RECORD(Mentality, ID, name, nameID, description, icon, playStyleID, staminaCost01, statBonus,
           statBonusAmount, statBonuses)

    // How much it tires the team, as shown on a label.
    enum class FitnessImpact : uint8_t { High, Medium, Low };
    FitnessImpact GetFitnessImpact() const;
    std::string GetFitnessImpactText() const;
    const Colour& GetFitnessImpactColor() const;
};
