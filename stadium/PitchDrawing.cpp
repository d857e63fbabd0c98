/*
 * Paints a pitch in layers: plain grass, the mown pattern, wear, paving and, last, the lines, so
 * that nothing covers them. Mower turns each shape into pairs of points, and Strip joins these
 * into triangles for the painter. Nothing is kept between calls, and the same look gives the same
 * picture, which lets a caller draw one pitch in several pieces.
 */
#include "stadium/PitchDrawing.h"

#include "match/base/PitchPlaces.h"
#include "platform/base/SeededRandom.h"
#include "platform/draw/Screen.h"

#include <glm/common.hpp>
#include <glm/trigonometric.hpp>

namespace {

// Draws in metres from the centre spot.
class Mower {
public:
    Mower(Painter& inPainter, const PitchLook& inLook) : mPainter(inPainter), mLook(inLook) {}

    void Rectangle(glm::vec2 inLow, glm::vec2 inHigh, Colour32 inColour) {
        Strip({{{inLow.x, inHigh.y}, inLow}, {inHigh, {inHigh.x, inLow.y}}}, inColour);
    }

    // Fills the box around both ends, so it only suits lines along an axis. Each end reaches half
    // a width further, which closes the corners of an Outline: at a width of 0.18, the line from
    // (0, -34) to (0, 34) fills (-0.09, -34.09) to (0.09, 34.09).
    void Line(glm::vec2 inFrom, glm::vec2 inTo) {
        glm::vec2 half(mLook.lineWidth / 2);
        Rectangle(glm::min(inFrom, inTo) - half, glm::max(inFrom, inTo) + half, mLook.line);
    }

    void Outline(glm::vec2 inLow, glm::vec2 inHigh) {
        // The first corner comes again at the end, so that the fourth line closes the shape.
        glm::vec2 corners[] = {inLow, {inLow.x, inHigh.y}, inHigh, {inHigh.x, inLow.y}, inLow};
        for (int i = 0; i < 4; i++)
            Line(corners[i], corners[i + 1]);
    }

    // Degrees from east towards north.
    void Arc(glm::vec2 inCentre, float inRadius, float inFrom, float inTo) {
        Ring(inCentre, inRadius - mLook.lineWidth / 2, inRadius + mLook.lineWidth / 2, inFrom, inTo,
             mLook.line);
    }

    void Spot(glm::vec2 inCentre) {
        std::vector<std::pair<glm::vec2, glm::vec2>> strip;
        // Both 0 and 360 are included, or a slice of the disc would be missing.
        for (int angle = 0; angle <= 360; angle += 30)
            strip.emplace_back(
                inCentre, inCentre + 0.25f * glm::vec2(std::cos(glm::radians(static_cast<float>(angle))),
                                                       std::sin(glm::radians(static_cast<float>(angle)))));
        Strip(strip, mLook.line);
    }

    // Every second stripe in the second grass.
    void Mow() {
        glm::vec2 ground = mLook.ground / 2.0f;
        float width = mLook.stripe;
        // Rings must reach the corners of the ground, which lie further from the centre than its
        // sides: 72.1 metres for a ground of 120 by 80.
        if (mLook.pattern == PitchPattern::Rings) return MowRings(glm::length(ground));
        bool isSlanted = mLook.pattern == PitchPattern::Diagonals;
        // The upper end moves right and the lower end left by half the ground's height, which
        // makes 45 degrees.
        float slant = isSlanted ? ground.y : 0;
        // Slanted stripes have to begin further left to fill the corner. Going back by whole pairs
        // keeps them in step with `firstStripe`: from -52.5, with a width of 7.5 and a slant of
        // 40, it is 6 pairs, to -142.5.
        for (float left = mLook.firstStripe - 2 * width * std::ceil(slant / width); left < ground.x + slant;
             left += 2 * width)
            Strip({{{left + slant, ground.y}, {left - slant, -ground.y}},
                   {{left + width + slant, ground.y}, {left + width - slant, -ground.y}}},
                  mLook.grass[1]);
        if (mLook.pattern == PitchPattern::Checks) MowAcross(ground, width);
    }

    void Pave() {
        // A paving of 0 stands for grass all around.
        if (!mLook.paving) return;
        constexpr float grassBeyondLines = 2.5f;
        glm::vec2 outer = mLook.ground / 2.0f, inner = pitchSize / 2.0f + grassBeyondLines;
        for (float side : {-1.0f, 1.0f}) {
            auto fill = [&](glm::vec2 from, glm::vec2 to) {
                Rectangle(glm::min(from, to), glm::max(from, to), mLook.paving);
            };
            // The long sides take the full width and the short ones only fit in between, so no
            // corner is painted twice.
            fill({-outer.x, side * inner.y}, {outer.x, side * outer.y});
            fill({side * inner.x, -inner.y}, {side * outer.x, inner.y});
        }
    }

