#include "platform/ui/SpriteUtility.h"

#include "platform/draw/Picture.h"

#include <filesystem>

std::optional<Sprite> SpriteUtility::BytesToSprite(const std::string& inName, ByteView inBytes) {
    auto picture = DecodePicture(inBytes);
    return picture ? std::optional(Sprite(inName, std::move(*picture))) : std::nullopt;
}
