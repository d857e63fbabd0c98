#pragma once
// The tasks of the week and of the day. The backend draws them, checks them and pays.

#include "backend/AzureFunctionName.h"
#include "career/BaseGameManager.h"

#include <functional>
#include <set>

struct FreeRewardUserData;

class WeeklyObjectiveManager : public BaseGameManager {
public:
    using Action = std::function<void()>;
    enum class RewardType { Weekly, Daily, All };

    void OnStart() override;

    // Ask for new objectives if there are none or their time is over. Return false if they are current, after
    // calling the action. While a request is running, further calls don't call their action.
    bool RefreshWeeklyObjective(Action inCallback, bool showDialog);
    bool RefreshDailyObjectives(Action inCallback, bool showDialog);
    // The action is called once the whole reward is there.
    void ClaimWeeklyObjectiveReward(int32_t inObjectiveID, Action inCallback);
    void ClaimDailyObjectiveReward(int32_t inObjectiveID, Action inCallback);

    // Reached, and still to be collected.
    std::vector<int32_t> GetUnclaimedRewards(RewardType inType) const;
    static std::vector<int32_t> GetUnclaimedRewards(const std::vector<int32_t>& inObjectives,
                                                    const std::vector<int32_t>& inClaimed);

private:
    const FreeRewardUserData& GetData() const;
    template <class Request>
    bool Refresh(AzureFunction inFunction, const Request& inRequest, bool inIsDue, Action inCallback,
                 bool inShowDialog);
    template <class Request>
    void Claim(AzureFunction inFunction, const Request& inRequest, Action inCallback);

    std::set<AzureFunction> mRunning;
};
