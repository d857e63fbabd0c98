/*
 * Runs the screen on which the user views and develops the stadium, as a set of states of which
 * one at a time decides the panel, the bars and the camera. SetState is the hub: it closes the
 * former state's panel, then sets up and opens the next. OnEnter picks the first state and reopens
 * a panel that was left with a choice in it, which OnExit has noted. OnUpdate turns taps into a
 * selected stand and notices finished building jobs, which lead through Empty and the completion
 * panel back to Main. Backend replies and animations arrive later, so their callbacks test whether
 * the screen still exists.
 */
#include "ui/stadium/StadiumUpgradeScreen.h"

#include "backend/AddressableManager.h"
#include "backend/SaveData.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/Team.h"
#include "club/TeamCustomisationUserData.h"
#include "data/Databases.h"
#include "data/FeatureToggleDesignData.h"
#include "data/StadiumDesignData.h"
#include "platform/draw/Camera.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Image.h"
#include "platform/ui/Interface.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/world/StadiumScene.h"
#include "stadium/world/Surroundings.h"
#include "ui/competitions/leaderboards/FansLeaderboardScreen.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIParticleWidget.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"
#include "ui/stadium/UIStadiumData.h"
#include "ui/stadium/UIStadiumDetailsDialogBox.h"
#include "ui/stadium/UIStadiumEditLocation.h"
#include "ui/stadium/UIStadiumGroupSelection.h"
#include "ui/stadium/UIStadiumIncomeWidget.h"
#include "ui/stadium/UIStadiumLookPanels.h"
#include "ui/stadium/UIStadiumRegionRewardPopup.h"
#include "ui/stadium/UIStadiumRegionWidgets.h"
#include "ui/stadium/UIStadiumStandSelect.h"
#include "ui/stadium/UIStadiumUpgradeCameraPanel.h"
#include "ui/stadium/UIStadiumUpgradeCompleteWidget.h"
#include "ui/stadium/UIStadiumUpgradeLocationsPanel.h"

#include <glm/geometric.hpp>

COMPONENT_TYPE(StadiumUpgradeScreen)

using GameUtility::SetActive;
using GameUtility::SetTextOptional;
using PlayFabInterfaces::FeatureToggleDesignData;
using PlayFabInterfaces::StadiumDesignData;

namespace {

constexpr float tapReach = 24; // device pixels; beyond it a finger turns the view
// Without a pause, a job that is complete by the game's clock but not by the backend's would be
// asked about again at the next update.
constexpr TimeSpan checkPause = TimeSpan::Seconds(10);

StadiumManager& Manager() { return *Game::instance->stadiumManager; }

// Most panels bring a bar of their own. A panel that covers the whole screen needs none.
UINavigation::Mode GetBars(StadiumUpgradeScreen::State inState) {
    using enum StadiumUpgradeScreen::State;
    if (inState == Empty || inState == ImageCapture) return UINavigation::Mode::Hidden;
    bool hasLowerBar = inState == Main || inState == UpgradeStadium || inState == UpgradeStand;
    return hasLowerBar ? UINavigation::Mode::ShowBoth : UINavigation::Mode::ShowTopBar;
}

bool IsNewGame() { return Game::instance->gameStateManager->GetState() == GameState::State::NewGameState; }

}

void StadiumUpgradeScreen::OnStart() {
    UIScreen::OnStart();
    // The state is captured by value, because the click comes long after this call has ended.
    // False marks the change as a step forward, not a return.
    auto lead = [this](const Ref<Button>& button, State state) {
        GameUtility::AddOnClickListener(button, [this, state] { SetState(state, false); });
    };
    lead(landscapeButton, State::ChangeLandscape);
    lead(pitchButton, State::ChangeColours);
    lead(cosmeticsModeButton, State::Cosmetics);
    lead(imageCaptureModeButton, State::ImageCapture);
    lead(cameraModeButton, State::Video);
    GameUtility::AddOnClickListener(reigonSelectButton, [this] { OnReigonSelectButton(); });
    GameUtility::AddOnClickListener(detailsButton, [this] { ShowDetails(); });
    GameUtility::AddOnClickListener(viewLikesButton, [] {
        UIManager::instance->ChangeScreen<FansLeaderboardScreen>(
            true, [](FansLeaderboardScreen& screen) { screen.SetupScreenForLikes(); });
    });
}

