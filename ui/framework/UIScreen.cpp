/*
 * Gives screens their common life cycle: set up once, enter, update, exit. Setup collects the
 * canvases, animators and drawing parts, and SetCanvasActive only notes whether they should be on,
 * which OnLateUpdate then applies. OnEnter brings the navigation bars, stadium, widgets, tutorial
 * and particles in line with the options for the current game state. While the manager is idle,
 * the current screen also passes updates to the bars. Buttons and screen changes have defaults
 * here that leave the decision to others.
 */
#include "ui/framework/UIScreen.h"

#include "platform/base/Log.h"
#include "platform/base/Preferences.h"
#include "platform/device/Device.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Light.h"
#include "platform/draw/Renderer.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasParticles.h"
#include "platform/ui/Entrance.h"
#include "platform/ui/Mask.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/ScrollView.h"
#include "ui/framework/ButtonVAV.h"
#include "ui/framework/CanvasHelper.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"

#include <algorithm>
#include <set>

COMPONENT_TYPE(UIScreen)

void UIScreen::Created() { SetUpOnce(); }

void UIScreen::SetUpOnce() {
    // Both Created and OnStart lead here, and whichever comes first does the work.
    if (mHasRunAwake) return;
    mHasRunAwake = true;
    Object& object = GetObject();
    auto* helper = object.Find<CanvasHelper>();
    (helper ? *helper : object.Add<CanvasHelper>()).OnStart();

    ButtonClickSound::AddToAll(object);
    mCanvas = object.FindAllBelow<Canvas>(Hidden::Include);
    // OnExit doesn't switch the screen's object off, so parts that draw, clip or scroll are
    // disabled one by one along with the canvases.
    const RecordType* kinds[] = {&ClipRectangle::Type(), &Mask::Type(), &ScrollView::Type(),
                                 &CanvasParticles::Type(),
                                 // For screens with a 3D scene
                                 &Camera::Type(), &Light::Type(), &Renderer::Type()};
    // Templates are left out: rows copied from a switched-off template would stay switched off.
    std::set<const Component*> templates;
    for (auto& list : object.FindAllBelow<GridList>(Hidden::Include))
        if (list->prefab)
            for (auto& part : list->prefab->FindAllBelow<Component>(Hidden::Include))
                templates.insert(part.Find());
    mAnimators = object.FindAllBelow<Animator>();
    std::erase_if(mAnimators, [&](auto& animator) { return templates.contains(animator.Find()); });
    for (auto& part : object.FindAllBelow<Component>(Hidden::Include)) {
        if (templates.contains(part.Find())) continue;
        // Types derived from one of the kinds count as well.
        auto isPart = [&](const RecordType* kind) { return part->DynamicType().IsA(*kind); };
        if (std::ranges::any_of(kinds, isPart)) mParts.push_back(part);
    }

    // Applied at once, because the manager may not know the screen yet when this frame is drawn.
    SetCanvasActive(false);
    ApplyScreenState();
    Rectangle::Of(object).LayOut();
}

void UIScreen::OnStart() {
    GetObject().SetActive(true);
    SetUpOnce();
    for (auto& widget : widgets)
        if (widget) widget->OnStart();
}

void UIScreen::OnLateUpdate() { ApplyScreenState(); }

// Takes effect in ApplyScreenState, so an exit and an enter before the next late update switch the
// parts once, to the last state asked for.
void UIScreen::SetCanvasActive(bool inActive) {
    mScreenStateActive = inActive;
    mScreenStateDirty = true;
}

void UIScreen::ApplyScreenState() {
    if (!std::exchange(mScreenStateDirty, false)) return;
    GameUtility::SetEnabled(mCanvas, mScreenStateActive);
    GameUtility::SetEnabled(mAnimators, mScreenStateActive);
    GameUtility::SetEnabled(mParts, mScreenStateActive);
}

