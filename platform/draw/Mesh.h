#pragma once
// Triangles with colours. Built by hand, face by face, or combined from others; kept here and copied to the
// graphics card when first drawn.

#include "platform/draw/Painter.h"
#include "platform/draw/VertexBuffer.h"

#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <vector>

class Mesh {
public:
    struct Vertex {
        glm::vec3 position;
        glm::vec3 normal;
        Colour32 colour = 0xFFFFFFFF;
        glm::vec2 uv{0};
        glm::vec2 uv2{0}; // in the texture of baked light; in a figure its bones, see Skeleton.h
    };
    // Triangles of one material, by vertex; clockwise seen from the front.
    using Part = std::vector<uint32_t>;

    // A mesh by its name, created on first use: by the function that MODEL lists for it, or from a file of
    // models. If there is none, a post takes its place.
    static std::shared_ptr<Mesh> Get(const std::string& inName);
    using Maker = std::shared_ptr<Mesh> (*)();
    static bool List(std::string inName, Maker inMaker);

    Mesh();
    ~Mesh();
    Mesh(const Mesh&) = delete;
    Mesh& operator=(const Mesh&) = delete;

    std::vector<Vertex> vertices;
    std::vector<Part> parts;
    // Call after the first drawing when vertices or parts have changed.
    void Changed() { mIsCopied = false; }
    // Saves memory for a large mesh that nobody changes or combines any more: its vertices and its parts'
    // triangles are removed here. It is drawn as before, but normals and texture coordinates are rounded; the
    // second ones have to lie between -1 and 1. Any thread may call it.
    void Pack();
    // The same, but then the mesh is kept only on the graphics card.
    void LeaveToCard();
    bool IsOnCard() const { return mIsCopied; }

    // A flat face, its corners clockwise seen from the front.
    void AddFace(std::span<const glm::vec3> inCorners, Colour32 inColour, size_t inPart = 0);
    void AddFace(std::initializer_list<glm::vec3> inCorners, Colour32 inColour, size_t inPart = 0) {
        AddFace(std::span(inCorners.begin(), inCorners.size()), inColour, inPart);
    }
    void AddBox(glm::vec3 inLow, glm::vec3 inHigh, Colour32 inColour, size_t inPart = 0);

    // A part of another mesh, to be combined.
    struct Piece {
        const Mesh* mesh;
        size_t part;
        glm::mat4 place;
        glm::vec4 lightPlace{1, 1, 0, 0}; // factors and offsets of its second texture coordinates
    };
    // Combines all pieces in one part.
    static std::shared_ptr<Mesh> Combine(std::span<const Piece> inPieces);

    struct Bounds {
        glm::vec3 low{0};
        glm::vec3 high{0};
    };
    const Bounds& GetBounds();

    void Draw(size_t inPart, size_t inCopies = 1);

private:
    struct Packed;

    void Copy();
    std::vector<uint32_t> Measure(); // gives the triangles of all parts

    bool mIsCopied = false;
    Bounds mBounds;
    std::vector<std::pair<size_t, size_t>> mPartIndices; // first, count
    std::unique_ptr<Packed> mPacked;                     // on its way to the card
    std::unique_ptr<VertexBuffer> mBuffer;
};

#define MODEL(Name, Make) [[maybe_unused]] static const bool modelIsListed##Make = Mesh::List(Name, Make);
