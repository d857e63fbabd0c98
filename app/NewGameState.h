#pragma once

#include "career/GameState.h"

class Team;

// The first steps of a new career: the user founds the club, chooses the place of its stadium, plays the end
// of a match from the club's past, and then takes over the club. Each step is stored, so that users who quit
// come back to it; an unfinished match begins again.
class NewGameState : public GameState {
public:
    using InternalState = NewGameInternalState;
    // Progress in preparing the match
    CLASS_ENUM(MatchState, None, LoadingTeam1, LoadingTeam2, SettingUpStadium, StadiumReady, MatchReady,
               LiveMatch)

    State GetState() const override { return State::NewGameState; }
    UIManager::ScreenSet GetScreenSet() const override { return UIManager::newGameScreenSet; }
    void OnScreensLoaded() override;
    void OnScreensUnloaded() override;
    void OnUpdate() override;
    void OnContinueButton() override;

    InternalState GetInternalState() const { return mState; }

    static inline bool tutorialOn = true; // false: a new career begins as if the tutorial had been completed

private:
    void SetState(InternalState inState);
    void SetMatchState(MatchState inState);
    static bool IsClubFounded();
    void GoOnFromFounding();
    static void GoOnWithTutorial();

    void PrepareMatch();
    void LoadTeam(const char* inID, int inIndex);
    void OnTeamReady(Team& ioTeam);
    void StartMatch();
    void LeaveMatch();

    InternalState mState = InternalState::Count;
    MatchState mMatchState = MatchState::None;
    bool mMatchStartInProgress = false;
};
