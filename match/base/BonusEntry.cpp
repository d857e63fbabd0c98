/*
 * The source side of the BonusEntry record, whose fields are listed in the header.
 */
#include "match/base/BonusEntry.h"

RECORD_TYPE(BonusEntry)
