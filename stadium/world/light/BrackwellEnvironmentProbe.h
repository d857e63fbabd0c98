#pragma once
// Looks at the land all around, from above the pitch. Walls take the colour of what they look at, and what
// shines shows the sky and the hills. It looks once for each light, and costs next to nothing in later
// frames.

#include "platform/base/Workers.h"
#include "platform/draw/Light.h"
#include "stadium/world/light/EnvironmentalLightSettings.h"

class RenderTarget;

// Shows the settings to all shaders.
class BrackwellEnvironmentLighting : public Component {
public:
    COMPONENT(BrackwellEnvironmentLighting, Component, settings)

    EnvironmentalLightSettings settings;

protected:
    void Created() override;
    void LateStep() override { settings.ApplyGlobally(); }
};

// Fills the settings beside it.
class BrackwellEnvironmentProbe : public Component {
public:
    COMPONENT(BrackwellEnvironmentProbe, Component, sun, height)

    static constexpr int resolutionSize = 128; // pixels along a face: one is left for the roughest level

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

    // What a surface gets from the side that it looks to, apart from its brightness: that is the sun's.
    static Light::Surroundings GetSurroundings(const Cubemap& inIrradiance);

protected:
    void Step() override;

private:
    void DrawFace(size_t inFace);
    void ShowSeen();
    void TakeRadiance();

    Sky mSky;
    // Pixels like those of a cube map, clear where the sky is; none before the first look
    std::vector<uint32_t> mSeen;
    bool mIsDue = true;
    std::shared_ptr<RenderTarget> mFaces; // while they are drawn
    size_t mNextFace = 0;
    std::optional<Workers::Piece<std::vector<Cubemap>>> mRadiance; // while it is worked out
};
