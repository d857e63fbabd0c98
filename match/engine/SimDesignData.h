#pragma once
// The numbers that tune the match. Chances are 0 to 1.

#include "match/base/Pitch.h"

#include <array>

namespace SimDesignData {

// Time: a frame is 1/30 of a second of football and 1/135 of a minute on the match clock.
inline constexpr Fix perFrameDeltaTime = 0.033333335;
inline constexpr Fix fullMatchDuration = 0.22222222;                                // match minutes a second
inline constexpr Fix perUpdateMinutePlayed = perFrameDeltaTime * fullMatchDuration; // match minutes a frame
inline constexpr float messageTimeOffset = 1.5f;                                    // match minutes

// The slots of the steering map.
inline constexpr Fix mapIndexValue = 0.0625;                                          // of a turn
inline constexpr Fix desiredMovementFactor = mapIndexValue * 360 * FixMath::degToRad; // radians
// The step is a little more than 22.5 degrees, so the directions are not quite symmetric.
inline constexpr auto cachedDirections = [] {
    std::array<FixVec2, 16> directions;
    for (int i = 0; i < 16; i++) {
        Fix angle = i * desiredMovementFactor;
        directions[i] = {FixMath::RadCos(angle), FixMath::RadSin(angle)};
    }
    return directions;
}();

// Running. Distances and speeds are in widths of the pitch, here and below.
inline constexpr Fix maxRunningSpeedMetersPerSecond = 0.14132352; // a second, despite the name
inline constexpr Fix minMovement = 0.01;                          // a second; anything slower stands still
inline constexpr Fix angleRotation = 1080;                        // degrees a second

// Reaching and controlling the ball. Heights are in metres, speeds a share of the fastest ball.
inline constexpr Fix minimumDistanceToBall = 0.025;
inline constexpr Fix footballerMaxHeight = 2;
inline constexpr Fix canControlMaxHeight = 1.5;
inline constexpr Fix teamMatePassSpeedThreshold = 0.25;
inline constexpr Fix lowSpeedBallTakeControlThreshold = 0.2;
inline constexpr Fix mediumSpeedBallTakeControlThreshold = 0.3;
inline constexpr Fix highSpeedBallTakeControlThreshold = 0.5;

// Seeing and pressing.
inline constexpr Fix minStatVisionImpact = 0;
inline constexpr Fix maxStatVisionImpact = 0.2;
inline constexpr Fix minimumPressuringDistance = 0.01;
inline constexpr Fix maximumPressuringDistance = 0.15;

// Passing and dribbling.
inline constexpr Fix passingDifferentialMaxDifficultyMultiplier = 1.1;
inline constexpr Fix passingDifferentialMinDifficultyMultiplier = 0.95;
inline constexpr Fix maximumPassScore = 0.35;
inline constexpr Fix passZoneScoreBonus = -0.075;
inline constexpr Fix movementToDribbleChance = 0.05;
inline constexpr Fix chanceForGoalKick = 0.5;

// Shots. The distances on target count from the post, in widths of the goal.
inline constexpr Fix maximumLongShotDistance = 0.35;
inline constexpr Fix guaranteedShotAttemptDistance = 0.2;
inline constexpr Fix longShotChance = 0.5;
inline constexpr Fix maximumShotOnTargetChance = 0.75;
inline constexpr Fix conversionRatePerOVRPoint = 0.004;
inline constexpr Fix normalShotQualityThreshold = 1;
inline constexpr Fix goodShotQualityThreshold = 1.375;
inline constexpr Fix perfectShotQualityThreshold = 1.75;
inline constexpr Fix minimumBadShotOnTargetDistance = 0.425;
inline constexpr Fix maximumBadShotOnTargetDistance = 0.35;
inline constexpr Fix minimumNormalShotOnTargetDistance = 0.3;
inline constexpr Fix maximumNormalShotOnTargetDistance = 0.2;
inline constexpr Fix minimumGoodShotOnTargetDistance = 0.2;
inline constexpr Fix maximumGoodShotOnTargetDistance = 0.1;
inline constexpr Fix minimumPerfectShotOnTargetDistance = 0.1;
inline constexpr Fix maximumPerfectShotOnTargetDistance = Pitch::goalPostDiameter01;

// Goalkeepers.
inline constexpr Fix goalieMinCatchSpeed = 0.3;
inline constexpr Fix goalieAvgCatchSpeed = 0.4;
inline constexpr Fix goalieMaxCatchSpeed = 0.65;
inline constexpr Fix goalieMinHeightDifficultyReduction = 0;
inline constexpr Fix goalieMaxHeightDifficultyReduction = 0.2;
inline constexpr Fix goaliesMinPreparation = 0;
inline constexpr Fix goaliesMaxPreparation = 0.3;
inline constexpr Fix goaliesMinSpeedDifficulty = -0.2;
inline constexpr Fix goaliesMaxSpeedDifficulty = 0.2;

// Tackles and fouls.
inline constexpr Fix minimumDistanceToTackle = 0.04;
inline constexpr Fix roughTackleMinChance01 = 0.05;
inline constexpr Fix badTackleMinChance = 0.3;
inline constexpr Fix badTackleMaxChance = 0.6;
inline constexpr Fix perfectTackleMinChance01 = 0;
inline constexpr Fix perfectTackleMaxChance01 = 0.5;
inline constexpr Fix perfectTackleMinStatGate = 0.4;
inline constexpr Fix badQualityLowRoughnessTackleToFoulChance = 0.1;
inline constexpr Fix badQualityNormalRoughnessTackleToFoulChance = 0.2;
inline constexpr Fix badQualityRoughtRoughnessTackleToFoulChance = 0.45;
inline constexpr Fix goodQualityRoughRoughnessTackleToFoulChance = 0.3;
inline constexpr Fix perfectQualityRoughRoughnessTackleToFoulChance = 0.15;

// Cards.
inline constexpr int maxRedCardsPerGame = 2;
inline constexpr Fix minDelayUntilNextCard = 10; // match minutes
inline constexpr Fix playstyleLowCardChance = 0.45;
inline constexpr Fix playstyleMediumCardChance = 0.5;
inline constexpr Fix playstyleHighCardChance = 0.55;
inline constexpr float preMatchCardChance = 0.5f;
inline constexpr int startingElevenSubsetCount = 3;
inline constexpr int minYellowCardCount = 2;
inline constexpr int maxYellowCardCount = 6;

// Injuries.
inline constexpr Fix injuryRecoveryChance = 0.8;
inline constexpr Fix playstyleLowInjuryChance = 0.45;
inline constexpr Fix playstyleMediumInjuryChance = 0.5;
inline constexpr Fix playstyleHighInjuryChance = 0.55;
inline constexpr float preMatchInjuryChance = 0.3f;
inline constexpr int minMinorInjuryCount = 2;
inline constexpr int maxMinorInjuryCount = 4;
inline constexpr int minInjuryMinute = 5;
inline constexpr int maxInjuryMinute = 80;

// Form, and the chances that none, one or two footballers of an eleven are out of form or in top form.
struct FormChance {
    Fix chance;
    int footballers;
};
inline constexpr FormChance formDebuffTable[] = {{0.3, 0}, {0.6, 1}, {0.1, 2}};
inline constexpr FormChance formBoostTable[] = {{0.65, 0}, {0.3, 1}, {0.05, 2}};
inline constexpr float formRevealTimeMinutes = 45;
inline constexpr float minPositionValue = 0.5f;
inline constexpr float leagueStatBuff = 0.3f; // on the stat of every footballer of a buffed club

// Mentalities with limited time, and highlights, in match minutes.
inline constexpr Fix defaultAttackMentalityTime = 15;
inline constexpr Fix defaultDefencekMentalityTime = 15;
inline constexpr Fix highlightTimeInterval = 15;

// Where footballers are put who are out of the match: far off the pitch.
inline constexpr Fix outOfMatchPosition = 20;

// These have no effect yet: nobody tires, and all cards are drawn at kick-off.
inline constexpr Fix maxRunSpeedExhaustedModifier = 0.25;
inline constexpr Fix maxRunSpeedTiredModifier = 0.75;
inline constexpr Fix maxRunSpeedNormalModifier = 0.95;
inline constexpr Fix maxRunSpeedOptimalModifier = 1;
inline constexpr Fix staminaDecreasePerSecond = 0.0001;
inline constexpr Fix staminaDecreasePerFullPitchRun = 0.01;
inline constexpr Fix movementToStaminaCostModifier = 0.5;
inline constexpr Fix staminaUpdateThreshold = maxRunningSpeedMetersPerSecond * 0.5 * perFrameDeltaTime;
inline constexpr Fix normalThreshold = 0.75;
inline constexpr Fix tiredThreshold = 0.6;
inline constexpr Fix exhaustedThreshold = 0.5;
inline constexpr Fix staminaDecreaseTackleLow = -0.001;
inline constexpr Fix staminaDecreaseTackleNormal = -0.002;
inline constexpr Fix staminaDecreaseTackleRough = -0.003;
inline constexpr Fix staminaStatPenaltyNormal = 0.025;
inline constexpr Fix staminaStatPenaltyTired = 0.1;
inline constexpr Fix staminaStatPenaltyExausted = 0.75;
inline constexpr Fix playerBallDistanceWhenInControll = 0.015;
inline constexpr Fix longStatGoalLineDistance = 0.17;
inline constexpr Fix shootingStatGoalLineDistance = 0.15;
inline constexpr Fix roughTackleMaxChance01 = 0.5;
inline constexpr Fix lowRoughnessToYellowChance = 0.05;
inline constexpr Fix normalRoughnessToYellowChance = 0.1;
inline constexpr Fix roughRoughnessToYellowChance = 0.25;
inline constexpr Fix lowRoughnessToRedChance = 0;
inline constexpr Fix normalRoughnessToRedChance = 0.01;
inline constexpr Fix roughRoughnessToRedChance = 0.025;
inline constexpr Fix formOverallContribution = 0.75;
inline constexpr Fix formCurveContribution = 0.25;
inline constexpr Fix possessionTick = 1 / perFrameDeltaTime; // frames a second
inline constexpr Fix shotFormChange[] = {-0.3, 0, 0.2, 0.4};
inline constexpr Fix passFormChange[] = {-0.3, 0, 0.1, 0.2};
inline constexpr Fix tackleFormChange[] = {-0.3, 0.1, 0.2, 0.4};

}
