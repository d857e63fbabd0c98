#pragma once

// Tries rivals for the match with which a career begins, and prints those against whom it goes as the
// tutorial tells it. Then it records the match against the present one.
void ReportFirstMatches(int inCount, int inSeed);
