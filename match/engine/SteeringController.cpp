/*
 * Plans the movement of one footballer by letting the active behaviours write into one map in a
 * fixed order, then reading the result from it. The switches decide which of them take part in the
 * next plan.
 */
#include "match/engine/SteeringController.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

void SteeringController::OnUpdate(HighlightFrameData& ioFrame, const FootballerController& inController) {
    Fix distance = FixMath::Abs(ioFrame.ballController.position.x - inController.position.x);
    // Goalkeepers and footballers within 0.2 of the ball plan at each call. The others keep
    // targetMovement until their time has run out.
    if (updateTime > 0 && distance >= 0.2 && !inController.IsGoalKeeper()) {
        updateTime -= SimDesignData::perFrameDeltaTime;
        return;
    }
    updateTime = distance < 0.5 ? Fix(0.025) : 0.05;

    // The map lives for one plan only, so frames don't carry it.
    ContextMap map;
    auto update = [&](auto& ioBehaviour) {
        if (ioBehaviour.isActive) ioBehaviour.OnUpdate(map, ioFrame, inController);
    };
    update(baseFormation);
    update(defensive);
    update(avoidance);
    update(attacking);
    update(corner);
    update(setPiece);
    update(penalty);
    update(target);
    update(goalkeeper);
    update(tackle);
    targetMovement = map.GetDesiredMovement();
}

void SteeringController::SetAllInactive() {
    baseFormation.SetActive(false);
    defensive.SetActive(false);
    avoidance.SetActive(false);
    attacking.SetActive(false);
    corner.SetActive(false);
    setPiece.SetActive(false);
    penalty.SetActive(false);
    target.SetActive(false);
    goalkeeper.SetActive(false);
    tackle.SetActive(false);
}

void SteeringController::FollowOnly(FixVec2 inTarget) {
    // Has to be asked before SetAllInactive, which clears target.isActive and would make this
    // false each time.
    bool isOnHisWay = target.isActive && target.mode == TargetSteeringBehaviour::Mode::FollowTarget &&
                      target.targetPosition == inTarget;
    SetAllInactive();
    target.SetActive(true);
    if (!isOnHisWay) target.SetTargetPosition(inTarget);
}
