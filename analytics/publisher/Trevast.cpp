/*
 * Turns events into queued records, bundles them into signed JSON packages and posts them to the
 * receiver. CreateEvent fixes the version, user and session as text at that moment. OnUpdate later
 * lets TakePackage pick events that share this text, and Transmit marks them as on their way,
 * builds the body and sends it. OnAnswer removes them from the queue, while a failed transmission
 * merely takes the mark off, so that a later package picks them up again. Setup must come before
 * Start, and OnUpdate sends nothing until a user id is set.
 */
#include "analytics/publisher/Trevast.h"

#include "analytics/publisher/TrevastDatadogReporter.h"
#include "platform/base/Clock.h"
#include "platform/base/Http.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"

#include <algorithm>
#include <fmt/format.h>
#include <random>

namespace {

std::unique_ptr<Trevast> instance;

// Sent at once, because a session may last less than five seconds.
bool IsVip(std::string_view inType) { return inType == "init" || inType == "client_init"; }

int64_t Milliseconds(int64_t inTicks) { return inTicks / TimeSpan::ticksPerMillisecond; }

// The receiver couldn't take the package now, but may later. One that it refuses would be refused again.
bool IsOutOfOrder(int inStatus) {
    constexpr int timeout = 408, tooManyRequests = 429;
    // A status such as 503 or 429 leaves the events in the queue. Any other, for example 400,
    // counts as an answer, and the events are removed.
    return inStatus >= 500 || inStatus == timeout || inStatus == tooManyRequests;
}

void CountMissingKey(std::string_view inKey) {
    TrevastDatadogReporter::SendCounterMetric("invalid_event_key", {"missing_key", inKey}, 1, 1);
}

}

Trevast& Trevast::Instance() {
    if (!instance) instance = std::make_unique<Trevast>();
    return *instance;
}

void Trevast::Reset() { instance.reset(); }

// Set-up and end

void Trevast::Setup(EnvironmentProperties inEnvironment) {
    // The environment is replaced on each call, the rest is done only if not yet set up. The flag
    // is already true when the counter is sent, because the reporter sends nothing before set-up.
    mEnvironment = std::move(inEnvironment);
    if (std::exchange(mIsSetup, true)) return;
    TrevastDatadogReporter::SendCounterMetric("tech_init", 1, 0.1f);
    mServerContents = std::make_unique<ServerContentPersistence>();
}

void Trevast::Start() {
    if (!mIsSetup) return Log::Warning("Trevast not initialized, cannot start");
    if (std::exchange(mIsStarted, true)) return;
    mQueue.Load();
    mNextTransmission = Clock::RealSeconds() + transmissionInterval;
}

void Trevast::Stop() {
    if (!std::exchange(mIsStarted, false)) return;
    mQueue.Save();
}

void Trevast::End() {
    mIsStarted = false;
    mIsSetup = false;
    mQueue.Clear();
    mServerContents.reset();
    ServerContentPersistence::DeleteAll();
}

void Trevast::SetUserId(std::string inUserId) {
    mUserId = std::move(inUserId);
    mHasUserId = true;
    mNextTransmission = Clock::RealSeconds() + transmissionInterval;
    if (mServerContents) mServerContents->OnUserIdChanged(mUserId);
}

void Trevast::OnUpdate() {
    if (!mIsStarted || IsPendingUserId() || Clock::RealSeconds() < mNextTransmission) return;
    // Moved on whether or not there is something to send, so at most one package leaves here per
    // interval, without waiting for the previous answer.
    mNextTransmission = Clock::RealSeconds() + transmissionInterval;
    if (Package package = TakePackage(); !package.empty()) Transmit(std::move(package));
}

// Events

bool Trevast::ShouldQueue(uint32_t inPercentage) {
    // Has its own generator, so that reports don't influence the game's random numbers.
    static std::minstd_rand random{std::random_device()()};
    // Draws from 0 to 99: with 0 percent no number is below the limit, with 25 the numbers 0 to 24
    // are, and with 100 all are.
    return std::uniform_int_distribution<uint32_t>(0, 99)(random) < inPercentage;
}

// The result is kept with the event and compared as text in TakePackage, so a change of version,
// user or session ends a package. The user id is null until SetUserId has been called.
std::string Trevast::GlobalParameters() const {
    return Json(Json::Object{{"version", mVersion},
                             {"user_id", mHasUserId ? Json(mUserId) : Json()},
                             {"session_id", mSessionId}})
        .ToText(Json::Letters::Ascii);
}

