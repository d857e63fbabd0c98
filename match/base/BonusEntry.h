/*
 * Describes one bonus as a key, a value and the way the value is applied. BonusManager groups
 * entries by key and folds them into one sum and one product per key. The numbers of the keys
 * matter there, because they index an array that ends at HFT_Goalkeeper. They are not contiguous:
 * Passes is 35, TeamStamina 100, Unavailable 179 and HFT_Goalkeeper 189. A key added after the
 * last one needs that array to grow with it.
 */
#pragma once
// A change to one quantity of the match, brought by strategies and half-time talks.

#include "platform/base/Record.h"

// clang-format off
ENUM(BonusKey,
    OnFirePlayerCount, Dribbles, OpponentCrossToShotChance, ShotsCountModifier, OnIceChance,
    OpponentShotCountModifier, Cards, SetPieceShots, YellowCards, RedCards, Offsides, Crosses, TeamAttack,
    TeamDefense, TeamTransition, TeamCreativity, TeamWidth, TeamTempo, AffinitySetPieces,
    AffinityDribbling, AffinityMarking, AffinityPassing, AffinityPositioning, AffinityTackling,
    MinorInjury, MajorInjury, SubjectStats, StaminaRate, MistakeChance, Tackles, LongShots,
    CounterAttackToShotChance, ShotConversion, AttacksStopped, CounterAttacks, Passes, TeamStamina = 100,
    TeamMatchSharpness, TeamMorale, SubjectMorale, SubjectFitness, Balance, Influence, RandomCoachStat,
    Subject2Morale, Fans, AffinityShortDistribution, AffinityCrossing, AffinityLongShots,
    OpponentAttackToOffside, AffinityLongBalls, AffinityPressing, AffinityBrutalTackling,
    AffinityCounterAttacking, AffinityCreativity, AffinityDiscipline, AffinitySweeper, OpponentPassing,
    OpponentDribbles, TeamXP, PassQuality, TackleQuality, TackleRoughness, TackleDistanceModifier,
    InjuryChance, SetPieceQuality, LongShotsChance, PassScoreModifier, DribbleChance, DribbleQuality,
    LongBallQuality, LongBallLikelyHood, ReactionTime, AirBallReceivingQuality, ManMarkingModifier,
    DefendersManMarkingModifier, OffenseSpaceFindingModifier, GoalKickChance, GoalkeeperSpeedModifier,
    GoalkeeperTackleQuality, GoalkeeperSweeperRange, CrossQuality, TargetManLongBallScore,
    DefensiveBehaviourDistanceModifier, DefensiveBehaviourFindTargetCooldown, VisionConeSize,
    CrossAreaSize, EntireSquadPositioning, EntireSquadDiscipline, EntireSquadPassing,
    EntireSquadCreativity, EntireSquadCrossing, EntireSquadDribbling, EntireSquadPressing,
    EntireSquadCounterAttacking, EntireSquadLongBalls, EntireSquadSetPieces, EntireSquadMarking,
    EntireSquadPace, EntireSquadLeadership, Fame, EntireSquadPhysical, EntireSquadTackling,
    StartingQualityDefender, StartingQualityMidfielder, StartingQualityAttacker, SubjectXP, Suspended,
    NoContractRenewal, AddPositiveTrait, PerMatchXP, PerMatchFitness, AddNegativeTrait, Unavailable = 179,
    HFT_Midfield, HFT_Defence, HFT_Attack, HFT_NoCards, HFT_NoInjuries, HFT_PenaltiesPerformance,
    HFT_PerformanceBoost, HFT_NoConditionDrop, HFT_DoubleConditionDrop, HFT_Goalkeeper)
// clang-format on

struct BonusEntry {
    // The order of entries doesn't decide the result, as BonusManager applies the additions first:
    // 10 with +2 and ×1.5 gives 18, whichever came first.
    CLASS_ENUM(Operator, Addition, Multiplication)

    std::string localisationID; // names what granted the bonus
    // The default is a real key, not a "none": an entry that leaves it unset counts towards
    // OnFirePlayerCount.
    BonusKey bonusKey = BonusKey::OnFirePlayerCount;
    // As a factor, 1 changes nothing and 0 wipes out the quantity, additions included.
    float value = 0; // added or multiplied, by bonusOperator
    // Together with the value 0 this makes a default entry neutral.
    Operator bonusOperator = Operator::Addition;
    RECORD(BonusEntry, localisationID, bonusKey, value, bonusOperator)
};
