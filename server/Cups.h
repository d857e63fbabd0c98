#pragma once
// The competitions whose next edition a club can enter. Each edition begins on a fixed day; bots take the
// places that are left. The super league cup is played by one career alone, the others by all users of this
// backend.

#include "competitions/CompetitionsDatabase.h"
#include "competitions/LeagueUserData.h"
#include "data/CompetitionsDesignData.h"
#include "server/GroupCup.h"

class Career;

namespace Cups {

using Competition = CompetitionsDatabase::Competition;

// When the next edition begins.
DateTime GetNextStart(Competition inCompetition, const Career& inCareer);

// Enters the next edition and takes the fee. Returns false and does nothing if the club has already entered,
// is still playing, has a prize to collect or can't pay.
bool Enter(Competition inCompetition, Career& ioCareer);
// Takes the pack that a club gets for entering; the caller has to give it. Empty if there is none, or it was
// taken before.
std::string TakeEntryPack(Competition inCompetition, Career& ioCareer);

// Begins the editions whose day has come, and plays the matches whose time is over.
void Refresh(Career& ioCareer);

// The current elite league and the winner of the last one, which every game gets with its title data.
PlayFabInterfaces::EliteLeagueDesignData GetEliteLeague(Career& ioCareer);

// The club's own record of a competition that it takes part in, which may be changed. Null if there is none.
CompetitionDataBase* FindPart(Competition inCompetition, Career& ioCareer);

// The user's next opponent; empty if there is none. With `inOpponent`: that opponent, if the two still have
// to play each other, even if another match of the user's comes first.
std::string GetNextOpponent(Competition inCompetition, Career& ioCareer, std::string_view inOpponent = {});

// Stores a match that the user has played. `inStore` gets the fixture and writes the result into it, or
// returns false to refuse it. If this isn't the user's next match, Play returns false without calling it.
using StoreResult = std::function<bool(const GroupCup::Fixture& inFixture)>;
bool Play(Competition inCompetition, std::string_view inOpponentID, const StoreResult& inStore,
          Career& ioCareer);

// The result of a match that was made up while the user was away. Marks its round as paid: empty if it was
// paid before, and for any other match.
std::optional<MatchHistory::Result> TakeMissedMatch(Competition inCompetition, const MatchData& inMatch,
                                                    Career& ioCareer);

// Pays for the place once the competition is over for the club. False if it isn't, or has been paid.
bool ClaimRewards(Competition inCompetition, Career& ioCareer);

}
