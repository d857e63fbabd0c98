#pragma once
// What the managers in this folder ask to be shown.

struct NewColours {}; // of the user's club, on its stadium
