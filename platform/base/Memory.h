#pragma once

// What the program has freed goes back to the system, instead of waiting for its next use. It takes a few
// milliseconds: for moments when much has gone.
void ReturnFreeMemory();
