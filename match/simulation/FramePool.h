#pragma once
// Frames are large and thirty of them make a second, so their memory is used again once nobody holds the
// frame any more.

#include <memory>
#include <mutex>
#include <utility>
#include <vector>

class FramePool;
class HighlightFrameData;

// Keeps a frame alive. Copies may be on other threads.
class FramePtr {
public:
    FramePtr() = default;
    FramePtr(const FramePtr& inOther);
    FramePtr(FramePtr&& inOther) noexcept : mFrame(std::exchange(inOther.mFrame, nullptr)) {}
    FramePtr& operator=(FramePtr inOther) noexcept {
        std::swap(mFrame, inOther.mFrame);
        return *this;
    }
    ~FramePtr();

    explicit operator bool() const { return mFrame; }
    const HighlightFrameData& operator*() const;
    const HighlightFrameData* operator->() const { return &**this; }

private:
    friend class FramePool;
    struct Pooled;

    Pooled* mFrame = nullptr;
};

class FramePool : public std::enable_shared_from_this<FramePool> {
public:
    FramePool();
    ~FramePool();

    // The frame still has the contents of an earlier one.
    FramePtr Take(HighlightFrameData*& outFrame);
    void Clear(); // frees the frames that nobody holds

private:
    friend class FramePtr;

    std::mutex mMutex;
    std::vector<std::unique_ptr<FramePtr::Pooled>> mIdle;
};
