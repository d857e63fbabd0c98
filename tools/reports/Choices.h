#pragma once

// Plays matches between clubs that make all their choices at random, and prints what each choice is worth.
// None should be the best in every situation.
void ReportChoices(int inCount, int inSeed);
