/*
 * Keeps the squad in two forms that have to agree: the saved records, and Footballer objects in
 * lists with a dictionary by id. GenerateFootballers builds the objects from the records, and
 * RefreshUserDataFromCloudScript brings them in line with new ones. AddPlayerToSquad and
 * RemovePlayerFromSquad change both forms. OnStart has to come first, because the other methods
 * reach the records through the team it sets.
 */
#include "club/SquadManager.h"

#include "backend/AzureFunction.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "backend/contract/SquadFunctions.h"
#include "career/Game.h"
#include "club/FootballerSortUtility.h"
#include "club/Team.h"
#include "club/TeamManager.h"
#include "data/RecordUtility.h"
#include "platform/base/Log.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UIManager.h"

namespace {

using Lists = SquadManager::SquadList;

// The eleven comes first. When the objects are built and an id appears in two lists, the first
// list wins.
constexpr Lists allLists[] = {Lists::StartingEleven, Lists::Substitutes, Lists::Reserves};

// Tests for null, because empty slots of the eleven are null.
auto HasId(int32_t inId) {
    return [inId](const SquadManager::FootballerPtr& footballer) {
        return footballer && footballer->databaseId == inId;
    };
}

}

void SquadManager::OnStart(Team& inTeam) { mTeam = &inTeam; }

void SquadManager::RegisterCallbacks() {
    if (!Game::IsActive()) return;
    GenerateFootballers();
    RefreshAllPlayerStats();
    mOnCacheLoaded =
        Game::instance->OnInitalCacheLoad.Listen([] { Game::instance->teamManager->ValidateTeamRoles(); });
}

// Sends no request: the callback runs before this returns.
void SquadManager::RequestCacheData(const Action& inCallback) {
    if (mTeam->data->squadUserData) RefreshAllPlayerStats();
    if (inCallback) inCallback();
}

// Replaces every Footballer object, so pointers taken earlier no longer belong to the squad. Swaps
// that weren't saved are forgotten by UpdateCache at the end.
void SquadManager::GenerateFootballers() {
    if (!mTeam || !mTeam->data->squadUserData) return;
    mFootballersDictionary.clear();
    mFootballers.clear();
    mSubFootballers.clear();
    mReserveFootballers.clear();
    mStartingEleven.fill(nullptr);
    for (SquadList list : allLists)
        for (const auto& userData : GetUserDataList(list))
            AddToSquadList(userData, list);
    // Makes up for a RefreshAllPlayerStats that was called while the squad was still empty.
    if (std::exchange(mRequiresStatRefresh, false)) RefreshAllPlayerStats();
    FootballerSortUtility::SortFootballers(mFootballers, FootballerSortUtility::SortMode::PositionStatus,
                                           true);
    UpdateCache();
}

void SquadManager::RefreshAllPlayerStats() {
    for (const FootballerPtr& footballer : mFootballers)
        footballer->CalculateStats();
    // With nobody to calculate, the wish is remembered for GenerateFootballers.
    mRequiresStatRefresh = mFootballers.empty();
}

// Unlike GenerateFootballers, this keeps the object of a footballer who is still in the same list
// and gives him his new record.
void SquadManager::RefreshUserDataFromCloudScript() {
    for (SquadList list : allLists) {
        const SquadUserData::Footballers& records = GetUserDataList(list);
        // Goes through a copy, because RemoveFromSquadList erases from mFootballers.
        for (const FootballerPtr& footballer : Footballers(mFootballers)) {
            if (GetFootballerSquadList(footballer.get()) != list) continue;
            auto record =
                std::ranges::find(records, footballer->databaseId, [](const auto& r) { return r->id; });
            // Somebody who has moved to another list is removed here and comes back below as a new
            // object.
            if (record != records.end())
                footballer->SetupFromUserData(*record, -1);
            else
                RemoveFromSquadList(footballer->databaseId, list);
        }
    }
    // Starts only when all lists have been cleared of those who left, so that their ids and slots
    // are free.
    for (SquadList list : allLists)
        for (const auto& userData : GetUserDataList(list))
            if (!HasFootballer(userData->id)) AddToSquadList(userData, list);
    RefreshAllPlayerStats();
    UpdateCache();
    SendDrawnLooks();
}

// Has the backend store the looks that were drawn here, so that they stay the same.
void SquadManager::SendDrawnLooks() const {
    PlayFabInterfaces::RequestUpdateIDs request;
    for (const FootballerPtr& footballer : mFootballers)
        if (footballer->IsVisualIDDirty()) {
            request.ids.push_back(footballer->databaseId);
            request.newIds.push_back(footballer->visualDatabaseId);
        }
    if (!request.ids.empty())
        PlayfabFunctionUtilities::Execute(AzureFunction::RequestUpdateIDs, request, nullptr);
}

