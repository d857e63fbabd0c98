/*
 * Runs a scouting job from its start to the signing of footballers. The state goes from Available
 * to InProgress, then to Completed, and a restart takes it back to Available. The footballers are
 * drawn at the start, before the wait, and rushing only shortens that wait. Once the time is over,
 * completing, signing or rerolling each call Finish, so the signing time opens with whichever
 * comes first. A refused request gets the current records and a result marked as failed.
 */
#include "server/functions/ScoutingFunctions.h"

#include "club/FootballerDatabase.h"
#include "club/ScoutingUserData.h"
#include "club/SquadUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/DesignData.h"
#include "data/ScoutingDesignData.h"
#include "server/Adverts.h"
#include "server/FootballerDraw.h"
#include "server/TimedJobs.h"

#include <cmath>

using namespace PlayFabInterfaces;

namespace {

// A user with a full squad, who has to release somebody first, may be done only after the offers have ended.
constexpr TimeSpan timeToMakeRoom = TimeSpan::Minutes(10);

ScoutingResult GetResult(bool inSuccess, Career& ioCareer) {
    return {ioCareer.Get<ScoutingUserData>(), ioCareer.wallet.GetResult(inSuccess)};
}

// Works out the price from the pack tier, the position that was scouted for and whether the
// footballer prefers more than one position. Tiers beyond the end of the cost list take its last
// entry.
int32_t GetPrice(const FootballerDatabaseEntry& inFootballer, FootballerPosition inPosition,
                 const ScoutingDesignData& inDesign) {
    auto tier =
        std::min(static_cast<size_t>(inFootballer.packTier), inDesign.scoutingPurchaseCost.size() - 1);
    auto price = static_cast<float>(inDesign.scoutingPurchaseCost.at(tier));
    for (auto& [position, multiplier] : inDesign.positionMultipliers)
        if (position == inPosition) price *= multiplier;
    if (inFootballer.preferedPosition.size() > 1) price *= inDesign.dualPositionMultiplier;
    // Rounds to the nearest ten: a cost of 1234 with a multiplier of 1.5 gives 1851, then 185
    // tens, so 1850.
    return static_cast<int32_t>(std::lround(price / 10)) * 10;
}

// Draws new footballers for the places of those who haven't signed.
void Find(ScoutingJob& ioJob, Career& ioCareer) {
    const auto& design = ioCareer.rules.Get<ScoutingDesignData>();
    const auto* row = ioCareer.rules.databases.footballerPackDropRateDatabase
                          ->GetFootballerPackDropRateEntry(
                              design.dropTable, ioCareer.Get<LeagueUserData>()->highestLeagueReached)
                          .row;
    auto& found = ioJob.scoutingResult;
    // The copy is needed because the unsigned footballers are erased below. Without it, a reroll
    // could bring back the ones it has just removed.
    std::vector<ScoutedFootballer> old = found;
    auto isNew = [&](const FootballerDatabaseEntry& footballer) {
        auto isListed = [&](const auto& list) {
            return std::ranges::find(list, footballer.id, &ScoutedFootballer::id) != list.end();
        };
        return footballer.Prefers(ioJob.position) && !isListed(found) && !isListed(old) &&
               !ioCareer.Get<SquadUserData>()->ContainsFootballer(footballer.id);
    };
    std::erase_if(found, [](const ScoutedFootballer& each) { return !each.purchased; });
    // Signed footballers keep their places: with 3 slots and 1 signed, 2 are drawn. Without a row
    // for the league nothing is drawn, and the loop ends early when no suitable footballer is
    // left.
    while (row && std::ssize(found) < design.maxScoutingSlots) {
        const FootballerDatabaseEntry* footballer =
            FootballerDraw::Draw(row->tierEntries, isNew, ioCareer.rules);
        if (!footballer) break;
        // The price and the seed are fixed now and kept with the offer, so the signing later uses
        // exactly these.
        found.push_back({.id = footballer->id,
                         .purchaseCost = GetPrice(*footballer, ioJob.position, design),
                         .seed = FootballerDraw::DrawSeed()});
    }
}

// Also makes sure that there is a job, so the handlers test it before they use the pointer.
bool IsBack(const ScoutingUserData& inScouting, DateTime inNow) {
    return inScouting.scoutingJob && inScouting.scoutingJob->IsComplete(inNow);
}

// Starts the time in which the footballers can be signed.
void Finish(ScoutingUserData& ioScouting, Career& ioCareer) {
    // Makes repeated calls harmless: once the state is Completed, a later call can't move the end
    // of the signing time. InProgress is only set together with a job, so the pointer below can be
    // used.
    if (ioScouting.state != ScoutingState::InProgress) return;
    ScoutingJob& job = *ioScouting.scoutingJob;
    ioScouting.state = ScoutingState::Completed;
    job.canRefreshScouting = true;
    job.purchaseEndTimeUTC =
        (ioCareer.now + TimeSpan::Hours(ioCareer.rules.Get<ScoutingDesignData>().purchaseTimeHours)).ticks;
}

}

