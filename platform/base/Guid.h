#pragma once

#include <string>

// A new random id, such as 1b4e28ba-2fa1-4d3b-a3f5-ef19b5a7633b. It doesn't draw from the game's own
// generators.
std::string MakeGuid();
