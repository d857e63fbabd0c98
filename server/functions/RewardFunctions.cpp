/*
 * Answers the game's requests for tickets, free money, packs, daily logins, match money, the
 * career road and objectives. A handler works on one Career, which carries the wallet, the rules,
 * the current time and the user's records. It tests whether the claim is due, pays into the wallet
 * or hands out packs, and returns the records with the new balances. Records are read through Get
 * and fetched through Change where they are written. Where an advert is needed, Adverts::Use comes
 * last among the conditions, so that a claim refused for another reason doesn't use one up.
 */
#include "server/functions/RewardFunctions.h"

#include "club/FootballerPackDatabase.h"
#include "club/FootballerPackUserData.h"
#include "club/LegendsUserData.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/FreeRewardDesignData.h"
#include "data/StadiumDesignData.h"
#include "data/StoreDesignData.h"
#include "economy/CareerXPUserData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/RewardDatabases.h"
#include "economy/StoreUserData.h"
#include "platform/base/RecordJson.h"
#include "server/Adverts.h"
#include "server/CareerRoad.h"
#include "server/Objectives.h"
#include "server/Packs.h"
#include "server/Rewards.h"
#include "stadium/management/StadiumDatabase.h"
#include "stadium/management/StadiumUserData.h"

using namespace PlayFabInterfaces;
using Objectives::Period;

namespace {

// Tiers 0 to 3 can pay. At tier 4 no reward is looked up until the global counter changes and sets
// the tier back to 0.
constexpr int32_t videosInACycle = 4;

bool IsVIP(Career& ioCareer) { return ioCareer.Get<StoreUserData>()->HasVIPPass(ioCareer.now); }

// Stops the wait for the next ticket if the club has all of them.
void StopWaitingWhenFull(Career& ioCareer) {
    // Zero means that no ticket is being waited for, and RequestNewMatchTicket grants nothing
    // while it is set. A balance above the maximum counts as full too.
    if (ioCareer.wallet.Get(Currency::MatchTicket) >= ioCareer.rules.Get<StoreDesignData>().maximumTickets)
        ioCareer.Change<FreeRewardUserData>()->matchTicketResetTimeUTC = 0;
}

using DailyReward = DailyLoginRewardDatabase::DailyRewardEntry;

// False if the reward is no currency.
bool TryPay(Wallet& ioWallet, const DailyReward& inReward) {
    using enum DailyLoginRewardDatabase::RewardType;
    // The size in the type's name plays no part in the payment; the amount is the entry's own
    // rewardValue.
    switch (inReward.rewardType) {
    case SmallCash:
    case MediumCash:
    case LargeCash:
        ioWallet.Earn(Currency::Money, inReward.rewardValue);
        return true;
    case SmallToken:
    case MediumToken:
    case LargeToken:
        ioWallet.Earn(Currency::Influence, inReward.rewardValue);
        return true;
    default:
        return false;
    }
}

// Currencies go through TryPay first, so the switch below only has to know the packs. For a pack,
// rewardValue is the number of packs and not an amount of money. A type that neither step knows
// throws instead of being skipped in silence.
void Give(Career& ioCareer, const DailyReward& inReward) {
    using enum DailyLoginRewardDatabase::RewardType;
    if (TryPay(ioCareer.wallet, inReward)) return;
    switch (inReward.rewardType) {
    case BasicFootballerPack:
        return Rewards::GivePacks(ioCareer, "Basic", inReward.rewardValue);
    case FootballerPack:
        return Rewards::GivePacks(ioCareer, ioCareer.rules.Get<FreeRewardDesignData>().dailyRewardPackType,
                                  inReward.rewardValue);
    default:
        throw std::logic_error("No daily reward gives this: " + NameOf(inReward.rewardType));
    }
}

// Serves both periods. The records are collected after the refresh, so that the answer shows what
// it changed.
RefreshWeeklyObjectiveResult RefreshObjectives(Period inPeriod, Career& ioCareer) {
    Objectives::Refresh(inPeriod, ioCareer);
    return {.playerUserData = ioCareer.Get<PlayerUserData>(),
            .freeRewardUserData = ioCareer.Get<FreeRewardUserData>(),
            .financesResult = ioCareer.wallet.GetResult(true),
            .footballerPackUserData = ioCareer.Get<FootballerPackUserData>(),
            .teamCustomisationUserData = ioCareer.Get<TeamCustomisationUserData>(),
            .legendsUserData = ioCareer.Get<LegendsUserData>()};
}

// A claim that comes again after a lost answer gets the same records, and pays nothing.
ClaimWeeklyObjectiveRewardResult ClaimObjective(Period inPeriod, int32_t inObjectiveID, Career& ioCareer) {
    // The claim has to run before the answer is put together, as the balances and records are read
    // from the career afterwards.
    Objectives::Claim(inPeriod, inObjectiveID, ioCareer);
    return {.financesResult = ioCareer.wallet.GetResult(true),
            .freeRewardUserData = ioCareer.Get<FreeRewardUserData>(),
            .footballerPackUserData = ioCareer.Get<FootballerPackUserData>(),
            .teamCustomisationUserData = ioCareer.Get<TeamCustomisationUserData>(),
            .legendsUserData = ioCareer.Get<LegendsUserData>()};
}

// Both kinds of road claim answer with the same fields, so one template fills either result type.
// Call it after the claim, because it reads the balances and records as they are at that moment.
template <class Answer> Answer MakeRoadAnswer(Career& ioCareer, const CareerRoad::OpenedPack& inPack) {
    return {.careerXPUserData = ioCareer.Get<CareerXPUserData>(),
            .teamCustomisationUserData = ioCareer.Get<TeamCustomisationUserData>(),
            .squadUserData = ioCareer.Get<SquadUserData>(),
            .financeResult = ioCareer.wallet.GetResult(true),
            .openPackResult = inPack,
            .footballerPackUserData = ioCareer.Get<FootballerPackUserData>(),
            .teamUserData = ioCareer.Get<TeamUserData>(),
            .playerUserData = ioCareer.Get<PlayerUserData>()};
}

}

