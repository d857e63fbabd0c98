/*
 * Turns earned experience into steps of the career road and pays out their rewards. AddExperience
 * works through the steps of the database and, past the last one, switches the record to generated
 * steps, which are made one at a time. Both claims go the same way: check that the step is ready,
 * let Take resolve the rewards and pass them to Give, then note the claim in CareerXPUserData. If
 * Take returns nothing, the claim isn't noted and the step stays open. Database steps use up
 * experience when it is earned, generated steps when they are claimed.
 */
#include "server/CareerRoad.h"

#include "club/FootballerPackDatabase.h"
#include "club/PlayerUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamUserData.h"
#include "data/DesignData.h"
#include "data/RewardsDesignData.h"
#include "economy/CareerRoadRewards.h"
#include "server/Adverts.h"
#include "server/Career.h"
#include "server/Packs.h"
#include "server/Rewards.h"

using PlayFabInterfaces::CareerXPDesignData;
using Reward = CareerXPDatabase::CareerXPEntry;
using Step = CareerXPUserData::Step;
using StepState = CareerXPUserData::StepState;

namespace {

// Generated steps need as much experience as the last one in the database.
void AppendGeneratedStep(CareerXPUserData& ioXP, const Rules& inRules) {
    const auto& design = inRules.Get<CareerXPDesignData>();
    // back() needs a database with at least one step. AddExperience gets here only after it has
    // found one there.
    ioXP.generateTargetXP = inRules.databases.careerXPDatabase->data.back().requiredXP;
    // The size is read before the entry goes in, so the first ID is 0 and an ID equals the entry's
    // index.
    ioXP.generatedRewardEntries.push_back(
        {.entryID = static_cast<int32_t>(ioXP.generatedRewardEntries.size()),
         .targetXP = ioXP.generateTargetXP,
         .rewardLevel = CareerXPRewardLevel::TopLevel,
         .rewardEntries = {{CareerXPRewardType::Cash, design.totalCashAmount},
                           {CareerXPRewardType::Token, design.totalInfluenceAmount}}});
}

void Unlock(std::vector<int32_t>& ioOwned, int32_t inID) {
    if (std::ranges::find(ioOwned, inID) == ioOwned.end()) ioOwned.push_back(inID);
}

void Give(Career& ioCareer, const Reward& inReward, CareerRoad::OpenedPack& ioPack) {
    using enum CareerXPRewardType;
    // Change is called only in the cases that need this record, so a reward of money doesn't touch
    // it.
    auto looks = [&]() -> TeamCustomisationUserData& {
        return *ioCareer.Change<TeamCustomisationUserData>();
    };
    int32_t value = inReward.rewardValue;
    switch (inReward.rewardType) {
    case UniqueKit:
        return Rewards::Unlock(looks().unlockedKitStyleIDs, value);
    case UniqueBadge:
        return Rewards::Unlock(looks().unlockedEmblemIDs, value);
    case GrassStyle:
        return Rewards::Unlock(looks().unlockedPitchIDs, value);
    case Biome:
        return Rewards::Unlock(looks().unlockedLocationIDs, value);
    case StadiumLevel2:
    case StadiumLevel3: {
        int32_t level = inReward.rewardType == StadiumLevel2 ? 2 : 3;
        // A level is never lowered: a club at level 3 that is given level 2 stays at 3.
        looks().unlockedStadiumLevel = std::max(looks().unlockedStadiumLevel, level);
        return;
    }
    case FootballerPack: {
        std::string pack = NameOf(static_cast<FootballerPackType>(value));
        // One claim can return only one pack. If the step has opened one already, a further pack
        // is stored, just as when the squad is full.
        if (ioPack || Packs::IsSquadFull(ioCareer)) return Rewards::GivePacks(ioCareer, pack, 1);
        ioPack = Packs::Open(ioCareer, pack);
        return;
    }
    case Cash:
        return ioCareer.wallet.Earn(Currency::Money, value);
    case Token:
        return ioCareer.wallet.Earn(Currency::Influence, value);
    case StadiumBrick:
        return ioCareer.wallet.Earn(Currency::StadiumBrick, value);
    case TeamTalk:
        return Unlock(ioCareer.Change<TeamUserData>()->unlockedHalfTimeTactics, value);
    case Playstyle:
        return Unlock(ioCareer.Change<TeamUserData>()->unlockedPlaystyles, value);
    case Fans: {
        int32_t& fans = ioCareer.Change<PlayerUserData>()->totalFans;
        // The statistic gets the new total, not the gain: 1000 fans and a reward of 250 set it to
        // 1250.
        return ioCareer.SetStatistic("Fans", fans += value);
    }
    default:
        throw std::logic_error("The career road doesn't give this: " + NameOf(inReward.rewardType));
    }
}

// Gives a step's rewards and returns them as they were given. Empty if the step needs a choice and none was
// made.
std::vector<Reward> Take(Career& ioCareer, const Step& inStep, int32_t inOption, bool& ioIsDoubled,
                         CareerRoad::OpenedPack& outPack) {
    const auto& design = ioCareer.rules.Get<PlayFabInterfaces::DesignData>();
    auto road = ioCareer.Get<CareerXPUserData>();
    auto looks = ioCareer.Get<TeamCustomisationUserData>();
    CareerRoadRewards rewards{ioCareer.rules.databases,
                              ioCareer.rules.Get<CareerXPDesignData>(),
                              design.defaultFanReward,
                              *road,
                              *looks,
                              ioCareer.account.id};
    std::vector<Reward> taken;
    // Options count from 1, so option 2 takes the entry at index 1. In a dilemma, 0 or a number
    // past the last entry matches nothing and leaves `taken` empty. Other steps ignore the option.
    // All rewards are resolved before the first is given, so giving one can't influence how the
    // next is resolved.
    for (size_t i = 0; i < inStep.careerXPRewardEntries.size(); i++)
        if (inStep.rewardLevel != CareerXPRewardLevel::Dilemma || static_cast<int32_t>(i) + 1 == inOption)
            taken.push_back(rewards.Resolve(inStep.careerXPRewardEntries[i], inStep));
    bool isCurrency = inStep.IsRewardOnlyOfType(CareerXPRewardType::Cash) ||
                      inStep.IsRewardOnlyOfType(CareerXPRewardType::Token);
    // Adverts::Use comes last, so it isn't called unless an advert was claimed and the step passes
    // the currency test. The result goes back to the caller, whose history then notes an advert
    // only where it doubled the reward.
    ioIsDoubled = ioIsDoubled && isCurrency && Adverts::Use(ioCareer);
    for (int i = 0; i < (ioIsDoubled ? 2 : 1); i++)
        for (const Reward& reward : taken)
            Give(ioCareer, reward, outPack);
    // Doubling gives the list twice but returns it once: 500 cash with an advert pays 1000, while
    // the history holds 500 and watchedAd.
    return taken;
}

}

