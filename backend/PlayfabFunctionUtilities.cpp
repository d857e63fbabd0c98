#include "backend/PlayfabFunctionUtilities.h"

#include "backend/PlayfabUtilities.h"
#include "platform/base/RecordJson.h"

std::string PlayfabFunctionUtilities::Version() { return PlayfabUtilities::GetVersionForPlayfab(); }

void PlayfabFunctionUtilities::Execute(AzureFunction inFunctionName, RecordView inFunctionParameter,
                                       Callback inCallback, BackendKit::OnError inErrorCallback, Priority,
                                       bool inPlaystreamEvent) {
    BackendKit::Get().ExecuteFunction(
        {NameOf(inFunctionName), ToJsonText(inFunctionParameter, JsonForm::Stored), inPlaystreamEvent},
        std::move(inCallback), std::move(inErrorCallback));
}
