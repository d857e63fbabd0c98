#pragma once

// How richly the game is drawn. There is one level yet.
class GraphicsQualityManager {
public:
    void Setup() {}
};
