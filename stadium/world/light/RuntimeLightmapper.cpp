/*
 * Bakes light into a texture in numbered steps, counted by mStep. Advance does one step a call:
 * the sun's depths, the reflected light, the target, then the land's charts one by one, and at
 * last the stands, the sample map and Finish. Step calls it when a frame has time, and starts over
 * once the sun has turned. The first two steps leave their pictures in mValues, which BakeCharts
 * reads and CancelBake empties. SetLand has to come first, since StartBake does nothing without
 * charts.
 */
#include "stadium/world/light/RuntimeLightmapper.h"

#include "platform/device/Host.h"
#include "platform/draw/Screen.h"
#include "platform/draw/SunShadow.h"
#include "platform/scene/Object.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"
#include "stadium/world/light/LightCharts.h"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/matrix_inverse.hpp>

COMPONENT_TYPE(RuntimeLightmapper)

namespace {

// Half the side of the square that both the sun's view and the sample map cover, from -330 to 330.
constexpr float reach = 330; // metres around the pitch
// A lamp takes two values, so a pass holds 40. DrawLamps fills a shorter batch up to this length.
constexpr size_t lampsPerPass = 20, valuesPerPass = 2 * lampsPerPass;
constexpr float lampReach = 15;                            // metres
constexpr glm::vec4 lampLight(2.5f, 2, 1.125f, lampReach); // as the shader wants them

// Four masts around the pitch, with a cone for each. The stands get this light from the night's sun.
std::vector<glm::vec4> GetFloodlights(float inGlow) {
    constexpr glm::vec3 mast(66, 38, 46);
    std::vector<glm::vec4> lamps;
    for (glm::vec3 corner : {glm::vec3(1, 1, 1), {1, 1, -1}, {-1, 1, 1}, {-1, 1, -1}}) {
        lamps.emplace_back(mast * corner, inGlow);
        // Minus the normalised place points from the mast to the origin. 0.75 is the cosine at the
        // edge of the cone, about 41 degrees from its axis.
        lamps.emplace_back(-glm::normalize(mast * corner), 0.75f);
    }
    return lamps;
}

std::shared_ptr<RenderTarget> MakeTarget(int inSize, bool inHasDepth) {
    return std::make_shared<RenderTarget>(
        inSize, inSize, RenderTarget::Options{.hasDepth = inHasDepth, .texture = {.isMultiplied = false}});
}

}

// The old bake is ended first, so that its Complete goes out before NewSceneRequested. Without the
// reset of mBakedIn, the first step could take the old land's texture for the new one's.
void RuntimeLightmapper::SetLand(Land inLand) {
    CancelBake();
    OnBakeStateChange(BakeState::NewSceneRequested);
    mLand = std::move(inLand);
    mIsBaked = false;
    mBakedIn.reset();
    Show(false);
    StartBake();
}

void RuntimeLightmapper::StartBake() {
    if (mLand.charts.empty()) return;
    // This also sends a bake that is under way back to its first step.
    mStep = 1;
    OnBakeStateChange(BakeState::Baking);
}

void RuntimeLightmapper::CancelBake() {
    if (mStep == 0) return;
    // Zero before the event goes out, so that a listener finds IsBakeRunning false. If nothing was
    // running, no Complete is sent.
    mStep = 0;
    mValues.Clear();
    OnBakeStateChange(BakeState::Complete);
}

// Runs that draw only now and then call Advance themselves, when they need it.
void RuntimeLightmapper::Step() {
    if (const Host* host = Host::Find(); host && !host->drawsEachFrame) return;
    // The comparison is exact, so the smallest turn of the sun hides the baked light and starts a
    // new bake.
    if (mIsBaked && SunWay() != mBakedWay) {
        mIsBaked = false;
        Show(false);
        StartBake();
    }
    // After something that took long, such as new land or a slice of its own, it waits for a frame, so that
    // others can draw.
    mHasWaited = !mHasWaited && (mWasLong || !World::Get().HasTime());
    // It doesn't wait twice in a row: after a wait mHasWaited turns false whatever the time left.
    // If each slice takes long, slices and waits take turns, and the bake still gets done.
    if (mHasWaited) return;
    Advance();
    mWasLong = !World::Get().HasTime();
}

