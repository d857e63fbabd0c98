#pragma once
// What a manager does with the answer of a cloud function:
//
//     PlayfabFunctionUtilities::Execute(AzureFunction::RequestDailyPack, OnAnswer<DailyPackResult>(
//         *this, [this](const DailyPackResult& answer) {
//             TakeRecords(answer.freeRewardUserData, answer.footballerPackUserData);
//         }));

#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "data/RecordUtility.h"
#include "ui/framework/UILoadingDialogBox.h"

#include <memory>
#include <set>

struct CareerXPUserData;
struct FootballerPackUserData;
struct FreeRewardUserData;
struct LegendsUserData;
struct PlayerUserData;
struct SponsorUserData;
struct SquadUserData;
struct StadiumUserData;
struct StoreUserData;
struct TeamCustomisationUserData;

// Has the badges on buttons recounted in the next frame.
void RefreshBadges();

// `inWork` isn't called once the career has ended, or if the answer is empty.
template <class Answer, class Manager, class Work>
PlayfabFunctionUtilities::Callback OnAnswer(Manager& inManager, Work inWork) {
    return [self = Ref(inManager), work = std::move(inWork)](const ExecuteFunctionResult& result) {
        if (!self) return;
        if (auto answer = GameUtility::Deserialize<Answer>(result.functionResult, true)) work(*answer);
        RefreshBadges();
    };
}

// The cloud functions whose answers a manager is waiting for. Calling one of them again does nothing, so that
// a second tap can't claim a reward twice.
using RunningCalls = std::set<AzureFunction>;
enum class Loading {
    Hidden,
    Shown,   // by a dialog over the screen
    OnScreen // the screen itself shows that it is waiting
};

// Unless `inLoading` is Hidden, the call skips the queue, because the user is watching. The user is told of
// errors in any case; `inOnError` is called after that.
template <class Answer, class Manager, class Request, class Work>
bool CallOnce(Manager& inManager, RunningCalls& ioRunning, AzureFunction inFunction, const Request& inRequest,
              Loading inLoading, Work inWork, std::function<void()> inOnError = nullptr) {
    using enum PlayfabFunctionUtilities::Priority;
    if (!ioRunning.insert(inFunction).second) return false;
    if (inLoading == Loading::Shown) UILoadingDialogBox::ShowDialog();
    auto end = [self = Ref(inManager), &ioRunning, inFunction, inLoading] {
        if (self) ioRunning.erase(inFunction);
        if (self && inLoading == Loading::Shown) UILoadingDialogBox::HideDialog();
    };
    PlayfabFunctionUtilities::Execute(
        inFunction, inRequest,
        [=, take = OnAnswer<Answer>(inManager, std::move(inWork))](const ExecuteFunctionResult& result) {
            end();
            take(result);
        },
        [=, self = Ref(inManager)](const PlayFabError& error) {
            end(); // otherwise the function would stay blocked
            PlayfabUtilities::OnErrorCallback(error);
            if (self && inOnError) inOnError();
        },
        inLoading == Loading::Hidden ? Normal : High);
    return true;
}

// Hands a record to its manager, which also updates the user's club and the cache. Null is ignored.
void TakeRecord(const std::shared_ptr<CareerXPUserData>& inRecord);
void TakeRecord(const std::shared_ptr<FootballerPackUserData>& inRecord);
void TakeRecord(const std::shared_ptr<FreeRewardUserData>& inRecord);
void TakeRecord(const std::shared_ptr<LegendsUserData>& inRecord);
void TakeRecord(const std::shared_ptr<PlayerUserData>& inRecord);
void TakeRecord(const std::shared_ptr<SponsorUserData>& inRecord);
void TakeRecord(const std::shared_ptr<SquadUserData>& inRecord);
void TakeRecord(const std::shared_ptr<StadiumUserData>& inRecord);
void TakeRecord(const std::shared_ptr<StoreUserData>& inRecord);
void TakeRecord(const std::shared_ptr<TeamCustomisationUserData>& inRecord);

// Takes over the balances after a purchase. If it was refused, the user is told.
void TakePayment(const std::shared_ptr<PlayFabInterfaces::FinanceModifyResult>& inResult);

template <class... Record> void TakeRecords(const std::shared_ptr<Record>&... inRecords) {
    (TakeRecord(inRecords), ...);
}
