#pragma once
// How long somebody is seen who is replaced, and then who comes on. The clock that leaps over stoppages, and
// the view in the stadium, keep to it.

namespace SubstitutionShown {

inline constexpr int framesBefore = 72, framesAfter = 108; // 30 are a second of football

}
