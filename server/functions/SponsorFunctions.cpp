/*
 * Runs the shirt sponsorship of a club, from signing one of the drawn options to the end of the
 * contract. The contract in SponsorUserData keeps copied terms, progress and paid flags, while the
 * amounts are read from the sponsor database by id. GetCurrent is therefore null without a
 * contract, but also if its sponsor is no longer in the database. PayBonus marks a target as
 * claimed when it pays, and End removes the contract and draws new options. The requests return
 * through Answer, with the sponsor record and the result of the wallet.
 */
#include "server/functions/SponsorFunctions.h"

#include "club/TeamCustomisationUserData.h"
#include "data/RewardsDesignData.h"
#include "economy/SponsorUserData.h"
#include "server/Adverts.h"
#include "server/Sponsors.h"

using namespace PlayFabInterfaces;

namespace {

const SponsorDatabaseEntry* FindSponsor(Career& ioCareer, int32_t inID) {
    return ioCareer.rules.databases.sponsorDatabase->GetSponsorById(inID);
}

const SponsorDatabaseEntry* GetCurrent(Career& ioCareer) {
    const auto& contract = ioCareer.Get<SponsorUserData>()->currentSponsor;
    return contract ? FindSponsor(ioCareer, contract->id) : nullptr;
}

SponsorshipResult Answer(Career& ioCareer, bool inSuccess) {
    return {ioCareer.Get<SponsorUserData>(), ioCareer.wallet.GetResult(inSuccess)};
}

// False if it isn't open yet, isn't reached or was paid before.
bool PayBonus(Career& ioCareer, const SponsorDatabaseEntry& inSponsor, int32_t inTarget, int32_t inTimes) {
    // Needs a contract, so callers make sure that GetCurrent found a sponsor first.
    CurrentShirtSponsor& contract = *ioCareer.Change<SponsorUserData>()->currentSponsor;
    // The range comes first, because the target can come straight from a request and is used as an
    // index afterwards.
    if (inTarget < 0 || inTarget >= CurrentShirtSponsor::targetCount || !contract.IsRevealed(inTarget) ||
        contract.IsBonusClaimed(inTarget) || !contract.IsBonusCompleted(inSponsor, inTarget))
        return false;
    // One flag covers the whole bonus: if it was paid twice over for an advert, it can't be
    // claimed again either.
    contract.bonusFeesClaimed.at(static_cast<size_t>(inTarget)) = true;
    float share = ioCareer.rules.Get<SponsorsDesignData>().principalBonusPercentage;
    ioCareer.wallet.Earn(Currency::Money, inTimes * inSponsor.GetBonus(inTarget, share));
    return true;
}

// The club gets what it has reached, however the contract ends.
void PayBonuses(Career& ioCareer, const SponsorDatabaseEntry& inSponsor) {
    // PayBonus refuses what isn't due, so the loop needs no checks of its own. Doubling is left to
    // ClaimBonusTarget.
    for (int32_t target = 0; target < CurrentShirtSponsor::targetCount; target++)
        PayBonus(ioCareer, inSponsor, target, 1);
}

void End(Career& ioCareer) {
    auto data = ioCareer.Change<SponsorUserData>();
    data->currentSponsor = nullptr;
    ioCareer.Change<TeamCustomisationUserData>()->selectedSponsorID = -1;
    Sponsors::DrawOptions(*data, ioCareer);
}

}

