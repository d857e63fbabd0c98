#pragma once
// Tournaments that users set up among friends. What its members share lies in a group; each has a slot for it
// in his record. Who may do what follows from the invitations in it, never from the game that asks.

#include "competitions/FriendsUserData.h"
#include "server/Cups.h"

namespace FriendLeagues {

// Where a call has led: the slot of the caller's record, and what its members share. Without a slot nothing
// happened.
struct Outcome {
    int32_t slot = -1;
    std::shared_ptr<FriendsLeagueSharedData> data;
};

// The caller is its host. Only what he can choose is taken from the wish.
Outcome Found(const FriendsLeagueSharedData& inWish, Career& ioCareer);
// Before it starts
Outcome Invite(const std::string& inTournament, const std::string& inUser, Career& ioCareer);
// By an invitation, or by a link of somebody who may invite. Accepting twice is the same as once.
Outcome Accept(const std::string& inTournament, const std::string& inSender, Career& ioCareer);
void Reject(const std::string& inTournament, Career& ioCareer);
Outcome Remove(const std::string& inTournament, const std::string& inUser, Career& ioCareer);
// With so many bots, which have to fill the field up.
Outcome Start(const std::string& inTournament, int32_t inBots, Career& ioCareer);
// Gives the slot back. A lobby that its host leaves is closed for all; what has started goes on
// with a bot in his place.
void Leave(const std::string& inTournament, Career& ioCareer);
void Cancel(const std::string& inTournament, Career& ioCareer);

// Whether he plays in it, and it has started.
bool IsPlaying(const std::string& inTournament, Career& ioCareer);
// Of tournaments that are no longer there, as after a damaged file.
void FreeLostSlots(Career& ioCareer);
// As Cups::FindPart, of one that has started.
CompetitionDataBase* FindPart(const std::string& inTournament, Career& ioCareer);
// Plays the matches whose time is over.
void ResolveDueMatches(Career& ioCareer);
// As Cups::Play. Two users may meet in several tournaments.
bool Play(const std::string& inTournament, std::string_view inOpponentID, const Cups::StoreResult& inStore,
          Career& ioCareer);
// The result of any match of a knockout, for those who try the game out.
void Decide(const std::string& inTournament, std::string_view inHomeID, std::string_view inAwayID,
            const MatchHistory& inResult, Career& ioCareer);
// As Cups::TakeMissedMatch, from whichever tournament it is in.
std::optional<MatchHistory::Result> TakeMissedMatch(const MatchData& inMatch, Career& ioCareer);

}
