#pragma once
// The light from all around the ground, as it is seen from above the pitch. Walls take the colour of what
// they look at, and glass, water and wet roads show the sky and the hills. It is looked at once for each
// light, and costs next to nothing in later frames.

#include "platform/draw/Light.h"
#include "stadium/world/TimeOfDayController.h"

#include <memory>
#include <vector>

class RenderTarget;

class EnvironmentProbe : public Component {
public:
    COMPONENT(EnvironmentProbe, Component, sun, height)

    static constexpr int resolutionSize = 32; // pixels along a face

    Required<Light> sun;
    float height = 45; // metres above the pitch

    struct Sky {
        Colour top, horizon;
        bool isDark = false; // then the land gives nothing back
        bool operator==(const Sky&) const = default;
    };
    // Until the land is looked at again, it is taken as it was last seen: walls without it would take the
    // horizon's colour for some frames.
    void SetSky(const Sky& inSky);
    // The land is another one.
    void Refresh();
    // If it is due: each frame one face of it, as drawing the land takes its time.
    void CaptureCubemap();
    // The next face; false when there is nothing to do.
    bool Advance();

    // East, west, up, down, north and south, each with its rows from the top; clear where the sky is.
    struct Cubemap {
        static constexpr size_t faceCount = 6;
        std::vector<uint32_t> pixels;

        static glm::vec3 GetWay(size_t inFace, int inColumn, int inRow);
        uint32_t At(glm::vec3 inWay) const;
    };
    // What a surface gets from the side that it looks to, apart from its brightness: that is the sun's.
    static Light::Surroundings GetIrradiance(const Cubemap& inCubemap, const Sky& inSky);

protected:
    void Step() override;

private:
    void DrawFace(int inFace);
    void ShowSeen();
    void ShowRadiance(const Cubemap& inCubemap);

    Sky mSky;
    Cubemap mSeen; // empty before the first look: sky all around
    bool mIsDue = true;
    std::shared_ptr<RenderTarget> mFaces; // while they are drawn
    int mNextFace = 0;
};
