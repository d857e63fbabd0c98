#pragma once

#include "platform/scene/Object.h"
#include "platform/ui/Sprite.h"

#include <functional>

class StadiumUpgradeScreen;

// The background of the regions, which hides the builder and the stadium meanwhile. First it takes a picture
// of the stadium, if that is the one asked for.
class UIStadiumPresetSnapshotWidget : public Component {
public:
    COMPONENT(UIStadiumPresetSnapshotWidget, Component)

    void Setup(StadiumUpgradeScreen& inScreen, int32_t inTargetID,
               const std::function<void(const Sprite&)>& inSpriteCallback);
    void Close();

private:
    Ref<StadiumUpgradeScreen> mScreen;
};
