/*
 * Draws the footballers of the Fortune pack, and opens or sells packs. The draw is kept in
 * FootballerPackUserData, where a purchase of that pack looks for it, so
 * GenerateFortunePackPlayers has to have filled it before. A refused purchase answers with a null
 * pack and the current store data, while the other calls leave most of the work to Packs.
 */
#include "server/functions/PackFunctions.h"

#include "club/FootballerDatabase.h"
#include "club/FootballerPackUserData.h"
#include "club/FootballerUpgradeDatabase.h"
#include "club/SquadUserData.h"
#include "economy/StoreUserData.h"
#include "platform/base/RandomUtility.h"
#include "server/Adverts.h"
#include "server/Packs.h"
#include "server/Shop.h"

using namespace PlayFabInterfaces;

std::shared_ptr<FootballerPackUserData> CloudFunctions::GenerateFortunePackPlayers(Career& ioCareer) {
    auto squad = ioCareer.Get<SquadUserData>();
    if (!ioCareer.Get<FootballerPackUserData>()->IsFortuneOfferOver(*squad, ioCareer.rules.databases,
                                                                    ioCareer.now))
        return ioCareer.Get<FootballerPackUserData>();
    auto packs = ioCareer.Change<FootballerPackUserData>();
    std::vector<int32_t> candidates;
    for (auto* list : {&squad->startingEleven, &squad->subFootballers, &squad->reserveFootballers})
        for (const auto& footballer : *list)
            if (!FootballerPackUserData::IsAtTop(*footballer, ioCareer.rules.databases))
                candidates.push_back(footballer->id);
    GameUtility::RandomiseList(candidates, RandomUtility::GlobalRandom());
    // A squad with fewer footballers to upgrade leaves a shorter list.
    // RequestPurchaseFootballerPack then refuses the Fortune pack, since it asks for exactly
    // fortuneCount ids.
    candidates.resize(std::min(candidates.size(), FootballerPackUserData::fortuneCount));
    packs->fortunePackFootballerIDs = candidates;
    packs->fortunePackRerollUTC = ioCareer.now.ticks;
    return packs;
}

std::shared_ptr<OpenFootballerPackResult>
CloudFunctions::RequestOpenFootballerPack(Career& ioCareer,
                                          const PlayFabInterfaces::RequestOpenFootballerPack& inRequest) {
    return Packs::OpenHeld(ioCareer, inRequest.key);
}

PurchaseFootballerPackResult CloudFunctions::RequestPurchaseFootballerPack(
    Career& ioCareer, const PlayFabInterfaces::RequestPurchaseFootballerPack& inRequest) {
    const std::string& pack = inRequest.footballerPackID;
    bool isOnOffer =
        pack != "Fortune" || ioCareer.Get<FootballerPackUserData>()->fortunePackFootballerIDs.size() ==
                                 FootballerPackUserData::fortuneCount;
    // PayAtOnce has to stay last: it takes the payment, and a test that failed after it would
    // leave the user without a pack.
    if (!isOnOffer || Packs::IsSquadFull(ioCareer) ||
        !Shop::IsPack(ioCareer.rules, inRequest.storeItemID, pack) ||
        !Shop::PayAtOnce(ioCareer, inRequest.storeItemID))
        return {nullptr, ioCareer.Get<StoreUserData>()};
    return {Packs::Open(ioCareer, pack), ioCareer.Get<StoreUserData>()};
}

std::shared_ptr<SquadUserData> CloudFunctions::RequestAddFootballersFromPack(
    Career& ioCareer, const PlayFabInterfaces::RequestAddFootballersFromPack& inRequest) {
    // The order keeps an empty request from using up an advert. If nothing is earned, AddWaiting
    // still runs, but with an empty list.
    bool isEarned = !inRequest.entries.empty() && Adverts::Use(ioCareer);
    Packs::AddWaiting(ioCareer, isEarned ? inRequest.entries : decltype(inRequest.entries)());
    return ioCareer.Get<SquadUserData>();
}
