#pragma once

#include "platform/scene/Component.h"

// Shows the user's stadium, as it is now, in the Image of the same object, as soon as its landscape is ready.
class StadiumImage : public Component {
public:
    COMPONENT(StadiumImage, Component)

    void Setup(); // takes another picture

protected:
    void Enabled() override { Setup(); }
    void Step() override;

private:
    enum class Light { None, Plain, Baked };
    Light mLight = Light::None; // of the picture that is shown
};
