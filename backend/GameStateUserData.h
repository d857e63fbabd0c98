#pragma once
// Where the user is in the flow of the game, so that a restart goes on there.

#include "backend/PlayfabData.h"

ENUM(GameStateKind, GameReadyState, FrontendState, MatchSimulationState, NewGameState, EndSeasonState,
     PostMatchCompetitionState, None)
ENUM(EndSeasonInternalState, None, Rewards, CoachReport, SeasonStateScreen, SeasonResultsScreen, Newspaper,
     Exit)
ENUM(NewGameInternalState, Introduction, KitDesign, StadiumLocation, MatchPrep, FlashbackMatch, PostMatch,
     Exit, Count)

struct GameStateUserData : PlayfabData {
    GameStateKind previousState = GameStateKind::GameReadyState;
    EndSeasonInternalState postSeasonCurrentState = EndSeasonInternalState::None;
    EndSeasonInternalState postSeasonPreviousState = EndSeasonInternalState::None;
    NewGameInternalState newGameCurrentState = NewGameInternalState::Count; // Count: no new game under way
    DERIVED_RECORD(GameStateUserData, PlayfabData, previousState, postSeasonCurrentState,
                   postSeasonPreviousState, newGameCurrentState)
};