// Starts a new league session once the cooldown has passed since the last start, and puts the
// reward tier back to 0. Before that the records are returned as they are.
ResetLeagueMatchTimerResult CloudFunctions::RequestResetLeagueMatchTimer(Career& ioCareer) {
    auto rewards = ioCareer.Get<FreeRewardUserData>();
    auto period =
        TimeSpan::Seconds(ioCareer.rules.Get<FreeRewardDesignData>().leagueMatchRewardCooldownSeconds);
    if (ioCareer.now - DateTime(rewards->leagueSessionStartTimeUTC) >= period) {
        // Called for its effect alone: the lines below write through the pointer from Get, which
        // relies on both calls giving the same record.
        ioCareer.Change<FreeRewardUserData>();
        rewards->leagueSessionStartTimeUTC = ioCareer.now.ticks;
        rewards->currentLeagueRewardTier = 0;
    }
    return {rewards, ioCareer.Get<SquadUserData>()};
}

// Grants every ticket that has fallen due since the last call, not just one. The due time moves on
// by whole recharge periods from its old value and not from now, so a part of a period isn't lost.
// With a period of 100 seconds, one ticket of five, a due time of 100 and the clock at 250, it
// grants tickets for 100 and 200 and leaves 300 as the next due time.
ClaimMatchTicketResult CloudFunctions::RequestNewMatchTicket(Career& ioCareer) {
    const auto& design = ioCareer.rules.Get<StoreDesignData>();
    auto rewards = ioCareer.Change<FreeRewardUserData>();
    int64_t& due = rewards->matchTicketResetTimeUTC;
    int32_t tickets = ioCareer.wallet.Get(Currency::MatchTicket);
    // Has to be worked out before the loop, which moves the due time on or clears it.
    bool isDue = due != 0 && due <= ioCareer.now.ticks;
    // The local count goes up with each period and ends the wait at the maximum. With 3 of 5
    // tickets and a long absence, two passes earn two tickets, and the second clears the due time.
    // If the club is already full, one pass clears it and earns nothing.
    for (; due != 0 && due <= ioCareer.now.ticks; tickets++) {
        if (tickets < design.maximumTickets) ioCareer.wallet.Earn(Currency::MatchTicket, 1);
        due += TimeSpan::Seconds(design.ticketRechargeRateInSeconds).ticks;
        if (tickets + 1 >= design.maximumTickets) due = 0; // nothing to wait for
    }
    return {ioCareer.wallet.GetResult(isDue), rewards};
}

