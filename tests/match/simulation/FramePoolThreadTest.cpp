/*
 * Hands frames from a writing thread to a reading one while the writer lets old frames go and the
 * pool gives their memory out again. A list guarded by a mutex passes them on; the reader then
 * goes through its own copy without the lock.
 */
#include "match/base/SharedList.h"
#include "match/engine/HighlightFrameData.h"
#include "match/simulation/FramePool.h"

#include <gtest/gtest.h>

#include <atomic>
#include <mutex>
#include <thread>

namespace {

// A reader goes through frames while the match goes on, releases old ones and reuses their memory.
TEST(FramePoolThreadTest, FramesStayAsTheyAreWhileTheyAreRead) {
    std::mutex mutex;
    SharedList<FramePtr> published;
    std::atomic<bool> isOver = false;
    std::atomic<int> framesRead = 0, wrongFrames = 0;

    std::thread reader([&] {
        while (!isOver) {
            SharedList<FramePtr> shown;
            {
                std::lock_guard lock(mutex);
                shown = published;
            }
            for (int i = 0; i < shown.Size(); i++) {
                if (!shown[i]) continue;
                framesRead++;
                // The writer numbers each frame with its index, so a frame reused during the
                // reading would show another number.
                wrongFrames += shown[i]->frameCount != i;
            }
        }
    });

    auto pool = std::make_shared<FramePool>();
    SharedList<FramePtr> frames;
    // Goes on past 2000 if the reader hasn't seen a frame yet, or the check would pass with
    // nothing read.
    for (int i = 0; i < 2000 || framesRead == 0; i++) {
        HighlightFrameData* frame;
        FramePtr holder = pool->Take(frame);
        frame->frameCount = frames.Size();
        frames.Add(holder);
        // Keeps the newest 20: at i = 20 the frame at index 0 is let go.
        if (i >= 20) frames.Change(i - 20) = {};
        if (i % 10) continue;
        std::lock_guard lock(mutex);
        published = frames;
    }
    pool = nullptr;
    isOver = true;
    reader.join();
    EXPECT_EQ(wrongFrames, 0);
}

}
