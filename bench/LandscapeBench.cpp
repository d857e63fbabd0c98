/*
 * Follows generated land through two benchmarks. The first generates it from many seeds, places
 * its meshes in a scene and counts what one picture draws, while the second bakes light onto such
 * land and compares that with plain fills. Work that comes in slices is timed slice by slice, and
 * the longest is reported beside the sum, since it limits how smooth a frame can be.
 */
#include "bench/Bench.h"
#include "bench/Frames.h"

#include "data/Database.h"
#include "platform/device/Host.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Light.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/VertexBuffer.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"
#include "stadium/world/light/RuntimeLightmapper.h"
#include "stadium/world/scenery/LandMeshes.h"

#include <numeric>

// The land of a town, from its seed to the first picture.
BENCH(landscape) {
    World world;
    // The host comes before any measurement, because BestMilliseconds calls glFinish, which needs
    // a graphics context.
    Host host(world, {.size = {1080, 1080}, .isOffscreen = true});
    Database<SceneryTileDatabase> database("SceneryTileDatabase");
    SceneryPipeline pipeline(*database);
    SceneryPipeline::Request request{.seed = 1, .urbanValue = 0.6f, .standLevels = {1, 1, 1, 1, 1, 1, 1, 1}};
    std::optional<SceneryPipeline::Landscape> landscape;
    double longest = 0;
    // Each seed is generated once, and the slowest of the hundred is the figure. Afterwards
    // landscape holds the land of seed 99, which the rest of this benchmark places and draws.
    for (int seed = 0; seed < 100; seed++) {
        request.seed = seed;
        longest = std::max(
            longest, Frames::BestMilliseconds(1, [&] { landscape.emplace(pipeline.Generate(request)); }));
    }
    Bench::Print("landscape.generate_ms", longest, "ms");

    Scene& scene = world.LoadNow("Landscape");
    Object& land = scene.AddRoot("land");
    double all = 0;
    // Used again from here on, now for the longest slice of placing instead of generating.
    longest = 0;
    auto measure = [&](auto work) {
        double taken = Frames::BestMilliseconds(1, work);
        longest = std::max(longest, taken);
        all += taken;
    };
    std::optional<LandMeshes> meshes;
    measure([&] { meshes.emplace(*landscape); });
    // MakeNext hands out one part for each call, so every part is a slice of its own, including
    // its object and renderer.
    for (size_t i = 0; i < LandMeshes::count; i++)
        measure([&] {
            auto& renderer = land.AddChild("part").Add<MeshRenderer>();
            renderer.SetMesh(meshes->MakeNext()->mesh);
            renderer.materials = {"World"};
            renderer.GetMesh()->GetBounds(); // on the graphics card from here on
        });
    Bench::Print("landscape.place_ms", all, "ms");
    Bench::Print("landscape.longest_slice_ms", longest, "ms");

    auto& camera = scene.AddRoot("camera").Add<Camera>();
    Transform& view = camera.GetObject().GetTransform();
    view.SetAngles({42, 20, 0});
    // Forward depends on the angles, so they are set first. Moving back 900 along the line of
    // sight keeps the origin in the middle of the picture, well within the farthest distance of
    // 3000.
    view.position = view.Forward() * -900.0f;
    camera.farthest = 3000;
    camera.target = std::make_shared<RenderTarget>(1080, 1080, RenderTarget::Options{.hasDepth = true});
    world.Step();
    camera.Render();
    // The counters in drawn keep adding up, so one picture is the difference between two readings.
    // The picture before this reading is left out, so what only a first picture draws does not
    // count.
    VertexBuffer::Amount before = VertexBuffer::drawn;
    camera.Render();
    Bench::Print("landscape.draw_calls", static_cast<double>(VertexBuffer::drawn.calls - before.calls), "");
    Bench::Print("landscape.triangles", static_cast<double>(VertexBuffer::drawn.triangles - before.triangles),
                 "");
}

