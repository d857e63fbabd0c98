#pragma once
// Tournaments that users set up among friends. The data that its members share is stored in a group; each
// member's record has a slot for the tournament. Who may do what follows from the invitations in the shared
// data, never from what a game claims.

#include "competitions/FriendsUserData.h"
#include "server/Cups.h"

namespace FriendLeagues {

// What a call has led to: the slot in the caller's record, and the members' shared data. Slot -1 means that
// nothing happened.
struct Outcome {
    int32_t slot = -1;
    std::shared_ptr<FriendsLeagueSharedData> data;
};

// The caller becomes the host. Only what a host may choose is taken from the wish.
Outcome Found(const FriendsLeagueSharedData& inWish, Career& ioCareer);
// Only before the tournament starts
Outcome Invite(const std::string& inTournament, const std::string& inUser, Career& ioCareer);
// Joins by an invitation, or by a link from a member who may invite. Accepting twice is the same as once.
Outcome Accept(const std::string& inTournament, const std::string& inSender, Career& ioCareer);
void Reject(const std::string& inTournament, Career& ioCareer);
Outcome Remove(const std::string& inTournament, const std::string& inUser, Career& ioCareer);
// The number of clubs, bots included, has to suit the format: see FriendsLeagueSharedData::CanStart.
Outcome Start(const std::string& inTournament, int32_t inBots, Career& ioCareer);
// Frees the caller's slot. If the host leaves before the start, the tournament is cancelled for all; after
// the start it goes on with a bot in the caller's place.
void Leave(const std::string& inTournament, Career& ioCareer);
void Cancel(const std::string& inTournament, Career& ioCareer);

// Whether the caller takes part in it, and it has started.
bool IsPlaying(const std::string& inTournament, Career& ioCareer);
// Frees the slots of tournaments that no longer exist, as after a damaged file.
void FreeLostSlots(Career& ioCareer);
// Like Cups::FindPart, for a tournament that has started.
CompetitionDataBase* FindPart(const std::string& inTournament, Career& ioCareer);
// Plays the matches whose time is over.
void ResolveDueMatches(Career& ioCareer);
// Like Cups::Play. Needs the tournament, since two users may meet in several.
bool Play(const std::string& inTournament, std::string_view inOpponentID, const Cups::StoreResult& inStore,
          Career& ioCareer);
// For developers: sets the result of any match of a knockout.
void Decide(const std::string& inTournament, std::string_view inHomeID, std::string_view inAwayID,
            const MatchHistory& inResult, Career& ioCareer);
// Like Cups::TakeMissedMatch, whichever tournament the match belongs to.
std::optional<MatchHistory::Result> TakeMissedMatch(const MatchData& inMatch, Career& ioCareer);

}
