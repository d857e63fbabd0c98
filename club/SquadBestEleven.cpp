// Which of some footballers play where in a formation. Each slot takes its best footballer who isn't the last
// one left for another position.

#include "backend/SaveData.h"
#include "club/SquadManager.h"
#include "club/Team.h"
#include "data/DesignData.h"

namespace {

using Entry = FootballerDatabaseEntry;
using Entries = FootballerDatabase::Entries;

class BestEleven {
public:
    BestEleven(const Formation& inFormation, const Entries& inFootballers, const SquadManager& inSquad)
        : mHasOnlyEleven(std::ssize(inFootballers) ==
                         PlayFabInterfaces::DesignData::Instance().startingElevenCount) {
        for (const Entry* entry : inFootballers) {
            for (FootballerPosition position : entry->preferedPosition)
                At(position).candidates.push_back(entry);
            bool isKnown = inSquad.HasFootballer(entry->id);
            // Points for who is in the squad, and a share of 1 for the others: they come behind.
            mOverall[entry] = isKnown ? static_cast<float>(inSquad.GetFootballer(entry->id)->GetOverallForUI(
                                            OverallType::Database))
                                      : entry->stats.GetStat01(FootballerStats::Stat::Overall);
        }
        for (const Formation::FootballerData& slot : inFormation.positionData)
            At(slot.slotPosition).openSlots++;
    }

    // Null if nobody is to be had.
    const Entry* Pick(FootballerPosition inPosition) {
        Position& position = At(inPosition);
        Entries candidates = position.candidates;
        if (candidates.empty()) return nullptr;
        if (candidates.size() == 1 || std::ssize(candidates) == position.openSlots)
            return Try(*candidates[0], inPosition) ? candidates[0] : nullptr;
        std::ranges::stable_sort(candidates,
                                 [&](const Entry* a, const Entry* b) { return IsBetter(*a, *b); });
        position.candidates = candidates;
        for (const Entry* candidate : candidates)
            if (Try(*candidate, inPosition)) return candidate;
        return nullptr;
    }

private:
    struct Position {
        Entries candidates; // who prefers it and is still to be had
        int32_t openSlots = 0;
        // All who are left are needed here.
        bool IsCritical() const { return openSlots >= 1 && openSlots == std::ssize(candidates); }
    };

    Position& At(FootballerPosition inPosition) { return mPositions.at(static_cast<size_t>(inPosition)); }

    // Each try uses up a slot of the position, also where it fails.
    bool Try(const Entry& inCandidate, FootballerPosition inPosition) {
        At(inPosition).openSlots--;
        for (FootballerPosition other : inCandidate.preferedPosition)
            if (other != inPosition && At(other).IsCritical()) return false;
        for (FootballerPosition position : inCandidate.preferedPosition)
            std::erase(At(position).candidates, &inCandidate);
        return true;
    }

    template <class Test> int64_t Count(const Entry& inEntry, Test inTest) {
        return std::ranges::count_if(inEntry.preferedPosition,
                                     [&](FootballerPosition position) { return inTest(At(position)); });
    }

    bool IsBetter(const Entry& inA, const Entry& inB) {
        auto isCritical = [](const Position& position) { return position.IsCritical(); };
        auto isOpen = [](const Position& position) { return position.openSlots > 0; };
        int64_t a = Count(inA, isCritical), b = Count(inB, isCritical);
        if (a != b) return a < b;
        if (mHasOnlyEleven) {
            a = Count(inA, isOpen), b = Count(inB, isOpen);
            if (a != b) return a < b;
        }
        return mOverall.at(&inA) > mOverall.at(&inB);
    }

    std::array<Position, Number(FootballerPosition::Count)> mPositions;
    std::unordered_map<const Entry*, float> mOverall;
    bool mHasOnlyEleven; // a formation change: nobody may be left over
};

}

void SquadManager::AssignBestStartingEleven(const Formation& inFormation, const Entries& inFootballers,
                                            const AssignFootballer& inAssignFootballer) const {
    BestEleven eleven(inFormation, inFootballers, *this);
    for (size_t slot = 0; slot < inFormation.positionData.size(); slot++)
        if (const Entry* pick = eleven.Pick(inFormation.positionData[slot].slotPosition))
            if (inAssignFootballer) inAssignFootballer(*pick, static_cast<int32_t>(slot));
}

namespace {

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

void SquadManager::UpdateFootballersToBestFormationLayout(const Formation& inFormation,
                                                          const Entries& inFootballers) {
    SquadUserData& squad = *mTeam->data->squadUserData;
    SquadUserData::Footballers pool = GetPool(squad);
    squad.startingEleven.clear();
    squad.subFootballers.clear();
    squad.reserveFootballers.clear();
    AssignBestStartingEleven(inFormation, inFootballers, [&](const Entry& pick, int32_t slot) {
        auto userData = TakeOut(pool, pick.id);
        if (!userData) return;
        userData->fPosID = slot;
        squad.startingEleven.push_back(userData);
    });
    for (const auto& userData : pool) {
        userData->fPosID = -1;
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
