/*
 * Keeps one mesh in buffers on the graphics card and draws ranges of its triangles. The
 * constructor records the vertex layout in a vertex array object, Fill replaces the contents of
 * both buffers, and Draw only has to bind that object, which remembers the attributes and the
 * index buffer. Fill has to come before Draw, as it also sets the index size that Draw uses. All
 * of this needs a current OpenGL context, even the destructor.
 */
#include "platform/draw/VertexBuffer.h"

#include "platform/draw/RenderTarget.h"

#include <GLES3/gl3.h>

VertexBuffer::VertexBuffer(size_t inVertexSize, std::initializer_list<Attribute> inAttributes) {
    glGenVertexArrays(1, &mArray);
    glGenBuffers(1, &mVertices);
    glGenBuffers(1, &mIndices);
    glBindVertexArray(mArray);
    glBindBuffer(GL_ARRAY_BUFFER, mVertices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mIndices);
    struct Format {
        int count;
        uint32_t type;
        // Handed to OpenGL as its "normalized" flag: whole numbers reach the shader as fractions,
        // so that a colour byte of 255 arrives as 1.0.
        bool isShare;
    };
    // The rows follow the order of Kind, whose value is the index: Direction is 3 and finds the
    // packed type, which OpenGL accepts with four components, not three. A new kind needs its row
    // at the same place.
    constexpr Format formats[] = {{2, GL_FLOAT, false},        {3, GL_FLOAT, false},
                                  {4, GL_UNSIGNED_BYTE, true}, {4, GL_INT_2_10_10_10_REV, true},
                                  {2, GL_HALF_FLOAT, false},   {2, GL_SHORT, true}};
    uint32_t number = 0;
    for (const Attribute& attribute : inAttributes) {
        const Format& format = formats[static_cast<size_t>(attribute.kind)];
        glEnableVertexAttribArray(number);
        glVertexAttribPointer(number++, format.count, format.type, format.isShare,
                              static_cast<GLsizei>(inVertexSize),
                              reinterpret_cast<const void*>(attribute.offset));
    }
    glBindVertexArray(0);
}

VertexBuffer::~VertexBuffer() {
    RenderTarget::CountDeleted(mBytes);
    glDeleteVertexArrays(1, &mArray);
    glDeleteBuffers(1, &mVertices);
    glDeleteBuffers(1, &mIndices);
}

void VertexBuffer::Fill(std::span<const std::byte> inVertices, std::span<const uint32_t> inIndices) {
    Fill(inVertices, std::as_bytes(inIndices), sizeof(uint32_t));
}

void VertexBuffer::Fill(std::span<const std::byte> inVertices, std::span<const uint16_t> inIndices) {
    Fill(inVertices, std::as_bytes(inIndices), sizeof(uint16_t));
}

void VertexBuffer::Fill(std::span<const std::byte> inVertices, std::span<const std::byte> inIndices,
                        size_t inIndexSize) {
    mIndexSize = inIndexSize;
    mBytes = static_cast<int64_t>(inVertices.size() + inIndices.size());
    glBindVertexArray(mArray);
    glBindBuffer(GL_ARRAY_BUFFER, mVertices);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(inVertices.size()), inVertices.data(),
                 GL_DYNAMIC_DRAW);
    // The index buffer needs no binding of its own, as it came back with mArray. GL_ARRAY_BUFFER
    // isn't part of a vertex array, so it was bound above.
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(inIndices.size()), inIndices.data(),
                 GL_DYNAMIC_DRAW);
    glBindVertexArray(0);
}

void VertexBuffer::Draw(size_t inFirstIndex, size_t inCount, size_t inCopies) const {
    glBindVertexArray(mArray);
    // OpenGL wants the start in bytes: index 6 is at byte 12 with 16-bit indices, at byte 24 with
    // 32-bit ones.
    glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(inCount),
                            mIndexSize == sizeof(uint16_t) ? GL_UNSIGNED_SHORT : GL_UNSIGNED_INT,
                            reinterpret_cast<const void*>(inFirstIndex * mIndexSize),
                            static_cast<GLsizei>(inCopies));
    drawn.calls++;
    // 36 indices in 10 copies count as 120 triangles.
    drawn.triangles += inCount / 3 * inCopies;
    glBindVertexArray(0);
}
