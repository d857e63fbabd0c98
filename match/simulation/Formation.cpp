/*
 * Expands RECORD_TYPE for Formation and for the FootballerData records nested in it.
 */
#include "match/simulation/Formation.h"

RECORD_TYPE(Formation)
RECORD_TYPE(Formation::FootballerData)
