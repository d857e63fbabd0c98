/*
 * Measures three actions in the stadium builder: opening its screen, showing the panel of a stand
 * and asking for another landscape. One helper carries out the action inside the first frame and
 * steps the world until a condition holds, adding up processor time. The order matters, because
 * the later actions use the screen that the first one opens.
 */
#include "bench/Bench.h"
#include "bench/CareerOnScreen.h"

#include "platform/ui/Button.h"
#include "stadium/world/StadiumScene.h"
#include "ui/stadium/StadiumUpgradeScreen.h"
#include "ui/stadium/UIStadiumUpgradeLocationsPanel.h"

#include <ctime>

namespace {

// Processor time of this thread, whatever else the machine does.
double WorkMilliseconds() {
    // Only this thread is counted, so work that other threads do is missing from the figures.
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

}

// How long the builder works until a choice can be seen, and its longest frame. Drawing the picture itself is
// measured by `bench stadium`.
BENCH(builder) {
    CareerOnScreen career;
    career.host->drawsEachFrame = false;
    const auto& stadium = *ArtSceneManager::instance->GetScene<StadiumScene>();
    auto screen = [] { return UIManager::instance->GetScreen<StadiumUpgradeScreen>(); };
    auto measure = [&](const std::string& inName, std::function<void()> inAct, auto inIsShown) {
        double longest = 0, sum = 0;
        // At least one frame is measured, even for "stand", whose condition is true at once.
        do {
            double start = WorkMilliseconds();
            // The exchange empties inAct, so the action runs in the first frame only and its cost
            // counts there.
            if (auto act = std::exchange(inAct, nullptr)) act();
            // Unlike CareerOnScreen::Frame, this does not wait for background workers first, so
            // frames go by while they are busy.
            Clock::Pass(1.0 / 60);
            career.world->Step();
            double taken = WorkMilliseconds() - start;
            longest = std::max(longest, taken);
            sum += taken;
        } while (!inIsShown());
        Bench::Print("builder." + inName + "_ms", sum, "ms");
        Bench::Print("builder." + inName + "_longest_frame_ms", longest, "ms");
        // Two seconds of game time pass outside the figures before the next action.
        career.Pass(120);
    };
    using State = StadiumUpgradeScreen::State;
    measure(
        "open", [] { UIManager::instance->ChangeScreen<StadiumUpgradeScreen>(true); },
        [&] { return screen() && UIManager::instance->CurrentScreen() == screen() && stadium.IsReady(); });
    measure(
        "stand", [&] { screen()->ShowUpgradePanel(Direction::North, true); }, [] { return true; });
    screen()->SetState(State::Main, true);
    screen()->SetState(State::ChangeLandscape, false);
    career.Pass(120);
    measure(
        "landscape", [&] { screen()->locationsPanel->regenerateButton->onClick(); },
        [&] { return stadium.IsReady(); });
}
