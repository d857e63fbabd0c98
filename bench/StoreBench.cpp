#include "bench/Bench.h"
#include "bench/CareerOnScreen.h"

#include "platform/ui/ScrollView.h"
#include "ui/economy/StoreScreen.h"

// From the tap on the tab to the first frame with all that is sold, and a frame while it scrolls.
BENCH(store) {
    CareerOnScreen game;
    game.Pass(60);
    Bench::Print("ui.fill_ms", Frames::FillMilliseconds(), "ms");
    Bench::Print("store.open_ms",
                 Frames::BestMilliseconds(1,
                                          [&] {
                                              UIManager::instance->ChangeScreen<StoreScreen>(true);
                                              game.Frame();
                                          }),
                 "ms");
    game.Pass(60);
    ScrollView& scroll = *UIManager::instance->GetScreen<StoreScreen>()->scroll;
    float place = 0;
    Bench::Print("store.scroll_frame_ms",
                 Frames::BestMilliseconds(60,
                                          [&] {
                                              scroll.SetPosition({0, place += 1.0f / 60});
                                              game.Frame();
                                          }),
                 "ms");
}
