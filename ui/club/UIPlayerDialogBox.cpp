/*
 * Fills the dialog about one footballer of the user's team and turns clicks into events for its
 * host. OnStart connects the buttons once; Show then stores the footballer, formation, eleven and
 * slot, from which the Setup methods fill one section each. Refresh runs Show again with what is
 * stored, and Hide drops the footballer, so code that may run while the dialog is hidden checks
 * mFootballer first. In between, Step keeps the countdowns going and notices when a training ends.
 * A contract extension spans several calls: OnExtensionButton notes the old length, and a later
 * Refresh confirms it once the contract is longer.
 */
#include "ui/club/UIPlayerDialogBox.h"

#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/PlayerVAV.h"
#include "club/SquadUserData.h"
#include "club/SuperstarTransferUserData.h"
#include "club/Team.h"
#include "club/TrainingUserData.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/DesignData.h"
#include "data/NumberFormat.h"
#include "data/TimeFormat.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/ui/Animator.h"
#include "ui/club/ReleaseRefusal.h"
#include "ui/club/UIFootballerReleaseDialog.h"
#include "ui/club/UIFootballerUpgradeWidget.h"
#include "ui/club/UIFootballerWidgets.h"
#include "ui/club/UIHoldButton.h"
#include "ui/club/UIPitchPositionWidget.h"
#include "ui/club/UIPlayerPositionsDialogBox.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/economy/UIRushTimerButton.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"

COMPONENT_TYPE(UIPlayerDialogBox)

using GameUtility::ForEach;
using GameUtility::SetActive;
using GameUtility::SetInteractable;
using GameUtility::SetTextOptional;
using PlayFabInterfaces::CostData;
using PlayFabInterfaces::DesignData;

namespace {

constexpr int32_t trainingBranch = 4; // of the tutorial
constexpr int32_t renewText = 10010049;

Team& GetTeam() { return *Game::instance->player->GetTeam(); }

// A time that has already passed gives zero rather than a negative span, for instance until the
// squad's data are updated.
std::string GetTimeLeft(int64_t inTicks) {
    TimeSpan left = DateTime(inTicks) - TimeManager::UTCNow();
    return GameUtility::GetShortTimeSpanString(std::max(left, TimeSpan()));
}

}

void UIPlayerDialogBox::OnStart() {
    GameUtility::AddOnClickListener(closeButtons, [this] { Hide(); });
    GameUtility::AddOnClickListener(positionsButton, [this] {
        UIManager::instance->dialogBoxManager->GetDialog<UIPlayerPositionsDialogBox>()->Show(mFootballer);
    });
    // Hide runs first, so OnClose is raised before OnUpgrade, and GetFootballer is already null
    // when the listeners of OnUpgrade are called. They have to know by themselves whom it is
    // about. Training and release below work in the same way.
    mOnUpgrade = playerWidget->OnUpgrade.Listen([this] {
        Hide();
        OnUpgrade();
    });
    GameUtility::AddOnValueChangedListener(captainButton, [this](bool isOn) { OnCaptainButton(isOn); });
    GameUtility::AddOnClickListener(trainingButtons, [this] {
        Hide();
        OnTrainingButton();
    });
    if (rushTrainingButton)
        rushTrainingButton->Setup([this] { OnRushTraining(false); }, [this] { OnRushTraining(true); });
    GameUtility::AddOnClickListener(releaseButton, [this] {
        Hide();
        OnReleaseButton();
    });
    // Leaves OnStart if the layout has no such button, so connections that don't depend on it
    // belong above this line.
    if (!showMaxStatsButton) return;
    showMaxStatsButton->onPress.ListenAlways([this] { ShowMaxStats(true); });
    showMaxStatsButton->onRelease.ListenAlways([this] { ShowMaxStats(false); });
}

void UIPlayerDialogBox::Show(FootballerPtr inFootballer, const Formation& inFormation,
                             std::optional<SquadManager::Eleven> inStartingEleven,
                             int32_t inFootballerFormationPosition) {
    UISquadScreenPopup::Show();
    // Goes back to the first tab, also when Refresh calls this.
    for (size_t i = 0; i < dialogToggles.size(); i++)
        if (dialogToggles[i]) dialogToggles[i]->SetValue(i == 0);

    mFootballer = std::move(inFootballer);
    // Just the address is kept, and Refresh uses it again, so the formation has to outlive the
    // time for which the dialog is shown. The eleven, in contrast, is stored in the dialog itself.
    mFormation = &inFormation;
    mStartingEleven = std::move(inStartingEleven);
    // Reads the user data without a check, as the sections below do, so the footballer has to have
    // some.
    mSlot = inFootballerFormationPosition >= 0 ? inFootballerFormationPosition
                                               : mFootballer->GetUserData()->fPosID;
    SetupCard(false);
    if (pitchPositionWidget) pitchPositionWidget->Setup(*mFootballer);
    SetupMaxStats();
    SetupRatings();
    SetupTraining();
    SetupFitness();
    SetupInjury();
    SetupRelease();
    SetupSuperstar();
    SetupCaptain();
}

