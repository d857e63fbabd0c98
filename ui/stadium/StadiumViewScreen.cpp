/*
 * Runs a visit to another club's stadium as a chain of callbacks. SetupScene stores whom to visit,
 * OnEnter requests that team, OnTeamReady hands it to the scene, and OnStadiumLoaded ends the
 * loading state. The way out runs through OnActionButton, SendLike and Leave, so the user's own
 * stadium is set up and a pending like is answered before the screen changes. Whether actionButton
 * can be pressed is the state these steps share: it is locked while either stadium loads, and the
 * back button obeys the same lock.
 */
#include "ui/stadium/StadiumViewScreen.h"

#include "backend/AddressableManager.h"
#include "backend/LeaderboardManager.h"
#include "backend/SaveData.h"
#include "backend/TeamCacheManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Team.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/world/StadiumScene.h"
#include "ui/club/UIClubDetailsData.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIParticleWidget.h"
#include "ui/framework/UISetters.h"

#include <algorithm>

COMPONENT_TYPE(StadiumViewScreen)

using GameUtility::SetActive;

void StadiumViewScreen::SetupScene(const std::string& inPlayFabID, std::function<void()> inOnExitAction) {
    mTargetPlayfabID = inPlayFabID;
    mOnExitAction = std::move(inOnExitAction);
    // SendLike reads this toggle, so a like left over from the visit before would be sent for the
    // new club.
    likeStadiumToggle->SetValueSilently(false);
}

void StadiumViewScreen::EnterDebugMode(std::vector<std::string> inIDs) {
    // OnNextButton takes from the back, which is cheap for a vector. A, B, C is kept as C, B, A,
    // and A is visited first.
    std::ranges::reverse(inIDs);
    auto begin = [ids = std::move(inIDs)](StadiumViewScreen& screen) {
        screen.mDebugIDs = ids;
        screen.OnNextButton();
    };
    UIManager::instance->ChangeScreen<StadiumViewScreen>(true, std::move(begin));
}

void StadiumViewScreen::OnNextButton() {
    if (mDebugIDs.empty()) return;
    // The action is passed by value, so a copy exists before the member is assigned and the way
    // out survives each step to the next club.
    SetupScene(mDebugIDs.back(), mOnExitAction);
    mDebugIDs.pop_back();
    GameUtility::SetTextOptional(playfabID, mTargetPlayfabID);
    if (UIManager::instance->CurrentScreen() == this) UIManager::instance->RefreshCurrentScreen(true);
}

// The ID is remembered to notice a step made by hand. If the user goes from A to B within the two
// seconds, the routine started for A finds B and stops, so B isn't cut short.
Routine StadiumViewScreen::ShowNextSoon() {
    std::string shown = mTargetPlayfabID;
    co_await Seconds(2);
    if (UIManager::instance->CurrentScreen() == this && mTargetPlayfabID == shown) OnNextButton();
}

void StadiumViewScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::AddOnClickListener(nextButton, [this] { OnNextButton(); });
    actionButton->onClick.ListenAlways([this] { OnActionButton(); });
    likeStadiumToggle->onChange.ListenAlways([this](bool isOn) { OnLikeToggle(isOn); });
    for (size_t i = 0; i < cameraModeToggles.size(); i++)
        cameraModeToggles[i]->onChange.ListenAlways([i](bool isOn) {
            using CameraType = StadiumScene::CameraType;
            // Only the toggle that was switched on picks a camera; the one going off finds no
            // scene here and does nothing.
            if (StadiumScene* scene = isOn ? StadiumScene::Find() : nullptr)
                scene->SetCamera(static_cast<Mode>(i) == Mode::AnimatedCam
                                     ? CameraType::SequenceCamera
                                     : CameraType::TutorialStadiumCamera);
        });
}

void StadiumViewScreen::OnEnter() {
    UIScreen::OnEnter();
    // Until the new team arrives, ShowLikes must not count for the team of the visit before.
    mTeam = nullptr;
    SetActive(nextButton, !mDebugIDs.empty());
    SetActive(playfabID, !mDebugIDs.empty());
    SetActive(loadingContainer, true);
    actionButton->SetInteractable(false);
    SetActive(likeStadiumToggle, false);
    // The last argument leads straight out through Leave: at that point there is neither a like to
    // send nor a foreign stadium to replace.
    App::instance->teamCacheManager->RequestTeam(
        mTargetPlayfabID,
        [self = Ref(*this)](Team& team) {
            if (self) self->OnTeamReady(team);
        },
        false, IfStillHere(&StadiumViewScreen::Leave));
}

// The game may be reloaded before the stadium has loaded.
std::function<void()> StadiumViewScreen::IfStillHere(void (StadiumViewScreen::*inStep)()) {
    // The Ref covers a screen that is gone, the comparison one that is no longer shown. In both
    // cases the step is dropped silently.
    return [self = Ref(*this), inStep] {
        if (self && UIManager::instance->CurrentScreen() == self.Find()) (self.Find()->*inStep)();
    };
}

