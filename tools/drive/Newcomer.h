#pragma once
// A player who plays for the first time, and does what the game asks for.

#include <cstdint>
#include <glm/vec2.hpp>
#include <optional>

namespace Newcomer {

// Where the newcomer touches the screen next: what the tutorial points at, or else a button that leads on.
// Null while there is nothing to do but wait.
std::optional<glm::vec2> FindNextTouch();
std::optional<glm::vec2> FindWayHome(); // the same without the tutorial; skips a match
int32_t StepThatShows();                // id of the tutorial's step on the screen; 0 for none
bool IsWatchingMatch();                 // a match of the career, without a step of the tutorial
bool IsAtPrizeShot();                   // only the way back leads on from there
bool IsElsewhere();   // after a wrong touch: in a dialog, or on a screen that the tutorial doesn't need
bool IsAskedToQuit(); // the game asks whether to leave it
bool IsDone();        // the whole tutorial has been followed

}
