#pragma once
// The placeholders of the game's texts: criteria paths, spelled as the texts spell them.

#include "platform/base/Record.h"

struct SpecialStringsDatabase {
    struct Data {
        std::string unParsedExpression;
        RECORD(Data, unParsedExpression)
    };

    std::vector<Data> data;
    RECORD(SpecialStringsDatabase, data)
};
