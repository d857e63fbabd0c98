/*
 * Gathers compile-time numbers for the pre-match phase and for club, match, tactics, form and
 * affinity rules in one struct without functions or changeable state. The values are static
 * constexpr members, so they are read through the type, no object is needed, and a change takes
 * effect only when the code that uses them is rebuilt. Nothing here checks how values relate, so
 * pairs that belong together have to be edited together.
 */
#pragma once
// Design constants, of which only the first few are used. The values that can be tuned are in
// PlayFabInterfaces::DesignData (data/DesignData.h), a different struct despite its name, and for the match
// in match/engine/SimDesignData.h.

#include "club/Nationality.h"

#include <array>
#include <cstdint>

// This struct is in the global namespace. Inside PlayFabInterfaces the plain name DesignData finds
// the other struct, so code there has to write ::DesignData to reach this one.
struct DesignData {
    // The element type and the length, here 3, are deduced from the list. Adding a country
    // therefore changes the type of the array, and code that spells out the length has to follow.
    static constexpr std::array emergingMarkets = {Nationality::Country::Vietnam, Nationality::Country::China,
                                                   Nationality::Country::Mozambique};

    // Seconds before an online match starts. During the first part the user reads the fans' tweets.
    static constexpr float preMatchStateTweetDuration = 7.5f;
    // This is the whole wait, with the tweet part included: 20 - 7.5 leaves 12.5 seconds for the
    // rest. It has to stay at least as long as the tweet part.
    static constexpr float preMatchStateDuration = 20;

    // Everything below is unused.

    // The club, the pre-match and chemistry
    static constexpr float barFillModifier = 1;
    static constexpr int32_t matchesPerSeason = 8;
    static constexpr int32_t possibleFansStartValue = 1000000;
    static constexpr int32_t initialFanAllocation = 1000;
    static constexpr int32_t maxFanAddedFromPlayerStats = 50;
    // The sign is part of the value: this is the lower end of a change in fans, as the 50 above is
    // the upper end, which gives a range from -15 to 50.
    static constexpr int32_t maxFanRemovedFromPlayerStats = -15;
    static constexpr int32_t initialTicketPrice = 15;
    static constexpr int32_t coachPoints = 12;
    static constexpr int32_t minDilemmaPerMatch = 2;
    // Has to stay at or above the minimum of 2.
    static constexpr int32_t maxDilemmaPerMatch = 4;
    static constexpr int32_t dilemmaDecisionTime = 30;
    static constexpr int32_t dilemmaPingTime = 30;
    static constexpr float dilemmaModifierForFailure = -0.05f;
    static constexpr float goodChemistryValue = 1;
    static constexpr float averageChemistryValue = 0.5f;
    static constexpr float chemistryModifier = 1.2f;
    static constexpr float chemistryStatBonus = 0.1f;
    static constexpr float tacticAdaptTime = 10;
    // This and the bench size below have the same values as subsPerMatch and subCount in
    // PlayFabInterfaces::DesignData, but nothing links them: a change here leaves those as they
    // are.
    static constexpr int32_t subsPerMatch = 3;
    static constexpr int32_t subBenchSize = 7;

