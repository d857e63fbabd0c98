#pragma once
// Many small flat pieces that face the camera: rain, snow, confetti. They come from a box around their object
// and set out along its z axis.

#include "platform/base/Fields.h"
#include "platform/draw/Renderer.h"

class Particles : public Renderer {
public:
    COMPONENT(Particles, Renderer, perSecond, burst, duration, playsWhenEnabled, lifetime, speed, spread,
              gravity, size, stretch, simulationSpeed, box, fillsBox, clearWithin, newest, oldest, material)

    float perSecond = 0; // while it plays
    int32_t burst = 0;   // at once, when it starts to play
    float duration = 0;  // of playing, in seconds; 0 is without end
    bool playsWhenEnabled = true;
    float lifetime = 1; // of a piece, in seconds
    float speed = 1;    // at the start
    float spread = 0;   // in degrees, to all sides of the z axis; 180 is everywhere
    float gravity = 0;  // in units per second, each second
    float size = 0.1f;
    float stretch = 0; // if above 0, a piece is as long as its way in this many seconds
    float simulationSpeed = 1;
    glm::vec3 box{0}; // half its size
    // For weather: a box that isn't turned is always full, with as many pieces as come in a lifetime. A piece
    // that leaves it comes in again on the other side, so the box may follow a camera.
    bool fillsBox = false;
    float clearWithin = 0; // no piece is drawn this near to the camera
    // For a camera far above: how many times as wide the box is. There aren't more pieces then, but larger
    // ones.
    float magnified = 1;
    Colour newest{1, 1, 1, 1};
    Colour oldest{1, 1, 1, 1};
    std::string material = "Plain"; // "Glow": round, soft and shining

    void Play();
    void Stop() { mIsEmitting = false; } // flying pieces go on
    void Clear() { mPieces.clear(); }
    bool IsEmitting() const { return mIsEmitting; }
    bool IsPlaying() const { return mIsEmitting || !mPieces.empty(); }

    void Draw(View& ioView) override;

protected:
    void Enabled() override;
    void LateStep() override;

private:
    struct Piece {
        glm::vec3 place;
        glm::vec3 velocity;
        float age;
    };
    void Emit();
    void FillBox();

    std::vector<Piece> mPieces;
    float mFilledMagnified = 1; // the value for which the box is filled
    std::shared_ptr<Mesh> mMesh = std::make_shared<Mesh>();
    bool mIsEmitting = false;
    float mPlayed = 0;  // seconds
    float mWaiting = 0; // the fraction of a piece that is due
};
