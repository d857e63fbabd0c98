#include "server/functions/RewardFunctions.h"

#include "club/SquadUserData.h"
#include "data/StoreDesignData.h"
#include "economy/FreeRewardUserData.h"

using namespace PlayFabInterfaces;

ResetLeagueMatchTimerResult CloudFunctions::RequestResetLeagueMatchTimer(Career& ioCareer) {
    auto rewards = ioCareer.Change<FreeRewardUserData>();
    rewards->leagueSessionStartTimeUTC = ioCareer.now.ticks;
    rewards->currentLeagueRewardTier = 0;
    return {rewards, ioCareer.Get<SquadUserData>()};
}

ClaimMatchTicketResult CloudFunctions::RequestNewMatchTicket(Career& ioCareer) {
    const auto& design = ioCareer.rules.Get<StoreDesignData>();
    auto rewards = ioCareer.Change<FreeRewardUserData>();
    int64_t& due = rewards->matchTicketResetTimeUTC;
    int32_t tickets = ioCareer.wallet.Get(Currency::MatchTicket);
    bool isDue = due != 0 && due <= ioCareer.now.ticks;
    for (; due != 0 && due <= ioCareer.now.ticks; tickets++) {
        if (tickets < design.maximumTickets) ioCareer.wallet.Earn(Currency::MatchTicket, 1);
        due += TimeSpan::Seconds(design.ticketRechargeRateInSeconds).ticks;
        if (tickets + 1 >= design.maximumTickets) due = 0; // nothing to wait for
    }
    return {ioCareer.wallet.GetResult(isDue), rewards};
}
