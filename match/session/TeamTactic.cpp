#include "match/session/TeamTactic.h"

RECORD_TYPE(TeamTactic)
