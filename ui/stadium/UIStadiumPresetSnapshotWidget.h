#pragma once

#include "platform/scene/Object.h"
#include "platform/ui/Sprite.h"

#include <functional>

class StadiumUpgradeScreen;

// What lies behind the regions while they are shown: nothing of the builder, nor of the ground. First it
// takes a picture of the ground, if that is the one asked for.
class UIStadiumPresetSnapshotWidget : public Component {
public:
    COMPONENT(UIStadiumPresetSnapshotWidget, Component)

    void Setup(StadiumUpgradeScreen& inScreen, int32_t inTargetID,
               const std::function<void(const Sprite&)>& inSpriteCallback);
    void Close();

private:
    Ref<StadiumUpgradeScreen> mScreen;
};
