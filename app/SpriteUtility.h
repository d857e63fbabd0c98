#pragma once

#include "platform/base/Bytes.h"
#include "platform/ui/Sprite.h"

#include <optional>

// Pictures from outside, such as a friend's.
namespace SpriteUtility {

// None if these are no PNG or JPEG.
std::optional<Sprite> BytesToSprite(const std::string& inName, ByteView inBytes);
// Only where there is such a folder.
void SaveSpriteToFolderAsPNG(const Picture& inPicture, const std::string& inFolder,
                             const std::string& inName);

}
