#pragma once
// The conditions of databases, store and console in parsed form. Each is parsed on first use and then kept,
// so no file of parsed conditions has to be kept up to date.

#include "platform/base/Record.h"

struct LogicExpressionData;

struct CriteriaExpressionDatabase {
    RECORD(CriteriaExpressionDatabase)

    std::shared_ptr<const LogicExpressionData> GetDataForExpression(const std::string& inText);
    // Evaluates all conditions used so far; each failure is logged as an error.
    void TestAllExpressions() const;

private:
    std::map<std::string, std::shared_ptr<const LogicExpressionData>> mData;
};
