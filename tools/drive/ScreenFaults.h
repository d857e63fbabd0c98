#pragma once
// What a player would see at once: texts and controls beyond the edges of the screen, under a notch or a bar,
// or on top of one another.

#include "platform/ui/Rectangle.h"

#include <span>
#include <string>
#include <vector>

namespace ScreenFaults {

// From now on, faults are reported with file and line.
void NotePlaces();

// The faults in what a canvas shows, one line each, such as "scenes/HomeScreen.xml:12: 'Play match' lies
// under a bar". The bars are in device pixels; a notch is one too.
std::vector<std::string> Find(const Object& inCanvas, std::span<const Area> inBars);
// Empty buttons behind the pictures that they are meant for, hidden ones too: the picture takes the touch.
std::vector<std::string> FindCoveredButtons(const Object& inCanvas);
// The faults on the current screen, or on the dialog over it, including those of its texts.
std::vector<std::string> FindInGame();
// Texts that are cut, come to the edge of their row, are missing or not translated.
std::vector<std::string> FindInTexts();

}
