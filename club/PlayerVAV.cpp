/*
 * Builds the user's club and manager from the cached records and keeps the career record the same
 * in club and cache. OnStart has to run first, since ParseResult and UpdateSpending use the team
 * without testing it for null.
 */
#include "club/PlayerVAV.h"

#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "backend/UserDataManager.h"
#include "career/App.h"
#include "club/PlayerUserData.h"
#include "club/Team.h"
#include "club/TeamUserData.h"

PlayerVAV::PlayerVAV() = default;
PlayerVAV::~PlayerVAV() = default;

void PlayerVAV::OnStart() {
    UserDataManager& cache = *App::instance->userDataManager;
    team = std::make_shared<Team>();
    team->isPlayerTeam = true;
    team->data = cache.GetSaveData();
    team->data->playerUserData = cache.GetData<PlayerUserData>();
    team->SetPlayFabID(App::instance->playfabAccountManager->clientPlayfabID);
    team->OnStart();
    team->RegisterCallbacks();
    if (auto record = cache.GetData<TeamUserData>()) SetupFromPerson(record->manager.get());
}

void PlayerVAV::SetupFromPerson(const Person* inManager) {
    if (!inManager) return;
    // Writes the fields directly, not through SetFirstName and SetLastName, so names already split
    // aren't split again.
    mFirstName = inManager->GetFirstName();
    mLastName = inManager->GetLastName();
    mFullName = inManager->GetFullName();
    DateTime dateOfBirth = inManager->GetDateOfBirth();
    mDOBYear = dateOfBirth.Year();
    mDOBMonth = dateOfBirth.Month();
    mDOBDay = dateOfBirth.Day();
    mAge = inManager->GetAge();
    mGender = inManager->GetGender();
    mNationality = inManager->GetCountry();
}

void PlayerVAV::ParseResult(const std::shared_ptr<PlayerUserData>& inResult) {
    if (!inResult) return;
    team->data->playerUserData = inResult;
    App::instance->userDataManager->SetData(inResult);
}

void PlayerVAV::UpdateSpending(int32_t inMoney, int32_t inInfluence) {
    // The career record may be missing, so it is created before spending is added. ParseResult
    // then hands the cache the same object, including one that was only just made.
    PlayerUserData::Validate(*team->data);
    team->data->playerUserData->AddSpending(inMoney, inInfluence);
    ParseResult(team->data->playerUserData);
}
