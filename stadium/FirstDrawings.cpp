#include "career/App.h"
#include "platform/draw/CommandBuffer.h"
#include "platform/draw/Cubemap.h"
#include "platform/draw/FirstUse.h"
#include "stadium/world/GraphicsQualityManager.h"

namespace {

// Drivers compile different variants for different render targets, and for textures whose sizes are powers of
// two.
constexpr int width = 60, height = 40;

// The vertices of a mesh as it was made, or as the graphics card keeps large ones
enum class Vertices { Plain, Packed };

void DrawOn(const RenderTarget::Options& inTarget, const char* inMaterial, Vertices inVertices,
            bool inHasShadows = true) {
    auto triangle = std::make_shared<Mesh>();
    triangle->AddFace({{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}}, 0xFFFFFFFF);
    if (inVertices == Vertices::Packed) triangle->LeaveToCard();
    auto makeTexture = [](Texture::Options options) {
        return std::make_shared<Texture>(width, width, options);
    };
    ShaderValues values;
    values.Set("_SunShadow", inHasShadows ? makeTexture({.holdsDepths = true}) : nullptr);
    values.Set("_LightmapTex", makeTexture({.isMultiplied = false}));
    // As wide as a power of two, like the pitch
    auto picture = std::make_shared<Texture>(64, height, Texture::Options{.hasMipmaps = true});
    picture->SmoothAslant(inTarget.samples > 0);
    values.Set("_BaseMap", picture);
    std::vector<Cubemap> surroundings;
    for (int size : {4, 2, 1})
        surroundings.push_back(Cubemap::Make(size, [](glm::vec3) { return glm::vec3(1); }));
    for (const char* mirrored : {"_RadianceTex", "_Local_RadianceTex"})
        values.Set(mirrored, std::make_shared<Texture>(surroundings));
    values.Set("_BRDFLUTTex",
               std::make_shared<Texture>(32, 8, Texture::Options{.isMultiplied = false, .isSmooth = false}));
    for (const char* numbers : {"_Figures", "_Seats"})
        values.Set(numbers, makeTexture({.holdsNumbers = true}));
    CommandBuffer buffer;
    buffer.SetTarget(std::make_shared<RenderTarget>(width, height, inTarget));
    buffer.ClearDepth();
    buffer.SetCamera(glm::mat4(1), glm::mat4(1));
    buffer.Draw(triangle, 0, glm::mat4(1), Material::Get(inMaterial), values);
    buffer.Execute();
}

void Draw(const char* inMaterial, Vertices inVertices = Vertices::Plain) {
    DrawOn({.hasDepth = true, .samples = 4}, inMaterial, inVertices);
}

// With the quality that was chosen for this device; on slow ones, moving things have no smooth edges.
enum class Seen { Still, Moving };
void DrawInGame(Seen inSeen, const char* inMaterial, Vertices inVertices = Vertices::Plain) {
    const GraphicsQualityManager& quality = *App::instance->qualityManager;
    bool isSmooth = inSeen == Seen::Still || quality.UseSmoothEdges();
    DrawOn({.hasDepth = true, .samples = isSmooth ? 4 : 0}, inMaterial, inVertices, quality.UseShadows());
}
void Bake(Vertices inVertices) { DrawOn({.texture = {.isMultiplied = false}}, "LightBake", inVertices); }

// The land behind the title
FIRST_USE(flat, Splash, [] { Draw("Flat", Vertices::Packed); })
FIRST_USE(depths, Splash, [] { DrawOn({.texture = {.holdsDepths = true}}, "Depth", Vertices::Packed); })
FIRST_USE(textured, Splash, [] { Draw("Textured"); })
// The user's own stadium
FIRST_USE(ground, Loading, [] { DrawInGame(Seen::Still, "Textured"); })
FIRST_USE(stands, Loading, [] { DrawInGame(Seen::Still, "World"); })
FIRST_USE(land, Loading, [] { DrawInGame(Seen::Still, "World", Vertices::Packed); })
FIRST_USE(lightOfStands, Loading, [] { Bake(Vertices::Plain); })
FIRST_USE(lightOfLand, Loading, [] { Bake(Vertices::Packed); })
// A match, and a stadium that is turned
FIRST_USE(groundInMotion, Loading, [] { DrawInGame(Seen::Moving, "Textured"); })
FIRST_USE(standsInMotion, Loading, [] { DrawInGame(Seen::Moving, "World"); })
FIRST_USE(landInMotion, Loading, [] { DrawInGame(Seen::Moving, "World", Vertices::Packed); })
FIRST_USE(crowd, Loading, [] { DrawInGame(Seen::Moving, "Crowd"); })
FIRST_USE(footballer, Loading, [] { DrawInGame(Seen::Moving, "Footballer"); })
FIRST_USE(footballerShadow, Loading, [] { DrawInGame(Seen::Moving, "FootballerShadow"); })
FIRST_USE(flags, Loading, [] { DrawInGame(Seen::Moving, "Flags"); })
FIRST_USE(clouds, Loading, [] { DrawInGame(Seen::Moving, "Clouds"); })

}
