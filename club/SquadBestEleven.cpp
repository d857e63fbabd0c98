// Arranging the squad with its best eleven.

#include "backend/SaveData.h"
#include "club/BestEleven.h"
#include "club/SquadManager.h"
#include "club/Team.h"
#include "data/DesignData.h"

using Entry = FootballerDatabaseEntry;
using Entries = FootballerDatabase::Entries;

// Only chooses and leaves the squad alone: what a pick leads to is up to inAssignFootballer. That
// is why it can also rate footballers the user doesn't have.
void SquadManager::AssignBestStartingEleven(const Formation& inFormation, const Entries& inFootballers,
                                            const AssignFootballer& inAssignFootballer) const {
    bool hasOnlyEleven =
        std::ssize(inFootballers) == PlayFabInterfaces::DesignData::Instance().startingElevenCount;
    // Footballers in the squad count with their points, all others with 0 to 1, so that those come last.
    auto getOverall = [this](const Entry& entry) {
        // HasFootballer is asked first because GetFootballer logs a warning for an unknown id.
        return HasFootballer(entry.id)
                   ? static_cast<float>(GetFootballer(entry.id)->GetOverallForUI(OverallType::Database))
                   : entry.stats.GetStat01(FootballerStats::Stat::Overall);
    };
    AssignBestEleven(inFormation, inFootballers, hasOnlyEleven, getOverall, inAssignFootballer);
}

namespace {

// The copied pointers keep the records alive while the caller clears the squad's lists. The order
// matters later, when the bench is filled from the front: former starters come first, then
// reserves, then the old substitutes.
SquadUserData::Footballers GetPool(const SquadUserData& inSquad) {
    SquadUserData::Footballers pool = inSquad.startingEleven;
    pool.insert(pool.end(), inSquad.reserveFootballers.begin(), inSquad.reserveFootballers.end());
    pool.insert(pool.end(), inSquad.subFootballers.begin(), inSquad.subFootballers.end());
    return pool;
}

// Null if he isn't there.
std::shared_ptr<FootballerUserData> TakeOut(SquadUserData::Footballers& ioPool, int32_t inId) {
    auto found = std::ranges::find(ioPool, inId, [](const auto& userData) { return userData->id; });
    if (found == ioPool.end()) return nullptr;
    std::shared_ptr<FootballerUserData> userData = *found;
    ioPool.erase(found);
    return userData;
}

}

// Rearranges the saved records only. The lists of Footballer objects stay as they are until they
// are built or refreshed from these records.
void SquadManager::UpdateFootballersToBestFormationLayout(const Formation& inFormation,
                                                          const Entries& inFootballers) {
    SquadUserData& squad = *mTeam->data->squadUserData;
    SquadUserData::Footballers pool = GetPool(squad);
    squad.startingEleven.clear();
    squad.subFootballers.clear();
    squad.reserveFootballers.clear();
    AssignBestStartingEleven(inFormation, inFootballers, [&](const Entry& pick, int32_t slot) {
        auto userData = TakeOut(pool, pick.id);
        // A pick without a record in the squad, or one already taken out of the pool, is dropped
        // and his slot gets no record.
        if (!userData) return;
        userData->fPosID = slot;
        squad.startingEleven.push_back(userData);
    });
    for (const auto& userData : pool) {
        userData->fPosID = -1;
        // Counted anew for each footballer. With a subCount of 7 and ten left over, the first
        // seven go to the bench and the other three to the reserves.
        bool hasRoom = std::ssize(squad.subFootballers) < PlayFabInterfaces::DesignData::Instance().subCount;
        (hasRoom ? squad.subFootballers : squad.reserveFootballers).push_back(userData);
    }
}

void SquadManager::AssignBestStartingEleven() {
    Entries footballers;
    for (const FootballerPtr& footballer : mFootballers)
        footballers.push_back(&footballer->GetData());
    UpdateFootballersToBestFormationLayout(*mTeam->GetFormation(), footballers);
}
