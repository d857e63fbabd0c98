#pragma once
// Brings a career near the end of something, as if it had been played, so that a script can begin there.

#include "tools/drive/Player.h"

// The words after "jump", see main.cpp. The game must not be running.
void Jump(const std::string& inBackendFile, const Command& inCommand);
