#pragma once
// For users who have agreed to it: tells the service that knows which advert brought them to the game what
// they do there. Events wait until the service is ready.

#include "platform/kits/AttributionKit.h"

#include <optional>
#include <string>
#include <vector>

class Attribution_VAV {
public:
    void InitSDK(const std::string& inCustomerId);

    void SendNewCareerEvent();
    void SendAdViewEvent(const std::string& inPlacementType);
    void SendAdRevenueEvent(const AttributionKit::AdRevenue& inRevenue);
    void SendMainTutorialCompletedEvent();
    void SendSessionLengthEvent(double inSeconds); // once per run
    // Takes the provider's name, which is sent once a career runs.
    void SetSocialAccountLinked(const std::string& inProvider);

private:
    struct AttributionEvent {
        std::string header;
        AttributionKit::Values events;
    };

    void SendEvent(std::string inTitle, AttributionKit::Values inValues = {});
    void SendQueuedEvents();
    void SendSocialAccountLinkedEvent();

    std::vector<AttributionEvent> mCachedEvents;
    std::optional<AttributionEvent> mCachedSocialLoginEvent;
    bool mIsReady = false;
    bool mHasSentSessionData = false;
};