bool Trevast::CreateEvent(std::string_view inType, std::string inJson, QueuedEvent& outEvent) {
    // Counted before any check, so that events count without set-up too. A missing session id is
    // reported but doesn't hold the event back.
    mCounted++;
    if (!mIsSetup) return false;
    if (mSessionId.empty()) CountMissingKey("session_id");
    // BuildBody cuts off this first brace to put its own members in front, so the text must begin
    // with it, without leading blanks.
    if (!inJson.starts_with('{')) {
        Log::Warning(
            fmt::format("Failed to create event {}. The event does not contain a JSON object", inType));
        return false;
    }
    outEvent = {GlobalParameters(), std::string(inType), std::move(inJson), mQueue.NewTimeCreated()};
    return true;
}

bool Trevast::Queue(std::string_view inType, std::string inJson) {
    QueuedEvent event;
    if (!CreateEvent(inType, std::move(inJson), event)) return false;
    mQueue.Add(event);
    if (IsVip(inType) && !IsPendingUserId()) Transmit({std::move(event)});
    return true;
}

void Trevast::TransmitWithResponse(std::string_view inType, std::string inJson,
                                   TransmitResponseCallback inCallback) {
    QueuedEvent event;
    if (!CreateEvent(inType, std::move(inJson), event))
        return inCallback(TransmitResponseError::FailedToCreateEventBeforeTransmitting, nullptr);
    mQueue.Add(event);
    // The event stays queued and goes out later, but without the callback, which has had its one
    // call here.
    if (IsPendingUserId()) return inCallback(TransmitResponseError::FailedToTransmitPendingUserId, nullptr);
    Transmit({std::move(event)}, std::move(inCallback));
}

// Packages

// The longest run of events from the front that belong to the same session.
Trevast::Package Trevast::TakePackage() {
    Package package;
    for (const QueuedEvent& event : mQueue.Events()) {
        if (event.isOnItsWay) continue;
        if (package.size() == eventsPerPackage) break;
        // Events with other global parameters in between end the package: with A, A, B, A waiting,
        // the first package is A, A. As copies are returned, the queue keeps the originals.
        if (!package.empty() && event.globalParametersJson != package.front().globalParametersJson) break;
        package.push_back(event);
    }
    return package;
}

void Trevast::SetOnItsWay(const Package& inPackage, bool inIsOnItsWay) {
    // The package holds copies, so events are matched by their unique creation time. One that the
    // queue has dropped meanwhile is just not found.
    for (QueuedEvent& waiting : mQueue.Events())
        for (const QueuedEvent& event : inPackage)
            if (event.timeCreated == waiting.timeCreated) waiting.isOnItsWay = inIsOnItsWay;
}

// The package's user id, or the current one if the user wasn't known then.
std::string Trevast::UserIdOf(const Package& inPackage) const {
    const Json globals = Json::Parse(inPackage.front().globalParametersJson);
    const Json* user = globals.Find("user_id");
    bool isKnown = user && user->GetKind() == Json::Kind::Text && !user->Text().empty() &&
                   user->Text() != PendingUserIdTag;
    return isKnown ? user->Text() : mUserId;
}

std::string Trevast::BuildBody(const Package& inPackage) const {
    Json globals = Json::Parse(inPackage.front().globalParametersJson);
    // A view either of the package's own text or of `renamed`, which is declared out here to live
    // until the body is written.
    std::string_view globalText = inPackage.front().globalParametersJson;
    std::string renamed;
    // Events created before the user was known carry the placeholder id, which is swapped only
    // now. The queued text stays as it was.
    if (const Json* user = globals.Find("user_id"); user && *user == Json(PendingUserIdTag)) {
        Json::Object members = globals.Members();
        std::ranges::find(members, "user_id", &Json::Member::name)->value = mUserId;
        globalText = renamed = Json(std::move(members)).ToText(Json::Letters::Ascii);
    }

    std::vector<const QueuedEvent*> byType;
    for (const QueuedEvent& event : inPackage)
        byType.push_back(&event);
    // Events of one type form one list in the body, so equal types must be neighbours. The stable
    // sort keeps the queue's order within a type.
    std::ranges::stable_sort(byType, {}, [](const QueuedEvent* event) { return Text::Lower(event->type); });

    int64_t now = Clock::DeviceUtcNow().ticks;
    // The globals lose their opening brace, as the timestamp goes in front of their members. Their
    // closing brace then ends global_parameters.
    std::string body = fmt::format(R"({{"global_parameters":{{"timestamp":{},{},"events":{{)",
                                   Milliseconds(now), globalText.substr(1));
    std::string_view type;
    for (const QueuedEvent* event : byType) {
        if (event->type != type)
            body += fmt::format(R"({}"{}":[)", type.empty() ? "" : "],", event->type);
        else
            body += ',';
        type = event->type;
        // The clock may have been set back.
        int64_t age = std::max<int64_t>(now - event->timeCreated, 0);
        body += fmt::format(R"({{"timestamp":{},"event_age":{})", Milliseconds(event->timeCreated),
                            Milliseconds(age));
        // Splices the event's own members in after the two times. From {"a":1} comes ,"a":1} while
        // { } leaves just the closing brace, which must have no comma before it.
        std::string_view rest = std::string_view(event->json).substr(1);
        rest.remove_prefix(std::min(rest.find_first_not_of(" \t\r\n"), rest.size()));
        if (!rest.starts_with('}')) body += ',';
        body += rest;
    }
    return body + "]}}";
}

