#pragma once
// What can happen in a match. The numbers are stored in match histories and sent to the opponent's game. The
// states of play are named by them too.

#include "platform/base/Enum.h"

ENUM(MatchEvent, None = -1, FirstHalfStart, FirstHalfEnd, SecondHalfStart, SecondHalfEnd, ExtraTime,
     AttacksStopped, Shot, ShotOnTarget, Foul, Pass, LongBall, Cross, Tackle, Dribble, Woodwork, Injury,
     Rebound, Offside, YellowCard, RedCard, Goal, Penalty, FreeKick, GoalKick, ThrowIn, Corner, Substitution,
     TacticalChange, HalfTimeAction, OutOfPhysical, SecondYellow, CounterAttack, Mistake, DilemmaOption,
     SwapPlayer, TacticalPauseEnd, LiveMatch, MatchStart, BallOut, BallOutCorner, BallOutGoalKick,
     GoalCelebration, Deflection, GoalKeeperSave, ThroughtPass, OnPenaltyHighlight, GoalkeeperSweep, Assist,
     HitCrossbar, HalfTimePlayersReady, BallKick, KickOffHighlight, SetTeamRole, MinorInjury, MajorInjury,
     InjuryRecovery, BallCleared, Header, Count)
