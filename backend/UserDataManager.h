#pragma once
// Caches the signed-in user's career as the backend stores it: one record per class, under the name of the
// class, and the balances. Only cloud functions change the records; the code that calls one puts the returned
// records into this cache.

#include "backend/SaveData.h"
#include "platform/base/Ref.h"
#include "platform/kits/backend/BackendKit.h"
#include "platform/scene/Routine.h"

#include <concepts>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

class Component;

// Which versions of the notices the user has accepted.
struct NoticeVersionUserData : PlayfabData {
    int32_t privacyVersion = 0;
    int32_t targetedAdsVersion = 0;
    DERIVED_RECORD(NoticeVersionUserData, PlayfabData, privacyVersion, targetedAdsVersion)
};

class UserDataManager : public Referable {
public:
    using Texts = BackendKit::Texts;
    using Action = std::function<void()>;

    // Provided by the rest of the app. An action is called once the work is done, and never if it fails.
    struct Services {
        std::function<void()> showNoConnectionError;
        std::function<void(Action)> clearPlayerUserData; // deletes the career on the server
        std::function<void()> removeReconnectionFiles;
        std::function<void(Action)> updateClientVersion; // tells the server which version of the app runs
    };

    // The host runs the waits between retries.
    UserDataManager(Component& inHost, Services inServices);

    // The record itself, not a copy; a replaced record isn't updated any more. Null if there is none, or if
    // its text can't be read, which is logged as an error each time.
    template <std::derived_from<PlayfabData> T> std::shared_ptr<T> GetData() {
        std::shared_ptr<T> record;
        if (ReadOnFirstUse(DataKey<T>(), ValueTypeOf<std::shared_ptr<T>>, &record)) SetData(record);
        auto found = mUserData.find(DataKey<T>());
        return found != mUserData.end() ? std::static_pointer_cast<T>(found->second) : nullptr;
    }
    template <std::derived_from<PlayfabData> T> void SetData(std::shared_ptr<T> inRecord) {
        mUserData[DataKey<T>()] = std::move(inRecord);
    }
    template <std::derived_from<PlayfabData> T> static std::string DataKey() {
        return std::string(T::Type().name);
    }

    // Reads a record from any user's texts, without caching it. Null, and in the silent log, if that fails.
    template <std::derived_from<PlayfabData> T> static std::shared_ptr<T> GetData(const Texts& inTexts) {
        std::shared_ptr<T> record;
        ReadUserData(inTexts, ValueTypeOf<std::shared_ptr<T>>, &record);
        return record;
    }

    // At login, in this order.
    void ClearUserData();
    void ResetRetrievedDataCount() { mUserDataRetrievedCount = 0; }
    void ParseUserData(const Texts& inTexts);
    void ParseUserVirtualCurrency(std::map<std::string, int32_t> inBalances);

    // Asks for the balances until they arrive, then calls the action, which may be empty.
    void RequestUserInventory(Action inOnDone);
    // By the currency's two letters; 0 if there is no such balance.
    int32_t GetVirtualCurrency(std::string_view inKey) const;

    // Ends the career on the server. The action is called when the cache holds the fresh state.
    void ResetPlayerUserData(Action inOnDone);

    bool IsReady() const { return mUserDataReady && mUserInventoryReady; }
    // All records of the last login, separate from those that GetData returns; null before the first login.
    const std::shared_ptr<SaveData>& GetSaveData() const { return mSaveData; }
    int32_t UserDataRetrievedCount() const { return mUserDataRetrievedCount; }

private:
    bool ReadOnFirstUse(const std::string& inKey, const ValueType& inType, void* outRecord);
    void OnInventoryError(const PlayFabError& inError);
    static Routine RetryLater(Ref<UserDataManager> inManager, float inSeconds);
    void StartFresh(Action inOnDone);

    Ref<Component> mHost;
    Services mServices;

    Texts mUnParsedData;
    std::map<std::string, std::shared_ptr<PlayfabData>> mUserData;
    std::map<std::string, int32_t, std::less<>> mVirtualCurrency;
    bool mUserDataReady = false;
    bool mUserInventoryReady = false;
    Action mOnUserInventoryRetrieved;
    std::shared_ptr<SaveData> mSaveData;
    int mRetryCount = 0; // since the last login
    int32_t mUserDataRetrievedCount = 0;
};
