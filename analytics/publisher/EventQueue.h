#pragma once
// The events that wait to be sent, oldest first. Each lies on disk as soon as it is queued, so that a killed
// app loses none, and leaves the disk once the receiver has it.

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
    // While the receiver is away, the oldest make room for new ones.
    static constexpr size_t largestSize = 2'000'000;

    void Load();  // what a former run has left, before what is here already; once
    void Save();  // all in one file, to be called when there is time
    void Clear(); // on disk too

    // Later than that of any other event.
    int64_t NewTimeCreated();
    void Add(QueuedEvent inEvent);
    void Remove(std::span<const int64_t> inTimesCreated);
    std::deque<QueuedEvent>& Events() { return mEvents; }
    size_t Size() const { return mSize; } // in bytes

    // How many had to make room since this was last asked, in former runs too.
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
    // What has happened since the last Save: an object for each event that came, a list of times for those
    // that left, a number for how many are dropped by now. Read twice it tells the same.
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> mJournal{nullptr, &std::fclose};
    size_t mJournalSize = 0; // of the events in it
};