// Gives tickets for an advert, with a cooldown of its own that is separate from the recharge time.
// Nothing happens during the cooldown or when no ticket is missing.
ClaimMatchTicketResult CloudFunctions::RequestNewMatchTicketFromAd(Career& ioCareer) {
    const auto& design = ioCareer.rules.Get<StoreDesignData>();
    auto rewards = ioCareer.Change<FreeRewardUserData>();
    int32_t missing = design.maximumTickets - ioCareer.wallet.Get(Currency::MatchTicket);
    bool isDue =
        ioCareer.now.ticks > rewards->matchTickerAdViewResetTimeUTC && missing > 0 && Adverts::Use(ioCareer);
    if (isDue) {
        // The advert never lifts the balance over the maximum: if it gives 3 and only 1 is
        // missing, 1 is earned.
        ioCareer.wallet.Earn(Currency::MatchTicket, std::min(design.ticketsGainedFromAd, missing));
        rewards->matchTickerAdViewResetTimeUTC =
            (ioCareer.now + TimeSpan::Seconds(design.ticketAdViewRechargRateInSeconds)).ticks;
        StopWaitingWhenFull(ioCareer);
    }
    return {ioCareer.wallet.GetResult(isDue), rewards};
}

// The first refill is free.
ClaimMatchTicketResult CloudFunctions::RequestRefillTickets(Career& ioCareer) {
    const auto& design = ioCareer.rules.Get<StoreDesignData>();
    auto rewards = ioCareer.Change<FreeRewardUserData>();
    int32_t missing = design.maximumTickets - ioCareer.wallet.Get(Currency::MatchTicket);
    // The price is for each missing ticket: 3 missing at 10 each cost 30. A free refill still goes
    // through Pay, with a cost of 0.
    int32_t cost = rewards->hasClaimedFreeRefill ? design.refillTicketsCost * missing : 0;
    // The test for missing tickets comes first, so a balance above the maximum never reaches Pay
    // with a negative cost.
    bool isPaid = missing > 0 && ioCareer.wallet.Pay({{Currency::Influence, cost}});
    if (isPaid) {
        // Set only after a refill has gone through, so asking with full tickets doesn't use up the
        // free one.
        rewards->hasClaimedFreeRefill = true;
        ioCareer.wallet.Earn(Currency::MatchTicket, missing);
        StopWaitingWhenFull(ioCareer);
    }
    return {ioCareer.wallet.GetResult(isPaid), rewards};
}

// Pays the stadium's income once the cooldown has passed. The next cooldown runs from the moment
// of the claim, so time waited beyond it isn't carried over.
FreeMoneyResult CloudFunctions::RequestFreeStadiumMoney(Career& ioCareer) {
    const Rules& rules = ioCareer.rules;
    auto rewards = ioCareer.Change<FreeRewardUserData>();
    TimeSpan cooldown = TimeSpan::Seconds(rules.Get<FreeRewardDesignData>().stadiumFreeMoneyCooldownSeconds);
    bool isDue = ioCareer.now - DateTime(rewards->freeStadiumMoneyInteractionTimeUTC) >= cooldown;
    if (isDue) {
        rewards->freeStadiumMoneyInteractionTimeUTC = ioCareer.now.ticks;
        ioCareer.wallet.Earn(Currency::Money, ioCareer.Get<StadiumUserData>()->GetIncome(
                                                  rules.Get<StadiumDesignData>(),
                                                  *rules.databases.stadiumDatabase, ioCareer.now));
    }
    return {ioCareer.wallet.GetResult(isDue), rewards};
}