void CareerRoad::AddExperience(CareerXPUserData& ioXP, int32_t inGain, const Rules& inRules) {
    ioXP.totalXP += inGain;
    // From here on userXP and the level stay as they are, and ClaimGenerated uses up the
    // experience.
    if (ioXP.generatedContentActive) {
        ioXP.generatedUserXP += inGain;
        return;
    }
    ioXP.userXP += inGain;
    const auto& steps = inRules.databases.careerXPDatabase->data;
    auto step = std::ranges::find(steps, ioXP.currentXPLevel, &Step::ID);
    if (step == steps.end()) return;
    // Stops at the last step without taking off its need, so `step` stays valid below. With needs
    // of 100, 150 and 200, a user on the first step with 290 goes down to 190, then 40, and ends
    // on the third.
    for (; std::next(step) != steps.end() && ioXP.userXP >= step->requiredXP; ++step)
        ioXP.userXP -= step->requiredXP;
    ioXP.currentXPLevel = step->ID;
    // The whole need of the step, not what is still missing.
    ioXP.amountOfXPToNextLevel = step->requiredXP;
    if (ioXP.userXP < step->requiredXP) return;

    ioXP.generatedContentActive = true;
    // The surplus moves to the generated steps, and userXP stays at exactly the last step's need:
    // 230 at a need of 200 leaves 200 and carries over 30.
    ioXP.generatedUserXP = ioXP.userXP - step->requiredXP;
    ioXP.userXP = step->requiredXP;
    ioXP.currentXPLevel = static_cast<int32_t>(steps.size());
    AppendGeneratedStep(ioXP, inRules);
}

CareerRoad::OpenedPack CareerRoad::Claim(Career& ioCareer, int32_t inStepID, int32_t inOption,
                                         bool inWatchedAd) {
    const CareerXPDatabase& road = *ioCareer.rules.databases.careerXPDatabase;
    auto step = std::ranges::find(road.data, inStepID, &Step::ID);
    if (step == road.data.end() ||
        ioCareer.Get<CareerXPUserData>()->GetState(*step, road) != StepState::Ready)
        return nullptr;
    // Stays null unless Take opens a pack, so a null result alone doesn't tell a refused claim
    // from one that gave other rewards.
    OpenedPack pack;
    std::vector<Reward> taken = Take(ioCareer, *step, inOption, inWatchedAd, pack);
    if (taken.empty()) return nullptr;
    auto data = ioCareer.Change<CareerXPUserData>();
    data->levelRewardClaimed = inStepID;
    auto& history = data->rewardHistory.emplace_back();
    history.entryID = inStepID;
    history.watchedAd = inWatchedAd;
    for (const Reward& reward : taken)
        history.rewardEntries.push_back({Number(reward.rewardType), reward.rewardValue});
    return pack;
}

CareerRoad::OpenedPack CareerRoad::ClaimGenerated(Career& ioCareer, int32_t inOption, bool inWatchedAd) {
    auto data = ioCareer.Get<CareerXPUserData>();
    // The number of generated steps claimed so far is also the index of the next one. While none
    // have been generated, the list is empty and the check below ends the claim.
    auto index = static_cast<size_t>(data->generatedLevelRewardClaimed);
    if (index >= data->generatedRewardEntries.size()) return nullptr;
    Step step = data->GetGeneratedStep(index);
    if (data->GetState(step, *ioCareer.rules.databases.careerXPDatabase) != StepState::Ready) return nullptr;
    OpenedPack pack;
    std::vector<Reward> taken = Take(ioCareer, step, inOption, inWatchedAd, pack);
    if (taken.empty()) return nullptr;
    data = ioCareer.Change<CareerXPUserData>();
    data->generatedRewardEntries[index].rewardEntries = taken;
    data->generatedRewardEntries[index].watchedAd = inWatchedAd;
    data->generatedLevelRewardClaimed++;
    // The surplus counts for the next step: 250 at a need of 200 leaves 50.
    data->generatedUserXP -= step.requiredXP;
    // Replaces the step just claimed, so that the list ends with an open one again.
    AppendGeneratedStep(*data, ioCareer.rules);
    return pack;
}
