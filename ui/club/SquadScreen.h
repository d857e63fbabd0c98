#pragma once
// Where the club is arranged: the eleven on a pitch, the others below it, formation, playing style and
// captain.
//
// Edits take effect here at once, and are sent to the backend later; until then the device keeps them, in
// case the game is killed. SyncingUserData sends the next one. A method that needs all of them stored passes
// itself as the callback, so that it runs again until nothing is left to send:
//
//     void SquadScreen::OnSomething() {
//         if (SyncingUserData(Then(&SquadScreen::OnSomething))) return;
//         ... // nothing waits any more
//     }

#include "Code/Criteria/Generated/SourceEnum.h"
#include "club/SquadManager.h"
#include "ui/club/SquadGestures.h"
#include "ui/framework/CountedNumber.h"
#include "ui/framework/UIParticleWidget.h"
#include "ui/framework/UIScreen.h"

class Button;
class Toggle;
class UICohesionLinks;
class UIFootballerReleaseDialog;
class UIFootballersPitchPositionsWidget;
class UIPlayerDialogBox;
class UISquadHelpPopout;
class UISquadReserveListWidget;
class UIStartingElevenPlaystylePopup;
class UIStartingElevenUpgradePopup;
class UITeamData;

class SquadScreen : public UIScreen {
public:
    CLASS_ENUM(ViewMode, Squad, Playstyle, TeamTalk, Count)

    COMPONENT(SquadScreen, UIScreen, infoToggle, swapToggle, squadCanvas, startingElevenPlayers,
              reservePlayerList, footballersPitchPositionWidget, cohesionLinks, teamData, squadSize,
              teamRating, teamRatingAnimator, cohesion, cohesionAnimator, cohesionParticleInformation,
              isSquadFullContainers, quickReleaseButton, draggingFootballer, currentFormationLabel,
              leftFormationButton, rightFormationButton, playstyleButton, playstylePopup, viewToggles,
              playerDialogBox, upgradePopup, releaseDialog, scoutingStateContainers, scoutingButton,
              scoutingProgress, helpPopout, getMoreFootballerButton, particlesContainer, mainCanvasGroup,
              backgroundContainer, tutorialStep2ID)

    // The squad
    Ref<Toggle> infoToggle; // which stats the cards show
    Ref<Toggle> swapToggle; // while it is on, two taps swap two footballers, for users who don't drag
    Ref<Canvas> squadCanvas;
    std::vector<Ref<UISquadFootballerWidget>> startingElevenPlayers; // by slot
    Required<UISquadReserveListWidget> reservePlayerList;
    Required<UIFootballersPitchPositionsWidget> footballersPitchPositionWidget;
    Ref<UICohesionLinks> cohesionLinks;
    Required<UISquadFootballerWidget> draggingFootballer; // the card in the hand

    // Its size and strength
    Ref<UITeamData> teamData;
    std::vector<Ref<Label>> squadSize, teamRating, cohesion;
    Ref<Animator> teamRatingAnimator, cohesionAnimator;
    TriggerInformation cohesionParticleInformation; // new links fly to the number
    std::vector<Ref<Object>> isSquadFullContainers;

    // Tactics
    std::vector<Ref<Label>> currentFormationLabel;
    Ref<Button> leftFormationButton, rightFormationButton, playstyleButton;
    std::vector<Ref<Toggle>> viewToggles; // by ViewMode

    // Pop-ups, and ways to get and release footballers
    Required<UIStartingElevenPlaystylePopup> playstylePopup;
    Required<UIPlayerDialogBox> playerDialogBox;
    Required<UIStartingElevenUpgradePopup> upgradePopup;
    Required<UIFootballerReleaseDialog> releaseDialog;
    Required<UISquadHelpPopout> helpPopout;
    std::vector<Ref<Button>> quickReleaseButton;
    std::vector<Ref<Object>> scoutingStateContainers; // by ScoutingState
    Ref<Button> scoutingButton;
    Ref<Image> scoutingProgress;
    Ref<Object> getMoreFootballerButton;
    Ref<Object> particlesContainer;        // during an upgrade
    Ref<OpacityGroup> mainCanvasGroup;     // hidden behind a pop-up
    Ref<Object> backgroundContainer;       // shown behind a pop-up
    int32_t tutorialStep2ID = -2031771397; // during this step the numbers stand still

