#pragma once
// Reports that the app had stopped responding, once it runs again.

#include <string>

class PreemptANRs {
public:
    // When the app is ready for the first time.
    void OnStart();
    void OnUpdate();

private:
    static void Send(std::string inReport);

    bool mStarted = false;
};
