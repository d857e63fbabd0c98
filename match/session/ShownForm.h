#pragma once
// How well a footballer plays, as the player is told: his card, the dialogs and the coach agree on it.

#include <cstdint>

class Footballer;
class MatchManager;
class Team;
struct PlayerData;

namespace ShownForm {

// 1 to 10: begins at a neutral 6 and becomes the true one within 45 minutes. -1 without a picture of the
// match.
float GetForm(const MatchManager& inMatch, const Footballer& inFootballer, const PlayerData& inPlayerData);

// By how many goals the side leads, as far as the match is shown: it is worked out ahead of that.
int GetLead(const MatchManager& inMatch, const Team& inTeam);
bool IsOutOfPosition(const MatchManager& inMatch, const Footballer& inFootballer, int32_t inSlot);

}