    using Action = SquadManager::Action;

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;
    void OnExit() override;
    void Destroyed() override;
    bool AllowScreenChange(Action inOnAllowScreenChange) override;
    UIManager::NavigationResult OnBackButton() override;

    // Starts to store the next edit, and calls back once that is done. False if there is none.
    bool SyncingUserData(Action inCallback);
    void RefreshData();
    int32_t GetOutOfPositionCount() const; // in the formation that is shown, and may not be stored yet
    void SetSquadCanvas(bool inEnabled);   // with the bars

    bool AnyPopupVisible() const;
    void HidePopups();

    // For the tutorial
    void Tap(UISquadFootballerWidget& inCard) {
        mGestures.OnInteract(0, UISquadFootballerWidget::InteractionType::PointerClick, inCard, true);
    }
    void Drop(int32_t inComingID, int32_t inStarterID) { mGestures.Drop(inComingID, inStarterID); }
    bool IsDragging() const { return mGestures.IsDragging(); }
    Rectangle* FindUITransformForFootballerInPitch(int32_t inFootballerID) const { // null if he isn't there
        return mGestures.FindOutlineOnPitch(inFootballerID);
    }
    Rectangle* FindUITransformForFootballerInSubs(int32_t inFootballerID) const {
        return mGestures.FindOutlineOnBench(inFootballerID);
    }

private:
    using FootballerPtr = SquadManager::FootballerPtr;

    static Team& GetTeam();
    static SquadManager& GetSquad();

    void BindDialogs();
    void SetupScouting();
    void SetupFormation(bool inIsInstant);
    void SetupEleven();
    void SetupReserves();
    void ShowWhoCanReplace();
    void RefreshNumbers();
    void UpdateLabels();

    static bool CanSwap(const UISquadFootballerWidget& inFrom, const UISquadFootballerWidget& inTo);
    void Swap(UISquadFootballerWidget& inFrom, UISquadFootballerWidget& inTo);
    void OpenDialog(UISquadFootballerWidget& inWidget);

    Action Then(void (SquadScreen::*inStep)()); // unless the screen is gone by then
    void OnChangeStored();
    void KeepChanges() const;
    void OnSelectFormation(int32_t inChange);
    void OnFormationSwap();
    void TakeOverTactics();
    FootballerPtr GetSelected() const;
    void OnSelectCaptain();
    void OnUpgradeButton();
    void OnRecoverFitnessButton();
    void OnConfirmRelease();
    void OnExtendContract();
    void OnTrainingButton();
    void OnRushTrainingPlayerDialog(int32_t inFootballerID, bool inWatchAd);
    void OnQuickReleaseButton();
    void RecoverTimers();
    void Rebuild();
    void FinishRequest();
    static void ShowPost(SourceEnum::Source inSource, const FootballerPtr& inSubject);

    ViewMode mCurrentSquadView = ViewMode::Count;
    std::vector<Ref<Rectangle>> mStartingElevenTransforms;
    bool mIsDataDirty = true;
    int32_t mFormationIndex = -1;
    const Formation* mCurrentFormation = nullptr;
    int32_t mPlaystyleID = 0;
    int32_t mCaptainID = -1;
    CountedNumber mTeamRating, mCohesion;
    std::vector<std::pair<Ref<Rectangle>, int32_t>> mCohesionTriggers; // new links since the last refresh

    SquadGestures mGestures;
    bool mPlaySwapAnimation = false;

    FootballerPtr mSelectedFootballer; // whose dialog is open
    bool mPlayerDialogActive = false;
    bool mSquadChanged = false;
    bool mIsSaving = false;
    Action mGoOn; // continues to the requested screen, once all is stored
    bool mHasDoneTutorialBranchCheck = true;
    bool mRequestingRecoverTimer = false;
};