void UIPlayerDialogBox::Refresh() {
    if (!mFootballer) return;
    // Show comes before the confirmation, because SetupSuperstar hides the containers that
    // ShowExtended turns on.
    Show(mFootballer, *mFormation, mStartingEleven);
    // If 3 matches were left when the extension was asked for and there are still 3, the request
    // stays pending for the next Refresh. With 13 it is confirmed, and the reset keeps later calls
    // from confirming it again.
    if (!mMatchesToExtend || mFootballer->GetUserData()->rContract <= *mMatchesToExtend) return;
    mMatchesToExtend.reset();
    StartRoutine(ShowExtended());
}

void UIPlayerDialogBox::Hide() {
    UISquadScreenPopup::Hide();
    // Cleared before OnClose, so its listeners already find the dialog without a footballer. An
    // extension still pending is forgotten and won't be confirmed for the next one shown.
    mFootballer = nullptr;
    mMatchesToExtend.reset();
    OnClose();
}

// Used by Show and again by ShowMaxStats, which changes nothing but the last option. The widget
// gets a pointer to the stored eleven, or null for the squad's own.
void UIPlayerDialogBox::SetupCard(bool inShowMaxStats) {
    playerWidget->Setup(mFootballer, {.formation = mFormation,
                                      .formationPosition = mSlot,
                                      .startingEleven = mStartingEleven ? &*mStartingEleven : nullptr,
                                      .showMaxStats = inShowMaxStats});
    // Done after the widget's Setup, so that this has the last word on the upgrade buttons.
    if (!OnUpgrade.HasListeners())
        ForEach(playerWidget->upgradeWidgets,
                [](UIFootballerUpgradeWidget& widget) { SetActive(widget.upgradeButton, false); });
}

// Stats with all upgrades

void UIPlayerDialogBox::SetupMaxStats() {
    // A superstar never counts as fully upgraded here. The button for the preview is hidden both
    // for him and for a footballer who has nothing left to gain.
    bool isMax = !mFootballer->IsSuperstar() && mFootballer->IsMaxUpgrade();
    SetActive(maxStatsContainers, isMax);
    GameUtility::SetColor(statLabelsToColour, normalColour); // they may still be in maxColour
    SetActive(showMaxStatsButton, !mFootballer->IsSuperstar() && !isMax);
}

void UIPlayerDialogBox::ShowMaxStats(bool inValue) {
    // The button may be let go after the dialog was hidden, when there is no footballer to show.
    if (!mFootballer) return;
    SetActive(maxStatsContainers, inValue);
    GameUtility::SetColor(statLabelsToColour, inValue ? maxColour : normalColour);
    SetupCard(inValue);
}

void UIPlayerDialogBox::SetupRatings() {
    const std::vector<float>& ratings = mFootballer->GetUserData()->rHist;
    SetActive(ratingContainer, !ratings.empty());
    // Takes the latest ratings if there are more than entries: with 8 ratings and 5 entries, first
    // is 3 and the ratings 3 to 7 are shown. With 2 ratings the first two entries are filled and
    // the others get -1. The last argument marks the newest rating.
    size_t count = std::min(ratings.size(), ratingEntries.size()), first = ratings.size() - count;
    for (size_t i = 0; i < ratingEntries.size(); i++)
        ratingEntries[i]->Setup(i < count ? ratings[first + i] : -1, i < count, i + 1 == count);
}

// Training

void UIPlayerDialogBox::SetupTraining() {
    // Training is offered to those who still have upgrades ahead but can't take one now.
    // Superstars are left out.
    bool needsCards =
        !mFootballer->IsSuperstar() && !mFootballer->CanUpgrade(true) && !mFootballer->IsMaxUpgrade();
    SetActive(trainingContainer, needsCards && OnTrainingButton.HasListeners());
    auto overall = static_cast<float>(mFootballer->GetOverallForUI(OverallType::Database));
    SetTextOptional(trainingRewardDuplicates,
                    fmt::format("{}x{}",
                                GameUtility::GetFootballerCardIcon(UIPlayerData::GetRarityForOvr(overall)),
                                DesignData::Instance().trainingDuplicatesReward));
    SetTrainingState(mFootballer->GetTrainingState());
    TutorialManager& tutorial = *Game::instance->tutorialManager;
    // Whether the container is visible was decided above, so the tutorial can't start for a
    // footballer without an offer. It also waits while another tutorial is showing, and isn't
    // tried again once its branch is completed.
    if (trainingContainer && trainingContainer->IsActive() && !tutorial.IsAnyTutorialShowing() &&
        !tutorial.IsBranchCompleted(trainingBranch))
        tutorial.TryShowTutorialBranch();
}

