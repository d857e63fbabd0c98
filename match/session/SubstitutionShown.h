#pragma once
// How long somebody is seen who is replaced, and then who comes on, in seconds of football. The clock that
// leaps over stoppages, and the view in the stadium, keep to it.

namespace SubstitutionShown {

inline constexpr float secondsBefore = 2.4f, secondsAfter = 3.6f;

}
