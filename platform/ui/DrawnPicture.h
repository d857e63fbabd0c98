#pragma once

#include "platform/ui/Sprite.h"

#include <functional>

// A picture that is no file but drawn anew for each size at which it is shown, such as a kit in a club's
// colours. The name says all that the drawing depends on: whoever shows the same again shares what is in the
// atlas. Any thread may draw it.
using DrawPicture = std::function<Picture(glm::ivec2 inSize)>;
Sprite DrawnPicture(const std::string& inName, glm::vec2 inSize, DrawPicture inDraw);