void UIScreen::OnEnter() {
    uiServices.setCrashData("UIScreen", DynamicType().name);
    SetCanvasActive(true);
    ResetAnimators();
    GetObject().SetActive(true);
    for (auto& entry : std::vector(textHelpInfos)) // a copy, because they register themselves
        if (entry) entry->OnEnter();
    if (uiServices.isGameActive()) uiServices.refreshNotifications(*this);
    // Refreshing the badges may have opened another screen.
    if (UIManager::instance->CurrentScreen() != this) return;

    if (UINavigation* navigation = UIManager::instance->navigation.Find(); navigation && mRefreshNavigation) {
        RefreshNavigation();
        navigation->TriggerAntiSpamCooldown();
    }
    const UINavigationScreenOptions& options = GetNavigationOptions();
    if (uiServices.isGameActive() && options.playScreenTransitionSoundOnEnter) PlayScreenTransition();
    ShowStadium(options);
    RefreshNotificationWidgets();
    for (auto& blocker : tutorialBlockers)
        if (blocker) blocker->Setup();
    // A screen that is only refreshed keeps its scroll position.
    for (auto& scroll : scrollsResetOnEnter)
        if (scroll && !mDelayTurnOff) scroll->SetPosition({0, 1});
    GameUtility::SetActive(liveCompetitionContainers, GetLiveStatus());
    if (uiServices.isGameActive() && autoCheckForTutorialStepToStart) StartRoutine(TellTutorial());
    ShowParticles();
    TrackFirstVisit();
}

void UIScreen::ResetAnimators() {
    for (auto& animator : mAnimators) {
        if (!animator || !animator->GetObject().IsActiveWithParents()) continue;
        // The panels of a screen that is only refreshed stay where they are.
        if (mDelayTurnOff && dynamic_cast<Entrance*>(animator.Find())) continue;
        animator->Reset();
    }
}

void UIScreen::ShowStadium(const UINavigationScreenOptions& inOptions) {
    // Greyscale is considered only if there is an art scene to show.
    if (inOptions.artScene == ArtScene::None)
        uiServices.showStadium(UIServices::Art::Hidden);
    else
        uiServices.showStadium(inOptions.enableArtGreyscale ? UIServices::Art::Grey : UIServices::Art::Shown);
}

// Sets all particles. Those that a screen shows only at times are in a box of their own, which the screen
// switches.
void UIScreen::ShowParticles() {
    bool isShown = uiServices.hasParticles();
    for (auto& particles : GetObject().FindAllBelow<CanvasParticles>(Hidden::Include))
        particles->GetObject().SetActive(isShown);
}

Routine UIScreen::TellTutorial() {
    // By the next frame OnEnter has finished, so the tutorial finds the screen fully set up.
    co_await NextFrame();
    uiServices.onTutorialScreenChange();
}

void UIScreen::TrackFirstVisit() {
    // Counts visits only until the main tutorial is finished, and only if a tracker is set.
    if (!uiServices.trackFirstVisit || !uiServices.isGameActive() || uiServices.isMainTutorialFinished())
        return;
    // A failure here costs only the report; OnEnter must not be broken off by it.
    try {
        // The type's name becomes part of the stored key, as in Tut_TitleScreen, so after renaming
        // a screen its first visit counts again.
        std::string key = "Tut_" + std::string(DynamicType().name);
        if (Preferences::Exists(key)) return;
        // Stored before the report, so one that throws is not repeated at the next visit.
        Preferences::SetText(key, "true");
        mTriggeredTracker = true;
        uiServices.trackFirstVisit(key);
    } catch (const std::exception& exception) {
        Log::Warning(std::string("The first visit could not be reported: ") + exception.what());
    }
}

void UIScreen::OnExit() {
    // Includes canvases that were created while it was shown.
    mCanvas = GetObject().FindAllBelow<Canvas>(Hidden::Include);
    // With mDelayTurnOff the picture stays on, although the widgets below still get their exit.
    if (!mDelayTurnOff) SetCanvasActive(false);
    for (auto& widget : widgets)
        if (widget) widget->OnExit();
    uiServices.endStadiumGreyscale();
    // The bars' widgets are told only if the manager is idle and this screen refreshes the bars,
    // as in OnEnter.
    if (UINavigation* navigation = UIManager::instance->navigation.Find();
        navigation && UIManager::instance->IsIdle() && mRefreshNavigation)
        navigation->OnExit();
    // Undoes a fade, so that the screen isn't still transparent when it is entered again. The
    // group is known here only if CanvasGroup was called before.
    if (mCanvasGroup) mCanvasGroup->SetOpacity(1);
}

