#pragma once
// The entry point: the platform hands over to the game here.

class Host;

// Called once, before the first frame.
void StartGame(Host& inHost);
