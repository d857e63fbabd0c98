#include "stadium/PitchDrawing.h"

#include "match/base/PitchPlaces.h"
#include "platform/base/SeededRandom.h"
#include "platform/draw/Screen.h"

#include <glm/trigonometric.hpp>

namespace {

// Draws in metres from the centre spot.
class Mower {
public:
    Mower(Painter& inPainter, const PitchLook& inLook) : mPainter(inPainter), mLook(inLook) {}

    void Rectangle(glm::vec2 inLow, glm::vec2 inHigh, Colour32 inColour) {
        Strip({{{inLow.x, inHigh.y}, inLow}, {inHigh, {inHigh.x, inLow.y}}}, inColour);
    }

    void Line(glm::vec2 inFrom, glm::vec2 inTo) {
        glm::vec2 half(mLook.lineWidth / 2);
        Rectangle(glm::min(inFrom, inTo) - half, glm::max(inFrom, inTo) + half, mLook.line);
    }

    void Outline(glm::vec2 inLow, glm::vec2 inHigh) {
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
        if (mLook.pattern == PitchPattern::Rings) return MowRings(glm::length(ground));
        bool isSlanted = mLook.pattern == PitchPattern::Diagonals;
        float slant = isSlanted ? ground.y : 0;
        for (float left = mLook.firstStripe - 2 * width * std::ceil(slant / width); left < ground.x + slant;
             left += 2 * width)
            Strip({{{left + slant, ground.y}, {left - slant, -ground.y}},
                   {{left + width + slant, ground.y}, {left + width - slant, -ground.y}}},
                  mLook.grass[1]);
        if (mLook.pattern == PitchPattern::Checks) MowAcross(ground, width);
    }

    void Pave() {
        if (!mLook.paving) return;
        constexpr float grassBeyondLines = 2.5f;
        glm::vec2 outer = mLook.ground / 2.0f, inner = pitchSize / 2.0f + grassBeyondLines;
        for (float side : {-1.0f, 1.0f}) {
            auto fill = [&](glm::vec2 from, glm::vec2 to) {
                Rectangle(glm::min(from, to), glm::max(from, to), mLook.paving);
            };
            fill({-outer.x, side * inner.y}, {outer.x, side * outer.y});
            fill({side * inner.x, -inner.y}, {side * outer.x, inner.y});
        }
    }

    // Where most is run and slid: before the goals, at the penalty spots and in the middle.
    void Wear() {
        struct Place {
            glm::vec2 centre, reach;
            int patches;
        };
        constexpr Place places[] = {
            {{49, 0}, {4, 7}, 60}, {{41, 0}, {4, 5}, 25}, {{0, 0}, {7, 7}, 35}, {{28, 0}, {14, 26}, 40}};
        constexpr Colour32 earth = 0x4F8698;
        if (mLook.wear <= 0) return;
        SeededRandom random(11);
        auto draw = [&] { return static_cast<float>(random.NextDouble() + random.NextDouble()) - 1; };
        Colour32 colour = earth | static_cast<Colour32>(110 * mLook.wear) << 24;
        for (const Place& place : places)
            for (int i = 0; i < place.patches; i++)
                for (float side : {-1.0f, 1.0f}) {
                    glm::vec2 centre =
                        place.centre * glm::vec2(side, 1) + place.reach * glm::vec2(draw(), draw());
                    float radius = 0.7f + 0.5f * draw();
                    Ring(centre, 0, radius, 0, 360, colour);
                }
    }

private:
    void MowRings(float inReach) {
        float width = mLook.stripe;
        for (float radius = width; radius < inReach; radius += 2 * width)
            Ring({0, 0}, radius, radius + width, 0, 360, mLook.grass[1]);
    }

    // Half as strongly, so that a lane along the pitch changes the grass of each stripe a little.
    void MowAcross(glm::vec2 inGround, float inWidth) {
        Colour32 light = (mLook.grass[1] & 0x00FFFFFF) | 0x80000000;
        for (float low = -pitchSize.y / 2; low < inGround.y; low += 2 * inWidth)
            Rectangle({-inGround.x, low}, {inGround.x, low + inWidth}, light);
    }

    void Ring(glm::vec2 inCentre, float inInner, float inOuter, float inFrom, float inTo, Colour32 inColour) {
        std::vector<std::pair<glm::vec2, glm::vec2>> strip;
        constexpr int steps = 64;
        for (int i = 0; i <= steps; i++) {
            float angle = glm::radians(inFrom + (inTo - inFrom) * static_cast<float>(i) / steps);
            glm::vec2 way(std::cos(angle), std::sin(angle));
            strip.emplace_back(inCentre + way * inInner, inCentre + way * inOuter);
        }
        Strip(strip, inColour);
    }

    void Strip(const std::vector<std::pair<glm::vec2, glm::vec2>>& inPairs, Colour32 inColour) {
        Atlas::Place plain = Screen::Get().GetAtlas().White();
        std::vector<PaintVertex> vertices;
        std::vector<uint16_t> indices;
        for (auto& [first, second] : inPairs) {
            auto next = static_cast<uint16_t>(vertices.size());
            vertices.push_back({first, plain.uvMin, inColour});
            vertices.push_back({second, plain.uvMin, inColour});
            if (next == 0) continue;
            for (int offset : {-2, -1, 0, 0, -1, 1})
                indices.push_back(static_cast<uint16_t>(next + offset));
        }
        mPainter.Triangles(plain.texture, vertices, indices);
    }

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
            glm::vec2 corner = goal + glm::vec2(-side * inDepth, inWidth / 2), other(goal.x, -inWidth / 2);
            mower.Outline(glm::min(corner, other), glm::max(corner, other));
        };
        area(16.5f, 40.32f);
        area(5.5f, 18.32f);
        if (inLook.hasGoals) area(-2.4f, 7.32f);
        glm::vec2 spot = goal - glm::vec2(side * 11, 0);
        mower.Spot(spot);
        // The part of the circle about the spot that lies outside the area.
        float middle = side > 0 ? 180.0f : 0.0f, half = glm::degrees(std::acos(5.5f / radius));
        mower.Arc(spot, radius, middle - half, middle + half);
        for (float end : {-1.0f, 1.0f}) {
            float start = side > 0 ? (end > 0 ? 180.0f : 90.0f) : (end > 0 ? 270.0f : 0.0f);
            mower.Arc({goal.x, end * pitch.y}, 1, start, start + 90);
        }
    }
}
