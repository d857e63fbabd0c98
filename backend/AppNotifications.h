#pragma once

// Reminds the player of the game while it is closed. Nothing is scheduled yet.
class AppNotifications {
public:
    void OnStart() {}
    void ScheduleNotifications() {}
    bool IsEnabled() const { return false; }
};
