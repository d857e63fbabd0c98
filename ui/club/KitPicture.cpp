/*
 * Makes sprites in which the key colours are swapped for a club's colours once a size is asked
 * for. InKitColours loads the picture in that size and recolours its pixels, while InClubColours
 * changes the colour codes in the SVG's text before it is drawn. Both hand DrawnPicture a name
 * that contains the colours, and a function that does the work.
 */
#include "ui/club/KitPicture.h"

#include "platform/base/Files.h"
#include "platform/base/Text.h"
#include "platform/draw/Svg.h"
#include "platform/ui/DrawnPicture.h"

#include <cmath>

namespace {

uint32_t Channel(uint32_t inPixel, int inPlace) { return inPixel >> 8 * inPlace & 255; }

// A mixture of the three keys becomes the same mixture of the colours.
void Recolour(Picture& ioPicture, const KitColours& inColours) {
    constexpr float Colour::*channels[] = {&Colour::r, &Colour::g, &Colour::b};
    // Both start at 0 because a pixel of 0 stays 0, so a picture that begins with such pixels is
    // right without a calculation.
    uint32_t last = 0, recoloured = 0;
    for (uint32_t& pixel : ioPicture.pixels) {
        // Most have their neighbour's colour.
        if (pixel != last) {
            last = pixel;
            recoloured = pixel & 0xFF000000;
            for (int to = 0; to < 3; to++) {
                float sum = 0;
                for (int key = 0; key < 3; key++)
                    sum += static_cast<float>(Channel(pixel, key)) *
                           (inColours[static_cast<size_t>(key)].*channels[to]);
                // Full red (255) with a first colour whose r is 0.5 gives 127.5, rounded to 128.
                // The limit keeps a sum above 255 from spilling into the next channel.
                recoloured |= static_cast<uint32_t>(std::lround(std::min(sum, 255.0f))) << 8 * to;
            }
        }
        pixel = recoloured;
    }
}

}

Sprite InKitColours(const std::string& inPicture, const KitColours& inColours) {
    if (inPicture.empty()) return Sprite();
    Sprite keys(inPicture);
    std::string name = inPicture;
    for (const Colour& colour : inColours)
        name += fmt::format(" {:06x}", colour.Packed() & 0xFFFFFF);
    return DrawnPicture(name, keys.Size(), [path = keys.Path(), inColours](glm::ivec2 size) {
        Picture picture = LoadPicture(path, size);
        Recolour(picture, inColours);
        return picture;
    });
}

Sprite InClubColours(const std::string& inPicture, const std::string& inFirst, const std::string& inSecond) {
    if (inPicture.empty()) return Sprite();
    Sprite keys(inPicture);
    return DrawnPicture(inPicture + " " + inFirst + " " + inSecond, keys.Size(), [=](glm::ivec2 size) {
        Bytes file = Files::Read(keys.Path()).value_or(Bytes());
        std::string svg(file.begin(), file.end());
        svg = Text::Replace(Text::Replace(svg, "#FF0000", inFirst), "#00FF00", inSecond);
        return DrawSvg(Bytes(svg.begin(), svg.end()), size).value();
    });
}
