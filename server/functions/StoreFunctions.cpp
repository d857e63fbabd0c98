/*
 * Answers a user's store requests against his Career: trading influence for superstar tokens,
 * granting purchases, keeping bundle state, selling the footballer on offer and paying the VIP
 * reward. Records are read with Get and taken with Change before they are written, while
 * currencies move through the wallet. Where a request can be refused, the answer still carries the
 * wallet's result, built with false.
 */
#include "server/functions/StoreFunctions.h"

#include "club/FootballerDatabase.h"
#include "club/FootballerPackUserData.h"
#include "club/LegendsUserData.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "data/DesignData.h"
#include "data/StoreDesignData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/SoloPlayerOffer.h"
#include "economy/StoreUserData.h"
#include "server/ClubRecords.h"
#include "server/Shop.h"
#include "stadium/management/StadiumUserData.h"

using namespace PlayFabInterfaces;

MoneyConversionResult
CloudFunctions::RequestMoneyConversion(Career& ioCareer,
                                       const PlayFabInterfaces::RequestMoneyConversion& inRequest) {
    int64_t rate = ioCareer.rules.Get<DesignData>().superstarInfluenceToTokenConversion;
    // The target is the balance wanted, not the number of tokens to buy, so only the shortfall is
    // converted, rounded up to whole influence. With a rate of 10, a target of 32 and 5 tokens
    // held, 27 are missing: 3 influence buy 30 tokens and the balance ends at 35.
    int64_t missing = int64_t{inRequest.superstarTokenTarget} - ioCareer.wallet.Get(Currency::SuperstarToken);
    int64_t influence = (missing + rate - 1) / rate;
    if (missing <= 0) return {ioCareer.wallet.GetResult(true)}; // asked for again after a lost answer
    if (influence > ioCareer.wallet.Get(Currency::Influence)) return {ioCareer.wallet.GetResult(false)};
    ioCareer.wallet.Pay({{Currency::Influence, static_cast<int32_t>(influence)}});
    ioCareer.wallet.Earn(Currency::SuperstarToken, static_cast<int32_t>(influence * rate));
    return {ioCareer.wallet.GetResult(true)};
}

ParsePurchaseResult
CloudFunctions::RequestParsePurchases(Career& ioCareer,
                                      const PlayFabInterfaces::RequestParsePurchases& inRequest) {
    // The records go back whether or not the grant succeeded; financeResult carries the outcome.
    bool isGranted = Shop::Grant(ioCareer, inRequest.itemID, inRequest.bundleResetTimeTicks);
    return {.squadUserData = ioCareer.Get<SquadUserData>(),
            .stadiumUserData = ioCareer.Get<StadiumUserData>(),
            .financeResult = ioCareer.wallet.GetResult(isGranted),
            .storeUserData = ioCareer.Get<StoreUserData>(),
            .teamCustomisationUserData = ioCareer.Get<TeamCustomisationUserData>(),
            .footballerPackUserData = ioCareer.Get<FootballerPackUserData>(),
            .freeRewardUserData = ioCareer.Get<FreeRewardUserData>(),
            .playerUserData = ioCareer.Get<PlayerUserData>(),
            .legendsUserData = ioCareer.Get<LegendsUserData>()};
}

void CloudFunctions::RequestUpdateStoreBundlesData(
    Career& ioCareer, const PlayFabInterfaces::RequestUpdateStoreBundlesData& inRequest) {
    // All four values are replaced together, so a request has to carry the full state and not just
    // what changed.
    auto store = ioCareer.Change<StoreUserData>();
    store->bundlesSeen = inRequest.bundlesSeen;
    store->cohortBundleID = inRequest.cohortBundleID;
    store->cohortBundleExpiryTimeUTC = inRequest.cohortBundleExpiryTimeUTC;
    store->cohortBundlesTimeExpired = inRequest.cohortBundlesTimeExpired;
}

// Only for the footballer whom the store offers at the moment.
StoreSoloPlayerResult
CloudFunctions::RequestStoreSoloPlayer(Career& ioCareer,
                                       const PlayFabInterfaces::RequestStoreSoloPlayer& inRequest) {
    auto offer = Shop::FindSoloPlayer(ioCareer);
    // Payment comes last in the chain, so nothing is taken when there is no offer or it is for
    // somebody else. The price is the offer's own.
    bool isBought = offer && offer->footballer->id == inRequest.footballerID &&
                    ioCareer.wallet.Pay({{Currency::Influence, offer->cost}});
    if (isBought)
        ClubRecords::AddFootballer(*ioCareer.Change<SquadUserData>(), inRequest.footballerID,
                                   inRequest.footballerID, ioCareer.rules); // as he was shown
    return {ioCareer.wallet.GetResult(isBought), ioCareer.Get<SquadUserData>()};
}

VIPRewardResult CloudFunctions::RequestVIPReward(Career& ioCareer) {
    const auto& design = ioCareer.rules.Get<StoreDesignData>();
    auto store = ioCareer.Change<StoreUserData>();
    bool isDue = store->HasVIPPass(ioCareer.now) &&
                 ioCareer.now - DateTime(store->vipRewardInteractionTimeUTC) >= TimeSpan::Days(1);
    if (isDue) {
        // The wait starts again from now, not from when the reward fell due, so missed days are
        // not made up: three days away still bring one reward.
        store->vipRewardInteractionTimeUTC = ioCareer.now.ticks;
        ioCareer.wallet.Earn(Currency::Money, design.vipMoneyAmount);
        ioCareer.wallet.Earn(Currency::Influence, design.vipInfluenceAmount);
    }
    return {ioCareer.wallet.GetResult(isDue), store};
}
