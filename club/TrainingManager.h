#pragma once

#include "backend/AzureFunctionName.h"
#include "career/BaseGameManager.h"

#include <functional>
#include <memory>
#include <set>

class Footballer;
struct TrainingUserData;

// Footballers in training. What it costs, how long it takes and what it brings is the backend's to say.
class TrainingManager : public BaseGameManager {
public:
    using Action = std::function<void()>; // called with the answer, whatever it was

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
