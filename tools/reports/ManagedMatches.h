#pragma once

// Plays matches between two equal clubs, and prints what becomes of the one that a bot manages in the place
// of the user, and of the one that nobody does. The opponent has his own bot in both.
void ReportManagers(int inCount, int inSeed);
