/*
 * Takes one tutorial step from its first showing to its closing. Show leads to Appear at once,
 * after a delay or when the match clock reaches the wanted time, and Appear sets up masks, button
 * and actions. While the step is visible, Step looks for the watched action and offers help, and
 * LateStep places the speech around the targets. OnTutorialComplete passes on to the base class,
 * and ProcessStepAction carries out the actions that belong to this kind of step. Hide then starts
 * the closing animation, whose end calls CloseAnimationFinished; mIsVisible and mIsClosing tell
 * the methods how far this has got.
 */
#include "ui/shell/tutorial/UITutorialStep.h"

#include "analytics/TrevastManager.h"
#include "backend/AddressableManager.h"
#include "backend/ProfaneUtility.h"
#include "backend/SaveData.h"
#include "backend/TutorialUserData.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "club/FootballStats.h"
#include "club/Team.h"
#include "club/TeamCustomisationManager.h"
#include "data/Databases.h"
#include "data/DebugUtility.h"
#include "data/Localisation.h"
#include "economy/FreeRewardManager.h"
#include "match/session/MatchManager.h"
#include "platform/base/Clock.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Brush.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Methods.h"
#include "platform/ui/TextInput.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/world/OrbitCamera.h"
#include "stadium/world/StadiumScene.h"
#include "stadium/world/scenery/LandDraw.h"
#include "ui/club/SquadScreen.h"
#include "ui/club/UIPlayerDialogBox.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIAudioTrigger.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UISetters.h"
#include "ui/match/MatchScreen.h"
#include "ui/match/UIMatchMentalitySlimWidget.h"
#include "ui/match/UIMatchScreenSquadWidget.h"
#include "ui/shell/tutorial/TutorialMask.h"
#include "ui/shell/tutorial/UISkipTutorialDialogBox.h"
#include "ui/shell/tutorial/UITutorialDragCard.h"
#include "ui/stadium/StadiumUpgradeScreen.h"
#include "ui/stadium/UIStadiumRegionWidgets.h"
#include "ui/transfers/ScoutingScreen.h"

#include <algorithm>
#include <glm/common.hpp>

COMPONENT_TYPE(TutorialScrim)
COMPONENT_TYPE(UITutorialStep)
COMPONENT_METHOD(UITutorialStep, CloseAnimationFinished)

