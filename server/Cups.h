#pragma once
// The competitions that a club enters for their next edition. Each begins on its day, full of bots where
// users are missing: the super league cup for one career alone, the others for all users of this backend.

#include "competitions/CompetitionsDatabase.h"
#include "competitions/LeagueUserData.h"
#include "data/CompetitionsDesignData.h"
#include "server/GroupCup.h"

class Career;

namespace Cups {

using Competition = CompetitionsDatabase::Competition;

// The next edition begins then.
DateTime GetNextStart(Competition inCompetition, const Career& inCareer);

// Takes the fee for the next edition. False, and nothing happens, if the club is entered, still plays, has a
// prize to collect or can't pay.
bool Enter(Competition inCompetition, Career& ioCareer);
// The pack that entering brings, to be given now. Empty if there is none, or it was taken before.
std::string TakeEntryPack(Competition inCompetition, Career& ioCareer);

// Begins the editions whose day has come, and plays the matches whose time is over.
void Refresh(Career& ioCareer);

// The elite league of these weeks and who has won the last one, as every game is told with the title data.
PlayFabInterfaces::EliteLeagueDesignData GetEliteLeague(Career& ioCareer);

// The club's record of a competition that it takes part in, to be changed. Null if there is none.
CompetitionDataBase* FindPart(Competition inCompetition, Career& ioCareer);

// Whom the user plays next; empty if there is nobody. Or whether he has still to play `inOpponent`, also if
// another match of his is overdue.
std::string GetNextOpponent(Competition inCompetition, Career& ioCareer, std::string_view inOpponent = {});

// Stores what the user has played: the result as the fixture has it from the function, which gets the match
// and the user's key in it, and may refuse it. False, and it is not called, if this is not his next match.
using StoreResult = std::function<bool(const GroupCup::Fixture& inFixture)>;
bool Play(Competition inCompetition, std::string_view inOpponentID, const StoreResult& inStore,
          Career& ioCareer);

// How a match has ended that was made up while the user was away. From then on its round is paid: none for
// one that is already, and for any other match.
std::optional<MatchHistory::Result> TakeMissedMatch(Competition inCompetition, const MatchData& inMatch,
                                                    Career& ioCareer);

// Pays for the place once the competition is over for the club. False if it isn't, or has been paid.
bool ClaimRewards(Competition inCompetition, Career& ioCareer);

}
