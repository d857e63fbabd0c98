/*
 * Holds the user's records and currency balances as the backend sends them. ParseUserData merges
 * new texts into the known ones and rebuilds mSaveData, while ReadOnFirstUse reads a single record
 * from its text. RequestUserInventory fetches the balances and tries again after a failure.
 * ResetPlayerUserData drops the career here and, if there was one, in the backend, then fetches
 * the balances again through StartFresh where needed.
 */
#include "backend/UserDataManager.h"

#include "data/DebugUtility.h"
#include "platform/base/Log.h"
#include "platform/base/RecordJson.h"
#include "platform/scene/Component.h"

#include <algorithm>
#include <utility>

RECORD_TYPE(NoticeVersionUserData)

UserDataManager::UserDataManager(Component& inHost, Services inServices)
    : mHost(inHost), mServices(std::move(inServices)) {}

bool UserDataManager::ReadOnFirstUse(const std::string& inKey, const ValueType& inType, void* outRecord) {
    auto text = mUnParsedData.find(inKey);
    // A record that is already in mUserData wins over its text, so that changes made in memory
    // aren't overwritten.
    if (text == mUnParsedData.end() || mUserData.contains(inKey)) return false;
    try {
        FromJsonText(text->second, inType, outRecord, JsonForm::Stored);
        return true;
    } catch (const std::exception&) {
        Log::Error("Failed to parse: " + inKey + " Generating new UserData");
        return false;
    }
}

void UserDataManager::ClearUserData() {
    mRetryCount = 0;
    mUserDataReady = mUserInventoryReady = false;
    mUnParsedData.clear();
    mUserData.clear();
    mVirtualCurrency.clear();
}

void UserDataManager::ParseUserData(const Texts& inTexts) {
    // Merged by key: an answer with a few texts replaces those and leaves the others.
    for (auto& [key, text] : inTexts)
        mUnParsedData[key] = text;
    // Counts texts received, not different keys: one that arrives twice counts twice.
    mUserDataRetrievedCount += static_cast<int32_t>(inTexts.size());
    mSaveData = std::make_shared<SaveData>();
    // Reads all texts known so far, because the new SaveData starts without the records of earlier
    // answers.
    mSaveData->Parse(mUnParsedData);
    mUserDataReady = true;
}

void UserDataManager::ParseUserVirtualCurrency(std::map<std::string, int32_t> inBalances) {
    // Replaces the whole map, so a currency missing from the answer counts as 0 in
    // GetVirtualCurrency.
    mVirtualCurrency = {inBalances.begin(), inBalances.end()};
    mUserInventoryReady = true;
}

void UserDataManager::RequestUserInventory(Action inOnDone) {
    // Only one action is kept: a second request before the answer replaces the first one's.
    mOnUserInventoryRetrieved = std::move(inOnDone);
    Ref<UserDataManager> self = this;
    BackendKit::Get().GetUserInventory(
        [self](const std::map<std::string, int32_t>& inBalances) {
            if (!self) return;
            self->ParseUserVirtualCurrency(inBalances);
            // Taken out before it is called, so that an action which requests the inventory again
            // can store a new one without losing it.
            if (auto onDone = std::exchange(self->mOnUserInventoryRetrieved, nullptr)) onDone();
        },
        [self](const PlayFabError& inError) {
            if (self) self->OnInventoryError(inError);
        });
}

void UserDataManager::OnInventoryError(const PlayFabError& inError) {
    DebugUtility::LogExceptionSilent(NameOf(inError.code) + " RequestUserInventory");
    mRetryCount++;
    // The wait in seconds is the number of failures since mRetryCount was last zeroed, as in
    // ClearUserData: after the third it is 3.
    if (mHost) mHost->StartRoutine(RetryLater(this, static_cast<float>(mRetryCount)));
    if (inError.code == PlayFabErrorCode::ServiceUnavailable) {
        mServices.showNoConnectionError();
        Log::Warning(NameOf(inError.code) + " : " + inError.message);
    } else {
        Log::Error(inError.message);
    }
}

Routine UserDataManager::RetryLater(Ref<UserDataManager> inManager, float inSeconds) {
    co_await Seconds(inSeconds);
    // Uses the action stored at this moment, which may have been replaced during the wait.
    if (inManager) inManager->RequestUserInventory(inManager->mOnUserInventoryRetrieved);
}

int32_t UserDataManager::GetVirtualCurrency(std::string_view inKey) const {
    auto balance = mVirtualCurrency.find(inKey);
    return balance != mVirtualCurrency.end() ? balance->second : 0;
}

void UserDataManager::ResetPlayerUserData(Action inOnDone) {
    // These belong to the app and to its user, not to the career.
    auto isCareer = [](const auto& entry) {
        return entry.first != "ClientVersionUserData" && entry.first != DataKey<NoticeVersionUserData>();
    };
    // The notices, hasCareer and isEmpty must be read before the maps are cleared below. Both maps
    // count, because a record may exist in memory without a text.
    auto notices = GetData<NoticeVersionUserData>();
    bool hasCareer = std::any_of(mUnParsedData.begin(), mUnParsedData.end(), isCareer) ||
                     std::any_of(mUserData.begin(), mUserData.end(), isCareer);
    bool isEmpty = mUnParsedData.empty() && mUserData.empty();

    mSaveData = std::make_shared<SaveData>();
    mUnParsedData.clear();
    mUserData.clear();
    if (notices) SetData(notices);
    // With career data, the backend has to clear its copy first. With only the app's own records
    // and everything loaded, there is nothing to fetch and the action runs at once. Otherwise, as
    // with no data at all, StartFresh gets the balances.
    if (hasCareer) {
        Log::Warning("AzureFunction.ClearPlayerUserData");
        mServices.clearPlayerUserData([self = Ref(this), inOnDone] {
            if (!self) return;
            // Reached only once the backend has cleared its data, so the count restarts together
            // with it.
            self->mUserDataRetrievedCount = 0;
            self->mServices.removeReconnectionFiles();
            self->StartFresh(inOnDone);
        });
    } else if (!isEmpty && IsReady()) {
        inOnDone();
    } else {
        StartFresh(std::move(inOnDone));
    }
}

void UserDataManager::StartFresh(Action inOnDone) {
    // The balances are requested after the client version is updated, and inOnDone runs when they
    // have arrived, not when this method returns.
    mServices.updateClientVersion([self = Ref(this), inOnDone] {
        if (self) self->RequestUserInventory(inOnDone);
    });
    Log::Info("Previous data removed!");
}
