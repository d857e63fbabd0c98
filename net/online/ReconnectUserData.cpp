/*
 * Registers the record of the online match the user can return to.
 */
#include "net/online/ReconnectUserData.h"

RECORD_TYPE(ReconnectUserData)
