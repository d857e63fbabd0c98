/*
 * Sends the user's scouting requests to the backend and takes over what it answers. The public
 * calls fill in a request and pass it to Ask, which applies payment and scouting record and then
 * runs the caller's callback. Purchases take a path of their own because their answer also carries
 * squad records, but share mRunning with the rest. The current record is held by both the club's
 * data and the user-data cache.
 */
#include "club/ScoutingManager.h"

#include "analytics/TrevastManager.h"
#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/SaveData.h"
#include "backend/UserDataManager.h"
#include "backend/contract/FootballerFunctions.h"
#include "career/App.h"
#include "club/ScoutingUserData.h"
#include "club/Team.h"
#include "platform/base/Clock.h"

using namespace PlayFabInterfaces;

void ScoutingManager::OnStart() {
    BaseGameManager::OnStart();
    // With a record already in the club's data no request is needed. Otherwise the manager becomes
    // ready only once the answer has been stored, so whoever waits for readiness finds the record
    // in place.
    if (GetTeam().data->scoutingUserData) return SetReady(true);
    PlayfabFunctionUtilities::Execute(
        AzureFunction::GetScoutingUserData,
        OnAnswer<ScoutingUserData>(*this, [this](const ScoutingUserData& answer) {
            ParseResult(std::make_shared<ScoutingUserData>(answer));
            SetReady(true);
        }));
}

void ScoutingManager::ParseResult(const std::shared_ptr<ScoutingUserData>& inResult) {
    // Club and cache get the same object, so both have to be set together. Null would clear the
    // club's record, which is why Apply tests for it first.
    GetTeam().data->scoutingUserData = inResult;
    App::instance->userDataManager->SetData(inResult);
}

void ScoutingManager::Apply(const ScoutingResult& inResult) {
    // The payment is taken even if the answer brings no scouting record; the old record then
    // stays.
    TakePayment(inResult.financeModifyResult);
    if (inResult.scoutingUserData) ParseResult(inResult.scoutingUserData);
}

template <class Request>
void ScoutingManager::Ask(AzureFunction inFunction, const Request& inRequest, Action inCallback) {
    // The answer can arrive after Ask has returned, so the lambda holds copies of the function and
    // the callback instead of references.
    CallOnce<ScoutingResult>(*this, mRunning, inFunction, inRequest, Loading::Shown,
                             [=, this](const ScoutingResult& answer) {
                                 using enum TrevastManager::Scouting;
                                 // Of the requests sent through Ask, only starting and rushing are
                                 // reported. They pass 0 where a purchase passes the footballer's
                                 // ID.
                                 if (inFunction == AzureFunction::RequestStartScouting)
                                     TrevastManager::OnScoutingEvent(0, answer.financeModifyResult, Start);
                                 if (inFunction == AzureFunction::RequestRushScouting)
                                     TrevastManager::OnScoutingEvent(0, answer.financeModifyResult, Rush);
                                 // Comes before the callback, so that the caller already sees the
                                 // new record and the payment.
                                 Apply(answer);
                                 if (inCallback) inCallback();
                             });
}

void ScoutingManager::StartScouting(FootballerPosition inPosition, bool inIsTutorialScout,
                                    Action inCallback) {
    RequestStartScouting request;
    request.position = inPosition;
    request.isTutorialScout = inIsTutorialScout;
    Ask(AzureFunction::RequestStartScouting, request, std::move(inCallback));
}

void ScoutingManager::RushScouting(bool inWatchAd, Action inCallback) {
    RequestRushScouting request;
    request.watchAd = inWatchAd;
    Ask(AzureFunction::RequestRushScouting, request, std::move(inCallback));
}

void ScoutingManager::CompleteScouting(Action inCallback) {
    Ask(AzureFunction::RequestCompleteScouting, RequestBase(), std::move(inCallback));
}

void ScoutingManager::RestartScouting(bool inClaimRefund, Action inCallback) {
    RequestRestartScouting request;
    request.claimRefund = inClaimRefund;
    Ask(AzureFunction::RequestRestartScouting, request, std::move(inCallback));
}

void ScoutingManager::RestartLateScouting(Action inCallback) {
    constexpr double pause = 30;
    // Allows one attempt per 30 seconds: after one at second 100, calls before second 130 return
    // without sending anything or running their callback. The time is set before the request goes
    // out, so an attempt that fails also uses up the pause.
    if (Clock::RealSeconds() < mNextRestart) return;
    mNextRestart = Clock::RealSeconds() + pause;
    RestartScouting(true, std::move(inCallback));
}

void ScoutingManager::RerollScoutingResult(Action inCallback) {
    Ask(AzureFunction::RequestRerollScoutingFootballers, RequestBase(), std::move(inCallback));
}

bool ScoutingManager::IsSigned(const ScoutedFootballer& inFootballer) {
    // Either sign is enough: the mark in the scouting record, or a footballer with this ID in the
    // squad, however he got there.
    return inFootballer.purchased || GetTeam().squadManager.HasFootballer(inFootballer.id);
}

void ScoutingManager::PurchaseScoutedFootballer(const ScoutedFootballer& inFootballer, Action inCallback) {
    RequestPurchaseScoutedFootballer request;
    request.footballerID = inFootballer.id;
    request.seed = inFootballer.seed;
    CallOnce<PurchaseScoutedFootballerResult>(
        *this, mRunning, AzureFunction::RequestPurchaseScoutedFootballer, request, Loading::Shown,
        [=, this](const PurchaseScoutedFootballerResult& answer) {
            // The scouting part can be missing from the answer. Then no purchase is reported and
            // no payment taken here, but the squad records are still taken over and the callback
            // still runs.
            if (answer.scoutingResult) {
                TrevastManager::OnScoutingEvent(request.footballerID,
                                                answer.scoutingResult->financeModifyResult,
                                                TrevastManager::Scouting::Purchase);
                Apply(*answer.scoutingResult);
            }
            TakeRecords(answer.squadUserData);
            if (inCallback) inCallback();
        });
}
