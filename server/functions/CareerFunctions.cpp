/*
 * Answers the requests that begin, clear and load a career, and those that save how far the user
 * has got in the game and its tutorial. Records are read with Get and altered through Change.
 * Where other code has to bring a record up to date, it runs before that record is read for the
 * answer.
 */
#include "server/functions/CareerFunctions.h"

#include "backend/TutorialUserData.h"
#include "club/FootballerPackUserData.h"
#include "club/LegendsUserData.h"
#include "club/PlayerUserData.h"
#include "club/ScoutingUserData.h"
#include "club/SquadUserData.h"
#include "club/SuperstarTransferUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamUserData.h"
#include "club/TrainingUserData.h"
#include "competitions/EventsUserData.h"
#include "competitions/FriendsUserData.h"
#include "competitions/LeagueUserData.h"
#include "economy/CareerXPUserData.h"
#include "economy/FinancesUserData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/SponsorUserData.h"
#include "economy/StoreUserData.h"
#include "server/Events.h"
#include "server/FriendLeagues.h"
#include "stadium/management/StadiumUserData.h"

using namespace PlayFabInterfaces;

void CloudFunctions::ClearPlayerUserData(Career& ioCareer) {
    // Leagues are left first, while the record that lists them can still be read; without a career
    // there are none to leave. The loop runs over a copy because Leave is given the career too,
    // and a change to the list would invalidate the iterators. Empty entries are skipped.
    if (ioCareer.account.HasCareer())
        for (const auto& league : std::vector(ioCareer.Get<FriendsUserData>()->leagues))
            if (league) FriendLeagues::Leave(league->groupID, ioCareer);
    ioCareer.Clear();
}

NewGameUserDataSetupResult CloudFunctions::RequestNewGameUserDataSetup(Career& ioCareer) {
    // A repeated request keeps the first start time, so asking twice doesn't begin the career
    // anew.
    if (!ioCareer.account.HasCareer()) ioCareer.account.careerStarted = ioCareer.now;
    // Has to come before the records are collected, so that the answer holds the events as
    // refreshed.
    Events::Refresh(ioCareer);
    // Designated initializers must follow the order in which the result declares its members, so a
    // new record can't simply be added at the end.
    return {.teamUserData = ioCareer.Get<TeamUserData>(),
            .careerXPUserData = ioCareer.Get<CareerXPUserData>(),
            .tutorialUserData = ioCareer.Get<TutorialUserData>(),
            .playerUserData = ioCareer.Get<PlayerUserData>(),
            .financesUserData = ioCareer.Get<FinancesUserData>(),
            .gameStateUserData = ioCareer.Get<GameStateUserData>(),
            .storeUserData = ioCareer.Get<StoreUserData>(),
            .teamCustomisationUserData = ioCareer.Get<TeamCustomisationUserData>(),
            .freeRewardUserData = ioCareer.Get<FreeRewardUserData>(),
            .trainingUserData = ioCareer.Get<TrainingUserData>(),
            .footballerPackUserData = ioCareer.Get<FootballerPackUserData>(),
            .stadiumUserData = ioCareer.Get<StadiumUserData>(),
            .sponsorUserData = ioCareer.Get<SponsorUserData>(),
            .friendsUserData = ioCareer.Get<FriendsUserData>(),
            .scoutingUserData = ioCareer.Get<ScoutingUserData>(),
            .squadUserData = ioCareer.Get<SquadUserData>(),
            .superLeagueCupData = ioCareer.Get<SuperLeagueCupUserData>(),
            .superstarTransferUserData = ioCareer.Get<SuperstarTransferUserData>(),
            .eventsUserData = ioCareer.Get<EventsUserData>(),
            .legendsUserData = ioCareer.Get<LegendsUserData>()};
}

GetInitialSquadResult CloudFunctions::GetInitialSquad(Career& ioCareer) {
    return {.squadUserData = ioCareer.Get<SquadUserData>(), .teamUserData = ioCareer.Get<TeamUserData>()};
}

void CloudFunctions::UpdateGameStateUserData(Career& ioCareer, const RequestSetGameStateUserData& inRequest) {
    // Only these four fields are taken over; whatever else the record holds keeps its value.
    auto state = ioCareer.Change<GameStateUserData>();
    state->previousState = inRequest.previousGameState;
    state->postSeasonCurrentState = inRequest.currentEndSeasonState;
    state->postSeasonPreviousState = inRequest.previousEndSeasonState;
    state->newGameCurrentState = inRequest.currentNewGameState;
}

void CloudFunctions::UpdateTutorialUserData(Career& ioCareer,
                                            const RequestUpdateTutorialUserData& inRequest) {
    // Without a record in the request, the stored progress stays as it is.
    if (!inRequest.tutorialUserData) return;
    auto record = ioCareer.Change<TutorialUserData>();
    bool isNamed = record->stadiumDetailsCompleted; // from then on landscapes cost something
    *record = *inRequest.tutorialUserData;
    // The copy above has overwritten the flag with the game's value. Once true it stays true: a
    // request that says false can't make landscapes free again.
    record->stadiumDetailsCompleted |= isNamed;
}

InitialStoreDataResult CloudFunctions::RequestInitialStoreData(Career& ioCareer) {
    return {ioCareer.Get<StoreUserData>()};
}

FriendsUserDataResult CloudFunctions::GetFriendsUserData(Career& ioCareer) {
    // Runs before the record is read, so that the answer already shows the slots it has freed.
    FriendLeagues::FreeLostSlots(ioCareer);
    return {ioCareer.Get<FriendsUserData>()};
}
