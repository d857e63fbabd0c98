#pragma once
// Event<Args...>: calls its listeners in the order in which they were added.
//
//     Subscription mGoals; // a member of the listener
//     // Ends with the member, or at the next "=".
//     mGoals = session.OnGoal.Listen([this](int minute) { ... });
//
// Listeners may be added and removed while the event is raised: a removed one isn't called any more, a new
// one is called from the next time on. A listener may destroy the event itself. Main thread only.

#include <functional>
#include <memory>
#include <utility>
#include <vector>

class Subscription {
public:
    Subscription() = default;
    Subscription(std::shared_ptr<bool> inActive) : mActive(std::move(inActive)) {}
    Subscription(Subscription&&) = default;
    Subscription& operator=(Subscription&& inOther) {
        End();
        mActive = std::move(inOther.mActive);
        return *this;
    }
    ~Subscription() { End(); }

    void End() {
        if (mActive) *mActive = false;
        mActive.reset();
    }
    explicit operator bool() const { return mActive && *mActive; }

private:
    std::shared_ptr<bool> mActive;
};

template <class... Args> class Event {
public:
    using Listener = std::function<void(Args...)>;

    Event() = default;
    // A copied record or component starts without the listeners of the original.
    Event(const Event&) {}
    Event& operator=(const Event&) { return *this; }

    [[nodiscard]] Subscription Listen(Listener inListener) {
        auto active = std::make_shared<bool>(true);
        Add({std::move(inListener), active});
        return active;
    }
    // For a listener that lives at least as long as the event.
    void ListenAlways(Listener inListener) { Add({std::move(inListener), std::make_shared<bool>(true)}); }

    void Raise(Args... inArgs) {
        // A list in use is never changed, only replaced, so this one stays valid during the loop.
        auto entries = mEntries;
        if (!entries) return;
        for (const Entry& entry : *entries)
            if (*entry.active) entry.listener(inArgs...);
    }
    void operator()(Args... inArgs) { Raise(std::forward<Args>(inArgs)...); }

    void Clear() {
        if (!mEntries) return;
        for (Entry& entry : *mEntries)
            *entry.active = false;
        mEntries.reset();
    }
    bool HasListeners() const {
        if (!mEntries) return false;
        for (const Entry& entry : *mEntries)
            if (*entry.active) return true;
        return false;
    }

private:
    struct Entry {
        Listener listener;
        std::shared_ptr<bool> active;
    };

    void Add(Entry inEntry) {
        // A new list, because Raise may be using the old one. Removed listeners are dropped here.
        auto entries = std::make_shared<std::vector<Entry>>();
        if (mEntries)
            for (const Entry& entry : *mEntries)
                if (*entry.active) entries->push_back(entry);
        entries->push_back(std::move(inEntry));
        mEntries = std::move(entries);
    }

    std::shared_ptr<std::vector<Entry>> mEntries;
};
