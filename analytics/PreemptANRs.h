#pragma once
// Reports that the app had stopped to answer, once it runs again.

class PreemptANRs {
public:
    // When the app is ready for the first time.
    void OnStart();
    void OnUpdate();

private:
    bool mStarted = false;
};
