#pragma once

#include "tools/reports/PlayedMatch.h"

// Draws a match from above that was played with its frames kept: sheets of open play, of set pieces and of
// shots. Each footballer has the number of his slot and the way that he has run in the last two seconds; the
// ball also has the way that it takes in the next one.
void DrawMatch(const PlayedMatch& inMatch, const std::string& inFolder);
