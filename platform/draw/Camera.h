#pragma once
// Looks at the world from where its object stands, along its z axis. While it is on, it is drawn in each
// frame: on the screen, below all flat elements, or on a target.

#include "platform/base/Fields.h"
#include "platform/draw/CommandBuffer.h"
#include "platform/scene/Component.h"

class Renderer;
struct View;

class Camera : public Component {
public:
    CLASS_ENUM(Clears, Colour, Depth, Nothing)
    COMPONENT(Camera, Component, fieldOfView, height, nearest, farthest, order, layers, clears, background,
              part, lensShift, isStill, samples, strips)

    Camera();
    ~Camera() override;

    float fieldOfView = 60; // degrees from bottom to top
    float height = 0;       // of what it sees, in world units; above 0 the lines of sight are parallel
    float nearest = 0.3f;
    float farthest = 1000;
    int32_t order = 0;              // the lowest is drawn first
    uint32_t layers = 0xFFFFFFFF;   // one bit for each layer it sees
    Clears clears = Clears::Colour; // what it clears before it draws; Colour clears the depth, too

    Colour background{0, 0, 0, 0};
    glm::vec4 part{0, 0, 1, 1}; // left, bottom, width, height as shares of the screen or target
    glm::vec2 lensShift{0};     // moves the picture, in shares of its size
    // For a view in which nothing moves: the camera only draws again when it has moved, when the light has
    // changed, after it was off, or after Refresh.
    bool isStill = false;
    bool isGrey = false;       // only its picture for the screen
    bool keepsPicture = false; // keeps showing its last picture, whatever changes
    int32_t samples = 4;       // on the screen, for smooth edges of meshes; 0 is half the work
    int32_t strips = 1;        // parts in which a moving picture is drawn: more save memory but take longer
    std::shared_ptr<RenderTarget> target;

    glm::mat4 ViewMatrix() const;
    glm::mat4 ProjectionMatrix() const;
    // Pixels from the bottom left of the screen or target; z is the distance, negative behind the camera.
    glm::vec3 ToScreen(glm::vec3 inPoint) const;

    // Draws at once, even if the camera is off.
    void Render();
    // Prepares what takes long, such as shadows, while the frame has time. False as long as there is more.
    bool PrepareInTime() const;
    // Draws; a still picture in parts, while the frame has time. False as long as there is nothing to show.
    bool RenderInTime();
    // To call when something in a still view has changed.
    void Refresh() { mRefreshes++; }
    // Whether its next picture is only partly drawn.
    bool IsUnderWay() const { return mNextPicture != nullptr; }

    // The cameras that are on, by `order`.
    static std::vector<Camera*> AllOn();
    // What it has drawn for the screen; PartInPixels says where it belongs.
    const std::shared_ptr<Texture>& ScreenPicture() const { return mScreenPicture; }
    // The same for a caller that keeps the picture: the next one is drawn on another texture.
    std::shared_ptr<Texture> TakeScreenPicture();
    glm::ivec4 PartInPixels() const;

protected:
    void Disabled() override {
        mScreenTarget = nullptr;
        mScreenPicture = mNextPicture = nullptr;
    }

private:
    static inline std::vector<Camera*> sAll;

    // Everything that the picture for the screen depends on
    struct Drawn {
        glm::mat4 toClip{0}; // from the world
        glm::ivec2 size{0};
        uint64_t changes = 0; // of the values for all shaders
        uint64_t refreshes = 0;
        int32_t samples = 0;
        bool isGrey = false;
        bool operator==(const Drawn&) const = default;
    };

    bool Sees(const Renderer& inRenderer) const;
    void DrawRenderers(View& ioView) const;
    void Render(const std::shared_ptr<RenderTarget>& inTarget, glm::ivec4 inPart,
                const glm::mat4& inProjection);
    Drawn Describe() const;
    void DrawForScreen(bool inIsWhole);
    // False until all parts are drawn.
    bool DrawParts(const Drawn& inNow, bool inIsWhole);
    void DrawNextPart();
    void MakeGrey();

    std::shared_ptr<RenderTarget> mScreenTarget; // while it moves or is drawn
    std::shared_ptr<Texture> mScreenPicture;
    Drawn mDrawn;
    uint64_t mRefreshes = 0;

    // A still picture is drawn from the bottom up; the last one is shown until the next is complete.
    std::shared_ptr<Texture> mNextPicture;
    int mNextRow = 0;
    int mBeginnings = 0;
    bool mIsMixed = false; // has parts from before and after a change
    Drawn mNext;
};
