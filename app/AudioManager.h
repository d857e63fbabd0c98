#pragma once

#include "match/engine/MatchEvent.h"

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
    void MatchEffects(MatchEvent) {} // of whatever is commented on
    void OnMatchStart() {}
    void OnMatchEnd() {}
};
