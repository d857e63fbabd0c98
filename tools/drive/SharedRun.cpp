/*
 * Keeps the games of a script in step through memory that their processes share. Each player has
 * its own time in mTimes, and Step lets one move on only while nobody is behind it. Changes that
 * can let others go on end in TellOthers, which raises mMoves and wakes those asleep in
 * WaitForOthers.
 */
#include "tools/drive/SharedRun.h"

#include "tools/drive/Elements.h"

#include <algorithm>
#include <climits>
#include <linux/futex.h>
#include <sys/mman.h>
#include <sys/syscall.h>
#include <thread>

SharedRun& SharedRun::Create() {
    void* memory =
        mmap(nullptr, sizeof(SharedRun), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    auto* run = new (memory) SharedRun;
    // A time left at 0 would count as a player at the very start, and hold up everyone else.
    for (auto& time : run->mTimes)
        time = gone;
    return *run;
}

double SharedRun::GetSlowest() const {
    double slowest = gone;
    for (const auto& time : mTimes)
        slowest = std::min<double>(slowest, time);
    return slowest;
}

double SharedRun::Enter(int inPlayer) {
    double slowest = GetSlowest();
    return mTimes[inPlayer] = slowest == gone ? mLastTime.load() : slowest;
}

void SharedRun::Leave(int inPlayer) {
    if (mTimes[inPlayer] == gone) return;
    // This comes before the time is given up: otherwise a game entering in between would find
    // nobody in, and begin at an older time.
    mLastTime = std::max<double>(mLastTime, mTimes[inPlayer]);
    mTimes[inPlayer] = gone;
    TellOthers();
}

void SharedRun::Skip(double inSeconds) {
    mLastTime = mLastTime + inSeconds;
    for (auto& time : mTimes)
        if (time != gone) time += inSeconds; // the game server may be in the middle of a step
    TellOthers();
}

bool SharedRun::IsEmptyBut(int inPlayer) const {
    for (int i = 0; i < mostPlayers; i++)
        if (i != inPlayer && mTimes[i] != gone) return false;
    return true;
}

void SharedRun::Step(int inPlayer, double inSeconds) {
    if (getppid() != mStarter) throw Failure("the script was ended from outside");
    for (int round = 0;; round++) {
        // Read before the times are compared: if somebody moves after that, the count differs and
        // the futex wait returns at once instead of missing the wake.
        const uint32_t moves = mMoves;
        if (mTimes[inPlayer] <= GetSlowest()) break;
        if (hasFailed) throw Failure("another game has failed");
        if (round < 20)
            std::this_thread::yield();
        else
            WaitForOthers(moves);
    }
    mTimes[inPlayer] += inSeconds;
    TellOthers();
}

void SharedRun::TellOthers() {
    mMoves++;
    if (mWaiting > 0) syscall(SYS_futex, &mMoves, FUTEX_WAKE, INT_MAX, nullptr, nullptr, 0);
}

// The standard library can't wait for other programs. A killed one tells nobody, so the wait is always short.
void SharedRun::WaitForOthers(uint32_t inMoves) {
    const timespec longest{.tv_sec = 0, .tv_nsec = 20'000'000};
    mWaiting++;
    syscall(SYS_futex, &mMoves, FUTEX_WAIT, inMoves, &longest, nullptr, 0);
    mWaiting--;
}
