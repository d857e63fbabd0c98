#pragma once
// Determines what a reward of the career road is for this club. A random kit or emblem is always the same
// one, when it is shown and when it is claimed; one that the club can't get any more becomes fans.

#include "economy/CareerXPUserData.h"

#include <string>

struct Databases;
struct TeamCustomisationUserData;

namespace PlayFabInterfaces {
struct CareerXPDesignData;
}

struct CareerRoadRewards {
    using Reward = CareerXPDatabase::CareerXPEntry;

    Databases& databases;
    const PlayFabInterfaces::CareerXPDesignData& design;
    int32_t fansInstead;
    const CareerXPUserData& road;
    const TeamCustomisationUserData& looks;
    std::string playfabID; // of the user

    // For a step that isn't claimed yet.
    Reward Resolve(const Reward& inReward, const CareerXPUserData::Step& inStep) const;

private:
    template <class Entry> struct Looks; // what emblems and kits have in common here
    template <class Entry>
    Reward PickLooks(const Reward& inReward, const CareerXPUserData::Step& inStep) const;
    template <class Entry> Reward CheckOwned(const Reward& inReward) const;
    Reward Fans() const { return {CareerXPRewardType::Fans, fansInstead}; }
};
