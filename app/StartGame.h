#pragma once
// Where the platform hands over to the game.

class Host;

// Called once, before the first frame.
void StartGame(Host& inHost);
