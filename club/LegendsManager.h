#pragma once
// The legend track: points from objectives unlock its steps, and some of those bring a legend.

#include "backend/AzureFunctionName.h"
#include "career/BaseGameManager.h"

#include <functional>
#include <memory>
#include <set>

class Label;
struct LegendRewardsEntry;
struct LegendsUserData;

class LegendsManager : public BaseGameManager {
public:
    void OnStart() override;
    // Takes over a record that an answer brought.
    void ParseResult(const std::shared_ptr<LegendsUserData>& inUserData);

    float GetProgress01() const; // along the whole track
    // For a number of points: how many steps are reached, the points left over, and how many the next step
    // requires; 0 after the last step.
    struct Level {
        int32_t index = 0, points = 0, required = 0;
    };
    static Level GetLevel(int32_t inPoints);
    bool IsReadyToClaim(const LegendRewardsEntry& inEntry) const;
    int32_t GetUnclaimedRewards() const;
    void ClaimLegendsReward(const LegendRewardsEntry& inEntry, std::function<void()> inOnComplete);

    // The bundle and its gifts are only offered for some days.
    bool IsBundleActive() const;
    void SetBundleTimer(Ref<Label> inLabel); // counts down, and refreshes the screen at the end
    void ClaimFreeLegendBundleReward(int32_t inIndex, std::function<void()> inOnComplete);

private:
    std::set<AzureFunction> mRunning;
};
