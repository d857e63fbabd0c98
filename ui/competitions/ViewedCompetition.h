#pragma once

#include "competitions/CompetitionsDatabase.h"

#include <string>

// The competition that a screen with a table, a draw or a fixture shows. Among friends it also remembers the
// tournament, so that the screen still shows the same one after the user has looked at another.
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
