/*
 * Switches the lower bar between tabs, a buy button and navigation buttons, and ties the tabs to
 * the screens. ApplyOptions resets the bar to a screen's options. A pressed tab goes through
 * OnValueChanged and OpenTab to UIManager, whose OnScreenChanged event comes back here to
 * highlight the tab holding the new screen. Both directions share mTriggeredChangeScreen, which
 * keeps a toggle set by the bar itself from opening another screen. When tabs reappear, BlockFor
 * covers the bar for a moment. OnStart must run before buttons and tabs react.
 */
#include "ui/framework/UIBottomBar.h"

#include "data/Localisation.h"
#include "platform/base/Clock.h"
#include "platform/scene/Object.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Label.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"

#include <algorithm>

RECORD_TYPE(UIBottomBar::BottomBarScreens)
COMPONENT_TYPE(BuyButton)
COMPONENT_TYPE(UIBottomBar)

using Screen = UIManager::Screen;

namespace {

// For how long the bar ignores touches; longer where something else was just pressed.
constexpr float blockedSeconds = 0.25f, blockedBelowAnother = 0.5f;

int32_t TextOf(UINavigationScreenOptions::ContinueLabel inLabel) {
    switch (inLabel) {
    case UINavigationScreenOptions::ContinueLabel::Continue:
        return 10000428;
    case UINavigationScreenOptions::ContinueLabel::PlayMatch:
        return 10001478;
    default:
        return 10000116;
    }
}

// The index of a screen among those of a tab; -1 if it isn't one of them.
int32_t PlaceOf(const UIScreen* inScreen, const UIBottomBar::BottomBarScreens& inScreens) {
    for (size_t i = 0; inScreen && i < inScreens.screens.size(); i++)
        if (UIManager::instance->GetScreen(inScreens.screens[i]) == inScreen) return static_cast<int32_t>(i);
    return -1;
}

}

void UIBottomBar::OnStart() {
    buttonContinue->onClick.ListenAlways([] { uiServices.onContinueButton(); });
    backButton->onClick.ListenAlways([] { uiServices.onBackButton(); });
    GameUtility::AddOnClickListener(refreshButton, [] { uiServices.onRefreshButton(); });
    // Tabs and screen lists are paired by index, and a surplus in either list is ignored. The
    // listener passes the stored entry itself, because OnValueChanged advances its index.
    for (size_t i = 0; i < std::min(navigationToggles.size(), navigationScreens.size()); i++)
        navigationToggles[i]->onChange.ListenAlways(
            [this, i](bool value) { OnValueChanged(value, navigationScreens[i]); });
    mScreenChanged =
        UIManager::instance->OnScreenChanged.Listen([this](UIScreen* screen) { OnScreenChanged(screen); });
}

void UIBottomBar::ApplyOptions(const UINavigationScreenOptions& inOptions) {
    SetContinueButtonTimerFill(0);
    // After a visit to the store the back stack may be empty, and this screen has no other way out.
    if (inOptions.showBackButton && !inOptions.showBottomBarNavigationMenu &&
        !inOptions.showsContinueButton && !UIManager::instance->HasBackstack())
        UIManager::instance->AddHomeScreenToBackStack();
    // Read only now, since the home screen may just have been added to the back stack.
    SetBackButtonInteractable(UIManager::instance->HasBackstack());
    // Must be set before SetBuyButtonActive, which uses it to decide whether the tabs are shown.
    bool hadTabs = std::exchange(mHasTabs, inOptions.showBottomBarNavigationMenu);
    SetBuyButtonActive(false);
    // Blocks only when tabs appear after a screen without them; going from one screen with tabs to
    // another doesn't.
    if (mHasTabs && !hadTabs) BlockFor(blockedBelowAnother);
    GameUtility::SetActive(refreshButtonContainer, inOptions.showRefreshButton);
    GameUtility::SetActive(backButtonContainer, inOptions.showBackButton);
    SetContinueButtonActive(inOptions.showsContinueButton);
    GameUtility::SetActive(continueButtonFullScreenHitArea, inOptions.makeContinueButtonHitAreaFullScreen);
    GameUtility::SetActive(anyBottomBarButtonEnabledContainer,
                           inOptions.showBackButton || inOptions.showsContinueButton);
    SetContinueButtonLabel(Localisation::Localise(TextOf(inOptions.continueLabel)), false);
    // Turning live mode off leaves the label alone, so the text set just before remains.
    SetContinueButtonLiveMode(false);
    SetTitle("", "");
}

