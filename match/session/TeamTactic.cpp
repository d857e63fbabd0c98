/*
 * Turns the options a team has chosen into a rating for each stat, by averaging the table rows
 * that name the stat.
 */
#include "match/session/TeamTactic.h"

#include "match/base/Tactics.h"

RECORD_TYPE(TeamTactic)

namespace {

using enum TeamStrategy;
using Stat = TeamTactic::Stat;

// Each choice has three options, of which the middle one changes nothing. The last one raises the stat, or
// lowers it if isTurned.
struct Effect {
    Stat stat;
    TeamStrategy strategy;
    bool isTurned = false;
};
constexpr Effect effects[] = {
    {Stat::Attack, DefensiveLine},
    {Stat::Attack, TeamStructure},
    {Stat::Attack, Pressing},
    {Stat::Defence, DefensiveLine, true},
    {Stat::Defence, TeamWidth, true},
    {Stat::Defence, Marking},
    {Stat::Midfield, PassingStyle, true},
    {Stat::Midfield, Pressing},
    {Stat::Transition, Tempo},
    {Stat::Transition, PassingStyle},
    {Stat::Creativity, PassingStyle},
    {Stat::Creativity, Tempo},
    {Stat::Creativity, DefensiveLine, true},
    {Stat::Width, TeamWidth},
    {Stat::Width, PassingFocus},
    {Stat::Tempo, Tempo},
};

}

TeamTactic TeamTactic::FromStrategies(std::span<const int32_t> inOptions) {
    TeamTactic tactic;
    tactic.type = Type::Playstyle;
    for (size_t i = 0; i < tactic.stats.size(); i++) {
        float sum = 0, count = 0;
        for (const Effect& effect : effects) {
            auto strategy = static_cast<size_t>(Number(effect.strategy));
            if (Number(effect.stat) != static_cast<int32_t>(i) || strategy >= inOptions.size()) continue;
            // Options 0, 1 and 2 become 0, 0.5 and 1. With DefensiveLine at 2, TeamStructure at 2
            // and Pressing at 1, Attack is (1 + 1 + 0.5) / 3, about 0.83, while the turned Defence
            // row counts that same line as 0.
            auto option = static_cast<float>(inOptions[strategy]) / 2;
            sum += effect.isTurned ? 1 - option : option;
            count++;
        }
        // Strategies beyond the end of a short list are left out of the average, and a stat with
        // no rows left gets the neutral 0.5.
        tactic.stats[i] = count > 0 ? sum / count : 0.5f;
    }
    return tactic;
}
