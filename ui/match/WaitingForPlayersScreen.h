#pragma once

#include "net/online/NetworkManager.h"
#include "ui/framework/UIScreen.h"

class Button;
class Image;
class Label;
class UICompetitionsData;
class UITeamData;

// The user has invited somebody to a match, or accepted an invitation, and waits for the opponent. The screen
// closes by itself.
class WaitingForPlayersScreen : public UIScreen {
public:
    COMPONENT(WaitingForPlayersScreen, UIScreen, teamData, competitionData, cancelButton, shareButton,
              informationlabel, cancelButtonInfoLabel, homePlayerContainers, awayPlayerContainers,
              homeOpponentContainers, awayOpponentContainers, fillSlider, connectingContainer, timeLabel,
              codeLabel, codeContainer, noteContainer)

    std::vector<Ref<UITeamData>> teamData; // home and away, in turns
    Ref<UICompetitionsData> competitionData;
    Required<Button> cancelButton;
    Ref<Button> shareButton; // sends an invitation to anybody the user likes
    Required<Label> informationlabel;
    Ref<Label> cancelButtonInfoLabel;
    // On which side the user's club is shown, and on which the opponent's
    std::vector<Ref<Object>> homePlayerContainers, awayPlayerContainers, homeOpponentContainers,
        awayOpponentContainers;
    Required<Image> fillSlider;      // how much of the time has passed
    Ref<Object> connectingContainer; // before the time begins to run
    Ref<Label> timeLabel;
    Ref<Label> codeLabel; // lets anybody join who has been given it
    Ref<Object> codeContainer;
    Ref<Object> noteContainer; // around the code and what there is to say about cancelling

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;
    UIManager::NavigationResult OnBackButton() override;
    void OnCancel();

private:
    using State = NetworkManager::State;

    void ShowTeams();
    void UpdateState();
    void ShowState(State inState);
    void CountDown();
    void CheckOpponent();
    void CallOff(int32_t inText);
    void ShowCancel(bool inIsPossible);

    State mState = State::None;
    float mTimeRemainingInSeconds = 0;
    float mShownSeconds = 0;
};