void StadiumUpgradeScreen::OnEnter() {
    UIScreen::OnEnter();
    const auto& features = FeatureToggleDesignData::Instance();
    SetActive(cosmeticsModeButton, features.IsFeatureActive("TournamentEvents"));
    // The tutorial leads a new club through the screen. For others a panel may still cover it, if an
    // invitation led away from there.
    mState = IsNewGame() || IsCovered() ? State::Empty : State::Main;
    // A user who comes back from the store finds the panel as it was; one who comes by the tab starts afresh.
    bool isLookOpen = std::exchange(mIsLookLeftOpen, false) && !doAutoCashPopUp;
    // The exchange stands to the left of the &&, so the note is used up even when the cash popup
    // keeps the panel from reopening. It therefore serves one entry at most.
    bool areColoursOpen = std::exchange(mAreColoursLeftOpen, false) && !doAutoCashPopUp;
    bool isLandOpen = std::exchange(mIsLandLeftOpen, false) && !doAutoCashPopUp;
    // mState already has this value, so SetState closes no panel and only sets up the state. For a
    // reopened look it counts as a return, which Main passes on to the stand selection.
    SetState(mState, isLookOpen);
    // OpenPanel has no case for UpgradeStand, so ShowAgain is what brings the panel up. Colours
    // and landscape are first shown by OpenPanel and then told that the user is back.
    if (isLookOpen) {
        SetState(State::UpgradeStand, false);
        upgradeStandPanel->ShowAgain();
    }
    if (areColoursOpen) {
        SetState(State::ChangeColours, false);
        colorPanel->ShowAgain();
    }
    // Listens before the landscape panel is reopened below, so that a landscape made from there is
    // already covered by the picture of the former one.
    if (StadiumScene* scene = GetStadiumScene()) {
        mOnMakingLand = scene->surroundings->onMaking.Listen([this] { HoldPicture(); });
        mOnLandShown = scene->surroundings->onShown.Listen([this] { StartRoutine(SwipePicture()); });
    }
    if (isLandOpen) {
        SetState(State::ChangeLandscape, false);
        editLocation->ShowAgain();
    }
    Manager().RequestPitchWearUpdate();
    Refresh();
    // A user who arrives without a history gets the home screen to go back to. In a new game
    // OnBackButton leaves that to the game state.
    if (!UIManager::instance->HasBackstack() && !IsNewGame()) UIManager::instance->AddHomeScreenToBackStack();
    // The callback may run at once or only after the likes have landed. By then the user may have
    // left or opened another panel, and the income must not pop up there.
    ShowNewLikes([self = Ref(*this)] {
        if (self && doAutoCashPopUp && self->GetObject().IsActive() && self->mState == State::Main)
            self->cashWidget->OnEnter();
    });
    // Follows ShowNewLikes, which has read the number of new likes by now, but doesn't wait for
    // its animation.
    Manager().ResetNewLikesNotification();
    FetchNewLocations();
}

// Also asked by CheckForBuildJobs, so that a finished stand isn't presented while one of these
// panels is open.
bool StadiumUpgradeScreen::IsCovered() const {
    return reigonSelectionWidget->GetObject().IsActive() || conversionWidget->GetObject().IsActive() ||
           completePanel->GetObject().IsActive();
}