// Returns null for an unknown id and logs a warning. Ask HasFootballer first where that is to be
// expected.
SquadManager::FootballerPtr SquadManager::GetFootballer(int32_t inDatabaseId) const {
    auto found = mFootballersDictionary.find(inDatabaseId);
    if (found != mFootballersDictionary.end()) return found->second;
    Log::Warning(fmt::format("Could not find player. FootballerID: {} Team playfab ID: {}", inDatabaseId,
                             mTeam ? mTeam->GetPlayfabID() : ""));
    return nullptr;
}

// Needs a footballer of this squad to be meaningful: null gives StartingEleven, and somebody in no
// list gives Reserves.
SquadManager::SquadList SquadManager::GetFootballerSquadList(const Footballer* inFootballer) const {
    if (!inFootballer || IsStartingElevenPlayer(inFootballer->databaseId)) return SquadList::StartingEleven;
    return std::ranges::any_of(mSubFootballers, HasId(inFootballer->databaseId)) ? SquadList::Substitutes
                                                                                 : SquadList::Reserves;
}

bool SquadManager::IsStartingElevenPlayer(int32_t inId) const {
    return std::ranges::any_of(mStartingEleven, HasId(inId));
}

SquadManager::FootballerPtr
SquadManager::GetFootballerWithFormationPositionID(int32_t inPositionId, const Eleven& inStartingEleven) {
    // A negative id such as -1 becomes a huge number here, so the one comparison below rejects it
    // too.
    auto slot = static_cast<size_t>(inPositionId);
    return slot < inStartingEleven.size() ? inStartingEleven[slot] : nullptr;
}

// Searches from the last slot: if only slots 0 and 7 are filled, it returns the footballer in slot
// 7.
SquadManager::FootballerPtr SquadManager::GetFirstNonNullStartingEleven() const {
    auto last = std::find_if(mStartingEleven.rbegin(), mStartingEleven.rend(), std::identity());
    return last == mStartingEleven.rend() ? nullptr : *last;
}

bool SquadManager::IsStartingElevenComplete() const {
    return std::ranges::find(mStartingEleven, nullptr) == mStartingEleven.end();
}

// Without a condition everybody counts. Of equals, the one in the lower slot wins, and null comes
// back if nobody qualifies.
SquadManager::FootballerPtr SquadManager::GetMaxOVRStartingEleven(const Condition& inCondition) const {
    FootballerPtr best;
    for (const FootballerPtr& footballer : mStartingEleven)
        if (footballer && (!inCondition || inCondition(*footballer)) &&
            (!best ||
             footballer->GetOverall01(OverallType::Database) > best->GetOverall01(OverallType::Database)))
            best = footballer;
    return best;
}

// Gives the saved list itself, so changes to it change the save data. The squad data must have
// been loaded.
SquadUserData::Footballers& SquadManager::GetUserDataList(SquadList inList) const {
    SquadUserData& squad = *mTeam->data->squadUserData;
    switch (inList) {
    case SquadList::StartingEleven:
        return squad.startingEleven;
    case SquadList::Substitutes:
        return squad.subFootballers;
    default:
        return squad.reserveFootballers;
    }
}

void SquadManager::AddPlayerToSquad(const FootballerPtr& inFootballer, SquadList inList) {
    AddToSquadList(inFootballer, inList);
    GetUserDataList(inList).push_back(inFootballer->GetUserData());
}

void SquadManager::AddToSquadList(const std::shared_ptr<FootballerUserData>& inUserData, SquadList inList) {
    auto footballer = std::make_shared<Footballer>(inUserData);
    footballer->SetupTeam(mTeam.Find());
    AddToSquadList(footballer, inList);
}

void SquadManager::AddToSquadList(const FootballerPtr& inFootballer, SquadList inList) {
    int32_t id = inFootballer->databaseId;
    // An id can be in the squad only once, so a second one is ignored.
    if (HasFootballer(id)) return;
    if (inList == SquadList::StartingEleven) {
        auto slot = static_cast<size_t>(inFootballer->GetUserData()->fPosID);
        // A slot that is taken or out of range, such as -1, is replaced by the first empty one. If
        // there is none, find returns the end and slot equals the size.
        if (slot >= mStartingEleven.size() || mStartingEleven[slot])
            slot = static_cast<size_t>(std::ranges::find(mStartingEleven, nullptr) - mStartingEleven.begin());
        if (slot == mStartingEleven.size()) return; // no room for a twelfth
        mStartingEleven[slot] = inFootballer;
    } else {
        (inList == SquadList::Substitutes ? mSubFootballers : mReserveFootballers).push_back(inFootballer);
    }
    mFootballers.push_back(inFootballer);
    mFootballersDictionary[id] = inFootballer;
}

