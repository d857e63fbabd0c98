#pragma once

#include "ui/framework/UIParticleWidget.h"

class Animator;
class Button;
class Label;
class Slider;

// After so many matches there is a pack for free: how many it has been, and the way to it.
class UIMatchPrizePackWidget : public Component {
public:
    COMPONENT(UIMatchPrizePackWidget, Component, matchesCountLabel, matchesTargetLabel, textHelpLabel,
              matchCountAnimator, fillbar, claimButton, claimContainer, regularContainer, particleData)
    Required<Label> matchesCountLabel, matchesTargetLabel;
    Ref<Label> textHelpLabel;
    Required<Animator> matchCountAnimator;
    Required<Slider> fillbar;
    Required<Button> claimButton;
    Required<Object> claimContainer; // once it can be claimed
    std::vector<Ref<Object>> regularContainer;
    TriggerInformation particleData; // what flies into the bar

    // With the flag, the step of the last match is seen: once in a run, and only if there was one.
    void Setup(bool inPlayAnimation);
    void TriggerParticles(); // by the animation

protected:
    void Created() override;

private:
    void OnClaimButton();
    void PlayFillbarAnimation();
    Routine Fill();
    void ShowCount(int32_t inCount);
    void ShowCurrent();
    Routine ShowStep();

    static inline bool hasPlayedAnimation = false; // the home screen is gone during a match
    static inline int32_t shownCount = -1;         // as it was last shown
};
