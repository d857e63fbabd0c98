#pragma once
// Logic expressions that are parsed before anybody asks for them.

#include "platform/base/Record.h"

struct CriteriaExpressionDatabase {
    struct CriteriaExpressionDatabaseEntry {
        std::string unParsedExpression;
        RECORD(CriteriaExpressionDatabaseEntry, unParsedExpression)
    };

    std::vector<CriteriaExpressionDatabaseEntry> data;
    RECORD(CriteriaExpressionDatabase, data)
};
