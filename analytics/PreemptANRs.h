#pragma once

// Reports when the app has stopped to answer. This build reports nothing.
class PreemptANRs {
public:
    void OnStart() {}
    void OnUpdate() {}
};
