#pragma once
// Draws flat elements: triangles with colour and a picture, in the order in which they come. Runs of elements
// that share a texture and a mask become one draw call; the atlas holds icons, glyphs and rounded corners
// together for this reason.

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <span>

class Texture;

// Straight alpha, 8 bits a channel, red in the lowest byte.
using Colour32 = uint32_t;

struct PaintVertex {
    glm::vec2 position; // device pixels from the bottom left of the target
    glm::vec2 uv;       // 0 to 1, from the bottom left of the texture
    Colour32 colour;    // multiplied with the picture
};

class Painter {
public:
    virtual ~Painter() = default;

    virtual void Triangles(const std::shared_ptr<Texture>& inTexture, std::span<const PaintVertex> inVertices,
                           std::span<const uint16_t> inIndices) = 0;

    // Clips what follows to a rectangle (left, bottom, width, height in pixels) within the previous one.
    virtual void PushClip(glm::vec4 inRectangle) = 0;
    // Multiplies what follows with the opacity of a picture laid over a rectangle.
    virtual void PushMask(const std::shared_ptr<Texture>& inTexture, glm::vec4 inRectangle,
                          glm::vec4 inUv) = 0;
    virtual void Pop() = 0;
};