// Pays the next reward in the cycle of advert videos. The user's tier says how many have been
// taken, and the title data holds the counter that starts a new cycle for everybody.
VideoRewardResult CloudFunctions::RequestVideoReward(Career& ioCareer) {
    const Rules& rules = ioCareer.rules;
    auto global = FromJsonText<FreeRewardGlobalData>(
        rules.GetTitleData(FreeRewardGlobalData::Type().name, ioCareer.now).value(), JsonForm::Stored);
    auto rewards = ioCareer.Change<FreeRewardUserData>();
    // Stores the global counter and compares it with the one the user had before. If they differ,
    // a new cycle has begun since the last request, and the tier starts again at 0.
    if (std::exchange(rewards->videoUserRefreshCounter, global->videoGlobalRefreshCounter) !=
        global->videoGlobalRefreshCounter)
        rewards->currentVideoRewardTier = 0;
    std::optional<FreeRewardDesignData::VideoRewardEntry> reward;
    if (rewards->currentVideoRewardTier < videosInACycle)
        reward = rules.Get<FreeRewardDesignData>().GetCurrentEntry(
            ioCareer.Get<LeagueUserData>()->highestLeagueReached, rewards->currentVideoRewardTier, *global);
    // The advert is used only when there is a reward to pay for. Without one the reward is
    // dropped, so the tier stays where it is and the answer reports no success.
    if (reward && !Adverts::Use(ioCareer)) reward.reset();
    if (reward) {
        rewards->currentVideoRewardTier++;
        using enum PrizeShotRewardDatabase::RewardType;
        if (reward->itemType == Cash) ioCareer.wallet.Earn(Currency::Money, reward->itemValue);
        if (reward->itemType == Token) ioCareer.wallet.Earn(Currency::Influence, reward->itemValue);
        // For a pack, itemValue is the number of a FootballerPackType, whose name is the pack's
        // name, and itemQuantity says how many are given.
        if (reward->itemType == Pack)
            Rewards::GivePacks(ioCareer, NameOf(static_cast<FootballerPackType>(reward->itemValue)),
                               reward->itemQuantity);
    }
    return {ioCareer.wallet.GetResult(reward.has_value()), rewards, ioCareer.Get<FootballerPackUserData>()};
}

// The run of days goes on with each claim, and starts again after a day without one.
DailyLoginRewardResult
CloudFunctions::RequestDailyLoginReward(Career& ioCareer,
                                        const PlayFabInterfaces::RequestDailyLoginReward& inRequest) {
    const auto& days = ioCareer.rules.databases.dailyLoginRewardDatabase->data;
    // Runs before the counter and the claim time are read below, since the day to pay depends on
    // them.
    Rewards::StartLoginRun(ioCareer);
    auto rewards = ioCareer.Change<FreeRewardUserData>();
    auto count = static_cast<int32_t>(days.size());
    // Counts from midnight to midnight, because a claim stores the date without the time. A claim
    // at 23:50 can be followed by another at 00:10.
    TimeSpan passed = ioCareer.now.Date() - DateTime(rewards->dailyLoginInteractionTimeUTC);
    // An advert reward doesn't depend on the pass, so such a request is handled as one without it.
    bool isPaid = false, isVIP = IsVIP(ioCareer) && !inRequest.isAdReward;
    // The copy has to be taken before anything is paid, or it would already hold today's reward.
    Wallet withoutPass = ioCareer.wallet; // so that the game can show what the pass adds
    // After today's claim the counter already points at tomorrow, so adding count - 1 before the
    // remainder steps one day back. With 7 days and a counter of 3, today is day 2 if claimed and
    // day 3 if not; a counter of 0 after a claim gives day 6.
    if (inRequest.isAdReward) {
        // For any day of the run up to today. Today is the next one to claim, or has just been claimed.
        int32_t today = (rewards->dailyLoginCounter + (passed < TimeSpan::Days(1) ? count - 1 : 0)) % count;
        auto& claimed = rewards->dailyLoginAdClaimed;
        int32_t day = inRequest.adRewardIndex;
        // The day must lie between 0 and today and must not be in the claimed list, which is what
        // stops a second payment.
        isPaid = day >= 0 && day <= today && std::ranges::find(claimed, day) == claimed.end() &&
                 Adverts::Use(ioCareer);
        if (isPaid) {
            for (const auto& reward : days.at(static_cast<size_t>(day)).adRewards)
                Give(ioCareer, reward);
            claimed.push_back(day);
        }
    } else if (passed >= TimeSpan::Days(1)) {
        // The remainder keeps the index inside the list even if the stored counter was saved when
        // the list was longer.
        const auto& day = days.at(static_cast<size_t>(rewards->dailyLoginCounter % count));
        for (const auto& reward : isVIP ? day.vipRewards : day.freeRewards)
            Give(ioCareer, reward);
        // Brings the copy to the balance that the free reward alone would have given. Packs are
        // passed over, as TryPay handles currencies only.
        for (const auto& reward : day.freeRewards)
            TryPay(withoutPass, reward);
        rewards->dailyLoginCounter = (rewards->dailyLoginCounter + 1) % count;
        // Midnight: the next day begins for everybody at the same time.
        rewards->dailyLoginInteractionTimeUTC = ioCareer.now.Date().ticks;
        rewards->totalDaysPlayedCounter++;
        isPaid = true;
    }
    auto balances = ioCareer.wallet.GetResult(isPaid);
    // With the pass, the first balances are those without it and the second are the real ones.
    // Otherwise the first are the real ones and the second is null.
    return {isVIP ? withoutPass.GetResult(isPaid) : balances, isVIP ? balances : nullptr, rewards,
            ioCareer.Get<SquadUserData>(), ioCareer.Get<FootballerPackUserData>()};
}

