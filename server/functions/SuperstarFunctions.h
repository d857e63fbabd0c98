#pragma once

#include "backend/contract/FootballerFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

// Draws a new transfer list: free when it is due, otherwise for a price. The game reveals every list that it
// gets, so a refusal comes without one.
PlayFabInterfaces::SuperstarTransferResult
RefreshSuperstarTransferList(Career& ioCareer,
                             const PlayFabInterfaces::RequestSuperstarRefreshTransferList& inRequest);
PlayFabInterfaces::SuperstarTransferResult
RequestSignSuperstar(Career& ioCareer, const PlayFabInterfaces::RequestSuperstarTransferFunction& inRequest);
PlayFabInterfaces::SuperstarTransferResult
RequestContractExtension(Career& ioCareer,
                         const PlayFabInterfaces::RequestSuperstarTransferFunction& inRequest);
// Superstars without a match left in their contract leave the club, after somebody else has taken their
// place.
PlayFabInterfaces::SuperstarTransferResult RequestExpireSuperstarContract(Career& ioCareer);

}
