// Draws landscapes from above, to see whether one would like to live there:
//
//     landscape [--biome Desert] [--urban 0.7] [--columns 8] [--zoom 3] [--baked] SEED...      makes
//     build/pictures/landscape.png
//
// Several seeds stand beside each other. Without --biome and --urban each is of another kind.
// With --baked in the light that the game bakes.

#include "data/Database.h"
#include "platform/base/Clock.h"
#include "platform/device/Host.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Light.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Picture.h"
#include "platform/draw/Screen.h"
#include "platform/draw/SunShadow.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"
#include "stadium/world/light/RuntimeLightmapper.h"
#include "stadium/world/scenery/FarLand.h"
#include "stadium/world/scenery/LandMeshes.h"
#include "stadium/world/scenery/SceneryVehiclesController.h"

#include <cstdio>
#include <cstring>

namespace {

// A biome or urban value that isn't set is chosen by the seed's place in the list, in main.
struct Options {
    std::optional<Biome> biome;
    std::optional<float> urbanValue;
    int columns = 8;
    float zoom = 1;
    bool isBaked = false;
    std::vector<int32_t> seeds;
};

// Gives nothing for an unknown option, an unknown biome or a list without seeds. An option that
// lacks its value as the last word falls through to the "--" test and is refused there too. A word
// such as -5 has a single dash and counts as a seed.
std::optional<Options> Read(int inCount, char** inWords) {
    Options options;
    for (int i = 1; i < inCount; i++) {
        std::string word = inWords[i];
        bool hasNext = i + 1 < inCount;
        if (word == "--biome" && hasNext) {
            options.biome = ValueOf<Biome>(inWords[++i]);
            if (!options.biome) return {};
        } else if (word == "--urban" && hasNext) {
            options.urbanValue = std::strtof(inWords[++i], nullptr);
        } else if (word == "--columns" && hasNext) {
            options.columns = std::max(1, std::atoi(inWords[++i]));
        } else if (word == "--zoom" && hasNext) {
            options.zoom = std::max(1.0f, std::strtof(inWords[++i], nullptr));
        } else if (word == "--baked") {
            options.isBaked = true;
        } else if (word.starts_with("--")) {
            return {};
        } else {
            options.seeds.push_back(std::atoi(inWords[i]));
        }
    }
    return options.seeds.empty() ? std::nullopt : std::optional(options);
}

// Copies row by row without clipping, so the picture must fit into the sheet at the given corner.
void Paste(Picture& outSheet, const Picture& inPicture, int inX, int inY) {
    for (int y = 0; y < inPicture.height; y++)
        std::copy_n(&inPicture.pixels[static_cast<size_t>(y * inPicture.width)], inPicture.width,
                    &outSheet.pixels[static_cast<size_t>((inY + y) * outSheet.width + inX)]);
}

// As the stadium's country is shown in the game, with its traffic and its sun.
Object& AddLand(Scene& ioScene, const SceneryPipeline::Landscape& inLandscape, int32_t inSeed,
                bool inIsBaked) {
    Object& land = ioScene.AddRoot("land");
    constexpr int lightSize = RuntimeLightmapper::GetLightmapSize(RuntimeLightmapper::Quality::VeryHigh);
    // A size of 0 stands for land without baked light; the meshes are made for the same size.
    RuntimeLightmapper::Land light{.size = inIsBaked ? lightSize : 0};
    LandMeshes meshes(inLandscape, light.size);
    // Parts come one at a time until there is none left. The charts keep the order in which the
    // parts were added, one entry for each, while the lamps of all parts are joined in one list.
    while (auto part = meshes.MakeNext()) {
        auto& renderer = land.AddChild("part").Add<MeshRenderer>();
        renderer.SetMesh(part->mesh);
        renderer.materials = {"World"};
        light.charts.push_back(part->charts);
        light.lamps.insert(light.lamps.end(), part->lamps.begin(), part->lamps.end());
    }
    std::vector<std::shared_ptr<Mesh>> farMeshes = MakeFarWoods(inLandscape, inSeed);
    farMeshes.push_back(MakeFarLand(inLandscape, inSeed));
    for (auto& mesh : farMeshes) {
        auto& far = land.AddChild("far").Add<MeshRenderer>();
        far.SetMesh(mesh);
        far.materials = {"World"};
    }
    auto& traffic = land.AddChild("traffic").Add<SceneryVehiclesController>();
    traffic.materials = {"World"};
    traffic.Setup(inSeed, RoadNode::CalculateWaypoints(inLandscape.map), {-300, 0, -300});
    Object& sun = land.AddChild("sun");
    sun.GetTransform().SetAngles({35, 84, 0});
    sun.Add<Light>();
    sun.Add<SunShadow>().reach = 430;
    inLandscape.tint->Show(Screen::Get().values);
    World::Get().Step();
    if (inIsBaked) {
        auto& lightmapper = land.Add<RuntimeLightmapper>();
        lightmapper.sun = Ref<Object>(sun);
        lightmapper.SetLand(std::move(light));
        // Baking goes on in steps; the loop finishes it, or the picture would be taken with the
        // light half done.
        while (lightmapper.Advance()) {
        }
    }
    return land;
}

}

