#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/Theme.h"

// Clips all below it to a shape: the opacity of a picture, or round corners. A ClipRectangle costs less.
class Mask : public Component {
public:
    COMPONENT(Mask, Component, mPicture, mRadius, mCorners)

    void SetPicture(const Sprite& inPicture) { mPicture = inPicture; }
    // For a rectangle of this size in pixels.
    Atlas::Place Show(Atlas& inAtlas, glm::ivec2 inSize, float inPixelsPerUnit) const;

private:
    Sprite mPicture;
    float mRadius = 28; // without a picture
    Surface::Corners mCorners = Surface::Corners::All;
};
