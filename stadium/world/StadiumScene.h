#pragma once

#include "stadium/world/ArtSceneManager.h"

#include <functional>

// The stadium that the user sees: so far the same plain one for every club.
class StadiumScene : public ArtScene {
public:
    COMPONENT(StadiumScene, ArtScene)

    bool IsPlayerStadium() const { return true; }
    void SetupOwnStadium(const std::function<void()>& inOnComplete) {
        if (inOnComplete) inOnComplete();
    }
};
