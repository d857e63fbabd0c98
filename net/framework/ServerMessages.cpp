/*
 * Accepts a login only if its code has the configured length and neither id is empty.
 */
#include "net/framework/ServerMessages.h"

#include "net/framework/CommonConfig.h"

RECORD_TYPE(ORDAuthRequest)
RECORD_TYPE(RSPServiceStatus)

bool ORDAuthRequest::IsValid() const {
    return authCode.size() == CommonConfig::authCodeByteLength && !playfabSessionID.empty() &&
           !playfabID.empty();
}
