#pragma once
// Explains one part of the game in a few stages, when the user first opens it.

#include "ui/shell/tutorial/ScrollingTutorial.h"
#include "ui/shell/tutorial/TutorialStep.h"

class OptionalTutorialButtonMask;
class OptionalTutorialMask;
class TutorialScrim;

// Shows one stage at a time, until the last one is completed.
class OptionalTutorialStagedController : public Component {
public:
    COMPONENT(OptionalTutorialStagedController, Component, stages)
    std::vector<Ref<Object>> stages; // at least one

    void Reset() { ShowStage(0); }
    void GoToNextStage() { ShowStage(mCurrentStage + 1); }
    bool IsComplete() const { return mCurrentStage >= stages.size(); }

protected:
    void Enabled() override { Reset(); }

private:
    void ShowStage(size_t inIndex);
    size_t mCurrentStage = 0;
};

class OptionalTutorial : public TutorialExplanation {
public:
    COMPONENT(OptionalTutorial, TutorialExplanation, optionalTutorialBlockerID, stagedScroll)

    int32_t optionalTutorialBlockerID = -1; // not shown if this other explanation has been seen; -1 for none
    Required<OptionalTutorialStagedController> stagedScroll;

    void Show() override;
    void OnContinueClicked();

protected:
    void OnSeen() override;
};

class OptionalTutorialStep : public Component {
public:
    COMPONENT(OptionalTutorialStep, Component, ID, currentAction, delayDuration, delayBlocker, gotItButton,
              buttonMask, highlightMask, backgroundMask, usesButtonTarget)

    int32_t ID = 0; // the id of its targets on the screen
    TutorialStep::StepAction currentAction = TutorialStep::StepAction::AUTO_InvokeTutorialMaskButton;
    float delayDuration = 0; // seconds
    Ref<Object> delayBlocker;
    Required<Button> gotItButton;
    Ref<OptionalTutorialButtonMask> buttonMask;
    Ref<OptionalTutorialMask> highlightMask;
    Ref<TutorialScrim> backgroundMask;
    bool usesButtonTarget = true; // completed by pressing a control of the screen

protected:
    void Created() override;
    void Enabled() override;
    void LateStep() override;

private:
    Routine Appear();
    void ShowTargets();
    void OnStepComplete();
    bool ProcessStepAction();
    void SetInteractable(bool inIsInteractable);
};
