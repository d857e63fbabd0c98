/*
 * Makes one mesh of all banners and flags of a stand. It first lists every usable place, tier by
 * tier, with a generator seeded by level and piece, so the places are the same each time. The
 * caller's generator then picks the wanted share of them. Colour and movement are written into the
 * texture coordinates, so one mesh can serve any club.
 */
#include "stadium/world/StandFlags.h"

#include "platform/base/SeededRandom.h"
#include "stadium/LowPoly.h"
#include "stadium/world/StandRows.h"

#include <glm/ext/matrix_transform.hpp>
#include <glm/gtc/constants.hpp>
#include <glm/trigonometric.hpp>

namespace {

// The first texture coordinate says whose colour it has: 0 its own, 1 the club's first, 2 the second. The
// second one says how far it waves, and the next, when.
void AddCloth(Mesh& outMesh, const glm::mat4& inPlace, glm::vec2 inLow, glm::vec2 inHigh, int inColour,
              glm::vec2 inWave, float inPhase) {
    // AddFace has to append just these four corners in this order: the first two are at the low x
    // and get `inWave.x`, the last two at the high x and get `inWave.y`.
    size_t first = outMesh.vertices.size();
    auto corner = [&](float x, float y) { return glm::vec3(inPlace * glm::vec4(x, y, 0, 1)); };
    outMesh.AddFace({corner(inLow.x, inLow.y), corner(inLow.x, inHigh.y), corner(inHigh.x, inHigh.y),
                     corner(inHigh.x, inLow.y)},
                    LowPoly::white);
    const float waves[] = {inWave.x, inWave.x, inWave.y, inWave.y};
    for (size_t i = first; i < outMesh.vertices.size(); i++) {
        outMesh.vertices[i].uv = {static_cast<float>(inColour), waves[i - first]};
        outMesh.vertices[i].uv2 = {inPhase, 0};
    }
}

struct Cloth {
    glm::mat4 place;
    float size; // for a banner, its width in metres
    float phase = 0;
};

// Picks this share of them at random, each once.
template <class Action>
void Draw(std::vector<Cloth> ioUsable, float inPercentage, SeededRandom& ioRandom, Action inAction) {
    // The share runs from 0 to 1; with more, the list would run out. It is rounded to whole
    // pieces: 0.3 of 9 flags is 2.7, so 3 are picked. The list is a copy, from which each chosen
    // one is erased.
    auto count = std::lrint(static_cast<float>(ioUsable.size()) * inPercentage);
    for (; count > 0; count--) {
        auto chosen = ioUsable.begin() + ioRandom.Next(static_cast<int32_t>(ioUsable.size()));
        inAction(*chosen);
        ioUsable.erase(chosen);
    }
}

void AddFlag(Mesh& outMesh, const glm::mat4& inPlace, float inSize, float inPhase) {
    constexpr int strips = 4;
    constexpr float pole = 1.5f, width = 1.25f, height = 0.85f; // of a small one, in metres
    // The pole has no wave, so it stands still. Its top is at 2.35 m for a small flag and 4.7 m
    // for a big one.
    AddCloth(outMesh, inPlace, {-0.03f, 0.6f}, {0.03f, pole * inSize + height * inSize}, 0, {0, 0}, inPhase);
    for (int i = 0; i < strips; i++) {
        float from = static_cast<float>(i) / strips, to = static_cast<float>(i + 1) / strips;
        // The wave grows from 0 at the pole to the flag's size at the loose edge. Strips that meet
        // have the same value there, so the cloth doesn't tear.
        AddCloth(outMesh, inPlace, {from * width * inSize, pole * inSize},
                 {to * width * inSize, (pole + height) * inSize}, i % 2 == 0 ? 1 : 2,
                 glm::vec2(from, to) * inSize, inPhase);
    }
}

// Light edges around the club's colour
void AddBanner(Mesh& outMesh, const glm::mat4& inPlace, float inWidth, float inHeight) {
    constexpr float edge = 0.5f;
    float half = inWidth / 2;
    // It hangs down from its place. With a width of 8 the edges reach from -4 to -3.5 and from 3.5
    // to 4, with the first colour between them.
    AddCloth(outMesh, inPlace, {-half, -inHeight}, {edge - half, 0}, 2, {0, 0}, 0);
    AddCloth(outMesh, inPlace, {edge - half, -inHeight}, {half - edge, 0}, 1, {0, 0}, 0);
    AddCloth(outMesh, inPlace, {half - edge, -inHeight}, {half, 0}, 2, {0, 0}, 0);
}

}

