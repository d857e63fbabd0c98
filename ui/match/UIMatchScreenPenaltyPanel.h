#pragma once

#include "match/session/MatchData.h"
#include "platform/base/Event.h"
#include "platform/scene/Component.h"
#include "platform/scene/Routine.h"
#include "ui/match/PenaltyShootoutController.h"

class Animator;
class CanvasParticles;
class Footballer;
class GridList;
class Image;
class Label;
class Rectangle;
class StadiumScene;
class UIChatMessageEntry;
class UIPlayerData;
class UITeamData;

// One kick of a shoot-out.
class UIMatchScreenPenaltyEntry : public Component {
public:
    COMPONENT(UIMatchScreenPenaltyEntry, Component, scoredContainer, missedContainer, nextContainer)
    Required<Object> scoredContainer, missedContainer;
    Ref<Object> nextContainer; // about to be taken

    void SetEmpty();
    void SetNext();
    void Setup(PenaltiesData::ShotResult inResult);
};

// The shoot-out, kick by kick, until there is a winner.
class UIMatchScreenPenaltyPanel : public Component {
public:
    COMPONENT(UIMatchScreenPenaltyPanel, Component, teamWidgets, penaltieScore, penaltyResultGrids,
              startDelay, timeBetwenShots, shooterContainer, shooterTeamData, shooterPlayerData, shooterLabel,
              shotLabel, goalkeeperLabel, commentaryTextLabel, commentaryAnimator, scoreAnimators, confetti,
              resultsContainer, playerWinContainer, playerLossContainer, winnerTeamData, winnerLabel,
              regularContainer, suddenDeathContainer, kickArea, goalView, crowdTeamData, ball, goalkeeper,
              taker, goalkeeperShirt, goalkeeperSkin, takerShirt, takerShorts, takerSkin, takerHair,
              chatEntry)

    static constexpr int baselineShots = 5;

    // Home and away
    std::vector<Ref<UITeamData>> teamWidgets;
    std::vector<Ref<Label>> penaltieScore;
    std::vector<Ref<GridList>> penaltyResultGrids; // of UIMatchScreenPenaltyEntry
    // Seconds
    float startDelay = 3;
    float timeBetwenShots = 4;
    // The kick
    Ref<Object> shooterContainer;
    Ref<UITeamData> shooterTeamData;
    Ref<UIPlayerData> shooterPlayerData;
    // The taker, the number of the kick, and the goalkeeper.
    Ref<Label> shooterLabel, shotLabel, goalkeeperLabel;
    Required<Label> commentaryTextLabel;
    Required<Animator> commentaryAnimator;
    std::vector<Ref<Animator>> scoreAnimators;          // home and away
    Ref<Object> regularContainer, suddenDeathContainer; // headings of the rows
    Required<Rectangle> kickArea;                       // for the stadium, if the match is seen there
    Ref<Object> goalView;                               // shown otherwise
    Required<Rectangle> ball, goalkeeper, taker;
    Ref<UITeamData> crowdTeamData;
    Ref<Image> goalkeeperShirt, goalkeeperSkin, takerShirt, takerShorts, takerSkin, takerHair;
    std::vector<Ref<UIChatMessageEntry>> chatEntry; // home and away
    // The end
    Required<Object> resultsContainer;
    Ref<CanvasParticles> confetti; // if the user has won
    Ref<Object> playerWinContainer, playerLossContainer;
    Ref<UITeamData> winnerTeamData;
    Ref<Label> winnerLabel;

    void Setup();
    void OnExit(); // maybe in the middle of the shoot-out, as when the connection is lost

private:
    using ShotResult = PenaltiesData::ShotResult;

    Routine ExecuteShootoutAnimation(PenaltiesData inData);
    Routine PlayShot();
    void SetupShot(ShotResult inResult, int inTeam, int inShot);
    void ShowResult(ShotResult inResult, int inTeam, int inScore);
    void ShowWinner(int inTeam);
    void ClearRows(int inEmptyEntries);
    void ShowFlat();
    void ShowGoalkeeper(int inTeam);
    void ShowTaker(int inTeam, const Footballer* inFootballer);

    PenaltyShootoutController mShots;
    Ref<StadiumScene> mStadium;
    RoutineHandle mShootout, mShot;
    Subscription mOnChatMessage;
};
