#pragma once
// Many small pictures in few textures, so that they can be drawn together. Pictures are made on first use, at the
// size at which they are shown, and are never moved while a frame is drawn.

#include <cstdint>
#include <functional>
#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <vector>

class Texture;

// Pixels from the top left, straight alpha, red in the lowest byte.
struct Picture {
    int width = 0;
    int height = 0;
    std::vector<uint32_t> pixels;
};

class Atlas {
public:
    struct Place {
        std::shared_ptr<Texture> texture;
        glm::vec2 uvMin; // bottom left
        glm::vec2 uvMax; // top right
        int width = 0;
        int height = 0;
    };

    // The picture of this key; `inMake` is asked for it when it is not in the atlas (any more).
    // Ask again in each frame in which it is drawn: that keeps it.
    const Place& Get(const std::string& inKey, const std::function<Picture()>& inMake);
    // One opaque white pixel, for plain colours.
    const Place& White();
};