// Called by SetupTraining, and by Step when the job is done, so the buttons change without a
// Refresh. The state is stored because Step uses it to decide whether there is a countdown.
void UIPlayerDialogBox::SetTrainingState(TrainingState inState) {
    mTrainingState = inState;
    SetActive(trainingStateContainers, true, Number(inState));
    SetActive(trainingButtons, inState != TrainingState::InProgress);
    const TrainingJob* job = inState == TrainingState::InProgress ? mFootballer->GetTrainingJob() : nullptr;
    if (rushTrainingButton && job) rushTrainingButton->ShowJob(*job);
}

// Recovery

void UIPlayerDialogBox::SetupFitness() {
    const DesignData& design = DesignData::Instance();
    FootballerFitness fitness = mFootballer->GetUserData()->fitness;
    UIPlayerData::SetContainersActive(fitnessContainers, Number(fitness));
    // Low fitness costs half as much as the other levels. This is an integer division, so half of
    // 15 would be 7.
    int32_t price =
        fitness == FootballerFitness::Low ? design.recoverFitnessCost / 2 : design.recoverFitnessCost;
    ForEach(recoverFitnessButtons, [&](UIFinancesButton& button) {
        button.Setup(Localisation::Localise(10001365), {.influence = price}, [this] { OnRecoverFitness(); });
        button.GetObject().SetActive(OnRecoverFitness.HasListeners());
    });
    // Writes the times at once, so the labels don't show old text until the next Step.
    ShowRecoveryTimes();
}

void UIPlayerDialogBox::SetupInjury() {
    if (recoverInjuryButton)
        recoverInjuryButton->Setup(Localisation::Localise(10001365),
                                   {.influence = DesignData::Instance().recoverInjuryCost},
                                   [this] { OnRecoverInjury(); });
    SetActive(recoverInjuryButton, OnRecoverInjury.HasListeners());
}

// The times belong to the whole squad, not to this footballer. A time of 0 means that none is set,
// and its label is left alone.
void UIPlayerDialogBox::ShowRecoveryTimes() {
    const auto& squad = GetTeam().data->squadUserData;
    if (!squad) return;
    if (squad->fitnessRecoverTimeUTC != 0)
        SetTextOptional(recoverFitnessTimers, GetTimeLeft(squad->fitnessRecoverTimeUTC));
    if (squad->injuryRecoverTimeUTC != 0)
        SetTextOptional(recoverInjuryTimer, GetTimeLeft(squad->injuryRecoverTimeUTC));
}

void UIPlayerDialogBox::Step() {
    if (!mFootballer) return;
    ShowRecoveryTimes();
    const TrainingJob* job =
        mTrainingState == TrainingState::InProgress ? mFootballer->GetTrainingJob() : nullptr;
    if (!job) return;
    // Leaves InProgress, so from the next Step on there is no job here and this happens once per
    // training.
    if (job->IsComplete()) return SetTrainingState(TrainingState::Completed);
    SetTextOptional(trainingTimeRemaining, GameUtility::GetShortTimeSpanString(job->GetTimeTillCompleted()));
}

// Release, and a superstar's contract

void UIPlayerDialogBox::SetupRelease() {
    // A superstar can be released while his contract has matches left, anybody else unless he is a
    // legend.
    bool isOffered =
        mFootballer->IsSuperstar() ? mFootballer->GetUserData()->rContract > 0 : !mFootballer->IsLegend();
    SetActive(releaseContainers, isOffered && OnReleaseButton.HasListeners());
    // A refusal doesn't hide the button but disables it and shows the reason next to it. An empty
    // text means that he may go.
    std::string refusal = isOffered ? GetReleaseRefusal(*mFootballer) : "";
    SetInteractable(releaseButton, refusal.empty());
    SetTextOptional(releaseRefusalLabel, refusal);
    SetActive(releaseRefusalLabel, !refusal.empty());
    if (isOffered) SetTextOptional(releaseExp, UIFootballerReleaseDialog::GetReward(*mFootballer));
}