// A user who has won further locations waits here until they are downloaded.
void StadiumUpgradeScreen::FetchNewLocations() {
    // Having just the starting locations needs no download. With 3 of those, for example, the
    // fourth unlocked one starts it, unless the content is already there.
    const auto& looks = BaseGameManager::GetTeam().data->teamCustomisationUserData;
    AddressableManager& content = *App::instance->addressableManager;
    if (looks->unlockedLocationIDs &&
        looks->unlockedLocationIDs->size() > StadiumDesignData::Instance().initialStartingLocations.size() &&
        !content.AreAddressablesDownloaded())
        content.DownloadAddressables(nullptr, true);
}

// The new likes fly to the counter and are added there.
void StadiumUpgradeScreen::ShowNewLikes(const std::function<void()>& inOnComplete) {
    const Ref<Label>& label = stadiumData->likeCounterLabel;
    const auto& pictures = UIColors::Instance().nonCurrencyParticleSprites;
    // Asked before the two counters are read below, and it decides whether there is anything to
    // show.
    bool areNew = Manager().CheckForStadiumLikes();
    int32_t likes = Manager().GetData().likeCounter, added = Manager().GetDifferenceInStadiumLikes();
    // Each way out has to call inOnComplete, because OnEnter hangs the income popup on it.
    if (!areNew || added <= 0 || !label || pictures.empty()) return inOnComplete();
    // Holds its own reference to the animator, as it is called once more when the particles have
    // arrived.
    auto setArriving = [animator = likeAnimator](bool areArriving) {
        if (animator) animator->SetBool("areArriving", areArriving);
    };
    setArriving(true);
    // Steps back to the old count until the particles land. With 120 likes of which 20 are new,
    // the label shows 100 now and is set to 120 at the end.
    SetTextOptional(label, std::to_string(likes - added));
    UIManager::instance->navigation->particleWidget->TriggerNonCurrencyParticles(
        added, likes - added, pictures.front(), nullptr, Rectangle::Of(label->GetObject()), label, 0,
        [label, likes, setArriving, inOnComplete] {
            setArriving(false);
            SetTextOptional(label, std::to_string(likes));
            inOnComplete();
        });
}

// A stadium without a region is given its first one.
void StadiumUpgradeScreen::OnReigonSelectButton() {
    const StadiumUserData& data = Manager().GetData();
    // An index of -1 or an empty record means that no region has been started. Such a stadium goes
    // through the conversion below, the others straight to the map.
    if (data.currentPrestigeIndex != -1 && !data.prestigeData.empty())
        return reigonSelectionWidget->Setup(*this, false);
    // Chain of steps: the user picks a preset, its region is activated by the manager, the scene
    // is rebuilt and then the map opens. A preset without a region ends the chain before anything
    // is changed.
    conversionWidget->Setup(*this, [self = Ref(*this)](int32_t preset) {
        const auto* region = Databases::Get().stadiumRegionDatabase->GetEntryFromPresetIndex(preset);
        if (!region) return;
        Manager().ActivatePrestigeMode(region->ID, [self](bool isDone) {
            if (!self || !isDone) return;
            // The map begins with a photo of the stadium in its new landscape.
            auto showMap = [self] {
                // Tested again here, since the user may have moved to another panel while the
                // scene was being set up.
                if (self && self->GetObject().IsActive() && self->mState == State::Main)
                    self->reigonSelectionWidget->Setup(*self, false);
            };
            // With a scene the map waits until the stadium is set up. Without one there is nothing
            // to wait for and it opens at once.
            StadiumScene* scene = self->GetStadiumScene();
            if (!scene) return showMap();
            scene->SetupOwnStadium(showMap);
        });
    });
}

void StadiumUpgradeScreen::ShowDetails() {
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIStadiumDetailsDialogBox>();
    if (!dialog) return;
    // The dialog may call back when this screen is gone, hence the test of the reference.
    dialog->Setup(nullptr, [self = Ref(*this)] {
        if (self) self->Refresh();
    });
    dialog->Show();
}

