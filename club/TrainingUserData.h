/*
 * Describes the footballers in training as the backend delivers them, each with a slot and the
 * timing inherited from TimedJob.
 */
#pragma once

#include "backend/TimedJob.h"

ENUM(TrainingState, None, InProgress, Completed, Count)

struct TrainingJob : TimedJob {
    int32_t slotIndex = 0;
    int32_t footballerId = 0;
    bool isVIPSlot = false;
    DERIVED_RECORD(TrainingJob, TimedJob, slotIndex, footballerId, isVIPSlot)

    TrainingState GetState() const {
        // Never None: a job that exists is either running or waiting to be collected.
        return IsComplete() ? TrainingState::Completed : TrainingState::InProgress;
    }
};

// The trainings that run or wait to be collected.
struct TrainingUserData : PlayfabData {
    std::vector<TrainingJob> trainingJobs;
    DERIVED_RECORD(TrainingUserData, PlayfabData, trainingJobs)
};
