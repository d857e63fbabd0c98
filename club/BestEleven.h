#pragma once
// Decides which footballers play where in a formation. Each slot takes the best footballer for its position
// who isn't needed for another position.

#include "club/FootballerDatabase.h"
#include "match/base/Formation.h"

#include <functional>
#include <vector>

struct FootballerUserData;
struct SquadUserData;

// Calls `inAssignFootballer` for each slot that is filled. With `inHasOnlyEleven`, footballers with few
// positions are placed first, so that nobody is left over.
void AssignBestEleven(const Formation& inFormation, const FootballerDatabase::Entries& inFootballers,
                      bool inHasOnlyEleven,
                      const std::function<float(const FootballerDatabaseEntry&)>& inGetOverall,
                      const std::function<void(const FootballerDatabaseEntry&, int32_t)>& inAssignFootballer);

// Copies of the records of the squad's best eleven for this formation, with their slots in it.
std::vector<FootballerUserData>
GetBestStatingElevenForFormation(const Formation& inFormation, const SquadUserData& inSquad,
                                 const FootballerDatabase& inDatabase,
                                 const std::function<float(const FootballerUserData&)>& inGetOverall);
