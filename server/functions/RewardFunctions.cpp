#include "server/functions/RewardFunctions.h"

#include "club/FootballerPackUserData.h"
#include "club/LegendsUserData.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "data/StoreDesignData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/RewardDatabases.h"
#include "platform/base/EngineRandom.h"

using namespace PlayFabInterfaces;

namespace {

constexpr size_t objectiveCount = 3;

// So many of those whose key names the set.
std::vector<int32_t> DrawObjectives(std::string_view inSet, const Rules& inRules) {
    std::vector<int32_t> ids;
    if (const auto* database = inRules.databases.objectiveCriteriaDatabase.Get())
        for (const auto& entry : database->databaseEntries)
            if (entry.stringID.find(inSet) != std::string::npos) ids.push_back(entry.id);
    std::vector<int32_t> drawn;
    while (!ids.empty() && drawn.size() < objectiveCount) {
        auto id = ids.begin() + EngineRandom::Range(0, static_cast<int32_t>(ids.size()));
        drawn.push_back(*id);
        ids.erase(id);
    }
    return drawn;
}

RefreshWeeklyObjectiveResult MakeObjectivesAnswer(Career& ioCareer) {
    return {.playerUserData = ioCareer.Get<PlayerUserData>(),
            .freeRewardUserData = ioCareer.Get<FreeRewardUserData>(),
            .financesResult = ioCareer.wallet.GetResult(true),
            .footballerPackUserData = ioCareer.Get<FootballerPackUserData>(),
            .teamCustomisationUserData = ioCareer.Get<TeamCustomisationUserData>(),
            .legendsUserData = ioCareer.Get<LegendsUserData>()};
}

}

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

RefreshWeeklyObjectiveResult CloudFunctions::RefreshWeeklyObjective(Career& ioCareer) {
    auto rewards = ioCareer.Change<FreeRewardUserData>();
    if (ioCareer.now.ticks >= rewards->nextWeeklyObjectiveStartUTC) {
        DateTime today = ioCareer.now.Date();
        int32_t daysSinceMonday = (Number(today.Weekday()) + 6) % 7;
        rewards->weeklyObjectiveStartUTC = ioCareer.now.ticks;
        rewards->nextWeeklyObjectiveStartUTC = (today + TimeSpan::Days(7 - daysSinceMonday)).ticks;
        rewards->weeklyObjectives = DrawObjectives("weekly", ioCareer.rules);
        rewards->weeklyObjectivesCollected.clear();
        rewards->weekCounter++;
        ioCareer.Change<PlayerUserData>()->weeklyObjectiveStats = std::make_shared<PlayerStats>();
    }
    return MakeObjectivesAnswer(ioCareer);
}

RefreshWeeklyObjectiveResult CloudFunctions::RefreshDailyObjective(Career& ioCareer) {
    auto rewards = ioCareer.Change<FreeRewardUserData>();
    if (ioCareer.now.ticks >= rewards->nextDailyObjectiveStartUTC) {
        rewards->dailyObjectiveStartUTC = ioCareer.now.ticks;
        rewards->nextDailyObjectiveStartUTC = (ioCareer.now.Date() + TimeSpan::Days(1)).ticks;
        rewards->dailyObjectives = DrawObjectives("daily", ioCareer.rules);
        rewards->dailyObjectivesCollected.clear();
        rewards->dayCounter++;
        ioCareer.Change<PlayerUserData>()->dailyObjectiveStats = std::make_shared<PlayerStats>();
    }
    return MakeObjectivesAnswer(ioCareer);
}
