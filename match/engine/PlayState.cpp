/*
 * Holds the shared parts of the states: a default for what comes next, the test for set pieces and
 * the wait until footballers have come to rest.
 */
#include "match/engine/HighlightFrameData.h"
#include "match/engine/PlayStates.h"

// A state that can end must override this; reaching it stops with an exception.
AnyPlayState PlayState::GetNextState(HighlightFrameData&) {
    throw std::logic_error("No state follows " + NameOf(playType));
}

bool PlayState::IsSetPiece() const {
    switch (playType) {
    case MatchEvent::ThrowIn:
    case MatchEvent::BallOutCorner:
    case MatchEvent::BallOutGoalKick:
    case MatchEvent::Penalty:
    case MatchEvent::FreeKick:
        return true;
    default:
        return false;
    }
}

bool PlayState::HaveSettled(std::vector<FootballerHandle>& ioFootballers, const HighlightFrameData& inFrame,
                            Fix inSpeed) {
    bool haveSettled = true;
    for (const FootballerController* controller : inFrame.allFootballers) {
        // Whoever is out of the match is dropped whatever his speed, or the wait might never end.
        // An empty list counts as settled.
        auto entry = std::ranges::find(ioFootballers, controller->GetHandle());
        if (entry == ioFootballers.end()) continue;
        if (!controller->playerData.IsOutOfTheMatch() &&
            controller->steeringController.targetMovement.Magnitude() > inSpeed)
            haveSettled = false;
        else
            ioFootballers.erase(entry);
    }
    return haveSettled;
}
