/*
 * Builds meshes in memory and brings them to the graphics card. Get looks up a mesh by name, from
 * a listed maker or else a model file; AddFace, AddBox and Combine fill the vertices and the
 * triangles of the parts. The first Draw or GetBounds calls Copy, which measures the bounds and
 * fills the vertex buffer. A mesh that went through Pack takes a smaller form instead and gives up
 * its own vertices, so it can't be a piece for Combine afterwards.
 */
#include "platform/draw/Mesh.h"

#include "platform/base/Log.h"
#include "platform/draw/ModelFile.h"
#include "platform/draw/Screen.h"

#include <cstddef>
#include <glm/geometric.hpp>
#include <glm/gtc/packing.hpp>
#include <glm/matrix.hpp>
#include <glm/packing.hpp>
#include <set>

namespace {

// Created on the first call, so that List works from static initialisers in whatever order they
// run.
std::map<std::string, Mesh::Maker>& Makers() {
    static std::map<std::string, Mesh::Maker> makers;
    return makers;
}

// A conspicuous post replaces a missing or damaged model, so that the game goes on.
std::shared_ptr<Mesh> MakePlaceholder(const std::string& inName) {
    static std::set<std::string> missing; // each is reported once
    if (missing.insert(inName).second) Log::Warning("No model: " + inName);
    auto post = std::make_shared<Mesh>();
    post->AddBox({-0.3f, 0, -0.3f}, {0.3f, 2, 0.3f}, 0xFFD070F0);
    return post;
}

}

// The mesh as the graphics card gets it
struct Mesh::Packed {
    // The normal takes 32 bits instead of 96, each pair of texture coordinates 32 instead of 64.
    // The types must fit the kinds that LeaveToCard names.
    struct Vertex {
        glm::vec3 position;
        uint32_t normal;
        Colour32 colour;
        uint32_t uv, uv2;
    };
    std::vector<Vertex> vertices;
    std::vector<uint16_t> indices;
    std::vector<uint32_t> longIndices; // used instead if there are too many vertices
};

// Both are defined here because mPacked can only be destroyed where Packed is complete.
Mesh::Mesh() = default;
Mesh::~Mesh() = default;

bool Mesh::List(std::string inName, Maker inMaker) {
    Makers()[std::move(inName)] = inMaker;
    return true;
}

std::shared_ptr<Mesh> Mesh::Get(const std::string& inName) {
    // Kept only while someone shows it.
    static std::map<std::string, std::weak_ptr<Mesh>> meshes;
    auto mesh = meshes[inName].lock();
    if (mesh) return mesh;
    auto maker = Makers().find(inName);
    // A listed maker goes before a file of the same name.
    mesh = maker == Makers().end() ? ModelFile::Read(inName) : maker->second();
    // The placeholder is remembered like a real mesh, so the file isn't read again while someone
    // holds it.
    if (!mesh) mesh = MakePlaceholder(inName);
    meshes[inName] = mesh;
    return mesh;
}

// The corners go around a flat, convex outline, at least three and not all on one line, or the
// normal has no length. Their order decides which way the face looks: (0,0,0), (0,1,0), (1,1,0),
// (1,0,0) gives the normal (0,0,-1).
void Mesh::AddFace(std::span<const glm::vec3> inCorners, Colour32 inColour, size_t inPart) {
    glm::vec3 normal{0};
    for (size_t i = 2; i < inCorners.size(); i++)
        normal += glm::cross(inCorners[i - 1] - inCorners[0], inCorners[i] - inCorners[0]);
    normal = glm::normalize(normal);

    // Parts that are skipped over come into being empty, so that part numbers stay valid.
    if (parts.size() <= inPart) parts.resize(inPart + 1);
    auto first = static_cast<uint32_t>(vertices.size());
    for (glm::vec3 corner : inCorners)
        vertices.push_back({.position = corner, .normal = normal, .colour = inColour});
    // A fan around the first corner: four corners from vertex 8 on give the triangles 8, 9, 10 and
    // 8, 10, 11.
    for (uint32_t i = 2; i < inCorners.size(); i++)
        parts[inPart].insert(parts[inPart].end(), {first, first + i - 1, first + i});
}