void UIBottomBar::SetTitle(const std::string& inTitle, const std::string& inNote) {
    titleLabel->SetText(inTitle);
    titleNoteLabel->SetText(inNote);
}

void UIBottomBar::SetContinueButtonActive(bool inValue) {
    GameUtility::SetActive(continueButtonContainer, inValue);
    GameUtility::SetActive(backButtonArrowContainer, inValue);
    GameUtility::SetActive(backButtonTextContainer, !inValue);
}

void UIBottomBar::SetContinueButtonLabel(const std::string& inValue, bool inIsLoading) {
    continueButtonLabel->SetText(inValue);
    GameUtility::SetActive(loadingContinueButton, inIsLoading);
}

void UIBottomBar::SetContinueButtonLiveMode(bool inValue) {
    GameUtility::SetActive(liveGameContainers, inValue);
    if (inValue) continueButtonLabel->SetText(Localisation::Localise(10001392));
}

void UIBottomBar::SetContinueButtonTimerFill(float inValue01) {
    if (continueButtonTimerFill) continueButtonTimerFill->SetFill(inValue01);
}

void UIBottomBar::SetContinueButtonInteractable(bool inValue) { buttonContinue->SetInteractable(inValue); }
void UIBottomBar::SetBackButtonInteractable(bool inValue) { backButton->SetInteractable(inValue); }
void UIBottomBar::SetBackButtonActive(bool inValue) { GameUtility::SetActive(backButton, inValue); }
void UIBottomBar::SetActive(bool inValue) {
    // Has to be read before the object is activated. A bar that was already active isn't blocked
    // again.
    bool comesBack = inValue && !GetObject().IsActive();
    GetObject().SetActive(inValue);
    // Comes after the activation, because BlockFor does nothing on a hidden bar.
    if (comesBack) BlockFor(blockedBelowAnother);
}

void UIBottomBar::SetBuyButtonActive(bool inValue) {
    // Also read before the change: once the buy button is hidden, IsSelling no longer tells that
    // it stood in place of the tabs.
    bool tabsComeBack = !inValue && IsSelling();
    GameUtility::SetActive(buyButton, inValue);
    GameUtility::SetActive(menuContainer, mHasTabs && !inValue);
    if (tabsComeBack) BlockFor(blockedBelowAnother);
}

bool UIBottomBar::IsSelling() const { return buyButton && buyButton->GetObject().IsActive(); }

void UIBottomBar::SetBuyButtonInteractable(bool inValue) {
    if (buyButton) buyButton->SetInteractable(inValue);
}

void UIBottomBar::SetupBuyButton(const std::string& inActionLabelText, int32_t inCurrencyCost,
                                 int32_t inInfluenceCost, const std::string& inRealMoneyCost,
                                 std::function<void()> inOnButtonAction,
                                 std::function<void()> inOnRushVideoAction,
                                 bool inButtonInteractableByDefault, bool inWatchedRushAd) {
    if (!buyButton) return;
    SetBuyButtonActive(true);
    buyButton->Setup(inActionLabelText, inCurrencyCost, inInfluenceCost, inRealMoneyCost,
                     std::move(inOnButtonAction), std::move(inOnRushVideoAction),
                     inButtonInteractableByDefault, inWatchedRushAd);
}

Toggle* UIBottomBar::GetMenuOptionToggle(Screen inScreen) const {
    for (size_t i = 0; i < std::min(navigationToggles.size(), navigationScreens.size()); i++) {
        auto& screens = navigationScreens[i].screens;
        // If several tabs list the screen, the first one wins.
        if (std::find(screens.begin(), screens.end(), inScreen) != screens.end())
            return navigationToggles[i].Find();
    }
    return nullptr;
}

void UIBottomBar::ShowTab(Screen inScreen) {
    Toggle* toggle = GetMenuOptionToggle(inScreen);
    if (!toggle || toggle->Value()) return;
    // Setting the toggle may notify OnValueChanged, which would open a screen without this flag.
    // The old value is put back rather than false, so that a call made during OpenTab doesn't end
    // its protection early.
    bool wasTriggered = std::exchange(mTriggeredChangeScreen, true);
    toggle->SetValue(true);
    mTriggeredChangeScreen = wasTriggered;
}

