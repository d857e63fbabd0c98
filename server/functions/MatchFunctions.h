#pragma once

#include "backend/contract/CompetitionFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

// A match that the user has played. It counts if it was his next one.
PlayFabInterfaces::OnMatchEndResult OnMatchEnd(Career& ioCareer,
                                               const PlayFabInterfaces::RequestOnMatchEnd& inRequest);

// For matches of cups that were made up while the user was away, each once. Money is earned on the pitch alone.
PlayFabInterfaces::RequestMatchRewardsResult
RequestMatchRewards(Career& ioCareer, const PlayFabInterfaces::RequestMatchRewards& inRequest);

}
