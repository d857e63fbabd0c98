/*
 * Keeps events that wait to be sent, in memory and on disk, so that they outlast the end of the
 * app. The disk holds a saved list and a journal with a line for each later change: an event, an
 * array of removed times or a count of dropped events. Load replays the list, the old journal and
 * the current one in that order, then saves a fresh list. Until Load has run, changes stay in
 * memory. When the events grow too large, the oldest are dropped and counted.
 */
#include "analytics/publisher/EventQueue.h"

#include "platform/base/Clock.h"
#include "platform/base/Files.h"
#include "platform/base/Json.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"

#include <algorithm>
#include <fmt/format.h>
#include <iterator>
#include <utility>
#include <vector>

namespace {

std::string QueuePath() { return Files::DataFolder() + "/Trevast.data"; }
std::string JournalPath() { return Files::DataFolder() + "/Trevast.journal"; }
std::string OldJournalPath() { return JournalPath() + ".old"; }

// Deletes the oldest first, so that the rest still fits together if the app is killed meanwhile.
void DeleteFiles() {
    for (const std::string& path : {QueuePath(), OldJournalPath(), JournalPath()})
        Files::Delete(path);
}

Json ToJson(const QueuedEvent& inEvent) {
    return Json::Object{{"globalParametersJson", inEvent.globalParametersJson},
                        {"type", inEvent.type},
                        {"json", inEvent.json},
                        {"timeCreated", inEvent.timeCreated}};
}

// Throws JsonError for an invalid event, with which the receiver would refuse a whole package.
QueuedEvent ToEvent(const Json& inJson) {
    auto member = [&](std::string_view name) -> const Json& {
        const Json* value = inJson.Find(name);
        if (!value) throw JsonError("No member " + std::string(name));
        return *value;
    };
    auto object = [&](std::string_view name) {
        const std::string& text = member(name).Text();
        (void)Json::Parse(text).Members();
        return text;
    };
    return {object("globalParametersJson"), member("type").Text(), object("json"),
            member("timeCreated").Whole()};
}

// The creation time is what identifies an event, here and in Remove.
void TakeOut(std::deque<QueuedEvent>& ioEvents, int64_t inTimeCreated) {
    std::erase_if(ioEvents, [&](const QueuedEvent& event) { return event.timeCreated == inTimeCreated; });
}

// Applies a line of the journal, or an item of the saved list.
void Follow(const Json& inStep, std::deque<QueuedEvent>& ioEvents, size_t& outDropped) {
    // The number is the total so far and not an increase, so the last one read counts.
    if (inStep.IsNumber()) {
        outDropped = inStep.UnsignedWhole();
        return;
    }
    if (inStep.GetKind() == Json::Kind::Array) {
        for (const Json& time : inStep.Items())
            TakeOut(ioEvents, time.Whole());
        return;
    }
    // The same event can be read twice, from the list and from a journal that wasn't deleted after
    // saving. Taking it out first keeps it from being sent double.
    QueuedEvent event = ToEvent(inStep);
    TakeOut(ioEvents, event.timeCreated);
    ioEvents.push_back(std::move(event));
}

}

void EventQueue::Load() {
    // Set before anything else, because Note and Save do nothing without it.
    if (std::exchange(mIsLoaded, true)) return;
    std::deque<QueuedEvent> events;
    size_t damaged = 0, dropped = 0;
    // Each step has its own try, so a damaged one is counted and skipped while the others still
    // apply.
    auto follow = [&](auto readStep) {
        try {
            Follow(readStep(), events, dropped);
        } catch (const JsonError&) {
            damaged++;
        }
    };
    Json stored = Json::Array{};
    if (auto file = Files::Read(QueuePath())) {
        try {
            stored = Json::Parse(AsText(*file));
        } catch (const JsonError&) {
            damaged++;
        }
    }
    if (stored.GetKind() == Json::Kind::Array)
        for (const Json& item : stored.Items())
            follow([&] { return item; });
    // The last line may have been cut off when the app was killed.
    for (const std::string& path : {OldJournalPath(), JournalPath()})
        if (auto journal = Files::Read(path))
            for (const std::string& line : Text::Split(AsText(*journal), "\n", Text::Pieces::NotEmpty))
                follow([&] { return Json::Parse(line); });
    if (damaged) Log::Warning(fmt::format("{} reports that waited were damaged", damaged));

    // Events added before Load are newer than those on disk, so they go behind them.
    std::ranges::move(mEvents, std::back_inserter(events));
    mEvents = std::move(events);
    mDropped += dropped;
    mSize = 0;
    for (const QueuedEvent& event : mEvents)
        mSize += event.Size();
    KeepWithinSize();
    Save();
}

