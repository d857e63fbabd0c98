#pragma once

#include "platform/draw/Picture.h"

#include <cstdio>
#include <glm/vec2.hpp>
#include <string>
#include <string_view>

// The size that an SVG names as its own; {0, 0} if it names none.
inline glm::vec2 FindSvgSize(std::string_view inSvg) {
    constexpr std::string_view name = "viewBox=\"";
    size_t box = inSvg.find(name);
    glm::vec2 size{0};
    if (box == inSvg.npos) return size;
    std::string numbers(inSvg.substr(box + name.size(), 80));
    std::sscanf(numbers.c_str(), "%*f %*f %f %f", &size.x, &size.y);
    return size;
}

// Draws the text of an SVG, like LoadPicture draws a file; nullopt if it isn't an SVG.
std::optional<Picture> DrawSvg(ByteView inSvg, glm::ivec2 inLargest);
