#pragma once

// Pictures of other players, kept on this device. There are none yet.
class PlayfabFileManager {
public:
    void OnStart() {}
    void OnApplicationQuit() {}
};
