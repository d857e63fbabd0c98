#pragma once
// The device's own notifications, which appear while the app is closed. A desktop has none: what is scheduled
// is dropped.

#include <cstdint>
#include <optional>
#include <string>

namespace NotificationCentre {

struct Notification {
    int32_t id = 0;
    int32_t triggerInSeconds = 0;
    std::string title;
    std::string text;
};

// Whether it can be used.
inline bool Initialise() { return true; }
inline void Schedule(const Notification&) {}
inline void CancelAll() {}
// Of the notification that opened the app.
inline std::optional<int32_t> LastNotificationId() { return std::nullopt; }

}