void Mesh::AddBox(glm::vec3 inLow, glm::vec3 inHigh, Colour32 inColour, size_t inPart) {
    // Corners by number: 1 for east, 2 for up, 4 for north.
    constexpr int sides[6][4] = {{0, 2, 3, 1}, {5, 7, 6, 4}, {4, 6, 2, 0},
                                 {1, 3, 7, 5}, {2, 6, 7, 3}, {4, 0, 1, 5}};
    for (auto& side : sides) {
        glm::vec3 corners[4];
        // Corner 5 is binary 101: high x, low y, high z. Each side lists its corners so that
        // AddFace turns its normal outwards; swapping low and high on one axis would turn them
        // inwards.
        for (int i = 0; i < 4; i++)
            for (int axis = 0; axis < 3; axis++)
                corners[i][axis] = side[i] >> axis & 1 ? inHigh[axis] : inLow[axis];
        AddFace(corners, inColour, inPart);
    }
}

std::shared_ptr<Mesh> Mesh::Combine(std::span<const Piece> inPieces) {
    auto combined = std::make_shared<Mesh>();
    Part& part = combined->parts.emplace_back();
    size_t vertexCount = 0, indexCount = 0;
    for (const Piece& piece : inPieces) {
        // An upper limit: a part can't use more vertices than its mesh has, nor more than it has
        // indices.
        vertexCount += std::min(piece.mesh->vertices.size(), piece.mesh->parts.at(piece.part).size());
        indexCount += piece.mesh->parts[piece.part].size();
    }
    combined->vertices.reserve(vertexCount);
    part.reserve(indexCount);
    std::vector<uint32_t> numbers;
    for (const Piece& piece : inPieces) {
        // Only the vertices that the part uses, each once.
        constexpr uint32_t none = UINT32_MAX;
        // Maps the piece's vertex numbers to the combined ones and starts afresh for each piece:
        // in an empty result, the indices 7, 9, 7 become 0, 1, 0.
        numbers.assign(piece.mesh->vertices.size(), none);
        // The inverse transpose keeps normals upright on their faces under uneven scaling. A place
        // that scales an axis to 0 has no inverse.
        glm::mat3 turn = glm::transpose(glm::inverse(glm::mat3(piece.place)));
        bool isMirrored = glm::determinant(glm::mat3(piece.place)) < 0;
        size_t first = part.size();
        for (uint32_t index : piece.mesh->parts.at(piece.part)) {
            uint32_t& number = numbers[index];
            if (number == none) {
                number = static_cast<uint32_t>(combined->vertices.size());
                Vertex vertex = piece.mesh->vertices[index];
                vertex.position = piece.place * glm::vec4(vertex.position, 1);
                vertex.normal = glm::normalize(turn * vertex.normal);
                // x and y of lightPlace scale, z and w shift: with (0.5, 0.5, 0.5, 0), the corner
                // (1, 1) lands on (1, 0.5).
                vertex.uv2 = vertex.uv2 * glm::vec2(piece.lightPlace) +
                             glm::vec2(piece.lightPlace.z, piece.lightPlace.w);
                combined->vertices.push_back(vertex);
            }
            part.push_back(number);
        }
        // Mirroring reverses the way round of each triangle; swapping two indices turns its front
        // outwards again. Starting at `first` leaves earlier pieces alone.
        if (isMirrored)
            for (size_t i = first; i + 2 < part.size(); i += 3)
                std::swap(part[i], part[i + 1]);
    }
    return combined;
}

// Copy measures the bounds. For a packed mesh Pack has already done so, which is why they are
// right even while there is no screen.
const Mesh::Bounds& Mesh::GetBounds() {
    if (!mIsCopied) Copy();
    return mBounds;
}

