/*
 * Shows the progress towards the free match pack and lets the user claim it. Setup either draws
 * the saved state at once or, after a match that counted, draws the step before it and starts
 * ShowStep. From there control passes through the animator to TriggerParticles, and each
 * particle's end starts Fill, which finishes with ShowCurrent. The static shownCount and
 * hasPlayedAnimation outlast the widget and decide whether a step is animated.
 */
#include "ui/economy/UIMatchPrizePackWidget.h"

#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/Team.h"
#include "economy/FreeRewardManager.h"
#include "economy/FreeRewardUserData.h"
#include "platform/base/Clock.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Methods.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIMatchPrizePackWidget)
COMPONENT_METHOD(UIMatchPrizePackWidget, TriggerParticles)

namespace {

const FreeRewardUserData& GetRewards() { return *BaseGameManager::GetTeam().data->freeRewardUserData; }

// The lower bound of 1 prevents a division by zero when the target is 0. With 3 matches of 5 the
// share is 0.6.
float GetShare(int32_t inCount) {
    return static_cast<float>(inCount) / static_cast<float>(std::max(1, GetRewards().matchPrizeTarget));
}

}

void UIMatchPrizePackWidget::Created() {
    claimButton->onClick.ListenAlways([this] { OnClaimButton(); });
    particleData.targetTransform = Rectangle::Of(fillbar->GetObject());
    particleData.OnParticleDestroy = [self = Ref(*this)] {
        if (self) self->PlayFillbarAnimation();
    };
    claimContainer->SetActive(false);
}

void UIMatchPrizePackWidget::Setup(bool inPlayAnimation) {
    int32_t count = GetRewards().matchPrizeCount;
    // The new count is stored before any return, so a step that isn't animated now won't be taken
    // for a new one later. The initial -1 keeps the first call of a run from animating.
    int32_t before = std::exchange(shownCount, count);
    bool hasGrown = before >= 0 && before < count;               // some kinds of match don't count
    // With a target of 5, a count of 5 gives 4 >= 5, so the match that earns the pack is animated.
    // A count of 6 gives 5 >= 5 and is drawn at once.
    bool wasEarned = count - 1 >= GetRewards().matchPrizeTarget; // the pack was already on offer
    if (!inPlayAnimation || !hasGrown || hasPlayedAnimation || wasEarned) return ShowCurrent();
    ShowCount(count - 1);
    fillbar->SetValue(GetShare(count - 1));
    StartRoutine(ShowStep());
}

// Waits until the home screen is in view, as its animations stand still before that. The particles would fly
// over an open dialog or tutorial: then the animation is left for another match.
Routine UIMatchPrizePackWidget::ShowStep() {
    constexpr float seconds = 0.8f;
    co_await Seconds(seconds);
    // If something is in the way the flag stays false, but shownCount has already moved on, so it
    // takes another match that counts to try again.
    hasPlayedAnimation =
        !uiServices.isTutorialShowing() && !UIManager::instance->dialogBoxManager->IsShowingAnyDialog(true);
    if (!hasPlayedAnimation) co_return ShowCurrent();
    matchCountAnimator->SetTrigger("IncreaseMatchCount");
}

void UIMatchPrizePackWidget::ShowCount(int32_t inCount) {
    constexpr int32_t helpText = 10001470;
    int32_t target = GetRewards().matchPrizeTarget;
    matchesCountLabel->SetText(std::to_string(inCount));
    matchesTargetLabel->SetText(std::to_string(target));
    GameUtility::SetTextOptional(textHelpLabel, Localisation::Localise(helpText, {.intValue1 = target}));
}

void UIMatchPrizePackWidget::ShowCurrent() {
    const FreeRewardUserData& rewards = GetRewards();
    bool isEarned = rewards.matchPrizeCount >= rewards.matchPrizeTarget;
    ShowCount(rewards.matchPrizeCount);
    fillbar->SetValue(GetShare(rewards.matchPrizeCount));
    claimContainer->SetActive(isEarned);
    GameUtility::SetActive(regularContainer, !isEarned);
}

void UIMatchPrizePackWidget::TriggerParticles() {
    if (auto& particles = UIManager::instance->navigation->particleWidget)
        particles->TriggerParticlesGained(particleData);
}

void UIMatchPrizePackWidget::PlayFillbarAnimation() {
    if (GetObject().IsActiveWithParents()) StartRoutine(Fill());
}

// Each particle that arrives starts one; all end at the same.
Routine UIMatchPrizePackWidget::Fill() {
    constexpr float seconds = 0.5f;
    int32_t count = GetRewards().matchPrizeCount;
    float from = GetShare(count - 1), to = GetShare(count);
    for (float time = 0; time < seconds; time += Clock::FrameSeconds()) {
        fillbar->SetValue(from + (to - from) * time / seconds);
        co_await NextFrame();
    }
    // The loop stops before the full share is reached. This sets the exact value, and only now the
    // new number and, if earned, the claim button's container.
    ShowCurrent();
}

void UIMatchPrizePackWidget::OnClaimButton() {
    Game::instance->freeRewardManager->RequestMatchPrizePack([self = Ref(*this)] {
        if (self) self->Setup(false);
    });
}
