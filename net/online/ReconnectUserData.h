#pragma once

#include "match/session/MatchData.h"
#include "net/MatchType.h"

// The online match that the user is in, so that they can get back into it. The backend writes it when the
// match begins, and leaves only the result when it ends.
struct ReconnectUserData : PlayfabData {
    std::string lobbyCode;
    std::string gameVersion;
    MatchType matchType = MatchType::FriendlyMatch;
    std::string sharedGroupID;
    std::string opponentID;
    int64_t startTimeUTC = 0; // of the match, in ticks
    std::shared_ptr<MatchData> result;
    DERIVED_RECORD(ReconnectUserData, PlayfabData, lobbyCode, gameVersion, matchType, sharedGroupID,
                   opponentID, startTimeUTC, result)
};
