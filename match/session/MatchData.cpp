#include "match/session/MatchData.h"

RECORD_TYPE(PenaltiesData)
RECORD_TYPE(MatchHistory)
RECORD_TYPE(MatchData)
