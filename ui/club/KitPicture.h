#pragma once
// Pictures in which red, green and blue stand for a club's three colours.

#include "platform/base/Colour.h"
#include "platform/ui/Sprite.h"

#include <array>

using KitColours = std::array<Colour, 3>;

// Drawn once for each size that is needed, so it is always sharp. An empty sprite if `inPicture` is empty.
Sprite InKitColours(const std::string& inPicture, const KitColours& inColours);

// The same for an SVG that also has colours of its own: only pure red and pure green are replaced, by the
// club's first and second colour ("#2C6FB0").
Sprite InClubColours(const std::string& inPicture, const std::string& inFirst, const std::string& inSecond);
