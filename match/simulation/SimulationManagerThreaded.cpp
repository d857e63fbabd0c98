/*
 * Passes a match between the calling thread and one worker. Orders gather in mNewOrders, Calculate
 * moves them to mOrders and wakes the worker, Work rewinds, simulates a step and publishes a copy,
 * and TakePublished installs that copy for the screens. The hand-over is guarded by mMutex, which
 * Work releases while it simulates, so callers don't wait for a step.
 */
#include "match/simulation/SimulationManagerThreaded.h"

#include "platform/base/Log.h"

SimulationManagerThreaded::SimulationManagerThreaded(std::shared_ptr<MatchHighlightSaveData> inSaveData,
                                                     float inStartTime)
    : SimulationManager(std::move(inSaveData)), mStartTime(inStartTime), mWork(std::in_place),
      mThread([this] { Run(); }) {}

void SimulationManagerThreaded::OnMatchEnd() {
    if (!mThread.joinable()) return;
    {
        std::lock_guard lock(mMutex);
        mIsStopped = true;
    }
    mWake.notify_one();
    mThread.join();
}

bool SimulationManagerThreaded::IsReadyToContinue() {
    // Read before taking: a true flag was set along with a match that is then taken or already
    // was. The other way round, it could belong to one not yet taken.
    std::unique_lock lock(mMutex);
    bool isReady = mHasCaughtUp;
    lock.unlock();
    TakePublished();
    return isReady;
}

void SimulationManagerThreaded::Calculate() {
    // First take, then ask for more: so a scripted run, whose clock waits for the worker, shows the same each
    // time.
    TakePublished();
    {
        std::lock_guard lock(mMutex);
        if (mIsStopped) return;
        std::ranges::move(mNewOrders, std::back_inserter(mOrders));
        mWork.emplace();
        mIsAsked = true;
    }
    mNewOrders.clear();
    mWake.notify_one();
}

void SimulationManagerThreaded::OnAddOrder(std::shared_ptr<BaseStrategyOrder> inOrder) {
    Log::Info(fmt::format("({}) Addedto queue.", NameOf(inOrder->GetOrderType())));
    mNewOrders.push_back(std::move(inOrder));
    mAddedOrders++;
}

void SimulationManagerThreaded::TakePublished() {
    std::unique_lock lock(mMutex);
    if (mFailure) std::rethrow_exception(std::exchange(mFailure, nullptr));
    auto match = std::exchange(mPublished, nullptr);
    Fix rewoundTo = std::exchange(mRewoundTo, Fix::MaxValue);
    mTakenOrders = mPublishedOrders;
    lock.unlock();
    if (match) SetMatch(std::move(match), rewoundTo);
}

void SimulationManagerThreaded::Run() {
    try {
        Work();
    } catch (...) {
        std::lock_guard lock(mMutex);
        mFailure = std::current_exception();
    }
    std::lock_guard lock(mMutex);
    mIsStopped = true;
    mWork.reset();
}

void SimulationManagerThreaded::Work() {
    std::unique_lock lock(mMutex);
    while (true) {
        mWake.wait(lock, [this] { return mWork || mIsStopped; });
        if (mIsStopped) return;
        Orders orders = std::exchange(mOrders, {});
        mIsAsked = false;
        lock.unlock();

        Fix rewoundTo = Fix::MaxValue;
        // Several orders need one rewind only, to the earliest minute: 52 and 47 give 47.
        for (const auto& order : orders)
            rewoundTo = FixMath::Min(rewoundTo, Rewind(*order));
        bool isCatchingUp = mCurrentTime < mStartTime;
        // With a start time of 2.5 the clock goes to 1, 2 and 2.5 in three passes; the fourth sets
        // mHasCaughtUp.
        if (isCatchingUp) mCurrentTime = std::min(mCurrentTime + 1, mStartTime);
        // Simulate stands first so that it also runs while catching up.
        bool isBehind = Simulate() || isCatchingUp;
        auto match = std::make_shared<const SimulatedMatch>(GetSimulated());

        lock.lock();
        mPublished = std::move(match);
        mPublishedOrders += static_cast<int>(orders.size());
        // This match may replace one that nobody took, whose earlier rewind must not get lost.
        mRewoundTo = FixMath::Min(mRewoundTo, rewoundTo);
        mHasCaughtUp |= !isCatchingUp;
        // A request that came during the step keeps the work alive, as the clock may have moved
        // since.
        if (!isBehind && !mIsAsked) mWork.reset();
    }
}
