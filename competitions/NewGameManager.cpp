/*
 * Decides whether the user already has a career and, if not, has the backend create its records
 * before the other managers start. OnStart either goes straight to StartCareer or sends a request,
 * whose answer OnNewGameUserDataSetup copies into the save data and the cache before it calls
 * StartCareer too. Both paths therefore end in SetReady, and until then InterruptStart reports
 * that the start has to wait. A failed load or an answer without records ends in an exception
 * instead.
 */
#include "competitions/NewGameManager.h"

#include "analytics/AnalyticsManager.h"
#include "backend/AzureFunction.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/TutorialUserData.h"
#include "backend/UserDataManager.h"
#include "backend/contract/CareerFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/FootballerPackUserData.h"
#include "club/LegendsUserData.h"
#include "club/PlayerUserData.h"
#include "club/PlayerVAV.h"
#include "club/ScoutingUserData.h"
#include "club/SquadUserData.h"
#include "club/SuperstarTransferUserData.h"
#include "club/TeamCustomisationManager.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamManager.h"
#include "club/TeamUserData.h"
#include "club/TrainingUserData.h"
#include "competitions/EventsUserData.h"
#include "competitions/FriendsUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/RecordUtility.h"
#include "economy/CareerXPUserData.h"
#include "economy/FinancesUserData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/SponsorUserData.h"
#include "economy/StoreUserData.h"
#include "stadium/management/StadiumUserData.h"

#include <stdexcept>

namespace {

constexpr int32_t recordsOfAnAppWithoutCareer = 16; // at most

}

bool NewGameManager::UserHasData() {
    const UserDataManager& cache = *App::instance->userDataManager;
    // Save data alone doesn't prove a career, since the app itself can have up to 16 records
    // without one: 16 still means no, 17 means yes.
    return cache.GetSaveData() && cache.UserDataRetrievedCount() > recordsOfAnAppWithoutCareer;
}

void NewGameManager::OnStart() {
    BaseGameManager::OnStart();
    if (UserHasData()) return StartCareer();
    // Records that haven't loaded look just like a missing career, so this check has to come
    // before the request that would set up a new one.
    if (!App::instance->userDataManager->IsReady())
        throw std::runtime_error("User data not loaded correctly.");
    PlayfabFunctionUtilities::Execute(AzureFunction::RequestNewGameUserDataSetup,
                                      PlayFabInterfaces::RequestNewGameUserDataSetup(),
                                      [self = Ref(*this)](const ExecuteFunctionResult& result) {
                                          // The answer can arrive after this manager is gone, and
                                          // is then dropped.
                                          if (self) self->OnNewGameUserDataSetup(result);
                                      });
}

bool NewGameManager::InterruptStart() {
    // Can be called repeatedly: OnStart runs only while no start is under way, and the result
    // stays true until StartCareer has set the manager ready.
    if (!isStarting) OnStart();
    return !IsReady();
}

void NewGameManager::OnNewGameUserDataSetup(const ExecuteFunctionResult& inResult) {
    auto career = GameUtility::Deserialize<PlayFabInterfaces::NewGameUserDataSetupResult>(
        inResult.functionResult, true);
    // Thrown before the first record is taken, so that the save data isn't left half replaced.
    if (!career) throw std::runtime_error("The new career has no records");
    UserDataManager& cache = *App::instance->userDataManager;
    SaveData& data = *cache.GetSaveData();
    // Into the user's club, and into the cache for everybody else.
    auto take = [&](auto& outField, const auto& record) {
        outField = record;
        cache.SetData(record);
    };
    take(data.teamUserData, career->teamUserData);
    take(data.careerXPUserData, career->careerXPUserData);
    take(data.tutorialUserData, career->tutorialUserData);
    take(data.playerUserData, career->playerUserData);
    take(data.financesUserData, career->financesUserData);
    take(data.gameStateUserData, career->gameStateUserData);
    take(data.storeUserData, career->storeUserData);
    take(data.teamCustomisationUserData, career->teamCustomisationUserData);
    take(data.freeRewardUserData, career->freeRewardUserData);
    take(data.stadiumUserData, career->stadiumUserData);
    take(data.trainingUserData, career->trainingUserData);
    take(data.sponsorUserData, career->sponsorUserData);
    take(data.footballerPackUserData, career->footballerPackUserData);
    take(data.friendsUserData, career->friendsUserData);
    take(data.scoutingUserData, career->scoutingUserData);
    take(data.squadUserData, career->squadUserData);
    take(data.superLeagueCupUserData, career->superLeagueCupData);
    take(data.superstarTransferUserData, career->superstarTransferUserData);
    take(data.eventsUserData, career->eventsUserData);
    data.legendsUserData = career->legendsUserData;

    // These are left over from the previous career.
    Game& game = *Game::instance;
    game.teamManager->ResetNewTeamTalkNotification();
    game.teamManager->ResetNewPlaystyleNotification();
    game.teamCustomisationManager->ResetNewBadgeNotification();
    game.teamCustomisationManager->ResetNewKitNotification();
    // Comes last, because it starts the player and lifts the wait in InterruptStart, so whatever
    // runs next must already find the new records.
    StartCareer();
}

void NewGameManager::StartCareer() {
    Game::instance->player->OnStart();
    App::instance->analytics->OnPlayfabStart();
    SetReady(true);
}
