#include "club/FootballerPackDatabase.h"

RECORD_TYPE(FootballerPackGuaranteeEntry)
RECORD_TYPE(FootballerPackEntry)
RECORD_TYPE(FootballerPackDatabase)

const FootballerPackEntry* FootballerPackDatabase::GetFootballerPack(std::string_view inKey) const {
    for (const FootballerPackEntry& entry : footballerPackEntries)
        if (entry.id == inKey) return &entry;
    return nullptr;
}
