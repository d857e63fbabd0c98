#include "club/SuperstarTransferManager.h"

#include "app/Game.h"
#include "app/RecordUtility.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/contract/FootballerFunctions.h"
#include "club/Team.h"
#include "economy/FinancesManager.h"

using namespace PlayFabInterfaces;

void SuperstarTransferManager::ExtendSuperstarContract(const Footballer& inFootballer,
                                                       std::function<void()> inOnDone) {
    RequestSuperstarTransferFunction request;
    request.footballerID = inFootballer.databaseId;
    PlayfabFunctionUtilities::Execute(
        AzureFunction::RequestContractExtension, request,
        [self = Ref(*this), inOnDone](const ExecuteFunctionResult& inResult) {
            if (!self) return;
            auto result = GameUtility::Deserialize<SuperstarTransferResult>(inResult.functionResult, true);
            if (result) GetTeam().ParseResult(nullptr, result->squadUserData);
            if (result && result->financesResult)
                Game::instance->financesManager->ParseResult(*result->financesResult);
            if (inOnDone) inOnDone();
        });
}
