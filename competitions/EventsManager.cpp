/*
 * Sends the user's event requests to the backend and takes in the answers. The club's data holds
 * the events record, which ParseResult replaces as a whole, so pointers to an event must be
 * fetched again after an answer. Requests that act on a run go through Send, which takes in the
 * events record, then the finances, then any other records, and calls the caller back last. The
 * run being played is kept by its id, which stays usable when the record is replaced.
 */
#include "competitions/EventsManager.h"

#include "analytics/TrevastManager.h"
#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/ClientVersionManager.h"
#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "backend/UserDataManager.h"
#include "backend/contract/EventFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/DesignData.h"
#include "economy/FinancesManager.h"
#include "economy/StoreUserData.h"
#include "platform/base/Guid.h"
#include "platform/base/Log.h"

using namespace PlayFabInterfaces;

void EventsManager::OnStart() {
    BaseGameManager::OnStart();
    const auto& record = GetTeam().data->eventsUserData;
    // A record already in the club's data saves a request, unless the client version asks for a
    // fresh one.
    if (record && !App::instance->clientVersionManager->RequiresFetchEvents()) return ParseResult(record);
    // On this path SetReady waits for the answer, in ParseResult.
    GetEventsUserData(nullptr);
}

const EventsUserData& EventsManager::GetUserData() const {
    // Lets a reference be returned before there is a record; callers then simply find no events.
    static const EventsUserData none;
    const auto& record = GetTeam().data->eventsUserData;
    return record ? *record : none;
}

const EventUserData* EventsManager::GetCurrentEvent() const {
    // Looked up on each call, as an answer may have replaced the record since StartEventMatch.
    return GetUserData().GetEvent(mCurrentEventUniqueID);
}

const EventUserData* EventsManager::GetMostRecentActiveEvent() const {
    return GetUserData().GetMostRecentActiveEvent(TimeManager::UTCNow(),
                                                  DesignData::Instance().showActiveEventInAdvanceHours);
}

std::vector<const EventUserData*> EventsManager::GetPastEventsWithUnclaimedRewards() const {
    return GetUserData().GetPastEventsWithUnclaimedRewards(TimeManager::UTCNow(), HasVIPPass());
}

const EventsDatabaseEntry& EventsManager::GetEntry(const EventUserData& inEvent) {
    const EventsDatabaseEntry* entry = Databases::Get().eventsDatabase->GetEntry(inEvent.eventID);
    // The database gives null for an unknown id; throwing here lets callers use the reference
    // without a check.
    if (!entry) throw std::runtime_error("There is no event " + inEvent.eventID);
    return *entry;
}

bool EventsManager::HasVIPPass() {
    const auto& store = GetTeam().data->storeUserData;
    // It may have run out since the record was read.
    return store && store->isVIPpassActive && TimeManager::UTCNow().ticks < store->vipPassExpirationTimeUTC;
}

void EventsManager::GetEventsUserData(Action inCallback) {
    PlayfabFunctionUtilities::Execute(
        AzureFunction::GetEventsUserData,
        [self = Ref(*this), callback = std::move(inCallback)](const ExecuteFunctionResult& result) {
            // The answer may come after this manager is gone; then nothing is stored and the
            // callback is dropped.
            if (!self) return;
            std::shared_ptr<EventsUserData> record =
                GameUtility::Deserialize<EventsUserData>(result.functionResult, true);
            // Without a record the old one stays, and the callback isn't called either.
            if (!record) return;
            App::instance->userDataManager->SetData(record);
            self->ParseResult(std::move(record));
            if (callback) callback();
        });
}

void EventsManager::ParseResult(std::shared_ptr<EventsUserData> inRecord) {
    // Send passes on whatever the answer holds, so one without an events record leaves the present
    // one in place.
    if (!inRecord) return;
    GetTeam().data->eventsUserData = std::move(inRecord);
    SetReady(true);
}

void EventsManager::StartEventMatch(const std::string& inUniqueID, const std::string& inMatchID) {
    mCurrentEventUniqueID = inUniqueID;
    // A match that brings no id gets a new GUID, which GetCurrentMatchID returns until the next
    // start.
    mCurrentMatchID = inMatchID.empty() ? MakeGuid() : inMatchID;
}

void EventsManager::SetupPostMatchData(const std::string& inUniqueID, bool inIsWin) {
    mShowPostMatch = true;
    postMatchData = {inUniqueID, inIsWin};
}

// Reading the flag also lowers it, so a second call gives false until SetupPostMatchData runs
// again. postMatchData itself stays readable.
bool EventsManager::ShowPostMatch() { return std::exchange(mShowPostMatch, false); }

