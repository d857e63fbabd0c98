// What lies around the stadium: a town, a bay and hills.

#include "platform/base/SeededRandom.h"
#include "stadium/LowPoly.h"

#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

using namespace LowPoly;

namespace {

// AddLand draws one of these at random for a triangle of the plain, so the ground looks like a
// patchwork.
constexpr Colour32 land[] = {Rgb(0xA9B562), Rgb(0x95A656), Rgb(0xBFBF74), Rgb(0x9DAE5A)};
constexpr Colour32 hills[] = {Rgb(0x95A656), Rgb(0xA9B562), Rgb(0x87994F)};
constexpr Colour32 roofs[] = {Rgb(0xC9643F), Rgb(0xD9774A), Rgb(0xB5573A)};
constexpr Colour32 cars[] = {Rgb(0xF7F1E4), Rgb(0x4F9DA6), Rgb(0xC9643F), Rgb(0x5B6A66), Rgb(0xD9A321)};
constexpr Colour32 fir = Rgb(0x4F8A45), leaves[] = {Rgb(0x4F8A45), Rgb(0x6E9C3F), Rgb(0xD98A3C)};
constexpr Colour32 water = Rgb(0x4F9DA6);

// Height of the water sheet, and the limit below which AddLand drops its triangles. It has to lie
// between the -9 that HeightAt gives for the bay and the -0.4 of the plain.
constexpr float seaLevel = -3;

// Collects placed pieces from the Add methods and melts them into one mesh at the end. The methods
// draw from one seeded sequence, so their order in Build is part of the result: an extra draw in
// AddLand also changes houses, cars, trees and boats.
class Builder {
public:
    std::shared_ptr<Mesh> Build() {
        AddLand();
        AddTown();
        AddCarPark();
        AddTrees();
        AddBoats();
        return Mesh::Combine(mPieces);
    }

private:
    float Share() { return static_cast<float>(mRandom.NextDouble()); }
    // Share 0 gives inLow and share 1 gives inHigh; Between(13, 18) with a share of 0.4 gives 15.
    float Between(float inLow, float inHigh) { return inLow + (inHigh - inLow) * Share(); }
    template <class T, size_t count> T Any(const T (&inChoices)[count]) {
        return inChoices[mRandom.Next(static_cast<int32_t>(count))];
    }

    const Mesh* Keep(std::shared_ptr<Mesh> inMesh) {
        // The vector may move its shared pointers when it grows, but the meshes themselves stay
        // where they are. So the plain pointers stored in mPieces remain valid until Combine has
        // read them.
        mMeshes.push_back(std::move(inMesh));
        return mMeshes.back().get();
    }

    // How far a point lies out from the shore; the bay is in the north-east.
    static float FromShore(glm::vec2 inPoint) {
        // `out` is nearly a unit vector towards the north-east, and `along` runs at right angles
        // to it. Negative results are land and positive ones lie beyond the shore: the middle of
        // the pitch gives -265. For (300, 230) the dot product is about 376 and `along` about 31;
        // less 265, a wave of 13 and a slant of 4, that leaves 94, which is in the bay.
        constexpr glm::vec2 out(0.84f, 0.54f);
        float along = inPoint.y * out.x - inPoint.x * out.y;
        return glm::dot(inPoint, out) - 265 - 26 * std::sin(along * 0.017f) - 0.12f * along;
    }

    // Beyond the bay come hills, in the bay the sea floor, and on the near side a plain that rises
    // far out. The hills and the rising land draw a random number, so asking twice for the same
    // point can give two heights.
    float HeightAt(glm::vec2 inPoint) {
        constexpr float bayWidth = 330;
        float out = FromShore(inPoint), away = glm::length(inPoint);
        if (out > bayWidth) {
            float ridge = 1 + 0.45f * std::sin(inPoint.x * 0.011f) * std::cos(inPoint.y * 0.008f);
            // 200 past the far shore the base height is 60. The ridge factor then scales it by
            // 0.55 to 1.45, and the last factor roughens it. The cap of 420 stops the hills from
            // growing towards the edge of the grid.
            return std::min(out - bayWidth, 420.0f) * 0.3f * ridge * Between(0.9f, 1.1f);
        }
        if (out > 0) return -9;
        // The plain is level up to 430 from the middle, and streets and trees rely on that with
        // their fixed heights. At 530 the land has risen to between 9.6 and 33.6.
        return away > 430 ? (away - 430) * Between(0.1f, 0.34f) - 0.4f : -0.4f;
    }

