#pragma once
// Pictures that are painted in red, green and blue, where a club has its three colours.

#include "platform/base/Colour.h"
#include "platform/ui/Sprite.h"

#include <array>

using KitColours = std::array<Colour, 3>;

// As sharp as the picture file at every size, and drawn once for each. None for no file.
Sprite InKitColours(const std::string& inPicture, const KitColours& inColours);

// The same for an SVG in which much else has its own colours: only pure red and pure green are the club's
// first and second one ("#2C6FB0").
Sprite InClubColours(const std::string& inPicture, const std::string& inFirst, const std::string& inSecond);
