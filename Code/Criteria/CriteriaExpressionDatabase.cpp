/*
 * Keeps parsed conditions by their exact text, so the same rule written with other spaces is
 * parsed again.
 */
#include "Code/Criteria/CriteriaExpressionDatabase.h"

#include "Code/Criteria/LogicExpressionData.h"
#include "platform/base/Log.h"

RECORD_TYPE(CriteriaExpressionDatabase)

std::shared_ptr<const LogicExpressionData>
CriteriaExpressionDatabase::GetDataForExpression(const std::string& inText) {
    auto& expression = mData[inText];
    if (!expression) expression = std::make_shared<LogicExpressionData>(inText);
    return expression;
}

void CriteriaExpressionDatabase::TestAllExpressions() const {
    for (const auto& [text, expression] : mData) {
        try {
            // The result doesn't matter, only whether evaluating throws. GetResult looks nothing
            // up unless one of its DebugUtility flags is set.
            expression->EvaluateExpression();
        } catch (const std::exception& exception) {
            Log::Error(exception.what());
        }
    }
}