namespace {

// Counts twice: the got-it button is enabled this long after it is offered, and OnTutorialComplete
// refuses calls that come sooner after Appear.
constexpr double secondsBeforeAnswer = 1;
constexpr double secondsBeforeSkipOffer = 10;
constexpr float frameToSpeech = 60; // layout units
constexpr float screenToSpeech = 28;
constexpr float frameWidth = 10;
constexpr float cardCorner = 5;
constexpr float clockStep = 0.1f; // match minutes
const std::string outro = "RunOutroAnim";

using StepAction = TutorialStep::StepAction;

MatchManager& Match() { return *Game::instance->matchManager; }
template <class T> T* Screen() { return UIManager::instance->GetScreen<T>(); }

const OrbitCamera* StadiumCamera() {
    auto* stadium = StadiumScene::Find();
    return stadium ? stadium->orbitCamera.Find() : nullptr;
}

// Each career gets only one pack. A user who was interrupted after opening it continues on the screen to
// which the pack leads.
Routine GoOnWithoutPack() {
    // The first check comes after half a second too, so a dialog that opens shortly after the call
    // is still waited for.
    do
        co_await Seconds(0.5);
    while (UIManager::instance->dialogBoxManager->IsShowingAnyDialog(false));
    const UIScreen* home = UIManager::instance->GetScreen(UIManager::Screen::HomeScreen);
    if (Game::IsActive() && home && UIManager::instance->CurrentScreen() == home)
        UIManager::instance->ChangeScreen(UIManager::Screen::SquadScreen, true);
}

// Waits until the stadium in its new landscape is ready, so that the next screen doesn't show it being built.
// If a download takes too long, it appears later.
Routine GoOnWithNewGround() {
    constexpr double longestWait = 5;
    UILoadingDialogBox::ShowDialog();
    ArtSceneManager::instance->ChangeScene<StadiumScene>(); // behind the map of the regions
    double start = Clock::RealSeconds();
    // Four things end the wait: the game is over, five seconds have passed, there is no stadium
    // scene, or the stadium is ready and no download is running.
    co_await Until([=] {
        if (!Game::IsActive() || Clock::RealSeconds() - start > longestWait) return true;
        const StadiumScene* stadium = StadiumScene::Find();
        return !stadium ||
               (stadium->IsReady() && !App::instance->addressableManager->IsDownloadingAddressables());
    });
    if (Game::IsActive()) Game::instance->gameStateManager->OnContinueButton();
    UILoadingDialogBox::HideDialog();
}

// Places the new club's stadium in a landscape of its own. The step is only completed after that, so a user
// who is interrupted on the map is asked again.
void ChooseRegion(int32_t inStepID, int32_t inPresetIndex,
                  const UIGenerationPresets::GenerationPresetInfo& inLand) {
    StadiumManager& stadiums = *Game::instance->stadiumManager;
    auto goOn = Game::instance->WhileItLasts([] { App::instance->StartRoutine(GoOnWithNewGround()); });
    LandDraw::Land land = LandDraw::Draw(inLand, *Databases::Get().sceneryTileDatabase);
    stadiums.SetBiomeSelections(
        inLand.biome, land.seed, land.urbanValue, inPresetIndex, true, [=](bool isDone) {
            // Stored before isDone is looked at, so a refused choice counts as a completed step as
            // well.
            BaseGameManager::GetTeam().data->tutorialUserData->checkpointID = inStepID;
            Game::instance->tutorialManager->UpdateTutorialUserData(nullptr);
            const auto* region =
                Databases::Get().stadiumRegionDatabase->GetEntryFromPresetIndex(inPresetIndex);
            // The stadium can be moved later, so the tutorial continues even if this is refused.
            if (!isDone || !region) return goOn();
            Game::instance->stadiumManager->ActivatePrestigeMode(region->ID, [=](bool) { goOn(); });
        });
}

void ShowRegions(int32_t inStepID) {
    if (auto* screen = Screen<StadiumUpgradeScreen>())
        screen->reigonSelectionWidget->SetupForTutorial(
            *screen, [=](int32_t preset, const auto& land) { ChooseRegion(inStepID, preset, land); });
}

// Actions of the user that are watched, and complete a step.
constexpr StepAction watches[] = {
    StepAction::CheckForCameraRotation, StepAction::CheckForCameraZoom,  StepAction::SelectScoutingPosition,
    StepAction::MakeSquadPlayerSwap,    StepAction::MakeMatchPlayerSwap,
};

}

void TutorialScrim::Paint(Brush& ioBrush) { PaintAround(ioBrush, GetRectangle().Own(), 0); }

// Cuts one hole out of the area and hands the remaining strips on to the next hole; what is left
// after the last one is painted. The strips don't overlap, so a translucent colour isn't laid on
// twice. An area from (0, 0) to (100, 100) with a hole from (20, 60) to (50, 80) leaves (0, 80) to
// (100, 100) above, (0, 0) to (100, 60) below, (0, 60) to (20, 80) on the left and (50, 60) to
// (100, 80) on the right.
void TutorialScrim::PaintAround(Brush& ioBrush, Area inArea, size_t inHole) const {
    // A hole at the edge leaves strips without width or height, which end here.
    if (inArea.max.x <= inArea.min.x || inArea.max.y <= inArea.min.y) return;
    if (inHole == holes.size())
        return ioBrush.Shape(ioBrush.FrameOf(GetRectangle(), {inArea.min, inArea.max}), GetColour(), 0);
    // Clamping cuts a hole that sticks out of the area. One that lies wholly outside shrinks to
    // nothing: from 120 to 150 in an area that ends at 100, both limits become 100, and the test
    // below skips it.
    glm::vec2 low = glm::clamp(holes[inHole].min, inArea.min, inArea.max),
              high = glm::clamp(holes[inHole].max, inArea.min, inArea.max);
    if (low.x >= high.x || low.y >= high.y) return PaintAround(ioBrush, inArea, inHole + 1);
    for (const Area& side :
         {Area{{inArea.min.x, high.y}, inArea.max}, Area{inArea.min, {inArea.max.x, low.y}},
          Area{{inArea.min.x, low.y}, {low.x, high.y}}, Area{{high.x, low.y}, {inArea.max.x, high.y}}})
        PaintAround(ioBrush, side, inHole + 1);
}

