/*
 * Shows the club's eleven, bench and tactics, and sends what the user changes to the backend.
 * Swaps, formation and playing style first change here and are handed to the TeamManager by
 * KeepChanges; SyncingUserData sends them before a request or before the user leaves. Once an
 * answer is in, the screen is rebuilt from the club's data, which also undoes whatever was
 * refused. Rebuild marks the data as dirty, and RefreshData then fills cards, lists and numbers in
 * a fixed order. Callbacks hold a Ref to the screen and test it, because it may be gone when they
 * run.
 */
#include "ui/club/SquadScreen.h"

#include "Code/Criteria/StringVariableParser.h"
#include "analytics/TrevastManager.h"
#include "backend/SaveData.h"
#include "career/Game.h"
#include "career/NotificationsManager.h"
#include "career/TutorialManager.h"
#include "club/PlayerVAV.h"
#include "club/ScoutingUserData.h"
#include "club/SuperstarTransferManager.h"
#include "club/Team.h"
#include "club/TeamManager.h"
#include "club/TeamTacticType.h"
#include "club/TeamUserData.h"
#include "club/TrainingManager.h"
#include "competitions/TweetManager.h"
#include "data/DesignData.h"
#include "match/session/TacticsDatabases.h"
#include "platform/base/Log.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Interface.h"
#include "ui/club/UICohesionLinks.h"
#include "ui/club/UIFootballerReleaseDialog.h"
#include "ui/club/UIFootballersPitchPositionsWidget.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UIPlayerDialogBox.h"
#include "ui/club/UISellPlayerDialogBox.h"
#include "ui/club/UISquadHelpPopout.h"
#include "ui/club/UISquadReserveListWidget.h"
#include "ui/club/UIStartingElevenPlaystylePopup.h"
#include "ui/club/UIStartingElevenUpgradePopup.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/AudioManager.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIParticleWidget.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UISmallInfoDialogBox.h"
#include "ui/framework/UITopBar.h"
#include "ui/transfers/ScoutingScreen.h"
#include "ui/transfers/TrainingScreen.h"

COMPONENT_TYPE(SquadScreen)

using namespace GameUtility;
using List = SquadManager::SquadList;

namespace {

constexpr int32_t refusedText = 10005401;

const PlayFabInterfaces::DesignData& Design() { return PlayFabInterfaces::DesignData::Instance(); }
const std::vector<Formation>& Formations() { return Databases::Get().formationsDatabase->formations; }
TutorialManager& Tutorial() { return *Game::instance->tutorialManager; }

// Works out how well the footballers fit a formation that isn't stored yet, so that the cards show at once
// who is out of position. The club's record then gets its stored formation back.
void RateFor(const Formation& inFormation) {
    Team& team = *Game::instance->player->GetTeam();
    // Has to be read before the first SelectTactic replaces it. If the record kept the chosen id,
    // TakeOverTactics would take it for the stored one, and OnChangeStored couldn't tell a
    // refusal.
    int32_t stored = team.data->teamUserData->formationID;
    team.SelectTactic(TeamTacticType::Formation, inFormation.id, true);
    team.SelectTactic(TeamTacticType::Formation, stored, false);
}

void SetMultiTouch(bool inValue) {
    if (Interface* interface = Interface::Find()) interface->GetPointers().allowsSeveral = inValue;
}

// Both settings are shared by all screens: OnEnter turns several touches off, and the info toggle
// changes which numbers the cards show. Leaving or destroying the screen puts them back.
void RestoreForOtherScreens() {
    SetMultiTouch(true);
    UIPlayerData::currentOption = UIPlayerData::StatOption::option1;
}

}

// Needs a running game with a player. Code that may run after the game has ended, such as OnExit,
// asks Game::IsActive first.
Team& SquadScreen::GetTeam() { return *Game::instance->player->GetTeam(); }
SquadManager& SquadScreen::GetSquad() { return GetTeam().squadManager; }

// Start, enter and exit

