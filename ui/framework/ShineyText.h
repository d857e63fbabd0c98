#pragma once

#include "platform/scene/Object.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/Sprite.h"

#include <array>

class Image;
class Label;

// Makes a label sparkle: three flashes appear somewhere on its text, fade, and come back elsewhere.
class ShineyText : public Component {
public:
    COMPONENT(ShineyText, Component, flashSprite, flashMaterial, flashColor, fadeSpeed, flashMinScale,
              flashMaxScale)

    // Without a sprite, all three are those for VIPs from UIColors.
    Sprite flashSprite;
    std::string flashMaterial; // an effect of UIEffects
    Colour flashColor{1, 1, 0};
    float fadeSpeed = 2; // opacity a second
    float flashMinScale = 0.25f;
    float flashMaxScale = 0.5f;

    // These may be called at any time, also with null.
    static void AddComponent(Label* inLabel);
    static void RemoveComponent(Label* inLabel);

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Step() override;

private:
    struct Flash {
        Ref<Image> image;
        float opacity = 0;
        double timer = 0; // game seconds from which it fades
    };
    void UpdateArea(const Label& inLabel);
    void Appear(Flash& outFlash) const;

    Ref<Object> mOverlay;
    std::string mCachedName; // the text last measured
    Area mArea;              // of its letters, in the label
    std::array<Flash, 3> mFlashes;
};
