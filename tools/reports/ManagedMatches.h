#pragma once

// Plays matches between two equal clubs, once with a bot in the user's place and once without a manager, and
// prints how that club does. The opponent has a bot of its own in both.
void ReportManagers(int inCount, int inSeed);