// Gives one pack for each full target of matches. A target of 0 or less gives nothing.
DailyPackResult CloudFunctions::RequestMatchPrizePack(Career& ioCareer) {
    auto rewards = ioCareer.Change<FreeRewardUserData>();
    if (rewards->matchPrizeTarget > 0 && rewards->matchPrizeCount >= rewards->matchPrizeTarget) {
        // With 7 matches and a target of 5, 2 stay for the next pack. The old target has to be
        // taken off before the next line replaces it.
        rewards->matchPrizeCount -= rewards->matchPrizeTarget; // later matches count for the next one
        rewards->matchPrizeTarget = ioCareer.rules.Get<FreeRewardDesignData>().matchPrizeTarget;
        Rewards::GivePacks(ioCareer, "Free", 1);
    }
    return {.rewardUserData = rewards,
            .squadUserData = ioCareer.Get<SquadUserData>(),
            .footballerPackUserData = ioCareer.Get<FootballerPackUserData>()};
}

// Rebuilds the list of claimed matches from those claimed before and those newly marked, and pays
// for the difference. Marks beyond the number of matches played are ignored, and a list of marks
// that is too short counts as unmarked.
DailyMatchRewardResult
CloudFunctions::RequestClaimMatchReward(Career& ioCareer,
                                        const PlayFabInterfaces::RequestDailyMatchReward& inRequest) {
    auto rewards = ioCareer.Change<FreeRewardUserData>();
    auto isMarked = [](const std::vector<bool>& marks, int32_t index) {
        return index < std::ssize(marks) && marks[static_cast<size_t>(index)];
    };
    // A claimed match is paid in full, whichever part of it was marked, as all are worth the same. Without
    // the VIP pass, the pass's part can still be claimed once the user has one.
    bool isVIP = IsVIP(ioCareer);
    // The second name is a reference into the record, so adding to it or erasing from it changes
    // what is stored.
    std::vector<int32_t> claimed, &withoutPass = rewards->matchCashWithoutPass;
    for (int32_t i = 0; i < rewards->matchCashBonusCounter; i++) {
        bool isNew = !rewards->IsMatchCashClaimed(i);
        if (isNew && !isMarked(inRequest.collected, i) && !isMarked(inRequest.collectedVIP, i)) continue;
        claimed.push_back(i);
        if (isNew && !isVIP) withoutPass.push_back(i);
    }
    // Claimed matches are in the new list again, so only the growth is paid: with 2 paid before
    // and 1 newly marked, the list holds 3 and the count is 1.
    int32_t count = static_cast<int32_t>(claimed.size()) - rewards->matchCashClaimCounter, countForPass = 0;
    rewards->matchCashClaimCounter += count;
    rewards->matchCashClaimed = std::move(claimed);
    // Pays the pass's part for matches claimed earlier without it. erase_if returns how many it
    // removed, and a removed match can't be counted again. New matches of a user with the pass
    // were never added to this list, so they aren't counted twice.
    if (isVIP)
        countForPass = static_cast<int32_t>(
            std::erase_if(withoutPass, [&](int32_t i) { return isMarked(inRequest.collectedVIP, i); }));
    Rewards::PayMatchMoney(ioCareer, count, countForPass);
    bool isOver = Rewards::SettleMatchMoney(ioCareer);
    return {.leagueUserData = ioCareer.Get<LeagueUserData>(),
            .financeResult = ioCareer.wallet.GetResult(isOver || count + countForPass > 0)};
}

