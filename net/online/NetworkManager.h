#pragma once

// Matches against other users. There is no way to them yet.
class NetworkManager {
public:
    void OnStart() {}
    void OnUpdate() {}
    void OnApplicationSuspension(bool /*inIsPaused*/) {}
    void OnReload() {}
    void OnApplicationQuit() {}

    // Starts the match that the current screen offers. False if it offers none.
    bool OnFrontendContinue() { return false; }
    bool IsPlayingOnlineMatch() const { return false; }
};