void SquadScreen::OnStart() {
    UIScreen::OnStart();
    helpPopout->OnStart();
    // The order of the widgets is the order of the slots: SetupEleven uses the same index as the
    // formation slot.
    for (auto& widget : startingElevenPlayers) {
        mStartingElevenTransforms.emplace_back(Rectangle::Of(widget->GetObject()));
        widget->OnNewCohesions.ListenAlways([this](UISquadFootballerWidget& card, int32_t count) {
            // Collected while the cards are set up, then used up and cleared by RefreshNumbers.
            mCohesionTriggers.emplace_back(Rectangle::Of(card.GetObject()), count);
        });
    }
    AddOnClickListener(leftFormationButton, [this] { OnSelectFormation(-1); });
    AddOnClickListener(rightFormationButton, [this] { OnSelectFormation(1); });
    AddOnClickListener(playstyleButton, [this] { playstylePopup->Show(); });
    AddOnClickListener(quickReleaseButton, [this] { OnQuickReleaseButton(); });
    AddOnClickListener(scoutingButton, [] { ScoutingScreen::TryEnterScreen(); });
    for (size_t i = 0; i < viewToggles.size(); i++)
        AddOnValueChangedListener(viewToggles[i], [this, i](bool isOn) {
            // Switching views also fires for the toggle that goes off, so just the one that is on
            // may set the view. The toggles have to stand in the order of ViewMode.
            if (isOn) mCurrentSquadView = static_cast<ViewMode>(i);
        });
    AddOnValueChangedListener(infoToggle, [](bool isOn) {
        UIPlayerData::currentOption =
            isOn ? UIPlayerData::StatOption::option2 : UIPlayerData::StatOption::option1;
    });
    // The formation is looked up at each call, so the gestures follow a change of formation
    // without being started again. It is null until OnEnter has called TakeOverTactics.
    mGestures.Start({startingElevenPlayers, reservePlayerList, draggingFootballer, swapToggle},
                    {.isGuided = [] { return Tutorial().IsAnyTutorialShowing(); },
                     .getFormation = [this]() -> const Formation& { return *mCurrentFormation; },
                     .getEleven = [] { return nullptr; },
                     .canTake = CanSwap,
                     .onDrop = [this](auto& from, auto& to) { Swap(from, to); },
                     .onTap = [this](auto& card) { OpenDialog(card); }});
    BindDialogs();
    SetActive(particlesContainer, false);
}

void SquadScreen::BindDialogs() {
    playstylePopup->Hide();
    playstylePopup->OnSelectPlaystyle.ListenAlways([this](int32_t id) {
        // Choosing a style sends nothing by itself; it goes out with the next save.
        mPlaystyleID = id;
        KeepChanges();
    });
    upgradePopup->Hide();
    playerDialogBox->Hide();
    playerDialogBox->OnStart();
    playerDialogBox->OnUpgrade.ListenAlways([this] { OnUpgradeButton(); });
    playerDialogBox->OnRecoverFitness.ListenAlways([this] { OnRecoverFitnessButton(); });
    // An injury is healed by the same request as lost fitness.
    playerDialogBox->OnRecoverInjury.ListenAlways([this] { OnRecoverFitnessButton(); });
    playerDialogBox->OnTrainingButton.ListenAlways([this] { OnTrainingButton(); });
    playerDialogBox->OnRushTraining.ListenAlways([this](bool watchAd) {
        if (GetSelected()) OnRushTrainingPlayerDialog(GetSelected()->databaseId, watchAd);
    });
    playerDialogBox->OnReleaseButton.ListenAlways([this] {
        if (GetSelected()) releaseDialog->Setup(GetSelected());
    });
    playerDialogBox->OnExtendContract.ListenAlways([this] { OnExtendContract(); });
    playerDialogBox->OnSelectCaptain.ListenAlways([this] { OnSelectCaptain(); });
    releaseDialog->Hide();
    releaseDialog->OnConfirm.ListenAlways([this] { OnConfirmRelease(); });
}