// Opens the tutorial pack once. The exchange sets the flag and tells whether it was set before; on
// a later request the answer carries the records but no newly opened pack.
TutorialPackResult CloudFunctions::RequestTutorialPack(Career& ioCareer) {
    TutorialPackResult answer;
    if (!std::exchange(ioCareer.Change<OpenedPacksUserData>()->hasOpenedTutorialPack, true))
        answer.openPackResult = Packs::Open(ioCareer, "Tutorial");
    answer.rewardUserData = ioCareer.Get<FreeRewardUserData>();
    answer.squadUserData = ioCareer.Get<SquadUserData>();
    answer.footballerPackUserData = ioCareer.Get<FootballerPackUserData>();
    return answer;
}

// One pack a day, whichever variant is taken.
DailyPackResult CloudFunctions::RequestDailyPack(Career& ioCareer,
                                                 const PlayFabInterfaces::RequestDailyPack& inRequest) {
    DailyPackResult answer{.proPack = IsVIP(ioCareer)};
    auto rewards = ioCareer.Get<FreeRewardUserData>();
    // Compares dates, so the pack is due again at midnight and not 24 hours after the last one. A
    // full squad doesn't use up the day.
    bool isDue = ioCareer.now.Date() - DateTime(rewards->dailyPackInteractionTimeUTC) >= TimeSpan::Days(1);
    if (isDue && !Packs::IsSquadFull(ioCareer)) {
        // With the VIP pass no advert is needed.
        answer.videoRewardPack = inRequest.rewardVideoSeen && (answer.proPack || Adverts::Use(ioCareer));
        ioCareer.Change<FreeRewardUserData>()->dailyPackInteractionTimeUTC = ioCareer.now.Date().ticks;
        // The two choices make four pack names: "Daily", "DailyVideo", "VIPDaily" and
        // "VIPDailyVideo". If an advert was reported but can't be used, the user still gets the
        // plain pack.
        answer.openPackResult = Packs::Open(ioCareer, std::string(answer.proPack ? "VIPDaily" : "Daily") +
                                                          (answer.videoRewardPack ? "Video" : ""));
    }
    answer.rewardUserData = rewards;
    answer.squadUserData = ioCareer.Get<SquadUserData>();
    answer.footballerPackUserData = ioCareer.Get<FootballerPackUserData>();
    return answer;
}

// Reports a watched advert to Adverts. The claims that need one ask for it later through
// Adverts::Use.
std::shared_ptr<PlayerUserData> CloudFunctions::OnAdViewedComplete(Career& ioCareer) {
    Adverts::Count(ioCareer);
    return ioCareer.Get<PlayerUserData>();
}

ClaimCareerXPRewardsResult
CloudFunctions::RequestClaimCareerXPRewards(Career& ioCareer,
                                            const PlayFabInterfaces::RequestClaimCareerXPRewards& inRequest) {
    // The claim comes first because the answer also reads the wallet and the squad, which must
    // show its result.
    auto pack = CareerRoad::Claim(ioCareer, inRequest.careerXPEntryID, inRequest.careerXPEntryOption,
                                  inRequest.watchedAd);
    return MakeRoadAnswer<ClaimCareerXPRewardsResult>(ioCareer, pack);
}

ClaimGeneratedXPRewardsResult CloudFunctions::RequestClaimGeneratedXPRewards(
    Career& ioCareer, const PlayFabInterfaces::RequestClaimGeneratedXPRewards& inRequest) {
    auto pack = CareerRoad::ClaimGenerated(ioCareer, inRequest.generatedXPEntryOption, inRequest.watchedAd);
    return MakeRoadAnswer<ClaimGeneratedXPRewardsResult>(ioCareer, pack);
}

RefreshWeeklyObjectiveResult CloudFunctions::RefreshWeeklyObjective(Career& ioCareer) {
    return RefreshObjectives(Period::Week, ioCareer);
}
// The same path as for the week; only the period differs, and the result type is shared.
RefreshWeeklyObjectiveResult CloudFunctions::RefreshDailyObjective(Career& ioCareer) {
    return RefreshObjectives(Period::Day, ioCareer);
}
ClaimWeeklyObjectiveRewardResult
CloudFunctions::ClaimWeeklyObjectiveReward(Career& ioCareer,
                                           const RequestWeeklyObjectiveFunction& inRequest) {
    return ClaimObjective(Period::Week, inRequest.objectiveID, ioCareer);
}
ClaimWeeklyObjectiveRewardResult
CloudFunctions::ClaimDailyObjectiveReward(Career& ioCareer, const RequestDailyObjectiveFunction& inRequest) {
    return ClaimObjective(Period::Day, inRequest.objectiveID, ioCareer);
}