ScoutingResult
CloudFunctions::RequestStartScouting(Career& ioCareer,
                                     const PlayFabInterfaces::RequestStartScouting& inRequest) {
    const auto& design = ioCareer.rules.Get<ScoutingDesignData>();
    auto scouting = ioCareer.Get<ScoutingUserData>();
    auto job = std::make_shared<ScoutingJob>();
    job->position = inRequest.position;
    // Drawn before anything is paid, so that a search that finds nobody costs nothing. It fills a
    // new job, and the user's record stays as it is until the payment has gone through.
    Find(*job, ioCareer);
    if (scouting->state != ScoutingState::Available || job->scoutingResult.empty())
        return GetResult(false, ioCareer);
    // The first scouting skips this call, which writes both amounts into the job. They are kept
    // there for the payment and for a later refund.
    if (scouting->freeScoutingCompleted)
        design.GetScoutingCost(ioCareer.Get<LeagueUserData>()->highestLeagueReached, job->currencySpentMoney,
                               job->currencySpent);
    // Both currencies go into one call, so there is one answer for the whole price.
    if (!ioCareer.wallet.Pay(
            {{Currency::Money, job->currencySpentMoney}, {Currency::Influence, job->currencySpent}}))
        return GetResult(false, ioCareer);
    // A scouting that cost nothing leaves nothing to refund.
    job->canClaimRefund = job->currencySpent + job->currencySpentMoney > 0;
    TimedJobs::Start(*job, static_cast<float>(design.jobTimeHours),
                     static_cast<float>(design.rushScoutingCost),
                     ioCareer.rules.Get<DesignData>().rushScoutingAdCap, ioCareer.now);
    ioCareer.Change<ScoutingUserData>();
    scouting->state = ScoutingState::InProgress;
    scouting->scoutingJob = job;
    scouting->freeScoutingCompleted = true;
    return GetResult(true, ioCareer);
}

ScoutingResult CloudFunctions::RequestRushScouting(Career& ioCareer,
                                                   const PlayFabInterfaces::RequestRushScouting& inRequest) {
    auto scouting = ioCareer.Get<ScoutingUserData>();
    // The state is tested first, so Hurry gets a job only while one is under way.
    bool isRushed =
        scouting->state == ScoutingState::InProgress &&
        TimedJobs::Hurry(*scouting->scoutingJob,
                         inRequest.watchAd ? TimedJobs::Rush::Advert : TimedJobs::Rush::Paid,
                         ioCareer.rules.Get<DesignData>().rushWatchAdTimeReductionSeconds, ioCareer);
    if (isRushed) ioCareer.Change<ScoutingUserData>();
    return GetResult(isRushed, ioCareer);
}

ScoutingResult CloudFunctions::RequestCompleteScouting(Career& ioCareer) {
    auto scouting = ioCareer.Get<ScoutingUserData>();
    // Completing again is answered as a success too, but Finish then changes nothing.
    bool isBack = IsBack(*scouting, ioCareer.now);
    if (isBack) Finish(*ioCareer.Change<ScoutingUserData>(), ioCareer);
    return GetResult(isBack, ioCareer);
}

