#pragma once
// How long the footballer who goes off is shown, and then the one who comes on. Both the stadium view and the
// clock, when it skips stoppages, use this.

namespace SubstitutionShown {

inline constexpr int framesBefore = 72, framesAfter = 108; // 30 are a second of football

}