// Answer can't be deduced from the arguments, so each caller names it. It must be the type that
// the function replies with, and it also decides at compile time which records are taken in.
template <class Answer, class Request>
void EventsManager::Send(AzureFunction inFunction, const Request& inRequest, Action inCallback) {
    // mRunning is a set of functions, without event or match, so a claim for match 2 counts as a
    // second tap while one for match 1 is under way.
    CallOnce<Answer>(
        *this, mRunning, inFunction, inRequest, Loading::Shown,
        [this, inFunction, callback = std::move(inCallback)](const Answer& answer) {
            ParseResult(answer.eventsUserData);
            if (inFunction == AzureFunction::RequestEventBuyback)
                TrevastManager::OnVirtualCurrencyPurchaseEvent(TrevastManager::VCPEvent::EventBuyback,
                                                               answer.financesResult);
            if (inFunction == AzureFunction::RequestUnlockEventPremium)
                TrevastManager::OnVirtualCurrencyPurchaseEvent(TrevastManager::VCPEvent::EventUnlockPremium,
                                                               answer.financesResult);
            bool isReward = inFunction == AzureFunction::RequestClaimEventMatchReward ||
                            inFunction == AzureFunction::RequestCollectUnclaimRewards;
            // Prizes go in under an analytics event of their own; other answers are a plain
            // update, made only if they carry finances.
            if (isReward)
                Game::instance->financesManager->ParseResultOfTrevastEvent(
                    answer.financesResult, TrevastManager::VCEEvent::EventMatchReward);
            else if (answer.financesResult)
                Game::instance->financesManager->ParseResult(*answer.financesResult);
            // `if constexpr` drops this call for EventInteractionResult, so that type needn't have
            // these fields.
            if constexpr (std::is_same_v<Answer, EventMatchInteractionResult>)
                TakeRecords(answer.footballerPackUserData, answer.teamCustomisationUserData,
                            answer.squadUserData, answer.playerUserData, answer.freeRewardUserData);
            // Comes last so that the callback already sees the new records.
            if (callback) callback();
        });
}

void EventsManager::RequestJoinEvent(const std::string& inUniqueID, Action inCallback) {
    RequestEventInteraction request;
    request.uniqueID = inUniqueID;
    Send<EventInteractionResult>(AzureFunction::RequestJoinEvent, request, std::move(inCallback));
}

void EventsManager::RequestEventBuyback(const std::string& inUniqueID, Action inCallback) {
    RequestEventInteraction request;
    request.uniqueID = inUniqueID;
    Send<EventInteractionResult>(AzureFunction::RequestEventBuyback, request, std::move(inCallback));
}

void EventsManager::RequestClaimEventMatchReward(const std::string& inUniqueID, int32_t inMatch,
                                                 Action inCallback) {
    RequestEventMatchInteraction request;
    request.uniqueID = inUniqueID;
    request.match = inMatch;
    Send<EventMatchInteractionResult>(AzureFunction::RequestClaimEventMatchReward, request,
                                      std::move(inCallback));
}

void EventsManager::RequestCollectUnclaimRewards(const std::string& inUniqueID, Action inCallback) {
    RequestEventInteraction request;
    request.uniqueID = inUniqueID;
    // Names only the run and no match, unlike RequestClaimEventMatchReward.
    Send<EventMatchInteractionResult>(AzureFunction::RequestCollectUnclaimRewards, request,
                                      std::move(inCallback));
}

void EventsManager::RequestUnlockEventPremium(const std::string& inUniqueID, int32_t inMatch,
                                              Action inCallback) {
    RequestEventMatchInteraction request;
    request.uniqueID = inUniqueID;
    request.match = inMatch;
    Send<EventMatchInteractionResult>(AzureFunction::RequestUnlockEventPremium, request,
                                      std::move(inCallback));
}

void EventsManager::RequestOnMatchEnd(const std::string& inUniqueID, int32_t inMatch,
                                      std::shared_ptr<MatchHistoryEntry> inHistory,
                                      const std::string& inMatchID, Action inCallback) {
    PlayFabInterfaces::RequestEventOnMatchEnd request;
    request.uniqueID = inUniqueID;
    request.match = inMatch;
    // Must be read before the next line moves the history away, which leaves inHistory null. The
    // caller has to pass a history, as there is no check.
    request.playerResult = inHistory->GetResultForPlayer();
    request.history = std::move(inHistory);
    request.matchID = inMatchID;
    Log::Info("PlayerResult: " + NameOf(request.playerResult));
    Send<EventMatchInteractionResult>(AzureFunction::RequestEventOnMatchEnd, request, std::move(inCallback));
}
