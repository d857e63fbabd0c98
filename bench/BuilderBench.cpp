#include "bench/Bench.h"
#include "bench/CareerOnScreen.h"

#include "platform/ui/Button.h"
#include "stadium/world/StadiumScene.h"
#include "ui/stadium/StadiumUpgradeScreen.h"
#include "ui/stadium/UIStadiumUpgradeLocationsPanel.h"

// What is chosen in the builder has to be seen within a quarter of a second, in frames that don't stutter.
BENCH(builder) {
    CareerOnScreen career;
    Bench::Print("ui.fill_ms", Frames::FillMilliseconds(), "ms");
    const auto& stadium = *ArtSceneManager::instance->GetScene<StadiumScene>();
    auto screen = [] { return UIManager::instance->GetScreen<StadiumUpgradeScreen>(); };
    // As they come, without waiting for what is made beside them.
    auto measure = [&](const std::string& inName, auto inAct, auto inIsShown) {
        Frames::BestMilliseconds(1, [] {}); // what was asked of the driver before
        double longest = 0, sum = 0;
        bool isShown = false;
        for (int left = 5; left > 0; left -= isShown ? 1 : 0) {
            double taken = Frames::BestMilliseconds(1, [&] {
                if (inAct) std::exchange(inAct, nullptr)();
                Clock::Pass(1.0 / 60);
                career.world->Step();
            });
            longest = std::max(longest, taken);
            if (!isShown) sum += taken;
            isShown = isShown || inIsShown();
        }
        Bench::Print("builder." + inName + "_ms", sum, "ms");
        Bench::Print("builder." + inName + "_longest_frame_ms", longest, "ms");
    };
    using State = StadiumUpgradeScreen::State;
    std::function<void()> open = [] { UIManager::instance->ChangeScreen<StadiumUpgradeScreen>(true); };
    measure("open", open, [&] { return screen() && UIManager::instance->CurrentScreen() == screen() && stadium.IsReady(); });
    career.Pass(120);
    std::function<void()> upgrade = [&] { screen()->ShowUpgradePanel(Direction::North, true); };
    measure("stand", upgrade, [] { return true; });
    career.Pass(120);
    screen()->SetState(State::Main, true);
    career.Pass(120);
    screen()->SetState(State::ChangeLandscape, false);
    career.Pass(120);
    std::function<void()> draw = [&] { screen()->locationsPanel->regenerateButton->onClick(); };
    measure("landscape", draw, [&] { return stadium.IsReady(); });
}
