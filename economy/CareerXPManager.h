#pragma once

#include "backend/BackendAnswers.h"
#include "career/BaseGameManager.h"
#include "economy/CareerXPDatabase.h"

#include <functional>
#include <memory>
#include <optional>

class Rectangle;
struct CareerXPUserData;

// The career road: how far the club has come on it. The backend counts the experience and gives the rewards.
class CareerXPManager : public BaseGameManager {
public:
    void OnStart() override;

    // Takes over a record that an answer brought; null changes nothing. With `inTriggerParticles`, the gain
    // flies into the top bar.
    void ParseResult(const std::shared_ptr<CareerXPUserData>& inData, bool inTriggerParticles = true);

    // Claims the next step. The option is 1 or 2 where one of two rewards is to be chosen, otherwise -1.
    // Coins fly from the anchor, and a pack is revealed.
    void ClaimReward(const CareerXPDatabase::CareerXPDatabaseEntry& inStep, int32_t inOption,
                     bool inWatchedAd, Ref<Rectangle> inAnchor, std::function<void()> inOnClaimed);

    bool IsAnyRewardsAvailable() const;
    // The experience missing to the next step with this reward; -1 if none is left.
    int32_t GetXPRequiredToNextRewardOfType(CareerXPRewardType inType,
                                            std::optional<int32_t> inValue = {}) const;

private:
    template <class Answer> void TakeAnswer(const Answer& inAnswer, Ref<Rectangle> inAnchor);

    RunningCalls mRunning;
};
