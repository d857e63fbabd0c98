/*
 * Sets up a goal kick: the goalkeeper takes it from the corner of his goal area on the side where
 * the ball went out.
 */
#include "match/engine/BallOutGoalKickState.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

void BallOutGoalKickState::OnEnter(HighlightFrameData& ioFrame) {
    SetPieceState::OnEnter(ioFrame);
    // Replaces whatever the base class chose; index 0 stands in if no goalkeeper is found.
    selectedFootballerIndex = 0;
    for (int i = 0; i < HighlightFrameData::teamSize; i++)
        if (ioFrame.footballers[team][i].IsGoalKeeper()) selectedFootballerIndex = i;
    Fix chance = ioFrame.teamData[team]->GetBonusManager().GetBonusValueFixedPoint(
        SimDesignData::chanceForGoalKick, BonusKey::GoalKickChance);
    // With a chance of 0.6 a draw of 0.59 gives a goal kick, 0.6 a short pass.
    actionType = ioFrame.GetRandom01() < chance ? ActionType::GoalKick : ActionType::AnyShortPass;
    ioFrame.RecordEvent(MatchEvent::BallOutGoalKick, team);
}

FixVec2 BallOutGoalKickState::GetBallPosition(const HighlightFrameData& inFrame) const {
    return {inFrame.IsInvertedPitchPosition(team) ? Pitch::otherGoalArea.min.x : Pitch::goalArea.max.x,
            ballOutPosition.y < 0.5 ? Pitch::goalArea.min.y : Pitch::goalArea.max.y};
}

FixVec2 BallOutGoalKickState::GetOffset(const HighlightFrameData& inFrame) const {
    return {inFrame.IsInvertedPitchPosition(team) ? Fix(0.05) : Fix(-0.05), 0};
}