void UIBottomBar::TriggerAntiSpamCooldown() { BlockFor(blockedSeconds); }

void UIBottomBar::BlockFor(float inSeconds) {
    if (!GetObject().IsActiveWithParents() || !bottomBarInputBlocker) return;
    // A shorter request never cuts a longer one: blocked at 10.0 for 0.5 seconds, a request at
    // 10.1 for 0.25 would end at 10.35, but 10.5 stays.
    mBlockedUntil = std::max(mBlockedUntil, Clock::RealSeconds() + inSeconds);
    // An earlier Block still waiting would otherwise lift the blocker before the extended time is
    // over.
    StopRoutines();
    StartRoutine(Block());
}

Routine UIBottomBar::Block() {
    bottomBarInputBlocker->SetActive(true);
    // Waits for what is left until mBlockedUntil, which may be more than the latest request asked
    // for.
    co_await RealSeconds(static_cast<float>(mBlockedUntil - Clock::RealSeconds()));
    DisableBlocker();
}

void UIBottomBar::DisableBlocker() { GameUtility::SetActive(bottomBarInputBlocker, false); }

void UIBottomBar::OnValueChanged(bool inValue, BottomBarScreens& ioScreens) {
    auto state = uiServices.gameState();
    // Ignores changes made by the bar, tabs being switched off, an unknown game state, a running
    // match simulation and tabs without screens.
    if (mTriggeredChangeScreen || !inValue || !state || *state == GameStateKind::MatchSimulationState ||
        ioScreens.screens.empty())
        return;
    const UIScreen* current = UIManager::instance->CurrentScreen();
    bool isHere = PlaceOf(current, ioScreens) >= 0;
    auto count = static_cast<int32_t>(ioScreens.screens.size());
    // On one of the tab's own screens it moves on to the next: with three screens, index 0 leads
    // to 1, then 2, then back to 0 as 3 % 3. From elsewhere it starts at the home screen.
    ioScreens.index = isHere ? (ioScreens.index + 1) % count : 0;
    Screen target = ioScreens.screens.at(static_cast<size_t>(ioScreens.index));
    // With a single screen the next one is the current one again, so nothing is opened.
    if (isHere && UIManager::instance->GetScreen(target) == current) return;
    OpenTab(target);
}

void UIBottomBar::OpenTab(Screen inScreen) {
    // Stays set during the whole change, so that toggles altered meanwhile don't open a screen of
    // their own.
    mTriggeredChangeScreen = true;
    // Stored before the change, because OnScreenChanged compares the arriving screen with it.
    mOpeningTab = inScreen;
    uiServices.beforeTabOpens(inScreen);
    UIManager::instance->ChangeScreen(inScreen, true);
    mTriggeredChangeScreen = false;
}

void UIBottomBar::OnScreenChanged(UIScreen* inScreen) {
    // Reports only the arrival of the screen the tab asked for; if a different one appears, the
    // request is dropped below without a report.
    if (inScreen && inScreen->GetObject().Name() == NameOf(mOpeningTab)) uiServices.afterTabOpened(*inScreen);
    mOpeningTab = Screen::None;
    for (size_t i = 0; i < std::min(navigationToggles.size(), navigationScreens.size()); i++) {
        int32_t place = PlaceOf(inScreen, navigationScreens[i]);
        Toggle* toggle = navigationToggles[i].Find();
        if (place < 0 || !toggle || !toggle->IsOn()) continue;
        // The screen was reached by another way than its tab. Storing its place lets the next
        // press continue from there: at place 1 of three, it opens the screen at 2.
        if (!toggle->Value()) {
            navigationScreens[i].index = place;
            ShowTab(navigationScreens[i].screens.front());
        }
        // Only a tab's home screen starts a new history. Its other screens keep the back stack, so
        // the user can still return.
        if (place > 0) continue;
        UIManager::instance->ClearNavigationStack();
        // The stack was just emptied, so the back button has nowhere to lead.
        SetBackButtonInteractable(false);
    }
}
