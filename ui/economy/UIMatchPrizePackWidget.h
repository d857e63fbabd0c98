#pragma once

#include "ui/framework/UIParticleWidget.h"

class Animator;
class Button;
class Label;
class Slider;

// After a number of matches the club gets a free pack. Shows how many have been played, and lets the user
// claim the pack.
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

    // `inPlayAnimation`: animates the step of the last match, once in a run of the game and only if that
    // match counted.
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

    static inline bool hasPlayedAnimation = false; // static, as a match destroys the home screen
    static inline int32_t shownCount = -1;         // as it was last shown
};
