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

// The badges on buttons are counted anew with the next frame.
void RefreshBadges();

// Does nothing once the career has ended, nor with an answer without content.
template <class Answer, class Manager, class Work>
PlayfabFunctionUtilities::Callback OnAnswer(Manager& inManager, Work inWork) {
    return [self = Ref(inManager), work = std::move(inWork)](const ExecuteFunctionResult& result) {
        if (!self) return;
        if (auto answer = GameUtility::Deserialize<Answer>(result.functionResult, true)) work(*answer);
        RefreshBadges();
    };
}

// While a call is under way, the same one again does nothing: a second tap must not claim twice. A manager
// keeps the set of those that it waits for.
using RunningCalls = std::set<AzureFunction>;
enum class Loading {
    Hidden,
    Shown,   // the dialog over the screen
    OnScreen // the screen says itself that it waits
};

// Who sees that he waits doesn't wait for other calls. The last function hears of an error, which the player
// is told in any case.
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
            end(); // it must not stay blocked
            PlayfabUtilities::OnErrorCallback(error);
            if (self && inOnError) inOnError();
        },
        inLoading == Loading::Hidden ? Normal : High);
    return true;
}

// Gives a record to the manager that has it, and so to the user's club and to the cache. None is passed over.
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

// The balances after something that had a price. If it wasn't done, the user is told.
void TakePayment(const std::shared_ptr<PlayFabInterfaces::FinanceModifyResult>& inResult);

template <class... Record> void TakeRecords(const std::shared_ptr<Record>&... inRecords) {
    (TakeRecord(inRecords), ...);
}
