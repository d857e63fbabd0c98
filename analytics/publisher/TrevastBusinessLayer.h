#pragma once
// Measures the time of sessions, of the stretches in which the game is in the foreground, and of matches, and
// has the game report each. A session continues after an absence of two minutes at most.

#include "analytics/publisher/Trevast.h"

#include <cstdint>
#include <optional>
#include <string>

// Implemented by the game, which fills in the reports.
class ITrevastBusinessLayerDelegate {
public:
    virtual ~ITrevastBusinessLayerDelegate() = default;
    virtual void ReportInitEvent() = 0;
    virtual void ReportClientInitEvent() = 0;
    virtual void ReportMatchEvent(const std::string& inMatchId, int64_t inSeconds) = 0;
    virtual void ReportSessionEvent(int64_t inSeconds) = 0;
};

class TrevastBusinessLayer {
public:
    static TrevastBusinessLayer& Instance();
    static void Reset(); // as at the start of the program

    // Call it again for another user. Without an id, reports wait until the user is known.
    void Setup(const Trevast::EnvironmentProperties& inEnvironment,
               std::unique_ptr<ITrevastBusinessLayerDelegate> inDelegate, const std::string& inUserId);
    void SetUserId(const std::string& inUserId);
    // Before the app may end, and when it is back.
    void OnPause(bool inIsPaused);

    void OnMatchStart();
    void OnMatchEnd();
    bool IsMatchRunning() const { return mMatchTimer.IsRunning(); }

private:
    class Stopwatch {
    public:
        bool IsRunning() const { return mStart.has_value(); }
        void Start();
        double Stop(); // the seconds since its start

    private:
        std::optional<double> mStart;
    };

    void StartSession();
    void StartStretch();
    void EndStretch();
    void ReportMatch();

    std::unique_ptr<ITrevastBusinessLayerDelegate> mDelegate;
    Stopwatch mSessionTimer;
    Stopwatch mBackgroundTimer;
    Stopwatch mMatchTimer;
    std::string mCurrentMatchId;
    bool mIsSetup = false;
};
