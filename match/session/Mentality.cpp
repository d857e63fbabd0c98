#include "match/session/Mentality.h"

RECORD_TYPE(Mentality)
RECORD_TYPE(Mentality::StatBonus)
