#include "club/TrainingManager.h"

#include "app/App.h"
#include "app/Game.h"
#include "app/SaveData.h"
#include "app/UserDataManager.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TrainingUserData.h"

void TrainingManager::ParseResult(const std::shared_ptr<TrainingUserData>& inResult) {
    Game::instance->player->GetTeam()->data->trainingUserData = inResult;
    App::instance->userDataManager->SetData(inResult);
}