void EventQueue::Save() {
    // Saving before Load would overwrite events on disk that nobody has read yet.
    if (!mIsLoaded) return;
    Json::Array events;
    if (mDropped) events.push_back(mDropped);
    for (const QueuedEvent& event : mEvents)
        events.push_back(ToJson(event));
    // If this fails, the journals must stay: with the previous list they still give the current
    // state.
    if (!Files::Replace(QueuePath(), AsBytes(Json(std::move(events)).ToText()))) return;
    mJournal.reset();
    mJournalSize = 0;
    // The old journal goes first. Left over alone, it could bring back events whose removal stands
    // only in the newer one.
    Files::Delete(OldJournalPath());
    Files::Delete(JournalPath());
}

void EventQueue::Clear() {
    mEvents.clear();
    mSize = mDropped = mJournalSize = 0;
    mJournal.reset();
    DeleteFiles();
}

int64_t EventQueue::NewTimeCreated() {
    // Keeps times unique and rising even if the clock stands still or is set back: after 500, a
    // clock at 480 gives 501.
    return mLastCreated = std::max(mLastCreated + 1, Clock::DeviceUtcNow().ticks);
}

void EventQueue::Add(QueuedEvent inEvent) {
    mSize += inEvent.Size();
    mJournalSize += inEvent.Size();
    // Written before the move empties inEvent, and before KeepWithinSize, whose removals must
    // follow the event in the journal.
    Note(ToJson(inEvent).ToText());
    mEvents.push_back(std::move(inEvent));
    KeepWithinSize();
}

void EventQueue::Remove(std::span<const int64_t> inTimesCreated) {
    std::vector<int64_t> times(inTimesCreated.begin(), inTimesCreated.end());
    std::ranges::sort(times);
    std::erase_if(mEvents, [&](const QueuedEvent& event) {
        return std::ranges::binary_search(times, event.timeCreated);
    });
    // Counted afresh, as some of the given times may belong to no waiting event.
    mSize = 0;
    for (const QueuedEvent& event : mEvents)
        mSize += event.Size();
    Note(Json(Json::Array(inTimesCreated.begin(), inTimesCreated.end())).ToText());
    // With nothing left to remember, the files can go. Before Load they may still hold unread
    // events, hence the last condition.
    if (mEvents.empty() && !mDropped && mIsLoaded) Clear();
}

void EventQueue::KeepWithinSize() {
    if (mSize <= largestSize) return;
    std::vector<int64_t> oldest;
    size_t size = mSize;
    for (const QueuedEvent& event : mEvents) {
        // If the limit were 100, a size of 105 with oldest events of 10 each would fall to 95 and
        // then 85, so two events go.
        if (size <= largestSize / 10 * 9) break; // makes room for more than one event
        size -= event.Size();
        oldest.push_back(event.timeCreated);
    }
    // Counted before Remove, which would otherwise clear everything if no event is left.
    mDropped += oldest.size();
    Remove(oldest);
    Note(std::to_string(mDropped));
}

size_t EventQueue::TakeDroppedCount() {
    // Replaces the total in the journal, so that the next Load doesn't report the same losses
    // again.
    if (mDropped) Note("0");
    return std::exchange(mDropped, 0);
}

void EventQueue::Note(const std::string& inLine) {
    if (!mIsLoaded) return;
    if (mJournalSize > largestSize) BeginJournal();
    // Appends to a journal that is already there. After a failed write the file was closed, so the
    // next line tries to open it again.
    if (!mJournal) mJournal.reset(std::fopen(JournalPath().c_str(), "ae"));
    if (!mJournal) return;
    // An event that finds no room on a full disk is still sent. The line break in front closes a line that
    // was only written in part.
    if (std::fputs(("\n" + inLine + "\n").c_str(), mJournal.get()) < 0 || std::fflush(mJournal.get()) != 0)
        mJournal.reset();
}

// The old journal has as many events as may wait at all, so the file with those before it can go.
void EventQueue::BeginJournal() {
    mJournal.reset();
    // Must be 0 before the Note below, which would otherwise call this function again without end.
    mJournalSize = 0;
    // If renaming fails, the list stays and the same journal is continued.
    if (std::rename(JournalPath().c_str(), OldJournalPath().c_str()) == 0) Files::Delete(QueuePath());
    // The total may have stood only in the files that just went, so the new journal begins with
    // it.
    Note(std::to_string(mDropped));
}
