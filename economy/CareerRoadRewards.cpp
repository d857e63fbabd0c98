/*
 * Turns a reward as the career road lists it into what this club really gets. Resolve sorts by
 * type: random and mystery looks go to PickLooks, fixed ones to CheckOwned, and what can't be
 * given becomes fans. Nothing is stored; the choice follows from the user's id, the looks still
 * locked and the earlier unclaimed steps, so the same state gives the same answer.
 */
#include "economy/CareerRoadRewards.h"

#include "club/TeamLooksDatabases.h"
#include "data/Databases.h"
#include "data/RewardsDesignData.h"
#include "match/session/TacticsDatabases.h"
#include "platform/base/ExtensionMethodsUtility.h"

#include <cmath>

using Type = CareerXPRewardType;
using Reward = CareerRoadRewards::Reward;
using ExtensionMethodsUtility::ContainsElement;

// What PickLooks needs to know about kits. Another kind of look needs a specialisation with the
// same names, placed before Resolve uses it.
template <> struct CareerRoadRewards::Looks<TeamKitDatabaseEntry> {
    static constexpr Type random = Type::RandomKit, mystery = Type::MysteryKit, unique = Type::UniqueKit;

    static const TeamKitDatabase& GetTable(Databases& inDatabases) { return *inDatabases.teamKitDatabase; }
    static TeamKitDatabase::Entries GetLocked(const CareerRoadRewards& inRewards, int32_t inQuality) {
        const TeamKitDatabase& table = GetTable(inRewards.databases);
        return TeamKitDatabase::GetLockedKitEntries(table.GetLockedEntries(inRewards.looks), inRewards.looks,
                                                    inRewards.design.uniqueKitIDs, inQuality);
    }
};

// The same for emblems, which the reward types call badges.
template <> struct CareerRoadRewards::Looks<TeamEmblemDatabaseEntry> {
    static constexpr Type random = Type::RandomBadge, mystery = Type::MysteryBadge,
                          unique = Type::UniqueBadge;

    static const TeamEmblemDatabase& GetTable(Databases& inDatabases) {
        return *inDatabases.teamEmblemDatabase;
    }
    static TeamEmblemDatabase::Entries GetLocked(const CareerRoadRewards& inRewards, int32_t inQuality) {
        const TeamEmblemDatabase& table = GetTable(inRewards.databases);
        return TeamEmblemDatabase::GetLockedEmblemEntres(table.GetLockedEntries(inRewards.looks),
                                                         inRewards.looks, inRewards.design.uniqueBadgeIDs,
                                                         inQuality);
    }
};

// Unclaimed rewards of the same quality that come earlier on the road pick first.
template <class Entry>
Reward CareerRoadRewards::PickLooks(const Reward& inReward, const CareerXPUserData::Step& inStep) const {
    using Kind = Looks<Entry>;
    auto left = Kind::GetLocked(*this, inReward.rewardValue);
    auto pick = [&] {
        // Seeded afresh for each pick, so every pick of a user has the same draw and only the list
        // changes. With a draw of 0.6, five entries give 0.6 * 4 = 2.4, so index 2; the four left
        // give 1.8, again index 2. The list mustn't be empty, as size() - 1 would wrap around.
        SeededRandom chance(ExtensionMethodsUtility::GetUniqueIntFromString(playfabID));
        // Rounds halves to the even number.
        auto index = std::nearbyint(chance.NextDouble() * static_cast<double>(left.size() - 1));
        return left.begin() + static_cast<std::ptrdiff_t>(index);
    };
    const CareerXPDatabase& steps = *databases.careerXPDatabase;
    for (const auto& step : steps.data) {
        if (inStep.IsGenerated() || step.ID == inStep.ID) break;
        // A claimed step has nothing left to pick. Say A to E are locked and the draw is 0.6: the
        // first step gets C, the second D. Once C is claimed and no longer locked, A, B, D and E
        // still give D for the second.
        if (road.GetState(step, steps) == CareerXPUserData::StepState::Claimed) continue;
        for (const Reward& other : step.careerXPRewardEntries)
            if ((other.rewardType == Kind::random || other.rewardType == Kind::mystery) &&
                other.rewardValue == inReward.rewardValue && !left.empty())
                left.erase(pick());
    }
    return left.empty() ? Fans() : Reward{Kind::unique, (*pick())->ID};
}

template <class Entry> Reward CareerRoadRewards::CheckOwned(const Reward& inReward) const {
    // The entry type names the list to look in. Without a list nothing is owned, and the reward
    // stays as it is.
    const TeamCustomisationUserData::Ids& owned = looks.*Entry::unlockedIds;
    return owned && ContainsElement(*owned, inReward.rewardValue) ? Fans() : inReward;
}

Reward CareerRoadRewards::Resolve(const Reward& inReward, const CareerXPUserData::Step& inStep) const {
    switch (inReward.rewardType) {
    case Type::RandomKit:
    case Type::MysteryKit:
        return PickLooks<TeamKitDatabaseEntry>(inReward, inStep);
    case Type::RandomBadge:
    case Type::MysteryBadge:
        return PickLooks<TeamEmblemDatabaseEntry>(inReward, inStep);
    case Type::UniqueKit:
        return CheckOwned<TeamKitDatabaseEntry>(inReward);
    case Type::UniqueBadge:
        return CheckOwned<TeamEmblemDatabaseEntry>(inReward);
    case Type::TeamTalk: {
        const auto& talks = databases.halfTimeTacticsDatabase->data;
        // A talk that the database doesn't have can't be given.
        bool isKnown = std::ranges::any_of(
            talks, [&](const HalfTimeTacticEntry& talk) { return talk.id == inReward.rewardValue; });
        return isKnown ? inReward : Fans();
    }
    case Type::Footballer:
    case Type::MysteryFootballer:
        // Footballers become fans whatever their value.
        return Fans();
    default:
        return inReward;
    }
}
