/*
 * Pays out two kinds of legend gifts. Both claims run the same way: test whether the gift is due,
 * note the claim in LegendsUserData, then pay through the wallet, the packs or the squad. A claim
 * that isn't due changes nothing, and its answer is built with a wallet result of false.
 */
#include "server/functions/LegendFunctions.h"

#include "club/FootballerPackUserData.h"
#include "club/LegendRewardsDatabase.h"
#include "club/LegendsUserData.h"
#include "club/SquadUserData.h"
#include "data/FreeRewardDesignData.h"
#include "server/ClubRecords.h"
#include "server/Rewards.h"

using namespace PlayFabInterfaces;

namespace {

// Each type reads rewardData in its own way: as an amount, a pack name or a footballer id.
// std::stoi throws on text that doesn't start with a number.
void Give(Career& ioCareer, const LegendRewardsEntry& inStep) {
    using enum LegendRewardsEntry::RewardType;
    switch (inStep.rewardType) {
    case Tokens:
        return ioCareer.wallet.Earn(Currency::Influence, std::stoi(inStep.rewardData));
    case SoftCurrency:
        return ioCareer.wallet.Earn(Currency::Money, std::stoi(inStep.rewardData));
    case Pack:
        return Rewards::GivePacks(ioCareer, inStep.rewardData, 1);
    case LegendPlayer:
        // Needs no braces only because no case label follows; one added below could not jump past
        // this initialisation.
        int32_t id = std::stoi(inStep.rewardData);
        // With the id as seed he looks as he was shown.
        ClubRecords::AddFootballer(*ioCareer.Change<SquadUserData>(), id, id, ioCareer.rules);
    }
}

}

ClaimLegendsRewardResult CloudFunctions::ClaimLegendsReward(Career& ioCareer,
                                                            const ClaimLegendsRewardRequest& inRequest) {
    const LegendRewardsDatabase& track = *ioCareer.rules.databases.legendRewardsDatabase;
    auto data = ioCareer.Get<LegendsUserData>();
    bool isDue = data->CanClaim(inRequest.rewardID, track);
    if (isDue) {
        ioCareer.Change<LegendsUserData>()->claimedRewards.push_back(inRequest.rewardID);
        // The result of find isn't compared with the end, so CanClaim must be true only for ids
        // that the track holds.
        Give(ioCareer, *std::ranges::find(track.data, inRequest.rewardID, &LegendRewardsEntry::id));
    }
    return {ioCareer.wallet.GetResult(isDue), ioCareer.Get<FootballerPackUserData>(),
            ioCareer.Get<SquadUserData>(), data};
}

ClaimLegendBundleRewardsResult
CloudFunctions::ClaimLegendBundleRewards(Career& ioCareer, const ClaimLegendBundleRewardsRequest& inRequest) {
    const auto& gifts = ioCareer.rules.Get<FreeRewardDesignData>().legendFreeRewards;
    // A negative index turns into a huge one here, so -1 fails the test against gifts.size().
    auto index = static_cast<size_t>(inRequest.rewardIndex);
    auto data = ioCareer.Get<LegendsUserData>();
    bool isDue = data->CanClaimBundleGift(inRequest.rewardIndex) && index < gifts.size();
    if (isDue) {
        ioCareer.Change<LegendsUserData>()->bundleUpsellFreeRewardsClaimed->push_back(inRequest.rewardIndex);
        data->legendPoints += gifts[index].legendPoints;
        ioCareer.wallet.Earn(Currency::Influence, gifts[index].hardCurrency);
        ioCareer.wallet.Earn(Currency::Money, gifts[index].softCurrency);
    }
    return {ioCareer.wallet.GetResult(isDue), data};
}
