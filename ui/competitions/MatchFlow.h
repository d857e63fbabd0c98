#pragma once

#include "competitions/CompetitionsDatabase.h"

// From a competition's table or draw on to the user's next match in it.
namespace MatchFlow {

// Offers it in the lower bar, if there is one that can be played now.
void Offer(CompetitionsDatabase::Competition inCompetition);
void Continue(CompetitionsDatabase::Competition inCompetition);

}
