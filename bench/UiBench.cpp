/*
 * Times a frame of a gallery scene and a frame of a scrolling list with a thousand rows, both
 * offscreen. The gallery is unloaded before the list is loaded, so its objects don't weigh on the
 * second figure.
 */
#include "bench/Bench.h"
#include "bench/Frames.h"

#include "platform/device/Host.h"
#include "platform/draw/Screen.h"
#include "platform/scene/World.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Label.h"
#include "platform/ui/SceneFile.h"
#include "platform/ui/ScrollView.h"

namespace {

// A league of a thousand clubs.
void FillList(Object& outList) {
    for (int place = 1; place <= 1000; place++) {
        Object& row = SceneFile::Create("ClubRow", outList);
        // The first two labels found must be the place and the name, in this order; at() throws if
        // the row has fewer.
        std::vector<Ref<Label>> labels = row.FindAllBelow<Label>();
        labels.at(0)->SetText(std::to_string(place));
        labels.at(1)->SetText(fmt::format("Club number {}", place));
    }
}

}

BENCH(ui) {
    World world;
    Host host(world, {.size = {Frames::width, Frames::height}, .isOffscreen = true});
    Interface ui(world);
    Bench::Print("ui.fill_ms", Frames::FillMilliseconds(), "ms");

    Scene& gallery = world.LoadNow("Gallery");
    Bench::Print("ui.gallery_ms", Frames::BestMilliseconds(60, [&] { world.Step(); }), "ms");
    // Has to be read before the gallery is unloaded and something else is drawn.
    Bench::Print("ui.draw_calls", static_cast<double>(Screen::Get().DrawCalls()), "");
    world.Unload(gallery);

    Scene& league = world.LoadNow("GalleryList");
    auto& list = *league.Ground().FindBelow<ScrollView>();
    FillList(list.Content().GetObject());
    // Takes the first step with the new rows outside the measurement.
    world.Step();
    Bench::Print("ui.list_ms",
                 Frames::BestMilliseconds(60,
                                          [&] {
                                              list.SetPosition(list.Position() - glm::vec2(0, 0.0005f));
                                              world.Step();
                                          }),
                 "ms");
}
