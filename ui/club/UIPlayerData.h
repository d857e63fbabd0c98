#pragma once

#include <cstdint>

class UIPlayerData {
public:
    // How far the pips of a position are filled, 0.2 to 1.
    static float GetPositionResultForPips(float inRating) {
        auto twentieths = static_cast<int32_t>(inRating * 20);
        if (twentieths >= 20) return 1;
        if (twentieths == 19) return 0.8f;
        if (twentieths >= 16) return 0.6f;
        return twentieths >= 13 ? 0.4f : 0.2f;
    }
};
