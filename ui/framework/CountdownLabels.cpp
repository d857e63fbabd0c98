/*
 * Runs label countdowns as routines on the UIManager. A routine owns its label list, while
 * `running` holds only weak pointers to it. A new countdown removes its labels from the older
 * lists, and a list left empty counts as inactive, which ends its routine. The remaining time
 * comes from the clock and not from adding up the waits, so delays don't accumulate.
 */
#include "ui/framework/CountdownLabels.h"

#include "backend/TimeManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

#include <algorithm>

namespace {

using Labels = std::shared_ptr<std::vector<Ref<Label>>>;

std::vector<std::weak_ptr<std::vector<Ref<Label>>>> running;

// Removes the labels from older countdowns, so that two of them don't write to the same label.
void TakeFromOthers(const std::vector<Ref<Label>>& inLabels) {
    // Expired lists go first, because the loop below uses the result of lock() directly.
    std::erase_if(running, [](const auto& each) { return each.expired(); });
    for (auto& each : running)
        std::erase_if(*each.lock(), [&](const auto& label) {
            return std::ranges::find(inLabels, label) != inLabels.end();
        });
}

Routine UpdateTimer(TimeSpan inTime, std::function<void()> inOnTimerReachZero,
                    std::function<std::string(TimeSpan)> inText, Labels inShared) {
    std::vector<Ref<Label>>& inLabels = *inShared;
    const DateTime start = TimeManager::UTCNow(); // the countdown continues while the user is away
    GameUtility::SetTextOptional(inLabels, std::string_view(inText(inTime)));
    // Lets the caller show the labels later in the same frame, before their visibility is first
    // checked.
    co_await EndOfFrame();
    while (!GameUtility::ObjectsInactive(inLabels)) {
        int64_t elapsed = (TimeManager::UTCNow() - start).ticks;
        TimeSpan left = inTime - TimeSpan(elapsed - elapsed % TimeSpan::ticksPerMillisecond);
        GameUtility::SetTextOptional(inLabels, std::string_view(inText(left)));
        co_await RealSeconds(1);
        // `left` dates from before the wait, so the text for zero or less stays for a second
        // before the action runs.
        if (left.ticks > 0) continue;
        if (inOnTimerReachZero) inOnTimerReachZero();
        co_return;
    }
}

}

void GameUtility::AutoUpdateTimer(TimeSpan inTime, std::function<void()> inOnTimerReachZero,
                                  std::function<std::string(TimeSpan)> inText,
                                  std::vector<Ref<Label>> inLabels) {
    // Has to come before push_back, or the new countdown would take its own labels away.
    TakeFromOthers(inLabels);
    auto labels = std::make_shared<std::vector<Ref<Label>>>(std::move(inLabels));
    running.push_back(labels);
    // Started on the manager, because the widget may be hidden and shown again meanwhile.
    UIManager::instance->StartRoutine(
        UpdateTimer(inTime, std::move(inOnTimerReachZero), std::move(inText), std::move(labels)));
}

bool GameUtility::ObjectsInactive(const std::vector<Ref<Label>>& inLabels) {
    return std::none_of(inLabels.begin(), inLabels.end(), [](const Ref<Label>& label) {
        if (!label || !label->GetObject().IsActiveWithParents()) return false;
        // A label can be active while the canvas at the top is disabled, and then it doesn't count
        // as visible.
        const auto* canvas = label->GetObject().Top().Find<Canvas>();
        return canvas && canvas->IsEnabled();
    });
}
