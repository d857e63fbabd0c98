#pragma once
// The bonuses that one team has, from its strategies and its half-time talk.

#include "match/base/BonusEntry.h"
#include "match/base/Fix.h"

#include <span>

// Keeps pointers to the entries: they belong to the tables of the match or to the databases, and outlive this
// object.
class BonusManager {
public:
    void AddBonus(std::span<const BonusEntry> inEntries);
    void RemoveBonus(std::span<const BonusEntry> inEntries);
    void Clear(); // HasBonus stays true

    // True once the key has had an entry, even if that was removed.
    bool HasBonus(BonusKey inKey) const { return Get(inKey).isKnown; }

    std::vector<const BonusEntry*> GetBonusList(BonusKey inKey) const; // in the order in which they came

    // Additions come first, then multiplications.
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
