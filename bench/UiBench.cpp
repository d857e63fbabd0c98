#include "bench/Bench.h"

#include "platform/device/Host.h"
#include "platform/draw/Screen.h"
#include "platform/scene/World.h"

#include <GLES3/gl3.h>

// What one picture over a whole phone's screen takes: the measure for all that is drawn, because it stands
// for the speed of the machine.
BENCH(ui) {
    constexpr int width = 1080, height = 1920;
    World world;
    Host host(world, {.size = {width, height}, .isOffscreen = true});
    auto picture = std::make_shared<Texture>(
        Picture{width, height, std::vector<uint32_t>(static_cast<size_t>(width) * height, 0xFF50A060)});
    auto target = RenderTarget::Window(width, height);
    BatchPainter painter;
    auto fill = [&] {
        target->Begin();
        painter.Begin(width, height);
        painter.Fill(picture, {0, 0, width, height});
        painter.Finish();
        glFinish();
    };

    using Milliseconds = std::chrono::duration<double, std::milli>;
    Milliseconds best = Milliseconds::max();
    for (int i = 0; i < 60; i++) {
        auto start = std::chrono::steady_clock::now();
        fill();
        best = std::min<Milliseconds>(best, std::chrono::steady_clock::now() - start);
    }
    Bench::Print("ui.fill_ms", best.count(), "ms");
}
