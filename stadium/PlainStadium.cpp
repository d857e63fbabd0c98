/*
 * Builds a complete stadium, with stands, fans, floodlights, teams and forecourt, as one mesh in
 * two club colours. A stand or floodlight is first modelled at the origin as if it stood north of
 * the pitch; MoveLast then turns and shifts the vertices added since its previous call. So each of
 * these parts needs its MoveLast before the next is added, and what already has its final
 * coordinates comes after the last one. Fans, shirts and heads come from one seeded sequence,
 * which makes the order of the calls matter for the crowd as well.
 */
#include "platform/base/SeededRandom.h"
#include "stadium/LowPoly.h"
#include "stadium/PitchDrawing.h"
#include "stadium/PitchGround.h"

#include <iterator>

using namespace LowPoly;

namespace {

constexpr float rowDepth = 1.05f, rowHeight = 0.62f, seatWidth = 0.82f;
// A block is 13 * 0.82 = 10.66 wide; with its aisle it repeats every 11.96.
constexpr int seatsInBlock = 13;
constexpr float aisle = 1.3f;

constexpr Colour32 otherShirts[] = {Rgb(0xEFE2C8), Rgb(0xE8804A), Rgb(0x8C9499), Rgb(0x24365C),
                                    Rgb(0xF7F1E4)};
constexpr Colour32 heads[] = {Rgb(0xF0C9A4), Rgb(0xD9A178), Rgb(0xA56E48), Rgb(0x5C4031), Rgb(0x3B2E28)};

// Good for one stadium: mMesh and mMoved carry on from call to call, so a second Build would add
// to the first.
class Builder {
public:
    Builder(Colour32 inFirst, Colour32 inSecond) : mFirst(inFirst), mSecond(inSecond) {}

