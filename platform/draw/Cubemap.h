#pragma once
// What is seen from one place, in all directions. Its colours are linear: twice the number is twice the
// light.

#include <array>
#include <glm/vec3.hpp>
#include <vector>

struct Cubemap {
    static constexpr size_t faceCount = 6;

    struct Face {
        glm::vec3 forward, up, right;
    };
    static const std::array<Face, faceCount> faces; // west, down, south, east, up, north

    int size = 0;                  // pixels along a face
    std::vector<glm::vec3> pixels; // face by face, each from its top left

    // `inLook` gives the colour that is seen in each direction.
    template <class Look> static Cubemap Make(int inSize, Look inLook) {
        Cubemap made{inSize, {}};
        made.pixels.reserve(faceCount * static_cast<size_t>(inSize * inSize));
        for (const Face& face : faces)
            for (int row = 0; row < inSize; row++)
                for (int column = 0; column < inSize; column++)
                    made.pixels.push_back(inLook(GetWay(face, inSize, column, row)));
        return made;
    }

    // The index in `pixels` of what is seen in a direction.
    static size_t Find(glm::vec3 inWay, int inSize);
    const glm::vec3& At(glm::vec3 inWay) const { return pixels[Find(inWay, size)]; }

    // From colours as the screen shows them, and back. The screen's 2.2 is taken as 2, which is quick.
    static glm::vec3 ToLight(glm::vec3 inShown) { return inShown * inShown; }
    std::vector<uint32_t> GetShown() const;

private:
    static glm::vec3 GetWay(const Face& inFace, int inSize, int inColumn, int inRow);
};
