#pragma once

#include "competitions/CompetitionsDatabase.h"

// Whether the competition is played at all: the backend can close those that are played online.
bool IsOpen(CompetitionsDatabase::Competition inCompetition);