    void AddLand() {
        // 50 points a side make 49 cells, so the land reaches from -600 to 1262 in x and from -420
        // to 1442 in z.
        constexpr int side = 50;
        constexpr float cell = 38;
        constexpr glm::vec2 corner(-600, -420);
        auto mesh = std::make_shared<Mesh>();
        std::vector<glm::vec3> points;
        for (int z = 0; z < side; z++)
            for (int x = 0; x < side; x++) {
                glm::vec2 point = corner + cell * glm::vec2(x, z);
                // Points near the stadium keep the regular grid. Further out, a shift of at most 9
                // each way still leaves neighbours 20 of their 38 apart along the grid, so cells
                // don't fold over.
                if (glm::length(point) > 200) point += glm::vec2(Between(-9, 9), Between(-9, 9));
                points.emplace_back(point.x, HeightAt(point), point.y);
            }
        auto add = [&](glm::vec3 a, glm::vec3 b, glm::vec3 c) {
            // A triangle wholly under water is left out, and the water sheet shows there instead.
            // One that dips under water but stays low becomes the paved shore; otherwise its
            // highest corner decides between hill and plain.
            float low = std::min({a.y, b.y, c.y}), high = std::max({a.y, b.y, c.y});
            if (high < seaLevel) return;
            AddFace(*mesh, {a, b, c}, {0, 1, 0},
                    low < seaLevel && high < 6 ? paving
                    : high > 6                 ? Any(hills)
                                               : Any(land));
        };
        for (int z = 0; z + 1 < side; z++)
            for (int x = 0; x + 1 < side; x++) {
                auto at = [&](int inX, int inZ) {
                    // The points were stored row by row along x, so one step in z skips `side`
                    // entries.
                    return points[static_cast<size_t>((z + inZ) * side + x + inX)];
                };
                // Both triangles use the same diagonal, which closes the cell without a gap.
                add(at(0, 0), at(0, 1), at(1, 1));
                add(at(0, 0), at(1, 1), at(1, 0));
            }
        AddFace(
            *mesh,
            {{-600, seaLevel, -400}, {-600, seaLevel, 1400}, {1400, seaLevel, 1400}, {1400, seaLevel, -400}},
            {0, 1, 0}, water);
        // Its top lies 0.3 above the plain and its underside below it, so that the ground doesn't
        // show through around the stadium.
        AddBlock(*mesh, {-100, -0.5f, -82}, {100, -0.1f, 82}, paving);
        mPieces.push_back({Keep(mesh), 0, glm::mat4(1)});
    }

    std::shared_ptr<Mesh> MakeHouse(Colour32 inRoof, float inLength) {
        auto mesh = std::make_shared<Mesh>();
        // The ridge runs along x. The roof reaches beyond the walls on all sides and passes above
        // their upper edges: over the wall at 3.6 it is still about 5.5 high, against eaves of
        // 5.2.
        float half = inLength / 2, eaves = 5.2f, ridge = 8.6f;
        AddBlock(*mesh, {-half, 0, -3.6f}, {half, eaves, 3.6f}, concrete);
        for (float side : {-1.0f, 1.0f}) {
            glm::vec3 low(half + 0.5f, eaves - 0.3f, side * 4.3f), high(half + 0.5f, ridge, 0);
            AddFace(*mesh, {{-low.x, low.y, low.z}, {-high.x, high.y, 0}, high, low}, {0, 1, side}, inRoof);
            AddFace(*mesh,
                    {{side * half, eaves, -3.6f}, {side * half, ridge - 0.5f, 0}, {side * half, eaves, 3.6f}},
                    {side, 0, 0}, concrete);
        }
        // The chimney starts 2 below the ridge, under the slope of the roof, so no gap shows at
        // its foot.
        AddBlock(*mesh, {half * 0.4f, ridge - 2, 0.6f}, {half * 0.4f + 1, ridge + 0.8f, 1.6f}, wall);
        return mesh;
    }

    // Streets in the north and west, with houses on both sides
    void AddTown() {
        // Three roof colours in two lengths give six meshes, which the pieces share.
        std::vector<const Mesh*> houses;
        for (Colour32 roof : roofs)
            for (float length : {8.5f, 12.0f})
                houses.push_back(Keep(MakeHouse(roof, length)));
        auto streets = std::make_shared<Mesh>();
        constexpr float turn = -12;
        for (int street = 0; street < 7; street++) {
            float z = 118 + 34 * static_cast<float>(street);
            glm::mat4 along = Place({0, 0, 0}, turn);
            // Takes a point in the street's own direction and turns it into the world, 0.1 above
            // the plain.
            auto at = [&](float x, float inZ) { return glm::vec3(along * glm::vec4(x, -0.3f, inZ, 1)); };
            // The street is cut back in steps of 10 until its end lies at least 28 inland, or
            // until -300 is reached.
            float end = 260;
            while (end > -300 && FromShore({at(end, z).x, at(end, z).z}) > -28)
                end -= 10;
            AddFace(*streets, {at(-420, z - 2.6f), at(-420, z + 2.6f), at(end, z + 2.6f), at(end, z - 2.6f)},
                    {0, 1, 0}, road);
            for (float side : {-1.0f, 1.0f})
                for (float x = -400; x < end - 8; x += Between(13, 18)) {
                    // About one plot in seven stays empty. The loop still takes its random step to
                    // the next plot.
                    if (mRandom.Next(7) == 0) continue;
                    glm::vec3 place = at(x, z + side * Between(9, 10.5f));
                    mPieces.push_back(
                        {houses[static_cast<size_t>(mRandom.Next(static_cast<int32_t>(houses.size())))], 0,
                         Place(place, turn + Between(-3, 3), Between(0.9f, 1.15f))});
                }
        }
        mPieces.push_back({Keep(streets), 0, glm::mat4(1)});
    }

