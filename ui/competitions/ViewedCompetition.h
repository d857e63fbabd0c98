#pragma once

#include "competitions/CompetitionsDatabase.h"

#include <string>

// What a screen with a table, a draw or a fixture is about. Of several tournaments among friends it is the
// one that was current when it was chosen, also for who comes back to the screen after he has looked at
// another.
class ViewedCompetition {
public:
    using Competition = CompetitionsDatabase::Competition;

    ViewedCompetition(Competition inCompetition);
    operator Competition() const { return mCompetition; }
    void MakeCurrent() const;
    bool IsGone() const; // the user has left the tournament, or cleared it away

private:
    Competition mCompetition;
    std::string mTournament;
};
