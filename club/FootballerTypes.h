#pragma once
// The kinds, places and states of footballers. Footballer inherits them, so that Footballer::Position names
// one; what only needs the names includes this.

#include "platform/base/Enum.h"

struct FootballerTypes {
    // The last two are generic: no footballer and no formation names them.
    CLASS_ENUM(Position, GoalKeeper, DefenderCentre, DefenderRight, DefenderLeft, DefensiveMidfielder,
               MidfielderCentre, MidfielderRight, MidfielderLeft, AttackingMidfielderCentre,
               AttackingMidfielderRight, AttackingMidfielderLeft, Striker, Defender, Midfielder, Count)
    CLASS_ENUM(GeneralPosition, GoalKeeper, Defender, Midfield, Attack, Count)

    CLASS_ENUM(Rarity, Common, Good, Great, Rare, Epic, Legendary, Star_1, Star_2, Star_3, Superstar_1,
               Superstar_2, Superstar_3, Legend, LegendBasic, Count)
    CLASS_ENUM(PackTier, Common, Good_1, Good_2, Good_3, Great_1, Great_2, Great_3, Rare_1, Rare_2, Rare_3,
               Epic_1, Epic_2, Epic_3, Legendary_1, Legendary_2, Legendary_3, Star_1, Star_2, Star_3,
               Superstar_1, Superstar_2, Superstar_3, Legend_1, Legend_2, Count)

    CLASS_ENUM(HistoryStat, MinutesInPlay, Games, Rating, Goals, Assists, Shots, ShotsOnTarget,
               AttacksStopped, GoalKeeperSaves, Injuries, YellowCards, RedCards, CaptainGames,
               ManOfTheMatchCount, Count)
    CLASS_ENUM(Fitness, MatchFit, Low, Critical, Injured, Count)
    // On which side a footballer links with his neighbour.
    CLASS_ENUM(Cohesion, Left, Right, Count)
    CLASS_ENUM(ProState, Locked, Available, Active)
    CLASS_ENUM(SuperstarContractType, Short, Mid, Long)
    CLASS_ENUM(OverallType, Database, FullBonus)
};
