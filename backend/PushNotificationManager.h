#pragma once

// Messages of other players. None is received yet.
class PushNotificationManager {
public:
    void OnStart() {}
    void OnUpdate() {}
};
