#pragma once
// Simulates a match on a thread of its own. Screens read what it has published last.

#include "match/simulation/SimulationManager.h"
#include "platform/base/BackgroundWork.h"

#include <condition_variable>
#include <mutex>
#include <thread>

class SimulationManagerThreaded final : public SimulationManager {
public:
    // A match that was left, or that begins late, is caught up with to the start time. The display clock is
    // the worker's until then.
    explicit SimulationManagerThreaded(std::shared_ptr<MatchHighlightSaveData> inSaveData,
                                       float inStartTime = 0);
    ~SimulationManagerThreaded() override { SimulationManagerThreaded::OnMatchEnd(); }

    bool IsReadyToContinue() override;
    // Takes what there is and has the worker go on until it is five minutes ahead. If it has failed, that is
    // thrown here, once; no more frames come then.
    void Calculate() override;
    bool HasAllOrders() const override { return mAddedOrders == mTakenOrders; }
    void OnMatchEnd() override;

protected:
    // Waits for the next calculation.
    void OnAddOrder(std::shared_ptr<BaseStrategyOrder> inOrder) override;

private:
    void Run();
    void Work();
    void TakePublished();

    const float mStartTime;
    Orders mNewOrders; // since the last calculation
    int mAddedOrders = 0;
    int mTakenOrders = 0; // of these, by the match that is shown

    std::mutex mMutex; // for what follows
    std::condition_variable mWake;
    std::shared_ptr<const SimulatedMatch> mPublished;
    int mPublishedOrders = 0;       // so many have a part in it
    Fix mRewoundTo = Fix::MaxValue; // since that was taken
    Orders mOrders;                 // for which the worker has to rewind
    std::exception_ptr mFailure;
    std::optional<BackgroundWork> mWork; // while the worker has something to do
    bool mIsAsked = false;               // again, since it last looked at the clock
    bool mHasCaughtUp = false;
    bool mIsStopped = false;

    std::thread mThread; // last, as it uses all of that
};
