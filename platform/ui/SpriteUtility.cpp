/*
 * Turns encoded picture bytes into sprites that hold their own pixels, and saves pictures as PNG
 * files.
 */
#include "platform/ui/SpriteUtility.h"

#include "platform/draw/Picture.h"

#include <filesystem>

std::optional<Sprite> SpriteUtility::BytesToSprite(const std::string& inName, ByteView inBytes) {
    auto picture = DecodePicture(inBytes);
    return picture ? std::optional(Sprite(inName, std::move(*picture))) : std::nullopt;
}

void SpriteUtility::SaveSpriteToFolderAsPNG(const Picture& inPicture, const std::string& inFolder,
                                            const std::string& inName) {
    // With the error code, a folder that can't be checked counts as missing instead of throwing.
    std::error_code error;
    if (std::filesystem::is_directory(inFolder, error)) SavePng(inPicture, inFolder + "/" + inName + ".png");
}
