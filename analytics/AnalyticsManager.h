#pragma once

struct TutorialStepData;

// The attribution of installations to adverts. This build reports nothing.
class AppsFlyer_VAV {
public:
    void SendNewCareerEvent() {}
};

// What players do, for the makers. This build reports nothing.
class AnalyticsManager {
public:
    void OnAwake() {}
    void OnPlayfabStart() {}
    void OnUpdate() {}
    void OnPause(bool /*inIsPaused*/) {}
    void OnExit() {}
    void OnTutorialStepStarted(const TutorialStepData&) {}
    void OnTutorialStepFinished(const TutorialStepData&) {}

    AppsFlyer_VAV appsflyer;
};