// Showing

void UITutorialStep::Created() {
    gotItButton->onClick.ListenAlways([this] { OnTutorialComplete(); });
    if (buttonMask) buttonMask->onPressed = [this] { return OnTutorialComplete(); };
    GameUtility::AddOnClickListener(backUpAStepButton, [this] {
        Ref<UITutorialStep> self = *this;
        Tutorial::Hide();
        if (self) Game::instance->tutorialManager->GoBackAStep();
    });
}

void UITutorialStep::Show(const StepData& inData) {
    // A step can be shown again, so the marks of the last time are cleared. mEnterTime stays 0
    // until Appear sets it.
    mIsClosing = mHasWatched = false;
    mEnterTime = 0;
    ShowSpeech(false);
    TutorialStep::Show(inData);
    if (Has(StepAction::PauseMatchAtTime)) return; // it appears when the match reaches that time
    if (delayDuration > 0)
        StartRoutine(DoShowDelay());
    else
        Appear();
}

Routine UITutorialStep::DoShowDelay() {
    GameUtility::SetActive(delayBlocker, true);
    co_await Seconds(delayDuration);
    Appear();
}

void UITutorialStep::ShowSpeech(bool inIsShown) {
    speech->GetObject().SetActive(inIsShown);
    GameUtility::SetActive(backgroundMask, false);
    GameUtility::SetActive(backgroundBlocker, inIsShown);
    GameUtility::SetActive(delayBlocker, false);
    GameUtility::SetActive(gestureContainer, false);
    if (!inIsShown && buttonMask) buttonMask->Hide();
    if (!inIsShown && highlightMask) highlightMask->Hide();
}

void UITutorialStep::Appear() {
    mIsVisible = true;
    mEnterTime = Clock::GameSeconds();
    // Has to come before StartActions, because it hides the gesture hint that StartActions may
    // show.
    ShowSpeech(true);
    // Step exchanges the blocker for the mask at its next run. PlaceSpeech sets the mask's holes
    // at the end of this method, so they are in place by then.
    mEnableBackgroundQueued = true;
    if (portraitShirt) portraitShirt->SetColour(BaseGameManager::GetTeam().GetTeamColor(false));
    if (auto* animator = GetObject().Find<Animator>()) {
        animator->SetBool(outro, false);
        animator->Reset(); // the step may have been shown and closed before
    }

    if (highlightMask && highlightMask->TrySetupTarget(ID)) highlightMask->Show(ID);
    bool hasButton = buttonMask && usesButtonTarget;
    if (hasButton) {
        // A pack step gets its pack from ProcessStepAction, so the masked button isn't invoked as
        // well.
        if (!Has(StepAction::OpenTutorialPack))
            AddOnCompleteAction(StepAction::AUTO_InvokeTutorialMaskButton, false);
        buttonMask->Show(ID);
    }
    gotItButton->GetObject().SetActive(!hasButton);
    gotItButton->SetInteractable(false);
    // Enables the button after a second. With a name to enter, CheckName decides instead.
    SetGotItInteractable(!Has(StepAction::SetTeamName));
    StartActions();
    // Comes last, since the masks and the drag card set up above determine the areas to avoid.
    PlaceSpeech();
}