    // Wears the grass where footballers run and slide most: in front of the goals, at the penalty spots, in
    // the middle and where the linesmen run. First the grass dries, then bare earth comes through.
    void Wear() {
        struct Place {
            glm::vec2 centre, reach;
            Colour32 colour;
            float from; // the wear at which it begins to show
        };
        constexpr Colour32 dry = 0xFF4EB29A, earth = 0xFF66B2B4; // next to green, browner ones look red
        constexpr Place places[] = {
            {{49.6f, 0}, {3, 7}, dry, 0},         {{41, 0}, {2.2f, 3}, dry, 0},
            {{0, 0}, {2.8f, 4.5f}, dry, 0},       {{27, 35}, {23, 0.7f}, dry, 0.25f},
            {{51, 0}, {1.3f, 3.8f}, earth, 0.2f}, {{41.4f, 0}, {0.8f, 1}, earth, 0.4f},
            {{0, 0}, {1, 1.7f}, earth, 0.4f}};
        // The seed is fixed because a pitch may be drawn in pieces by repeated calls, and the
        // patches must match where the pieces meet.
        SeededRandom random(11);
        auto draw = [&] { return 2 * static_cast<float>(random.NextDouble()) - 1; };
        for (const Place& place : places) {
            if (mLook.wear <= place.from) continue;
            // A place starts at 40% of its reach and has all of it at a wear of 1. The linesmen's,
            // from 0.25, has at 0.75 a share of 0.5 / 0.75, so 80%: 18.4 by 0.56 metres.
            glm::vec2 reach =
                place.reach * glm::mix(0.4f, 1.0f, (mLook.wear - place.from) / (1 - place.from));
            // Places are mirrored through the centre spot, so (27, 35) also gives (-27, -35): the
            // linesmen run on opposite halves, a metre outside the touchlines.
            for (float side : {-1.0f, 1.0f}) {
                glm::vec2 centre = place.centre * side;
                Patch(centre, reach, place.colour, 3 * draw());
                // Larger places get more small patches around them: a reach of 3 by 7 gets 13.
                // Their centres lie up to 1.3 times the reach away, which breaks up the outline.
                for (float left = 2 * reach.x + reach.y; left > 0; left--)
                    Patch(centre + 1.3f * reach * glm::vec2(draw(), draw()), glm::vec2(0.35f + 0.2f * draw()),
                          place.colour, 3 * draw());
            }
        }
    }

private:
    void MowRings(float inReach) {
        float width = mLook.stripe;
        // The middle keeps the first grass; at a width of 7.5 the rings cover 7.5 to 15, 22.5 to
        // 30 and so on. The width must be above 0, or the loop would not end.
        for (float radius = width; radius < inReach; radius += 2 * width)
            Ring({0, 0}, radius, radius + width, 0, 360, mLook.grass[1]);
    }

    // Half as strong, so that each lane changes the colour of the stripes only a little.
    void MowAcross(glm::vec2 inGround, float inWidth) {
        // Replaces the opacity by about a half. Stripes of the second grass keep their colour,
        // since it is blended with itself; the first grass moves halfway towards it.
        Colour32 light = (mLook.grass[1] & 0x00FFFFFF) | 0x80000000;
        for (float low = -pitchSize.y / 2; low < inGround.y; low += 2 * inWidth)
            Rectangle({-inGround.x, low}, {inGround.x, low + inWidth}, light);
    }

    void Ring(glm::vec2 inCentre, float inInner, float inOuter, float inFrom, float inTo, Colour32 inColour) {
        std::vector<std::pair<glm::vec2, glm::vec2>> strip;
        // An arc of any length gets 64 steps and so 65 pairs; a full circle closes because its
        // last pair falls on its first.
        constexpr int steps = 64;
        for (int i = 0; i <= steps; i++) {
            float angle = glm::radians(inFrom + (inTo - inFrom) * static_cast<float>(i) / steps);
            glm::vec2 way(std::cos(angle), std::sin(angle));
            strip.emplace_back(inCentre + way * inInner, inCentre + way * inOuter);
        }
        Strip(strip, inColour);
    }

