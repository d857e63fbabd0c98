#pragma once

// Returns freed memory to the system instead of keeping it for reuse. That takes a few milliseconds, so it is
// for moments when much has been freed.
void ReturnFreeMemory();
