#pragma once

#include "competitions/CompetitionsDatabase.h"

// Whether the competition is played at all: the backend can close events and online cups.
bool IsOpen(CompetitionsDatabase::Competition inCompetition);
