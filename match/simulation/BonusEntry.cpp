/*
 * Expands RECORD_TYPE for BonusEntry in a source file of its own.
 */
#include "match/simulation/BonusEntry.h"

RECORD_TYPE(BonusEntry)
