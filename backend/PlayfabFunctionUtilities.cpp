/*
 * Sends cloud function calls, holds back those over the rate limit and repeats those that fail for
 * a temporary reason. Execute turns a call into a request that is sent at once or queued by
 * priority; ProcessQueuedCloudScriptRequests moves queued ones to Send as the limit allows.
 * Answers and errors come back to two handlers, which run the caller's callback or pass the
 * request to ResendRequest, where it waits in requestsToRetry before it reaches Send again. Urgent
 * calls and retries skip the limit check but are recorded in sentCalls, so they leave less room
 * for queued ones. Player profiles have a simpler retry loop of their own.
 */
#include "backend/PlayfabFunctionUtilities.h"

#include "backend/PlayfabUtilities.h"
#include "data/DebugUtility.h"
#include "platform/base/Clock.h"
#include "platform/base/EnumUtility.h"
#include "platform/base/Json.h"
#include "platform/base/Log.h"
#include "platform/base/RecordJson.h"
#include "platform/scene/Component.h"

#include <deque>
#include <fmt/format.h>
#include <list>
#include <random>

namespace {

constexpr size_t maxCalls = 10;
constexpr double windowSeconds = 15;
// The wait grows by a second with each retry, so a call that keeps failing is given up after 11
// tries and 1 + 2 + ... + 10 = 55 seconds of waiting.
constexpr int maxRetries = 10;
constexpr int maxProfileRetries = 3;

struct CloudScriptCallRequest {
    ExecuteFunctionRequest azureFunction;
    PlayfabFunctionUtilities::Callback azureCallback;
    BackendKit::OnError errorCallback;
    int retryCount = 0;
    int64_t ticket = 0;  // while it waits to be sent again
    int reloadCount = 0; // at the latest try
};

struct SentCall {
    double gameSeconds;
    std::string functionName;
};

std::deque<CloudScriptCallRequest> requestQueue;
std::deque<CloudScriptCallRequest> requestQueueLowPriority;
std::list<CloudScriptCallRequest> requestsToRetry; // each has its own delay
std::deque<SentCall> sentCalls;                    // of the last 15 seconds, retries too
// The total that was last warned of, so that the same state isn't logged again in each frame.
size_t limitHitWarningCount = 0;

bool ErrorCodeToRetry(PlayFabErrorCode inCode) {
    switch (inCode) {
    case PlayFabErrorCode::ConnectionError:
    case PlayFabErrorCode::EntityFileOperationPending:
    case PlayFabErrorCode::EntityProfileVersionMismatch:
    case PlayFabErrorCode::CloudScriptAzureFunctionsExecutionTimeLimitExceeded:
    case PlayFabErrorCode::CloudScriptAzureFunctionsHTTPRequestError:
        return true;
    default:
        return PlayfabUtilities::ErrorCodeToRetry(inCode);
    }
}

// A function can fail and still answer, with the error as a JSON object. As a club may be called
// "errorMessage", an answer is only an error if the object itself has one of the members below.
std::optional<PlayFabError> GetError(const std::string& inText) {
    // This cheap search spares ordinary answers the parsing. It also means that an answer without
    // this word is never taken for an error, whatever members it has.
    if (inText.find("errorMessage") == std::string::npos) return std::nullopt;
    PlayFabError error;
    // If the text can't be parsed or isn't an object, the whole of it serves as the message.
    error.message = inText;
    Json answer;
    try {
        answer = Json::Parse(inText);
    } catch (const JsonError&) {
        return error;
    }
    if (answer.GetKind() != Json::Kind::Object) return error;

    const Json* code = answer.Find("code");
    const Json* status = answer.Find("status");
    const Json* message = answer.Find("errorMessage");
    const Json* details = answer.Find("errorDetails");
    // The word was only part of some value, as in {"name": "errorMessage"}, so the call succeeded.
    // A member "error" alone doesn't count as a failure either.
    if (!code && !status && !message && !details) return std::nullopt;

    // Takes strings without their quotes and other values as JSON text, so that 400 and "400" are
    // read alike.
    auto text = [](const Json& value) {
        return value.GetKind() == Json::Kind::Text ? value.Text() : value.ToText();
    };
    if (code) error.httpCode = Numbers::ParseInt(text(*code)).value_or(error.httpCode);
    if (status) error.httpStatus = text(*status);
    if (message) error.message = text(*message);
    if (details) {
        try {
            FromJsonText(text(*details), ValueTypeOf<decltype(error.details)>, &error.details,
                         JsonForm::Plain);
        } catch (const JsonError&) {
            // Unreadable details are dropped, including a part that was already read, but the
            // error itself is still reported.
            error.details.clear();
        }
    }
    if (const Json* number = answer.Find("error"))
        if (auto value = Numbers::ParseInt(text(*number))) error.code = static_cast<PlayFabErrorCode>(*value);
    // This comes after the number because a message that can be read as an error code takes
    // precedence over it.
    if (GameUtility::CanParseEnumFromValue<PlayFabErrorCode>(error.message))
        error.code = GameUtility::GetEnumFromValue<PlayFabErrorCode>(error.message);
    return error;
}

// An id that no other call has, whichever game sends it.
std::string DrawCallID() {
    static std::random_device device;
    return fmt::format("{:08x}{:08x}{:08x}", device(), device(), device());
}

void Send(CloudScriptCallRequest inRequest);

// The parameters are copies because the routine goes on after its caller has returned, when
// references would dangle.
Routine ResendRequest(CloudScriptCallRequest inRequest, PlayFabErrorCode inCode) {
    static int64_t latestTicket = 0;
    std::string name = inRequest.azureFunction.functionName;
    Log::Info(NameOf(inCode) + " - Queued retry request: " + name);
    inRequest.retryCount++;
    int64_t ticket = inRequest.ticket = ++latestTicket;
    auto seconds = static_cast<float>(inRequest.retryCount);
    requestsToRetry.push_back(std::move(inRequest));
    co_await Seconds(seconds);
    // SendAll or ClearRequests may have emptied the list during the wait, so the request is looked
    // up by its ticket; an iterator kept from before could be invalid.
    auto waiting = std::ranges::find(requestsToRetry, ticket, &CloudScriptCallRequest::ticket);
    if (waiting == requestsToRetry.end()) co_return; // sent meanwhile
    CloudScriptCallRequest request = std::move(*waiting);
    // The request leaves the list before it is sent, so that it is never waiting and under way at
    // once.
    requestsToRetry.erase(waiting);
    Send(std::move(request));
    Log::Info(NameOf(inCode) + " - Retrying request: " + name);
}

// Returns true if the request will be repeated; the caller must then not report the error. The
// flag set here is cleared by the next Send.
bool TryResend(const CloudScriptCallRequest& inRequest, PlayFabErrorCode inCode) {
    if (!ErrorCodeToRetry(inCode) || inRequest.retryCount >= maxRetries) return false;
    PlayfabFunctionUtilities::noConnection = true;
    PlayfabFunctionUtilities::services.host->StartRoutine(ResendRequest(inRequest, inCode));
    return true;
}

void OnRequestError(const CloudScriptCallRequest& inRequest, const PlayFabError& inError) {
    // Storage problems come first: the request is then kept until SendAll and doesn't use up a
    // retry. The error callback needs no check for null, as Execute puts in a default.
    if (PlayfabUtilities::WaitForStorage(inError, [inRequest] { Send(inRequest); })) return;
    if (!TryResend(inRequest, inError.code)) inRequest.errorCallback(inError);
}

void OnRequestCallback(const CloudScriptCallRequest& inRequest, const ExecuteFunctionResult& inResult) {
    // Errors are handled before the reload check, so that they are retried or reported even after
    // a reload. Only the success callback is held back.
    if (auto error = GetError(inResult.functionResult)) {
        if (TryResend(inRequest, error->code)) return;
        std::string text =
            fmt::format("Function: {} ErrorCode: {} ErrorMessage: {}", inRequest.azureFunction.functionName,
                        NameOf(error->code), error->message);
        Log::Error(text);
        DebugUtility::LogExceptionSilent(text);
        inRequest.errorCallback(*error);
    } else if (!PlayfabFunctionUtilities::ShouldRunCallBack(inRequest.reloadCount)) {
        Log::Info("Ignoring callback as the game reloaded.");
    } else if (inRequest.azureCallback) {
        inRequest.azureCallback(inResult);
    }
}

// Doesn't check the limit itself, so sentCalls can grow beyond maxCalls. Both handlers get a copy
// of the request, since either may need it for a retry.
void Send(CloudScriptCallRequest inRequest) {
    PlayfabFunctionUtilities::noConnection = false;
    inRequest.reloadCount = PlayfabFunctionUtilities::services.reloadCount();
    sentCalls.push_back({Clock::GameSeconds(), inRequest.azureFunction.functionName});
    Log::Warning(inRequest.azureFunction.functionName);
    BackendKit::Get().ExecuteFunction(
        inRequest.azureFunction,
        [inRequest](const ExecuteFunctionResult& result) { OnRequestCallback(inRequest, result); },
        [inRequest](const PlayFabError& error) { OnRequestError(inRequest, error); });
}

void WarnOfLimit(size_t inWaiting) {
    // With 10 calls sent and 3 waiting the total is 13. The warning is repeated only once that
    // number changes.
    size_t total = sentCalls.size() + inWaiting;
    if (total == limitHitWarningCount) return;
    limitHitWarningCount = total;
    Log::Warning(fmt::format("PlayFab Limit Hit: {} in the last 15 seconds", total));
    Json::Array names;
    for (const SentCall& call : sentCalls)
        names.emplace_back(call.functionName);
    Log::Warning(Json(names).ToText());
}

Routine RetryProfileRequest(int inRetryCount, GetPlayerProfileRequest inRequest,
                            BackendKit::OnResult<PlayerProfileModel> inCallback,
                            BackendKit::OnError inErrorCallback);

void SendProfileRequest(int inRetryCount, const GetPlayerProfileRequest& inRequest,
                        const BackendKit::OnResult<PlayerProfileModel>& inCallback,
                        const BackendKit::OnError& inErrorCallback) {
    BackendKit::Get().GetPlayerProfile(inRequest, inCallback, [=](const PlayFabError& error) {
        // The first try has count 0, so errors at 0, 1 and 2 lead to retries after 1, 2 and 3
        // seconds; an error at 3 goes to the caller.
        if (inRetryCount >= maxProfileRetries)
            inErrorCallback(error);
        else
            PlayfabFunctionUtilities::services.host->StartRoutine(
                RetryProfileRequest(inRetryCount + 1, inRequest, inCallback, inErrorCallback));
    });
}

Routine RetryProfileRequest(int inRetryCount, GetPlayerProfileRequest inRequest,
                            BackendKit::OnResult<PlayerProfileModel> inCallback,
                            BackendKit::OnError inErrorCallback) {
    co_await Seconds(static_cast<float>(inRetryCount));
    SendProfileRequest(inRetryCount, inRequest, inCallback, inErrorCallback);
}

}