PurchaseScoutedFootballerResult CloudFunctions::RequestPurchaseScoutedFootballer(
    Career& ioCareer, const PlayFabInterfaces::RequestPurchaseScoutedFootballer& inRequest) {
    auto scouting = ioCareer.Get<ScoutingUserData>();
    auto squad = ioCareer.Get<SquadUserData>();
    auto getAnswer = [&](bool isBought) {
        PurchaseScoutedFootballerResult answer;
        answer.scoutingResult = std::make_shared<ScoutingResult>(GetResult(isBought, ioCareer));
        answer.squadUserData = squad;
        return answer;
    };
    if (!IsBack(*scouting, ioCareer.now)) return getAnswer(false);
    ScoutingJob& job = *scouting->scoutingJob;
    // An end of 0 means that the signing time hasn't been opened, so nobody is late. With an end
    // at 12:00, signing works up to and including 12:10.
    bool isLate =
        job.purchaseEndTimeUTC != 0 && ioCareer.now > DateTime(job.purchaseEndTimeUTC) + timeToMakeRoom;
    auto offer = std::ranges::find(job.scoutingResult, inRequest.footballerID, &ScoutedFootballer::id);
    // The payment comes last, so no money is taken for an offer that is late, unknown, already
    // signed or already in the squad.
    if (isLate || offer == job.scoutingResult.end() || offer->purchased ||
        squad->ContainsFootballer(offer->id) ||
        !ioCareer.wallet.Pay({{Currency::Money, offer->purchaseCost}}))
        return getAnswer(false);
    Finish(*ioCareer.Change<ScoutingUserData>(), ioCareer);
    offer->purchased = true;
    // One signing ends the right to a refund for the whole job.
    job.canClaimRefund = false;
    ClubRecords::AddFootballer(*ioCareer.Change<SquadUserData>(), offer->id, offer->seed, ioCareer.rules);
    return getAnswer(true);
}

ScoutingResult CloudFunctions::RequestRerollScoutingFootballers(Career& ioCareer) {
    auto scouting = ioCareer.Get<ScoutingUserData>();
    // A job can be rerolled once, and the advert is used only after that has been checked.
    bool isPossible = IsBack(*scouting, ioCareer.now) && !scouting->scoutingJob->hasRefreshedScouting &&
                      Adverts::Use(ioCareer);
    if (isPossible) {
        Finish(*ioCareer.Change<ScoutingUserData>(), ioCareer);
        // Only the unsigned footballers are replaced. The signing time isn't extended, as Finish
        // sets it only once.
        Find(*scouting->scoutingJob, ioCareer);
        scouting->scoutingJob->hasRefreshedScouting = true;
    }
    return GetResult(isPossible, ioCareer);
}

ScoutingResult
CloudFunctions::RequestRestartScouting(Career& ioCareer,
                                       const PlayFabInterfaces::RequestRestartScouting& inRequest) {
    auto scouting = ioCareer.Get<ScoutingUserData>();
    if (!IsBack(*scouting, ioCareer.now)) return GetResult(false, ioCareer);
    const ScoutingJob& job = *scouting->scoutingJob;
    // Users don't lose the refund by having the screen open when the time runs out.
    bool isLate = job.purchaseEndTimeUTC != 0 && ioCareer.now.ticks >= job.purchaseEndTimeUTC;
    // Gives back what was paid at the start if nobody was signed, and either the user asks for it
    // or the signing time is over. Otherwise the job is dropped without a refund.
    if (job.canClaimRefund && (inRequest.claimRefund || isLate)) {
        ioCareer.wallet.GiveBack(Currency::Money, job.currencySpentMoney);
        ioCareer.wallet.GiveBack(Currency::Influence, job.currencySpent);
    }
    ioCareer.Change<ScoutingUserData>();
    scouting->state = ScoutingState::Available;
    // Comes after the refund, because the job read above belongs to this pointer. Signed
    // footballers are already in the squad and stay there.
    scouting->scoutingJob = nullptr;
    return GetResult(true, ioCareer);
}
