#pragma once
// Work that waits, written as one function:
//
//     Routine PackScreen::Reveal(int inCard) {
//         mLid->Open();
//         co_await Seconds(0.5f);
//         for (auto& card : mCards) { card->Turn(); co_await NextFrame(); }
//         co_await GlowAround(inCard);        // another routine, to its end
//     }
//     StartRoutine(Reveal(3));                // on a component; runs at once up to the first wait
//
// A routine ends when its component's object is hidden or destroyed. One that causes this itself runs on to
// its next wait and ends there. Parameters are values or Ref<T>, never references: what they refer to may be
// gone by then.

#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

class Component;

class Routine {
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    struct promise_type {
        // The wait is over when this returns true; if empty, when routines next run.
        std::function<bool()> isOver;
        bool waitsForEndOfFrame = false;
        Handle caller;               // the routine that waits for this one
        Handle* innermost = nullptr; // of the whole chain of callers: the one to continue
        std::exception_ptr failure;

        Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        struct ReturnToCaller {
            bool await_ready() noexcept { return false; }
            std::coroutine_handle<> await_suspend(Handle inEnded) noexcept;
            void await_resume() noexcept {}
        };
        ReturnToCaller final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { failure = std::current_exception(); }
    };

    Routine(Routine&& inOther) noexcept : mHandle(std::exchange(inOther.mHandle, nullptr)) {}
    Routine& operator=(Routine&& inOther) noexcept {
        std::swap(mHandle, inOther.mHandle);
        return *this;
    }
    ~Routine() {
        if (mHandle) mHandle.destroy();
    }

    // co_await another routine
    bool await_ready() const noexcept { return false; }
    std::coroutine_handle<> await_suspend(Handle inCaller) noexcept;
    void await_resume() const {
        if (mHandle.promise().failure) std::rethrow_exception(mHandle.promise().failure);
    }

private:
    friend class Routines;
    explicit Routine(Handle inHandle) : mHandle(inHandle) {}

    Handle mHandle;
};

// What a routine can wait for.
struct Wait {
    std::function<bool()> isOver;
    bool forEndOfFrame = false;

    bool await_ready() const noexcept { return false; }
    void await_suspend(Routine::Handle inRoutine) {
        inRoutine.promise().isOver = std::move(isOver);
        inRoutine.promise().waitsForEndOfFrame = forEndOfFrame;
    }
    void await_resume() const noexcept {}
};

Wait NextFrame();
Wait EndOfFrame();             // after drawing
Wait Seconds(float inSeconds); // of game time; 0 is the next frame
Wait RealSeconds(float inSeconds);
Wait Until(std::function<bool()> inHolds); // tested once a frame, when routines run

// A routine that was started: to stop it, or to ask whether it still runs.
class RoutineHandle {
public:
    RoutineHandle() = default;
    bool IsRunning() const { return !mState.expired(); }
    void Stop();

private:
    friend class Routines;
    struct State {
        bool stopped = false;
    };
    std::weak_ptr<State> mState;
};

// The running routines, in the order in which they were started.
class Routines {
public:
    ~Routines();

    RoutineHandle Start(Component& inOwner, Routine inRoutine);
    void StopAll(const Component& inOwner);
    // Continues each routine whose wait is over.
    void Step(bool inAtEndOfFrame);
    size_t Count() const { return mRunning.size(); }

private:
    struct Running {
        const Component* owner;
        Routine routine;
        Routine::Handle innermost;
        std::shared_ptr<RoutineHandle::State> state;
        bool isOnStack = false;
    };

    static void Continue(Running& inRunning);
    void DropEnded();

    std::vector<std::unique_ptr<Running>> mRunning;
    int mWalks = 0;
};
