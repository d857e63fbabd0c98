#include "bench/Bench.h"
#include "bench/CareerOnScreen.h"

#include "career/Game.h"
#include "platform/draw/Screen.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/Toggle.h"
#include "tools/match/RunningMatch.h"
#include "ui/framework/Screens.h"
#include "ui/match/MatchScreen.h"

namespace {

using MatchState = MatchManager::MatchState;

// Seconds from the press to the final whistle. A frame takes as long as its work, and at least as on a phone.
double SkipToTheEnd(World& ioWorld) {
    MatchManager& match = *Game::instance->matchManager;
    match.OnSkipToEnd();
    UIManager::instance->GetScreen<MatchScreen>()->SetPanel(MatchScreen::Panel::SkipMatch);
    constexpr double frameSeconds = 1.0 / 60;
    double begin = Clock::RealSeconds();
    while (match.GetMatchState() != MatchState::MatchFinished) {
        auto start = std::chrono::steady_clock::now();
        ioWorld.Step();
        std::chrono::duration<double> taken = std::chrono::steady_clock::now() - start;
        std::this_thread::sleep_for(std::chrono::duration<double>(frameSeconds) - taken);
        Clock::Pass(std::max(taken.count(), frameSeconds));
    }
    return Clock::RealSeconds() - begin;
}

}

// Whole frames of the game at 60 a second, with all that it does in them.
BENCH(frame) {
    CareerOnScreen game;
    Bench::Print("ui.fill_ms", Frames::FillMilliseconds(), "ms");
    RunningMatch::Start();
    game.WaitFor(UIManager::Screen::MatchScreen);
    // The slower half of the frames is left out, as other programs may have slowed it down.
    auto measure = [&](const char* inName, int inCount) {
        std::vector<double> frames;
        for (int i = 0; i < inCount; i++) {
            game.WaitForWorkers();
            frames.push_back(Frames::BestMilliseconds(1, [&] { game.Frame(); }));
        }
        std::ranges::sort(frames);
        Bench::Print(inName, frames[frames.size() / 4], "ms");
    };
    measure("frame.match_ms", 600);
    Bench::Print("frame.match_draw_calls", static_cast<double>(Screen::Get().DrawCalls()), "");
    auto& screen = *UIManager::instance->GetScreen<MatchScreen>();
    screen.SetPanel(MatchScreen::Panel::Squad);
    measure("frame.squad_panel_ms", 100);
    screen.SetPanel(MatchScreen::Panel::Match);
    screen.statisticsToggle->SetValue(true);
    measure("frame.statistics_ms", 100);
    screen.statisticsToggle->SetValue(false);
    Bench::Print("match.skip_s", SkipToTheEnd(*game.world), "s");
}
