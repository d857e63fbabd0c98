#pragma once
// The device's own notifications, which appear while the app is closed. A desktop shows none: scheduled ones
// are only listed in the file "notifications.json" among the game's data.

#include "platform/base/DateTime.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace NotificationCentre {

struct Notification {
    int32_t id = 0;
    int32_t triggerInSeconds = 0;
    std::string title;
    std::string text;
};
struct Scheduled {
    int32_t id = 0;
    DateTime time; // the device's local one
    std::string title;
    std::string text;
};

// Whether it can be used.
inline bool Initialise() { return true; }
// Replaces all that is scheduled.
void Schedule(std::vector<Notification> inNotifications);
void CancelAll();
// Of the notification that opened the app.
inline std::optional<int32_t> LastNotificationId() { return std::nullopt; }

std::vector<Scheduled> GetScheduled();

}
