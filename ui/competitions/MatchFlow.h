#pragma once

#include "competitions/CompetitionsDatabase.h"

#include <functional>

class UIScreen;

// Leads from a competition's table or draw to the user's next match in it.
namespace MatchFlow {

// Offers the match in the lower bar, if one can be played now.
void Offer(CompetitionsDatabase::Competition inCompetition);
void Continue(CompetitionsDatabase::Competition inCompetition);

// Call it in each frame: matches among friends go on while their tournament is shown. Fetches the results
// from time to time, and then calls `inShow`.
void Follow(CompetitionsDatabase::Competition inCompetition, UIScreen& inScreen,
            std::function<void()> inShow);

}
