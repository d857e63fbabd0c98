#pragma once
// A new club chooses its name and its landscape for nothing. How often it has done so stands in a record that
// only the backend writes: those of the game come from outside.

#include "server/Career.h"

namespace Founding {

// True if this choice is free, and then it counts.
bool TakeFreeName(Career& ioCareer);
bool TakeFreeLandscape(Career& ioCareer);

// The record is nobody else's business, not even the club's own.
void RemoveRecord(Store::Texts& ioRecords);

}
