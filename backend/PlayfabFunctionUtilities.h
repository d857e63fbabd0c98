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

#include "backend/AzureFunction.h"
#include "backend/RequestBase.h"
#include "platform/kits/backend/BackendKit.h"

#include <concepts>

class PlayfabFunctionUtilities {
public:
    CLASS_ENUM(Priority, High, Normal, Low)
    using Callback = BackendKit::OnResult<ExecuteFunctionResult>;

    // One of the two functions is called, in a later frame; none of them if the game is reloaded before the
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

private:
    static std::string Version();
    static void Execute(AzureFunction inFunctionName, RecordView inFunctionParameter, Callback inCallback,
                        BackendKit::OnError inErrorCallback, Priority inPriority, bool inPlaystreamEvent);
};
