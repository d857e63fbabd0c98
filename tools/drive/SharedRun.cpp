#include "tools/drive/SharedRun.h"

#include "tools/drive/Elements.h"

#include <algorithm>
#include <sys/mman.h>
#include <thread>

SharedRun& SharedRun::Create() {
    void* memory =
        mmap(nullptr, sizeof(SharedRun), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    auto* run = new (memory) SharedRun;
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
    mLastTime = std::max<double>(mLastTime, mTimes[inPlayer]);
    mTimes[inPlayer] = gone;
}

void SharedRun::Skip(double inSeconds) {
    mLastTime = mLastTime + inSeconds;
    for (auto& time : mTimes)
        if (time != gone) time += inSeconds; // the game server may be at a step
}

bool SharedRun::IsEmptyBut(int inPlayer) const {
    for (int i = 0; i < mostPlayers; i++)
        if (i != inPlayer && mTimes[i] != gone) return false;
    return true;
}

void SharedRun::Step(int inPlayer, double inSeconds) {
    if (getppid() != mStarter) throw Failure("the script was ended from outside");
    for (int round = 0; mTimes[inPlayer] > GetSlowest(); round++) {
        if (hasFailed) throw Failure("another game has failed");
        if (round < 100)
            std::this_thread::yield();
        else
            std::this_thread::sleep_for(std::chrono::microseconds(50));
    }
    mTimes[inPlayer] += inSeconds;
}