PlayfabFunctionUtilities::Services PlayfabFunctionUtilities::services;

std::string PlayfabFunctionUtilities::Version() { return PlayfabUtilities::GetVersionForPlayfab(); }

void PlayfabFunctionUtilities::Execute(AzureFunction inFunctionName, RecordView inFunctionParameter,
                                       Callback inCallback, BackendKit::OnError inErrorCallback,
                                       Priority inPriority, bool inPlaystreamEvent) {
    // The parameter becomes text right here, so the record needn't outlive this call while the
    // request waits. The call ID is also drawn only once, and retries carry the same one.
    CloudScriptCallRequest request{
        .azureFunction = {.functionName = NameOf(inFunctionName) + services.functionPostfix(),
                          .functionParameter = ToJsonText(inFunctionParameter, JsonForm::Stored),
                          .generatePlayStreamEvent = inPlaystreamEvent,
                          .callID = DrawCallID()},
        .azureCallback = std::move(inCallback),
        .errorCallback = inErrorCallback ? std::move(inErrorCallback) : PlayfabUtilities::OnErrorCallback};
    // Tools have no frames in which the queue is processed.
    if (inPriority == Priority::High || !DebugUtility::isPlaying)
        Send(std::move(request));
    else
        (inPriority == Priority::Low ? requestQueueLowPriority : requestQueue).push_back(std::move(request));
}

