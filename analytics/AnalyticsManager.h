#pragma once

// The attribution of installations to adverts. This build reports nothing.
class AppsFlyer_VAV {
public:
    void SendNewCareerEvent() {}
};

// What players do, for the makers. This build reports nothing.
class AnalyticsManager {
public:
    void OnAwake() {}
    void OnUpdate() {}
    void OnPause(bool /*inIsPaused*/) {}
    void OnExit() {}

    AppsFlyer_VAV appsflyer;
};
