#pragma once
// Pictures in memory, and how they come from and go to files.

#include "platform/base/Bytes.h"

#include <glm/vec2.hpp>
#include <optional>

// Pixels from the top left, straight alpha, red in the lowest byte.
struct Picture {
    int width = 0;
    int height = 0;
    std::vector<uint32_t> pixels;
};

// For files from outside the game: PNG or JPEG; nullopt for anything else.
std::optional<Picture> DecodePicture(ByteView inFile);
// For the game's own files: PNG, JPEG or SVG. At most as large as `inLargest`, with its proportions kept: an
// SVG is drawn at that size, the others are reduced to it. {0, 0} is the picture's own size. Throws if there
// is none.
Picture LoadPicture(const std::string& inPath, glm::ivec2 inLargest = {0, 0});

Bytes EncodePng(const Picture& inPicture);
void SavePng(const Picture& inPicture, const std::string& inPath); // makes the folder