int main(int inCount, char** inWords) {
    auto options = Read(inCount, inWords);
    if (!options) {
        std::fprintf(stderr,
                     "landscape [--biome Desert] [--urban 0.7] [--columns 8] [--zoom 3] [--baked] SEED...\n");
        return 2;
    }
    // A fixed date and a clock that moves only by hand keep the time of day out of the differences
    // between two runs.
    Clock::StepByHand(DateTime(2026, 1, 1));
    World world;
    // The host's own size doesn't matter here, since the camera draws into a target of its own.
    Host host(world, {.size = {64, 64}, .isOffscreen = true});
    Scene& scene = world.LoadNow("Landscape");

    int count = static_cast<int>(options->seeds.size());
    // The division rounds up: 10 seeds in 8 columns give (10 + 7) / 8 = 2 rows. Fewer seeds than
    // columns make the sheet narrower.
    int columns = std::min(options->columns, count), rows = (count + columns - 1) / columns;
    // A single landscape gets 1600x1200 pixels, several get 480x360 each.
    int width = count == 1 ? 1600 : 480, height = width * 3 / 4;
    Object& eye = scene.AddRoot("camera");
    eye.GetTransform().SetAngles({42, 20, 0});
    // Steps back 900 along the view from a point near the origin, which so stays in the middle of
    // the picture at any angles. They must be set before Forward is asked for.
    eye.GetTransform().position = eye.GetTransform().Forward() * -900.0f + glm::vec3(0, 0, -20);
    auto& camera = eye.Add<Camera>();
    // Zooming narrows the view and leaves the camera where it is: a zoom of 3 gives about 12.7
    // degrees.
    camera.fieldOfView = 38 / options->zoom;
    camera.nearest = 100;
    camera.farthest = 3000;
    camera.background = {0.66f, 0.8f, 0.82f, 1};
    camera.target =
        std::make_shared<RenderTarget>(width, height, RenderTarget::Options{.hasDepth = true, .samples = 4});

    Picture sheet{.width = columns * width, .height = rows * height};
    sheet.pixels.resize(static_cast<size_t>(sheet.width * sheet.height));
    Database<SceneryTileDatabase> database("SceneryTileDatabase");
    SceneryPipeline pipeline(*database);
    constexpr float urbanValues[] = {0.1f, 0.5f, 0.9f};
    for (int i = 0; i < count; i++) {
        SceneryPipeline::Request request{.seed = options->seeds[static_cast<size_t>(i)]};
        // The biome changes with each seed and the urban value after every third, so nine seeds
        // show all pairs. The fifth, i = 4, gets biome 2 and 0.5; the tenth begins again with
        // biome 1 and 0.1.
        request.biome = options->biome.value_or(static_cast<Biome>(1 + i % 3));
        request.urbanValue = options->urbanValue.value_or(urbanValues[i / 3 % 3]);
        auto landscape = pipeline.Generate(request);
        std::printf("%d: %s, %s, %s\n", request.seed, NameOf(request.biome).c_str(),
                    NameOf(landscape.map.category).c_str(), NameOf(*landscape.feature).c_str());
        Object& land = AddLand(scene, landscape, request.seed, options->isBaked);
        camera.Render();
        // The target is used again for the next seed, so its pixels are copied out now. With 8
        // columns, i = 9 lands at x = 480, y = 360.
        Paste(sheet, camera.target->Read(0, 0, width, height), i % columns * width, i / columns * height);
        // Destroyed at once, or the next picture would show this land as well.
        land.DestroyNow();
    }
    SavePng(sheet, "build/pictures/landscape.png");
    std::printf("build/pictures/landscape.png\n");
}
