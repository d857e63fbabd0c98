/*
 * Declares the requests that change squad and team. They work on the records of the given Career,
 * and those with a result return what the game has to show afterwards.
 */
#pragma once

#include "backend/contract/SquadFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

// The result is empty if the swaps don't lead to a complete eleven.
PlayFabInterfaces::SwapPlayerResult RequestSwapPlayer(Career& ioCareer,
                                                      const PlayFabInterfaces::RequestSwapPlayer& inRequest);
PlayFabInterfaces::SetTeamTacticResult
RequestSetTeamTactic(Career& ioCareer, const PlayFabInterfaces::RequestSetTeamTactic& inRequest);
// Returns the roles in force, whether the new ones were accepted or not.
std::shared_ptr<TeamUserData> RequestSetTeamRoles(Career& ioCareer,
                                                  const PlayFabInterfaces::RequestSetTeamRoles& inRequest);
void RequestUpdateIDs(Career& ioCareer, const PlayFabInterfaces::RequestUpdateIDs& inRequest);

std::shared_ptr<SquadUserData> RequestRecoverSquadTimers(Career& ioCareer);
PlayFabInterfaces::RecoverFitnessResult
RequestRecoverFitness(Career& ioCareer, const PlayFabInterfaces::RequestRecoverFitness& inRequest);
// Needs enough cards as well as money.
PlayFabInterfaces::UpgradePlayerResult
RequestUpgradePlayer(Career& ioCareer, const PlayFabInterfaces::RequestUpgradePlayer& inRequest);
// Releases all of them or nobody. Starters have to be replaced first.
PlayFabInterfaces::ReleasePlayersResult
RequestReleasePlayers(Career& ioCareer, const PlayFabInterfaces::RequestReleasePlayers& inRequest);

}
