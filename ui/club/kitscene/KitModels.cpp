// A kit on its stand and the changing room behind it, in metres around the middle of the shorts. The kit's
// front looks north. The room stands north of it: whoever looks from the south sees both.

#include "stadium/LowPoly.h"

#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>
#include <glm/vec2.hpp>

using namespace LowPoly;

namespace {

// The pictures of kits are 300 wide and high, and show a shirt from the front.
constexpr float pictureSize = 300, metresPerUnit = 0.0027f, shirtMiddle = 0.4f;
// Must be a multiple of 4, as the rings have fixed points at a quarter, half and three quarters of
// the way round.
constexpr int sides = 20;
constexpr Colour32 cloth = 0xFFFFFFFF; // as its texture says; else one of the kit's colours
constexpr Colour32 first = Rgb(0xFF0000), second = Rgb(0x00FF00), third = Rgb(0x0000FF);

constexpr Colour32 wood = Rgb(0xC99A63), darkWood = Rgb(0x8B5E34), stone = Rgb(0xEFE2C8),
                   boot = Rgb(0x2A3038);

// Points are as in the pictures, with z towards the front and in the same unit.
glm::vec3 ToWorld(glm::vec3 inPoint) {
    // x is mirrored, since the front looks along +z, and the pictures count y downwards: (150,
    // 155, 0) becomes (0, 0.4, 0), and a point at the left edge lies at x = 0.405.
    return {(pictureSize / 2 - inPoint.x) * metresPerUnit, shirtMiddle + (155 - inPoint.y) * metresPerUnit,
            inPoint.z * metresPerUnit};
}

// Front and back lie beside each other in the kit's texture. The pictures show the front: the back must use
// neither their collar nor their edge.
glm::vec2 ToTexture(glm::vec3 inPoint, bool inIsFront) {
    constexpr float inset = 0.985f, nape = 76;
    glm::vec2 centre(pictureSize / 2, 155), place = centre + (glm::vec2(inPoint) - centre) * inset;
    // The collar is at the top middle: the back's (150, 37) moves to y = 38.8 and is then lowered
    // to 76.
    if (!inIsFront && std::abs(place.x - centre.x) < 48) place.y = std::max(place.y, nape);
    // Below the arm the body is wider than in the pictures, where another stripe may begin at its edge.
    constexpr float arm = 118, sleeves = 75, waist = 66;
    // An edge of the hem at x = 79 moves to 80.1 and is held at 84. Sleeves below this height lie
    // more than 75 from the middle and keep their place.
    if (inPoint.y > arm && std::abs(place.x - centre.x) < sleeves)
        place.x = std::clamp(place.x, centre.x - waist, centre.x + waist);
    place /= pictureSize;
    return {(place.x + (inIsFront ? 0.0f : 1.0f)) / 2, 1 - place.y};
}

// Adds one face of the shirt, with corners in the units of the pictures. inInside is a point
// behind the face: the direction from it to the middle of the corners tells AddFace which side is
// out.
void AddCloth(Mesh& outMesh, std::initializer_list<glm::vec3> inCorners, glm::vec3 inInside) {
    glm::vec3 middle(0);
    std::vector<glm::vec3> corners;
    for (glm::vec3 corner : inCorners) {
        middle += corner / static_cast<float>(inCorners.size());
        corners.push_back(ToWorld(corner));
    }
    size_t start = outMesh.vertices.size();
    AddFace(outMesh, corners, ToWorld(middle) - ToWorld(inInside), cloth);
    // No order of vertices is assumed from AddFace: each one finds its corner by position, which
    // compares equal as ToWorld gives the same result for the same corner. The middle's z chooses
    // front or back for the whole face, so none stretches across both halves of the texture.
    for (size_t i = start; i < outMesh.vertices.size(); i++)
        for (glm::vec3 corner : inCorners)
            if (ToWorld(corner) == outMesh.vertices[i].position)
                outMesh.vertices[i].uv = ToTexture(corner, middle.z > 0);
}

using Ring = std::array<glm::vec3, sides + 1>; // closed: the last is the first

void AddTube(Mesh& outMesh, const Ring& inUpper, const Ring& inLower, glm::vec3 inInside) {
    for (size_t i = 0; i < sides; i++)
        AddCloth(outMesh, {inUpper[i], inUpper[i + 1], inLower[i + 1], inLower[i]}, inInside);
}

// The closing point is left out, as it would count the first point twice.
glm::vec3 MiddleOf(const Ring& inRing) {
    glm::vec3 sum(0);
    for (size_t i = 0; i < sides; i++)
        sum += inRing[i];
    return sum / static_cast<float>(sides);
}

// A ring around the body: its width, its height at the sides and in the middle of front and back, and how far
// front and back stand out.
struct BodyRow {
    float width, side, front, back, frontDepth, backDepth;
};
// From the neck down to the hem. The last row is narrower and a little higher than the one before,
// which folds the cloth inwards there.
constexpr BodyRow body[] = {
    {38, 31, 63, 37, 17, 20},    {58, 37, 80, 52, 31, 31},    {81, 52, 98, 80, 40, 37},
    {79, 84, 116, 110, 45, 39},  {70, 120, 138, 134, 45, 38}, {67, 165, 172, 168, 42, 36},
    {67, 218, 220, 220, 43, 38}, {71, 272, 279, 279, 46, 41}, {60, 270, 272, 272, 36, 32},
};

Ring MakeRing(const BodyRow& inRow) {
    Ring ring;
    for (int i = 0; i <= sides; i++) {
        // The remainder gives the last point exactly the first one's angle, so that the ring
        // closes without a gap.
        float angle = glm::two_pi<float>() * static_cast<float>(i % sides) / sides;
        float aside = std::sin(angle), ahead = std::cos(angle);
        // Rounding would leave tiny values where sine and cosine are 0. Exact ones put points 5
        // and 15 at z = 0, so every face of the body lies wholly in front or wholly behind.
        if (i % (sides / 2) == 0) aside = 0;
        if (i % (sides / 2) == sides / 4) ahead = 0;
        float out = std::pow(std::abs(ahead), 0.75f); // flatter than round
        // Point 0 is the middle of the front, 5 the side at the pictures' left, 10 the middle of
        // the back. In the first row they have the heights 63, 31 and 37.
        ring[static_cast<size_t>(i)] = {
            pictureSize / 2 - aside * inRow.width,
            glm::mix(ahead >= 0 ? inRow.front : inRow.back, inRow.side, std::abs(aside)),
            ahead >= 0 ? out * inRow.frontDepth : -out * inRow.backDepth};
    }
    return ring;
}

// The left sleeve of the pictures, from within the body to its end.
struct SleeveRow {
    glm::vec2 top, bottom;
    float depth;
};
constexpr SleeveRow sleeve[] = {{{92, 46}, {100, 112}, 30},
                                {{69, 50}, {80, 116}, 33},
                                {{42, 80}, {69, 130}, 29},
                                {{17, 118}, {58, 143}, 25}};

// A slanted ring: the cosine goes along the line from bottom to top, the sine towards front and
// back. Point 0 is the top and point 10 the bottom. inScale shrinks it around its own middle.
Ring MakeRing(const SleeveRow& inRow, bool inIsRight, float inScale = 1) {
    Ring ring;
    glm::vec2 middle = (inRow.top + inRow.bottom) / 2.0f, half = (inRow.top - inRow.bottom) / 2.0f * inScale;
    for (int i = 0; i <= sides; i++) {
        float angle = glm::two_pi<float>() * static_cast<float>(i % sides) / sides;
        glm::vec2 place = middle + half * std::cos(angle);
        if (inIsRight) place.x = pictureSize - place.x;
        // Top and bottom lie exactly at z = 0, the line where the front's picture ends and the
        // back's begins.
        float depth = i % (sides / 2) == 0 ? 0 : std::sin(angle) * inRow.depth * inScale;
        ring[static_cast<size_t>(i)] = {place, depth};
    }
    return ring;
}

// Around the neck, in the colour that the pictures have at the end of a sleeve.
void AddCollar(Mesh& outMesh) {
    Ring edge = MakeRing(body[0]);
    constexpr glm::vec2 cuff(41, 126);
    size_t start = outMesh.vertices.size();
    for (size_t i = 0; i < sides; i++) {
        // Moves a point of the neck's edge outwards and down; a negative inDown raises it, as y
        // counts downwards here.
        auto place = [&](size_t inPlace, float inOut, float inDown) {
            glm::vec3 point = edge[inPlace % sides], centre(pictureSize / 2, point.y, 0);
            glm::vec3 out = glm::normalize(point - centre);
            return point + out * inOut + glm::vec3(0, inDown, 0);
        };
        glm::vec3 inside(pictureSize / 2, edge[i].y, 0);
        AddCloth(outMesh, {place(i, 1, -5), place(i + 1, 1, -5), place(i + 1, 6, 5), place(i, 6, 5)}, inside);
        // A reference point 60 lower makes this strip face upwards instead of sideways.
        AddCloth(outMesh, {place(i, -4, -3), place(i + 1, -4, -3), place(i + 1, 1, -5), place(i, 1, -5)},
                 inside + glm::vec3(0, 60, 0));
    }
    // Replaces the places that AddCloth gave: all vertices share one point of the front, about
    // (0.071, 0.579), and so one colour.
    for (size_t i = start; i < outMesh.vertices.size(); i++)
        outMesh.vertices[i].uv = ToTexture(glm::vec3(cuff, 0), true);
}

std::shared_ptr<Mesh> MakeShirt() {
    auto mesh = std::make_shared<Mesh>();
    auto connect = [&](const Ring& upper, const Ring& lower) {
        AddTube(*mesh, upper, lower, (MiddleOf(upper) + MiddleOf(lower)) / 2.0f);
    };
    for (size_t i = 0; i + 1 < std::size(body); i++)
        connect(MakeRing(body[i]), MakeRing(body[i + 1]));
    for (bool isRight : {false, true}) {
        for (size_t i = 0; i + 1 < std::size(sleeve); i++)
            connect(MakeRing(sleeve[i], isRight), MakeRing(sleeve[i + 1], isRight));
        // A narrow rim turned inwards from the end of the sleeve. Both rings have the same middle,
        // so the ring before them serves as the inside and the rim faces along the arm.
        AddTube(*mesh, MakeRing(sleeve[3], isRight), MakeRing(sleeve[3], isRight, 0.8f),
                MiddleOf(MakeRing(sleeve[2], isRight)));
    }
    AddCollar(*mesh);
    return mesh;
}

// A horizontal oval, with its radius along x and z
struct Oval {
    glm::vec3 centre;
    glm::vec2 radius;
};
void AddLeg(Mesh& outMesh, const Oval& inLower, const Oval& inUpper, Colour32 inColour) {
    constexpr int legSides = 12;
    auto at = [](const Oval& oval, int i) {
        float angle = glm::two_pi<float>() * static_cast<float>(i % legSides) / legSides;
        return oval.centre + glm::vec3(std::sin(angle) * oval.radius.x, 0, std::cos(angle) * oval.radius.y);
    };
    for (int i = 0; i < legSides; i++) {
        glm::vec3 low = at(inLower, i), high = at(inUpper, i);
        // Outwards is away from the axis of the lower oval: its two corners minus twice its
        // centre.
        AddFace(outMesh, {low, at(inLower, i + 1), at(inUpper, i + 1), high},
                low + at(inLower, i + 1) - 2.0f * inLower.centre, inColour);
    }
}

std::shared_ptr<Mesh> MakeShorts() {
    auto mesh = std::make_shared<Mesh>();
    for (float side : {-1.0f, 1.0f}) {
        auto at = [&](float inX, float inY, float inWidth, float inDepth) {
            return Oval{{side * inX, inY, 0}, {inWidth, inDepth}};
        };
        // The legs overlap at the top, where 0.07 - 0.098 reaches 28 mm past the middle, and so
        // close the hips without a piece of their own; at the trim each leg stays 2 mm away from
        // it.
        Oval top = at(0.07f, 0.12f, 0.098f, 0.098f), middle = at(0.082f, -0.05f, 0.1f, 0.108f),
             trim = at(0.1f, -0.2f, 0.098f, 0.108f), end = at(0.102f, -0.218f, 0.098f, 0.108f);
        AddLeg(*mesh, middle, top, second);
        AddLeg(*mesh, trim, middle, second);
        AddLeg(*mesh, end, trim, first);
        AddLeg(*mesh, at(0.102f, -0.216f, 0.07f, 0.075f), end, second);
    }
    return mesh;
}

std::shared_ptr<Mesh> MakeSocks() {
    auto mesh = std::make_shared<Mesh>();
    for (float side : {-1.0f, 1.0f}) {
        auto at = [&](float inY, float inRadius, float inZ = 0) {
            return Oval{{side * 0.105f, inY, inZ}, {inRadius, inRadius}};
        };
        AddLeg(*mesh, at(-0.41f, 0.062f), at(-0.37f, 0.06f), second);
        // Starts 4 mm narrower than the band above it, so that the band stands out like a
        // turned-over top.
        AddLeg(*mesh, at(-0.5f, 0.062f, -0.008f), at(-0.41f, 0.058f), first);
        // Ends 8 mm below the upper edge of the boots, which hides the open end.
        AddLeg(*mesh, at(-0.68f, 0.04f), at(-0.5f, 0.062f, -0.008f), first);
    }
    return mesh;
}

// What the kit hangs on
std::shared_ptr<Mesh> MakeStand() {
    auto mesh = std::make_shared<Mesh>();
    constexpr float neck = 0.66f;
    AddColumn(*mesh, {0, neck - 0.1f, -0.005f}, 0.16f, 0.062f, 0.047f, 14, wood);
    AddColumn(*mesh, {0, neck + 0.06f, -0.005f}, 0.016f, 0.052f, 0.052f, 14, darkWood);
    AddColumn(*mesh, {0, neck + 0.076f, -0.005f}, 0.03f, 0.012f, 0.022f, 10, darkWood);
    // ToWorld mirrors x, so the pictures' right is at negative x. The ends have 0.82 of the
    // sleeve's size and its rim 0.8, so no gap shows between them.
    for (float side : {-1.0f, 1.0f}) {
        // The ends of its arms
        Ring ring = MakeRing(sleeve[3], side < 0, 0.82f);
        std::vector<glm::vec3> corners;
        for (size_t i = 0; i < sides; i++)
            corners.push_back(ToWorld(ring[i]));
        AddFace(*mesh, corners, {side, -1.4f, 0}, darkWood);
        // Its ends are hidden, 1 cm within the socks and 18 mm within the shorts.
        AddLeg(*mesh, {{side * 0.105f, -0.38f, 0}, {0.05f, 0.05f}},
               {{side * 0.1f, -0.2f, 0}, {0.068f, 0.07f}}, wood);
        // Boots, with their toes to the front
        float x = side * 0.105f;
        AddBlock(*mesh, {x - 0.042f, -0.74f, -0.055f}, {x + 0.042f, -0.672f, 0.04f}, boot);
        AddBlock(*mesh, {x - 0.045f, -0.74f, 0.04f}, {x + 0.045f, -0.7f, 0.13f}, boot);
    }
    AddColumn(*mesh, {0, -0.8f, 0}, 0.035f, 0.31f, 0.31f, 28, darkWood);
    // Its top at -0.74 is where the soles of the boots begin.
    AddColumn(*mesh, {0, -0.765f, 0}, 0.025f, 0.29f, 0.29f, 28, stone);
    return mesh;
}

// The room

// Which of the club's colours a face takes, if any
enum class Paint { Own, Primary, Secondary };

void AddPainted(Mesh& outMesh, const std::vector<glm::vec3>& inCorners, glm::vec3 inOutwards,
                Colour32 inColour, Paint inPaint = Paint::Own) {
    size_t start = outMesh.vertices.size();
    AddFace(outMesh, inCorners, inOutwards, inColour);
    // A face of the room has no picture: uv.x carries the number of its paint, 0 to 2.
    for (size_t i = start; i < outMesh.vertices.size(); i++)
        outMesh.vertices[i].uv.x = static_cast<float>(inPaint);
}

void AddPlane(Mesh& outMesh, glm::vec2 inLow, glm::vec2 inHigh, float inZ, Colour32 inColour,
              Paint inPaint = Paint::Own) {
    AddPainted(outMesh, {{inLow, inZ}, {inLow.x, inHigh.y, inZ}, {inHigh, inZ}, {inHigh.x, inLow.y, inZ}},
               {0, 0, -1}, inColour, inPaint);
}

constexpr float floorHeight = -0.8f, wallPlace = 0.46f;

void AddLocker(Mesh& outMesh, float inSide) {
    constexpr float front = 0.3f, near = 0.53f, width = 0.42f, top = 0.74f;
    for (int i = 0; i < 4; i++) {
        float left = near + width * static_cast<float>(i), right = left + width;
        auto x = [&](float inX) { return inSide * inX; };
        auto plane = [&](float inFrom, float inTo, float inLow, float inHigh, float inZ, Colour32 inColour,
                         Paint inPaint = Paint::Own) {
            // For the side -1 the ends change places: 0.53 and 0.95 become -0.53 and -0.95, so
            // they are sorted again.
            AddPlane(outMesh, {std::min(x(inFrom), x(inTo)), inLow}, {std::max(x(inFrom), x(inTo)), inHigh},
                     inZ, inColour, inPaint);
        };
        plane(left, right, floorHeight, top, front, Rgb(0xE0D0AE));
        // Doors stand 4 mm and their details 6 mm before the locker, since faces in one plane
        // would flicker.
        plane(left + 0.035f, right - 0.035f, floorHeight + 0.08f, top - 0.05f, front - 0.004f, white,
              Paint::Primary);
        for (int slot = 0; slot < 3; slot++) {
            float y = top - 0.14f - 0.045f * static_cast<float>(slot);
            plane(left + 0.12f, right - 0.12f, y, y + 0.014f, front - 0.006f, Rgb(0x22303A));
        }
        plane(left + 0.06f, left + 0.08f, -0.02f, 0.1f, front - 0.006f, white);
    }
    AddPainted(outMesh,
               {{inSide * near, floorHeight, front},
                {inSide * near, top, front},
                {inSide * near, top, wallPlace},
                {inSide * near, floorHeight, wallPlace}},
               {-inSide, 0, 0}, Rgb(0xE0D0AE));
}

std::shared_ptr<Mesh> MakeRoom() {
    auto mesh = std::make_shared<Mesh>();
    constexpr float wide = 3.2f, high = 2.6f;
    AddPlane(*mesh, {-wide, floorHeight}, {wide, high}, wallPlace, Rgb(0xF3E6CC));
    // Layers lie some millimetres apart towards the viewer, at 0.46, 0.454 and 0.45, so that the
    // nearer one covers the wall.
    AddPlane(*mesh, {-wide, floorHeight}, {wide, -0.06f}, wallPlace - 0.006f, white, Paint::Primary);
    AddPlane(*mesh, {-wide, -0.06f}, {wide, -0.02f}, wallPlace - 0.01f, white, Paint::Secondary);
    // The sun through a window
    AddPainted(*mesh,
               {{-0.52f, 0.06f, wallPlace - 0.003f},
                {-0.3f, 0.95f, wallPlace - 0.003f},
                {0.36f, 1.02f, wallPlace - 0.003f},
                {0.14f, 0.13f, wallPlace - 0.003f}},
               {0, 0, -1}, Rgb(0xFFF4DC));
    // A rail for coats
    AddBlock(*mesh, {-0.46f, 0.86f, wallPlace - 0.03f}, {0.46f, 0.9f, wallPlace}, darkWood);
    for (float x : {-0.36f, -0.18f, 0.0f, 0.18f, 0.36f})
        AddBlock(*mesh, {x - 0.012f, 0.84f, wallPlace - 0.075f}, {x + 0.012f, 0.872f, wallPlace - 0.03f},
                 steel);

    constexpr float tile = 0.4f;
    // 16 tiles of 0.4 are as wide as the wall, from -3.2 to 3.2; the rows go from -3.2 to 0.8, on
    // past the wall.
    for (int column = -8; column < 8; column++)
        for (int row = -8; row < 2; row++) {
            glm::vec2 low = glm::vec2(column, row) * tile, top = low + tile;
            // An odd negative sum has the remainder -1, so the comparison with 0 keeps the pattern
            // regular there too.
            AddPainted(*mesh,
                       {{low.x, floorHeight, low.y},
                        {low.x, floorHeight, top.y},
                        {top.x, floorHeight, top.y},
                        {top.x, floorHeight, low.y}},
                       {0, 1, 0}, (column + row) % 2 == 0 ? Rgb(0xE8DABB) : Rgb(0xD6C6A2));
        }
    for (float side : {-1.0f, 1.0f})
        AddLocker(*mesh, side);
    // The bench along the wall
    AddBlock(*mesh, {-0.5f, -0.42f, 0.3f}, {0.5f, -0.38f, wallPlace}, wood);
    for (float x : {-0.42f, 0.36f})
        AddBlock(*mesh, {x, floorHeight, 0.34f}, {x + 0.06f, -0.42f, 0.42f}, steel);
    return mesh;
}

MODEL("KitShirt", MakeShirt)
MODEL("KitShorts", MakeShorts)
MODEL("KitSocks", MakeSocks)
MODEL("KitStand", MakeStand)
MODEL("KitRoom", MakeRoom)

}
