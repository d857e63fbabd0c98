#pragma once
// How well a footballer plays, as it is shown to the user: his card, the dialogs and the coach all agree on
// it.

#include <cstdint>

class Footballer;
class MatchManager;
class Team;
struct PlayerData;

namespace ShownForm {

// 1 to 10: begins at a neutral 6 and becomes the true one within 45 minutes. -1 if there is no frame of the
// match.
float GetForm(const MatchManager& inMatch, const Footballer& inFootballer, const PlayerData& inPlayerData);

// By how many goals the side leads at the minute that is shown: the simulation is ahead of it.
int GetLead(const MatchManager& inMatch, const Team& inTeam);
bool IsOutOfPosition(const MatchManager& inMatch, const Footballer& inFootballer, int32_t inSlot);

}
