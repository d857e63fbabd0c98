#pragma once
// A few threads that help with small pieces of work, while the main thread goes on with its frame.

#include <atomic>
#include <chrono>
#include <functional>
#include <future>
#include <memory>

namespace Workers {

void Add(std::function<void()> inWork);

// Work whose result is needed soon, in this frame or one of the next. Copies refer to the same work.
template <class Result> class Piece {
public:
    explicit Piece(std::function<Result()> inWork) : mShared(std::make_shared<Shared>(std::move(inWork))) {
        Add([shared = mShared] { shared->Begin(); });
    }

    // Waits until `inBy` at most.
    bool IsDone(std::chrono::steady_clock::time_point inBy) const {
        return mShared->result.wait_until(inBy) == std::future_status::ready;
    }
    // Call it once. Does the work on this thread if no other has begun it; throws what the work throws.
    Result Take() {
        mShared->Begin();
        return mShared->result.get();
    }

private:
    struct Shared {
        explicit Shared(std::function<Result()> inWork)
            : work(std::move(inWork)), result(work.get_future()) {}
        void Begin() {
            if (!hasBegun.test_and_set()) work();
        }

        std::atomic_flag hasBegun;
        std::packaged_task<Result()> work;
        std::future<Result> result;
    };
    std::shared_ptr<Shared> mShared;
};

}
