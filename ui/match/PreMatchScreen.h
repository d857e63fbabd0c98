#pragma once

#include "match/session/MatchHistoryEntry.h"
#include "ui/framework/UIScreen.h"

class Animator;
class Button;
class GridList;
class Image;
class Label;
class MatchSimulationState;
class Sprite;
class StadiumScene;
class Team;
class Toggle;
class UICompetitionsData;
class UIFootballersPitchPositionsWidget;
class UILeagueData;
class UITeamData;

// Before kick-off: the match and its attendance, then both elevens, then the user's team talk. A match that
// waits for nobody else begins by itself when the time is up.
class PreMatchScreen : public UIScreen {
public:
    CLASS_ENUM(InternalState, MatchAttendance, TeamIntro, HomeTeam, AwayTeam, TeamTalk, Exit, Count)

    COMPONENT(PreMatchScreen, UIScreen, attendanceValue, attendanceWarningContainer, leagueData,
              competitionData, leagueMatchContainer, cupMatchContainer, tutorialMatchContainer,
              friendlyMatchContainer, homeMatchContainers, awayMatchContainers, neutralGroundMatchContainers,
              weatherIcon, weatherSprites, continueButton, kickOffbutton, waitingForOpponentContainer,
              objectsToDisable, stadiumArea, teamRevealContainer, teamRevealAnimator, homeTeamData,
              homeTeamPitchWidget, homeTeamTransforms, awayTeamData, awayTeamPitchWidget, awayTeamTransforms,
              teamTalkContainer, teamTalkGrid, likeStadiumToggle, onlineTimerContainers, onlineTimerLabel,
              onlineTimerFill, onlineLoadingContainer)

    Ref<Label> attendanceValue;
    Ref<Object> attendanceWarningContainer; // more would come than there are seats
    Ref<UILeagueData> leagueData;
    Ref<UICompetitionsData> competitionData;
    Ref<Object> leagueMatchContainer, cupMatchContainer, tutorialMatchContainer, friendlyMatchContainer;
    std::vector<Ref<Object>> homeMatchContainers, awayMatchContainers, neutralGroundMatchContainers;
    Ref<Image> weatherIcon;
    std::vector<Sprite> weatherSprites; // by WeatherController::WeatherState
    Required<Button> continueButton, kickOffbutton;
    Ref<Object> waitingForOpponentContainer;
    std::vector<Ref<Object>> objectsToDisable; // the elevens take their place
    Required<Rectangle> stadiumArea;           // where the teams are seen in front of the crowd
    Required<Object> teamRevealContainer;
    Required<Animator> teamRevealAnimator;
    Ref<UITeamData> homeTeamData, awayTeamData;
    Ref<UIFootballersPitchPositionsWidget> homeTeamPitchWidget, awayTeamPitchWidget;
    std::vector<Ref<Rectangle>> homeTeamTransforms, awayTeamTransforms; // by slot
    Required<Object> teamTalkContainer;
    Required<GridList> teamTalkGrid; // of UITeamTalkSelectionEntry
    Ref<Toggle> likeStadiumToggle;
    // How long the screen still waits
    std::vector<Ref<Object>> onlineTimerContainers;
    Ref<Label> onlineTimerLabel;
    Ref<Image> onlineTimerFill;
    Ref<Object> onlineLoadingContainer;

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    void OnExit() override;
    bool GetLiveStatus() const override;

    void UpdateScreen(InternalState inState);
    void NextState();
    void ProceedToKickOff();
    void ChangeSelection(int inID);

    // Called by the animation of the elevens, which goes on by itself.
    void OnPitchShown();
    void OnHomeTeamShown();

private:
    void ShowMatch();
    void ShowMatchType();
    void ShowWeather();
    void PlayIntro();
    void SetupAttendance();
    void ShowTeam(Team& inTeam, const Ref<UITeamData>& inData,
                  const Ref<UIFootballersPitchPositionsWidget>& inPitch,
                  const std::vector<Ref<Rectangle>>& inPlaces);
    void ShowKickOffButton();
    void ShowTeamTalks();
    void LeaveReveal();
    void ShowTimer();
    void ContinueOnce();
    Routine ContinueAsBot();

    Ref<StadiumScene> mStadium; // null unless it shows the teams
    std::string mLikedClub;     // whose stadium the user likes; sent on leaving the screen
    InternalState mScreenState = InternalState::MatchAttendance;
    bool mHasContinued = false; // since the screen was entered: the match starts only once
};
