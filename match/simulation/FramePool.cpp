/*
 * Counts the holders of each frame and keeps its memory for reuse when the last one lets go. Take
 * hands out an idle frame or allocates one, and the last FramePtr to be destroyed puts it back, on
 * whichever thread that happens. The mutex guards the idle list, while the counts are atomic.
 */
#include "match/simulation/FramePool.h"

#include "match/engine/HighlightFrameData.h"

#include <atomic>

struct FramePtr::Pooled {
    HighlightFrameData frame;
    std::atomic<int> holders = 0;
    // Weak, so that a frame still held does not keep the pool alive and may outlive it.
    std::weak_ptr<FramePool> pool;
};

FramePtr::FramePtr(const FramePtr& inOther) : mFrame(inOther.mFrame) {
    if (mFrame) mFrame->holders.fetch_add(1, std::memory_order_relaxed);
}

FramePtr::~FramePtr() {
    // fetch_sub returns the count from before, so 1 means that this was the last holder. The
    // acquire and release order makes the other holders' accesses finish before the memory is used
    // again.
    if (!mFrame || mFrame->holders.fetch_sub(1, std::memory_order_acq_rel) > 1) return;
    std::unique_ptr<Pooled> frame(mFrame);
    auto pool = frame->pool.lock();
    if (!pool) return; // the match is over, and this frame was the last to be looked at
    std::lock_guard lock(pool->mMutex);
    pool->mIdle.push_back(std::move(frame));
}

const HighlightFrameData& FramePtr::operator*() const {
    if (!mFrame) throw std::logic_error("The frame's memory was released");
    return mFrame->frame;
}

FramePool::FramePool() = default;
FramePool::~FramePool() = default;

void FramePool::Clear() {
    std::lock_guard lock(mMutex);
    mIdle.clear();
}

FramePtr FramePool::Take(HighlightFrameData*& outFrame) {
    std::unique_ptr<FramePtr::Pooled> frame;
    {
        std::lock_guard lock(mMutex);
        if (!mIdle.empty()) {
            frame = std::move(mIdle.back());
            mIdle.pop_back();
        }
    }
    if (!frame) frame = std::make_unique<FramePtr::Pooled>();
    frame->holders = 1;
    // A shared_ptr has to own the pool. Otherwise this stays empty, and frames are freed instead
    // of reused.
    frame->pool = weak_from_this();
    outFrame = &frame->frame;
    FramePtr result;
    result.mFrame = frame.release();
    return result;
}
