#pragma once
// Base of a step of the tutorial: runs its actions one after the other once the user has done what the step
// asks for. How a step looks and when it may show is defined in UITutorialStep.

#include "career/TutorialGameData.h"
#include "platform/scene/Component.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIManager.h"

#include <memory>

// An element of the tutorial's scene that is switched on and off by its id.
class Tutorial : public Component {
public:
    using StepData = std::shared_ptr<TutorialStepData>;

    COMPONENT(Tutorial, Component, ID)
    int32_t ID = -1;

    virtual void Show(const StepData& inData);
    virtual void Hide();
    bool IsShowing() const { return mIsOn; }

protected:
    void Disabled() override;

private:
    bool mIsOn = false;
};

class TutorialStep : public Tutorial {
public:
    // Some of these run in order when the step is completed. The others are conditions for showing it, or
    // take effect while it shows.
    CLASS_ENUM(StepAction, None, ChangeScreen, AUTO_SubmitPlayFab, AUTO_InvokeTutorialMaskButton, SetTeamName,
               PauseMatchOnShown, ResumeMatch, CheckForCameraRotation, CheckForCameraZoom,
               PauseMatchWhileShown, PauseMatchAtTime, SetCheckpointOnStart, HideContractPopupOnComplete,
               ShowGotItAfterXSeconds, TriggerStateContinueButton, OpenTutorialPack,
               DontMoveToNextTutorialStep, ShowStadiumLocationChoice, ShowNotificationDialog,
               MakeSquadPlayerSwap, OpenPlayerProfile, ShowAtHalfTime, MakeMatchPlayerSwap,
               RefreshNotifications, EnableBalancedMentality, CheckForTrainingActive, HidePlayerProfile,
               WaitForMatchCount, ShowOnlyForLeagueMatches, ShowIfBranchComplete, ShowIfPlayerUnfit,
               ShowIfNoSponsor, HighlightCaptain, ShowIfPlayerSellingAvailable, ShowIfNoPlayersAreUnfit,
               SelectScoutingPosition, ShowInNewGameStateOnly, ShowIfNotScouting,
               DontShowIfSquadScreenDialogActive, SponsorScreen, ShowOnSubsScreen, ShowOnSuperLeagueScreen,
               DisableNavigationWhileActive, ShowDailyRewards, ShowStadiumWorldMapLocationChoice,
               ShowOnWorldMapScreen)

    COMPONENT(TutorialStep, Tutorial, branchID, stepActions, dontResumeThisStep, targetScreen, targetGameTime,
              skipDelayTime, targetFootballerID, footballerToSwapID, matchCount, branchCompleteID, patience)

    int32_t branchID = 0;
    std::vector<StepAction> stepActions;
    bool dontResumeThisStep = false; // after a restart its screen isn't opened
    UIManager::Screen targetScreen = UIManager::Screen::TitleScreen; // of ChangeScreen
    float targetGameTime = 0;                                        // match minutes, of PauseMatchAtTime
    float skipDelayTime = 0;                                         // seconds, of ShowGotItAfterXSeconds
    int32_t targetFootballerID = -1, footballerToSwapID = -1;        // of the swaps
    int32_t matchCount = 0; // of WaitForMatchCount; otherwise the number of the match that the step is about
    float patience = 0;     // seconds in which the user can find the way alone, before the step shows
    int32_t branchCompleteID = 0; // of ShowIfBranchComplete

    void Show(const StepData& inData) override;
    virtual bool CanShow(int32_t /*inTutorialID*/) { return true; }
    // Whether it can't show only because its target is missing or can't be used.
    virtual bool LacksTarget() const { return false; }
    virtual bool OnTutorialComplete(); // the user has done it; returns false if it doesn't count yet

    bool Has(StepAction inAction) const;
    const StepData& Data() const { return mStepData; }
    bool IsVisible() const { return mIsVisible; }

protected:
    virtual void ProcessStepAction(StepAction inAction);
    void MoveToNextStepAction();
    void AddOnCompleteAction(StepAction inAction, bool inInsertFront);
    std::function<void()> Continue(); // continues with the next action, if the step still exists

    StepAction mCurrentAction = StepAction::None; // the last one
    bool mIsVisible = false;

private:
    void SubmitCheckpoint();
    void FinishWithNewCup();
    void Finish();
    bool IsLastOfBranch() const;

    StepData mStepData;
    bool mCanMoveToNextStepAction = true; // false while it waits for a save
    size_t mNextStepAction = 0;
};
