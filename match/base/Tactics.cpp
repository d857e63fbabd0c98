/*
 * Switches a strategy's bonuses by first removing those of all four options, so the caller needn't
 * know which option was active before.
 */
#include "match/base/Tactics.h"

#include "match/base/BonusManager.h"

RECORD_TYPE(Strategy)
RECORD_TYPE(Playstyle)
RECORD_TYPE(HalfTimeTacticEntry)

void Strategy::UpdateBonus(BonusManager& ioBonuses, int32_t inOption) const {
    const std::vector<BonusEntry>* options[] = {&bonus1, &bonus2, &bonus3, &bonus4};
    for (auto* bonuses : options)
        ioBonuses.RemoveBonus(*bonuses);
    if (inOption >= 0 && inOption < 4) ioBonuses.AddBonus(*options[inOption]);
}
