/*
 * Trains footballers over time: a start pays for a slot and adds a job, a rush is meant to shorten
 * the wait, and completion hands out duplicates and erases the job. Jobs are found by footballer,
 * which works because CanBeTrained refuses one who already has a job. A finished job keeps its
 * slot until a request completes it.
 */
#include "server/functions/TrainingFunctions.h"

#include "club/FootballerDatabase.h"
#include "club/FootballerUpgradeDatabase.h"
#include "club/SquadUserData.h"
#include "club/TrainingUserData.h"
#include "data/DesignData.h"
#include "economy/StoreUserData.h"
#include "server/TimedJobs.h"
#include "stadium/management/StadiumDatabase.h"
#include "stadium/management/StadiumUserData.h"

using namespace PlayFabInterfaces;

namespace {

TrainingResult GetResult(bool inSuccess, Career& ioCareer) {
    return {ioCareer.Get<TrainingUserData>(), ioCareer.Get<SquadUserData>(),
            ioCareer.wallet.GetResult(inSuccess)};
}

// Points into the job list itself, so the pointer is good only until a job is added or erased.
TrainingJob* FindJob(int32_t inFootballerID, Career& ioCareer) {
    auto& jobs = ioCareer.Get<TrainingUserData>()->trainingJobs;
    auto job = std::ranges::find(jobs, inFootballerID, &TrainingJob::footballerId);
    return job == jobs.end() ? nullptr : &*job;
}

// The stadium's seats unlock the regular slots, the VIP pass those after them. The VIP slots all show the
// same training, so there can only be one.
bool IsFree(int32_t inSlot, bool inIsVIP, Career& ioCareer) {
    const auto& capacities = ioCareer.rules.Get<DesignData>().trainingUnlockSlotCapacities;
    // There is one capacity for each regular slot, so the size of the list is the first VIP index.
    // With 0, 500 and 1000, a ground for 700 opens slots 0 and 1, and slot 3 is valid only as VIP.
    // This also keeps the index below within the list.
    if (inSlot < 0 || inIsVIP != (inSlot >= std::ssize(capacities))) return false;
    const StadiumDatabase& parts = *ioCareer.rules.databases.stadiumDatabase;
    bool isOpen = inIsVIP ? ioCareer.Get<StoreUserData>()->HasVIPPass(ioCareer.now)
                          : ioCareer.Get<StadiumUserData>()->GetLargestCapacity(parts, ioCareer.now) >=
                                capacities[static_cast<size_t>(inSlot)];
    return isOpen &&
           std::ranges::none_of(ioCareer.Get<TrainingUserData>()->trainingJobs, [&](const TrainingJob& job) {
               return inIsVIP ? job.isVIPSlot : job.slotIndex == inSlot;
           });
}

bool CanBeTrained(int32_t inFootballerID, Career& ioCareer) {
    auto footballer = ioCareer.Get<SquadUserData>()->GetFootballer(inFootballerID);
    if (!footballer || FindJob(inFootballerID, ioCareer)) return false;
    Databases& databases = ioCareer.rules.databases;
    Rarity rarity = databases.footballerDatabase->GetFootballerData(inFootballerID).rarity;
    // A footballer whose rarity and level have no entry in the upgrade database is refused as
    // well.
    return !IsSuperstar(rarity) &&
           databases.footballerUpgradeDatabase->GetFootballerUpgradeDatabaseEntry(rarity, footballer->uLvl);
}

}

TrainingResult
CloudFunctions::RequestStartTraining(Career& ioCareer,
                                     const PlayFabInterfaces::RequestStartTraining& inRequest) {
    const auto& design = ioCareer.rules.Get<DesignData>();
    if (!IsFree(inRequest.slotIndex, inRequest.isVIP, ioCareer) ||
        !CanBeTrained(inRequest.footballerID, ioCareer))
        return GetResult(false, ioCareer);
    int32_t money = 0, influence = 0;
    design.GetTrainingCost(
        &ioCareer.rules.databases.footballerDatabase->GetFootballerData(inRequest.footballerID), money,
        influence);
    // Slot and footballer have been checked by now, and the job is added only once the payment has
    // gone through.
    if (!ioCareer.wallet.Pay({{Currency::Money, money}, {Currency::Influence, influence}}))
        return GetResult(false, ioCareer);
    TrainingJob job;
    job.slotIndex = inRequest.slotIndex;
    job.footballerId = inRequest.footballerID;
    job.isVIPSlot = inRequest.isVIP;
    // The rush cost is worked out for the whole training: 8 hours at 5 an hour make 40.
    TimedJobs::Start(job, design.trainingTimeHours,
                     design.trainingTimeHours * static_cast<float>(design.trainingRushCostPerHour),
                     design.rushTrainingAdCap, ioCareer.now);
    ioCareer.Change<TrainingUserData>()->trainingJobs.push_back(job);
    return GetResult(true, ioCareer);
}

TrainingResult CloudFunctions::RequestRushTraining(Career& ioCareer,
                                                   const PlayFabInterfaces::RequestRushTraining& inRequest) {
    TrainingJob* job = FindJob(inRequest.footballerID, ioCareer);
    bool isRushed =
        job &&
        TimedJobs::Hurry(*job, inRequest.watchAd ? TimedJobs::Rush::Advert : TimedJobs::Rush::Paid,
                         ioCareer.rules.Get<DesignData>().rushWatchAdTrainingTimeReductionSeconds, ioCareer);
    if (isRushed) ioCareer.Change<TrainingUserData>();
    return GetResult(isRushed, ioCareer);
}

TrainingResult
CloudFunctions::RequestCompleteTraining(Career& ioCareer,
                                        const PlayFabInterfaces::RequestCompleteTraining& inRequest) {
    TrainingJob* job = FindJob(inRequest.footballerID, ioCareer);
    if (!job || !job->IsComplete(ioCareer.now)) return GetResult(false, ioCareer);
    // He may have left the squad meanwhile. Then there is no reward, but the job still goes, so
    // that its slot doesn't stay taken.
    if (auto footballer = ioCareer.Change<SquadUserData>()->GetFootballer(inRequest.footballerID))
        footballer->dupls += ioCareer.rules.Get<DesignData>().trainingDuplicatesReward;
    // Without the job a second request fails, so the reward comes once. The ID is read from the
    // request because job points into the list whose elements are being moved.
    std::erase_if(ioCareer.Change<TrainingUserData>()->trainingJobs,
                  [&](const TrainingJob& each) { return each.footballerId == inRequest.footballerID; });
    return GetResult(true, ioCareer);
}
