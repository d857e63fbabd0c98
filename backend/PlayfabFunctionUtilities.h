#pragma once
// The only way to call the backend's cloud functions, which make every change to a career.
//
//     PlayFabInterfaces::RequestSetTeamRoles request;
//     request.roles = ...;
//     PlayfabFunctionUtilities::Execute(
//         AzureFunction::RequestSetTeamRoles, request, [](const ExecuteFunctionResult& inResult) {
//             auto team = GameUtility::Deserialize<TeamUserData>(inResult.functionResult, true);
//             ...
//         });
//
// The backend accepts 10 calls in 15 seconds; further ones wait here. Calls that fail for a temporary reason
// are repeated, up to 10 times.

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

    // Calls one of the two functions, in a later frame; after a reload of the game, at most the one for
    // errors. Without `inErrorCallback`, the user is told of errors.
    template <std::derived_from<RequestBase> Request>
    static void Execute(AzureFunction inFunctionName, Request inFunctionParameter, Callback inCallback,
                        BackendKit::OnError inErrorCallback = nullptr, Priority inPriority = Priority::Normal,
                        bool inPlaystreamEvent = true) {
        inFunctionParameter.version = Version();
        Execute(inFunctionName, RecordView(inFunctionParameter), std::move(inCallback),
                std::move(inErrorCallback), inPriority, inPlaystreamEvent);
    }
    // For functions without parameters.
    static void Execute(AzureFunction inFunctionName, Callback inCallback,
                        BackendKit::OnError inErrorCallback = nullptr, Priority inPriority = Priority::Normal,
                        bool inPlaystreamEvent = true) {
        Execute(inFunctionName, RequestBase(), std::move(inCallback), std::move(inErrorCallback), inPriority,
                inPlaystreamEvent);
    }

    // Sends the waiting calls that the limit allows. This is the last step of each frame.
    static void ProcessQueuedCloudScriptRequests();
    // Sends all waiting calls regardless of the limit, because the app may end at any moment.
    static void SendAll();
    static void ClearRequests(); // drops the waiting calls
    // Whether an answer may still be handled: false while the game is reloading, and after a reload since the
    // call. Compares the number of reloads, not times, because the device's clock can be set back.
    static bool ShouldRunCallBack(int inReloadCount);

    // True from a temporary failure until the next call is sent.
    static inline bool noConnection = false;

    // Asks up to 4 times, whatever the error.
    static void GetPlayerProfile(GetPlayerProfileRequest inRequest,
                                 BackendKit::OnResult<PlayerProfileModel> inCallback,
                                 BackendKit::OnError inErrorCallback);

    // What the running app provides for the queue.
    struct Services {
        Ref<Component> host; // runs the waits between retries
        std::function<std::string()> functionPostfix = [] { return std::string(); }; // appended to each name
        std::function<bool()> isReloading = [] { return false; };
        std::function<int()> reloadCount = [] { return 0; };
    };
    static Services services;

private:
    static std::string Version();
    static void Execute(AzureFunction inFunctionName, RecordView inFunctionParameter, Callback inCallback,
                        BackendKit::OnError inErrorCallback, Priority inPriority, bool inPlaystreamEvent);
};
