#pragma once
// Decides right after the login whether this version of the app may play the account's career.

#include "backend/DesignDataRows.h"
#include "platform/base/Ref.h"

#include <functional>

class TitleDataManager;
class UserDataManager;
struct ExecuteFunctionResult;

class ClientVersionManager : public Referable {
public:
    // Failed: the user is asked to update, and may be able to skip that.
    CLASS_ENUM(State, None, ValidateClientVersion, Ready, Failed)
    CLASS_ENUM(Branch, Development, Staging, Production)
    using Action = std::function<void()>;

    // Functions that the rest of the app provides.
    struct Services {
        Action showUpdate = [] {}; // leads to the app store
        std::function<void(Action onSkip)> showSoftUpdate = [](const Action&) {};
        std::function<void(const PlayFabInterfaces::SpecificVersionData&,
                           const PlayFabInterfaces::ServerFallbackVersionData&)>
            setupEndPoints = [](const auto&, const auto&) {}; // of the game server
        std::function<void(const std::string& event)> sendAnalyticsEvent = [](const std::string&) {};
        Action clearDownloadedContent = [] {}; // it belonged to another version
        Action reloadGame = [] {};
    };

    ClientVersionManager(UserDataManager& inUserData, TitleDataManager& inTitleData, Services inServices);

    // Throws if the backend doesn't know this version.
    void ValidateClientVersion();
    bool IsReady() const { return !mUpdatingVersion && mState == State::Ready; }
    State GetState() const { return mState; }

    // Tells the backend which version is running now. The action may be empty; the answer calls it.
    void UpdateClientVersion(Action inOnComplete);

    bool RequiresNewGame() const { return mRequiresNewGame; } // there is no career to continue
    void OnNewGame() { mRequiresNewGame = false; }
    // The stored news or events are out of date.
    bool RequiresFetchNews() const { return mRequireFetchNews; }
    bool RequiresFetchEvents() const { return mRequireFetchEvents; }

    // Depends on which backend the kit talks to.
    static Branch GetClientBranch();

    PlayFabInterfaces::SpecificVersionData versionData; // of this version, once it has been found
    PlayFabInterfaces::ServerFallbackVersionData fallbackData;
    static inline bool isStaggingAccount = false; // a test account, for which no analytics are sent

private:
    void SetState(State inState);
    void FindVersionData();
    void SendVersion();
    void OnSetClientVersionResult(const ExecuteFunctionResult& inResult, const Action& inOnComplete);

    UserDataManager& mUserData;
    TitleDataManager& mTitleData;
    Services mServices;

    State mState = State::None;
    bool mRequiresNewGame = false;
    bool mUpdatingVersion = false;
    bool mRequireFetchNews = true;
    bool mRequireFetchEvents = true;
};
