#pragma once
// Footballer packs. What is in one is drawn when it is opened, depending on the highest league that the club
// has reached. The footballers join the squad at once.

#include "backend/contract/FootballerFunctions.h"
#include "club/FootballerPackDatabase.h"
#include "club/FootballerPackDropRateDatabase.h"

class Career;

// What is kept of opened packs.
struct OpenedPacksUserData : PlayfabData {
    std::vector<PlayFabInterfaces::FootballerPackResultEntry> waiting; // of the last pack, until an advert
    int32_t packsWithoutLuck = 0;                                      // since one with a good footballer
    int32_t superstarPoints = 0;                                       // since the last superstar
    bool hasOpenedTutorialPack = false;
    DERIVED_RECORD(OpenedPacksUserData, PlayfabData, waiting, packsWithoutLuck, superstarPoints,
                   hasOpenedTutorialPack)
};

namespace Packs {

// The squad has more footballers than allowed: some have to go before new ones can come.
bool IsSquadFull(Career& ioCareer);

// OpenHeld opens a pack that the club owns; the answer has no footballers if there is none or the squad is
// full. Open opens a pack that the club has just been given.
std::shared_ptr<PlayFabInterfaces::OpenFootballerPackResult> OpenHeld(Career& ioCareer,
                                                                      const std::string& inKey);
std::shared_ptr<PlayFabInterfaces::OpenFootballerPackResult> Open(Career& ioCareer, const std::string& inKey);

// Gives a footballer with his cards who doesn't come from a pack.
void GiveFootballer(Career& ioCareer, int32_t inFootballerID, int32_t inCards);

// Adds those of `inEntries` that the last pack held back for an advert. Any others that it held back are
// lost.
void AddWaiting(Career& ioCareer, const std::vector<PlayFabInterfaces::FootballerPackResultEntry>& inEntries);

PackTier DrawTier(const FootballerPackDropRateDatabase::FootballerPackDropRateEntry& inRow);

}