    void AddCarPark() {
        auto mesh = std::make_shared<Mesh>();
        // The cars start at -0.25, the top of this surface. Seven rows, 10.5 apart, end at 180.4
        // in x and so stay on it.
        AddBlock(*mesh, {108, -0.5f, -70}, {186, -0.25f, 84}, road);
        for (int row = 0; row < 7; row++)
            for (int place = 0; place < 42; place++) {
                if (mRandom.Next(5) == 0) continue;
                glm::vec3 at(113 + 10.5f * static_cast<float>(row), -0.25f,
                             -66 + 3.5f * static_cast<float>(place));
                Colour32 colour = Any(cars);
                AddBlock(*mesh, at, at + glm::vec3(4.4f, 1, 2), colour);
                AddBlock(*mesh, at + glm::vec3(1, 1, 0.15f), at + glm::vec3(3.4f, 1.7f, 1.85f), steel);
            }
        mPieces.push_back({Keep(mesh), 0, glm::mat4(1)});
    }

    std::shared_ptr<Mesh> MakeTree(Colour32 inColour) {
        auto mesh = std::make_shared<Mesh>();
        AddColumn(*mesh, {0, 0, 0}, 2, 0.35f, 0.35f, 4, trunk);
        // The colour also chooses the shape. leaves[0] has the same value as fir, so it would give
        // a fir too.
        if (inColour == fir) {
            AddColumn(*mesh, {0, 1.6f, 0}, 4, 2.5f, 0.9f, 7, inColour);
            AddColumn(*mesh, {0, 4.4f, 0}, 4, 1.9f, 0, 7, inColour);
        } else {
            // Each section starts at the height and radius where the one below ends, which makes a
            // closed crown.
            AddColumn(*mesh, {0, 1.6f, 0}, 1.6f, 1.5f, 2.5f, 7, inColour);
            AddColumn(*mesh, {0, 3.2f, 0}, 1.5f, 2.5f, 2.1f, 7, inColour);
            AddColumn(*mesh, {0, 4.7f, 0}, 1.1f, 2.1f, 0.9f, 7, inColour);
        }
        return mesh;
    }

    void AddTrees() {
        // The second leaf colour is listed twice, so that it gets half of the picks.
        const Mesh* kinds[] = {Keep(MakeTree(fir)), Keep(MakeTree(leaves[1])), Keep(MakeTree(leaves[1])),
                               Keep(MakeTree(leaves[2]))};
        // In rows around the stadium
        for (float x = -94; x < 95; x += 13.4f)
            for (float z : {-76.0f, 76.0f})
                mPieces.push_back(
                    {Any(kinds), 0, Place({x, -0.1f, z}, Between(0, 90), Between(0.8f, 1.05f))});
        for (int i = 0; i < 900; i++) {
            glm::vec2 point(Between(-520, 560), Between(-200, 620));
            bool isBuilt = std::abs(point.x) < 105 && std::abs(point.y) < 88;
            bool isCarPark = point.x > 100 && point.x < 192 && std::abs(point.y) < 90;
            // A rejected point isn't tried again, so fewer than 900 trees result. Past 430 the
            // ground rises, and a tree at -0.4 would be buried.
            if (isBuilt || isCarPark || FromShore(point) > -14 || glm::length(point) > 430) continue;
            mPieces.push_back(
                {Any(kinds), 0, Place({point.x, -0.4f, point.y}, Between(0, 90), Between(0.7f, 1.3f))});
        }
    }

    void AddBoats() {
        auto boat = std::make_shared<Mesh>();
        AddBlock(*boat, {-5, 0, -1.6f}, {4, 1.6f, 1.6f}, white);
        AddFace(*boat, {{4, 1.6f, -1.6f}, {7.5f, 1.6f, 0}, {4, 1.6f, 1.6f}}, {0, 1, 0}, white);
        AddFace(*boat, {{4, 0, -1.6f}, {4, 1.6f, -1.6f}, {7.5f, 1.6f, 0}}, {1, 0, -1}, white);
        AddBlock(*boat, {-3, 1.6f, -1}, {1, 3.4f, 1}, concrete);
        const Mesh* mesh = Keep(boat);
        // These places lie roughly 94 to 295 beyond the shore by FromShore, within the bay's width
        // of 330. Moving the shoreline means checking them again.
        for (glm::vec2 place :
             {glm::vec2(300, 230), glm::vec2(390, 190), glm::vec2(330, 420), glm::vec2(470, 330)})
            mPieces.push_back({mesh, 0, Place({place.x, seaLevel, place.y}, Between(0, 360), 1.5f)});
    }

    // A fixed seed gives the same country at each start.
    SeededRandom mRandom{11};
    // Owns the meshes that mPieces points into, so it must not be cleared before Combine.
    std::vector<std::shared_ptr<Mesh>> mMeshes;
    std::vector<Mesh::Piece> mPieces;
};

std::shared_ptr<Mesh> MakePlainCountry() { return Builder().Build(); }

MODEL("PlainCountry", MakePlainCountry)

}
