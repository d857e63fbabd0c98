#include "match/engine/PlayStates.h"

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