void SquadScreen::OnEnter() {
    ForEach(infoToggle, [](Toggle& toggle) { toggle.SetValue(false); });
    ForEach(swapToggle, [](Toggle& toggle) { toggle.SetValue(false); });
    SetCanvasGroupAlpha(mainCanvasGroup, 1);
    // Without this, RefreshData would update the numbers alone and leave the cards as they were on
    // the last visit.
    mIsDataDirty = true;
    mRequestingRecoverTimer = false; // no callback comes after an error, or if another request was running
    SetMultiTouch(false);
    // A user who comes from the FixtureScreen to fix the eleven gets a back button in place of the tabs,
    // which would lead away from the match.
    bool isBeforeMatch = UIManager::instance->LeadsBackTo(UIManager::Screen::FixtureScreen);
    navigationOptions.showBackButton = isBeforeMatch;
    navigationOptions.showBottomBarNavigationMenu = !isBeforeMatch;
    UIScreen::OnEnter();

    // Comes before RefreshData and the dialog, which both need mCurrentFormation. Formation and
    // style that were chosen here but not stored give way to the record.
    TakeOverTactics();
    SetupScouting();
    RefreshData();
    if (isBeforeMatch) ShowWhoCanReplace();
    // GetSelected is empty if he has left the club in the meantime, and the dialog then stays
    // closed.
    if (mPlayerDialogActive && GetSelected()) playerDialogBox->Show(GetSelected(), *mCurrentFormation);
    if (mCurrentSquadView != ViewMode::Squad && !viewToggles.empty())
        ForEach(viewToggles[0], [](Toggle& toggle) { toggle.SetValue(true); });
    mHasDoneTutorialBranchCheck = false;
}

void SquadScreen::OnExit() {
    // Reported once for a visit, however many saves it took; SyncingUserData sets the flag.
    if (mSquadChanged) TrevastManager::OnSquadChange();
    // Asked before the dialogs are hidden below, as the answer would be no afterwards.
    mSquadChanged = false;
    // An open footballer's dialog opens again when the user returns, even if they were about to release him.
    mPlayerDialogActive = playerDialogBox->IsVisible() || releaseDialog->IsVisible();
    playerDialogBox->Hide();
    releaseDialog->Hide();
    playstylePopup->Hide();
    helpPopout->Hide();
    if (!mPlayerDialogActive) mSelectedFootballer = nullptr;
    // A drag or pick that is under way ends here, so no card is still in hand when the user comes
    // back.
    mGestures.Forget();
    if (Game::IsActive()) GetSquad().ClearAllNewFootballers();
    SetActive(particlesContainer, false);
    UIScreen::OnExit();
    RestoreForOtherScreens();
}

// The game may restart while the squad is open.
void SquadScreen::Destroyed() { RestoreForOtherScreens(); }

void SquadScreen::OnUpdate() {
    UIScreen::OnUpdate();
    mGestures.OnUpdate();
    // During this tutorial step the labels stand still, and neither the scouting bar nor the
    // timers are looked at.
    if (Tutorial().GetCurrentStepID() == tutorialStep2ID) return;
    UpdateLabels();

    const auto& scouting = GetTeam().data->scoutingUserData;
    if (scouting && scouting->state == ScoutingState::InProgress && scouting->scoutingJob) {
        SetImageFillAmount(scoutingProgress, scouting->scoutingJob->GetProgress01());
        // The job may end while the user watches. SetupScouting then shows it as completed even
        // though the stored state still says InProgress.
        if (scouting->scoutingJob->IsComplete()) SetupScouting();
    }
    // Runs in the first update after each entry that gets this far; OnEnter resets the flag.
    if (!std::exchange(mHasDoneTutorialBranchCheck, true)) Tutorial().TryShowTutorialBranch();
    // Not while a save shows its loading dialog: the same changes would be sent again.
    if (!mGestures.IsDragging() && !UIManager::instance->dialogBoxManager->IsShowingAnyDialog(false) &&
        GetSquad().ShouldRecoverTimers() && !std::exchange(mRequestingRecoverTimer, true))
        RecoverTimers();
}

void SquadScreen::SetupScouting() {
    const auto& scouting = GetTeam().data->scoutingUserData;
    if (!scouting) return;
    ScoutingState state = scouting->state;
    // A job that is finished or no longer there counts as completed, whatever the stored state
    // says. The change is made to a local copy; the record stays as it is.
    if (state == ScoutingState::InProgress && (!scouting->scoutingJob || scouting->scoutingJob->IsComplete()))
        state = ScoutingState::Completed;
    SetActive(scoutingStateContainers, true, static_cast<int32_t>(state));
}

// The view

void SquadScreen::SetupFormation(bool inIsInstant) {
    // Points into the database's list, so it holds for as long as that list isn't changed. An
    // index out of range throws.
    mCurrentFormation = &Formations().at(static_cast<size_t>(mFormationIndex));
    footballersPitchPositionWidget->Setup(mStartingElevenTransforms, inIsInstant, *mCurrentFormation);
    SetTextOptional(currentFormationLabel, mCurrentFormation->name);
}

