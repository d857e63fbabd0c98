#pragma once
// What the managers of this folder show.

struct NewColours {}; // of the user's club, on its stadium
