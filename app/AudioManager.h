#pragma once

// Music and sounds. There are none yet.
class AudioManager {
public:
    static AudioManager& Get() {
        static AudioManager manager;
        return manager;
    }

    void Setup() {}
    void StartMusic() {}
    void StopAll() {}
    void OnMatchStart() {}
    void OnMatchEnd() {}
};
