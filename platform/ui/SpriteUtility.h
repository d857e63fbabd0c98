#pragma once

#include "platform/base/Bytes.h"
#include "platform/ui/Sprite.h"

#include <optional>

namespace SpriteUtility {

// For file names in databases, such as "icons/attack.svg". No picture if the name is empty.
inline Sprite FromFile(std::string_view inFile) {
    return Sprite(std::string(inFile.substr(0, inFile.rfind('.'))));
}

// Pictures from outside, such as a friend's

// nullopt if the bytes aren't a PNG or JPEG.
std::optional<Sprite> BytesToSprite(const std::string& inName, ByteView inBytes);
// Does nothing if there is no such folder.
void SaveSpriteToFolderAsPNG(const Picture& inPicture, const std::string& inFolder,
                             const std::string& inName);
}