// Replaces the formation and playing style chosen here by those that are stored.
void SquadScreen::TakeOverTactics() {
    const TeamUserData& record = *GetTeam().data->teamUserData;
    mPlaystyleID = record.playstyleID;
    auto formation = std::ranges::find(Formations(), record.formationID, &Formation::id);
    // A stored id that isn't in the list falls back to the first formation; one found in third
    // place gives index 2.
    mFormationIndex =
        formation == Formations().end() ? 0 : static_cast<int32_t>(formation - Formations().begin());
    SetupFormation(true);
    playstylePopup->SetupPlaystyle(mPlaystyleID);
}

void SquadScreen::RefreshData() {
    // The flag is cleared at once, so further calls without a change skip to the numbers.
    if (std::exchange(mIsDataDirty, false)) {
        // The cards are about to be refilled, and a pick would then stand for whoever comes into
        // its card.
        mGestures.DropPicked();
        mCaptainID = GetTeam().GetCaptainID();
        // Comes before SetupEleven, because the cards show the fit that is worked out here.
        RateFor(*mCurrentFormation);
        SetupEleven();
        SetupReserves();
        if (teamData) teamData->Setup(GetTeam());
        SetTextOptional(squadSize,
                        fmt::format("{}/{}", GetSquad().GetSquadSize(), Design().maximumSquadCount));
        SetActive(isSquadFullContainers, GetSquad().IsSquadFull());
        playerDialogBox->Refresh();
        SetActive(getMoreFootballerButton,
                  Tutorial().IsPastTutorialStep(TutorialManager::freeToExploreTutorialStep,
                                                TutorialManager::mainTutorialFlow));
        bool hasSuperstar = std::ranges::any_of(
            GetSquad().GetFootballers(), [](const auto& footballer) { return footballer->IsSuperstar(); });
        // Superstars don't count towards the smallest squad, so one of them is enough to keep the
        // button usable in a thin squad.
        SetInteractable(quickReleaseButton, hasSuperstar || !GetSquad().IsSquadThin());
        KeepChanges();
    }
    RefreshNumbers();
    if (Game::IsActive()) {
        Game::instance->notificationsManager->RefreshNotifications(nullptr, nullptr);
        UIManager::instance->navigation->topBar->UpdateToDoContainer();
    }
}

void SquadScreen::SetupEleven() {
    bool hasSwapped = false;
    for (size_t i = 0; i < startingElevenPlayers.size(); i++) {
        UISquadFootballerWidget& widget = *startingElevenPlayers[i];
        // Read before Setup replaces him. Comparing the two finds the cards that changed hands: a
        // swap of slots 3 and 7 animates two cards and plays one sound.
        FootballerPtr previous = widget.GetFootballer();
        auto slot = static_cast<int32_t>(i);
        widget.Setup(GetSquad().GetStartingEleven(slot), List::StartingEleven, slot, mCurrentFormation);
        if (!mPlaySwapAnimation || !previous || previous == widget.GetFootballer()) continue;
        ForEach(widget.swapAnimator, [](Animator& animator) { animator.Play("Swap"); });
        hasSwapped = true;
    }
    if (hasSwapped) AudioManager::Get().Play(AudioManager::Sound::SubPlayer);
    // Cleared even if no card changed, so that a later rebuild for another reason doesn't play the
    // animation.
    mPlaySwapAnimation = false;
    if (cohesionLinks) cohesionLinks->Show(startingElevenPlayers, *mCurrentFormation);
}

int32_t SquadScreen::GetOutOfPositionCount() const {
    return GetSquad().GetOutOfPositionCount(mCurrentFormation);
}

void SquadScreen::SetupReserves() {
    // A copy, because the reserves are added to it; the substitutes stay in front.
    SquadManager::Footballers reserves = GetSquad().GetSubFootballers();
    const auto& others = GetSquad().GetReserveFootballers();
    reserves.insert(reserves.end(), others.begin(), others.end());
    reservePlayerList->Setup(reserves);
}

