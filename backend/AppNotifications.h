#pragma once

#include "platform/base/Preferences.h"
#include "platform/kits/NotificationCentre.h"

// Reminds the player of the game while it is closed. Nothing is scheduled yet.
class AppNotifications {
public:
    static constexpr const char* PREF_HAS_ACCEPTED = "Notifications_HasAccepted";

    void OnStart() {}
    void ScheduleNotifications() {}

    bool IsEnabled() const { return Preferences::GetInt(PREF_HAS_ACCEPTED, 1) == 1; }
    void SetNotificationEnabled(bool inIsEnabled) {
        Preferences::SetInt(PREF_HAS_ACCEPTED, inIsEnabled);
        inIsEnabled ? ScheduleNotifications() : NotificationCentre::CancelAll();
    }
};
