#pragma once
// The one road to the cloud functions, and so to every change of the career.
//
//     PlayfabFunctionUtilities::Execute(AzureFunction::RequestSetTeamRoles, request, [](const auto& inResult)
//     {
//         auto team = GameUtility::Deserialize<TeamUserData>(inResult.functionResult, true);
//     });

#include "backend/AzureFunction.h"
#include "platform/base/Record.h"
#include "platform/kits/backend/BackendKit.h"

// What every function is called with; most have a record of their own below it.
struct RequestBase {
    std::string version;
    RECORD(RequestBase, version)
};

class PlayfabFunctionUtilities {
public:
    enum class Priority { High, Normal, Low };
    using Callback = BackendKit::OnResult<ExecuteFunctionResult>;

    // Neither function is called within this call. Without one for errors, the player is told.
    static void Execute(AzureFunction inFunctionName, RecordView inFunctionParameter, Callback inCallback,
                        BackendKit::OnError inErrorCallback = nullptr, Priority inPriority = Priority::Normal,
                        bool inPlaystreamEvent = true);
    static void Execute(AzureFunction inFunctionName, Callback inCallback,
                        BackendKit::OnError inErrorCallback = nullptr, Priority inPriority = Priority::Normal,
                        bool inPlaystreamEvent = true) {
        Execute(inFunctionName, RequestBase(), std::move(inCallback), std::move(inErrorCallback), inPriority,
                inPlaystreamEvent);
    }

    static void GetPlayerProfile(GetPlayerProfileRequest inRequest,
                                 BackendKit::OnResult<PlayerProfileModel> inCallback,
                                 BackendKit::OnError inErrorCallback);
};
