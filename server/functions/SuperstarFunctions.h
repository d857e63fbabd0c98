#pragma once

#include "backend/contract/FootballerFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

// Free when it is time, else for its price. The game reveals each list that it gets, so a refusal has none.
PlayFabInterfaces::SuperstarTransferResult
RefreshSuperstarTransferList(Career& ioCareer,
                             const PlayFabInterfaces::RequestSuperstarRefreshTransferList& inRequest);
PlayFabInterfaces::SuperstarTransferResult
RequestSignSuperstar(Career& ioCareer, const PlayFabInterfaces::RequestSuperstarTransferFunction& inRequest);
PlayFabInterfaces::SuperstarTransferResult
RequestContractExtension(Career& ioCareer,
                         const PlayFabInterfaces::RequestSuperstarTransferFunction& inRequest);
// Whoever has no match left goes. Somebody else takes his place first.
PlayFabInterfaces::SuperstarTransferResult RequestExpireSuperstarContract(Career& ioCareer);

}
