#pragma once
// The pitch seen from above: mown stripes and white lines, in metres from the centre spot. The goals stand on
// the left and on the right.

#include "platform/draw/Painter.h"

#include <glm/vec3.hpp>

constexpr glm::vec2 pitchSize{105, 68};
// Where the points (0, 0) and (1, 1) of a match lie in the world.
constexpr glm::vec3 pitchStart{-pitchSize.x / 2, 0, pitchSize.y / 2};
constexpr glm::vec3 pitchEnd{pitchSize.x / 2, 0, -pitchSize.y / 2};

enum class PitchPattern { Stripes, Checks, Rings, Diagonals };

struct PitchLook {
    Colour32 grass[2];
    Colour32 line;
    float lineWidth;
    glm::vec2 ground;      // with the grass around the touchlines
    float stripe;          // how wide each is mown
    float firstStripe;     // where the first stripe of the second grass begins
    bool hasGoals = false; // drawn behind the goal lines, if there are no models of them
    PitchPattern pattern = PitchPattern::Stripes;
    float wear = 0;      // 0 to 1: how much of the grass is worn off
    Colour32 paving = 0; // around the pitch, in place of grass
};

void DrawPitch(Painter& inPainter, const PitchLook& inLook);
