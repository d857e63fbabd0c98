#include "backend/PlayfabFunctionUtilities.h"

#include "backend/PlayfabUtilities.h"
#include "platform/base/RecordJson.h"

RECORD_TYPE(RequestBase)

void PlayfabFunctionUtilities::Execute(AzureFunction inFunctionName, RecordView inFunctionParameter,
                                       Callback inCallback, BackendKit::OnError inErrorCallback, Priority,
                                       bool inPlaystreamEvent) {
    BackendKit::Get().ExecuteFunction(
        {NameOf(inFunctionName), ToJsonText(inFunctionParameter, JsonForm::Stored), inPlaystreamEvent},
        std::move(inCallback),
        inErrorCallback ? std::move(inErrorCallback) : PlayfabUtilities::OnErrorCallback);
}

void PlayfabFunctionUtilities::GetPlayerProfile(GetPlayerProfileRequest inRequest,
                                                BackendKit::OnResult<PlayerProfileModel> inCallback,
                                                BackendKit::OnError inErrorCallback) {
    BackendKit::Get().GetPlayerProfile(std::move(inRequest), std::move(inCallback),
                                       std::move(inErrorCallback));
}
