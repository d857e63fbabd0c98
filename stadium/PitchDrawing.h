#pragma once
// The pitch seen from above: mown stripes and white lines, in metres from the centre spot. The goals stand on
// the left and on the right.

#include "platform/draw/Painter.h"

constexpr glm::vec2 pitchSize{105, 68};

enum class PitchPattern { Stripes, Checks, Rings, Diagonals };

struct PitchLook {
    Colour32 grass[2];
    Colour32 line;
    float lineWidth;
    glm::vec2 ground;      // with the grass around the touchlines
    float stripe;          // how wide each is mown
    float firstStripe;     // where the first one of the second grass begins
    bool hasGoals = false; // behind the goal lines, where nothing else stands for them
    PitchPattern pattern = PitchPattern::Stripes;
    float wear = 0;      // 0 to 1: how much of the grass has been played off
    Colour32 paving = 0; // around the pitch, in place of grass
};

void DrawPitch(Painter& inPainter, const PitchLook& inLook);
