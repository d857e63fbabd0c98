/*
 * Fills the slots of a formation with footballers who prefer their positions. BestEleven keeps the
 * remaining candidates and open slots of each position; AssignBestEleven asks it for one
 * footballer per slot, in the order of the formation, so each pick narrows the choice for later
 * slots. Pick ranks the candidates, and Try refuses one whom another position can't spare.
 * GetBestStatingElevenForFormation runs this on the user's squad and returns copies of the chosen
 * records.
 */
#include "club/BestEleven.h"

#include "club/SquadUserData.h"

#include <algorithm>
#include <array>
#include <unordered_map>

namespace {

using Entry = FootballerDatabaseEntry;
using Entries = FootballerDatabase::Entries;
using GetOverall = std::function<float(const Entry&)>;

class BestEleven {
public:
    BestEleven(const Formation& inFormation, const Entries& inFootballers, bool inHasOnlyEleven,
               const GetOverall& inGetOverall)
        : mHasOnlyEleven(inHasOnlyEleven) {
        for (const Entry* entry : inFootballers) {
            // A footballer is entered under every position he prefers, so he counts as a candidate
            // in several places until he is picked.
            for (FootballerPosition position : entry->preferedPosition)
                At(position).candidates.push_back(entry);
            // Stored once, so that the sort in Pick doesn't call inGetOverall for each comparison.
            mOverall[entry] = inGetOverall(*entry);
        }
        for (const Formation::FootballerData& slot : inFormation.positionData)
            At(slot.slotPosition).openSlots++;
    }

    // Null if nobody is available.
    const Entry* Pick(FootballerPosition inPosition) {
        Position& position = At(inPosition);
        // A copy, because a successful Try erases the footballer from position.candidates: with A
        // and B in the list, its first element would then be B, although A was picked.
        Entries candidates = position.candidates;
        if (candidates.empty()) return nullptr;
        // If there are only as many candidates as open slots, ranking is skipped. Only the first
        // is tried; if he is refused, the slot gets nobody.
        if (candidates.size() == 1 || std::ssize(candidates) == position.openSlots)
            return Try(*candidates[0], inPosition) ? candidates[0] : nullptr;
        // Stable, so footballers who rank equal keep the order in which they were passed in.
        std::ranges::stable_sort(candidates,
                                 [&](const Entry* a, const Entry* b) { return IsBetter(*a, *b); });
        position.candidates = candidates;
        for (const Entry* candidate : candidates)
            if (Try(*candidate, inPosition)) return candidate;
        return nullptr;
    }

private:
    struct Position {
        Entries candidates; // those who prefer it and aren't picked yet
        int32_t openSlots = 0;
        // All remaining candidates are needed here.
        bool IsCritical() const { return openSlots >= 1 && openSlots == std::ssize(candidates); }
    };

    Position& At(FootballerPosition inPosition) { return mPositions.at(static_cast<size_t>(inPosition)); }

    // Each try uses up a slot of the position, even if it fails.
    bool Try(const Entry& inCandidate, FootballerPosition inPosition) {
        At(inPosition).openSlots--;
        // If another position has one open slot and this man is its only candidate, taking him
        // here would leave that slot empty.
        for (FootballerPosition other : inCandidate.preferedPosition)
            if (other != inPosition && At(other).IsCritical()) return false;
        // Removing him everywhere prevents a second pick, and can make other positions critical:
        // three candidates for two slots become two for two.
        for (FootballerPosition position : inCandidate.preferedPosition)
            std::erase(At(position).candidates, &inCandidate);
        return true;
    }

    template <class Test> int64_t Count(const Entry& inEntry, Test inTest) {
        return std::ranges::count_if(inEntry.preferedPosition,
                                     [&](FootballerPosition position) { return inTest(At(position)); });
    }

    // Being needed elsewhere outweighs the rating: someone rated 70 whom no other position needs
    // comes before an 80 who is critical elsewhere. With only eleven, those who fit fewer open
    // positions go next, which keeps the versatile ones for later slots. The rating decides last.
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

void AssignBestEleven(const Formation& inFormation, const Entries& inFootballers, bool inHasOnlyEleven,
                      const GetOverall& inGetOverall,
                      const std::function<void(const Entry&, int32_t)>& inAssignFootballer) {
    BestEleven eleven(inFormation, inFootballers, inHasOnlyEleven, inGetOverall);
    // A slot without a pick is skipped and not reported, so the callback may run fewer times than
    // there are slots.
    for (size_t slot = 0; slot < inFormation.positionData.size(); slot++)
        if (const Entry* pick = eleven.Pick(inFormation.positionData[slot].slotPosition))
            if (inAssignFootballer) inAssignFootballer(*pick, static_cast<int32_t>(slot));
}

std::vector<FootballerUserData>
GetBestStatingElevenForFormation(const Formation& inFormation, const SquadUserData& inSquad,
                                 const FootballerDatabase& inDatabase,
                                 const std::function<float(const FootballerUserData&)>& inGetOverall) {
    // Leads from a database entry, by its address, back to the user's own record of that
    // footballer.
    std::unordered_map<const Entry*, const FootballerUserData*> records;
    Entries entries;
    for (const auto* list : {&inSquad.startingEleven, &inSquad.reserveFootballers, &inSquad.subFootballers})
        for (const auto& record : *list) {
            entries.push_back(&inDatabase.GetFootballerData(record->id));
            records[entries.back()] = record.get();
        }
    // Swaps leave the lists in another order in the game than in the backend, and both have to pick the same.
    std::ranges::sort(entries, {}, &Entry::id);
    // Holds copies, so setting fPosID leaves the squad itself unchanged.
    std::vector<FootballerUserData> eleven;
    AssignBestEleven(
        inFormation, entries, entries.size() == inFormation.positionData.size(),
        [&](const Entry& entry) { return inGetOverall(*records.at(&entry)); },
        [&](const Entry& pick, int32_t slot) { eleven.emplace_back(*records.at(&pick)).fPosID = slot; });
    return eleven;
}