void StadiumUpgradeScreen::ShowPost(SourceEnum::Source inSource) {
    TweetManager::ShowTweet(inSource, [] {
        UIManager& ui = *UIManager::instance;
        auto* screen = ui.GetScreen<StadiumUpgradeScreen>();
        // Changing to the screen runs OnEnter, which chooses the state itself. If the user is
        // already here, showing the main panel is enough.
        if (!screen || ui.CurrentScreen() != screen) return ui.ChangeScreen<StadiumUpgradeScreen>(true);
        screen->ShowMainPanel();
    });
}

void StadiumUpgradeScreen::OnExit() {
    UIScreen::OnExit();
    // The request for the income popup holds for one visit.
    doAutoCashPopUp = false;
    // Empty subscriptions replace the live ones, so that landscapes made while the user is
    // elsewhere don't start the picture and its swipe here.
    mOnMakingLand = Subscription();
    mOnLandShown = Subscription();
    // The user may leave in the middle of a swipe, and the old picture would still cover the view
    // at the next visit.
    SetActive(bakingImageContainer, false);
    reigonSelectionWidget->OnScreenExit();
    // The three notes must be taken before ClosePanel, which reverts the panels and with them what
    // the user had chosen. At most one becomes true, as each asks for a different state.
    mIsLookLeftOpen = mState == State::UpgradeStand && upgradeStandPanel->HasChoice();
    mAreColoursLeftOpen = mState == State::ChangeColours && colorPanel->KeepChoice();
    mIsLandLeftOpen = mState == State::ChangeLandscape && editLocation->KeepChoice();
    // Not done through SetState, which would also open the main panel and set bars and camera for
    // a screen that is being left.
    ClosePanel(mState);
    mState = State::Main;
    if (StadiumScene* scene = GetStadiumScene()) scene->SetCamera(StadiumScene::CameraType::HomeScreenCamera);
}

UIManager::NavigationResult StadiumUpgradeScreen::OnBackButton() {
    // In a new game Back normally belongs to the game state. While the rewards are shown it goes
    // on to the region panel below, so that they can be closed.
    const Ref<UIStadiumRegionRewardPopup>& rewards = reigonSelectionWidget->infoEntry;
    bool areRewardsShown = rewards && rewards->GetObject().IsActiveWithParents();
    // A new club has to choose where it begins.
    if (IsNewGame() && !areRewardsShown) return UIManager::NavigationResult::LetGameStateHandle;
    // From here on the topmost thing is closed first: region map, conversion, income, then
    // whatever the landscape panel handles itself, and last the panel of the state. One press
    // closes one layer.
    if (reigonSelectionWidget->GetObject().IsActive()) {
        reigonSelectionWidget->OnCloseButton();
        return UIManager::NavigationResult::HandledByScreen;
    }
    if (conversionWidget->GetObject().IsActive()) {
        conversionWidget->OnCloseButton();
        return UIManager::NavigationResult::HandledByScreen;
    }
    if (cashWidget->IsIncomeShown()) {
        cashWidget->incomeWidget->Close();
        return UIManager::NavigationResult::HandledByScreen;
    }
    if (mState == State::ChangeLandscape && editLocation->OnBack())
        return UIManager::NavigationResult::HandledByScreen;
    // Nothing is open any more, so Back leaves the screen.
    if (mState == State::Main) return UIManager::NavigationResult::LetGameStateHandle;
    if (mState != State::Empty) SetState(State::Main, true); // else a finished stand has to be seen first
    return UIManager::NavigationResult::HandledByScreen;
}

void StadiumUpgradeScreen::Revert() {
    // Leaving by way of SetState makes ClosePanel undo the previewed stand. In other states the
    // call does nothing.
    if (mState == State::UpgradeStand) SetState(State::Main, true);
}

// Looked up at each call and not stored, so the answer may be null and may change between calls.
StadiumScene* StadiumUpgradeScreen::GetStadiumScene() const { return StadiumScene::Find(); }

// States

