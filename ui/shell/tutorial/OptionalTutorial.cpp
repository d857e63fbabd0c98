/*
 * Runs a tutorial in stages, each of which explains something and may point at a control on the
 * screen. An enabled step waits, sets up its masks and then accepts input. Pressing the button or
 * the masked control completes the step, which tells the OptionalTutorial above it to go on, and
 * the tutorial hides after its last stage. The TutorialManager remembers which tutorials have been
 * seen, by ID.
 */
#include "ui/shell/tutorial/OptionalTutorial.h"

#include "career/Game.h"
#include "career/TutorialManager.h"
#include "platform/base/Log.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"
#include "ui/shell/tutorial/TutorialMask.h"
#include "ui/shell/tutorial/UITutorialStep.h"

COMPONENT_TYPE(OptionalTutorialStagedController)
COMPONENT_TYPE(OptionalTutorial)
COMPONENT_TYPE(OptionalTutorialStep)

void OptionalTutorialStagedController::ShowStage(size_t inIndex) {
    mCurrentStage = inIndex;
    GameUtility::SetActive(stages, true, static_cast<int32_t>(inIndex));
}

void OptionalTutorial::Show() {
    TutorialManager& tutorial = *Game::instance->tutorialManager;
    // A blocker of -1 means that there is none. With blocker 7, this tutorial is shown only while
    // 7 hasn't been seen. After that it is marked as seen without being shown, and the screen is
    // refreshed.
    if (optionalTutorialBlockerID == -1 || !tutorial.HasOptionalTutorialBeenSeen(optionalTutorialBlockerID))
        return TutorialExplanation::Show();
    tutorial.OnOptionalTutorialSeen(ID);
    UIManager::instance->RefreshCurrentScreen(true);
}

void OptionalTutorial::OnSeen() { Game::instance->tutorialManager->OnOptionalTutorialSeen(ID); }

void OptionalTutorial::OnContinueClicked() {
    HurryAnimation();
    stagedScroll->GoToNextStage();
    if (stagedScroll->IsComplete()) Hide();
}

// A stage

void OptionalTutorialStep::Created() {
    gotItButton->onClick.ListenAlways([this] { OnStepComplete(); });
    // The mask asks the step what a press does, and the result says whether the step has handled
    // it.
    if (buttonMask) buttonMask->onPressed = [this] { return ProcessStepAction(); };
}

void OptionalTutorialStep::Enabled() { StartRoutine(Appear()); }

// With a delay of 2, the blocker is up for two seconds, then the targets appear, and the continue
// button works from the third second. ShowTargets already enables the masked control at two
// seconds. Without a delay, the targets appear at once.
Routine OptionalTutorialStep::Appear() {
    SetInteractable(false);
    GameUtility::SetActive(delayBlocker, delayDuration > 0);
    if (delayDuration > 0) co_await Seconds(delayDuration);
    GameUtility::SetActive(delayBlocker, false);
    ShowTargets();
    co_await Seconds(1);
    gotItButton->SetInteractable(true);
}

void OptionalTutorialStep::ShowTargets() {
    // The target is only looked up if the step has a mask and wants to use it. A failed lookup is
    // logged, and the step falls back to the continue button, so the user can't get stuck.
    bool hasButton = buttonMask && usesButtonTarget && buttonMask->TrySetupTarget(ID);
    if (buttonMask && usesButtonTarget && !hasButton)
        Log::Warning("No TutorialButtonMaskTarget set on an object in the screen with ID: " +
                     std::to_string(ID));
    if (buttonMask) hasButton ? buttonMask->Show(ID) : buttonMask->Hide();
    if (highlightMask) highlightMask->TrySetupTarget(ID) ? highlightMask->Show(ID) : highlightMask->Hide();
    // Without a control to press, the stage only has a text and a button to continue.
    gotItButton->GetObject().SetActive(!hasButton);
    if (buttonMask) buttonMask->fakeButton->SetInteractable(true);
}

// Cuts the hole in the background anew each time, so it follows a target that moves. The button's
// mask comes first, and the highlight is used only if that one has no source.
void OptionalTutorialStep::LateStep() {
    const TutorialMask* mask = buttonMask && buttonMask->Source() ? buttonMask.Find() : nullptr;
    if (!mask && highlightMask) mask = highlightMask.Find();
    if (!backgroundMask) return;
    // Cleared before the next check, so that no old hole remains when there is no target.
    backgroundMask->holes = {};
    if (!mask || !mask->Source()) return;
    auto corners = mask->Source()->Corners();
    const Rectangle& own = backgroundMask->GetRectangle();
    // Two opposite corners describe the hole, converted from world space into the background's own
    // space.
    backgroundMask->holes[0] = {own.PointFromWorld(corners[0]), own.PointFromWorld(corners[2])};
}

void OptionalTutorialStep::SetInteractable(bool inIsInteractable) {
    gotItButton->SetInteractable(inIsInteractable);
    if (buttonMask) buttonMask->fakeButton->SetInteractable(inIsInteractable);
}

void OptionalTutorialStep::OnStepComplete() {
    // Blocks both buttons at once, so a second press can't skip the next stage.
    SetInteractable(false);
    GetObject().FindAbove<OptionalTutorial>()->OnContinueClicked();
}

bool OptionalTutorialStep::ProcessStepAction() {
    if (currentAction != TutorialStep::StepAction::AUTO_InvokeTutorialMaskButton) {
        Log::Info("No Step Action Setup for " + NameOf(currentAction));
        return false;
    }
    // The real buttons are invoked while the step is still current, because OnStepComplete moves
    // on or hides the tutorial.
    buttonMask->InvokeScreenButtons();
    OnStepComplete();
    return true;
}
