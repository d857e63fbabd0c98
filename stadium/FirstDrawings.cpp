#include "platform/draw/CommandBuffer.h"
#include "platform/draw/FirstUse.h"

namespace {

// Drivers tell apart what is drawn on, and textures whose sizes are powers of two.
constexpr int width = 60, height = 40;

void DrawOn(const RenderTarget::Options& inTarget, const char* inMaterial) {
    auto triangle = std::make_shared<Mesh>();
    triangle->AddFace({{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}}, 0xFFFFFFFF);
    auto makeTexture = [](Texture::Options options) {
        return std::make_shared<Texture>(width, width, options);
    };
    ShaderValues values;
    values.Set("_SunShadow", makeTexture({.holdsDepths = true}));
    values.Set("_LightmapTex", makeTexture({.isMultiplied = false}));
    // As wide as a power of two, like the pitch
    values.Set("_BaseMap", std::make_shared<Texture>(64, height, Texture::Options{.hasMipmaps = true}));
    for (const char* numbers : {"_Figures", "_Seats"})
        values.Set(numbers, makeTexture({.holdsNumbers = true}));
    CommandBuffer buffer;
    buffer.SetTarget(std::make_shared<RenderTarget>(width, height, inTarget));
    buffer.ClearDepth();
    buffer.SetCamera(glm::mat4(1), glm::mat4(1));
    buffer.Draw(triangle, 0, glm::mat4(1), Material::Get(inMaterial), values);
    buffer.Execute();
}

void Draw(const char* inMaterial) { DrawOn({.hasDepth = true, .samples = 4}, inMaterial); }

// The land behind the title
FIRST_USE(flat, Splash, [] { Draw("Flat"); })
FIRST_USE(textured, Splash, [] { Draw("Textured"); })
// The user's own ground
FIRST_USE(world, Loading, [] { Draw("World"); })
FIRST_USE(lightBake, Loading, [] { DrawOn({.texture = {.isMultiplied = false}}, "LightBake"); })
// A match
FIRST_USE(crowd, Loading, [] { Draw("Crowd"); })
FIRST_USE(footballer, Loading, [] { Draw("Footballer"); })
FIRST_USE(footballerShadow, Loading, [] { Draw("FootballerShadow"); })
FIRST_USE(flags, Loading, [] { Draw("Flags"); })
FIRST_USE(clouds, Loading, [] { Draw("Clouds"); })

}