void StadiumUpgradeScreen::SetState(State inState, bool inBackButton) {
    // mState changes before the old panel closes, so code called from there already sees the new
    // state. Setting the present state again closes nothing but runs the rest.
    State previous = std::exchange(mState, inState);
    if (previous != inState) ClosePanel(previous);
    // The objects are picked by the number of the state, so the order of the State values must
    // match the list set up in the scene.
    SetActive(stateObjects, true, Number(inState));
    UIManager::instance->navigation->SetMode(GetBars(inState));
    // Before OpenPanel, so that a panel can still turn the camera to what it shows without being
    // overruled.
    SetCamera(inState);
    OpenPanel(inState, inBackButton);
}

// Each panel undoes what it has only previewed.
void StadiumUpgradeScreen::ClosePanel(State inState) {
    switch (inState) {
    case State::UpgradeStand:
        return upgradeStandPanel->Revert();
    case State::ChangeLandscape:
        return editLocation->OnClose();
    case State::Video:
        return previewPanel->Close();
    case State::ChangeColours:
        return colorPanel->Revert();
    case State::Cosmetics:
        return cosmeticsPanel->Revert();
    case State::ImageCapture:
        return cameraPanel->OnClose();
    // Main, UpgradeStadium and Empty have no preview to undo.
    default:
        return;
    }
}

// UpgradeStand is left out because its panel needs a direction and a level. ShowUpgradePanel
// passes those after the state has been set.
void StadiumUpgradeScreen::OpenPanel(State inState, bool inBackButton) {
    switch (inState) {
    case State::Main:
    case State::UpgradeStadium: {
        const StadiumUserData& data = Manager().GetData();
        // The present landscape, which need not be the one with which the region began.
        const auto* place = Databases::Get().generationPresets->FindPresetByID(data.presetIndex);
        SetTextOptional(stadiumRegionLabel, place ? Localisation::Localise(place->name) : "");
        // The level is the number of regions on record but at least 1: an empty record gives 1,
        // three entries give 3.
        SetTextOptional(stadiumLevelLabel, std::to_string(std::max<size_t>(1, data.prestigeData.size())));
        SetActive(trainingInfoContainer, Manager().OpensTrainingSlot(0, Manager().GetStadiumMaxCapacity()));
        bool hasRegions = FeatureToggleDesignData::Instance().IsFeatureActive("StadiumPrestige");
        bool isBuilding = Manager().IsStadiumConstructionOngoing();
        // Either the button or the lock is shown, depending on whether something is being built.
        // With the feature switched off both are hidden.
        SetActive(reigonSelectButton, hasRegions && !isBuilding);
        SetActive(reigonLockedContainer, hasRegions && isBuilding);
        return standSelectPanel->Setup(*this, !inBackButton);
    }
    case State::ChangeLandscape:
        return editLocation->Show(*this);
    case State::Video:
        return previewPanel->Show(*this);
    case State::ChangeColours:
        return colorPanel->Show(*this);
    case State::Cosmetics:
        return cosmeticsPanel->OnOpen(*this);
    case State::ImageCapture:
        return cameraPanel->OnOpen(*this);
    default:
        return;
    }
}

void StadiumUpgradeScreen::SetCamera(State inState) {
    using CameraState = StadiumScene::CameraState;
    StadiumScene* scene = GetStadiumScene();
    if (!scene) return;
    switch (inState) {
    case State::UpgradeStand: // looks at its stand when that is known
        return;
    case State::Empty:
    case State::ImageCapture:
        // Empty shares this camera with the photo mode, but moves on to the sequence camera when
        // useSequenceCamera asks for it.
        scene->SetCamera(StadiumScene::CameraType::TutorialStadiumCamera);
        if (inState == State::Empty && useSequenceCamera)
            scene->SetCamera(StadiumScene::CameraType::SequenceCamera);
        return;
    case State::Video:
        return scene->SetCamera(StadiumScene::CameraType::SequenceCamera);
    case State::ChangeColours:
        return scene->SetStadiumDevelopmentCamera(CameraState::PitchFocus);
    case State::Cosmetics:
        return scene->SetStadiumDevelopmentCamera(CameraState::CenterCosmeticFocus);
    // Main, UpgradeStadium and ChangeLandscape look at the whole ground.
    default:
        return scene->SetStadiumDevelopmentCamera(CameraState::CenterFocus);
    }
}