// The light of the same land, on the middle level of quality.
BENCH(bake) {
    World world;
    Host host(world, {.size = {1080, 1080}, .isOffscreen = true});
    Scene& scene = world.LoadNow("Landscape");
    Database<SceneryTileDatabase> database("SceneryTileDatabase");
    SceneryPipeline pipeline(*database);
    auto landscape =
        pipeline.Generate({.seed = 1, .urbanValue = 0.6f, .standLevels = {1, 1, 1, 1, 1, 1, 1, 1}});
    Object& land = scene.AddRoot("land");
    constexpr auto quality = RuntimeLightmapper::Quality::Medium;
    // The same size goes to LandMeshes below, so that the charts are laid out for the lightmap
    // they will be used with.
    RuntimeLightmapper::Land light{.size = RuntimeLightmapper::GetLightmapSize(quality)};
    std::optional<LandMeshes> meshes;
    // In the game another thread does this.
    Bench::Print("bake.layout_ms",
                 Frames::BestMilliseconds(1, [&] { meshes.emplace(landscape, light.size); }), "ms");
    // Ends when MakeNext returns null. The charts are added in the order in which the parts become
    // children of the land, one entry for each part.
    while (auto part = meshes->MakeNext()) {
        auto& renderer = land.AddChild("part").Add<MeshRenderer>();
        renderer.SetMesh(part->mesh);
        renderer.materials = {"World"};
        light.charts.push_back(part->charts);
    }
    Object& sun = land.AddChild("sun");
    sun.GetTransform().SetAngles({35, 84, 0});
    sun.Add<Light>();
    world.Step();

    auto& lightmapper = land.Add<RuntimeLightmapper>();
    lightmapper.sun = Ref<Object>(sun);
    lightmapper.shadowMapSize = RuntimeLightmapper::GetShadowMapSize(quality);
    // The charts are moved out of light, so it must not be read after this.
    lightmapper.SetLand(std::move(light));
    // The first round includes the building of shaders.
    double all = 0;
    for (const char* round : {"first_", ""}) {
        std::vector<double> slices;
        // One Advance is one slice, and the last call, which returns false, is kept too. The sun
        // figure below reads the first two slices, so a bake has to take at least two.
        for (bool isUnderWay = true; isUnderWay;)
            slices.push_back(Frames::BestMilliseconds(1, [&] { isUnderWay = lightmapper.Advance(); }));
        all = std::accumulate(slices.begin(), slices.end(), 0.0);
        Bench::Print(fmt::format("bake.{}ms", round), all, "ms");
        Bench::Print(fmt::format("bake.{}longest_slice_ms", round), std::ranges::max(slices), "ms");
        // What the sun sees; the rest is light for each texel.
        Bench::Print(fmt::format("bake.{}sun_ms", round), slices[0] + slices[1], "ms");
        // The sun turns from 84 to 85 degrees and the bake starts again for the second round.
        // After that round one more bake is started, but nothing advances it.
        sun.GetTransform().SetAngles({35, 85, 0});
        lightmapper.StartBake();
    }

    int size = RuntimeLightmapper::GetLightmapSize(quality);
    auto picture = std::make_shared<Texture>(Picture{1, 1, {0xFF50A060}});
    RenderTarget target(size, size);
    BatchPainter painter;
    // Fills a target of the lightmap's size with one colour, as a measure of how fast the machine
    // draws.
    double fill = Frames::BestMilliseconds(10, [&] {
        target.Begin();
        painter.Begin(size, size);
        painter.Fill(picture, {0, 0, size, size});
        painter.Finish();
    });
    Bench::Print("bake.fill_ms", fill, "ms");
    // The sum is that of the second round, as each round overwrites it. A bake of 300 ms beside a
    // fill of 0.5 ms would give 600, a figure that depends less on the machine than milliseconds
    // do.
    Bench::Print("bake.fills", all / fill, "");
}