void PlayfabFunctionUtilities::ProcessQueuedCloudScriptRequests() {
    // Send appends calls in order of time, so the oldest are at the front and the loop can stop at
    // the first recent one.
    while (!sentCalls.empty() && Clock::GameSeconds() - sentCalls.front().gameSeconds > windowSeconds)
        sentCalls.pop_front();

    size_t waiting = requestQueue.size() + requestQueueLowPriority.size();
    // The number is fixed beforehand, so one frame sends no more calls than were waiting at its
    // start. With 7 calls in the window and 5 waiting, 3 are sent and 2 stay.
    for (size_t i = 0; i < waiting; i++) {
        if (sentCalls.size() >= maxCalls) {
            WarnOfLimit(waiting);
            return;
        }
        // Chosen anew for each call, so low priority gets its turn only once the normal queue is
        // empty.
        auto& queue = requestQueue.empty() ? requestQueueLowPriority : requestQueue;
        CloudScriptCallRequest next = std::move(queue.front());
        queue.pop_front();
        Send(std::move(next));
    }
}

void PlayfabFunctionUtilities::SendAll() {
    PlayfabUtilities::TryStoringAgain();
    auto send = [](auto& ioQueue) {
        // The queue is emptied before the first call goes out, so requests added during the
        // sending can't disturb the loop. Routines still waiting for a retry no longer find their
        // ticket and end.
        for (auto& request : std::exchange(ioQueue, {}))
            Send(std::move(request));
    };
    send(requestsToRetry);
    send(requestQueue);
    send(requestQueueLowPriority);
}

void PlayfabFunctionUtilities::ClearRequests() {
    // Sent calls stay in sentCalls, as they still count towards the limit.
    requestsToRetry.clear();
    requestQueue.clear();
    requestQueueLowPriority.clear();
}

bool PlayfabFunctionUtilities::ShouldRunCallBack(int inReloadCount) {
    return !services.isReloading() && inReloadCount == services.reloadCount();
}

void PlayfabFunctionUtilities::GetPlayerProfile(GetPlayerProfileRequest inRequest,
                                                BackendKit::OnResult<PlayerProfileModel> inCallback,
                                                BackendKit::OnError inErrorCallback) {
    SendProfileRequest(0, inRequest, inCallback, inErrorCallback);
}