// Step 4 + i bakes charts[i], and the step after the last chart ends the bake. With three charts
// those are steps 4, 5 and 6, and step 7 ends it. The result is false after that last slice too.
bool RuntimeLightmapper::Advance() {
    constexpr size_t firstPart = 4;
    if (mStep == 0) return false;
    if (mStep == 1) {
        // The texture was baked in these same circumstances, so nothing is drawn. Stands with
        // other meshes just get their places in it again, and Finish shows it if it was hidden.
        if (mBakedIn && *mBakedIn == GetCircumstances()) {
            bool haveNewStands = HaveNewStands();
            if (haveNewStands) LayOutStands();
            if (haveNewStands || !mIsBaked)
                Finish();
            else
                CancelBake(); // nothing has changed
            return false;
        }
        // The texture will be drawn over from here on. A bake that is cancelled halfway must not
        // pass for a whole one later.
        mBakedIn.reset();
        LookFromSun();
    } else if (mStep == 2) {
        mValues.Set("_Reflected", DrawReflected());
    } else if (mStep == 3) {
        if (!mLightmap || mLightmap->Width() != mLand.size) mLightmap = MakeTarget(mLand.size, false);
    } else if (mStep < firstPart + mLand.charts.size()) {
        const auto& charts = mLand.charts[mStep - firstPart];
        charts->LeaveToCard(); // kept there, since the next bake needs them again
        BakeCharts(charts);
    } else {
        // Finish has to come after both bakes, because Show reads the textures of mLightmap and
        // mLightSampleMap.
        BakeCharts(LayOutStands());
        BakeLightSampleMap();
        Finish();
        return false;
    }
    mStep++;
    return true;
}

void RuntimeLightmapper::Finish() {
    mBakedIn = GetCircumstances();
    mBakedWay = SunWay();
    mIsBaked = true;
    Show(true);
    // Comes last: it sends Complete, and by then IsBaked must hold and the light must be shown.
    CancelBake();
}

RuntimeLightmapper::Circumstances RuntimeLightmapper::GetCircumstances() const {
    return {.casters = MeshRenderer::DescribeCasters(), .sunWay = SunWay(), .glow = GetGlow()};
}

glm::vec3 RuntimeLightmapper::SunWay() const { return sun->GetTransform().Forward(); }

void RuntimeLightmapper::LookFromSun() {
    glm::vec3 way = SunWay();
    // The eye stands 660 metres from the origin and the view is 1320 deep, so the origin lies
    // halfway. The up vector is fixed, so the light must not fall straight down.
    mView = glm::lookAt(-way * (2 * reach), glm::vec3(0), glm::vec3(0, 1, 0));
    mProjection = glm::ortho(-reach, reach, -reach, reach, 0.0f, 4 * reach);
    mValues.Set("_SunShadow", SunShadow::DrawDepths(shadowMapSize, mView, mProjection));
    mValues.Set("_ToSun", mProjection * mView);
    mValues.Set("_FromSun", glm::inverse(mProjection * mView));
    mValues.Set("_Reach", reach);
}

// Uses the view that LookFromSun has set, so it comes a step later. The picture then matches the
// depths, and one matrix finds a place in both.
std::shared_ptr<Texture> RuntimeLightmapper::DrawReflected() const {
    constexpr int size = 512;
    auto target = MakeTarget(size, true);
    CommandBuffer buffer;
    buffer.SetTarget(target);
    buffer.ClearColour({0, 0, 0, 1});
    buffer.SetCamera(mView, mProjection);
    MeshRenderer::DrawCasters(buffer, Material::Get("Reflected"));
    buffer.Execute();
    return target->GetTexture();
}

// Pass 0 draws the charts with the sun's values, then DrawLamps draws them again in pass 1 for the
// lamps in reach, if there are any. The target must exist, which step 3 sees to.
void RuntimeLightmapper::BakeCharts(const std::shared_ptr<Mesh>& inCharts) {
    CommandBuffer buffer;
    auto material = Material::Get("LightBake");
    buffer.SetTarget(mLightmap);
    buffer.Draw(inCharts, 0, glm::mat4(1), material, mValues, 0);
    DrawLamps(buffer, inCharts, FindLamps(inCharts->GetBounds()), lampLight);
    buffer.Execute();
}

