#pragma once

#include "backend/AzureFunctionName.h"
#include "career/BaseGameManager.h"

#include <functional>
#include <memory>
#include <set>

class Footballer;
struct TrainingUserData;

// Footballers in training. The backend decides what it costs, how long it takes and what it brings.
class TrainingManager : public BaseGameManager {
public:
    using Action = std::function<void()>; // called when the backend has answered, even if it refuses

    void OnStart() override;
    // Takes over the trainings that an answer of the backend has brought.
    void ParseResult(const std::shared_ptr<TrainingUserData>& inResult);

    void StartTraining(int32_t inSlotIndex, const Footballer& inFootballer, bool inIsVIP, Action inCallback);
    void RushTraining(int32_t inFootballerID, bool inWatchAd, Action inCallback);
    void CompleteTraining(int32_t inFootballerID, Action inCallback);

private:
    template <class Request> void Ask(AzureFunction inFunction, const Request& inRequest, Action inCallback);

    std::set<AzureFunction> mRunning;
};
