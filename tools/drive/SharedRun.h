#pragma once
// What the games of one script share: each is a program of its own, but they have one clock and do the
// commands one after the other. Whoever is not on goes on playing meanwhile.

#include <atomic>
#include <cstddef>
#include <cstdint>
#include <unistd.h>

class SharedRun {
public:
    static constexpr int mostPlayers = 8; // the game server too

    // Seen by all programs that are started from this one. It stays until the last one ends.
    static SharedRun& Create();

    std::atomic<size_t> nextCommand = 0;
    std::atomic<bool> hasFailed = false;
    std::atomic<double> serverBackAt = 0;        // until this time the game server is away
    std::atomic<double> frameSeconds = 1 / 30.0; // of who is on; the others go along

    // A device that is started again has another number.
    struct DeviceClock {
        std::atomic<double> secondsAhead = 0; // of the right time
        std::atomic<double> switchedOnAt = 0;
        std::atomic<int64_t> start = 1;
    };
    DeviceClock clocks[mostPlayers];

    // Who is in has a time, in seconds since the script began. Before a step he waits until nobody is behind
    // him. Throws when another one has failed, or the program that has started them all is gone.
    double Enter(int inPlayer); // at the time of the others
    void Leave(int inPlayer);
    void Skip(double inSeconds); // while nobody is in but the game server
    void Step(int inPlayer, double inSeconds);
    double GetTime(int inPlayer) const { return mTimes[inPlayer]; }
    double GetLastTime() const { return mLastTime; } // while nobody is in
    bool IsIn(int inPlayer) const { return mTimes[inPlayer] != gone; }
    bool IsEmptyBut(int inPlayer) const;

private:
    static constexpr double gone = 1e18;
    double GetSlowest() const;
    void TellOthers();
    void WaitForOthers(uint32_t inMoves); // until somebody moves who hasn't after so many moves

    const pid_t mStarter = getpid();
    std::atomic<double> mTimes[mostPlayers];
    std::atomic<uint32_t> mMoves = 0;
    std::atomic<int32_t> mWaiting = 0;
    std::atomic<double> mLastTime = 0; // at which somebody has left
};
