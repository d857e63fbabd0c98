#pragma once
// The bonuses that one team has, from its strategies and its half-time talk.

#include "match/base/BonusEntry.h"
#include "match/base/Fix.h"

#include <span>

// Remembers the entries by their place: they belong to the tables of the match, or to the databases, and
// outlive this.
class BonusManager {
public:
    void AddBonus(std::span<const BonusEntry> inEntries);
    void RemoveBonus(std::span<const BonusEntry> inEntries);
    void Clear(); // the keys stay known

    // True from the first entry for the key on, even when it has been removed.
    bool HasBonus(BonusKey inKey) const { return Get(inKey).isKnown; }

    std::vector<const BonusEntry*> GetBonusList(BonusKey inKey) const; // in the order in which they came

    // First what is added, then what multiplies.
    Fix GetBonusValueFixedPoint(Fix inValue, BonusKey inKey) const {
        const Total& total = Get(inKey);
        return total.isKnown ? (inValue + total.sum) * total.product : inValue;
    }
    float GetBonusValue(float inValue, BonusKey inKey) const;

private:
    struct Total {
        Fix sum = 0;
        Fix product = 1;
        bool isKnown = false;
    };

    const Total& Get(BonusKey inKey) const { return mTotals[Number(inKey)]; }
    void UpdateTotals();

    std::vector<const BonusEntry*> mEntries; // in the order in which they came
    std::array<Total, Number(BonusKey::HFT_Goalkeeper) + 1> mTotals;
};