// The object and the record have to be in the same list. If a list has neither, the next one is
// tried; if it has only one of them, the two forms have come apart and this throws.
void SquadManager::RemovePlayerFromSquad(int32_t inId) {
    for (SquadList list : allLists) {
        bool fromSquad = RemoveFromSquadList(inId, list);
        SquadUserData::Footballers& records = GetUserDataList(list);
        auto record = std::ranges::find(records, inId, [](const auto& userData) { return userData->id; });
        bool fromUserData = record != records.end();
        if (fromUserData) records.erase(record);
        if (fromSquad && fromUserData) return;
        if (fromSquad != fromUserData)
            throw std::logic_error(
                fmt::format("Removed from only one of the squad data lists not both: Squad: {} - UserData:{}",
                            fromSquad ? "True" : "False", fromUserData ? "True" : "False"));
    }
    throw std::logic_error("Tried removing footballer from squad that wasn't in the squad: " +
                           std::to_string(inId));
}

bool SquadManager::RemoveFromSquadList(int32_t inId, SquadList inList) {
    auto remove = [&](Footballers& list) { return std::erase_if(list, HasId(inId)) > 0; };
    if (inList == SquadList::StartingEleven) {
        auto slot = std::ranges::find_if(mStartingEleven, HasId(inId));
        if (slot == mStartingEleven.end()) return false;
        *slot = nullptr;
    } else if (!remove(inList == SquadList::Substitutes ? mSubFootballers : mReserveFootballers)) {
        return false;
    }
    // The slot or list is already cleared, but the dictionary and mFootballers hold him too. If
    // one were missed, HasFootballer or the stats would still count him.
    mFootballersDictionary.erase(inId);
    return remove(mFootballers);
}

// A time of 0 means that nothing is recovering. Otherwise the timer is due once the present time
// has passed it.
bool SquadManager::ShouldRecoverTimers() const {
    int64_t now = TimeManager::UTCNow().ticks;
    const SquadUserData& squad = *mTeam->data->squadUserData;
    return std::ranges::any_of(std::array{squad.fitnessRecoverTimeUTC, squad.injuryRecoverTimeUTC},
                               [&](int64_t due) { return due != 0 && due < now; });
}

void SquadManager::RecoverTimer(bool inShowProgress, Action inAction) {
    // Only one request runs at a time. The inAction of a call made in the meantime is dropped.
    if (mRequestingRecoverTimer) return;
    mRequestingRecoverTimer = true;
    if (inShowProgress) UILoadingDialogBox::ShowDialog();
    RequestSquad(AzureFunction::RequestRecoverSquadTimers,
                 [team = mTeam, inShowProgress, inAction](bool hasSquad) {
                     if (inShowProgress) UILoadingDialogBox::HideDialog();
                     // Reset on success and on failure alike, or no further recovery could be
                     // requested.
                     if (team) team->squadManager.mRequestingRecoverTimer = false;
                     // Runs only when a new squad has arrived.
                     if (hasSquad && inAction) inAction();
                 });
}

// Does nothing while a dialog is open, and doesn't try again by itself, so it has to be called
// repeatedly.
void SquadManager::RecoverWhenDue(Action inAction) {
    if (ShouldRecoverTimers() && !UIManager::instance->dialogBoxManager->IsShowingAnyDialog(false))
        RecoverTimer(true, std::move(inAction));
}

// inOnAnswer gets true only if the team still exists and the answer held a squad. It also runs
// after an error, so a caller can end its waiting in one place.
void SquadManager::RequestSquad(AzureFunction inFunction, std::function<void(bool)> inOnAnswer) {
    PlayfabFunctionUtilities::Execute(
        inFunction,
        [team = mTeam, inOnAnswer](const ExecuteFunctionResult& inResult) {
            auto squad = GameUtility::Deserialize<SquadUserData>(inResult.functionResult, true);
            if (team) team->ParseResult(nullptr, squad);
            if (inOnAnswer) inOnAnswer(team && squad);
        },
        [inOnAnswer](const PlayFabError& inError) {
            // Called before the error is handled, so that the caller's loading dialog is gone by
            // then.
            if (inOnAnswer) inOnAnswer(false);
            PlayfabUtilities::OnErrorCallback(inError);
        },
        PlayfabFunctionUtilities::Priority::High); // the user is waiting for it
}