void UITutorialStep::StartActions() {
    // Setup may write a suggested swap into this step, so it has to run before targetFootballerID
    // is read.
    if (dragCard) dragCard->Setup(*this);
    // If no change would improve the team, the step only has a text.
    bool isToRead = dragCard && targetFootballerID == -1;
    if (!isToRead && std::ranges::any_of(watches, [this](StepAction action) { return Has(action); })) {
        gotItButton->GetObject().SetActive(false);
        if (const OrbitCamera* camera = StadiumCamera()) {
            mInitialCameraYaw = camera->GetPose().yaw;
            mInitialCameraZoom = camera->Zoom();
        }
        GameUtility::SetActive(gestureContainer, Has(StepAction::CheckForCameraZoom));
    }
    if (!isToRead && Has(StepAction::ShowGotItAfterXSeconds)) StartRoutine(DoSkipButtonDelay());
    if (Has(StepAction::PauseMatchOnShown) || Has(StepAction::PauseMatchWhileShown) ||
        Has(StepAction::PauseMatchAtTime))
        Match().gameTimer.Pause(GameTimer::InputSource::None);
    // Step can notice the target time a little late, so the clock is set to a fixed moment just
    // past it: 30.1 for a target of 30.
    if (Has(StepAction::PauseMatchAtTime)) Match().SetCurrentTime(targetGameTime + clockStep);
    if (Has(StepAction::DisableNavigationWhileActive))
        UIManager::instance->navigation->SetMode(UINavigation::Mode::Hidden);
    if (Has(StepAction::SetTeamName) && teamName) {
        // CheckName enables the button at once if the suggested name is acceptable, so this has to
        // follow the disabling in Appear.
        teamName->SetText(FootballStats::GetRandomName());
        CheckName();
        StartRoutine(SelectInputField());
    }
    if (Has(StepAction::ShowStadiumWorldMapLocationChoice)) ShowRegions(ID);
    if (Has(StepAction::EnableBalancedMentality))
        if (auto* screen = Screen<MatchScreen>()) screen->mentalitySlimDropdown->EnableBalancedToggle();
}

Routine UITutorialStep::SelectInputField() {
    co_await EndOfFrame();
    co_await NextFrame();
    teamName->Select();
}

void UITutorialStep::SetGotItInteractable(bool inIsInteractable) {
    if (inIsInteractable)
        StartRoutine(DoGotItButtonInteractable());
    else
        gotItButton->SetInteractable(false);
}

Routine UITutorialStep::DoGotItButtonInteractable() {
    co_await Seconds(secondsBeforeAnswer);
    // The step may have been completed during the wait; then the button stays off.
    gotItButton->SetInteractable(!mIsClosing);
}

Routine UITutorialStep::DoSkipButtonDelay() {
    // The button appears after skipDelayTime and can be pressed a second later: with 5, it shows
    // after 5 seconds and reacts after 6.
    co_await Seconds(skipDelayTime);
    GameUtility::SetActive(gestureContainer, false);
    gotItButton->GetObject().SetActive(true);
    SetGotItInteractable(true);
}

// While it shows

void UITutorialStep::Step() {
    if (!Game::IsActive() || mIsClosing) return;
    try {
        if (!mIsVisible) {
            if (Has(StepAction::PauseMatchAtTime) && Match().GetCurrentTime() >= targetGameTime) Appear();
            return;
        }
        if (IsStadiumPanelOpen()) return Hide(); // it is shown again after the panel
        if (std::exchange(mEnableBackgroundQueued, false)) {
            GameUtility::SetActive(backgroundMask, true);
            GameUtility::SetActive(backgroundBlocker, false);
        }
        OfferSkip();
        if (Has(StepAction::SetTeamName)) CheckName();
        if (!mHasWatched && IsWatchDone()) {
            // Set before the call, so that the next frame doesn't complete the step again. The
            // base version is called directly, which passes over the one-second limit and
            // DragForPlayer; the user has already done what was asked.
            mHasWatched = true;
            TutorialStep::OnTutorialComplete();
        }
    } catch (const std::exception& exception) {
        DebugUtility::LogExceptionSilent(exception);
    }
}

