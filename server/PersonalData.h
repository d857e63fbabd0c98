#pragma once
// What the backend knows about a user: they can ask for a copy, or to have it deleted. Between that request
// and the deletion they have some days to change their mind.

#include "server/Store.h"

class Bots;
class Career;

namespace PersonalData {

constexpr TimeSpan timeToThink = TimeSpan::Days(14);

// The first two answer with a letter.
void Send(Career& ioCareer);
void RequestDeletion(Career& ioCareer);
void WithdrawDeletion(Career& ioCareer);

// Deletes the accounts whose time has come. In matches and tournaments with others, a bot takes their place.
void DeleteDue(Store& ioStore, const Bots& inBots, DateTime inNow);

}
