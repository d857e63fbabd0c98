#include "match/simulation/FramePool.h"

#include "match/simulation/HighlightFrameData.h"

#include <atomic>

struct FramePtr::Pooled {
    HighlightFrameData frame;
    std::atomic<int> holders = 0;
    std::shared_ptr<FramePool> pool; // while the frame is held
};

FramePtr::FramePtr(const FramePtr& inOther) : mFrame(inOther.mFrame) {
    if (mFrame) mFrame->holders.fetch_add(1, std::memory_order_relaxed);
}

FramePtr::~FramePtr() {
    if (!mFrame || mFrame->holders.fetch_sub(1, std::memory_order_acq_rel) > 1) return;
    // Held to the end: with the last frame the pool itself may go.
    auto pool = std::move(mFrame->pool);
    std::lock_guard lock(pool->mMutex);
    pool->mIdle.emplace_back(mFrame);
}

const HighlightFrameData& FramePtr::operator*() const {
    if (!mFrame) throw std::logic_error("The frame's memory was released");
    return mFrame->frame;
}

FramePool::FramePool() = default;
FramePool::~FramePool() = default;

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
    frame->pool = shared_from_this();
    outFrame = &frame->frame;
    FramePtr result;
    result.mFrame = frame.release();
    return result;
}