// Bakes the lamps' light once more for moving things, at the height of a car. In pieces, since each is
// reached by only a few lamps.
void RuntimeLightmapper::BakeLightSampleMap() {
    constexpr int size = 512, pieces = 4;
    constexpr float height = 1;
    constexpr glm::vec4 floodlight(0.17f, 0.15f, 0.12f, 260);
    if (!mLightSampleMap) mLightSampleMap = MakeTarget(size, false);
    CommandBuffer buffer;
    buffer.SetTarget(mLightSampleMap);
    // Pass 0 isn't drawn here, so the lamps need a ground of zero to start from.
    buffer.ClearColour({0, 0, 0, 0});
    for (int piece = 0; piece < pieces * pieces; piece++) {
        auto ground = std::make_shared<Mesh>();
        ground->parts.push_back({0, 1, 2, 0, 2, 3});
        for (glm::ivec2 corner : {glm::ivec2(0, 0), {0, 1}, {1, 1}, {1, 0}}) {
            Mesh::Vertex vertex;
            // Piece 5 is column 1 of row 1. Its corners lie at 0.25 and 0.5 in the map, which is
            // -165 and 0 metres on the ground.
            vertex.uv2 =
                glm::vec2(glm::ivec2(piece % pieces, piece / pieces) + corner) / static_cast<float>(pieces);
            glm::vec2 place = (vertex.uv2 * 2.0f - 1.0f) * reach;
            vertex.position = {place.x, height, place.y};
            vertex.normal = {0, 1, 0};
            ground->vertices.push_back(vertex);
        }
        DrawLamps(buffer, ground, FindLamps(ground->GetBounds()), lampLight);
        DrawLamps(buffer, ground, GetFloodlights(GetGlow()), floodlight);
    }
    buffer.Execute();
}

void RuntimeLightmapper::DrawLamps(CommandBuffer& outBuffer, const std::shared_ptr<Mesh>& inCharts,
                                   const std::vector<glm::vec4>& inLamps, glm::vec4 inLight) {
    for (size_t first = 0; first < inLamps.size(); first += valuesPerPass) {
        // 25 lamps make 50 values: one batch of 40, and one of 10 with 30 zeros behind them. An
        // empty list draws nothing.
        std::vector<glm::vec4> batch(valuesPerPass, glm::vec4(0));
        std::copy_n(inLamps.begin() + static_cast<ptrdiff_t>(first),
                    std::min(valuesPerPass, inLamps.size() - first), batch.begin());
        ShaderValues values;
        values.Set("_Lamps", std::move(batch));
        values.Set("_LampColor", inLight);
        outBuffer.Draw(inCharts, 0, glm::mat4(1), Material::Get("LightBake"), std::move(values), 1);
    }
}

std::vector<Ref<MeshRenderer>> RuntimeLightmapper::FindStands() const {
    if (!stands) return {};
    std::vector<Ref<MeshRenderer>> renderers = stands->FindAllBelow<MeshRenderer>();
    // LayOutStands reads parts[0] alone, so a mesh must have exactly one part.
    std::erase_if(renderers,
                  [](auto& each) { return !each->GetMesh() || each->GetMesh()->parts.size() != 1; });
    return renderers;
}

bool RuntimeLightmapper::HaveNewStands() const {
    // Compares the pointers. LayOutStands gives the renderers meshes of its own, so one that was
    // given another mesh since then, or a stand more or less, shows here.
    return !std::ranges::equal(FindStands(), mLitStands, {}, [](auto& each) { return each->GetMesh(); });
}

