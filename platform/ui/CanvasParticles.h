#pragma once
// Small pictures that fly over the canvas: confetti, sparks, rain.

#include "platform/ui/Graphic.h"
#include "platform/ui/Sprite.h"

class CanvasParticles : public Graphic {
public:
    COMPONENT(CanvasParticles, Graphic, picture, colours, perSecond, burst, lifetime, speed, spread, gravity,
              size, stretch, playsWhenEnabled)

    Sprite picture;              // by default plain squares
    std::vector<Colour> colours; // one of them for each piece; by default white
    float perSecond = 0;
    int32_t burst = 0;  // at once, when it starts to play
    float lifetime = 2; // of a piece, in seconds
    float speed = 600;  // layout units a second, upwards
    float spread = 60;  // degrees to both sides
    float gravity = 900;
    float size = 20;
    float stretch = 0; // if above 0, a piece doesn't turn and is as long as its way in this many seconds
    bool playsWhenEnabled = true;

    void Play();
    void Stop() { mIsEmitting = false; } // flying pieces go on
    void Clear() { mPieces.clear(); }
    bool IsPlaying() const { return mIsEmitting || !mPieces.empty(); }

    void Paint(Brush& ioBrush) override;

protected:
    void Enabled() override;
    void LateStep() override;

private:
    struct Piece {
        glm::vec2 place;
        glm::vec2 velocity;
        float angle;
        float turn; // radians a second
        float age;
        Colour colour;
    };
    void Emit();

    std::vector<Piece> mPieces;
    bool mIsEmitting = false;
    float mWaiting = 0; // the fraction of a piece that is due
};
