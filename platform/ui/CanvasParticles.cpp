/*
 * Throws out small pieces and lets them fly, turn and fade. Play emits the burst and starts the
 * steady stream; from then on LateStep adds the pieces that are due, moves them all and removes
 * the old ones, and Paint draws the rest. Places and speeds are in the rectangle's units until
 * Paint converts them.
 */
#include "platform/ui/CanvasParticles.h"

#include "platform/base/Clock.h"
#include "platform/base/EngineRandom.h"
#include "platform/base/Maths.h"
#include "platform/ui/Brush.h"

#include <glm/geometric.hpp>

COMPONENT_TYPE(CanvasParticles)

void CanvasParticles::Play() {
    mIsEmitting = perSecond > 0;
    mWaiting = 0;
    for (int32_t i = 0; i < burst; i++)
        Emit();
}

void CanvasParticles::Enabled() {
    if (playsWhenEnabled) Play();
}

void CanvasParticles::Emit() {
    // Anywhere in the rectangle.
    Area own = GetRectangle().Own();
    glm::vec2 place =
        own.min + own.Size() * glm::vec2(EngineRandom::Range(0.0f, 1.0f), EngineRandom::Range(0.0f, 1.0f));
    // Measured from straight up, with positive angles to the right.
    float angle = EngineRandom::Range(-spread, spread) * 3.14159265f / 180;
    Colour colour =
        colours.empty()
            ? Colour{1, 1, 1, 1}
            : colours[static_cast<size_t>(EngineRandom::Range(0, static_cast<int>(colours.size())))];
    mPieces.push_back({place,
                       glm::vec2(std::sin(angle), std::cos(angle)) * speed * EngineRandom::Range(0.6f, 1.0f),
                       EngineRandom::Range(0.0f, 6.0f), EngineRandom::Range(-6.0f, 6.0f), 0, colour});
}

void CanvasParticles::LateStep() {
    float seconds = Clock::FrameSeconds();
    // The fraction left over waits for later frames: 30 a second at 60 frames a second adds 0.5
    // each time, so a piece comes every second frame.
    if (mIsEmitting)
        for (mWaiting += perSecond * seconds; mWaiting >= 1; mWaiting--)
            Emit();
    for (Piece& piece : mPieces) {
        piece.age += seconds;
        piece.velocity.y -= gravity * seconds;
        piece.place += piece.velocity * seconds;
        piece.angle += piece.turn * seconds;
    }
    std::erase_if(mPieces, [&](const Piece& piece) { return piece.age >= lifetime; });
}

void CanvasParticles::Paint(Brush& ioBrush) {
    const Rectangle& rectangle = GetRectangle();
    Affine toTarget = ioBrush.toTarget * rectangle.ToWorld();
    float pixels = ioBrush.PixelsPerUnit(rectangle), side = size * pixels;
    for (const Piece& piece : mPieces) {
        glm::vec2 place = toTarget * piece.place, up(-std::sin(piece.angle), std::cos(piece.angle));
        float length = side;
        if (stretch > 0) {
            // Both ends are converted before subtracting, so the direction also follows a turned
            // or scaled canvas. At 600 units a second, a stretch of 0.05 makes the piece 30 units
            // long.
            glm::vec2 way = toTarget * (piece.place + piece.velocity * stretch) - place;
            length = glm::length(way);
            up = way / length;
        }
        glm::vec2 right(up.y, -up.x);
        // A frame starts at its lower left corner, so half of each side is taken off to centre the
        // piece.
        Brush::Frame frame{{right, up, place - (right * side + up * length) / 2.0f}, {side, length}};
        // With a lifetime of 2, the alpha is untouched until 1.6 seconds and down to a quarter at
        // 1.9.
        Colour colour = piece.colour;
        // Fades out in the last fifth of its lifetime.
        colour.a *= Maths::Clamp01(5 * (1 - piece.age / lifetime));
        ioBrush.Picture(frame, colour,
                        picture ? picture.Show(ioBrush.atlas, glm::ivec2(static_cast<int>(side) + 1))
                                : ioBrush.atlas.White());
    }
}
