/*
 * Keeps labels showing the time that is left and calls a function when it runs out.
 * AutoUpdateTimer starts a routine that rewrites the text about once a second until then, or until
 * ObjectsInactive finds no label in view.
 */
#include "app/CountdownLabels.h"

#include "app/UISetters.h"
#include "platform/base/Clock.h"
#include "ui/framework/UIManager.h"

#include <algorithm>

namespace {

Routine UpdateTimer(TimeSpan inTime, std::function<void()> inOnTimerReachZero,
                    std::function<std::string(TimeSpan)> inText, std::vector<Ref<Label>> inLabels) {
    const double start = Clock::GameSeconds();
    GameUtility::SetTextOptional(inLabels, std::string_view(inText(inTime)));
    // The labels are first checked after this wait, so one that is shown later in the same frame
    // doesn't end the countdown.
    co_await EndOfFrame();
    while (!GameUtility::ObjectsInactive(inLabels)) {
        // Counted from the start each time, so late wake-ups don't add up: of 90 s, 88.5 s are
        // left after 1.5 s.
        auto elapsed = static_cast<int64_t>((Clock::GameSeconds() - start) * 1000);
        TimeSpan left = inTime - TimeSpan(elapsed * TimeSpan::ticksPerMillisecond);
        GameUtility::SetTextOptional(inLabels, std::string_view(inText(left)));
        co_await RealSeconds(1);
        // The text is set before this test, so inText must cope with zero and with a negative
        // span.
        if (left.ticks > 0) continue;
        if (inOnTimerReachZero) inOnTimerReachZero();
        co_return;
    }
}

}

void GameUtility::AutoUpdateTimer(TimeSpan inTime, std::function<void()> inOnTimerReachZero,
                                  std::function<std::string(TimeSpan)> inText,
                                  std::vector<Ref<Label>> inLabels) {
    // On the manager, because the widget may be hidden and shown again meanwhile.
    UIManager::instance->StartRoutine(
        UpdateTimer(inTime, std::move(inOnTimerReachZero), std::move(inText), std::move(inLabels)));
}

// True for an empty list too. The countdown then stops without calling inOnTimerReachZero.
bool GameUtility::ObjectsInactive(const std::vector<Ref<Label>>& inLabels) {
    return std::none_of(inLabels.begin(), inLabels.end(), [](const Ref<Label>& label) {
        if (!label || !label->GetObject().IsActiveWithParents()) return false;
        const auto* canvas = label->GetObject().Top().Find<Canvas>();
        return canvas && canvas->IsEnabled();
    });
}
