// The trophies, their plinths and ribbons, a metre or so high. Their front looks south.

#include "stadium/LowPoly.h"

#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

using namespace LowPoly;

namespace {

constexpr int sides = 12;
constexpr Colour32 foot = Rgb(0x2A3038), stone = Rgb(0xEFE2C8), stoneStep = Rgb(0xD8CCB2);

// `body` is for the outer surfaces; `inside` is for the opening of a cup or goblet, and for the
// rim and star of a shield.
struct Metal {
    Colour32 body;
    Colour32 inside;
};
constexpr Metal gold{Rgb(0xF0B93C), Rgb(0x9E6A14)}, silver{Rgb(0xD3DCE0), Rgb(0x7B888F)},
    bronze{Rgb(0xD78A5C), Rgb(0x8A4A28)}, copper{Rgb(0xE8694A), Rgb(0x8E2419)},
    violet{Rgb(0xA984CF), Rgb(0x4B2F72)}, steelBlue{Rgb(0x7FB4DC), Rgb(0x1D4976)},
    red{Rgb(0xC75A3A), Rgb(0x6D3220)}, brown{Rgb(0xA8946E), Rgb(0x5E5038)},
    grey{Rgb(0x9DA79B), Rgb(0x6F7A70)};

// Turned on a lathe: a height and a radius for each ring.
void AddLathe(Mesh& outMesh, std::initializer_list<glm::vec2> inRings, Colour32 inColour) {
    // Each pair of neighbouring rings makes one column, so n rings give n - 1 columns. The x of a
    // ring is its height and y its radius: {0, 0.27}, {0.09, 0.24} starts at height 0, is 0.09
    // high and narrows from 0.27 to 0.24.
    for (const glm::vec2* ring = inRings.begin(); ring + 1 < inRings.end(); ring++)
        AddColumn(outMesh, {0, ring[0].x, 0}, ring[1].x - ring[0].x, ring[0].y, ring[1].y, sides, inColour);
}

// A bar between two points of the plane z = 0
void AddBar(Mesh& outMesh, glm::vec2 inFrom, glm::vec2 inTo, float inHalfWidth, Colour32 inColour) {
    // The two points must differ, or there is no direction to normalize. Both ends reach 0.3 half
    // widths too far, so that the bars of a bent handle overlap at the corners.
    glm::vec2 way = glm::normalize(inTo - inFrom) * inHalfWidth;
    glm::vec2 side(-way.y, way.x);
    glm::vec3 from(inFrom - way * 0.3f, 0), to(inTo + way * 0.3f, 0), across(side, 0),
        depth(0, 0, inHalfWidth);
    // The cross-section is a diamond with its corners at `across` and `depth` to both sides; the
    // ends stay open. The corners of the four faces don't all run the same way round, so the sum
    // of the two corner directions tells which way is out.
    AddFace(outMesh, {from + across, to + across, to - depth, from - depth}, across - depth, inColour);
    AddFace(outMesh, {from - across, to - across, to - depth, from - depth}, -across - depth, inColour);
    AddFace(outMesh, {from + across, to + across, to + depth, from + depth}, across + depth, inColour);
    AddFace(outMesh, {from - across, to - across, to + depth, from + depth}, -across + depth, inColour);
}

// Ends at a height of 0.14, where the stems of cup, goblet and shield begin. If one changes, the
// others must follow.
void AddFoot(Mesh& outMesh, Colour32 inMetal) {
    AddLathe(outMesh, {{0, 0.27f}, {0.09f, 0.24f}}, foot);
    AddLathe(outMesh, {{0.09f, 0.2f}, {0.14f, 0.15f}}, inMetal);
}

// `inWidth`: of the bowl, with 1 for the common cup.
std::shared_ptr<Mesh> MakeCup(const Metal& inMetal, float inWidth) {
    auto mesh = std::make_shared<Mesh>();
    AddFoot(*mesh, inMetal.body);
    // The stem doesn't grow with inWidth. It ends with a radius of 0.05 and the bowl begins with
    // 0.06 * inWidth, so at 0.9 the bowl still covers it with 0.054.
    AddLathe(*mesh, {{0.14f, 0.07f}, {0.3f, 0.045f}, {0.34f, 0.08f}, {0.38f, 0.08f}, {0.42f, 0.05f}},
             inMetal.body);
    AddLathe(*mesh,
             {{0.42f, 0.06f * inWidth},
              {0.52f, 0.18f * inWidth},
              {0.68f, 0.25f * inWidth},
              {0.98f, 0.29f * inWidth}},
             inMetal.body);
    AddLathe(*mesh, {{0.98f, 0.33f * inWidth}, {1.06f, 0.33f * inWidth}}, inMetal.body);
    // The bowl isn't hollow: a dark disc stands for its opening. Its top is at 1.063, just above
    // the rim at 1.06, so that the rim doesn't hide it, and 0.04 * inWidth of the rim stays
    // visible around it.
    AddColumn(*mesh, {0, 1.055f, 0}, 0.008f, 0.29f * inWidth, 0.29f * inWidth, sides, inMetal.inside);
    for (float side : {-1.0f, 1.0f}) {
        // Only x is mirrored and widened, so the handles keep to the bowl at any width. The upper
        // end, at 0.26, lies inside the bowl, whose radius is about 0.285 at that height.
        auto at = [&](float inX, float inY) { return glm::vec2(side * inX * inWidth, inY); };
        const glm::vec2 handle[] = {at(0.26f, 0.94f), at(0.42f, 0.96f), at(0.48f, 0.86f),
                                    at(0.45f, 0.72f), at(0.34f, 0.6f),  at(0.2f, 0.56f)};
        for (size_t i = 0; i + 1 < std::size(handle); i++)
            AddBar(*mesh, handle[i], handle[i + 1], 0.032f, inMetal.body);
    }
    return mesh;
}

// Without handles, and with a waist
std::shared_ptr<Mesh> MakeGoblet(const Metal& inMetal) {
    auto mesh = std::make_shared<Mesh>();
    AddFoot(*mesh, inMetal.body);
    // The waist is the ring at 0.68: its radius is 0.1, between 0.19 below and 0.25 above.
    AddLathe(*mesh, {{0.14f, 0.12f}, {0.3f, 0.07f}, {0.48f, 0.19f}, {0.68f, 0.1f}, {0.96f, 0.25f}},
             inMetal.body);
    AddLathe(*mesh, {{0.96f, 0.31f}, {1.06f, 0.31f}}, inMetal.body);
    AddColumn(*mesh, {0, 1.055f, 0}, 0.008f, 0.27f, 0.27f, sides, inMetal.inside);
    return mesh;
}

// With a ridge down the middle, and a star on it where it was won
std::shared_ptr<Mesh> MakeShield(const Metal& inMetal, bool inHasStar) {
    auto mesh = std::make_shared<Mesh>();
    AddFoot(*mesh, inMetal.body);
    AddLathe(*mesh, {{0.14f, 0.07f}, {0.32f, 0.05f}}, inMetal.body);
    constexpr float thickness = 0.05f, ridge = 0.12f;
    // One half of the outline, from the top middle to the point at the bottom. The loops mirror it
    // to both sides and to front and back, so the shield is made of four quarters.
    constexpr glm::vec2 edge[] = {{0, 1.1f}, {0.34f, 1.1f}, {0.34f, 0.68f}, {0.2f, 0.44f}, {0, 0.3f}};
    for (float front : {-1.0f, 1.0f})
        for (float side : {-1.0f, 1.0f}) {
            // Points on the middle line stand out by 0.12 and the others by 0.05, which makes the
            // ridge.
            auto at = [&](size_t i) {
                return glm::vec3(side * edge[i].x, edge[i].y, front * (edge[i].x == 0 ? ridge : thickness));
            };
            AddFace(*mesh, {at(0), at(1), at(2), at(3), at(4)}, {0, 0, front}, inMetal.body);
            // The rim goes from the outline back to z = 0, where the front and back halves meet.
            // Its outward direction is twice the way from the shield's middle, at a height of 0.7,
            // to the middle of the edge: for the top edge that is (0.34, 0.8), up and to the side.
            for (size_t i = 0; i + 1 < std::size(edge); i++) {
                glm::vec3 a = at(i), b = at(i + 1);
                AddFace(*mesh, {a, b, {b.x, b.y, 0}, {a.x, a.y, 0}}, a + b - glm::vec3(0, 1.4f, 0),
                        inMetal.inside);
            }
            if (!inHasStar) continue;
            constexpr glm::vec2 centre(0, 0.76f);
            // Even numbers are the points of the star and odd ones the notches, 36 degrees apart.
            // 0 to 5 runs from the top point down to the bottom notch, which is half a star; the
            // other side adds the rest. It lies 0.01 in front of the ridge, the foremost part of
            // the shield, so nothing pokes through.
            auto tip = [&](int i) {
                float angle = glm::pi<float>() * static_cast<float>(i) / 5;
                float away = i % 2 == 0 ? 0.2f : 0.085f;
                return glm::vec3(centre.x + side * std::sin(angle) * away, centre.y + std::cos(angle) * away,
                                 front * (ridge + 0.01f));
            };
            // The shared centre is 0.05 further out than the tips, so each triangle slopes and the
            // star looks faceted.
            for (int i = 0; i < 5; i++)
                AddFace(*mesh, {tip(i), tip(i + 1), {centre, front * (ridge + 0.06f)}}, {0, 0, front},
                        inMetal.inside);
        }
    return mesh;
}

// MODEL gets the name of a function without arguments, so each metal and shape needs a function of
// its own. The silhouettes use the same shapes in grey.
std::shared_ptr<Mesh> MakeSilverCup() { return MakeCup(silver, 0.9f); }
std::shared_ptr<Mesh> MakeGoldCup() { return MakeCup(gold, 1.1f); }
std::shared_ptr<Mesh> MakeCopperCup() { return MakeCup(copper, 0.9f); }
std::shared_ptr<Mesh> MakeCupSilhouette() { return MakeCup(grey, 1); }
std::shared_ptr<Mesh> MakeBronzeGoblet() { return MakeGoblet(bronze); }
std::shared_ptr<Mesh> MakeGoldGoblet() { return MakeGoblet(gold); }
std::shared_ptr<Mesh> MakeGobletSilhouette() { return MakeGoblet(grey); }
std::shared_ptr<Mesh> MakeBrownShield() { return MakeShield(brown, true); }
std::shared_ptr<Mesh> MakeBronzeShield() { return MakeShield(bronze, true); }
std::shared_ptr<Mesh> MakeBlueShield() { return MakeShield(steelBlue, true); }
std::shared_ptr<Mesh> MakeGoldShield() { return MakeShield(gold, true); }
std::shared_ptr<Mesh> MakeSilverShield() { return MakeShield(silver, true); }
std::shared_ptr<Mesh> MakeVioletShield() { return MakeShield(violet, true); }
std::shared_ptr<Mesh> MakeRedShield() { return MakeShield(red, true); }
std::shared_ptr<Mesh> MakeShieldSilhouette() { return MakeShield(grey, false); }

// The top is at height 0, where the foot of a trophy begins, so both can share one origin. The
// foot's radius of 0.27 fits on the top step, which is 0.36 deep to each side.
std::shared_ptr<Mesh> MakePlinth() {
    auto mesh = std::make_shared<Mesh>();
    AddBlock(*mesh, {-0.72f, -0.72f, -0.5f}, {0.72f, -0.6f, 0.5f}, stoneStep);
    AddBlock(*mesh, {-0.62f, -0.6f, -0.42f}, {0.62f, -0.08f, 0.42f}, stone);
    AddBlock(*mesh, {-0.54f, -0.08f, -0.36f}, {0.54f, 0, 0.36f}, stoneStep);
    return mesh;
}

std::shared_ptr<Mesh> MakePlate() {
    auto mesh = std::make_shared<Mesh>();
    // Its back touches the front of the stone at z = -0.42. It is 0.03 thick and so stays behind
    // the edge of the lowest step at -0.5.
    AddBlock(*mesh, {-0.48f, -0.46f, -0.45f}, {0.48f, -0.22f, -0.42f}, gold.body);
    return mesh;
}

// From the joint to the next one, against the x axis; half in each of the club's colours
std::shared_ptr<Mesh> MakeRibbonPiece() {
    auto mesh = std::make_shared<Mesh>();
    constexpr float length = 0.105f, width = 0.06f;
    for (int half = 0; half < 2; half++) {
        float from = half == 0 ? -width : 0, to = half == 0 ? 0 : width;
        // AddFace appends its vertices, so those from `first` on belong to this half.
        size_t first = mesh->vertices.size();
        mesh->AddFace({{0, from, 0}, {0, to, 0}, {-length, to, 0}, {-length, from, 0}}, white);
        // Here uv.x is no place in a texture but the number of the half, 1 or 2, by which the two
        // colours can be told apart.
        for (size_t i = first; i < mesh->vertices.size(); i++)
            mesh->vertices[i].uv.x = static_cast<float>(half + 1);
    }
    return mesh;
}

// Seen behind a trophy that was won, from its camera
std::shared_ptr<Mesh> MakeRays() {
    auto mesh = std::make_shared<Mesh>();
    constexpr int count = 18;
    constexpr float away = 12;
    for (int i = 0; i < count; i++) {
        // Places count in rays, 20 degrees each. From -0.25 to +0.25 a ray is 10 degrees wide, so
        // rays and gaps are equal.
        auto at = [&](float inPlace) {
            float angle = 2 * glm::pi<float>() * inPlace / count;
            return glm::vec3(std::sin(angle) * away, std::cos(angle) * away, 0);
        };
        auto ray = static_cast<float>(i);
        size_t first = mesh->vertices.size();
        mesh->AddFace({{0, 0, 0}, at(ray - 0.25f), at(ray + 0.25f)}, Rgb(0xD9A321));
        // The top byte is the opacity: 0x90 of 0xFF at the centre and 0 at the outer corners, so
        // the ray fades out. For that the centre has to be the first corner given to AddFace.
        mesh->vertices[first].colour = (mesh->vertices[first].colour & 0xFFFFFF) | 0x90000000;
        for (size_t corner = first + 1; corner < mesh->vertices.size(); corner++)
            mesh->vertices[corner].colour &= 0xFFFFFF;
    }
    return mesh;
}

MODEL("SilverCup", MakeSilverCup)
MODEL("GoldCup", MakeGoldCup)
MODEL("CopperCup", MakeCopperCup)
MODEL("CupSilhouette", MakeCupSilhouette)
MODEL("BronzeGoblet", MakeBronzeGoblet)
MODEL("GoldGoblet", MakeGoldGoblet)
MODEL("GobletSilhouette", MakeGobletSilhouette)
MODEL("BrownShield", MakeBrownShield)
MODEL("BronzeShield", MakeBronzeShield)
MODEL("BlueShield", MakeBlueShield)
MODEL("GoldShield", MakeGoldShield)
MODEL("SilverShield", MakeSilverShield)
MODEL("VioletShield", MakeVioletShield)
MODEL("RedShield", MakeRedShield)
MODEL("ShieldSilhouette", MakeShieldSilhouette)
MODEL("TrophyPlinth", MakePlinth)
MODEL("TrophyPlate", MakePlate)
MODEL("RibbonPiece", MakeRibbonPiece)
MODEL("TrophyRays", MakeRays)

}
