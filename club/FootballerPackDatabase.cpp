/*
 * Looks up footballer packs by key and picks what they show and grant by tier.
 */
#include "club/FootballerPackDatabase.h"

RECORD_TYPE(FootballerPackGuaranteeEntry)
RECORD_TYPE(FootballerPackEntry)
RECORD_TYPE(FootballerPackDatabase)

int32_t FootballerPackEntry::GetSuperstarTokenBase(int32_t inTier) const {
    if (superstarTokenBase.empty()) return 0;
    // Tiers without an entry of their own, 0 included, get the first one.
    auto index = static_cast<size_t>(inTier - 1);
    return superstarTokenBase[index < superstarTokenBase.size() ? index : 0];
}

const std::string& FootballerPackEntry::GetPackIcon(int32_t inTier) const {
    // Here such tiers get the last icon, so `icons` must not be empty.
    auto index = static_cast<size_t>(inTier - 1);
    return index < icons.size() ? icons[index] : icons.back();
}

const FootballerPackEntry* FootballerPackDatabase::GetFootballerPack(std::string_view inKey) const {
    for (const FootballerPackEntry& entry : footballerPackEntries)
        if (entry.id == inKey) return &entry;
    return nullptr;
}
