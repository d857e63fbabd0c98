#pragma once

#include "platform/base/Bytes.h"
#include "platform/ui/Sprite.h"

#include <optional>

namespace SpriteUtility {

// What a database names: "icons/attack.svg". None for no file.
inline Sprite FromFile(std::string_view inFile) {
    return Sprite(std::string(inFile.substr(0, inFile.rfind('.'))));
}

// Pictures from outside, such as a friend's

// None if these are no PNG or JPEG.
std::optional<Sprite> BytesToSprite(const std::string& inName, ByteView inBytes);
// Only where there is such a folder.
void SaveSpriteToFolderAsPNG(const Picture& inPicture, const std::string& inFolder,
                             const std::string& inName);
}
