#pragma once
// The conditions of databases, store and console in parsed form. Each is parsed when it is first met and then
// kept, so there is no file of them to keep up with their texts.

#include "platform/base/Record.h"

struct LogicExpressionData;

struct CriteriaExpressionDatabase {
    RECORD(CriteriaExpressionDatabase)

    std::shared_ptr<const LogicExpressionData> GetDataForExpression(const std::string& inText);
    // Evaluates all that were met so far; each failure is an error in the log.
    void TestAllExpressions() const;

private:
    std::map<std::string, std::shared_ptr<const LogicExpressionData>> mData;
};
