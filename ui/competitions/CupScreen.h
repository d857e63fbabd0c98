#pragma once

#include "ui/competitions/ViewedCompetition.h"
#include "ui/framework/UIScreen.h"

class Button;
class Label;
class UICompetitionsData;
class UIKnockoutWidget;

// The draw of a cup. Whoever opens it says of which.
class CupScreen : public UIScreen {
public:
    using Competition = CompetitionsDatabase::Competition;

    COMPONENT(CupScreen, UIScreen, knockoutWidget, competitionsData, toggleContainers, groupStageButton,
              waitingForResultsContainer, drawTimerText)
    Required<UIKnockoutWidget> knockoutWidget;
    std::vector<Ref<UICompetitionsData>> competitionsData;
    std::vector<Ref<Object>> toggleContainers; // between groups and knockout, where there are groups
    Ref<Button> groupStageButton;
    Ref<Object> waitingForResultsContainer; // until it is drawn
    Ref<Label> drawTimerText;

    // With the way to the user's next match, if that is wished.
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
    bool mIsCentred = false; // on the user's match; then he looks where he likes
};
