#include "bench/Bench.h"

#include "platform/device/Host.h"
#include "platform/draw/Screen.h"
#include "platform/scene/World.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Label.h"
#include "platform/ui/SceneFile.h"
#include "platform/ui/ScrollView.h"

#include <GLES3/gl3.h>

namespace {

constexpr int width = 1080, height = 1920;

template <class Work> double BestMilliseconds(int inRounds, Work inWork) {
    std::chrono::duration<double, std::milli> best = decltype(best)::max();
    for (int i = 0; i < inRounds; i++) {
        auto start = std::chrono::steady_clock::now();
        inWork();
        glFinish();
        best = std::min<decltype(best)>(best, std::chrono::steady_clock::now() - start);
    }
    return best.count();
}

// A league of a thousand clubs.
void FillList(Object& outList) {
    for (int place = 1; place <= 1000; place++) {
        Object& row = SceneFile::Create("ClubRow", outList);
        std::vector<Ref<Label>> labels = row.FindAllBelow<Label>();
        labels.at(0)->SetText(std::to_string(place));
        labels.at(1)->SetText(fmt::format("Club number {}", place));
    }
}

}

// Whole frames of screens, beside one picture over the whole screen: that is the measure for all that is drawn,
// because it stands for the speed of the machine.
BENCH(ui) {
    World world;
    Host host(world, {.size = {width, height}, .isOffscreen = true});
    Interface ui(world);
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

    Bench::Print("ui.fill_ms", BestMilliseconds(60, fill), "ms");

    Scene& gallery = world.LoadNow("Gallery");
    Bench::Print("ui.gallery_ms", BestMilliseconds(60, [&] { world.Step(); }), "ms");
    Bench::Print("ui.draw_calls", static_cast<double>(Screen::Get().DrawCalls()), "");
    world.Unload(gallery);

    Scene& league = world.LoadNow("GalleryList");
    auto& list = *league.Ground().FindBelow<ScrollView>();
    FillList(list.Content().GetObject());
    world.Step();
    Bench::Print("ui.list_ms", BestMilliseconds(60, [&] {
                     list.SetPosition(list.Position() - glm::vec2(0, 0.0005f));
                     world.Step();
                 }),
                 "ms");
}