void StadiumUpgradeScreen::LookAtStand(Direction inDirection) {
    StadiumScene* scene = GetStadiumScene();
    // Outside Main the camera belongs to the open panel, so neither the view changes nor the sound
    // plays.
    if (!scene || mState != State::Main) return;
    scene->SetStadiumDevelopmentCamera(StadiumScene::CameraState::PieceFocus, inDirection);
    uiServices.playSound("CameraTransition");
}

void StadiumUpgradeScreen::ShowUpgradePanel(Direction inDirection, bool inLevelUp) {
    if (inDirection == Direction::None) return;
    SetState(State::UpgradeStand, false);
    // The level to be shown: a stand at level 2 gives 3 with inLevelUp and 2 without. At the
    // highest level the limit below keeps it from going one beyond.
    int32_t level = Manager().stadium->GetStandLevel(inDirection) + (inLevelUp ? 1 : 0);
    upgradeStandPanel->Show(*this, inDirection,
                            std::min(level, StadiumDesignData::Instance().stadiumUpgradeMax), inLevelUp);
}

void StadiumUpgradeScreen::Refresh() {
    stadiumData->Setup(*Manager().stadium);
    cashWidget->RefreshCashAmount();
}

// Another landscape takes a moment to make. Until then a picture of the former one is shown.
void StadiumUpgradeScreen::HoldPicture() {
    Camera& camera = *GetStadiumScene()->camera;
    // Has to be taken while the former landscape is still on the screen, which is why onMaking
    // triggers it. Without a picture the change simply happens uncovered.
    auto picture = camera.TakeScreenPicture();
    if (!picture) return;
    static int32_t count = 0;
    bakingImage->SetPicture(Sprite("former ground " + std::to_string(++count), std::move(picture)));
    // The camera's part holds the lower corner in x and y and the size in z and w. A part of (0,
    // 0.1, 1, 0.8) gives anchors from (0, 0.1) to (1, 0.9). With offsets of zero the picture then
    // lies exactly over the view it was taken from.
    glm::vec2 low(camera.part), size(camera.part.z, camera.part.w);
    Rectangle& place = Rectangle::Of(bakingImage->GetObject());
    place.SetAnchors(low, low + size);
    place.SetOffsets({0, 0}, {0, 0});
    SetActive(bakingImageContainer, true);
    // Also breaks off a swipe that is still running. SwipePicture notices this by the animator's
    // state.
    bakingImageAnimator->Play("NoSwipeDefault");
}

Routine StadiumUpgradeScreen::SwipePicture() {
    co_await NextFrame(); // the new one is drawn behind it
    bakingImageAnimator->Play("Swipe");
    // Ends when the swipe has played to its end or when HoldPicture has put the animator into
    // another state.
    while (bakingImageAnimator->IsIn("Swipe") && bakingImageAnimator->Time() < 1)
        co_await NextFrame();
    // In that case the container now shows a newer picture, which must stay until its own swipe.
    if (!bakingImageAnimator->IsIn("Swipe")) co_return; // yet another landscape
    SetActive(bakingImageContainer, false);
    // Lets go of the full picture, which isn't needed once it is out of sight.
    bakingImage->SetPicture(Sprite());
}

// Every frame

void StadiumUpgradeScreen::OnUpdate() {
    UIScreen::OnUpdate();
    SelectTappedStand();
    // Locations that were won come with the download.
    GameUtility::SetInteractable(landscapeButton,
                                 !App::instance->addressableManager->IsDownloadingAddressables());
    CheckForBuildJobs();
}

