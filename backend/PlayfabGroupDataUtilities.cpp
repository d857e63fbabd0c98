/*
 * Reads one key of a shared group and repeats the request after an error. ExecuteRequest sends it,
 * and OnError either calls ExecuteRequest again with a higher count or tells the user.
 */
#include "backend/PlayfabGroupDataUtilities.h"

#include "backend/PlayfabUtilities.h"
#include "platform/base/Log.h"

namespace {

constexpr int maxRetries = 5;

struct Request {
    std::string groupID;
    std::string key;
    std::function<void(const std::string*)> onComplete;
    int tryCount = 0;
};

void ExecuteRequest(const Request& inRequest);

// Takes a copy so that it can raise the count. Retries follow at once, whatever the error: counts
// 0 to 5 make six requests.
void OnError(Request inRequest, const PlayFabError& inError) {
    if (inRequest.tryCount < maxRetries) {
        inRequest.tryCount++;
        ExecuteRequest(inRequest);
    } else if (inError.code == PlayFabErrorCode::ServiceUnavailable) {
        PlayfabUtilities::services.showNoConnectionError();
        Log::Warning(NameOf(inError.code) + " : " + inError.Report());
    } else {
        PlayfabUtilities::services.showError(inError);
    }
}

void ExecuteRequest(const Request& inRequest) {
    BackendKit::Get().GetSharedGroupData(
        {.sharedGroupID = inRequest.groupID, .keys = {inRequest.key}},
        [inRequest](const BackendKit::Texts& data) {
            auto value = data.find(inRequest.key);
            if (value == data.end()) Log::Warning("Could not find data for key: " + inRequest.key);
            // A missing key counts as success with null. The pointer leads into the answer, so
            // onComplete must copy what it needs for later.
            inRequest.onComplete(value != data.end() ? &value->second : nullptr);
        },
        [inRequest](const PlayFabError& error) { OnError(inRequest, error); });
}

}

void PlayfabGroupDataUtilities::GetSharedGroupData(const std::string& inGroupID, const std::string& inKey,
                                                   std::function<void(const std::string*)> inOnComplete) {
    ExecuteRequest({inGroupID, inKey, std::move(inOnComplete)});
}
