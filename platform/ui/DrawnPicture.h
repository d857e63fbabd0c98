#pragma once

#include "platform/ui/Sprite.h"

#include <functional>

// A picture that isn't a file, but is drawn for each size at which it is shown, such as a kit in a club's
// colours. The name has to contain everything that the drawing depends on, because pictures with the same
// name share one drawing in the atlas. Any thread may call `inDraw`.
using DrawPicture = std::function<Picture(glm::ivec2 inSize)>;
Sprite DrawnPicture(const std::string& inName, glm::vec2 inSize, DrawPicture inDraw);
