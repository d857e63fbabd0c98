#pragma once

#include "app/BaseGameManager.h"

#include <memory>

struct TrainingUserData;

// Footballers in training.
class TrainingManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }

    // Takes over the trainings that an answer of the backend has brought.
    void ParseResult(const std::shared_ptr<TrainingUserData>& inResult);
};
