#pragma once
// Where reports to the makers go, and the keys that sign them. They lie in a file beside the program, never
// in the source: "analytics.json". Without it nothing is sent, and events are only counted.

#include "platform/base/Record.h"

#include <string>

struct AnalyticsSettings {
    // One for each backend; {0} in the address is the API key.
    struct Environment {
        std::string apiKey;
        std::string hmacKey;
        RECORD(Environment, apiKey, hmacKey)
    };

    static const AnalyticsSettings& Get();
    // All settings are empty if the file is missing or damaged.
    static AnalyticsSettings Read(const std::string& inPath);
    // For tests; the file is not read.
    static void Set(AnalyticsSettings inSettings);

    std::string eventsAddress; // https://{0}.events.example.com
    Environment production;
    Environment staging;
    std::string healthAddress;    // https://health.example.com/client_metrics
    std::string clientLogAddress; // https://logs.example.com
    std::string instrumentationKey;
    std::string attributionDeveloperKey;
    std::string attributionAppId;
    RECORD(AnalyticsSettings, eventsAddress, production, staging, healthAddress, clientLogAddress,
           instrumentationKey, attributionDeveloperKey, attributionAppId)
};
