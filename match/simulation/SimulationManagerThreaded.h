#pragma once
// Simulates a match on a thread of its own. Screens read what it has published last.

#include "match/simulation/SimulationManager.h"
#include "platform/base/BackgroundWork.h"

#include <condition_variable>
#include <mutex>
#include <thread>

class SimulationManagerThreaded final : public SimulationManager {
public:
    // A match that is resumed, or that begins late, is first simulated up to the start time. Until then the
    // worker moves the display clock.
    explicit SimulationManagerThreaded(std::shared_ptr<MatchHighlightSaveData> inSaveData,
                                       float inStartTime = 0);
    ~SimulationManagerThreaded() override { SimulationManagerThreaded::OnMatchEnd(); }

    bool IsReadyToContinue() override;
    // Takes what has been simulated, and lets the worker go on until it is five minutes ahead. If the worker
    // has failed, its exception is thrown here, once; no more frames come then.
    void Calculate() override;
    bool HasAllOrders() const override { return mAddedOrders == mTakenOrders; }
    void OnMatchEnd() override;

protected:
    // The order waits for the next calculation.
    void OnAddOrder(std::shared_ptr<BaseStrategyOrder> inOrder) override;

private:
    void Run();
    void Work();
    void TakePublished();

    const float mStartTime;
    Orders mNewOrders; // since the last calculation
    int mAddedOrders = 0;
    int mTakenOrders = 0; // how many of these the match that is shown takes into account

    std::mutex mMutex; // protects the members below
    std::condition_variable mWake;
    std::shared_ptr<const SimulatedMatch> mPublished;
    int mPublishedOrders = 0;       // how many it takes into account
    Fix mRewoundTo = Fix::MaxValue; // the earliest such minute since mPublished was taken
    Orders mOrders;                 // for which the worker has to rewind
    std::exception_ptr mFailure;
    std::optional<BackgroundWork> mWork; // while the worker has something to do
    bool mIsAsked = false;               // there was a request since it last looked at the clock
    bool mHasCaughtUp = false;
    bool mIsStopped = false;

    std::thread mThread; // last, as it uses all of that
};