void UITutorialStep::OfferSkip() {
    auto& dialogs = *UIManager::instance->dialogBoxManager;
    // No help is offered while the user reads, uses a dialog or enters the club's name.
    if (gotItButton->GetObject().IsActive() || Has(StepAction::SetTeamName) || mEnterTime == 0 ||
        dialogs.IsShowingAnyDialog(false) || Clock::GameSeconds() - mEnterTime <= secondsBeforeSkipOffer)
        return;
    // 0 marks the offer as made, so it comes once per showing, and also lifts the one-second limit
    // in OnTutorialComplete. A step that appears at 100 can be offered help in the first frame
    // after 110.
    mEnterTime = 0;
    // Tells Hide to close the dialog along with the step. The callback clears it first, since the
    // dialog is then closing by itself.
    mShowingSkip = true;
    dialogs.GetDialog<UISkipTutorialDialogBox>()->Show([self = Ref(*this)] {
        if (!self) return;
        self->mShowingSkip = false;
        self->OnTutorialComplete();
    });
}

// Just the first matching action counts, in the order of these tests: a step that has both
// rotation and zoom is done after a rotation.
bool UITutorialStep::IsWatchDone() const {
    const OrbitCamera* camera = StadiumCamera();
    if (Has(StepAction::CheckForCameraRotation)) return camera && camera->GetPose().yaw != mInitialCameraYaw;
    if (Has(StepAction::CheckForCameraZoom)) {
        bool hasZoomed = camera && camera->Zoom() != mInitialCameraZoom;
        // Sent once per showing, because Step no longer asks after the first true.
        if (hasZoomed) TrevastManager::SendAnalyticsEvent(TrevastManager::AnalyticsEvent::ZoomStepPinch);
        return hasZoomed;
    }
    if (Has(StepAction::SelectScoutingPosition)) {
        const auto* scouting = Screen<ScoutingScreen>();
        return scouting && scouting->IsAnyPositionSelected();
    }
    if (Has(StepAction::MakeSquadPlayerSwap)) // there is only one place where he can be dropped
        return BaseGameManager::GetTeam().squadManager.IsStartingElevenPlayer(targetFootballerID);
    if (Has(StepAction::MakeMatchPlayerSwap)) {
        const auto* screen = Screen<MatchScreen>();
        auto footballer = Match().GetPlayerTeam().squadManager.GetFootballer(targetFootballerID);
        // A swap in a match counts as soon as there is an order for him; the starting eleven isn't
        // consulted.
        return screen && footballer && screen->squadWidget->HasOrderForFootballer(footballer.get());
    }
    return false;
}

void UITutorialStep::CheckName() {
    if (!teamName || teamName->Text() == mCachedTeamName) return;
    mCachedTeamName = teamName->Text();
    std::string problem = ProfaneUtility::DescribeProblem(mCachedTeamName);
    gotItButton->SetInteractable(problem.empty());
    GameUtility::SetActive(invalidNameContainer, !problem.empty());
    GameUtility::SetTextOptional(invalidNameReason, problem);
}

// The areas that the step points at, from top to bottom.
std::vector<Area> UITutorialStep::FindHoles() const {
    const Rectangle& own = Rectangle::Of(GetObject());
    std::vector<Area> holes;
    auto add = [&](const Rectangle* target, glm::vec2 padding) {
        if (!target) return;
        auto corners = target->Corners();
        holes.push_back({own.PointFromWorld(corners[0]) - padding, own.PointFromWorld(corners[2]) + padding});
    };
    // The padding covers both sides together, so half goes to each: with 20, the area grows by 10
    // at either edge.
    for (const TutorialMask* mask : {static_cast<TutorialMask*>(buttonMask.Find()), highlightMask.Find()})
        if (mask) add(mask->Source(), glm::vec2(mask->widthPadding, mask->heightPadding) * 0.5f);
    if (dragCard && dragCard->origin && dragCard->destination) {
        add(dragCard->origin.Find(), glm::vec2(frameWidth));
        add(dragCard->destination.Find(), glm::vec2(frameWidth));
    }
    // y grows upwards, so the highest lower edge comes first. PlaceSpeech depends on this order
    // when it measures the gaps.
    std::ranges::sort(holes, std::greater(), [](const Area& hole) { return hole.min.y; });
    return holes;
}