    // Chances and rates of match events
    static constexpr float passCompletion01 = 0.8f;
    static constexpr float longPasses01 = 0.12f;
    static constexpr float longShots01 = 0.5f;
    static constexpr float defaultShotConversion01 = 0.25f;
    static constexpr float minimumShotConversion01 = 0.1f;
    static constexpr float shotsStoppedFromPlayersDefence = 0.5f;
    // A plain number, not a fraction, as its value of 5 and the missing 01 show.
    static constexpr float shotsFromPlayersAttack = 5;
    static constexpr float shotsOnTargetFromPlayersAttack = 5;
    static constexpr float increasedRateAmount = 1;
    static constexpr float increasedRateDurationInMinutes = 7;
    static constexpr float lineOfEngagement = 0.5f;
    static constexpr float defensiveLine = 0.25f;
    static constexpr float offsideChance01 = 0.05f;
    static constexpr float reboundChance01 = 0.2f;
    static constexpr float goalkickChance01 = 0.5f;
    static constexpr float hittingWoodworkChance01 = 0.025f;
    static constexpr float reboundToShotChance01 = 0.2f;
    static constexpr float tackleToFoulChance01 = 0.5f;
    static constexpr float foulToYellowChance01 = 0.2f;
    static constexpr float foulToRedChance01 = 0.02f;
    static constexpr float foulToPenaltyChance01 = 0.07f;
    // Together with the penalty chance above this adds up to 1 (0.07 + 0.93), so if one changes,
    // the other has to change by the same amount the other way.
    static constexpr float foulToFreekickChance01 = 0.93f;
    static constexpr float crossToShotChance01 = 0.15f;
    static constexpr float dribbleToShotChance01 = 0.25f;
    static constexpr float penaltyConversionRate = 0.75f;
    static constexpr float counterAttackToShot = 0.2f;
    static constexpr float counterAttackToShotOnTarget = 0.1f;
    static constexpr float counterAttackToOffside = 0.1f;
    static constexpr float counterAttackToFoul = 0.1f;
    static constexpr float mistakeToCounterAttack = 0.15f;
    static constexpr float mistakeToGoal = 0.1f;
    static constexpr float mistakeToFoul = 0.2f;
    static constexpr float cornerToShotChance01 = 0.15f;
    static constexpr float freekickToShotChance01 = 0.15f;
    static constexpr float shotToGoalKick = 0.5f;

    // Counts of match events
    static constexpr int32_t fouls = 12;
    static constexpr int32_t crosses = 15;
    static constexpr int32_t dribbles = 5;
    static constexpr int32_t passes = 400;
    static constexpr int32_t longBall = 20;
    static constexpr int32_t corner = 5;
    static constexpr int32_t attackStopped = 2;
    static constexpr int32_t throwIns = 2;
    static constexpr int32_t shotsFromTeamTacticAttackStat = 15;
    static constexpr float attackStoppedFromTeamTacticDefenseStat = 0.5f;
    static constexpr int32_t goalDeltaForConversionRateModifier = 3;

    // Tactics
    static constexpr int32_t visibleTacticsCount = 3;
    static constexpr int32_t hiddenTacticsCount = 2;
    static constexpr float statsContributionFromTactics = 1;
    static constexpr float statsContributionFromPlayers = 1;

    // Form and streaks
    static constexpr int32_t maxPlayersOnFire = 2;
    static constexpr int32_t maxPlayersOnIce = 2;
    static constexpr float onFireTriggerChance = 0.1f;
    static constexpr float onIceTriggerChance = 0.05f;
    static constexpr float onFireStatsModifier = 0.1f;
    // Negative, so it is a loss when added like the bonus above. Its size is a quarter of that
    // bonus: 0.025 against 0.1.
    static constexpr float onIceStatsModifier = -0.025f;
    static constexpr float formRateRangePerMinute = 0.2f;
    static constexpr int32_t formRateUpdateEveryXMinutes = 5;
    static constexpr float formMaxValue = 10;
    static constexpr float fanMaxAmount = 100;
    static constexpr float rateDecreasePerMinute = 1;
    // Ten times the normal decrease above, both per minute.
    static constexpr float rateDecreasePerMinuteOnFire = 10;
    static constexpr float saturationLevel = 1;

    // Affinity pips
    static constexpr float threePipLimit = 0.85f;
    // The pip limits overlap upwards: 0.9 is above both, so a test has to start with the higher
    // limit to tell three pips from two.
    static constexpr float twoPipLimit = 0.75f;
    static constexpr float cancelAffinityDifference = 0.1f;
    static constexpr int32_t maxAffinityPips = 10;
};