SponsorshipResult CloudFunctions::SignSponsor(Career& ioCareer, const RequestSignSponsor& inRequest) {
    auto data = ioCareer.Get<SponsorUserData>();
    const SponsorDatabaseEntry* sponsor = FindSponsor(ioCareer, inRequest.sponsorID);
    // The club must be without a contract, and the sponsor must be among the options that were
    // drawn for it.
    if (data->currentSponsor || !sponsor ||
        std::ranges::find(data->options, inRequest.sponsorID) == data->options.end())
        return Answer(ioCareer, false);
    auto contract = std::make_shared<CurrentShirtSponsor>();
    contract->id = sponsor->ID;
    contract->length = sponsor->length;
    contract->bonusType = sponsor->bonusType;
    contract->secondaryBonusTypes = sponsor->bonusSecondaryTypes;
    contract->secondaryBonusProgress.resize(sponsor->bonusSecondaryTypes.size());
    contract->bonusSecondaryTargetsMatchesToReveal = sponsor->bonusSecondaryTargetsMatchesToReveal;
    // One flag for each target, all false at first. PayBonus relies on this size.
    contract->bonusFeesClaimed.resize(CurrentShirtSponsor::targetCount);
    // The fee is earned further down in the same request, so SponsorshipClaimUpfront must find it
    // claimed.
    contract->upfrontFeeClaimed = true;
    ioCareer.Change<SponsorUserData>()->currentSponsor = contract;
    ioCareer.Change<TeamCustomisationUserData>()->selectedSponsorID = sponsor->ID; // on the shirts
    if (!data->completedFtueSponsors) data->currentFtueSponsorID = sponsor->ID;
    ioCareer.wallet.Earn(Currency::Money, sponsor->upfrontFee);
    return Answer(ioCareer, true);
}

// Usually there is nothing left to claim: the fee is paid with the signature.
SponsorshipResult CloudFunctions::SponsorshipClaimUpfront(Career& ioCareer) {
    const SponsorDatabaseEntry* sponsor = GetCurrent(ioCareer);
    // The exchange sets the flag and returns its old value, so a second claim is refused. The test
    // for the sponsor has to come first, as there might be no contract to write to.
    if (!sponsor ||
        std::exchange(ioCareer.Change<SponsorUserData>()->currentSponsor->upfrontFeeClaimed, true))
        return Answer(ioCareer, false);
    ioCareer.wallet.Earn(Currency::Money, sponsor->upfrontFee);
    return Answer(ioCareer, true);
}

SponsorshipResult CloudFunctions::ClaimBonusTarget(Career& ioCareer,
                                                   const RequestClaimSponsorBonusTarget& inRequest) {
    const SponsorDatabaseEntry* sponsor = GetCurrent(ioCareer);
    if (!sponsor) return Answer(ioCareer, false);
    // An advert is used up only if the request names one. Without one the bonus is paid once.
    int32_t times = inRequest.watchedAd && Adverts::Use(ioCareer) ? 2 : 1;
    return Answer(ioCareer, PayBonus(ioCareer, *sponsor, inRequest.target, times));
}

SponsorshipResult CloudFunctions::FinishSponsorship(Career& ioCareer) {
    const SponsorDatabaseEntry* sponsor = GetCurrent(ioCareer);
    const auto& contract = ioCareer.Get<SponsorUserData>()->currentSponsor;
    // A contract can end before its time if its targets are all claimed.
    if (!sponsor || (!contract->IsOver() && !contract->IsAllTargetsClaimed())) return Answer(ioCareer, false);
    // Has to come before End, which drops the contract and the progress in it.
    PayBonuses(ioCareer, *sponsor);
    End(ioCareer);
    return Answer(ioCareer, true);
}

SponsorshipResult CloudFunctions::CancelSponsorship(Career& ioCareer) {
    auto data = ioCareer.Get<SponsorUserData>();
    const SponsorDatabaseEntry* sponsor = GetCurrent(ioCareer);
    // A sponsor who doesn't exist any more, or offers that can't be used, are replaced for free.
    bool isRepair = !sponsor && (data->currentSponsor || data->options.size() < 2);
    if (!sponsor && !isRepair) return Answer(ioCareer, false);
    if (sponsor) PayBonuses(ioCareer, *sponsor);
    // Bonuses are earned before this point, so they can help to cover the fee.
    int32_t fee = sponsor && data->currentSponsor->upfrontFeeClaimed ? sponsor->upfrontFee : 0;
    if (!ioCareer.wallet.Pay({{Currency::Money, fee}})) return Answer(ioCareer, false);
    End(ioCareer);
    return Answer(ioCareer, true);
}

SponsorshipResult CloudFunctions::RefreshSponsorOptions(Career& ioCareer) {
    auto data = ioCareer.Get<SponsorUserData>();
    // The waiting time is over at the exact tick too.
    bool isDue = !data->currentSponsor && data->optionsRefreshAvailable <= ioCareer.now.ticks;
    if (isDue) Sponsors::DrawOptions(*ioCareer.Change<SponsorUserData>(), ioCareer);
    return Answer(ioCareer, isDue);
}
