#pragma once
// The events that wait to be sent, oldest first. Each is written to disk when it is queued, so that none is
// lost if the app is killed, and removed from there once the receiver has it.

#include <cstdint>
#include <cstdio>
#include <deque>
#include <memory>
#include <span>
#include <string>

struct QueuedEvent {
    std::string globalParametersJson;
    std::string type;
    std::string json;
    int64_t timeCreated = 0; // in ticks; no two events share it
    bool isOnItsWay = false;

    size_t Size() const { return globalParametersJson.size() + type.size() + json.size() + 64; }
};

class EventQueue {
public:
    // If the queue gets larger, the oldest events are dropped.
    static constexpr size_t largestSize = 2'000'000;

    void Load();  // adds the events of earlier runs in front; only once
    void Save();  // writes all events to one file; for when there is time
    void Clear(); // on disk too

    // A creation time later than that of any other event.
    int64_t NewTimeCreated();
    void Add(QueuedEvent inEvent);
    void Remove(std::span<const int64_t> inTimesCreated);
    std::deque<QueuedEvent>& Events() { return mEvents; }
    size_t Size() const { return mSize; } // in bytes

    // How many events were dropped since the last call, including earlier runs.
    size_t TakeDroppedCount();

private:
    void KeepWithinSize();
    void Note(const std::string& inLine);
    void BeginJournal();

    std::deque<QueuedEvent> mEvents;
    size_t mSize = 0;
    size_t mDropped = 0;
    int64_t mLastCreated = 0;
    bool mIsLoaded = false;
    // The changes since the last Save, one a line: an object is a new event, a list has the creation times of
    // removed events, a number says how many were dropped in all. Applying them twice does no harm.
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> mJournal{nullptr, &std::fclose};
    size_t mJournalSize = 0; // of the events in it
};
