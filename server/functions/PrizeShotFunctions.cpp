/*
 * Pays out prize shots and lets an advert reopen the day's basic one. The server draws the prize
 * itself from the user's id and FreeRewardUserData, and pays only if the request names the same
 * prize. That data also holds the dates and counters that CountShot changes, so the draw comes
 * first, then the count, then the payment.
 */
#include "server/functions/PrizeShotFunctions.h"

#include "club/FootballerDatabase.h"
#include "club/FootballerPackDatabase.h"
#include "club/FootballerPackUserData.h"
#include "club/SquadUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/FreeRewardDesignData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/PrizeShot.h"
#include "server/Adverts.h"
#include "server/Packs.h"
#include "server/Rewards.h"

using namespace PlayFabInterfaces;
using PrizeShot::Kind;

namespace {

void Give(Career& ioCareer, const PrizeShot::Prize& inPrize, const FootballerDatabaseEntry* inFootballer) {
    using enum PrizeShotRewardDatabase::RewardType;
    if (inFootballer) Packs::GiveFootballer(ioCareer, inFootballer->id, 1); // also into a full squad
    if (inPrize.itemType == Cash) ioCareer.wallet.Earn(Currency::Money, inPrize.itemValue);
    if (inPrize.itemType == Token) ioCareer.wallet.Earn(Currency::Influence, inPrize.itemValue);
    if (inPrize.itemType == Pack)
        Rewards::GivePacks(ioCareer, NameOf(static_cast<FootballerPackType>(inPrize.itemValue)),
                           inPrize.itemQuantity);
}

// Stores the day's midnight, since the next day begins for everybody at the same time.
void CountShot(FreeRewardUserData& ioData, Kind inKind, DateTime inNow) {
    if (inKind == Kind::Bought) {
        ioData.premiumPrizeShotAccessCount--;
        // Each further shot of a day is dated a tick earlier than the last one, which gives it another prize.
        int64_t today = inNow.Date().ticks, &last = ioData.premiumPrizeShotInteractionTimeUTC;
        // last refers to the stored field. Three shots on one day store today, today - 1 and today
        // - 2; on the next day the difference is a full day and 2 ticks, so the date starts
        // afresh.
        last = today - last < TimeSpan::ticksPerDay ? last - 1 : today;
        return;
    }
    ioData.prizeShotDailyCounter = inKind == Kind::Upgraded ? 0 : PrizeShot::GetDay(ioData, inNow) + 1;
    ioData.basicPrizeShotInteractionTimeUTC = inNow.Date().ticks;
}

}

PrizeShotRewardResult
CloudFunctions::RequestPrizeShotReward(Career& ioCareer,
                                       const PlayFabInterfaces::RequestPrizeShotReward& inRequest) {
    const Rules& rules = ioCareer.rules;
    auto data = ioCareer.Get<FreeRewardUserData>();
    Kind kind = PrizeShot::GetOpenKind(*data, rules.Get<FreeRewardDesignData>().maxDailyPrizeShotCounter,
                                       ioCareer.now);
    const PrizeShot::Prize* prize = PrizeShot::Draw(
        PrizeShot::GetWall(*rules.databases.prizeShotRewardDatabase, PrizeShot::IsPremium(kind),
                           ioCareer.Get<LeagueUserData>()->careerLeagueData->leagueID, ioCareer.account.id,
                           *data),
        ioCareer.account.id, *data);
    // prize may be null, so it is tested before its ID is read.
    bool isWon = kind != Kind::None && prize && prize->ID == inRequest.targetID;
    if (isWon) {
        // Has to be picked before CountShot changes the data that the choice is made from.
        const auto* footballer =
            PrizeShot::GetFootballer(*prize, *rules.databases.footballerDatabase, ioCareer.account.id, *data);
        CountShot(*ioCareer.Change<FreeRewardUserData>(), kind, ioCareer.now);
        Give(ioCareer, *prize, footballer);
    }
    return {ioCareer.wallet.GetResult(isWon), ioCareer.Get<FootballerPackUserData>(),
            ioCareer.Get<SquadUserData>(), data};
}

std::shared_ptr<FreeRewardUserData> CloudFunctions::RequestLuckyShotRetry(Career& ioCareer) {
    auto data = ioCareer.Change<FreeRewardUserData>();
    // The stored time is a midnight, so the difference is 0 for a shot taken today and a full day
    // for yesterday's.
    bool isTaken = ioCareer.now.Date() - DateTime(data->basicPrizeShotInteractionTimeUTC) < TimeSpan::Days(1);
    // Unlike the shot, the retry goes by the clock: used at 18:00, it is free again at 18:00 the
    // next day.
    bool isFree = ioCareer.now - DateTime(data->prizeShotRefreshAdTimeUTC) >= TimeSpan::Days(1);
    // An upgraded shot has ended the run of days, so it can't be taken again.
    if (isTaken && isFree && data->prizeShotDailyCounter > 0 && Adverts::Use(ioCareer)) {
        data->prizeShotRefreshAdTimeUTC = ioCareer.now.ticks;
        // With yesterday's midnight the shot no longer counts as taken today, and the run of days
        // gets no gap.
        data->basicPrizeShotInteractionTimeUTC = (ioCareer.now.Date() - TimeSpan::Days(1)).ticks;
        data->prizeShotDailyCounter--; // or the day would count twice
    }
    return data;
}