void Trevast::Transmit(Package inPackage, TransmitResponseCallback inCallback) {
    SetOnItsWay(inPackage, true);
    std::string body = BuildBody(inPackage);
    // Covers exactly the bytes that are sent, so the body mustn't change after this.
    std::string checksum = Base64(HmacSha1(AsBytes(mEnvironment.hmacKey), AsBytes(body)));
    Http::Request request{.address = Text::Fill(mEnvironment.address, {mEnvironment.apiKey}),
                          .body = Bytes(body.begin(), body.end()),
                          .headers = {"Content-Type: text/plain; charset=utf-8", "Accept: application/json",
                                      "apikey: " + mEnvironment.apiKey, "checksum: " + checksum}};
    Http::Send(std::move(request), [package = std::move(inPackage), callback = std::move(inCallback),
                                    client = this](const Http::Answer& answer) {
        // The client may have ended meanwhile.
        if (instance.get() != client || !client->mIsSetup) return;
        if (answer.status == 0) {
            TrevastDatadogReporter::SendCounterMetric("exception", {"Transmit", answer.error}, 1, 1);
            client->SetOnItsWay(package, false);
            if (callback) callback(TransmitResponseError::FailedToTransmit, nullptr);
            return;
        }
        TrevastDatadogReporter::SendCounterMetric("evt_http_req_status",
                                                  {"status_code", std::to_string(answer.status)}, 1, 0.1f);
        if (IsOutOfOrder(answer.status)) {
            client->SetOnItsWay(package, false);
            if (callback) callback(TransmitResponseError::FailedToTransmit, nullptr);
            return;
        }
        client->OnAnswer(package, AsText(answer.body), callback);
    });
}

void Trevast::OnAnswer(const Package& inPackage, std::string_view inAnswer,
                       const TransmitResponseCallback& inCallback) {
    std::vector<int64_t> arrived;
    ServerResponse response{.userId = UserIdOf(inPackage)};
    for (const QueuedEvent& event : inPackage) {
        arrived.push_back(event.timeCreated);
        response.originClientEvents.insert(event.type);
    }
    // Removed before the answer is read, so that an unreadable answer doesn't make the events go
    // out twice.
    mQueue.Remove(arrived);
    if (size_t dropped = mQueue.TakeDroppedCount()) {
        Log::Warning(fmt::format("{} events found no room while the receiver was away", dropped));
        TrevastDatadogReporter::SendCounterMetric("events_dropped", static_cast<int64_t>(dropped), 1);
    }

    try {
        const Json answer = Json::Parse(inAnswer);
        if (answer.GetKind() != Json::Kind::Object) throw JsonError("The answer is no object");
        const Json* contents = answer.Find("content");
        if (contents && contents->GetKind() == Json::Kind::Array)
            for (const Json& content : contents->Items())
                if (auto property = UserProperty::FromJson(content))
                    response.contents.push_back(std::move(*property));
    } catch (const JsonError& error) {
        Log::Warning(std::string("The answer to events can't be read: ") + error.what());
        if (inCallback) inCallback(TransmitResponseError::FailedToParseResponseFromServer, nullptr);
        return;
    }
    // Even an empty list is passed on: if the package held a client_init, it withdraws all values
    // stored for the user. Listeners of the values hear of them before the callback and
    // onServerResponse run.
    mServerContents->Take(response.userId, response.contents,
                          response.originClientEvents.contains("client_init"));
    // The response lives only until this method returns, so receivers must copy what they want to
    // keep.
    if (inCallback) inCallback(TransmitResponseError::None, &response);
    onServerResponse(response);
}

// Faults are logged but don't stop the event from being queued.
bool Queue(const DescribedEvent& inEvent) {
    for (const std::string& fault : inEvent.FindFaults())
        Log::Warning(std::string(inEvent.className) + ": " + fault);
    return Trevast::Instance().Queue(inEvent.type, inEvent.Serialize());
}
