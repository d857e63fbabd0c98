/*
 * Defines the enums that describe footballers, and range checks that tell superstars and legends
 * from the other rarities.
 */
#pragma once
// The kinds and states of footballers.

#include "match/base/FootballerPosition.h"
#include "platform/base/Enum.h"

// The order carries meaning: IsSuperstar and IsLegend compare ranges, and ConvertPackTierToRarity
// computes with the numbers, so Great_2, tier 5, gives (5 + 2) / 3 = 2, which is Great.
ENUM(Rarity, Common, Good, Great, Rare, Epic, Legendary, Star_1, Star_2, Star_3, Superstar_1, Superstar_2,
     Superstar_3, Legend, LegendBasic, Count)
ENUM(PackTier, Common, Good_1, Good_2, Good_3, Great_1, Great_2, Great_3, Rare_1, Rare_2, Rare_3, Epic_1,
     Epic_2, Epic_3, Legendary_1, Legendary_2, Legendary_3, Star_1, Star_2, Star_3, Superstar_1, Superstar_2,
     Superstar_3, Legend_1, Legend_2, Count)

constexpr bool IsSuperstar(Rarity inRarity) {
    return inRarity >= Rarity::Star_1 && inRarity <= Rarity::Superstar_3;
}
constexpr bool IsLegend(Rarity inRarity) { return inRarity > Rarity::Superstar_3; }
// Count for an invalid tier.
Rarity ConvertPackTierToRarity(PackTier inTier);

// FootballerUserData sizes its season and all-time histories by Count and indexes them by these
// values.
ENUM(HistoryStat, MinutesInPlay, Games, Rating, Goals, Assists, Shots, ShotsOnTarget, AttacksStopped,
     GoalKeeperSaves, Injuries, YellowCards, RedCards, CaptainGames, ManOfTheMatchCount, Count)
ENUM(FootballerFitness, MatchFit, Low, Critical, Injured, Count)
// On which side a footballer links with his neighbour.
ENUM(Cohesion, Left, Right, Count)
ENUM(ProState, Locked, Available, Active)
ENUM(SuperstarContractType, Short, Mid, Long)
ENUM(OverallType, Database, FullBonus)
