#pragma once
// The placeholders of the game's texts: each is a criteria path, spelled as the texts spell it. It is parsed
// on first use and then kept, so no file of placeholders has to be kept up to date.

#include "Code/Criteria/CriteriaData.h"
#include "platform/base/Record.h"

struct SpecialStringsDatabase {
    RECORD(SpecialStringsDatabase)

    // Throws if it isn't a path of known names.
    const CriteriaData& GetEntry(std::string_view inName);

private:
    std::map<std::string, CriteriaData, std::less<>> mData;
};