// Places the speech above, between or below these areas, wherever there is most room; without areas in the
// middle.
void UITutorialStep::PlaceSpeech() {
    Area all = Rectangle::Of(GetObject()).Own();
    Insets safe = Canvas::SafeInsets();
    float top = all.max.y - safe.top - screenToSpeech, bottom = all.min.y + safe.bottom + screenToSpeech;
    float half = speech->Height() / 2, centre = (top + bottom) / 2;
    const std::vector<Area> holes = FindHoles();
    const Area* pointedAt = nullptr;
    bool isBelow = false;
    // The gaps are measured downwards, with ceiling at the lower edge of the last area passed.
    // With top 900, bottom 100 and areas from 700 to 800 and 300 to 400, the gaps are 100, 300 and
    // 200. The middle one wins, so the speech stands above the lower area; at a half height of 80
    // its centre is 400 + 60 + 80 = 540.
    float room = 0, ceiling = top;
    for (const Area& hole : holes) {
        if (ceiling - hole.max.y > room) {
            room = ceiling - hole.max.y;
            pointedAt = &hole;
        }
        ceiling = hole.min.y;
    }
    // The space under the last area has to be larger than the best gap, unless no gap had room.
    if (!holes.empty() && (!pointedAt || ceiling - bottom > room)) {
        pointedAt = &holes.back();
        isBelow = true;
    }
    if (pointedAt) {
        centre = isBelow ? pointedAt->min.y - frameToSpeech - half : pointedAt->max.y + frameToSpeech + half;
        // std::clamp needs a lower limit that doesn't exceed the upper one, so a speech taller
        // than the space isn't clamped.
        if (top - bottom > 2 * half) centre = std::clamp(centre, bottom + half, top - half);
    }
    if (Has(StepAction::SetTeamName)) centre = top - half; // room for the keyboard
    if (backgroundMask) {
        // Emptied first, so no hole of a former target stays open. The scrim takes two; further
        // areas remain covered.
        backgroundMask->holes = {};
        // The corners of the hole are hidden under the round ones of the frame; a card that is dragged has no
        // frame.
        float inset = dragCard ? frameWidth + cardCorner : frameWidth;
        for (size_t i = 0; i < std::min(holes.size(), backgroundMask->holes.size()); i++)
            backgroundMask->holes[i] = {holes[i].min + inset, holes[i].max - inset};
    }
    speech->SetOffset({0, centre - all.Centre().y});
    GameUtility::SetActive(pointerUp, pointedAt && isBelow);
    GameUtility::SetActive(pointerDown, pointedAt && !isBelow);
    if (!pointedAt) return;
    // Keeps the pointer 80 units or more from the sides of the speech: at a width of 600, x stays
    // between -220 and 220.
    float limit = speech->Width() / 2 - 80;
    float x = std::clamp(pointedAt->Centre().x - all.Centre().x, -limit, limit);
    for (const auto& pointer : {pointerUp, pointerDown})
        if (pointer) pointer->SetOffset({x, pointer->Offset().y});
}

// Hides the speech during a drag, because it would cover the way of the card.
void UITutorialStep::MakeRoomForDrag() {
    if (!dragCard) return;
    bool isDragging = dragCard->IsDragging();
    speech->GetObject().SetActive(!isDragging);
    GameUtility::SetActive(backgroundMask, !isDragging && !mEnableBackgroundQueued);
}

void UITutorialStep::LateStep() {
    if (!mIsVisible) return;
    MakeRoomForDrag();
    // Repeated here, so the speech follows targets that move and cards that are found later.
    PlaceSpeech();
}

// Completing

bool UITutorialStep::OnTutorialComplete() {
    if (mIsClosing || !mIsVisible) return false;
    if (mEnterTime != 0 && Clock::GameSeconds() - mEnterTime < secondsBeforeAnswer) return false;
    // Blocks a second press and stops Step; SetTeamName takes it back if the name is refused.
    mIsClosing = true;
    gotItButton->SetInteractable(false);
    for (auto& trigger : GetObject().FindAllBelow<UIAudioTrigger>())
        if (trigger->playMode == UIAudioTrigger::PlayMode::OnTutorialStep) trigger->PlaySound();
    if (dragCard) dragCard->DragForPlayer(); // a user who has only read the text gets the better eleven too
    return TutorialStep::OnTutorialComplete();
}

