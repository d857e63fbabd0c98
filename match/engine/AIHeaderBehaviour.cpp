/*
 * Lets an outfield player meet a falling loose ball in the air: the weight is 2 while the ball can
 * be headed and -1 otherwise, and entering makes a single attempt, with no update step.
 */
#include "match/engine/AIHeaderBehaviour.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

int AIHeaderBehaviour::EvaluateWeight(const HighlightFrameData& inFrame,
                                      const FootballerController& inController) {
    const BallController& ball = inFrame.ballController;
    bool canHead = AIPossessionBehaviour::IsBallAtHeaderHeight(ball.height) && ball.velocity.y < 0 &&
                   ball.IsKickComplete() && !ball.IsInPossession() && !inController.IsGoalKeeper() &&
                   inFrame.GetDataCache(inController).distanceToBall < SimDesignData::minimumDistanceToBall &&
                   inFrame.playState->playType == MatchEvent::LiveMatch;
    return canHead ? 2 : -1;
}

void AIHeaderBehaviour::OnEnter(HighlightFrameData& ioFrame, FootballerController& ioController) {
    AIPossessionBehaviour& possession = ioController.aiController.possession;
    // The || stops at the first success, so a pass is tried only after the shot has been turned
    // down.
    if (possession.EvaluateShotDecision(ioFrame, ioController, true) ||
        possession.EvaluatePassDecision(ioFrame, ioController, true))
        ioFrame.RecordEvent(MatchEvent::Header, ioController);
}
