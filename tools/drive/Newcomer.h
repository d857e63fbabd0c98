#pragma once
// Who plays for the first time, and does what he is asked to.

#include <cstdint>
#include <glm/vec2.hpp>
#include <optional>

namespace Newcomer {

// Where he touches the screen next: what the tutorial points at, else what leads on from there. None while he
// has to wait.
std::optional<glm::vec2> FindNextTouch();
std::optional<glm::vec2> FindWayHome(); // the same where nobody points at anything; a match is skipped
int32_t StepThatShows();                // its id; 0 for none
bool IsWatchingMatch();                 // of his league, and nobody tells him anything
bool IsAtPrizeShot();                   // from where only the way back leads on
bool IsElsewhere();   // by a wrong touch: in a dialog, or on a screen of the club that the tutorial doesn't
                      // need
bool IsAskedToQuit(); // whether he wants to leave the game
bool IsDone();        // with the whole tutorial

}
