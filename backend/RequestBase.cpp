/*
 * Holds the RECORD_TYPE lines of the records declared in the header.
 */
#include "backend/RequestBase.h"

RECORD_TYPE(RequestBase)

namespace PlayFabInterfaces {

RECORD_TYPE(FinanceModifyResult)

}
