#pragma once

struct PlayFabError;

namespace PlayfabUtilities {

// Tells the player, and the log, of an error that nobody else deals with.
void OnErrorCallback(const PlayFabError& inError);

}