void StadiumViewScreen::OnTeamReady(Team& inTeam) {
    mTeam = inTeam;
    teamData->Setup(inTeam, true);
    clubDetails->Setup(inTeam);
    ShowLikes();
    if (cameraModeToggles.size() > Number(Mode::AnimatedCam))
        cameraModeToggles[Number(Mode::AnimatedCam)]->SetValue(true);
    if (!mDebugIDs.empty()) {
        App::instance->addressableManager->ClearDownload(); // so that each landscape is fetched
        if (autoTest) StartRoutine(ShowNextSoon());
    }
    StadiumScene* scene = StadiumScene::Find();
    // Without a scene no callback would ever come, and the button that leads out would stay
    // locked.
    if (!scene) return OnStadiumLoaded();
    // Chosen here too, as the toggle for this camera may be missing.
    scene->SetCamera(StadiumScene::CameraType::SequenceCamera);
    scene->SetupStadiumForViewing(inTeam, IfStillHere(&StadiumViewScreen::OnStadiumLoaded));
}

void StadiumViewScreen::OnStadiumLoaded() {
    // A stadium can be liked once, so the toggle stays hidden for one that is already on the list.
    SetActive(likeStadiumToggle,
              !Game::instance->stadiumManager->GetLikedStadiumIDs().contains(mTargetPlayfabID));
    SetActive(loadingContainer, false);
    actionButton->SetInteractable(true);
}

void StadiumViewScreen::ShowLikes() {
    if (!mTeam || !mTeam->data || !mTeam->data->stadiumUserData) return;
    // The user's like is added for display only: with 41 stored and the toggle on, the label shows
    // 42. The stored counter is raised in SendLike.
    int32_t likes = mTeam->data->stadiumUserData->likeCounter + (likeStadiumToggle->Value() ? 1 : 0);
    GameUtility::SetTextOptional(teamData->stadiumLikesLabel, std::to_string(likes));
}

// The like flies to the counter and counts once it is there.
void StadiumViewScreen::OnLikeToggle(bool inIsOn) {
    const auto& pictures = UIColors::Instance().nonCurrencyParticleSprites;
    const Ref<Label>& label = teamData->stadiumLikesLabel;
    // Taking a like back, or having nothing to fly or nowhere to fly to, updates the number at
    // once. After a flight ShowLikes reads the toggle anew, so a like withdrawn on the way isn't
    // shown.
    if (!inIsOn || !label || pictures.empty()) return ShowLikes();
    UIManager::instance->navigation->particleWidget->TriggerNonCurrencyParticles(
        1, 0, pictures.front(), Rectangle::Of(likeStadiumToggle->GetObject()),
        Rectangle::Of(label->GetObject()), nullptr, 0, [self = Ref(*this)] {
            if (self) self->ShowLikes();
        });
}

// Does the same as the button, or nothing while it is locked. It reports the press as handled
// either way, so that the screen isn't left in the middle of loading.
UIManager::NavigationResult StadiumViewScreen::OnBackButton() {
    if (actionButton->IsInteractable()) OnActionButton();
    return UIManager::NavigationResult::HandledByScreen;
}

// The user's own stadium is set up again before the screen is left.
void StadiumViewScreen::OnActionButton() {
    // Locked first, so that a second press can't start the way out twice.
    actionButton->SetInteractable(false);
    SetActive(loadingContainer, true);
    StadiumScene* scene = StadiumScene::Find();
    if (!scene) return SendLike();
    scene->SetupOwnStadium(IfStillHere(&StadiumViewScreen::SendLike));
}

void StadiumViewScreen::SendLike() {
    StadiumManager& manager = *Game::instance->stadiumManager;
    if (!likeStadiumToggle->Value() || manager.GetLikedStadiumIDs().contains(mTargetPlayfabID))
        return Leave();
    manager.AddLikedStadiumPlayfabID(mTargetPlayfabID);
    Game::instance->leaderboardManager->CountStadiumLike(mTargetPlayfabID);
    // Leave waits for the answer and follows a failure as well; only a success raises the counter
    // of the team held here.
    manager.SetNewLikeAmount(mTargetPlayfabID, [self = Ref(*this)](bool isDone) {
        if (!self) return;
        if (isDone && self->mTeam && self->mTeam->data && self->mTeam->data->stadiumUserData)
            self->mTeam->data->stadiumUserData->likeCounter++;
        self->Leave();
    });
}

void StadiumViewScreen::Leave() {
    // The member is emptied before the action runs. The action runs once, and may itself call
    // SetupScene for another visit without its new action being wiped afterwards.
    if (auto action = std::exchange(mOnExitAction, nullptr)) return action();
    UIManager::instance->ChangeScreen(UIManager::Screen::HomeScreen, false);
}

void StadiumViewScreen::OnExit() {
    UIScreen::OnExit();
    StadiumScene* scene = StadiumScene::Find();
    if (!scene) return;
    // Also covers the ways out that skip OnActionButton, such as a failed request. Nothing waits
    // for it, hence no callback.
    scene->SetupOwnStadium(nullptr);
    scene->SetCamera(StadiumScene::CameraType::HomeScreenCamera);
}
