#include "Code/Criteria/CriteriaExpressionDatabase.h"

RECORD_TYPE(CriteriaExpressionDatabase)
RECORD_TYPE(CriteriaExpressionDatabase::CriteriaExpressionDatabaseEntry)
