/*
 * Passes each message through the filter, then to the output and to the listeners. All of them
 * live in one shared state under one lock, which Write holds until the last listener has returned.
 * Messages from several threads therefore don't mix, but a slow listener holds up the other
 * writers.
 */
#include "platform/base/Log.h"

#include <cstdio>
#include <map>
#include <mutex>
#include <utility>

namespace Log {
namespace {

struct State {
    // Recursive, because a listener may log.
    std::recursive_mutex lock;
    // Empty lets every kind pass.
    std::function<bool(Kind)> passes;
    Output output = [](std::string_view line) {
        std::fwrite(line.data(), 1, line.size(), stderr);
        std::fputc('\n', stderr);
    };
    // Ordered by number, so listeners are called in the order in which they were added.
    std::map<int, Listener> listeners;
    int nextNumber = 1;
};

// Never destroyed: threads and static objects may log until the process is gone.
State& TheState() {
    static State* state = new State;
    return *state;
}

}

void Write(Kind inKind, std::string_view inText, std::string_view inDetails) {
    State& state = TheState();
    std::lock_guard guard(state.lock);
    if (state.passes && !state.passes(inKind)) return;

    std::string text(inText), details(inDetails);
    if (state.output) {
        std::string line = inKind == Kind::Information ? text : NameOf(inKind) + ": " + text;
        if (!details.empty()) line += "\n" + details;
        state.output(line);
    }
    // Iterates over a copy, because a listener may add or remove listeners. One removed meanwhile
    // is skipped by the check below; one added gets the next message.
    auto listeners = state.listeners;
    for (auto& [number, listener] : listeners)
        if (state.listeners.count(number)) listener(inKind, text, details);
}

void SetFilter(std::function<bool(Kind)> inPasses) {
    State& state = TheState();
    std::lock_guard guard(state.lock);
    state.passes = std::move(inPasses);
}

int AddListener(Listener inListener) {
    State& state = TheState();
    std::lock_guard guard(state.lock);
    state.listeners[state.nextNumber] = std::move(inListener);
    // Numbers aren't reused, so removing an old one can't hit a newer listener.
    return state.nextNumber++;
}

void RemoveListener(int inNumber) {
    State& state = TheState();
    std::lock_guard guard(state.lock);
    state.listeners.erase(inNumber);
}

Output SetOutput(Output inOutput) {
    State& state = TheState();
    std::lock_guard guard(state.lock);
    return std::exchange(state.output, std::move(inOutput));
}

}