std::shared_ptr<Mesh> MakeStandFlags(StadiumPiece inPiece, int32_t inLevel, bool inIsCurved,
                                     float inPercentage, SeededRandom& ioRandom) {
    std::vector<Cloth> banners, flags, bigFlags;
    // Each draw moves this generator on, so another order or number of draws would shift all later
    // places.
    SeededRandom random(inLevel * 4 + Number(inPiece));
    auto draw = [&] { return static_cast<float>(random.NextDouble()); };
    bool isSide = inPiece == StadiumPiece::Side, isCorner = inPiece == StadiumPiece::Corner;
    float half = isSide ? 60 : 40, bow = inIsCurved ? StandRows::GetBow(isSide) : 0;
    // Along the row from its middle, as a share of its half
    auto place = [&](float inShare, float inDepth, float inHeight) {
        glm::mat4 to(1);
        if (isCorner) {
            // Shares from -1 to 1 become angles from 0 to 90 degrees around the corner, with 45 in
            // its middle.
            float angle = glm::quarter_pi<float>() * (1 + inShare);
            to = glm::translate(to, {std::sin(angle) * inDepth, inHeight, std::cos(angle) * inDepth});
            return glm::rotate(to, angle, {0, 1, 0});
        }
        // The bow is full in the middle, three quarters of it at a share of 0.5, and gone at the
        // ends.
        return glm::translate(to, {inShare * half, inHeight, inDepth + bow * (1 - inShare * inShare)});
    };
    StandRows::ForEachTier(inLevel, [&](const StandRows::Tier& tier, float depth, float height) {
        constexpr float wall = 0.38f, farthest = 0.9f; // in front of the first row
        int flagCount = isCorner ? 2 : isSide ? 9 : 6, bannerCount = isCorner ? 0 : isSide ? 7 : 5;
        for (int i = 0; i < bannerCount; i++) {
            // Evenly spread: five banners get the shares -0.8, -0.4, 0, 0.4 and 0.8, before
            // `farthest` draws them in from the ends.
            float share = (static_cast<float>(i) + 0.5f) / static_cast<float>(bannerCount) * 2 - 1;
            banners.push_back({place(share * farthest, depth - wall, height + 0.45f), 5 + 5 * draw()});
        }
        for (int i = 0; i < flagCount; i++) {
            // Each flag stays in the middle 60% of its own slot, so two neighbours can't meet.
            float share =
                (static_cast<float>(i) + 0.2f + 0.6f * draw()) / static_cast<float>(flagCount) * 2 - 1;
            // Leaves out the first and the last row: with 10 rows, counted from 0, it gives 1 to
            // 8.
            auto row = 1 + std::floor(draw() * static_cast<float>(tier.rows - 2));
            float size = draw() < 0.25f ? 2 : 1; // every fourth is a big one
            (size > 1 ? bigFlags : flags)
                .push_back({place(share * farthest, depth + (row + 0.7f) * StandRows::rowDepth,
                                  height + row * tier.rise),
                            size, draw()});
        }
    });
    auto mesh = std::make_shared<Mesh>();
    Draw(banners, inPercentage, ioRandom,
         [&](const Cloth& each) { AddBanner(*mesh, each.place, each.size, 1.3f); });
    // Small and big flags are drawn separately, so that the share holds for both sizes.
    for (const auto* group : {&flags, &bigFlags})
        Draw(*group, inPercentage, ioRandom,
             [&](const Cloth& each) { AddFlag(*mesh, each.place, each.size, each.phase); });
    return mesh;
}