void StadiumUpgradeScreen::SelectTappedStand() {
    const Interface* interface = Interface::Find();
    StadiumScene* scene = GetStadiumScene();
    if (!interface || !scene || mState != State::Main) return;
    const Pointers& pointers = interface->GetPointers();
    // A press that begins on a button or panel is noted at a point far outside the screen. Its
    // release is then beyond tapReach and selects nothing behind the interface.
    if (pointers.WasPressedNow(0))
        mPressedAt = pointers.IsOverInterface(0) ? glm::vec2(-1e6f) : pointers.Position(0);
    // Pressed at (100, 100) and released at (110, 110), the finger moved about 14 pixels and the
    // tap counts. Released at (130, 100), it moved 30 and has turned the view.
    if (!pointers.WasReleasedNow(0) || glm::distance(mPressedAt, pointers.Position(0)) > tapReach) return;
    standSelectPanel->SelectStandByDirection(scene->FindStand(pointers.Position(0)));
}

// A finished job stays in the record until the backend clears it.
void StadiumUpgradeScreen::CheckForBuildJobs() {
    auto job = Manager().GetJobFinishingNext();
    // The user isn't interrupted in a panel. The job stays complete, so it is noticed as soon as
    // Main or Empty is free again.
    bool isBusy = mIsCheckingForJobsProcessing || (mState != State::Main && mState != State::Empty) ||
                  cashWidget->IsIncomeShown() || IsCovered();
    if (isBusy || !job || !job->IsComplete() || TimeManager::UTCNow() < mNextCheck) return;
    // Set before the request and cleared by OnJobsChecked. In between, further updates must not
    // send the same request again.
    mIsCheckingForJobsProcessing = true;
    // Must come before the camera is turned to the stand below, because SetState sets the camera
    // for Empty.
    SetState(State::Empty, false);
    completePanel->Setup([this] { SetState(State::Main, false); });
    // Shows the new stand itself.
    using enum StadiumScene::CameraState;
    // Read before CheckStadiumJobs, after which the finished job may be gone from the record.
    Direction direction = Manager().GetJobDirectionFinishingNext();
    if (StadiumScene* scene = GetStadiumScene(); scene && direction != Direction::None)
        scene->SetStadiumDevelopmentCamera(
            Manager().HasOnlyNewWalls() ? PieceWithOffsetFocus : PieceFromPitchFocus, direction);
    Manager().CheckStadiumJobs([self = Ref(*this)](bool hasChanged, bool levelIncreased) {
        if (self) self->OnJobsChecked(hasChanged, levelIncreased);
    });
}

void StadiumUpgradeScreen::OnJobsChecked(bool inStadiumChanged, bool inLevelIncreased) {
    // Cleared for either answer, or no later job would ever be noticed.
    mIsCheckingForJobsProcessing = false;
    if (!inStadiumChanged) {
        // The clocks of game and backend don't agree: the game asks again a little later.
        mNextCheck = TimeManager::UTCNow() + checkPause;
        completePanel->Close();
        // Leads back only if the screen still waits in Empty. Any other state was set in the
        // meantime and is kept.
        if (mState == State::Empty) SetState(State::Main, true);
        return;
    }
    completePanel->SetRewardState(inLevelIncreased);
    uiServices.playSound("StadiumUpgradeComplete");
    // Builds the scene anew from the changed stadium, so the finished stand appears behind the
    // panel.
    if (StadiumScene* scene = GetStadiumScene()) scene->SetupOwnStadium(nullptr);
    // Set only after the backend has confirmed the job. The way on to Main was given to the panel
    // by CheckForBuildJobs.
    completePanel->SetContinueState(true);
    // The stand list and the figures were filled before the job was processed and still show the
    // old levels.
    standSelectPanel->Refresh();
    Refresh();
}
