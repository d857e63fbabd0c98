#pragma once
// What a manager chooses for the team, apart from the formation. Careers, orders and saved matches store the
// ids.

#include "match/base/BonusEntry.h"
#include "match/base/FootballerPosition.h"

class BonusManager;

ENUM(TeamStrategy, Marking, Pressing, PassingStyle, Tackling, DefensiveLine, Tempo, Shooting, TeamStructure,
     TeamWidth, PassingFocus, Count)

// One aspect of how a team plays, with the options to choose from.
struct Strategy {
    CLASS_ENUM(Type, TeamShape, TeamStyle)

    int32_t id = 0;
    std::string name;
    Type type = Type::TeamShape;
    TeamStrategy strategyType = TeamStrategy::Marking;
    std::string option1;
    std::vector<BonusEntry> bonus1;
    std::string option2;
    std::vector<BonusEntry> bonus2;
    std::string option3;
    std::vector<BonusEntry> bonus3;
    std::string option4;
    std::vector<BonusEntry> bonus4;
    RECORD(Strategy, id, name, type, strategyType, option1, bonus1, option2, bonus2, option3, bonus3, option4,
           bonus4)

    // Replaces the bonuses of this strategy by those of the option. An unknown option has none.
    void UpdateBonus(BonusManager& ioBonuses, int32_t inOption) const;
};

// Sets an option for each of the strategies at once. Styles 1, 3 and 5 send goal kicks to the wings, through
// the middle and long; the others keep them short.
struct Playstyle {
    int32_t id = 0;
    std::string nameID;
    std::string description;
    std::string shortDescription; // lines, separated by semicolons
    std::string idealPosition;
    // 1 to 3. The higher the level, the fewer of the planned cards and injuries happen.
    int32_t cardChanceLevel = 0;
    int32_t injuryChanceLevel = 0;
    std::vector<int32_t> strategies; // the option of each TeamStrategy, from 0
    RECORD(Playstyle, id, nameID, description, shortDescription, idealPosition, cardChanceLevel,
           injuryChanceLevel, strategies)
};

// What the manager tells the team at half time.
struct HalfTimeTacticEntry {
    int32_t id = 0;
    std::string nameID;
    std::string icon;
    std::vector<GeneralPosition> positionEffects; // the lines that it helps; only for display
    int32_t attackDuration = 0; // minutes for which mentality 0 and 4 last in the second half
    int32_t defenceDuration = 0;
    // For a performance boost: its first number is the form, 1 to 10, that a footballer needs.
    std::string condition;
    std::vector<BonusEntry> effects;
    RECORD(HalfTimeTacticEntry, id, nameID, icon, positionEffects, attackDuration, defenceDuration, condition,
           effects)
};
