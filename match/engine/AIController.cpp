/*
 * Weighs the behaviours, switches to the heaviest and then updates that one alone. OnUpdate runs
 * UpdateBehaviours first, so a behaviour that has just been entered is also updated in the same
 * frame. A current behaviour that can't be interrupted skips the weighing altogether and so stays.
 */
#include "match/engine/AIController.h"

#include <stdexcept>

template <class Function> auto AIController::With(Behaviour inBehaviour, Function inFunction) {
    switch (inBehaviour) {
    case GetBall:
        return inFunction(getBall);
    case Possession:
        return inFunction(possession);
    case Goalkeeper:
        return inFunction(goalkeeper);
    case Tackled:
        return inFunction(tackled);
    case Tackle:
        return inFunction(tackle);
    case Movement:
        return inFunction(movement);
    case Header:
        return inFunction(header);
    case None:
    case Count:
        break;
    }
    throw std::logic_error("There is no such behaviour");
}

void AIController::OnUpdate(HighlightFrameData& ioFrame, FootballerController& ioController) {
    UpdateBehaviours(ioFrame, ioController);
    if (currentBehaviour != None)
        With(currentBehaviour, [&](auto& ioBehaviour) { ioBehaviour.OnUpdate(ioFrame, ioController); });
}

void AIController::UpdateBehaviours(HighlightFrameData& ioFrame, FootballerController& ioController) {
    if (currentBehaviour != None &&
        !With(currentBehaviour, [](auto& inBehaviour) { return inBehaviour.CanBeInterrupted(); }))
        return;
    // A weight of 0 or less never wins. If no weight is higher, chosen stays None, and the current
    // behaviour is still left through OnExit.
    int best = 0;
    Behaviour chosen = None;
    for (int i = GetBall; i < Count; i++) {
        auto behaviour = static_cast<Behaviour>(i);
        int weight = With(
            behaviour, [&](auto& ioBehaviour) { return ioBehaviour.EvaluateWeight(ioFrame, ioController); });
        if (weight > best) {
            best = weight;
            chosen = behaviour;
        }
    }
    SetBehaviour(chosen, ioFrame, ioController);
}

void AIController::SetBehaviour(Behaviour inBehaviour, HighlightFrameData& ioFrame,
                                FootballerController& ioController) {
    if (inBehaviour == currentBehaviour) return;
    if (currentBehaviour != None)
        With(currentBehaviour, [&](auto& ioBehaviour) { ioBehaviour.OnExit(ioFrame, ioController); });
    // Changed only after OnExit and before OnEnter, so each call reaches the right behaviour and
    // the old one can't undo what the new one sets up.
    currentBehaviour = inBehaviour;
    if (currentBehaviour != None)
        With(currentBehaviour, [&](auto& ioBehaviour) { ioBehaviour.OnEnter(ioFrame, ioController); });
}
