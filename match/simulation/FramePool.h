#pragma once
// Frames are large and thirty of them make a second, so their memory is used again: once the store has let go
// of a frame and nobody reads it any more.

#include <memory>
#include <mutex>
#include <utility>
#include <vector>

class FramePool;
class HighlightFrameData;

// Keeps a frame as long as it is held. Copies may be on other threads.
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

    // What is in the frame is left over from another one.
    FramePtr Take(HighlightFrameData*& outFrame);
    void Clear(); // of those that nobody holds

private:
    friend class FramePtr;

    std::mutex mMutex;
    std::vector<std::unique_ptr<FramePtr::Pooled>> mIdle;
};
