#pragma once

#include "ui/framework/UIScreen.h"

#include <functional>

class Animator;
class Button;
class GridList;
class Label;
class Rectangle;
class ScrollView;
class Slider;
class Toggle;

// The tasks of the day and of the week, which bring rewards and legend points.
class LegendsScreen : public UIScreen {
public:
    COMPONENT(LegendsScreen, UIScreen, challengeToggle, challengeDailyToggle, challengeRefreshTime,
              objectiveGrid, rewardsToggle, challengeContainers, trackContainer, trackBar, trackGrid,
              nextGrid, nextLabel, scrollRect, progressBar, pointsIcon, currentLevel, nextLevel,
              toNextRewardLabel, pointsLabel, legendBundleButton, legendBundleTimerLabel, levelUpAnimator)

    Required<Toggle> challengeToggle, challengeDailyToggle; // the week's, the day's
    Required<Label> challengeRefreshTime;
    Required<GridList> objectiveGrid;
    Required<Toggle> rewardsToggle; // the track that legend points lead along
    std::vector<Ref<Object>> challengeContainers;
    Required<Object> trackContainer;
    Required<Slider> trackBar; // from its first step to the last
    Required<GridList> trackGrid;
    Ref<GridList> nextGrid; // its next steps, below the tasks
    Ref<Label> nextLabel;   // over them
    Required<ScrollView> scrollRect;
    Required<Slider> progressBar; // from one step to the next
    Required<Rectangle> pointsIcon;
    Required<Label> currentLevel, nextLevel, pointsLabel;
    Ref<Label> toNextRewardLabel;   // as long as there is one
    Ref<Button> legendBundleButton; // while it is on offer
    Ref<Label> legendBundleTimerLabel;
    Required<Animator> levelUpAnimator;

    // Gets new tasks where the old ones have run out.
    static void RefreshData(const std::function<void()>& inOnComplete);

    void RefreshEntries(); // of the track
    // Lets `inCount` new points fly in, each of which fills the bar a little. A new level pulses.
    void TriggerPointsParticles(Ref<Rectangle> inSpawn, int32_t inCount);

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;

private:
    void SetupChallenges();
    void ShowNextEntries();
    void ShowPoints(); // all points, including those that still fly in
    void ShowLevel();
    void AddPoint();
    void ScrollToLevel();
    int64_t GetEnd() const;

    bool mShowDailyRewards = true;
    int64_t mShownEnd = -1; // of the listed tasks
    int64_t mRefreshedEnd = -1;
    int32_t mShownPoints = 0; // fewer than there are while some fly in
};

// A button to that screen, with the user's level and the number of rewards to collect.
class UILegendsWidget : public Component {
public:
    COMPONENT(UILegendsWidget, Component, button, currentLevel, nextLevel, pointsLabel, progressBar,
              progressContainer, claimContainers, claimLabel)

    Required<Button> button;
    Required<Label> currentLevel, nextLevel, pointsLabel;
    Required<Slider> progressBar;
    Ref<Object> progressContainer;            // shown while nothing can be collected
    std::vector<Ref<Object>> claimContainers; // shown while something can be collected
    Required<Label> claimLabel;

    void Setup();

protected:
    void Created() override;
};
