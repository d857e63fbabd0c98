/*
 * Keeps the schedule as a JSON array in a single file and nothing in memory, so it outlasts the
 * program. Schedule turns delays into local times and overwrites the file, GetScheduled reads it
 * back, and CancelAll deletes it.
 */
#include "platform/kits/NotificationCentre.h"

#include "platform/base/Clock.h"
#include "platform/base/Files.h"
#include "platform/base/Json.h"

#include <algorithm>

namespace NotificationCentre {
namespace {

constexpr const char* timePattern = "yyyy-MM-ddTHH:mm:ss";

std::string Path() { return Files::DataFolder() + "/notifications.json"; }

}

void Schedule(std::vector<Notification> inNotifications) {
    // Earliest first; those with the same delay keep the order they were given in.
    std::ranges::stable_sort(inNotifications, {}, &Notification::triggerInSeconds);
    // Taken once, so that all delays count from the same moment. At 10:00 UTC and an offset of two
    // hours, 1800 seconds give 12:30.
    DateTime now = Clock::DeviceUtcNow() + Clock::DeviceOffsetFromUtc();
    std::string lines;
    for (const Notification& each : inNotifications) {
        DateTime time = now + TimeSpan::Seconds(each.triggerInSeconds);
        Json line = Json::Object{
            {"id", each.id}, {"time", time.ToText(timePattern)}, {"title", each.title}, {"text", each.text}};
        lines += (lines.empty() ? "" : ",\n") + line.ToText();
    }
    // If there is no room for it, the user just isn't reminded.
    (void)Files::Replace(Path(), AsBytes("[" + lines + "]\n"));
}

void CancelAll() {
    if (Files::Exists(Path())) Files::Delete(Path());
}

std::vector<Scheduled> GetScheduled() {
    std::vector<Scheduled> scheduled;
    auto file = Files::Read(Path());
    if (!file) return scheduled;
    try {
        const Json lines = Json::Parse(AsText(*file));
        for (const Json& each : lines.Items())
            if (auto time = DateTime::Parse(each.Find("time")->Text()))
                scheduled.push_back({static_cast<int32_t>(each.Find("id")->Whole()), *time,
                                     each.Find("title")->Text(), each.Find("text")->Text()});
    } catch (const JsonError&) {
        // Drops the entries read before the error, so that a damaged file counts as empty rather
        // than half a schedule.
        scheduled.clear();
    }
    return scheduled;
}

}