// Lays all stands out as one mesh, which is baked last because they change more often than the land. Returns
// their charts.
std::shared_ptr<Mesh> RuntimeLightmapper::LayOutStands() {
    auto charts = std::make_shared<Mesh>();
    charts->parts.emplace_back();
    mLitStands.clear();
    std::vector<Ref<MeshRenderer>> renderers = FindStands();
    if (renderers.empty()) return charts;
    Mesh all;
    all.parts.emplace_back();
    for (auto& renderer : renderers) {
        glm::mat4 place = Transform::WorldMatrix(renderer->GetObject());
        // The inverse transpose keeps normals upright on their faces even if a stand is scaled
        // unevenly.
        glm::mat3 turn = glm::inverseTranspose(glm::mat3(place));
        // Indices move up by the number of vertices gathered so far: after a stand with 100, index
        // 3 becomes 103. So they must be added before the stand's own vertices.
        for (uint32_t index : renderer->GetMesh()->parts[0])
            all.parts[0].push_back(static_cast<uint32_t>(all.vertices.size()) + index);
        for (Mesh::Vertex vertex : renderer->GetMesh()->vertices) {
            vertex.position = place * glm::vec4(vertex.position, 1);
            vertex.normal = glm::normalize(turn * vertex.normal);
            all.vertices.push_back(vertex);
        }
    }

    const LightmapUVPacker::Square& room = mLand.roomForStands;
    LightCharts laid(all, room.side);
    laid.AddTo(*charts, glm::mat4(1), room, mLand.size);
    // Runs on across the stands. The places follow the order in which the vertices were gathered,
    // so this loop must take renderers and vertices in that same order.
    size_t next = 0;
    for (auto& renderer : renderers) {
        // A mesh of its own for each renderer, since two stands with the same mesh still need
        // different places in the texture. Positions stay as they were, not those of the world.
        auto lit = std::make_shared<Mesh>();
        lit->parts = renderer->GetMesh()->parts;
        lit->vertices = renderer->GetMesh()->vertices;
        for (Mesh::Vertex& vertex : lit->vertices) {
            glm::vec2 texel = laid.places[next++] + glm::vec2(room.x, room.y) + 0.5f;
            // Upside down, which tells the shader that they are stands.
            vertex.uv2 = laid.charts.empty() ? glm::vec2(0)
                                             : texel * glm::vec2(1, -1) / static_cast<float>(mLand.size);
        }
        mLitStands.push_back(lit);
        renderer->SetMesh(std::move(lit));
    }
    return charts;
}

// The lamps that shine into a part of the land, with two values each: place and brightness, which fades
// towards the edge of the map; then direction and the cosine at the edge of the cone.
std::vector<glm::vec4> RuntimeLightmapper::FindLamps(const Mesh::Bounds& inBounds) const {
    constexpr float fullUntil = 138, darkFrom = 300;
    std::vector<glm::vec4> lamps;
    float glow = GetGlow();
    if (glow < 0.1f) return lamps;
    for (const auto& [place, forward, angle] : mLand.lamps) {
        // Full up to 138 metres from the origin, nothing from 300 on. At 219 metres it is 81 /
        // 162, a half.
        float share = std::min((darkFrom - glm::length(place)) / (darkFrom - fullUntil), 1.0f);
        // Clamping gives the point of the box that is nearest to the lamp. For a lamp inside, that
        // is the lamp's own place, and the distance is 0.
        if (share <= 0 || glm::distance(place, glm::clamp(place, inBounds.low, inBounds.high)) >= lampReach)
            continue;
        lamps.emplace_back(place, glow * share);
        // The angle is the whole opening in degrees: 90 gives the cosine of 45, about 0.71.
        lamps.emplace_back(forward, std::cos(glm::radians(angle / 2)));
    }
    return lamps;
}

float RuntimeLightmapper::GetGlow() {
    const auto* value = Screen::Get().values.Find("_Glow");
    const auto* glow = value ? std::get_if<glm::vec4>(value) : nullptr;
    // Counts as dark if the value isn't set or is of another type.
    return glow ? glow->a : 0;
}

void RuntimeLightmapper::Show(bool inIsShown) {
    Screen* screen = Screen::Find();
    if (!screen) return;
    screen->values.Set("_LightmapTex", inIsShown ? mLightmap->GetTexture() : std::shared_ptr<Texture>());
    screen->values.Set("_LightmapAreaTex",
                       inIsShown ? mLightSampleMap->GetTexture() : std::shared_ptr<Texture>());
    // Another number each time, because views that stand still are redrawn when a value has changed.
    mShows = mShows % 2 + 1;
    // 1 or 2 while it is shown, 0 while it is hidden.
    screen->values.Set("_Lightmap", inIsShown ? static_cast<float>(mShows) : 0.0f);
}
