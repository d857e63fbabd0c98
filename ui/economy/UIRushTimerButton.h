#pragma once
// Shows work that takes its time: what is left of it, and what it costs to finish it at once. Its owner asks
// the backend, and shows the job again when the answer is there.
//
//     timer->Setup([this] { Rush(false); }, [this] { Rush(true); }); // once
//     timer->ShowJob(*job);
//
// In scenes: <use template="RushTimer" field="timer"/>

#include "backend/TimedJob.h"
#include "economy/AdvertisementManager.h"
#include "platform/scene/Component.h"

#include <functional>
#include <optional>

class Animator;
class Button;
class Image;
class Label;
class Slider;
struct BuildJob;
struct ScoutingJob;
struct TrainingJob;

class UIRushTimerButton : public Component {
public:
    using Action = std::function<void()>;
    // An advert takes some time off, or finishes what takes less than that.
    CLASS_ENUM(WatchAdState, TimeReduction, InstantFinish)

    COMPONENT(UIRushTimerButton, Component, remainingTimeText, rushProgressBar, rushProgressFillImage,
              rushButton, rushCostText, rushContainers, watchAdButton, watchAdTimeText,
              watchAdStateContainers, timerAnimator)

    Ref<Label> remainingTimeText;
    Ref<Slider> rushProgressBar;
    Ref<Image> rushProgressFillImage;
    Ref<Button> rushButton;
    Ref<Label> rushCostText;
    std::vector<Ref<Object>> rushContainers; // shown while it costs something
    Ref<Button> watchAdButton;
    Ref<Label> watchAdTimeText;
    std::vector<Ref<Object>> watchAdStateContainers; // by WatchAdState
    Ref<Animator> timerAnimator;                     // "IntroTimeHalved" after an advert

    void Setup(Action inOnRush, Action inOnWatchAd);
    void ShowJob(const ScoutingJob& inJob);
    void ShowJob(const TrainingJob& inJob);
    void ShowJob(const BuildJob& inJob);
    void AnimateWatchAdRush(); // when the advert's answer is there, before the job is shown again

protected:
    void Created() override;
    void Step() override;

private:
    using AdPlacementType = AdvertisementManager::AdPlacementType;

    void Show(const TimedJob& inJob, AdPlacementType inPlacement, int32_t inReductionSeconds);
    void ShowWatchAdTime();
    void SetWatchAdState(WatchAdState inState);
    void RefreshTimer();
    void RefreshCost();
    void OnRushButton();
    void OnWatchAdButton();
    Routine PlayTimeCut();

    std::optional<TimedJob> mTimedJob;
    AdPlacementType mPlacement = AdPlacementType::DailyVideoRewards;
    TimeSpan mReduction; // by an advert
    WatchAdState mWatchAdState = WatchAdState::TimeReduction;
    Action OnRush;
    Action OnWatchAd;
};
