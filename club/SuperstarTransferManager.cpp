/*
 * Keeps the user's superstar market in step with the backend. OnStart makes sure that the club has
 * a transfer record before the manager reports ready, and GetData relies on it. The public
 * requests all go through Ask, which stores what the answer brought, reports the event to
 * analytics and runs the caller's callback last. A refresh also fills the reveal list and raises
 * the flag for a new list.
 */
#include "club/SuperstarTransferManager.h"

#include "analytics/TrevastManager.h"
#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/SaveData.h"
#include "backend/UserDataManager.h"
#include "backend/contract/FootballerFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Footballer.h"
#include "club/SuperstarTransferUserData.h"
#include "club/Team.h"
#include "club/TeamManager.h"

using namespace PlayFabInterfaces;

void SuperstarTransferManager::OnStart() {
    BaseGameManager::OnStart();
    // A record that is already loaded saves the request. Otherwise the manager becomes ready only
    // after the answer has been stored.
    if (GetTeam().data->superstarTransferUserData) return SetReady(true);
    PlayfabFunctionUtilities::Execute(
        AzureFunction::GetSuperstarTransferUserData,
        OnAnswer<SuperstarTransferUserData>(*this, [this](const SuperstarTransferUserData& answer) {
            ParseResult(std::make_shared<SuperstarTransferUserData>(answer));
            SetReady(true);
        }));
}

// The club and the user-data cache get the same pointer, so both see one record.
void SuperstarTransferManager::ParseResult(const std::shared_ptr<SuperstarTransferUserData>& inUserData) {
    GetTeam().data->superstarTransferUserData = inUserData;
    App::instance->userDataManager->SetData(inUserData);
}

// Dereferences the record unchecked, so call it only once the manager is ready.
const SuperstarTransferUserData& SuperstarTransferManager::GetData() const {
    return *GetTeam().data->superstarTransferUserData;
}

bool SuperstarTransferManager::HasCompletedFreeRenewal() const { return GetData().hasCompletedFreeRenewal; }

// Starts afresh from the current list, so superstars of an earlier list that weren't revealed yet
// are dropped.
void SuperstarTransferManager::AddPlayerReveal() {
    revealFootballers.clear();
    for (const SuperstarTransferData& offer : GetData().transferList)
        revealFootballers.emplace_back(offer.footballerID, offer.footballerSeed);
}

namespace {

// Looks for the field at compile time, so Ask can take any request type; those without a
// footballerID give 0.
template <class Request> int32_t GetFootballerID(const Request& inRequest) {
    if constexpr (requires { inRequest.footballerID; }) return inRequest.footballerID;
    return 0;
}

// Expiring contracts matches none of the three cases and sends no event.
void Report(AzureFunction inFunction, int32_t inFootballerID, const TrevastManager::Payment& inPayment) {
    using enum TrevastManager::AnalyticsEvent;
    if (inFunction == AzureFunction::RefreshSuperstarTransferList)
        TrevastManager::OnVirtualCurrencyPurchaseEvent(TrevastManager::VCPEvent::SuperstarRefreshTransferList,
                                                       inPayment);
    if (inFunction == AzureFunction::RequestSignSuperstar)
        TrevastManager::SendFootballerAnalyticsEvent(SignSuperstar, {inFootballerID}, inPayment);
    if (inFunction == AzureFunction::RequestContractExtension)
        TrevastManager::SendFootballerAnalyticsEvent(SuperstarContractExtension, {inFootballerID}, inPayment);
}

}

template <class Request>
void SuperstarTransferManager::Ask(AzureFunction inFunction, const Request& inRequest, Loading inLoading,
                                   Action inCallback) {
    // The lambda copies the request and the callback because the answer can arrive after the
    // caller's arguments are gone.
    CallOnce<SuperstarTransferResult>(
        *this, mRunning, inFunction, inRequest, inLoading, [=, this](const SuperstarTransferResult& answer) {
            // An answer without a transfer record leaves the present one in place. Storing comes
            // before AddPlayerReveal, which reads the list back through GetData.
            if (answer.superstarTransferUserData) ParseResult(answer.superstarTransferUserData);
            // Signing or extending may bring a record too, but only a refresh counts as a new list
            // to reveal.
            if (inFunction == AzureFunction::RefreshSuperstarTransferList &&
                answer.superstarTransferUserData) {
                AddPlayerReveal();
                mHasSuperstarsRefreshed = true;
            }
            Report(inFunction, GetFootballerID(inRequest), answer.financesResult);
            TakeRecords(answer.squadUserData);
            TakePayment(answer.financesResult);
            if (inCallback) inCallback();
        });
}

void SuperstarTransferManager::RefreshSuperstarTransferList(bool inCurrencyRefresh, Action inCallback) {
    RequestSuperstarRefreshTransferList request;
    request.isForceRefresh = inCurrencyRefresh;
    Ask(AzureFunction::RefreshSuperstarTransferList, request, Loading::Shown, std::move(inCallback));
}

void SuperstarTransferManager::RequestSignSuperstar(int32_t inFootballerID, int32_t inFootballerSeed,
                                                    Action inCallback) {
    RequestSuperstarTransferFunction request;
    request.footballerID = inFootballerID;
    request.seed = inFootballerSeed;
    Ask(AzureFunction::RequestSignSuperstar, request, Loading::Shown, std::move(inCallback));
}

void SuperstarTransferManager::ExtendSuperstarContract(const Footballer& inFootballer, Action inCallback) {
    RequestSuperstarTransferFunction request;
    // Only the id is filled in; the seed keeps its default, unlike in a signing.
    request.footballerID = inFootballer.databaseId;
    Ask(AzureFunction::RequestContractExtension, request, Loading::Shown, std::move(inCallback));
}

void SuperstarTransferManager::ExpireSuperstarContracts(Action inCallback) {
    // Ask runs this callback after it has taken over the squad records, so the roles are checked
    // against the squad without those who left. The caller's own callback comes last and finds the
    // roles already passed on.
    Ask(AzureFunction::RequestExpireSuperstarContract, RequestBase(), Loading::Shown,
        [callback = std::move(inCallback)] {
            TeamManager& team = *Game::instance->teamManager;
            if (team.ValidateTeamRoles()) team.UpdateTeamRole(nullptr); // passes on their roles
            if (callback) callback();
        });
}
