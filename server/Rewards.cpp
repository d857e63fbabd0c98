/*
 * Turns rewards into changes of a club's records and wallet. Both forms of Give sort a reward by
 * its type and pass it on to the wallet, GivePacks, Unlock or the career road. The money for
 * matches is counted in FreeRewardUserData; SettleMatchMoney works out what is still owed there,
 * pays it through PayMatchMoney and then clears the counters. StartLoginRun resets the login
 * calendar in the same record.
 */
#include "server/Rewards.h"

#include "club/FootballerPackUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "data/FreeRewardDesignData.h"
#include "economy/CareerXPUserData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/StoreUserData.h"
#include "platform/base/Numbers.h"
#include "server/Career.h"
#include "server/CareerRoad.h"

using PlayFabInterfaces::FreeRewardDesignData;

void Rewards::GivePacks(Career& ioCareer, const std::string& inKey, int32_t inAmount) {
    if (inAmount <= 0) return;
    auto& packs = ioCareer.Change<FootballerPackUserData>()->packs;
    // There is one entry for each key, so more packs of a kind only raise its amount.
    auto pack = std::ranges::find(packs, inKey, &FootballerPackUserDataEntry::key);
    if (pack != packs.end())
        pack->amount += inAmount;
    else
        packs.push_back({.key = inKey, .amount = inAmount});
}

void Rewards::PayMatchMoney(Career& ioCareer, int32_t inCount, int32_t inCountForPass) {
    bool isVIP = ioCareer.Get<StoreUserData>()->HasVIPPass(ioCareer.now);
    // A pass doubles the money for new matches and adds the second half for those claimed without
    // it. For 3 new matches and 2 earlier ones that makes 8 parts with a pass, and 3 without.
    int32_t parts = isVIP ? 2 * inCount + inCountForPass : inCount;
    if (parts > 0)
        ioCareer.wallet.Earn(Currency::Money,
                             parts * ioCareer.rules.Get<FreeRewardDesignData>().matchCashAmount);
}

bool Rewards::SettleMatchMoney(Career& ioCareer) {
    auto rewards = ioCareer.Get<FreeRewardUserData>();
    DateTime end = DateTime(rewards->matchCashInteractionTimeUTC) +
                   TimeSpan::Hours(ioCareer.rules.Get<FreeRewardDesignData>().matchCashCooldownHours);
    // While the hours run, nothing is settled and the user can still collect.
    if (ioCareer.now <= end) return false;
    // A pass that was bought after these hours doesn't count for what was claimed in them.
    bool isPassLate = ioCareer.Get<StoreUserData>()->vipPassPurchaseTimeUTC > end.ticks;
    PayMatchMoney(ioCareer, rewards->matchCashBonusCounter - rewards->matchCashClaimCounter,
                  isPassLate ? 0 : static_cast<int32_t>(rewards->matchCashWithoutPass.size()));
    // Cleared only after the payment, which is worked out from these counters. The time stays as
    // it is, so another call gets this far again but finds nothing left to pay.
    rewards = ioCareer.Change<FreeRewardUserData>();
    rewards->matchCashBonusCounter = rewards->matchCashClaimCounter = 0;
    rewards->matchCashClaimed.clear();
    rewards->matchCashWithoutPass.clear();
    return true;
}

void Rewards::StartLoginRun(Career& ioCareer) {
    auto rewards = ioCareer.Get<FreeRewardUserData>();
    // Counts from the midnight that began today, so the hour of this login makes no difference.
    TimeSpan passed = ioCareer.now.Date() - DateTime(rewards->dailyLoginInteractionTimeUTC);
    bool waitsForFirst = rewards->dailyLoginInteractionTimeUTC == 0;
    // A run that has begun may go a day without a claim being due; one whose counter is 0 restarts
    // a day earlier. With a time of Monday at midnight and a counter of 3, Tuesday keeps the run
    // and Wednesday resets it.
    if (waitsForFirst || passed < TimeSpan::Days(rewards->dailyLoginCounter == 0 ? 1 : 2)) return;
    ioCareer.Change<FreeRewardUserData>();
    rewards->dailyLoginInteractionTimeUTC = 0;
    rewards->dailyLoginCounter = 0;
    rewards->dailyLoginAdClaimed.clear();
}

void Rewards::Unlock(std::optional<std::vector<int32_t>>& ioOwned, int32_t inID) {
    // A club that owns nothing of this kind may have no list yet, so it is created first.
    std::vector<int32_t>& ids = ioOwned ? *ioOwned : ioOwned.emplace();
    if (std::ranges::find(ids, inID) == ids.end()) ids.push_back(inID);
}

void Rewards::Give(Career& ioCareer, const RewardItemData& inReward) {
    // Takes a pointer to the list's member, so that emblems, kits and cosmetics share the code. An
    // item id that isn't a number unlocks nothing.
    auto unlock = [&](TeamCustomisationUserData::Ids TeamCustomisationUserData::*owned) {
        if (auto id = Numbers::ParseInt(inReward.itemID))
            Unlock((*ioCareer.Change<TeamCustomisationUserData>()).*owned, static_cast<int32_t>(*id));
    };
    switch (inReward.itemType) {
    case RewardItemType::SC:
        return ioCareer.wallet.Earn(Currency::Money, inReward.amount);
    case RewardItemType::HC:
        return ioCareer.wallet.Earn(Currency::Influence, inReward.amount);
    case RewardItemType::ST:
        return ioCareer.wallet.Earn(Currency::SuperstarToken, inReward.amount);
    case RewardItemType::Pack:
        return GivePacks(ioCareer, inReward.itemID, inReward.amount);
    case RewardItemType::Emblem:
        return unlock(&TeamCustomisationUserData::unlockedEmblemIDs);
    case RewardItemType::Kit:
        return unlock(&TeamCustomisationUserData::unlockedKitStyleIDs);
    case RewardItemType::Cosmetic:
        return unlock(&TeamCustomisationUserData::unlockedCosmeticsIDs);
    }
}

void Rewards::Give(Career& ioCareer, const CompetitionsDatabase::CompetitionReward& inReward) {
    using enum CompetitionsDatabase::ItemType;
    for (size_t i = 0; i < inReward.rewardType.size(); i++) {
        // Types and strings belong together by position. The string is a pack's key for PackID and
        // an amount for the others; a missing string or one that isn't a number throws.
        const std::string& text = inReward.rewardString.at(i);
        if (inReward.rewardType[i] == PackID)
            GivePacks(ioCareer, text, 1);
        else if (inReward.rewardType[i] == CareerXP)
            CareerRoad::AddExperience(*ioCareer.Change<CareerXPUserData>(), std::stoi(text), ioCareer.rules);
        else
            ioCareer.wallet.Earn(GetCurrency(inReward.rewardType[i]), std::stoi(text));
    }
}

Currency Rewards::GetCurrency(CompetitionsDatabase::ItemType inType) {
    using enum CompetitionsDatabase::ItemType;
    switch (inType) {
    case Money:
        return Currency::Money;
    case Influence:
        return Currency::Influence;
    case SuperLeagueCupTicket:
        return Currency::SuperLeagueCupTicket;
    default:
        // PackID and CareerXP end up here too, which is why Give deals with them before it asks
        // for a currency.
        throw std::invalid_argument("This is no money: " + NameOf(inType));
    }
}
