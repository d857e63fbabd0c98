#pragma once
// The one road to the backend's cloud functions, and so to every change of the career.
//
//     PlayFabInterfaces::RequestSetTeamRoles request;
//     request.roles = ...;
//     PlayfabFunctionUtilities::Execute(
//         AzureFunction::RequestSetTeamRoles, request, [](const ExecuteFunctionResult& inResult) {
//             auto team = GameUtility::Deserialize<TeamUserData>(inResult.functionResult, true);
//             ...
//         });
//
// The backend takes 10 calls in 15 seconds; the others wait here. What fails for a reason that passes is sent
// again, up to 10 times.

#include "backend/AzureFunctionName.h"
#include "backend/RequestBase.h"
#include "platform/base/Ref.h"
#include "platform/kits/backend/BackendKit.h"

#include <concepts>

class Component;

class PlayfabFunctionUtilities {
public:
    // High never waits; Low waits for all Normal ones.
    CLASS_ENUM(Priority, High, Normal, Low)
    using Callback = BackendKit::OnResult<ExecuteFunctionResult>;

    // One of the two functions is called, in a later frame; none of them if the game is reloaded before a
    // result is there. Without one for errors the player is told.
    template <std::derived_from<RequestBase> Request>
    static void Execute(AzureFunction inFunctionName, Request inFunctionParameter, Callback inCallback,
                        BackendKit::OnError inErrorCallback = nullptr, Priority inPriority = Priority::Normal,
                        bool inPlaystreamEvent = true) {
        inFunctionParameter.version = Version();
        Execute(inFunctionName, RecordView(inFunctionParameter), std::move(inCallback),
                std::move(inErrorCallback), inPriority, inPlaystreamEvent);
    }
    // For functions that need to know nothing but the version.
    static void Execute(AzureFunction inFunctionName, Callback inCallback,
                        BackendKit::OnError inErrorCallback = nullptr, Priority inPriority = Priority::Normal,
                        bool inPlaystreamEvent = true) {
        Execute(inFunctionName, RequestBase(), std::move(inCallback), std::move(inErrorCallback), inPriority,
                inPlaystreamEvent);
    }

    // Sends what may go out: the last step of each frame.
    static void ProcessQueuedCloudScriptRequests();
    // Sends all that waits, whatever the limit: the app may end at any moment from now on.
    static void SendAll();
    static void ClearRequests(); // drops what waits
    // Whether an answer still has a receiver: none does during a reload and after it. By the number of
    // reloads at the time of the call, for a device's clock can be set back.
    static bool ShouldRunCallBack(int inReloadCount);

    // From a failure that passes until the next call is sent.
    static inline bool noConnection = false;

    // Asks up to 4 times, whatever the error.
    static void GetPlayerProfile(GetPlayerProfileRequest inRequest,
                                 BackendKit::OnResult<PlayerProfileModel> inCallback,
                                 BackendKit::OnError inErrorCallback);

    // What the running app does for the queue.
    struct Services {
        Ref<Component> host; // the waits before another try run on it
        std::function<std::string()> functionPostfix = [] { return std::string(); }; // of each name
        std::function<bool()> isReloading = [] { return false; };
        std::function<int()> reloadCount = [] { return 0; };
    };
    static Services services;

private:
    static std::string Version();
    static void Execute(AzureFunction inFunctionName, RecordView inFunctionParameter, Callback inCallback,
                        BackendKit::OnError inErrorCallback, Priority inPriority, bool inPlaystreamEvent);
};
