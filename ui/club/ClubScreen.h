#pragma once

#include "club/ScoutingUserData.h"
#include "club/TrainingUserData.h"
#include "platform/scene/Object.h"
#include "ui/framework/UIScreen.h"

class Button;
class Label;
class Slider;
class UIFanApprovalWidget;
class UITeamData;
struct BuildJob;

// The club at a glance: its looks, its fans, and what is under way in stadium, scouting and training, with
// buttons that lead there.
class ClubScreen : public UIScreen {
public:
    COMPONENT(ClubScreen, UIScreen, teamData, fanApprovalWidget, stadiumNormalContainers,
              stadiumReadyToCollect, stadiumUpgrading, stadiumCompleteContainer, scoutingButton,
              scoutingStateContainers, scoutingTimer, scoutingSlider, scoutingPurchaseTimerContainer,
              scoutingPurchaseTimer, trainingButton, trainingStateContainers, trainingCompleteTimer)

    Required<UITeamData> teamData;
    Ref<UIFanApprovalWidget> fanApprovalWidget;
    std::vector<Ref<Object>> stadiumNormalContainers;
    Ref<Object> stadiumReadyToCollect, stadiumUpgrading, stadiumCompleteContainer;
    Ref<Button> scoutingButton;
    std::vector<Ref<Object>> scoutingStateContainers; // by ScoutingState
    Ref<Label> scoutingTimer;
    Ref<Slider> scoutingSlider;
    Ref<Object> scoutingPurchaseTimerContainer;
    Ref<Label> scoutingPurchaseTimer; // time left to sign the footballers that were found
    Ref<Button> trainingButton;
    std::vector<Ref<Object>> trainingStateContainers; // by TrainingState
    Ref<Label> trainingCompleteTimer;

    void OnStart() override;
    void OnEnter() override;
    void OnExit() override;
    void OnUpdate() override;

private:
    void SetupStadium();
    void SetupScouting();
    void SetupTraining();

    std::shared_ptr<BuildJob> mBuildJob; // under way
    std::shared_ptr<ScoutingJob> mScoutingJob;
    ScoutingState mScoutingState = ScoutingState::Available;
    std::optional<TrainingJob> mTrainingJob; // a finished one, or else the one that finishes next
};
