#pragma once
// Vertices and the triangles between them, on the graphics card.

#include <cstddef>
#include <cstdint>
#include <initializer_list>
#include <span>

class VertexBuffer {
public:
    enum class Kind {
        TwoFloats,
        ThreeFloats,
        Colour,    // four bytes
        Direction, // three numbers of 10 bits, from -1 to 1
        TwoHalves, // floats of 16 bits
        TwoShares, // of 16 bits, from -1 to 1
    };
    struct Attribute {
        size_t offset;
        Kind kind;
    };
    // The attributes have the numbers 0, 1, ... in shaders.
    VertexBuffer(size_t inVertexSize, std::initializer_list<Attribute> inAttributes);
    ~VertexBuffer();
    VertexBuffer(const VertexBuffer&) = delete;
    VertexBuffer& operator=(const VertexBuffer&) = delete;

    void Fill(std::span<const std::byte> inVertices, std::span<const uint32_t> inIndices);
    void Fill(std::span<const std::byte> inVertices, std::span<const uint16_t> inIndices);
    // Draws several copies at once; shaders tell them apart by gl_InstanceID.
    void Draw(size_t inFirstIndex, size_t inCount, size_t inCopies = 1) const;

    // What has been drawn since the program began.
    struct Amount {
        size_t calls, triangles;
    };
    static inline Amount drawn{};

private:
    void Fill(std::span<const std::byte> inVertices, std::span<const std::byte> inIndices,
              size_t inIndexSize);

    uint32_t mArray = 0;
    uint32_t mVertices = 0;
    uint32_t mIndices = 0;
    size_t mIndexSize = 0;
    int64_t mBytes = 0;
};
