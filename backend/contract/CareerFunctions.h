/*
 * Defines the messages that set up a new career and report how far the user has got in it. The
 * setup request adds nothing to RequestBase, and its result brings the starting records in one
 * answer. The caller then hands them to UserDataManager::SetData, which files each under the name
 * of its class. Later requests report the game state and the tutorial.
 */
#pragma once
// The start of a career, and where the user is in it.

#include "backend/GameStateUserData.h"
#include "backend/RequestBase.h"
#include "backend/SaveData.h"

namespace PlayFabInterfaces {

struct RequestNewGameUserDataSetup : RequestBase {
    DERIVED_RECORD(RequestNewGameUserDataSetup, RequestBase)
};

struct NewGameUserDataSetupResult {
    // SetData stores the pointer it gets, even a null one, in place of the cached record. Test
    // each pointer before passing it on, or a record missing from the answer would wipe the one in
    // the cache. There is no LeagueUserData here; it comes with the results of the league setup
    // functions.
    std::shared_ptr<TeamUserData> teamUserData;
    std::shared_ptr<CareerXPUserData> careerXPUserData;
    std::shared_ptr<TutorialUserData> tutorialUserData;
    std::shared_ptr<PlayerUserData> playerUserData;
    std::shared_ptr<FinancesUserData> financesUserData;
    std::shared_ptr<GameStateUserData> gameStateUserData;
    std::shared_ptr<StoreUserData> storeUserData;
    std::shared_ptr<TeamCustomisationUserData> teamCustomisationUserData;
    std::shared_ptr<FreeRewardUserData> freeRewardUserData;
    std::shared_ptr<TrainingUserData> trainingUserData;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    std::shared_ptr<StadiumUserData> stadiumUserData;
    std::shared_ptr<SponsorUserData> sponsorUserData;
    std::shared_ptr<FriendsUserData> friendsUserData;
    std::shared_ptr<ScoutingUserData> scoutingUserData;
    std::shared_ptr<SquadUserData> squadUserData;
    // The competition results call their field of this class superLeagueCupUserData. Functions
    // read values by field name, so the two spellings can't be swapped.
    std::shared_ptr<SuperLeagueCupUserData> superLeagueCupData;
    std::shared_ptr<SuperstarTransferUserData> superstarTransferUserData;
    std::shared_ptr<EventsUserData> eventsUserData;
    std::shared_ptr<LegendsUserData> legendsUserData;
    RECORD(NewGameUserDataSetupResult, teamUserData, careerXPUserData, tutorialUserData, playerUserData,
           financesUserData, gameStateUserData, storeUserData, teamCustomisationUserData, freeRewardUserData,
           trainingUserData, footballerPackUserData, stadiumUserData, sponsorUserData, friendsUserData,
           scoutingUserData, squadUserData, superLeagueCupData, superstarTransferUserData, eventsUserData,
           legendsUserData)
};

// For UpdateGameStateUserData.
struct RequestSetGameStateUserData : RequestBase {
    // The request adds the previous game state but no field for the current one, whereas the end
    // of season has both its current and its previous step. Untouched, it describes a ready game
    // with no season ending.
    GameStateKind previousGameState = GameStateKind::GameReadyState;
    EndSeasonInternalState currentEndSeasonState = EndSeasonInternalState::None;
    EndSeasonInternalState previousEndSeasonState = EndSeasonInternalState::None;
    NewGameInternalState currentNewGameState = NewGameInternalState::Introduction;
    DERIVED_RECORD(RequestSetGameStateUserData, RequestBase, previousGameState, currentEndSeasonState,
                   previousEndSeasonState, currentNewGameState)
};

struct RequestUpdateTutorialUserData : RequestBase {
    std::shared_ptr<TutorialUserData> tutorialUserData;
    DERIVED_RECORD(RequestUpdateTutorialUserData, RequestBase, tutorialUserData)
};

// The backend knows these too. This version of the game doesn't send or read them.

struct SetGameStateUserDataResult {
    std::shared_ptr<GameStateUserData> gameStateUserData;
    RECORD(SetGameStateUserDataResult, gameStateUserData)
};

}