void UITutorialStep::ProcessStepAction(StepAction inAction) {
    Ref<UITutorialStep> self = *this;
    switch (inAction) {
    case StepAction::AUTO_InvokeTutorialMaskButton:
        if (buttonMask) buttonMask->InvokeScreenButtons();
        break;
    case StepAction::SetTeamName:
        // Leaves without moving on, because FoundTeam is given Continue() to go on with.
        return SetTeamName();
    case StepAction::OpenTutorialPack:
        // The routine runs on App, so it doesn't depend on this step still being there.
        Game::instance->freeRewardManager->RequestTutorialPack(
            [] { App::instance->StartRoutine(GoOnWithoutPack()); });
        break;
    case StepAction::ShowStadiumLocationChoice:
        if (auto* screen = Screen<StadiumUpgradeScreen>())
            screen->SetState(StadiumUpgradeScreen::State::ChangeLandscape, false);
        break;
    case StepAction::ShowNotificationDialog:
        TutorialManager::hasCompletedOpeningThisSession = true;
        if (auto* dialog = UIManager::instance->dialogBoxManager->GetDialog("UIAppNotificationsDialog"))
            dialog->Show();
        break;
    case StepAction::OpenPlayerProfile:
        if (auto* screen = Screen<SquadScreen>())
            if (auto* card = FindStarter([](const Footballer& each) { return each.CanUpgrade(false); }))
                screen->Tap(*card);
        break;
    case StepAction::HidePlayerProfile:
        if (auto* screen = Screen<SquadScreen>()) screen->playerDialogBox->Hide();
        break;
    default:
        return TutorialStep::ProcessStepAction(inAction);
    }
    mCurrentAction = inAction;
    if (self) MoveToNextStepAction();
}

void UITutorialStep::SetTeamName() {
    Game::instance->teamCustomisationManager->FoundTeam(teamName->Text(), Continue(), [self = Ref(*this)] {
        // The name was refused, so the user has to enter another one.
        if (!self) return;
        // Without this, OnTutorialComplete would refuse the next attempt and Step would no longer
        // check the name.
        self->mIsClosing = false;
        // The empty cache makes CheckName look at the text again even if it is unchanged, which
        // enables the button again if it finds no problem.
        self->mCachedTeamName.clear();
    });
}

void UITutorialStep::Hide() {
    // Comes first, so that CloseAnimationFinished knows that the step is meant to go.
    mIsVisible = false;
    if (std::exchange(mShowingSkip, false))
        UIManager::instance->dialogBoxManager->GetDialog<UISkipTutorialDialogBox>()->Hide();
    // A step with PauseMatchOnShown alone leaves the match paused when it goes.
    if (Has(StepAction::ResumeMatch) || Has(StepAction::PauseMatchWhileShown))
        Match().gameTimer.Play(GameTimer::InputSource::None);
    if (Has(StepAction::DisableNavigationWhileActive) && UIManager::instance->CurrentScreen())
        UIManager::instance->CurrentScreen()->RefreshNavigation();
    // On an inactive object the animation wouldn't run to its end and call CloseAnimationFinished,
    // so the step is then hidden directly.
    if (auto* animator = GetObject().Find<Animator>(); animator && GetObject().IsActiveWithParents())
        animator->SetBool(outro, true);
    else
        Tutorial::Hide();
}

void UITutorialStep::CloseAnimationFinished() {
    // If the step has appeared again during the animation, it stays.
    if (!mIsVisible) Tutorial::Hide();
}

void UITutorialStep::Disabled() {
    // An object can be disabled without Hide, and must not count as visible when it is enabled
    // again.
    mIsVisible = false;
    TutorialStep::Disabled();
}
