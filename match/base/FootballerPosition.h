#pragma once
// What footballers play as. The last two name a whole line: no footballer and no formation has them.

#include "platform/base/Enum.h"

ENUM(FootballerPosition, GoalKeeper, DefenderCentre, DefenderRight, DefenderLeft, DefensiveMidfielder,
     MidfielderCentre, MidfielderRight, MidfielderLeft, AttackingMidfielderCentre, AttackingMidfielderRight,
     AttackingMidfielderLeft, Striker, Defender, Midfielder, Count)

ENUM(GeneralPosition, GoalKeeper, Defender, Midfield, Attack, Count)

GeneralPosition GetGeneralPosition(FootballerPosition inPosition);
