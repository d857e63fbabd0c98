#pragma once

#include "career/GameState.h"

class Team;

// The first steps of a new career: the user founds his club, chooses where its ground stands, plays the end
// of a match that it once played, and goes on to it. Each step is stored, so that he comes back to it after
// he has left the game; a match that he has not finished begins anew.
class NewGameState : public GameState {
public:
    using InternalState = NewGameInternalState;
    // How far the match has been got ready
    CLASS_ENUM(MatchState, None, LoadingTeam1, LoadingTeam2, SettingUpStadium, StadiumReady, MatchReady,
               LiveMatch)

    State GetState() const override { return State::NewGameState; }
    UIManager::ScreenSet GetScreenSet() const override { return UIManager::newGameScreenSet; }
    void OnScreensLoaded() override;
    void OnScreensUnloaded() override;
    void OnUpdate() override;
    void OnContinueButton() override;

    InternalState GetInternalState() const { return mState; }

    static inline bool tutorialOn = true; // off: a new career begins as if the tutorial had been done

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
