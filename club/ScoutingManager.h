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

// The search for footballers. The backend says what it costs, how long it takes and who is found.
class ScoutingManager : public BaseGameManager {
public:
    using Action = std::function<void()>; // called with the answer, whatever it was

    void OnStart() override;
    void ParseResult(const std::shared_ptr<ScoutingUserData>& inResult);

    void StartScouting(FootballerPosition inPosition, bool inIsTutorialScout, Action inCallback);
    void RushScouting(bool inWatchAd, Action inCallback);
    void CompleteScouting(Action inCallback);
    void RestartScouting(bool inClaimRefund, Action inCallback);
    // Once the time to buy has run out, in every frame: without a connection it is tried again only now and
    // then.
    void RestartLateScouting(Action inCallback);
    void PurchaseScoutedFootballer(const ScoutedFootballer& inFootballer, Action inCallback);
    void RerollScoutingResult(Action inCallback);
    // Also who has come from a pack since the scout left.
    static bool IsSigned(const ScoutedFootballer& inFootballer);

private:
    template <class Request> void Ask(AzureFunction inFunction, const Request& inRequest, Action inCallback);
    void Apply(const PlayFabInterfaces::ScoutingResult& inResult);

    std::set<AzureFunction> mRunning;
    double mNextRestart = 0; // in real seconds, of the late one
};