void Mesh::Copy() {
    if (mPacked) return LeaveToCard();
    std::vector<uint32_t> indices = Measure();
    using enum VertexBuffer::Kind;
    // An existing buffer is filled again, as this layout doesn't change.
    if (!mBuffer)
        mBuffer.reset(new VertexBuffer(sizeof(Vertex), {{offsetof(Vertex, position), ThreeFloats},
                                                        {offsetof(Vertex, normal), ThreeFloats},
                                                        {offsetof(Vertex, colour), Colour},
                                                        {offsetof(Vertex, uv), TwoFloats},
                                                        {offsetof(Vertex, uv2), TwoFloats}}));
    mBuffer->Fill(std::as_bytes(std::span(vertices)), indices);
    mIsCopied = true;
}

void Mesh::Pack() {
    // Also keeps a second call from replacing mPacked with nothing, since the first one has
    // emptied the vertices.
    if (vertices.empty()) return;
    mPacked = std::make_unique<Packed>();
    // Must come before the vertices and parts are emptied: the bounds and the ranges in
    // mPartIndices are all that Draw and GetBounds have later.
    mPacked->longIndices = Measure();
    mPacked->vertices.reserve(vertices.size());
    // uv2 is cut off outside -1..1, while uv, as half floats, may go beyond.
    for (const Vertex& vertex : vertices)
        mPacked->vertices.push_back({vertex.position, glm::packSnorm3x10_1x2(glm::vec4(vertex.normal, 0)),
                                     vertex.colour, glm::packHalf2x16(vertex.uv),
                                     glm::packSnorm2x16(vertex.uv2)});
    // 65536 vertices still fit, as their highest number is 65535.
    if (vertices.size() <= size_t{UINT16_MAX} + 1) {
        mPacked->indices.assign(mPacked->longIndices.begin(), mPacked->longIndices.end());
        mPacked->longIndices = {};
    }
    // A new vector gives the memory back; clear() would keep it reserved. The parts lose their
    // indices but not their number.
    vertices = std::vector<Vertex>();
    for (Part& part : parts)
        part = Part();
}

std::vector<uint32_t> Mesh::Measure() {
    mBounds = {};
    // Starting from a vertex matters: from zeros, the bounds would always include the origin.
    if (!vertices.empty()) mBounds = {vertices[0].position, vertices[0].position};
    for (const Vertex& vertex : vertices) {
        mBounds.low = glm::min(mBounds.low, vertex.position);
        mBounds.high = glm::max(mBounds.high, vertex.position);
    }
    std::vector<uint32_t> indices;
    mPartIndices.clear();
    for (const Part& part : parts) {
        // Start and length in the joined list: parts of 6 and 12 indices become (0, 6) and (6,
        // 12).
        mPartIndices.emplace_back(indices.size(), part.size());
        indices.insert(indices.end(), part.begin(), part.end());
    }
    return indices;
}

void Mesh::LeaveToCard() {
    // Without a screen the data stays in memory, and mIsCopied stays false so that a later call
    // tries again.
    if (!Screen::Find()) return;
    Pack();
    // Taken out of the mesh, so it is freed on return, once the buffer is filled.
    auto packed = std::exchange(mPacked, nullptr);
    // Nothing to hand over: the mesh has no vertices, or the card already has them.
    if (!packed) return;
    using enum VertexBuffer::Kind;
    using Vertex = Packed::Vertex;
    mBuffer.reset(new VertexBuffer(sizeof(Vertex), {{offsetof(Vertex, position), ThreeFloats},
                                                    {offsetof(Vertex, normal), Direction},
                                                    {offsetof(Vertex, colour), Colour},
                                                    {offsetof(Vertex, uv), TwoHalves},
                                                    {offsetof(Vertex, uv2), TwoShares}}));
    auto bytes = std::as_bytes(std::span(packed->vertices));
    if (packed->longIndices.empty())
        mBuffer->Fill(bytes, packed->indices);
    else
        mBuffer->Fill(bytes, packed->longIndices);
    mIsCopied = true;
}

void Mesh::Draw(size_t inPart, size_t inCopies) {
    if (!mIsCopied) Copy();
    // A part that doesn't exist draws nothing.
    if (inPart >= mPartIndices.size()) return;
    auto [first, count] = mPartIndices[inPart];
    mBuffer->Draw(first, count, inCopies);
}
