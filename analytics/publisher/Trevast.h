#pragma once
// Sends the game's events to its makers: at most 20 in one signed package, every five seconds. If the
// receiver can't be reached or has an error of its own, they stay in the queue. Main thread only.

#include "analytics/publisher/EventField.h"
#include "analytics/publisher/EventQueue.h"
#include "analytics/publisher/ServerContentPersistence.h"
#include "platform/base/Enum.h"
#include "platform/base/Event.h"

#include <functional>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

class Trevast {
public:
    // The user id of events that wait until the user is known.
    static constexpr std::string_view PendingUserIdTag = "PendingTrevastUserId";
    static constexpr size_t eventsPerPackage = 20;
    static constexpr double transmissionInterval = 5;

    struct EnvironmentProperties {
        std::string address; // of the receiver; {0} stands for the API key
        std::string apiKey;
        std::string hmacKey;
    };

    struct ServerResponse {
        std::string userId;
        std::vector<UserProperty> contents;
        std::set<std::string> originClientEvents; // the types in the package that is answered
    };
    CLASS_ENUM(TransmitResponseError, None, FailedToParseResponseFromServer, FailedToTransmit,
               FailedToTransmitPendingUserId, FailedToCreateEventBeforeTransmitting)
    using TransmitResponseCallback = std::function<void(TransmitResponseError, const ServerResponse*)>;

    static Trevast& Instance();
    static void Reset(); // as at the start of the program; for tests

    // Until then events are only counted.
    void Setup(EnvironmentProperties inEnvironment);
    void Start();
    void Stop();
    bool IsSetup() const { return mIsSetup; }
    bool Started() const { return mIsStarted; }
    void OnUpdate();
    // Deletes all waiting events and all that the receiver has sent. From then on, events are only counted.
    void End();

    void SetUserId(std::string inUserId);
    const std::string& UserId() const { return mUserId; }
    bool IsPendingUserId() const { return !mHasUserId || mUserId == PendingUserIdTag; }
    void SetSessionId(std::string inSessionId) { mSessionId = std::move(inSessionId); }
    void SetVersion(std::string inVersion) { mVersion = std::move(inVersion); }

    // False if the event can't be queued.
    bool Queue(std::string_view inType, std::string inJson);
    // Also queues the event, but sends it at once.
    void TransmitWithResponse(std::string_view inType, std::string inJson,
                              TransmitResponseCallback inCallback);
    // Draws whether to queue an event of which only a percentage is to be sent.
    static bool ShouldQueue(uint32_t inPercentage);

    int64_t CountedEvents() const { return mCounted; }
    const EventQueue& WaitingEvents() const { return mQueue; }
    ServerContentPersistence& ServerContents() { return *mServerContents; } // once it is set up

    Event<const ServerResponse&> onServerResponse;

private:
    using Package = std::vector<QueuedEvent>;

    std::string GlobalParameters() const;
    bool CreateEvent(std::string_view inType, std::string inJson, QueuedEvent& outEvent);
    Package TakePackage();
    std::string UserIdOf(const Package& inPackage) const;
    std::string BuildBody(const Package& inPackage) const;
    void Transmit(Package inPackage, TransmitResponseCallback inCallback = nullptr);
    void OnAnswer(const Package& inPackage, std::string_view inAnswer,
                  const TransmitResponseCallback& inCallback);
    void SetOnItsWay(const Package& inPackage, bool inIsOnItsWay);

    EnvironmentProperties mEnvironment;
    EventQueue mQueue;
    std::unique_ptr<ServerContentPersistence> mServerContents;
    std::string mUserId;
    std::string mSessionId;
    std::string mVersion;
    bool mHasUserId = false;
    bool mIsSetup = false;
    bool mIsStarted = false;
    double mNextTransmission = 0;
    int64_t mCounted = 0;
};

// Checks, counts and queues an event of TrevastEvents.h.
bool Queue(const DescribedEvent& inEvent);
