#include "match/session/MatchHistoryEntry.h"

#include "club/TeamCustomisationUserData.h"

RECORD_TYPE(MatchHistoryEntry::TeamData)
RECORD_TYPE(MatchHistoryEntry::BaseHistoryEvent)
RECORD_TYPE(MatchHistoryEntry::MatchHistoryEvent)
RECORD_TYPE(MatchHistoryEntry::SubstituitonHistoryEvent)
RECORD_TYPE(MatchHistoryEntry::MentalityHistoryEvent)
RECORD_TYPE(MatchHistoryEntry::GoalData)
RECORD_TYPE(MatchHistoryEntry::PlayerMatchData)
RECORD_TYPE(MatchHistoryEntry)
