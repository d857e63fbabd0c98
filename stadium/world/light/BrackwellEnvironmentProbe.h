#pragma once
// Captures the land all around, from above the pitch. Walls take the colour of what they face, and shiny
// things reflect the sky and the hills. It captures once for each light, and costs next to nothing in later
// frames.

#include "platform/base/Workers.h"
#include "platform/draw/Light.h"
#include "stadium/world/light/EnvironmentalLightSettings.h"

class RenderTarget;

// Passes the settings to all shaders.
class BrackwellEnvironmentLighting : public Component {
public:
    COMPONENT(BrackwellEnvironmentLighting, Component, settings)

    EnvironmentalLightSettings settings;

protected:
    void Created() override;
    void LateStep() override { settings.ApplyGlobally(); }
};

// Fills the settings of the BrackwellEnvironmentLighting on its object.
class BrackwellEnvironmentProbe : public Component {
public:
    COMPONENT(BrackwellEnvironmentProbe, Component, sun, height)

    static constexpr int resolutionSize = 128; // pixels along a face: one is left for the roughest level

    Required<Light> sun;
    float height = 45; // metres above the pitch

    struct Sky {
        Colour top, horizon;
        bool isDark = false; // then the land reflects nothing
        bool operator==(const Sky&) const = default;
    };
    // Until the land has been captured again, the last capture is used: without it, walls would take the
    // horizon's colour for some frames.
    void SetSky(const Sky& inSky);
    // To be called when the land has changed.
    void Refresh();
    // Starts a capture if one is due. Each frame draws one face of it, since drawing the land takes time.
    void CaptureCubemap();
    // Draws the next face; false if there is nothing to do.
    bool Advance();

    // The colour of the light that a surface gets from the side that it faces. The sun's Light has the
    // brightness.
    static Light::Surroundings GetSurroundings(const Cubemap& inIrradiance);

protected:
    void Step() override;

private:
    void DrawFace(size_t inFace);
    void ShowSeen();
    void TakeRadiance();

    Sky mSky;
    // Pixels like those of a cube map, transparent where the sky is; empty before the first capture
    std::vector<uint32_t> mSeen;
    bool mIsDue = true;
    std::shared_ptr<RenderTarget> mFaces; // while they are drawn
    size_t mNextFace = 0;
    std::optional<Workers::Piece<std::vector<Cubemap>>> mRadiance; // while it is worked out
};
