#include "stadium/management/StadiumManager.h"

#include "app/App.h"
#include "app/RecordUtility.h"
#include "app/SaveData.h"
#include "app/UserDataManager.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/contract/StadiumFunctions.h"
#include "club/Team.h"
#include "stadium/management/StadiumUserData.h"

void StadiumManager::RequestPitchWearUpdate() {
    const auto& stadium = GetTeam().data->stadiumUserData;
    DateTime now = TimeManager::UTCNow();
    if (!stadium || !stadium->pitchData || stadium->pitchData->pitchWear01 <= 0 ||
        now - mLastPitchWearUpdate <= TimeSpan::Minutes(5))
        return;
    mLastPitchWearUpdate = now;
    PlayfabFunctionUtilities::Execute(
        AzureFunction::RequestUpdatePitchWear, [self = Ref(*this)](const ExecuteFunctionResult& inResult) {
            if (!self) return;
            auto result = GameUtility::Deserialize<PlayFabInterfaces::UpdatePitchWearResult>(
                inResult.functionResult, true);
            if (!result || !result->userData) return;
            self->GetTeam().data->stadiumUserData = result->userData;
            App::instance->userDataManager->SetData(result->userData);
        });
}