// Opens the line of substitutes for an injured starter: a match can't begin with him.
void SquadScreen::ShowWhoCanReplace() {
    // Stops at the first injured footballer, and leaves the list alone if there is none.
    for (const auto& [footballer, issue] : GetSquad().GetSquadIssues())
        if (issue == SquadManager::SquadIssueType::Injured) return reservePlayerList->ShowLineOf(*footballer);
}

void SquadScreen::RefreshNumbers() {
    int32_t links = GetSquad().GetCohesionCount(mCurrentFormation);
    // The particles fly just when SetTarget reports true and there is an animator to fly to. They
    // start from the cards that SetupEleven has collected, so the cards have to be set up before
    // this.
    if (mCohesion.SetTarget(links, cohesionAnimator) && cohesionAnimator)
        UICohesionLinks::FlyTo(Rectangle::Of(cohesionAnimator->GetObject()), mCohesionTriggers,
                               cohesionParticleInformation, mCohesion);
    // Cleared even if nothing flew, or old cards would send particles at the next change.
    mCohesionTriggers.clear();
    // Each link adds one point: an eleven rated 70 with 6 links shows 76.
    mTeamRating.SetTarget(GetSquad().GetStartingElevenRating() + links, teamRatingAnimator);
    UpdateLabels();
}

void SquadScreen::UpdateLabels() {
    // Every call moves the shown numbers one Step on, which is why OnUpdate calls this each frame
    // and not just after a change.
    SetTextOptional(cohesion, "+" + mCohesion.Step());
    SetTextOptional(teamRating, mTeamRating.Step());
}

void SquadScreen::SetSquadCanvas(bool inEnabled) {
    // The navigation goes with the canvas, so that neither shows around the upgrade popup.
    GameUtility::SetEnabled(squadCanvas, inEnabled);
    UIManager::instance->navigation->SetMode(inEnabled ? UINavigation::Mode::ShowBoth
                                                       : UINavigation::Mode::Hidden);
}

bool SquadScreen::AnyPopupVisible() const {
    // Has to name the same popups as HidePopups. One that was missing there would stay open, and
    // the back button would be used up on it again and again.
    return playstylePopup->IsVisible() || upgradePopup->IsVisible() || playerDialogBox->IsVisible() ||
           releaseDialog->IsVisible() || helpPopout->IsVisible();
}

void SquadScreen::HidePopups() {
    playstylePopup->Hide();
    upgradePopup->Hide();
    playerDialogBox->Hide();
    releaseDialog->Hide();
    helpPopout->Hide();
    RefreshNavigation();
    // Usually updates the numbers alone, as closing a popup doesn't make the data dirty.
    RefreshData();
}

UIManager::NavigationResult SquadScreen::OnBackButton() {
    if (!AnyPopupVisible()) return UIScreen::OnBackButton();
    HidePopups();
    return UIManager::NavigationResult::HandledByScreen;
}

// Drag and tap

bool SquadScreen::CanSwap(const UISquadFootballerWidget& inFrom, const UISquadFootballerWidget& inTo) {
    // Refuses just one case, two footballers of the same list outside the eleven. Two starters may
    // trade slots, and footballers of different lists may trade places.
    return inFrom.GetSquadList() != inTo.GetSquadList() || inTo.GetSquadList() == List::StartingEleven;
}

void SquadScreen::Swap(UISquadFootballerWidget& inFrom, UISquadFootballerWidget& inTo) {
    // Copies of the pointers, because Rebuild refills both cards. Both must be there, which the
    // gestures make sure of by refusing empty slots.
    FootballerPtr first = inFrom.GetFootballer(), second = inTo.GetFootballer();
    Log::Info("Swap:" + first->GetFullName() + " with " + second->GetFullName());
    List firstList = inFrom.GetSquadList(), secondList = inTo.GetSquadList();
    GetSquad().SwapPlayers(first, firstList, inFrom.GetFormationSlot(), second, secondList,
                           inTo.GetFormationSlot());
    // The armband goes to the one who comes on for its owner.
    TeamManager& teams = *Game::instance->teamManager;
    // The first footballer moves to the second one's list, so a captain who was dropped on a
    // substitute leaves the pitch and the substitute takes over. Two starters who trade slots
    // change nothing. mCaptainID stays the same until Rebuild, so the second test can't hand the
    // armband back.
    if (first->databaseId == mCaptainID && secondList != List::StartingEleven)
        teams.SetTeamRole(TeamRole::Captain, second.get());
    if (second->databaseId == mCaptainID && firstList != List::StartingEleven)
        teams.SetTeamRole(TeamRole::Captain, first.get());
    mPlaySwapAnimation = true;
    Rebuild();
}

