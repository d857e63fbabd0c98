// The ground between a stadium and the roads around it, at its final place for the stands of the north and
// east: paved as far as a stand of its level reaches, then a green with trees, and room for cars.

#include "stadium/LowPoly.h"

#include <glm/ext/matrix_transform.hpp>

using namespace LowPoly;

namespace {

constexpr Colour32 lawn = Rgb(0xA9B562);
constexpr float pavedDepth[] = {16, 26, 56}; // of the levels 1 to 3

// Made as the piece of the north: 80 m deep from the stand's front edge, whose middle is the origin.
class Ground {
public:
    void AddArea(glm::vec2 inLow, glm::vec2 inHigh, Colour32 inColour, float inHeight = 0) {
        Mesh& mesh = *mMeshes.emplace_back(std::make_shared<Mesh>());
        LowPoly::AddFace(mesh,
                         {{inLow.x, inHeight, inLow.y},
                          {inLow.x, inHeight, inHigh.y},
                          {inHigh.x, inHeight, inHigh.y},
                          {inHigh.x, inHeight, inLow.y}},
                         {0, 1, 0}, inColour);
        for (Mesh::Vertex& vertex : mesh.vertices)
            vertex.uv = {0, 1};
        mPieces.push_back({&mesh, 0, glm::mat4(1)});
    }
    void Add(const std::string& inModel, glm::vec2 inPlace, float inTurn = 0, float inScale = 1) {
        const auto& mesh = mMeshes.emplace_back(Mesh::Get(inModel));
        mPieces.push_back({mesh.get(), 0, Place({inPlace.x, 0.05f, inPlace.y}, inTurn, inScale)});
    }
    // A row of trees that doesn't look planted by a machine.
    void AddTrees(glm::vec2 inFrom, glm::vec2 inTo) {
        int count = static_cast<int>(glm::distance(inFrom, inTo) / 9);
        for (int i = 0; i <= count; i++) {
            float share = static_cast<float>(i) / static_cast<float>(count);
            float off = static_cast<float>(i * 7 % 5 - 2) * 0.8f;
            Add(i % 4 == 2 ? "tree_fir" : "tree_oak", glm::mix(inFrom, inTo, share) + glm::vec2(off, -off),
                static_cast<float>(i * 50), 0.9f + 0.1f * static_cast<float>(i % 3));
        }
    }
    std::shared_ptr<Mesh> Build(const glm::mat4& inPlace) {
        for (Mesh::Piece& piece : mPieces)
            piece.place = inPlace * piece.place;
        return Mesh::Combine(mPieces);
    }

private:
    std::vector<std::shared_ptr<Mesh>> mMeshes;
    std::vector<Mesh::Piece> mPieces;
};

std::shared_ptr<Mesh> MakeStraight(int inLevel, float inHalf, const glm::mat4& inPlace, bool inIsEntrance) {
    float paved = pavedDepth[inLevel - 1];
    Ground ground;
    ground.AddArea({-inHalf, 0}, {inHalf, paved}, paving);
    ground.AddArea({-inHalf, paved}, {inHalf, 80}, lawn);
    ground.AddTrees({-inHalf + 5, 74}, {inHalf - 5, 74});
    if (inIsEntrance) {
        // From the gates to the road, with the cars on both sides
        ground.AddArea({-8, paved}, {8, 80}, paving, 0.05f);
        for (float x : {-52.0f, -32.0f, 12.0f, 32.0f})
            if (paved < 50) ground.Add("parking", {x, paved + 8});
        for (float x : {-14.0f, 0.0f, 14.0f})
            ground.Add("turnstiles", {x, paved - 2});
        for (float x : {-10.0f, 10.0f})
            ground.Add("flagpole", {x, 72});
    } else if (paved < 50) {
        ground.AddTrees({-inHalf + 12, 60}, {inHalf - 20, 52});
    }
    return ground.Build(inPlace);
}

std::shared_ptr<Mesh> MakeCorner(int inLevel, const glm::mat4& inPlace) {
    float paved = pavedDepth[inLevel - 1];
    Ground ground;
    ground.AddArea({0, 0}, {paved, paved}, paving);
    ground.AddArea({0, paved}, {80, 80}, lawn);
    ground.AddArea({paved, 0}, {80, paved}, lawn);
    ground.AddTrees({6, 74}, {74, 74});
    ground.AddTrees({74, 64}, {74, 8});
    if (paved < 50) ground.Add("parking", {paved + 8, paved + 8});
    return ground.Build(inPlace);
}

glm::mat4 At(float x, float z, float inTurn = 0) { return Place({x, 0, z}, inTurn); }

template <int level> std::shared_ptr<Mesh> MakeSide() { return MakeStraight(level, 60, At(0, 40), false); }
template <int level> std::shared_ptr<Mesh> MakeEntrance() { return MakeStraight(level, 60, At(0, 40), true); }
template <int level> std::shared_ptr<Mesh> MakeEnd() { return MakeStraight(level, 40, At(60, 0, 90), false); }
template <int level> std::shared_ptr<Mesh> MakeLeftCorner() { return MakeCorner(level, At(60, 40)); }
template <int level> std::shared_ptr<Mesh> MakeRightCorner() { return MakeCorner(level, At(60, -40, 90)); }

template <int level> bool ListLevel() {
    std::string end = "_" + std::to_string(level);
    return Mesh::List("ground_side" + end, MakeSide<level>) &&
           Mesh::List("ground_entrance" + end, MakeEntrance<level>) &&
           Mesh::List("ground_end" + end, MakeEnd<level>) &&
           Mesh::List("ground_corner_left" + end, MakeLeftCorner<level>) &&
           Mesh::List("ground_corner_right" + end, MakeRightCorner<level>);
}
[[maybe_unused]] const bool areListed = ListLevel<1>() && ListLevel<2>() && ListLevel<3>();

}