    std::shared_ptr<Mesh> Build() {
        constexpr glm::vec2 edge = PitchGround::groundSize / 2.0f;
        // Reserving only saves reallocations while the crowd is added; a bigger stadium would
        // still fit.
        mMesh->vertices.reserve(220'000);
        mMesh->parts.emplace_back().reserve(330'000);
        // The lower stand in front leaves the pitch in sight.
        AddStand(108, {.lowerRows = 12, .upperRows = 13});
        MoveLast({0, 0, edge.y + 1}, 0);
        AddStand(70, {.lowerRows = 19});
        // The turn by 90 degrees takes north to east, so the 70 of its length now run along z,
        // beside the end of the pitch.
        MoveLast({edge.x + 1, 0, 0}, 90);
        AddStand(108, {.lowerRows = 9, .hasRoof = false});
        MoveLast({0, 0, -edge.y - 1}, 180);
        AddStand(70, {.lowerRows = 15});
        MoveLast({-edge.x - 1, 0, 0}, 270);
        // None in the south-west, where the cameras stand.
        for (glm::vec2 corner : {glm::vec2(-1, 1), glm::vec2(1, 1), glm::vec2(1, -1)}) {
            AddFloodlight(*mMesh);
            // The lamps face south when built, and these angles turn them to the middle. In the
            // north-east corner 45 degrees makes them look south-west; in the south-east 135 makes
            // them look north-west.
            MoveLast({corner.x * (edge.x + 14), 0, corner.y * (edge.y + 12)},
                     corner.x * (corner.y > 0 ? 45.0f : 135.0f));
        }
        // Both use final coordinates. Called before a MoveLast, they would be carried off with the
        // stand or floodlight.
        AddTouchline(*mMesh);
        AddForecourt(*mMesh);
        return mMesh;
    }

private:
    struct Stand {
        int lowerRows = 0;
        // With 0 there is no upper tier, and the roof and rear wall follow the lower one.
        int upperRows = 0;
        bool hasRoof = true;
    };

    // Turns what was added since the last call around the middle of the pitch, then moves it.
    void MoveLast(glm::vec3 inPoint, float inDegrees) {
        glm::mat4 place = Place(inPoint, inDegrees);
        // mMoved stays at the end after the loop, so no vertex is placed twice. For the east stand
        // a point at depth 5 lands at x = edge.x + 6.
        for (; mMoved < mMesh->vertices.size(); mMoved++) {
            Mesh::Vertex& vertex = mMesh->vertices[mMoved];
            vertex.position = place * glm::vec4(vertex.position, 1);
            // The 3x3 part holds the turn without the shift; a direction must not be shifted.
            vertex.normal = glm::mat3(place) * vertex.normal;
        }
    }

    template <class T, size_t count> T Any(const T (&inChoices)[count]) {
        return inChoices[mRandom.Next(static_cast<int32_t>(count))];
    }

    // North of the pitch, from the touchline outwards; its middle is at x = 0.
    void AddStand(float inLength, const Stand& inStand) {
        Mesh& mesh = *mMesh;
        float half = inLength / 2;
        // The first step is 1 high. Twelve rows end at depth 12.6 and height 8.44, from where the
        // upper tier or the rear wall goes on.
        glm::vec2 end = AddRows(mesh, half, inStand.lowerRows, {0, 1}); // depth and height
        if (inStand.upperRows > 0) {
            float front = end.x;
            // The upper tier starts at the depth where the lower one ends, but 2.6 higher, and
            // this band in the club's colour covers part of the step between them. Thirteen upper
            // rows starting at 11.04 end at depth 26.25 and height 19.1.
            AddBlock(mesh, {-half, end.y + 1.2f, front - 0.3f}, {half, end.y + 2, front}, mFirst);
            end = AddRows(mesh, half, inStand.upperRows, {front, end.y + 2.6f});
        }
        // The wall behind, with its pillars
        AddBlock(mesh, {-half, 0, end.x}, {half, end.y + 1, end.x + 0.8f}, wall);
        // Thirteen pillars, one at each end included. The extra 0.1 keeps the last one when the
        // added steps come out slightly above half.
        for (float x = -half; x <= half + 0.1f; x += inLength / 12)
            AddBlock(mesh, {x - 0.5f, 0, end.x + 0.8f}, {x + 0.5f, end.y + 1, end.x + 1.6f}, concrete);
        if (inStand.hasRoof) AddRoof(mesh, half, end);
    }

    // Steps with seats and fans. Returns the depth and height at which they end, like `inStart`.
    glm::vec2 AddRows(Mesh& outMesh, float inHalf, int inRows, glm::vec2 inStart) {
        glm::vec2 at = inStart;
        // Closes the front from the ground to the first step. For an upper tier it also reaches
        // down to the ground.
        AddFace(outMesh, {{-inHalf, 0, at.x}, {-inHalf, at.y, at.x}, {inHalf, at.y, at.x}, {inHalf, 0, at.x}},
                {0, 0, -1}, concrete);
        for (int row = 0; row < inRows; row++) {
            // A step is only as thick as it is high, and its underside is level with the step
            // before. The space below is hidden by the front, the sides and the rear wall.
            AddBlock(outMesh, {-inHalf, at.y - rowHeight, at.x}, {inHalf, at.y, at.x + rowDepth}, concrete);
            float seats = seatWidth * seatsInBlock;
            // Only whole blocks are placed. A length of 108 takes nine of them, from -53.35 to
            // 52.99.
            for (float x = -inHalf + aisle / 2; x + seats < inHalf; x += seats + aisle)
                AddSeats(outMesh, {x, at.y, at.x + 0.45f}, row % 6 == 4 ? mSecond : mFirst);
            at += glm::vec2(rowDepth, rowHeight);
        }
        for (float x : {-inHalf, inHalf})
            AddFace(outMesh, {{x, 0, inStart.x}, {x, inStart.y, inStart.x}, {x, at.y, at.x}, {x, 0, at.x}},
                    {x, 0, 0}, wall);
        return at;
    }

    void AddSeats(Mesh& outMesh, glm::vec3 inPoint, Colour32 inColour) {
        AddBlock(outMesh, inPoint, inPoint + glm::vec3(seatWidth * seatsInBlock, 0.4f, 0.4f), inColour);
        for (int seat = 0; seat < seatsInBlock; seat++) {
            // About a quarter of the seats stay empty.
            if (mRandom.Next(4) == 0) continue;
            // A fan is 0.6 wide on a seat of 0.82, which leaves a gap of 0.22 between neighbours.
            glm::vec3 at = inPoint + glm::vec3(seatWidth * (static_cast<float>(seat) + 0.12f), 0.1f, 0);
            int choice = mRandom.Next(100);
            // Of the 100 values, 45 give the first colour, 17 the second and 38 another shirt.
            Colour32 shirt = choice < 45 ? mFirst : choice < 62 ? mSecond : Any(otherShirts);
            AddBlock(outMesh, at, at + glm::vec3(0.6f, 0.8f, 0.45f), shirt);
            AddBlock(outMesh, at + glm::vec3(0.14f, 0.8f, 0.06f), at + glm::vec3(0.46f, 1.16f, 0.38f),
                     Any(heads));
        }
    }

    void AddRoof(Mesh& outMesh, float inHalf, glm::vec2 inBack) {
        // The roof starts at 30% of the depth, so the front rows are in the open, and it falls by
        // 2 towards the back. For the north stand it runs from depth 7.9 to 27.75, and from 25.1
        // down to 23.1 on its underside.
        float front = inBack.x * 0.3f, low = inBack.y + 4, high = low + 2, thick = 0.5f,
              back = inBack.x + 1.5f;
        // Returns the corners as front left, back left, back right, front right; the faces below
        // pick them by these indices.
        auto slab = [&](float from, float to, float lift, Colour32 colour) {
            glm::vec3 a(from, high + lift, front), b(from, low + lift, back), c(to, low + lift, back),
                d(to, high + lift, front);
            AddFace(outMesh, {a, b, c, d}, {0, 1, 0}, colour);
            return std::array{a, b, c, d};
        };
        auto top = slab(-inHalf, inHalf, thick, wall);
        // The underside and edges reuse the top's corners, lowered by the thickness, so they meet
        // without a gap.
        glm::vec3 down(0, thick, 0);
        AddFace(outMesh, {top[0] - down, top[1] - down, top[2] - down, top[3] - down}, {0, -1, 0}, concrete);
        AddFace(outMesh, {top[1] - down, top[1], top[2], top[2] - down}, {0, 0, 1}, wall);
        AddFace(outMesh, {top[0] - down, top[0], top[1], top[1] - down}, {-1, 0, 0}, wall);
        AddFace(outMesh, {top[2] - down, top[2], top[3], top[3] - down}, {1, 0, 0}, wall);
        AddBlock(outMesh, {-inHalf, high - 0.6f, front - 0.4f}, {inHalf, high + 0.8f, front}, mFirst);
        // Ribs on top, and the pillars that carry it
        for (int i = 0; i <= 12; i++) {
            // Thirteen ribs from end to end: i = 0 gives -inHalf, 6 gives 0 and 12 gives inHalf.
            // They line up with the pillars of the rear wall.
            float x = -inHalf + inHalf * static_cast<float>(i) / 6;
            glm::vec3 a(x, high + thick, front), b(x, low + thick, back), up(0, 0.7f, 0), wide(0.25f, 0, 0);
            AddFace(outMesh, {a - wide + up, b - wide + up, b + wide + up, a + wide + up}, {0, 1, 0}, white);
            AddFace(outMesh, {a - wide, a - wide + up, b - wide + up, b - wide}, {-1, 0, 0}, white);
            AddFace(outMesh, {a + wide, a + wide + up, b + wide + up, b + wide}, {1, 0, 0}, white);
            // The pillar ends inside the slab, which is 0.5 thick, so it neither stops short nor
            // pokes through.
            AddBlock(outMesh, {x - 0.3f, 0, inBack.x + 0.4f}, {x + 0.3f, low + 0.3f, inBack.x + 1}, steel);
        }
    }

    // Faces south.
    static void AddFloodlight(Mesh& outMesh) {
        AddColumn(outMesh, {0, 0, 0}, 38, 0.9f, 0.5f, 6, steel);
        AddBlock(outMesh, {-4.4f, 36, -0.5f}, {4.4f, 41.5f, 0.1f}, steel);
        for (int lamp = 0; lamp < 15; lamp++) {
            // Three rows of five: lamp 7 is in column 2 of row 1, at x = -0.7 and y = 38.05. The
            // lamps end where the panel's front begins.
            glm::vec3 at(-4 + 1.65f * static_cast<float>(lamp % 5),
                         36.4f + 1.65f * static_cast<float>(lamp / 5), -0.9f);
            AddBlock(outMesh, at, at + glm::vec3(1.35f, 1.35f, 0.4f), white);
        }
    }

    // Boards, goals and both teams
    void AddTouchline(Mesh& outMesh) {
        glm::vec2 half = pitchSize / 2.0f;
        const Colour32 boards[] = {mFirst, Rgb(0xF2B233), white, Rgb(0x1B3A2D), mSecond};
        for (int i = 0; i < 14; i++) {
            float x = -half.x + 7.5f * static_cast<float>(i);
            // Boards repeat every 7.5 and are 7.2 long, which leaves a gap of 0.3. They stand on
            // the north and east sides only.
            AddBlock(outMesh, {x, 0, half.y + 3.4f}, {x + 7.2f, 1, half.y + 3.7f}, boards[i % 5]);
        }
        for (int i = 0; i < 9; i++) {
            float z = -half.y + 7.5f * static_cast<float>(i);
            // Starts two colours further on, so the two sides don't begin alike.
            AddBlock(outMesh, {half.x + 4.4f, 0, z}, {half.x + 4.7f, 1, z + 7.2f}, boards[(i + 2) % 5]);
        }
        for (float side : {-1.0f, 1.0f}) {
            float x = side * half.x;
            // The posts' centres are 7.32 apart, and the bar is centred on their tops at 2.44.
            for (float z : {-3.66f, 3.66f})
                AddBlock(outMesh, {x - 0.1f, 0, z - 0.1f}, {x + 0.1f, 2.44f, z + 0.1f}, white);
            AddBlock(outMesh, {x - 0.1f, 2.34f, -3.7f}, {x + 0.1f, 2.54f, 3.7f}, white);
        }
        constexpr glm::vec2 places[] = {{-50, 0},  {-34, -17}, {-36, -6}, {-35, 7}, {-31, 19}, {-18, -9},
                                        {-16, 10}, {-8, 0},    {-2, -20}, {-1, 18}, {4, 3}};
        for (glm::vec2 place : places) {
            AddPlayer(outMesh, place, mFirst);
            // The other team is a mirror image, shifted and slightly squeezed so that it doesn't
            // look copied: (-34, -17) becomes (37, -19.3).
            AddPlayer(outMesh, glm::vec2(-place.x + 3, place.y * 0.9f - 4), Rgb(0xE8804A));
        }
    }

    // In front of the south stand: flags, stalls and latecomers
    void AddForecourt(Mesh& outMesh) {
        // The places in this method are fixed numbers, not derived from the size of the ground. If
        // the south stand gets deeper, they have to be moved by hand.
        for (int i = 0; i < 9; i++) {
            float x = -84 + 21 * static_cast<float>(i);
            AddColumn(outMesh, {x, 0, -58}, 9, 0.16f, 0.1f, 4, steel);
            AddBlock(outMesh, {x + 0.1f, 7.2f, -58.05f}, {x + 3.6f, 8.9f, -57.95f}, mFirst);
            AddBlock(outMesh, {x + 0.1f, 6.4f, -58.05f}, {x + 3.6f, 7.2f, -57.95f}, mSecond);
        }
        for (float x : {-60.0f, -24.0f, 12.0f, 40.0f, 72.0f}) {
            AddBlock(outMesh, {x, 0, -69}, {x + 5, 1.1f, -66.5f}, concrete);
            for (int stripe = 0; stripe < 5; stripe++) {
                // Five stripes of 1.16 make 5.8, so the awning reaches 0.4 beyond the counter of 5
                // on either side.
                float left = x - 0.4f + 1.16f * static_cast<float>(stripe), right = left + 1.16f;
                AddFace(outMesh,
                        {{left, 2.5f, -70}, {left, 3.3f, -66}, {right, 3.3f, -66}, {right, 2.5f, -70}},
                        {0, 1, 0}, stripe % 2 ? white : mFirst);
            }
            for (float corner : {x, x + 4.8f})
                AddBlock(outMesh, {corner, 0, -66.4f}, {corner + 0.2f, 3.2f, -66.2f}, steel);
        }
        for (int i = 0; i < 260; i++) {
            glm::vec2 place(-95 + 190 * static_cast<float>(mRandom.NextDouble()),
                            -74 + 19 * static_cast<float>(mRandom.NextDouble()));
            AddPlayer(outMesh, place, mRandom.Next(2) ? mFirst : Any(otherShirts));
        }
    }

    void AddPlayer(Mesh& outMesh, glm::vec2 inPlace, Colour32 inShirt) {
        // The feet are at height 0, so this suits level ground only. The legs, shirt and head are
        // stacked, each starting where the one below ends.
        glm::vec3 at(inPlace.x, 0, inPlace.y);
        AddBlock(outMesh, at + glm::vec3(-0.3f, 0, -0.2f), at + glm::vec3(0.3f, 0.9f, 0.2f), white);
        AddBlock(outMesh, at + glm::vec3(-0.42f, 0.9f, -0.27f), at + glm::vec3(0.42f, 1.75f, 0.27f), inShirt);
        AddBlock(outMesh, at + glm::vec3(-0.24f, 1.75f, -0.24f), at + glm::vec3(0.24f, 2.25f, 0.24f),
                 Any(heads));
    }

    Colour32 mFirst, mSecond;
    // The fixed seed gives the same crowd at each start.
    SeededRandom mRandom{7};
    std::shared_ptr<Mesh> mMesh = std::make_shared<Mesh>();
    size_t mMoved = 0; // vertices
};

// A full house on a sunny afternoon, for those who have no club yet.
std::shared_ptr<Mesh> MakePlainStadium() {
    auto stadium = Builder(Rgb(0x2C6FB0), white).Build();
    stadium->LeaveToCard();
    return stadium;
}

MODEL("PlainStadium", MakePlainStadium)

}
