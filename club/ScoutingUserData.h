/*
 * Describes the user's search for footballers as it is saved. The user record holds the state and
 * a job, which adds the position, the spending and the footballers found to a timed job. The job's
 * end time covers the search, while purchaseEndTimeUTC covers the buying that follows it.
 */
#pragma once

#include "backend/TimedJob.h"
#include "match/base/FootballerPosition.h"

ENUM(ScoutingState, Available, InProgress, Completed, Count)

struct ScoutedFootballer {
    int32_t id = 0;
    int32_t purchaseCost = 0;
    bool purchased = false;
    int32_t seed = 0; // of his looks
    RECORD(ScoutedFootballer, id, purchaseCost, purchased, seed)
};

struct ScoutingJob : TimedJob {
    FootballerPosition position = FootballerPosition::GoalKeeper;
    bool hasRefreshedScouting = false;
    bool canRefreshScouting = false;
    bool canClaimRefund = false;
    int32_t currencySpent = 0; // influence
    int32_t currencySpentMoney = 0;
    std::vector<ScoutedFootballer> scoutingResult;
    int64_t purchaseEndTimeUTC = 0; // server time in ticks; 0 until somebody is found
    DERIVED_RECORD(ScoutingJob, TimedJob, position, hasRefreshedScouting, canRefreshScouting, canClaimRefund,
                   currencySpent, currencySpentMoney, scoutingResult, purchaseEndTimeUTC)
};

// The search for new footballers.
struct ScoutingUserData : PlayfabData {
    ScoutingState state = ScoutingState::Available;
    // Starts out null, so test it before reading the job, even when the state has been set.
    std::shared_ptr<ScoutingJob> scoutingJob;
    bool freeScoutingCompleted = false;
    DERIVED_RECORD(ScoutingUserData, PlayfabData, state, scoutingJob, freeScoutingCompleted)
};
