#pragma once
// What a manager does with the answer of a cloud function:
//
//     PlayfabFunctionUtilities::Execute(AzureFunction::RequestDailyPack, OnAnswer<DailyPackResult>(
//         *this, [this](const DailyPackResult& answer) {
//             TakeRecords(answer.freeRewardUserData, answer.footballerPackUserData);
//         }));

#include "app/RecordUtility.h"
#include "backend/PlayfabFunctionUtilities.h"

#include <memory>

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

// Does nothing once the career has ended, nor with an answer without content.
template <class Answer, class Manager, class Work>
PlayfabFunctionUtilities::Callback OnAnswer(Manager& inManager, Work inWork) {
    return [self = Ref(inManager), work = std::move(inWork)](const ExecuteFunctionResult& result) {
        if (!self) return;
        if (auto answer = GameUtility::Deserialize<Answer>(result.functionResult, true)) work(*answer);
    };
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

template <class... Record> void TakeRecords(const std::shared_ptr<Record>&... inRecords) {
    (TakeRecord(inRecords), ...);
}
