/*
 * Declares cloud functions that act on one career, covering its user data, first squad, game
 * state, tutorial, store and friends. They take it by non-const reference, so whatever they change
 * stays in the caller's object.
 */
#pragma once

#include "backend/contract/CareerFunctions.h"
#include "backend/contract/FriendsFunctions.h"
#include "backend/contract/SquadFunctions.h"
#include "backend/contract/StoreFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

void ClearPlayerUserData(Career& ioCareer);
// An existing career stays as it is.
PlayFabInterfaces::NewGameUserDataSetupResult RequestNewGameUserDataSetup(Career& ioCareer);
PlayFabInterfaces::GetInitialSquadResult GetInitialSquad(Career& ioCareer);
void UpdateGameStateUserData(Career& ioCareer,
                             const PlayFabInterfaces::RequestSetGameStateUserData& inRequest);
void UpdateTutorialUserData(Career& ioCareer,
                            const PlayFabInterfaces::RequestUpdateTutorialUserData& inRequest);

PlayFabInterfaces::InitialStoreDataResult RequestInitialStoreData(Career& ioCareer);
PlayFabInterfaces::FriendsUserDataResult GetFriendsUserData(Career& ioCareer);
// T can't be deduced from the argument, so callers name it, as in
// `GetRecord<SquadUserData>(career)`.
template <class T> std::shared_ptr<T> GetRecord(Career& ioCareer) { return ioCareer.Get<T>(); }

}
