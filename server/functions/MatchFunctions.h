#pragma once

#include "backend/contract/CompetitionFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

// A match that the user has played. It counts if it was his next one.
PlayFabInterfaces::OnMatchEndResult OnMatchEnd(Career& ioCareer,
                                               const PlayFabInterfaces::RequestOnMatchEnd& inRequest);

// A match against a bot in a competition among users. What two users have played is stored by the game
// server, which has heard both.
void OnMultiplayerMatchEnd(Career& ioCareer,
                           const PlayFabInterfaces::RequestOnMultiplayerMatchEnd& inRequest);
// Of the career's club at home, with the result as both have seen it; then it is what counts in that round.
// False if they had no such match to play.
bool StoreUsersMatch(Career& ioCareer, MatchType inType, const std::string& inGroupID,
                     const std::string& inAwayID, MatchHistory& ioResult);
// Each of the two gets his share of a match that has been stored.
void PayForUsersMatch(Career& ioCareer, MatchType inType, const MatchHistory& inResult, bool inIsHome);

// A match of which only the score is known counts for objectives, and in a cup for the sponsor.
void CountOtherMatch(Career& ioCareer, MatchType inType, const MatchHistory& inResult, bool inIsHome);

// For matches of cups that were made up while the user was away, each once. Money is earned on the pitch
// alone.
PlayFabInterfaces::RequestMatchRewardsResult
RequestMatchRewards(Career& ioCareer, const PlayFabInterfaces::RequestMatchRewards& inRequest);

}
