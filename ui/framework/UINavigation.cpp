/*
 * Switches the top and bottom bars and passes start, enter, update and exit on to the widgets that
 * belong to them. Screens configure it through ApplyOptions, which sets the mode first and then
 * hands the details to the bars unless both are hidden. Tutorial blockers take part only while a
 * game is active.
 */
#include "ui/framework/UINavigation.h"

#include "platform/ui/Canvas.h"
#include "ui/framework/ButtonVAV.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UINavigationScreenOptions.h"
#include "ui/framework/UIParticleWidget.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UITopBar.h"

COMPONENT_TYPE(UINavigation)

OpacityGroup& UINavigation::CanvasGroup() {
    auto* group = GetObject().Find<OpacityGroup>();
    return group ? *group : GetObject().Add<OpacityGroup>();
}

void UINavigation::OnStart() {
    // A second call does nothing, so click sounds and widgets are set up once.
    if (std::exchange(mHasStarted, true)) return;
    GetObject().SetActive(true);
    ButtonClickSound::AddToAll(GetObject());
    topBar->OnStart();
    bottomBar->OnStart();
    SetMode(Mode::Hidden);
    for (auto& widget : widgets)
        if (widget) widget->OnStart();
    if (particleWidget) particleWidget->OnStart();
}

void UINavigation::SetMode(Mode inMode) {
    // None is stored but leaves both bars as they are. As mMode then differs from every real mode,
    // the next one is sure to be applied; this is also why SetMode(Hidden) takes effect in
    // OnStart.
    if (std::exchange(mMode, inMode) == inMode || inMode == Mode::None) return;
    topBar->SetActive(inMode == Mode::ShowBoth || inMode == Mode::ShowTopBar);
    bottomBar->SetActive(inMode == Mode::ShowBoth || inMode == Mode::ShowBottomBar);
}

void UINavigation::ApplyOptions(const UINavigationScreenOptions& inOptions) {
    if (inOptions.clearBackNavigationOnEnter) UIManager::instance->ClearNavigationStack();
    SetMode(inOptions.mode);
    // Hidden bars keep their earlier settings, while the background is set in either case.
    if (inOptions.mode != Mode::Hidden) {
        topBar->ApplyOptions(inOptions);
        bottomBar->ApplyOptions(inOptions);
    }
    UIManager::instance->SetBackgroundType(inOptions.backgroundType);
}

void UINavigation::OnEnter() {
    for (auto& widget : widgets)
        if (widget) widget->OnEnter();
    const UIScreen* screen = UIManager::instance->CurrentScreen();
    // Without a current screen only the game check counts.
    if (!uiServices.isGameActive() || (screen && screen->DynamicType().name == "TitleScreen")) return;
    for (auto& blocker : tutorialBlockers)
        if (blocker) blocker->Setup();
}

void UINavigation::OnExit() {
    for (auto& widget : widgets)
        if (widget) widget->OnExit();
}

void UINavigation::OnUpdate() {
    for (auto& widget : widgets)
        if (widget) widget->OnUpdate();
    if (!uiServices.isGameActive()) return;
    for (auto& blocker : tutorialBlockers)
        if (blocker) blocker->OnUpdate();
}

void UINavigation::TriggerAntiSpamCooldown() { bottomBar->TriggerAntiSpamCooldown(); }
