#pragma once
// What the backend knows about somebody: he can have it, and he can have it deleted. Between his wish and the
// deletion are some days in which he can think again.

#include "server/Store.h"

class Bots;
class Career;

namespace PersonalData {

constexpr TimeSpan timeToThink = TimeSpan::Days(14);

// Each answers with a letter.
void Send(Career& ioCareer);
void RequestDeletion(Career& ioCareer);
void WithdrawDeletion(Career& ioCareer);

// Those whose time has come. In what others have played with them, a bot takes their place.
void DeleteDue(Store& ioStore, const Bots& inBots, DateTime inNow);

}
