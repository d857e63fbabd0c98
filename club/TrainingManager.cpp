/*
 * Sends the user's training requests to the backend and takes over what it answers. The three
 * public requests only fill in their data and go through Ask, which updates trainings, money and
 * squad before it calls back. Nothing changes locally until the answer is there. The manager is
 * ready once the training record exists, and RushTraining relies on that record.
 */
#include "club/TrainingManager.h"

#include "analytics/TrevastManager.h"
#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/SaveData.h"
#include "backend/UserDataManager.h"
#include "backend/contract/FootballerFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/NotificationsManager.h"
#include "club/Footballer.h"
#include "club/Team.h"
#include "club/TrainingUserData.h"
#include "ui/framework/UIManager.h"

using namespace PlayFabInterfaces;

void TrainingManager::OnStart() {
    BaseGameManager::OnStart();
    // A record that came with the save data spares the request.
    if (GetTeam().data->trainingUserData) return SetReady(true);
    PlayfabFunctionUtilities::Execute(
        AzureFunction::GetTrainingUserData,
        OnAnswer<TrainingUserData>(*this, [this](const TrainingUserData& answer) {
            ParseResult(std::make_shared<TrainingUserData>(answer));
            SetReady(true);
        }));
}

// The team and the user data manager share this one object, so a change made through either shows
// in both.
void TrainingManager::ParseResult(const std::shared_ptr<TrainingUserData>& inResult) {
    GetTeam().data->trainingUserData = inResult;
    App::instance->userDataManager->SetData(inResult);
}

template <class Request>
void TrainingManager::Ask(AzureFunction inFunction, const Request& inRequest, Action inCallback) {
    // The answer may come after the caller has returned, so the lambda holds copies of the request
    // and the callback.
    CallOnce<TrainingResult>(
        *this, mRunning, inFunction, inRequest, Loading::Shown, [=, this](const TrainingResult& answer) {
            // An answer without trainings leaves the present ones as they are.
            if (answer.trainingUserData) ParseResult(answer.trainingUserData);
            // Starting and rushing are reported to the analytics, completing isn't. The last
            // argument tells a rush from a start.
            if constexpr (!std::is_same_v<Request, RequestCompleteTraining>)
                TrevastManager::OnTrainingEvent(inRequest.footballerID, answer.financeModifyResult,
                                                inFunction == AzureFunction::RequestRushTraining);
            TakePayment(answer.financeModifyResult);
            TakeRecords(answer.squadUserData);
            // Comes after the records are taken over, so the callback already sees the new state.
            if (inCallback) inCallback();
            Game::instance->notificationsManager->RemoveNotification(
                NotificationsManager::Notification::TrainingCompleted);
        });
}

void TrainingManager::StartTraining(int32_t inSlotIndex, const Footballer& inFootballer, bool inIsVIP,
                                    Action inCallback) {
    RequestStartTraining request;
    request.slotIndex = inSlotIndex;
    request.footballerID = inFootballer.databaseId;
    request.isVIP = inIsVIP;
    Ask(AzureFunction::RequestStartTraining, request, std::move(inCallback));
}

void TrainingManager::RushTraining(int32_t inFootballerID, bool inWatchAd, Action inCallback) {
    // The footballer may no longer be in training, for example if the screen is out of date. Then
    // the screen is refreshed, nothing is sent and the callback isn't called.
    const auto& jobs = GetTeam().data->trainingUserData->trainingJobs;
    if (std::ranges::find(jobs, inFootballerID, &TrainingJob::footballerId) == jobs.end())
        return UIManager::instance->RefreshCurrentScreen(false);
    RequestRushTraining request;
    request.footballerID = inFootballerID;
    request.watchAd = inWatchAd;
    Ask(AzureFunction::RequestRushTraining, request, std::move(inCallback));
}

void TrainingManager::CompleteTraining(int32_t inFootballerID, Action inCallback) {
    RequestCompleteTraining request;
    request.footballerID = inFootballerID;
    Ask(AzureFunction::RequestCompleteTraining, request, std::move(inCallback));
}
