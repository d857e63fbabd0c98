#pragma once

#include "backend/contract/CompetitionFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

// Stores a match that the user has played and pays for it, if it was the next one in its competition.
PlayFabInterfaces::OnMatchEndResult OnMatchEnd(Career& ioCareer,
                                               const PlayFabInterfaces::RequestOnMatchEnd& inRequest);

// Stores a match against a bot in a competition among users. Matches between two users are stored by the game
// server, which hears both sides.
void OnMultiplayerMatchEnd(Career& ioCareer,
                           const PlayFabInterfaces::RequestOnMultiplayerMatchEnd& inRequest);
// Stores a match between two users, called with the home club's career. `ioResult` is changed to what counts
// in that round: a knockout needs a winner, elsewhere no shoot-out counts. False if the two had no such match
// to play.
bool StoreUsersMatch(Career& ioCareer, MatchType inType, const std::string& inGroupID,
                     const std::string& inAwayID, MatchHistory& ioResult);
// Pays one of the two users for a match that has been stored.
void PayForUsersMatch(Career& ioCareer, MatchType inType, const MatchHistory& inResult, bool inIsHome);

// A match of which only the score is known counts for objectives, and in a cup for the sponsor.
void CountOtherMatch(Career& ioCareer, MatchType inType, const MatchHistory& inResult, bool inIsHome);

// For cup matches that were made up while the user was away, each once. They bring no money, which is only
// for matches that were played.
PlayFabInterfaces::RequestMatchRewardsResult
RequestMatchRewards(Career& ioCareer, const PlayFabInterfaces::RequestMatchRewards& inRequest);

}
