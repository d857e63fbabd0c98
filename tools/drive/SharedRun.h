#pragma once
// What the games of one script share: each is a program of its own, but they have one clock and do the
// commands one after the other. Games whose turn it isn't go on meanwhile.

#include <atomic>
#include <cstddef>
#include <cstdint>
#include <unistd.h>

class SharedRun {
public:
    static constexpr int mostPlayers = 8; // including the game server

    // Seen by all programs that are started from this one. It stays until the last one ends.
    static SharedRun& Create();

    std::atomic<size_t> nextCommand = 0;
    std::atomic<bool> hasFailed = false;
    std::atomic<double> serverBackAt = 0;        // until this time the game server is away
    std::atomic<double> frameSeconds = 1 / 30.0; // of the game whose turn it is; the others take the same

    // `start` counts how often the device has been started.
    struct DeviceClock {
        std::atomic<double> secondsAhead = 0; // how far its clock is ahead
        std::atomic<double> switchedOnAt = 0;
        std::atomic<int64_t> start = 1;
    };
    DeviceClock clocks[mostPlayers];

    // Each game that has entered has a time, in seconds since the script began. Before a step it waits until
    // no other game is behind. Throws if another game has failed, or the program that started them is gone.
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
    void WaitForOthers(uint32_t inMoves); // until there have been more moves than this

    const pid_t mStarter = getpid();
    std::atomic<double> mTimes[mostPlayers];
    std::atomic<uint32_t> mMoves = 0;
    std::atomic<int32_t> mWaiting = 0;
    std::atomic<double> mLastTime = 0; // when the last game has left
};
