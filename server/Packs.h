#pragma once
// Footballer packs: what is in one is drawn when it is opened, by the league that the club has reached. Whom
// it holds is in the squad at once.

#include "backend/contract/FootballerFunctions.h"
#include "club/FootballerPackDatabase.h"
#include "club/FootballerPackDropRateDatabase.h"

class Career;

// What is kept of opened packs.
struct OpenedPacksUserData : PlayfabData {
    std::vector<PlayFabInterfaces::FootballerPackResultEntry> waiting; // of the last one, for an advert
    int32_t packsWithoutLuck = 0;                                      // since one that was worth it
    int32_t superstarPoints = 0;                                       // since the last superstar
    bool hasOpenedTutorialPack = false;
    DERIVED_RECORD(OpenedPacksUserData, PlayfabData, waiting, packsWithoutLuck, superstarPoints,
                   hasOpenedTutorialPack)
};

namespace Packs {

// The squad has more footballers than it may have: some have to go before new ones come.
bool IsSquadFull(Career& ioCareer);

// One that the club has, or one more that it gets for opening it at once. Without footballers if there is no
// such pack or no room.
std::shared_ptr<PlayFabInterfaces::OpenFootballerPackResult> OpenHeld(Career& ioCareer,
                                                                      const std::string& inKey);
std::shared_ptr<PlayFabInterfaces::OpenFootballerPackResult> Open(Career& ioCareer, const std::string& inKey);

// One footballer with his cards, who isn't from a pack.
void GiveFootballer(Career& ioCareer, int32_t inFootballerID, int32_t inCards);

// Those of the last pack who waited for an advert; the others of them are gone.
void AddWaiting(Career& ioCareer, const std::vector<PlayFabInterfaces::FootballerPackResultEntry>& inEntries);

PackTier DrawTier(const FootballerPackDropRateDatabase::FootballerPackDropRateEntry& inRow);

}