void UIPlayerDialogBox::SetupSuperstar() {
    // Both are hidden before the check, as the footballer shown before may have been a superstar.
    SetActive(superstartContractExtendedContainers, false);
    SetActive(superstartContractExtensionContainers, false);
    if (!mFootballer->IsSuperstar()) return;
    const DesignData& design = DesignData::Instance();
    int32_t matches = mFootballer->GetUserData()->rContract;
    const CareerLeagueData* season = Game::instance->leagueManager->GetCareerLeagueData();
    // Without a season the lowest league is assumed, which also decides about the price and the
    // free renewal below.
    int32_t league = season ? season->leagueID : 0;

    auto cost = std::ranges::find(design.superstarContractCosts, mFootballer->GetData().rarity,
                                  &DesignData::SuperstarContractCostDatabaseEntry::rarity);
    std::vector<CostData> price;
    // If his rarity has no entry the price stays empty, and the button isn't set up.
    if (cost != design.superstarContractCosts.end()) price = cost->GetCost(league);

    SetTextOptional(contractExtensionLabel, fmt::format("{} {}", design.superstarContractExtensionLength,
                                                        Localisation::Localise(10001290)));
    // The first renewal is free for users who have only just begun.
    const auto& transfers = GetTeam().data->superstarTransferUserData;
    // Needs all of this: the free renewal is unused, the league is 0 and at most 3 matches are
    // left. With 4 left the normal price is shown.
    bool isFree = transfers && !transfers->hasCompletedFreeRenewal && league == 0 && matches <= 3;
    if (superstartContractExtensionButton && !price.empty())
        superstartContractExtensionButton->Setup(Localisation::Localise(renewText),
                                                 {.influence = isFree ? 0 : price[0].amount},
                                                 [this] { OnExtensionButton(); });
    // The extended contract has to stay below the maximum, not just reach it: with a length of 10
    // and a maximum of 50 the offer is there at 39 matches but not at 40.
    SetActive(superstartContractExtensionContainers,
              OnExtendContract.HasListeners() &&
                  matches + design.superstarContractExtensionLength < design.maxSuperstarsContract);
}

// The extension is only confirmed once the contract has grown.
void UIPlayerDialogBox::OnExtensionButton() {
    // Noted before the event is raised, because a listener may extend the contract and call
    // Refresh straight away.
    mMatchesToExtend = mFootballer->GetUserData()->rContract;
    OnExtendContract();
}

Routine UIPlayerDialogBox::ShowExtended() {
    SetActive(superstartContractExtendedContainers, true);
    if (superstartContractExtendedAnimator) superstartContractExtendedAnimator->PlayAgain();
    co_await Seconds(contractExtensionWaitTime);
    SetActive(superstartContractExtendedContainers, false);
}

// Captain

bool UIPlayerDialogBox::IsStarter() const {
    // An eleven handed to Show decides on its own. Without one, the squad's current list does.
    if (mStartingEleven) return ExtensionMethodsUtility::ContainsElement(*mStartingEleven, mFootballer);
    return GetTeam().squadManager.GetFootballerSquadList(mFootballer.get()) ==
           SquadManager::SquadList::StartingEleven;
}

// Looks him up in the current frame under the user's team. Without a match or a frame, or if he
// has no part in it, he doesn't count as sent off.
bool UIPlayerDialogBox::IsSentOff() const {
    if (!CurrentMatch::IsActive()) return false;
    const MatchManager& match = CurrentMatch::Get();
    FramePtr frame = match.GetCurrentFrame();
    FootballerHandle handle{static_cast<int8_t>(match.GetTeamID(GetTeam())),
                            static_cast<int16_t>(mFootballer->databaseId)};
    const FootballerController* controller = frame ? frame->GetFootballer(handle) : nullptr;
    return controller && controller->playerData.redCard;
}

void UIPlayerDialogBox::SetupCaptain() {
    bool isCaptain = GetTeam().GetCaptainID() == mFootballer->databaseId;
    // Set silently, so that filling in the dialog isn't taken for a click by the user.
    if (captainButton) captainButton->SetValueSilently(isCaptain);
    // The toggle works in one direction: it is locked for the present captain, who is replaced by
    // choosing somebody else.
    SetInteractable(captainButton, !isCaptain && IsStarter() && !IsSentOff());
    SetActive(captainContainers, IsStarter());
}

void UIPlayerDialogBox::OnCaptainButton(bool inIsOn) {
    if (!inIsOn) return;
    if (GetTeam().GetCaptainID() != mFootballer->databaseId) OnSelectCaptain();
    // Locked at once, without waiting for a Refresh, so the choice can't be switched off again.
    SetInteractable(captainButton, false);
}
