/*
 * Runs coroutines on behalf of components. Start runs a routine up to its first wait; after that,
 * Step resumes each one whose wait is over. When routines await each other, Running::innermost
 * names the one to resume, and the promises keep it up to date through a shared pointer. Stopping
 * only sets a flag, and DropEnded destroys stopped routines once no walk over the list is in
 * progress.
 */
#include "platform/scene/Routine.h"

#include "platform/base/Clock.h"
#include "platform/base/Log.h"

#include <algorithm>

std::coroutine_handle<> Routine::await_suspend(Handle inCaller) noexcept {
    promise_type& inner = mHandle.promise();
    inner.caller = inCaller;
    // All routines of a chain share one pointer to Running::innermost. If A awaits B and B awaits
    // C, it names C, and B again once C has ended.
    inner.innermost = inCaller.promise().innermost;
    *inner.innermost = mHandle;
    return mHandle;
}

std::coroutine_handle<> Routine::promise_type::ReturnToCaller::await_suspend(Handle inEnded) noexcept {
    promise_type& promise = inEnded.promise();
    // The outermost routine has no caller, so control returns to the resume in Continue.
    if (!promise.caller) return std::noop_coroutine();
    *promise.innermost = promise.caller;
    return promise.caller;
}

Wait NextFrame() { return {}; }
Wait EndOfFrame() { return {.isOver = nullptr, .forEndOfFrame = true}; }

Wait Seconds(float inSeconds) {
    // The end is fixed when the wait is made: Seconds(2) at game time 10 is over at the first
    // check at 12 or later.
    double end = Clock::GameSeconds() + inSeconds;
    return {.isOver = [end] { return Clock::GameSeconds() >= end; }};
}

Wait RealSeconds(float inSeconds) {
    double end = Clock::RealSeconds() + inSeconds;
    return {.isOver = [end] { return Clock::RealSeconds() >= end; }};
}

Wait Until(std::function<bool()> inHolds) { return {.isOver = std::move(inHolds)}; }

void RoutineHandle::Stop() {
    if (auto state = mState.lock()) state->stopped = true;
}

Routines::~Routines() {
    // The destructors of a routine's local variables may stop or start other routines.
    while (!mRunning.empty()) {
        // Moved out first, so that routines started by these destructors land in the emptied list
        // and go in the next round.
        auto running = std::move(mRunning);
        mRunning.clear();
    }
}

RoutineHandle Routines::Start(Component& inOwner, Routine inRoutine) {
    Routine::Handle handle = inRoutine.mHandle;
    auto running = std::make_unique<Running>(
        Running{&inOwner, std::move(inRoutine), handle, std::make_shared<RoutineHandle::State>()});
    // Must be set before the first resume, because an inner routine takes the pointer from its
    // caller. Running lives on the heap, so its address survives growth of the list.
    handle.promise().innermost = &running->innermost;

    RoutineHandle result;
    result.mState = running->state;
    Running& started = *running;
    mRunning.push_back(std::move(running));
    // While mWalks isn't 0, DropEnded removes nothing, so the routine may stop itself without
    // being destroyed under its own feet.
    mWalks++;
    Continue(started);
    mWalks--;
    DropEnded();
    return result;
}

void Routines::StopAll(const Component& inOwner) {
    for (auto& running : mRunning)
        if (running->owner == &inOwner) running->state->stopped = true;
    DropEnded();
}

void Routines::Step(bool inAtEndOfFrame) {
    mWalks++;
    // Without routines started meanwhile, which have already had their first step.
    for (size_t i = 0, count = mRunning.size(); i < count; i++) {
        Running& running = *mRunning[i];
        if (running.state->stopped || running.isOnStack || running.routine.mHandle.done()) continue;
        auto& promise = running.innermost.promise();
        if (promise.waitsForEndOfFrame != inAtEndOfFrame) continue;
        try {
            // A wait without a condition, such as NextFrame, is over at the next matching step.
            if (promise.isOver && !promise.isOver()) continue;
        } catch (const std::exception& exception) {
            Log::Exception(exception);
            running.state->stopped = true;
            continue;
        }
        Continue(running);
    }
    mWalks--;
    DropEnded();
}

void Routines::Continue(Running& inRunning) {
    inRunning.isOnStack = true;
    inRunning.innermost.resume();
    inRunning.isOnStack = false;
    if (!inRunning.routine.mHandle.done()) return;
    inRunning.state->stopped = true;
    // A failure ends only this routine: it is logged, and the others go on.
    if (auto failure = inRunning.routine.mHandle.promise().failure) {
        try {
            std::rethrow_exception(failure);
        } catch (const std::exception& exception) {
            Log::Exception(exception);
        }
    }
}

void Routines::DropEnded() {
    if (mWalks > 0) return;
    mWalks++;
    std::vector<std::unique_ptr<Running>> ended;
    for (auto& running : mRunning)
        if (running->state->stopped && !running->isOnStack) ended.push_back(std::move(running));
    std::erase(mRunning, nullptr);
    mWalks--;
    if (!ended.empty()) {
        // Destroys their local variables, which may stop further routines.
        ended.clear();
        // Repeats until a pass finds nothing more to drop.
        DropEnded();
    }
}
