#pragma once

#include "backend/PlayfabData.h"
#include "net/MatchType.h"

// The match against another user that the user is in, so that he finds back into it. The backend writes it
// when the match begins, and empties it with the result.
struct ReconnectUserData : PlayfabData {
    std::string lobbyCode;
    std::string gameVersion;
    MatchType matchType = MatchType::FriendlyMatch;
    std::string sharedGroupID;
    std::string opponentID;
    DERIVED_RECORD(ReconnectUserData, PlayfabData, lobbyCode, gameVersion, matchType, sharedGroupID,
                   opponentID)
};