void SquadScreen::OpenDialog(UISquadFootballerWidget& inWidget) {
    mSelectedFootballer = inWidget.GetFootballer();
    // True if he was still marked as new. Only then do the badges and cards have to be drawn
    // again.
    if (GetSquad().RemoveNewFootballerStatus(mSelectedFootballer->databaseId)) {
        Game::instance->notificationsManager->RefreshNotifications(this, nullptr);
        Rebuild();
    }
    playerDialogBox->Show(mSelectedFootballer, *mCurrentFormation);
}

// Tactics and roles

void SquadScreen::OnSelectFormation(int32_t inChange) {
    auto count = static_cast<int32_t>(Formations().size());
    // The count is added because the remainder of a negative number is negative in C++: with 5
    // formations, going left from 0 gives (0 - 1 + 5) % 5 = 4 instead of -1.
    mFormationIndex = (mFormationIndex + inChange + count) % count;
    mGestures.DropPicked();
    // Moves the footballers before Rebuild draws them, so the cards are filled once, in their new
    // places.
    OnFormationSwap();
    Rebuild();
}

// The same eleven, each where he is best now.
void SquadScreen::OnFormationSwap() {
    SetupFormation(false);
    SquadManager& squad = GetSquad();
    // Offering just the present starters keeps everybody on the bench where he is. Empty slots are
    // left out.
    FootballerDatabase::Entries eleven;
    for (const FootballerPtr& footballer : squad.GetStartingEleven())
        if (footballer) eleven.push_back(&footballer->GetData());
    squad.AssignBestStartingEleven(
        *mCurrentFormation, eleven, [&](const FootballerDatabaseEntry& best, int32_t slot) {
            // Both are looked up for each slot because earlier swaps may have moved them. If slot
            // 2 holds A and B from slot 5 is best there, the two trade places, and slot 5 is then
            // judged with A in it.
            FootballerPtr now = squad.GetStartingEleven(slot), next = squad.GetFootballer(best.id);
            if (now == next || !now || !next) return;
            squad.SwapPlayers(now, List::StartingEleven, slot, next, List::StartingEleven,
                              next->GetUserData()->fPosID);
        });
}

void SquadScreen::OnSelectCaptain() {
    // A save, if one is needed, comes first and then calls this method again; that time there is
    // nothing left to send and the step goes on. The other requests below begin in the same way.
    if (SyncingUserData(Then(&SquadScreen::OnSelectCaptain)) || !GetSelected()) return;
    // The old captain has to be looked up before the role changes, since the post names both.
    StringVariableParser::subject = GetTeam().GetFootballerFromTeamRole(TeamRole::Captain).get();
    Game::instance->teamManager->SetTeamRole(TeamRole::Captain, GetSelected().get());
    StringVariableParser::subject2 = GetSelected().get();
    Rebuild();
    Game::instance->tweetManager->ShowCaptainChangedTweet();
}

// Saving

// The back key also works behind the loading dialog: changes under way aren't sent again, and the screen that
// was requested last counts.
bool SquadScreen::AllowScreenChange(Action inOnAllowScreenChange) {
    // A save that is already running is tested first, so SyncingUserData doesn't start a second
    // one. When this returns false, onStored calls the kept action later.
    if (!Game::IsActive() || !(mIsSaving || SyncingUserData(nullptr))) return true;
    mGoOn = std::move(inOnAllowScreenChange);
    return false;
}

bool SquadScreen::SyncingUserData(Action inCallback) {
    // Asked before the changes are sent, because they no longer count as local once they are
    // stored.
    if (GetSquad().HasLocalChanges()) mSquadChanged = true;
    // The order matters: OnChangeStored ends this save, the callback may start another, and the
    // kept screen change runs only if none was started. It is taken out of mGoOn before the call,
    // so it can't run twice.
    auto onStored = [screen = Ref(*this), inCallback] {
        if (screen) screen->OnChangeStored();
        // The callback may start the next save. The loading dialog counts how often it was shown, so it stays
        // until the last save is done.
        if (inCallback) inCallback();
        Action goOn = screen && !screen->mIsSaving ? std::exchange(screen->mGoOn, nullptr) : nullptr;
        if (goOn) goOn();
        // Runs even if the screen is gone, as each ShowDialog needs its HideDialog.
        UILoadingDialogBox::HideDialog();
    };
    mIsSaving = Game::instance->teamManager->StoreNextChange(mCurrentFormation->id, mPlaystyleID, onStored);
    if (mIsSaving) UILoadingDialogBox::ShowDialog();
    KeepChanges();
    // True means that the caller has to stop here, because inCallback will take over after the
    // answer.
    return mIsSaving;
}

