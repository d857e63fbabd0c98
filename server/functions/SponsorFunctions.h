#pragma once

#include "backend/contract/RewardFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

// A club has one sponsor at a time. What isn't possible changes nothing.
PlayFabInterfaces::SponsorshipResult SignSponsor(Career& ioCareer,
                                                 const PlayFabInterfaces::RequestSignSponsor& inRequest);
PlayFabInterfaces::SponsorshipResult SponsorshipClaimUpfront(Career& ioCareer);
PlayFabInterfaces::SponsorshipResult
ClaimBonusTarget(Career& ioCareer, const PlayFabInterfaces::RequestClaimSponsorBonusTarget& inRequest);
// Ends a contract that is over. Targets that were reached but not collected are paid as well.
PlayFabInterfaces::SponsorshipResult FinishSponsorship(Career& ioCareer);
// Ends a contract early: the club has to pay back the first payment.
PlayFabInterfaces::SponsorshipResult CancelSponsorship(Career& ioCareer);
PlayFabInterfaces::SponsorshipResult RefreshSponsorOptions(Career& ioCareer);

}
