/*
 * Finds placeholders by name in a map that fills itself on demand.
 */
#include "data/SpecialStringsDatabase.h"

RECORD_TYPE(SpecialStringsDatabase)

const CriteriaData& SpecialStringsDatabase::GetEntry(std::string_view inName) {
    auto entry = mData.find(inName);
    if (entry != mData.end()) return entry->second;
    // Checked before parsing, so that unknown names are never stored.
    if (!CriteriaData::IsPath(inName))
        throw std::logic_error("No data found for special string: " + std::string(inName));
    // Map entries don't move, so references handed out earlier stay valid.
    return mData.emplace(inName, CriteriaData::GetCriteriaData(inName).value()).first->second;
}
