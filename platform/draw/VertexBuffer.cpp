#include "platform/draw/VertexBuffer.h"

#include <GLES3/gl3.h>

VertexBuffer::VertexBuffer(size_t inVertexSize, std::initializer_list<Attribute> inAttributes) {
    glGenVertexArrays(1, &mArray);
    glGenBuffers(1, &mVertices);
    glGenBuffers(1, &mIndices);
    glBindVertexArray(mArray);
    glBindBuffer(GL_ARRAY_BUFFER, mVertices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mIndices);
    uint32_t number = 0;
    for (const Attribute& attribute : inAttributes) {
        bool isColour = attribute.floats == 0;
        glEnableVertexAttribArray(number);
        glVertexAttribPointer(
            number++, isColour ? 4 : attribute.floats, isColour ? GL_UNSIGNED_BYTE : GL_FLOAT, isColour,
            static_cast<GLsizei>(inVertexSize), reinterpret_cast<const void*>(attribute.offset));
    }
    glBindVertexArray(0);
}

VertexBuffer::~VertexBuffer() {
    glDeleteVertexArrays(1, &mArray);
    glDeleteBuffers(1, &mVertices);
    glDeleteBuffers(1, &mIndices);
}

void VertexBuffer::Fill(std::span<const std::byte> inVertices, std::span<const uint32_t> inIndices) {
    glBindVertexArray(mArray);
    glBindBuffer(GL_ARRAY_BUFFER, mVertices);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(inVertices.size()), inVertices.data(),
                 GL_DYNAMIC_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(inIndices.size_bytes()), inIndices.data(),
                 GL_DYNAMIC_DRAW);
    glBindVertexArray(0);
}

void VertexBuffer::Draw(size_t inFirstIndex, size_t inCount, size_t inCopies) const {
    glBindVertexArray(mArray);
    glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(inCount), GL_UNSIGNED_INT,
                            reinterpret_cast<const void*>(inFirstIndex * sizeof(uint32_t)),
                            static_cast<GLsizei>(inCopies));
    drawn.calls++;
    drawn.triangles += inCount / 3 * inCopies;
    glBindVertexArray(0);
}
