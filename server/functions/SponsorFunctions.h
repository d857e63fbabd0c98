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
// At its end. What was reached and not collected is paid with it.
PlayFabInterfaces::SponsorshipResult FinishSponsorship(Career& ioCareer);
// Before its end: the first payment goes back.
PlayFabInterfaces::SponsorshipResult CancelSponsorship(Career& ioCareer);
PlayFabInterfaces::SponsorshipResult RefreshSponsorOptions(Career& ioCareer);

}
