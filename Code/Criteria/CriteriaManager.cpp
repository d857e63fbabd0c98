/*
 * Connects the conditions with one set of databases through a static pointer, which the
 * constructor sets and the destructor clears. The databases have to outlive the manager, as it
 * doesn't own them.
 */
#include "Code/Criteria/CriteriaManager.h"

#include "Code/Criteria/CriteriaExpressionDatabase.h"
#include "Code/Criteria/CriteriaTable.h"
#include "Code/Criteria/LogicExpressionData.h"
#include "data/Databases.h"
#include "data/SpecialStringsDatabase.h"
#include "platform/base/Log.h"

CriteriaManager::CriteriaManager(Databases& inDatabases) {
    sDatabases = &inDatabases;
    // These two have no files: they are filled as conditions and texts are used.
    inDatabases.expressionDatabase.Set(std::make_shared<CriteriaExpressionDatabase>());
    inDatabases.specialStringsDatabase.Set(std::make_shared<SpecialStringsDatabase>());
}
CriteriaManager::~CriteriaManager() { sDatabases = nullptr; }

Databases& CriteriaManager::GetDatabases() { return Need(sDatabases); }

bool CriteriaManager::Evaluate(const std::string& inExpression) {
    try {
        return GetDatabases().expressionDatabase->GetDataForExpression(inExpression)->EvaluateExpression();
    } catch (const std::exception& exception) {
        // Texts that didn't parse end here on each call, as do paths that throw; the answer is
        // false even for a != comparison.
        Log::Info(exception.what());
        return false;
    }
}
