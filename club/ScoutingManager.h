#pragma once

#include "backend/AzureFunctionName.h"
#include "career/BaseGameManager.h"
#include "match/base/FootballerPosition.h"

#include <functional>
#include <memory>
#include <set>

struct ScoutedFootballer;
struct ScoutingUserData;

namespace PlayFabInterfaces {
struct ScoutingResult;
}

// The search for footballers. The backend decides what it costs, how long it takes and who is found.
class ScoutingManager : public BaseGameManager {
public:
    using Action = std::function<void()>; // called when the backend has answered, even if it refuses

    void OnStart() override;
    void ParseResult(const std::shared_ptr<ScoutingUserData>& inResult);

    void StartScouting(FootballerPosition inPosition, bool inIsTutorialScout, Action inCallback);
    void RushScouting(bool inWatchAd, Action inCallback);
    void CompleteScouting(Action inCallback);
    void RestartScouting(bool inClaimRefund, Action inCallback);
    // To be called in each frame once the time to buy has run out. Without a connection, it only tries again
    // every 30 seconds.
    void RestartLateScouting(Action inCallback);
    void PurchaseScoutedFootballer(const ScoutedFootballer& inFootballer, Action inCallback);
    void RerollScoutingResult(Action inCallback);
    // Also true if the footballer has come from a pack in the meantime.
    static bool IsSigned(const ScoutedFootballer& inFootballer);

private:
    template <class Request> void Ask(AzureFunction inFunction, const Request& inRequest, Action inCallback);
    void Apply(const PlayFabInterfaces::ScoutingResult& inResult);

    std::set<AzureFunction> mRunning;
    double mNextRestart = 0; // for RestartLateScouting, in real seconds
};