// Makes a callback that repeats a step of this screen, and does nothing if the screen no longer
// exists.
SquadScreen::Action SquadScreen::Then(void (SquadScreen::*inStep)()) {
    return [screen = Ref(*this), inStep] {
        if (screen) (*screen.*inStep)();
    };
}

void SquadScreen::OnChangeStored() {
    // Cleared first, so that the callback which follows can start the next save.
    mIsSaving = false;
    const TeamUserData& record = *GetTeam().data->teamUserData;
    // Refused. Sending it again and again would never let the user leave.
    if (record.formationID != mCurrentFormation->id || record.playstyleID != mPlaystyleID) {
        // If formation 7 was chosen and the record still says 3, the choice goes back to 3. Choice
        // and record then agree, and the next attempt to leave has nothing of this left to send.
        TakeOverTactics();
        UISmallInfoDialogBox::Show(Localisation::Localise(refusedText));
    }
    Rebuild(); // refused swaps have sent everybody back
}

void SquadScreen::KeepChanges() const {
    Game::instance->teamManager->KeepChanges(mCurrentFormation->id, mPlaystyleID);
}

// Requests from the dialogs

SquadScreen::FootballerPtr SquadScreen::GetSelected() const {
    // The pointer may outlive his time at the club, so the squad is asked by id. OnConfirmRelease
    // uses this to learn whether the release went through.
    bool isThere = mSelectedFootballer && GetSquad().HasFootballer(mSelectedFootballer->databaseId);
    return isThere ? mSelectedFootballer : nullptr;
}

void SquadScreen::Rebuild() {
    mIsDataDirty = true;
    RefreshData();
}

// After the answer to a request that the user waits for.
void SquadScreen::FinishRequest() {
    // Matches one ShowDialog by the caller; a method that shows no loading dialog calls Rebuild
    // instead.
    UILoadingDialogBox::HideDialog();
    Rebuild();
}

// The callback keeps the footballer, who may have left the club, until the post about him has been read.
void SquadScreen::ShowPost(SourceEnum::Source inSource, const FootballerPtr& inSubject) {
    StringVariableParser::subject = inSubject.get();
    TweetManager::ShowTweet(inSource, [inSubject] {
        UIManager& ui = *UIManager::instance;
        auto* screen = ui.GetScreen<SquadScreen>();
        // If the user is on another screen by now, this leads back to the squad, and OnEnter
        // refreshes it. Otherwise the open screen is rebuilt in place.
        if (!screen || ui.CurrentScreen() != screen) return ui.ChangeScreen<SquadScreen>(true);
        screen->Rebuild();
    });
}

void SquadScreen::OnUpgradeButton() {
    FootballerPtr footballer = GetSelected();
    if (SyncingUserData(Then(&SquadScreen::OnUpgradeButton)) || !footballer) return;
    upgradePopup->Setup(footballer);
    // The answer brings no result, so the level tells: if it was 3 and is still 3, the upgrade was
    // refused; at 4 the popup opens.
    int32_t level = footballer->GetUserData()->uLvl;
    UILoadingDialogBox::ShowDialog();
    SetActive(particlesContainer, true);
    GetSquad().UpgradePlayer(*footballer, [screen = Ref(*this), footballer, level] {
        // The loading dialog was shown before the request and has to go even if the screen is
        // gone. Otherwise FinishRequest hides it.
        if (!screen) return UILoadingDialogBox::HideDialog();
        if (footballer->GetUserData()->uLvl == level) return screen->FinishRequest(); // refused
        screen->upgradePopup->SetupUpgradeFootballer(footballer);
        screen->upgradePopup->Show();
        // Cleared before the rebuild, so he isn't selected any more when the popup closes.
        screen->mSelectedFootballer = nullptr;
        screen->RefreshNavigation();
        screen->FinishRequest();
        screen->SetSquadCanvas(false);
    });
}