    // Ragged, and soft at the edge.
    void Patch(glm::vec2 inCentre, glm::vec2 inReach, Colour32 inColour, float inShape) {
        constexpr float soft = 0.3f; // metres
        std::vector<std::pair<glm::vec2, glm::vec2>> inside, edge;
        for (int angle = 0; angle <= 360; angle += 6) {
            float a = glm::radians(static_cast<float>(angle));
            // The rim varies between 0.54 and 1.06 of the reach. The angle is multiplied by whole
            // numbers only, so the rim meets itself again at 360 degrees; `inShape` shifts the
            // waves against each other.
            float out = 0.8f + 0.1f * std::sin(2 * a + inShape) + 0.09f * std::sin(5 * a + 4 * inShape) +
                        0.07f * std::sin(11 * a + 7 * inShape);
            glm::vec2 way(std::cos(a), std::sin(a)), rim = inCentre + out * inReach * way;
            inside.emplace_back(inCentre, rim);
            edge.emplace_back(rim, rim + soft * way);
        }
        Strip(inside, inColour);
        // The outer side keeps the colour and loses only its opacity, so the edge fades without
        // darkening.
        Strip(edge, inColour, inColour & 0x00FFFFFF);
    }

    void Strip(const std::vector<std::pair<glm::vec2, glm::vec2>>& inPairs, Colour32 inColour) {
        Strip(inPairs, inColour, inColour);
    }
    void Strip(const std::vector<std::pair<glm::vec2, glm::vec2>>& inPairs, Colour32 inFirst,
               Colour32 inSecond) {
        // All vertices take the same point of the texture, so only their own colours vary.
        Atlas::Place plain = Screen::Get().GetAtlas().White();
        std::vector<PaintVertex> vertices;
        std::vector<uint16_t> indices;
        for (auto& [first, second] : inPairs) {
            auto next = static_cast<uint16_t>(vertices.size());
            vertices.push_back({first, plain.uvMin, inFirst});
            vertices.push_back({second, plain.uvMin, inSecond});
            // The first pair has nothing before it to join. The second, at 2, makes the triangles
            // 0 1 2 and 2 1 3, which share an edge and turn the same way.
            if (next == 0) continue;
            for (int offset : {-2, -1, 0, 0, -1, 1})
                indices.push_back(static_cast<uint16_t>(next + offset));
        }
        mPainter.Triangles(plain.texture, vertices, indices);
    }

    // References only: the painter and the look must outlive the Mower.
    Painter& mPainter;
    const PitchLook& mLook;
};

}

void DrawPitch(Painter& inPainter, const PitchLook& inLook) {
    Mower mower(inPainter, inLook);
    glm::vec2 ground = inLook.ground / 2.0f, pitch = pitchSize / 2.0f;
    mower.Rectangle(-ground, ground, inLook.grass[0]);
    mower.Mow();
    mower.Wear();
    mower.Pave();

    mower.Outline(-pitch, pitch);
    mower.Line({0, -pitch.y}, {0, pitch.y});
    constexpr float radius = Pitch::centerCircle.radius01 * pitchSize.x;
    mower.Arc({0, 0}, radius, 0, 360);
    mower.Spot({0, 0});
    for (float side : {-1.0f, 1.0f}) {
        glm::vec2 goal(side * pitch.x, 0);
        auto area = [&](float inDepth, float inWidth) {
            // One corner lies in the field and the other on the goal line. On the right, a depth
            // of 16.5 gives x from 36 to 52.5; which one is lower depends on the side, hence min
            // and max below.
            glm::vec2 corner = goal + glm::vec2(-side * inDepth, inWidth / 2), other(goal.x, -inWidth / 2);
            mower.Outline(glm::min(corner, other), glm::max(corner, other));
        };
        area(16.5f, 40.32f);
        area(5.5f, 18.32f);
        // A negative depth puts the box behind the goal line.
        if (inLook.hasGoals) area(-2.4f, 7.32f);
        glm::vec2 spot = goal - glm::vec2(side * 11, 0);
        mower.Spot(spot);
        // The part of the circle about the spot that lies outside the area.
        float middle = side > 0 ? 180.0f : 0.0f, half = glm::degrees(std::acos(5.5f / radius));
        // The area ends 16.5 - 11 = 5.5 metres from the spot, and the circle crosses that edge
        // where the cosine is 5.5 / radius. With a radius of 9.15, it would be 53 degrees to each
        // side of the middle.
        mower.Arc(spot, radius, middle - half, middle + half);
        for (float end : {-1.0f, 1.0f}) {
            // Each quarter circle opens into the field: the one at the upper right runs from 180
            // to 270 degrees, the one at the lower left from 0 to 90.
            float start = side > 0 ? (end > 0 ? 180.0f : 90.0f) : (end > 0 ? 270.0f : 0.0f);
            mower.Arc({goal.x, end * pitch.y}, 1, start, start + 90);
        }
    }
}
