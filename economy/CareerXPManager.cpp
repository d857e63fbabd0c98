#include "economy/CareerXPManager.h"

#include "app/App.h"
#include "app/SaveData.h"
#include "app/UserDataManager.h"
#include "club/Team.h"
#include "economy/CareerXPUserData.h"

void CareerXPManager::ParseResult(const std::shared_ptr<CareerXPUserData>& inResult) {
    if (!inResult) return;
    GetTeam().data->careerXPUserData = inResult;
    App::instance->userDataManager->SetData(inResult);
}
