#pragma once
// What a player would see at once: texts and controls beyond the edges of the screen, under a notch or a bar,
// or on top of one another.

#include "platform/ui/Rectangle.h"

#include <span>
#include <string>
#include <vector>

namespace ScreenFaults {

// From now on faults are told with file and line.
void NotePlaces();

// In what a canvas shows: one line each, such as "scenes/HomeScreen.xml:12: 'Play match' lies under a bar".
// The bars are in device pixels; a notch is one too.
std::vector<std::string> Find(const Object& inCanvas, std::span<const Area> inBars);
// Empty buttons that lie behind the pictures they are meant for, hidden ones too: a touch would end there.
std::vector<std::string> FindCoveredButtons(const Object& inCanvas);
// On the screen that the game shows now, or on the dialog that lies over it; also what is wrong in its texts.
std::vector<std::string> FindInGame();
// Those that are cut, come to the edge of their row, are missing or not translated.
std::vector<std::string> FindInTexts();

}