// Widgets that are switched off get no update, though they do get enter and exit.
void UIScreen::OnUpdate() {
    for (auto& widget : widgets)
        if (widget && widget->GetObject().IsActive()) widget->OnUpdate();
    if (uiServices.isGameActive())
        for (auto& blocker : tutorialBlockers)
            if (blocker) blocker->OnUpdate();
    if (UINavigation* navigation = UIManager::instance->navigation.Find();
        navigation && UIManager::instance->IsIdle())
        navigation->OnUpdate();
    // Asked in every update because the connection can change while the screen is open. On a local
    // network the containers are hidden, otherwise they are shown.
    if (!containersToDisableWhenWifiOn.empty())
        GameUtility::SetActive(containersToDisableWhenWifiOn,
                               Device::GetConnection() != Device::Connection::LocalNetwork);
}

bool UIScreen::GetLiveStatus() const {
    return uiServices.isGameActive() && uiServices.isPlayingOnlineMatch();
}

void UIScreen::PlayScreenTransition() { uiServices.playSound("ScreenTransition"); }

// By default a change is allowed at once, and the callback is not used.
bool UIScreen::AllowScreenChange(std::function<void()>) { return true; }

// By default neither continue nor back does anything in the screen itself; the result passes the
// step on to the game state.
UIManager::NavigationResult UIScreen::OnContinueButton() {
    return UIManager::NavigationResult::LetGameStateHandle;
}

UIManager::NavigationResult UIScreen::OnBackButton() {
    return UIManager::NavigationResult::LetGameStateHandle;
}

// The first entry for the current game state wins. Without a state or a matching entry, the
// default options are used, and they take over the screen's artScene if they have none. The result
// refers to the screen's own data, so changes made through it last.
UINavigationScreenOptions& UIScreen::GetNavigationOptions() {
    if (auto state = uiServices.gameState()) {
        auto found = std::find_if(navigationOptionsList.begin(), navigationOptionsList.end(),
                                  [&](auto& each) { return each.navigationOptionsState == *state; });
        if (found != navigationOptionsList.end()) return *found;
    }
    if (navigationOptions.artScene == ArtScene::None) navigationOptions.artScene = artScene;
    return navigationOptions;
}

void UIScreen::RefreshNavigation() {
    UINavigation& navigation = *UIManager::instance->navigation;
    navigation.OnEnter();
    navigation.ApplyOptions(GetNavigationOptions());
}

void UIScreen::RefreshNotificationWidgets() {
    for (auto& widget : widgets)
        if (widget) widget->OnEnter();
}

// Entries are compared by address, so one that registers again at each enter is still kept once.
void UIScreen::RegisterTextHelpInfo(HelpEntry& inEntry) {
    if (std::find(textHelpInfos.begin(), textHelpInfos.end(), &inEntry) == textHelpInfos.end())
        textHelpInfos.emplace_back(inEntry);
}

void UIScreen::UnRegisterTextHelpInfo(const HelpEntry& inEntry) {
    std::erase_if(textHelpInfos, [&](auto& each) { return each == &inEntry; });
}

// Finds or adds the group at the first call and remembers it, which also lets OnExit reset its
// opacity.
OpacityGroup& UIScreen::CanvasGroup() {
    if (!mCanvasGroup) {
        auto* group = GetObject().Find<OpacityGroup>();
        mCanvasGroup = group ? *group : GetObject().Add<OpacityGroup>();
    }
    return *mCanvasGroup;
}

bool UIScreen::IsVisible() const {
    // Only looks for the group and doesn't add one: a screen without a group counts as visible.
    const auto* group = GetObject().Find<OpacityGroup>();
    return !group || group->Opacity() > 0;
}
