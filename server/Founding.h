#pragma once
// A new club chooses its name and its landscape for free. How often it has done so is kept in a record that
// only the backend writes, since what the game sends can't be trusted.

#include "server/Career.h"

namespace Founding {

// True if this choice is free; it is then counted.
bool TakeFreeName(Career& ioCareer);
bool TakeFreeLandscape(Career& ioCareer);

// Removes that record from those that are sent to a game, even to the user's own.
void RemoveRecord(Store::Texts& ioRecords);

}
