#pragma once

#include "competitions/CompetitionsDatabase.h"

#include <functional>

class UIScreen;

// From a competition's table or draw on to the user's next match in it.
namespace MatchFlow {

// Offers it in the lower bar, if there is one that can be played now.
void Offer(CompetitionsDatabase::Competition inCompetition);
void Continue(CompetitionsDatabase::Competition inCompetition);

// For each frame: friends play on while their tournament is on the screen, and rounds end. Calls when it has
// come again.
void Follow(CompetitionsDatabase::Competition inCompetition, UIScreen& inScreen,
            std::function<void()> inShow);

}
