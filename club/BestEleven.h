#pragma once
// Which of some footballers play where in a formation. Each slot takes its best footballer who isn't the last
// one left for another position.

#include "club/FootballerDatabase.h"
#include "match/base/Formation.h"

#include <functional>
#include <vector>

struct FootballerUserData;
struct SquadUserData;

// Tells of each slot that somebody fills. Where there are only eleven, nobody may be left over.
void AssignBestEleven(const Formation& inFormation, const FootballerDatabase::Entries& inFootballers,
                      bool inHasOnlyEleven,
                      const std::function<float(const FootballerDatabaseEntry&)>& inGetOverall,
                      const std::function<void(const FootballerDatabaseEntry&, int32_t)>& inAssignFootballer);

// Those of a squad who would start, each with the slot that he would have then. The squad stays as it is.
std::vector<FootballerUserData>
GetBestStatingElevenForFormation(const Formation& inFormation, const SquadUserData& inSquad,
                                 const FootballerDatabase& inDatabase,
                                 const std::function<float(const FootballerUserData&)>& inGetOverall);
