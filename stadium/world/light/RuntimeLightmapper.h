#pragma once
// Bakes the light that falls on the land and the stands: how much of the sun reaches each face, what its
// neighbours reflect, and at night the lamps. That is done in slices, one a frame, and saves later frames the
// drawing of shadows. Until it is done, and whenever the sun has moved, everything is shown without baked
// light. Moving things have no place in that texture: they take the light of lamps from a small map of the
// ground.

#include "platform/base/Event.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/scene/Component.h"
#include "stadium/world/GraphicsQualityManager.h"
#include "stadium/world/light/Lamp.h"
#include "stadium/world/light/LightmapUVPacker.h"

class RuntimeLightmapper : public Component {
public:
    CLASS_ENUM(BakeState, NewSceneRequested, Baking, Complete)
    COMPONENT(RuntimeLightmapper, Component, sun, stands)

    using Quality = GraphicsQualityManager::GraphicsQualitySetting;
    static constexpr int GetLightmapSize(Quality inQuality) {
        return inQuality >= Quality::Medium ? 2046 : 1022;
    }
    static constexpr int GetShadowMapSize(Quality inQuality) {
        return inQuality >= Quality::High ? 2048 : 1024;
    }

    // What receives light, as LandMeshes lays it out, and the lamps.
    struct Land {
        std::vector<std::shared_ptr<Mesh>> charts;
        std::vector<Lamp> lamps;
        int size = 0;                           // of the texture
        LightmapUVPacker::Square roomForStands; // in the texture
    };

    Required<Object> sun;
    Ref<Object> stands;       // their parent; null if there is only the land
    int shadowMapSize = 2048; // of the picture that the sun sees

    void SetLand(Land inLand); // forgets what was baked for another
    // To be called again when something that throws a shadow may have moved. Ends at once if nothing has.
    void StartBake();
    void CancelBake(); // ends at once; the land is seen as before
    bool IsBakeRunning() const { return mStep > 0; }
    bool IsBaked() const { return mIsBaked; } // and shown with it
    Event<BakeState> OnBakeStateChange;

    // Bakes the next slice; false if there is nothing to do.
    bool Advance();

protected:
    void Step() override;
    void Disabled() override { CancelBake(); }

private:
    // All that the baked light depends on
    struct Circumstances {
        std::vector<MeshRenderer::Caster> casters;
        glm::vec3 sunWay;
        float glow;
        bool operator==(const Circumstances&) const = default;
    };

    Circumstances GetCircumstances() const;
    void Finish();
    void LookFromSun();
    std::shared_ptr<Texture> DrawReflected() const; // what the sun lights, as it sees it
    void BakeCharts(const std::shared_ptr<Mesh>& inCharts);
    void BakeLightSampleMap();
    static void DrawLamps(CommandBuffer& outBuffer, const std::shared_ptr<Mesh>& inCharts,
                          const std::vector<glm::vec4>& inLamps, glm::vec4 inLight);
    std::vector<Ref<MeshRenderer>> FindStands() const;
    bool HaveNewStands() const; // since they were laid out
    std::shared_ptr<Mesh> LayOutStands();
    std::vector<glm::vec4> FindLamps(const Mesh::Bounds& inBounds) const; // two for each
    void Show(bool inIsShown);
    glm::vec3 SunWay() const;
    static float GetGlow(); // of lamps

    Land mLand;
    size_t mStep = 0; // from 1; 0 if nothing is being baked
    bool mHasWaited = false;
    bool mWasLong = false;              // whether the last slice took long
    glm::mat4 mView{1}, mProjection{1}; // the sun's
    glm::vec3 mBakedWay{0};             // the direction of the sun's light
    bool mIsBaked = false;
    std::vector<std::shared_ptr<Mesh>> mLitStands; // with their places in the texture
    std::optional<Circumstances> mBakedIn;         // if the whole texture was baked in them
    int mShows = 0;
    std::shared_ptr<RenderTarget> mLightmap, mLightSampleMap;
    ShaderValues mValues; // of the bake's shaders, with what the sun sees
};