void SquadScreen::OnRecoverFitnessButton() {
    FootballerPtr footballer = GetSelected();
    if (SyncingUserData(Then(&SquadScreen::OnRecoverFitnessButton)) || !footballer) return;
    UILoadingDialogBox::ShowDialog();
    GetSquad().InstantRecoverFitness(footballer->databaseId, [screen = Ref(*this), footballer] {
        if (!screen) return UILoadingDialogBox::HideDialog();
        screen->FinishRequest();
        // No post appears if he still isn't fit, as after a refusal.
        if (footballer->GetUserData()->fitness != FootballerFitness::MatchFit) return;
        ShowPost(SourceEnum::Source::PlayerFitnessRecovered, footballer);
    });
}

void SquadScreen::OnConfirmRelease() {
    FootballerPtr footballer = GetSelected();
    if (SyncingUserData(Then(&SquadScreen::OnConfirmRelease)) || !footballer) return;
    UILoadingDialogBox::ShowDialog();
    GetSquad().ReleasePlayers(
        {footballer->databaseId},
        [screen = Ref(*this), footballer] {
            if (!screen) return UILoadingDialogBox::HideDialog();
            screen->FinishRequest();
            // Asked after FinishRequest and before the selection is cleared: if the squad still
            // has him, he stays selected and no post appears.
            if (screen->GetSelected()) return; // refused
            screen->mSelectedFootballer = nullptr;
            ShowPost(SourceEnum::Source::PlayerReleased, footballer);
        },
        mCurrentFormation);
}

void SquadScreen::OnExtendContract() {
    FootballerPtr footballer = GetSelected();
    // Other footballers have no contract that could be extended here.
    if (SyncingUserData(Then(&SquadScreen::OnExtendContract)) || !footballer || !footballer->IsSuperstar())
        return;
    UILoadingDialogBox::ShowDialog();
    Game::instance->superstarTransferManager->ExtendSuperstarContract(*footballer, [screen = Ref(*this)] {
        if (!screen) return UILoadingDialogBox::HideDialog();
        screen->FinishRequest();
    });
}

void SquadScreen::OnTrainingButton() {
    FootballerPtr footballer = GetSelected();
    if (!footballer) return;
    UIManager::instance->ChangeScreen<TrainingScreen>(true, [footballer](TrainingScreen& screen) {
        for (const TrainingJob& job : GetTeam().data->trainingUserData->trainingJobs)
            if (job.footballerId == footballer->databaseId) return screen.Setup(job);
        screen.Setup(footballer);
    });
}

void SquadScreen::OnRushTrainingPlayerDialog(int32_t inFootballerID, bool inWatchAd) {
    // Then takes steps without arguments, so this one wraps itself and carries copies of both
    // values to the second call.
    if (SyncingUserData([=, screen = Ref(*this)] {
            if (screen) screen->OnRushTrainingPlayerDialog(inFootballerID, inWatchAd);
        }))
        return;
    Game::instance->trainingManager->RushTraining(inFootballerID, inWatchAd, [screen = Ref(*this)] {
        if (screen) screen->Rebuild();
    });
}

void SquadScreen::OnQuickReleaseButton() {
    // The dialog loads later and reports later still, so the Ref is passed on to the inner
    // callback and tested there.
    UIManager::instance->dialogBoxManager->LoadDialogAsync<UISellPlayerDialogBox>(
        [screen = Ref(*this)](UISellPlayerDialogBox* dialog) {
            dialog->Setup([screen] {
                if (screen) screen->Rebuild();
            });
        },
        false);
}

// The answer replaces the squad with the stored one, so all changes have to be stored first.
void SquadScreen::RecoverTimers() {
    // mRequestingRecoverTimer stays set during the save, so OnUpdate doesn't ask again; the
    // callback comes straight back here.
    if (SyncingUserData(Then(&SquadScreen::RecoverTimers))) return;
    GetSquad().RecoverTimer(true, [screen = Ref(*this)] {
        if (!screen) return;
        screen->Rebuild();
        // Cleared after the rebuild, once the new timers are in place. If no answer comes, the
        // flag stays set until the next OnEnter.
        screen->mRequestingRecoverTimer = false;
    });
}
