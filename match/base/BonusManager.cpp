/*
 * Keeps the active entries as a list of pointers and derives the totals per key from it. Every
 * change to the list ends in UpdateTotals, so the fixed-point getter can read a finished sum and
 * product.
 */
#include "match/base/BonusManager.h"

void BonusManager::AddBonus(std::span<const BonusEntry> inEntries) {
    for (const BonusEntry& entry : inEntries) {
        mEntries.push_back(&entry);
        // Set only here and kept by UpdateTotals, which is why HasBonus survives removal.
        mTotals.at(Number(entry.bonusKey)).isKnown = true;
    }
    UpdateTotals();
}

void BonusManager::RemoveBonus(std::span<const BonusEntry> inEntries) {
    for (const BonusEntry& entry : inEntries) {
        // Compares addresses, not contents: pass the same entries that were added, as an equal
        // copy is not found. An entry added twice loses one occurrence per call.
        auto place = std::ranges::find(mEntries, &entry);
        if (place != mEntries.end()) mEntries.erase(place);
    }
    UpdateTotals();
}

void BonusManager::Clear() {
    mEntries.clear();
    UpdateTotals();
}

std::vector<const BonusEntry*> BonusManager::GetBonusList(BonusKey inKey) const {
    std::vector<const BonusEntry*> entries;
    std::ranges::copy_if(mEntries, std::back_inserter(entries),
                         [&](const BonusEntry* entry) { return entry->bonusKey == inKey; });
    return entries;
}

float BonusManager::GetBonusValue(float inValue, BonusKey inKey) const {
    float sum = 0, product = 1;
    // Works from the entries in float, not from the rounded fixed-point totals.
    for (const BonusEntry* entry : GetBonusList(inKey)) {
        if (entry->bonusOperator == BonusEntry::Operator::Multiplication)
            product *= entry->value;
        else
            sum += entry->value;
    }
    return (inValue + sum) * product;
}

void BonusManager::UpdateTotals() {
    // Starts from neutral totals, since a rounded product, or one with a factor 0, can't be
    // divided back.
    for (Total& total : mTotals)
        total = {.isKnown = total.isKnown};
    for (const BonusEntry* entry : mEntries) {
        Total& total = mTotals[Number(entry->bonusKey)];
        Fix value = Fix::FromFloat(entry->value);
        if (entry->bonusOperator == BonusEntry::Operator::Multiplication)
            total.product *= value;
        else
            total.sum += value;
    }
}
