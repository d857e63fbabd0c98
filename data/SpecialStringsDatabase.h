#pragma once
// The placeholders of the game's texts: each is a criteria path, spelled as the texts spell it. It is parsed
// when it is first met and then kept, so there is no file of them to keep up with the texts.

#include "Code/Criteria/CriteriaData.h"
#include "platform/base/Record.h"

struct SpecialStringsDatabase {
    RECORD(SpecialStringsDatabase)

    // Throws for what is no path of known names.
    const CriteriaData& GetEntry(std::string_view inName);

private:
    std::map<std::string, CriteriaData, std::less<>> mData;
};
