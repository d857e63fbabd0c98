#pragma once

#include "backend/contract/RewardFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

PlayFabInterfaces::ResetLeagueMatchTimerResult RequestResetLeagueMatchTimer(Career& ioCareer);
PlayFabInterfaces::ClaimMatchTicketResult RequestNewMatchTicket(Career& ioCareer);
PlayFabInterfaces::RefreshWeeklyObjectiveResult RefreshWeeklyObjective(Career& ioCareer);
PlayFabInterfaces::RefreshWeeklyObjectiveResult RefreshDailyObjective(Career& ioCareer);

}
