#pragma once

// Plays matches between two equal clubs. One of them keeps to "Balanced" and 4-4-2 and says nothing in the
// break, the other one makes a choice: a table of what comes of each. None should be the best in every
// situation.
void ReportChoices(int inCount, int inSeed);
