/*
 * Holds no logic, only the RECORD_TYPE lines of three types.
 */
#include "match/simulation/Tactics.h"

RECORD_TYPE(Strategy)
RECORD_TYPE(Playstyle)
RECORD_TYPE(HalfTimeTacticEntry)
