#pragma once

#include "ui/competitions/ViewedCompetition.h"
#include "ui/framework/UIScreen.h"

class Button;
class Label;
class UICompetitionsData;
class UIKnockoutWidget;

// The draw of a cup. Set the cup with SetupCompetition before opening it.
class CupScreen : public UIScreen {
public:
    using Competition = CompetitionsDatabase::Competition;

    COMPONENT(CupScreen, UIScreen, knockoutWidget, competitionsData, toggleContainers, groupStageButton,
              waitingForResultsContainer, drawTimerText)
    Required<UIKnockoutWidget> knockoutWidget;
    std::vector<Ref<UICompetitionsData>> competitionsData;
    std::vector<Ref<Object>> toggleContainers; // between groups and knockout, where there are groups
    Ref<Button> groupStageButton;
    Ref<Object> waitingForResultsContainer; // shown until the draw
    Ref<Label> drawTimerText;

    // `isMatchFlow`: the continue button leads to the user's next match.
    void SetupCompetition(Competition inCompetition, bool isMatchFlow = false) {
        mCompetition = inCompetition;
        mIsMatchFlow = isMatchFlow;
    }
    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;
    UIManager::NavigationResult OnContinueButton() override;
    bool IsOutdated() const override { return mCompetition.IsGone(); }

private:
    void ShowDraw();
    void GoToGroupStageScreen();

    ViewedCompetition mCompetition = Competition::Cup;
    bool mIsMatchFlow = false;
    bool mIsCentred = false; // the view has been centred once; then the user scrolls freely
};
