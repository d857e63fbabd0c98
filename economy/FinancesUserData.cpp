/*
 * Registers the finance records, one of them as saved data.
 */
#include "economy/FinancesUserData.h"

#include "backend/SaveData.h"

RECORD_TYPE(Transaction)
RECORD_TYPE(FinancesUserData)
SAVE_DATA_FIELD(financesUserData)
RECORD_TYPE(FinanceModifyData)
