/*
 * Applies RECORD_TYPE to the record of a bought bundle.
 */
#include "economy/StoreBundleUserData.h"

RECORD_TYPE(StoreBundleUserData)
